/*
 * Builds the duel's bridge on top of two staged scenes and registers it under the path of
 * EtudeMainAll. Write only hands over WriteDuelBridge, which first lets StageTemplates build from
 * the scenes, then adds horns, lamps, hearts, paper, leaves, a falling surprise, a bus and two
 * crowds. The static state sets hold the motion and are attached with Animate. Their clips reach
 * children by name or path, such as "Lamp3/Light", so a child renamed in WriteDuelBridge has to be
 * renamed in its clips too.
 */
using Quorel.Content.Staging;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Duel;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Duel;

/// <summary>The bridge with its machinery: two horns over the white line, five lamps, hearts and paper.</summary>
public sealed class DuelBridgeTemplate : ITemplates
{
    /// <summary>
    /// Drives both the lamps that are built and the states that light them. The middle lamp's
    /// number is written out where they are placed, so another count also needs another middle
    /// there.
    /// </summary>
    const int LampCount = 5;

    /// <summary>
    /// Shake has eleven keys 0.05 s apart, from 0 to 0.5 s, which fills the clip exactly. Another
    /// ShakeCount needs another duration.
    /// </summary>
    static readonly StateSet s_hornStates = new("Horn", "Both",
    [
        Clip("Both", duration: 0),
        Clip("Left", 0.3f, CreateNod("Left", degrees: 16)),
        Clip("Right", 0.3f, CreateNod("Right", degrees: -16)),
        Clip("Shake", 0.5f,
            Rotate(Self,
                [.. Enumerable.Range(0, ShakeCount + 1).Select(static i => At(i * 0.05f, GetShakeAngle(i)))])),
    ]);

    /// <summary>How often the horns turn when they shake, the last time back to their place.</summary>
    const int ShakeCount = 10;

    /// <summary>
    /// Gives 0 at both ends, so that the shake starts and stops upright. Between them odd steps
    /// give -7 and even ones 7: 0, -7, 7, -7 and so on to 0.
    /// </summary>
    static float GetShakeAngle(int shakeIndex)
    {
        if (shakeIndex is 0 or ShakeCount) return 0;
        return shakeIndex % 2 == 0 ? 7 : -7;
    }

    /// <summary>
    /// Turns and grows the named group together over 0.3 s. The callers pass opposite signs, so
    /// that the two horns mirror each other.
    /// </summary>
    static ClipTrack[] CreateNod(string horn, float degrees) =>
    [
        ChangeBy(horn, "Scale", At(0, 0), At(0.3f, new(0.35f, 0.35f), Ease.Swing)),
        Rotate(horn, At(0, 0), At(0.3f, degrees, Ease.Swing)),
    ];

    /// <summary>
    /// Makes the states "0" to "5" and "All", which lights the same lamps as "5".
    /// </summary>
    static readonly StateSet s_lampStates = new("Lamps", "0",
        [.. Enumerable.Range(0, LampCount + 1).Select(static litCount => CreateLitLamps($"{litCount}", litCount)),
            CreateLitLamps("All", litCount: LampCount)]);

    /// <summary>
    /// Lights lamps 1 to litCount. With 0 the range is empty and the clip has no tracks, so the
    /// lights keep the Off they are built with.
    /// </summary>
    static MotionClip CreateLitLamps(string name, int litCount) => Clip(name, duration: 0,
        [.. Enumerable.Range(1, litCount).Select(static i => SetTo($"Lamp{i}/Light", "Active", At(0, true)))]);

    /// <summary>
    /// Heart i starts at i * 0.2 s and is gone 1.3 s later. The fifth starts at 1 s and ends at 2.3
    /// s, just inside the 2.4 s clip, so a sixth would be cut off.
    /// </summary>
    static readonly StateSet s_heartStates = new("Hearts", "Off",
    [
        Clip("Off", duration: 0, [.. Enumerable.Range(1, 5).Select(static i => Hide($"Heart{i}"))]),
        Clip("Rise", 2.4f,
            [.. Enumerable.Range(1, 5).SelectMany(static i => new ClipTrack[]
            {
                Fade($"Heart{i}",
                    At(0, Hidden), At(i * 0.2f, Hidden), At(i * 0.2f + 0.1f, Shown),
                    At(i * 0.2f + 0.9f, Shown), At(i * 0.2f + 1.3f, Hidden)),
                ChangeBy($"Heart{i}", "Position.Y", At(i * 0.2f, 0), At(i * 0.2f + 1.3f, 190, Ease.Out)),
            })]),
    ]);

    /// <summary>
    /// The thing stays hidden 700 above its place until 1.2 s, lands at 1.45 s, bounces 26 high,
    /// lies still from 1.65 s to 2.05 s and is then flung up and to the right.
    /// </summary>
    static readonly StateSet s_surpriseStates = new("Surprise", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("Falls", 2.4f,
            Fade(Self, At(0, Hidden), At(1.2f, Hidden), At(1.21f, Shown), At(2.35f, Shown), At(2.4f, Hidden)),
            ChangeBy(Self, "Position",
                At(0, new(0, 700)), At(1.2f, new(0, 700)), At(1.45f, 0, Ease.In), At(1.55f, new(0, 26), Ease.Out),
                At(1.65f, 0, Ease.In), At(2.05f, 0), At(2.4f, new(360, 760), Ease.In)),
            Rotate(Self, At(1.2f, 200), At(1.45f, 0), At(2.05f, 0), At(2.4f, -260))),
    ]);

    /// <summary>The bus that drives over the bridge.</summary>
    static readonly StateSet s_busStates = new("Bus", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("Passes", 3, ChangeBy(Self, "Position.X", At(0, -1000), At(3, 1000))),
    ]);

    /// <summary>
    /// Only switches on the "Air" group, which is built switched off; its particles do the falling.
    /// </summary>
    static readonly StateSet s_paperFall = new("Paper", "Off",
    [
        Clip("Off", duration: 0),
        Clip("Falls", 4, SetTo("Air", "Active", At(0, true))),
    ]);

    public void Write(TemplateBook templates) => templates.Add(EtudeMainAll.Path, WriteDuelBridge);

    static void WriteDuelBridge(TemplateMaker t)
    {
        // Scene names must be unique within the folder, or ToDictionary throws. A missing "duel"
        // or "etudes" throws at the lookup below.
        var scenes = StagedScene.All(new(Tool.ProjectFolder.Content)).Where(static scene => scene.Folder == "duel")
            .ToDictionary(static scene => scene.Name);
        StageTemplates.Write(t, scenes["duel"], scenes["etudes"]);
        var view = t.FindChild(SequenceTemplates.ViewName);

        var horn = PutInFrontOfSceneryLayer(view.Group(SequenceTemplates.RigPrefix + "Horn", 0, 74), "near")
            .Animate(s_hornStates);
        horn.Sprite("Post", "Duel_Post", 0, 26);
        horn.Group("Right", 8, -16).Sprite("Horn", "Duel_Horn", 34, 0, w: 68, h: 52);
        // The sprite is mirrored, not its group, because the nod changes the group's scale and
        // would otherwise work against a negative width.
        horn.Group("Left", -8, -16).Sprite("Horn", "Duel_Horn", -34, 0, w: 68, h: 52).Object.Scale = new(-1, 1, 1);

        var lamps = PutInFrontOfSceneryLayer(view.Group(SequenceTemplates.RigPrefix + "Lamps", 0, 124), "near")
            .Animate(s_lampStates);
        for (int i = 1; i <= LampCount; i++)
        {
            // Lamp 3 is the middle one, so the five stand at -208, -104, 0, 104 and 208.
            var lamp = lamps.Group($"Lamp{i}", (i - 3) * 104);
            lamp.Sprite("Glass", "Duel_Lamp_0");
            lamp.Sprite("Light", "Duel_Lamp_1", 0, 0).Off().BringForward();
        }

        var hearts = view.Group(SequenceTemplates.RigPrefix + "Hearts", -180, 0).Animate(s_heartStates);
        // Steps of 34 to the side, in the order in which the hearts rise: 0, 68, -34, 34, -68. Odd
        // hearts also start 20 higher. The clips name five hearts, so the list needs five places.
        int[] heartPlaces = [0, 2, -1, 1, -2];
        for (int i = 1; i <= heartPlaces.Length; i++)
            hearts.Sprite($"Heart{i}", "Cn_Heart", heartPlaces[i - 1] * 34, i % 2 * 20, w: 44, h: 44);

        // The outer group carries the states and the inner one the particles, since the clip looks
        // for "Air" below the animated object.
        var fallingPaper = t.Group(SequenceTemplates.RigPrefix + "Paper", 0, 340).Animate(s_paperFall).Group("Air");
        fallingPaper.StartsParticles().Off().Particles("Pieces", maxCount: 60, particles =>
            {
                particles.Rate = 22;
                particles.Life = Between(2.6f, 3.4f);
                particles.Speed = Between(170, 290);
                particles.Direction = Between(250, 290);
                particles.Spin = Between(-200, 200);
                particles.Spread = new(1100, 10);
                (particles.FirstTint, particles.LastTint) = (Colour.White, Colour.White);
            }, "Paper_1", "Paper_2", "Paper_3", "Paper_4");

        // Autumn leaves fall behind all people, so that none covers a face.
        PutInFrontOfSceneryLayer(view.Group("Leaves", 0, 400), "near").StartsParticles(headStart: 9)
            .Particles("Leaves", maxCount: 24, static leaves =>
            {
                leaves.Rate = 1.6f;
                leaves.Life = Between(9, 11);
                leaves.Speed = Between(60, 90);
                leaves.Direction = Between(255, 285);
                leaves.Spin = Between(-70, 70);
                leaves.Spread = new(1500, 60);
                (leaves.FirstTint, leaves.LastTint) = (Colour.White, Colour.White);
            }, "Duel_Leaf");

        // Now and then something that doesn't belong there falls onto the white line of the bridge, and is thrown back.
        view.Group("Surprise", 0, -250).Animate(s_surpriseStates)
            .Picture("SurprisePicture", w: 200, h: 200, x: 0, y: 60);
        PutInFrontOfSceneryLayer(view.Sprite("Bus", "Duel_Bus", 0, -70), "near").Animate(s_busStates);

        // A crowd from the town watches the duel from behind a wall on each side of the bridge.
        for (int crowdNumber = 1; crowdNumber <= 2; crowdNumber++)
        {
            // The left crowd is the right one mirrored through its group's scale, so both use the
            // same offsets. The wall's centre lies at 440 + 136 = 576 on the right and at -576 on
            // the left.
            int side = crowdNumber == 1 ? -1 : 1;
            var crowd = PutInFrontOfSceneryLayer(view.Group($"Crowd{crowdNumber}", side * 440), "middle");
            crowd.Object.Scale = new(side, 1, 1);
            crowd.Sprite("People", "Duel_Crowd", 0, -62, w: 330, h: 92);
            // The wall goes on to the scenery's outer end.
            crowd.Sprite("Wall", "Duel_Wall", 136, -138, w: 608)
                .Set<Sprite>(static wall => wall.Kind = SpriteKind.Tiled).BringForward();
        }

        // Comes last, so that the search below t runs over the finished tree and takes in props
        // from the steps above.
        t.Add<EtudeMainAll>(stage => stage.m_thrownProps = [.. t.Object.FindAll<Prop>()]);
    }

    /// <summary>
    /// Replaces only Z, with a value 0.01 less than the layer's depth, and keeps X and Y. It
    /// returns the same maker, so that calls can be chained.
    /// </summary>
    static TemplateMaker PutInFrontOfSceneryLayer(TemplateMaker t, string sceneryLayer)
    {
        t.Object.Position = t.Object.Position with { Z = Depth.Of(sceneryLayer) - 0.01f };
        return t;
    }
}
