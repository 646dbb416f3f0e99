using System.Numerics;
using Quorel.Engine.Motion;
using Quorel.Features.Scout.Staging;
using static Quorel.Content.Templates.ClipMaker;
using Who = Quorel.Core.Sys.CharaID;

namespace Quorel.Content.Templates.Scout;

/// <summary>
/// The scenes around the rarest cards once the door is open, one for each actor. What is left at the end stays until
/// the actor goes. Places count from the middle of the door: the actor stands to the left of it, the name to the right.
/// </summary>
public sealed class OwnSceneTemplates : ITemplates
{
    /// <summary>The depth of things behind the actor.</summary>
    const float BehindActorDepth = .74f;

    /// <summary>The depth of things in front of the actor and behind the name.</summary>
    const float InFrontOfActorDepth = .62f;

    /// <summary>The depth of things in front of the actor and of the name.</summary>
    const float BeforeAllDepth = .36f;

    /// <summary>Where the windows of Sefa's house are, from the cellar to the attic.</summary>
    static readonly (float X, float Y)[] s_windows =
        [(-263, -296), (-50, -294), (-173, -191), (-286, -191), (-63, -191), (-211, 216)];

    /// <summary>For each of Wanda's pages, from the left, how many others fall before it.</summary>
    static readonly int[] s_fallOrder = [2, 4, 0, 3, 1];

    /// <summary>The smoke of Sefa's house, which the wind takes along below the valance.</summary>
    static readonly StateSet s_smokeStates = new("Smoke", "Blows",
    [
        Loop("Blows", 2.4f,
            [.. Enumerable.Range(0, 4).SelectMany(static puff =>
            {
                string part = $"Puff{puff + 1}";
                return new[]
                {
                    ChangeBy(part, "Position",
                        CreatePuffKeys(puff, static progress => new Vector3(progress * 330, progress * -26, 0))),
                    ChangeBy(part, "Scale",
                        CreatePuffKeys(puff, static progress => new Vector3(progress - 0.5f, progress - 0.5f, 0))),
                    Fade(part, CreatePuffKeys(puff, static progress => -progress)),
                };
            })]),
    ]);

    /// <summary>
    /// Makes the keys of a puff of smoke, which begins somewhere on its way and goes round and round.
    /// </summary>
    static ClipKey[] CreatePuffKeys(int puff, Func<float, ClipValue> getValueAt)
    {
        const float puffDuration = 2.4f;
        const int puffCount = 4;
        float startProgress = (float)puff / puffCount, endTime = puffDuration * (1 - startProgress);
        return
        [
            At(0, getValueAt(startProgress)),
            At(endTime, getValueAt(1)),
            At(endTime + 0.001f, getValueAt(0)),
            At(puffDuration, getValueAt(startProgress)),
        ];
    }

    /// <summary>Seconds in which a drop of rain falls, and how far.</summary>
    const float RainDuration = 0.6f, RainHeight = 110;

    static readonly StateSet s_rainStates = new("Rain", "Falls",
    [
        Loop("Falls", RainDuration,
            [.. Enumerable.Range(0, 9).Select(static drop =>
            {
                // Each drop begins at another height, reaches the ground, and falls again from above.
                float startProgress = drop * 0.37f % 1, landingTime = RainDuration * (1 - startProgress),
                    startY = -RainHeight * (1 - landingTime / RainDuration);
                return ChangeBy($"Drop{drop + 1}", "Position",
                    At(0, new(0, startY)), At(landingTime, new(0, -RainHeight), Ease.Hold),
                    At(landingTime + 0.001f, 0), At(RainDuration, new(0, startY)));
            })]),
    ]);

    public void Write(TemplateBook templates)
    {
        AddNellScene(templates);
        AddSefaScene(templates);
        AddOtisScene(templates);
        AddThandiScene(templates);
        AddMiloScene(templates);
        AddFarahScene(templates);
        AddWandaScene(templates);
        AddKofiScene(templates);
        AddCallumScene(templates);
        AddLivScene(templates);
    }

    /// <summary>Adds Nell's scene: the door behind her name opens by itself.</summary>
    static void AddNellScene(TemplateBook templates) =>
        AddScene(templates, Who.Nell, duration: 1.6f,
            static t =>
            {
                var door = t.Group("Door", 290, 70).SetDepth(BehindActorDepth);
                door.Object.Scale = new(1.3f, 1.3f, 1);
                door.Sprite("Light", "Glow", 0, -10, w: 520, h: 520, Paint.Lamp);
                door.Sprite("Frame", "Own_Door").BringForward();
                door.Group("Hinge", -61, -9).Sprite("Leaf", "Own_Leaf", x: 61).BringForward(2);
            },
            GrowPart("Door", startTime: 0, scale: 1.3f),
            ChangeBy("Door/Hinge", "Scale",
                At(0, 0), At(0.6f, 0), At(1.3f, new(-0.84f, 0), Ease.InOut), At(1.6f, new(-0.78f, 0), Ease.InOut)),
            FadeIn("Door/Light", startTime: 0.6f, endTime: 1.3f));

    /// <summary>
    /// Adds Sefa's scene: the house that Sefa wears lights up window by window, and the chimney smokes.
    /// </summary>
    static void AddSefaScene(TemplateBook templates) =>
        AddScene(templates, Who.Sefa, duration: 2, static t =>
        {
            for (int i = 0; i < s_windows.Length; i++)
            {
                var window = t.Group($"Window{i + 1}", s_windows[i].X, s_windows[i].Y).SetDepth(InFrontOfActorDepth);
                window.Sprite("Light", "Glow", w: 170, h: 170, tint: Paint.Lamp);
                window.Sprite("Panes", "Own_Window").BringForward();
            }
            var smoke = t.Group("Smoke", -96, 214).SetDepth(InFrontOfActorDepth).Animate(s_smokeStates);
            for (int i = 1; i <= 4; i++) smoke.Sprite($"Puff{i}", "Own_Puff");
        },
            [FadeIn("Smoke", startTime: 1.6f, endTime: 2),
                .. Enumerable.Range(1, s_windows.Length)
                    .Select(static i => FadeIn($"Window{i}", startTime: i * 0.24f, endTime: i * 0.24f + 0.06f))]);

    /// <summary>Adds Otis's scene: a cloud rains on his name, and only there.</summary>
    static void AddOtisScene(TemplateBook templates) =>
        AddScene(templates, Who.Otis, duration: 1.4f,
            static t =>
            {
                var cloud = t.Group("Cloud", 210, 180).SetDepth(BeforeAllDepth);
                var rain = cloud.Group("Rain", 0, -56).Animate(s_rainStates);
                for (int i = 0; i < 9; i++) rain.Sprite($"Drop{i + 1}", "Own_Drop", x: (i - 4) * 30);
                cloud.Sprite("Cloud", "Own_Cloud").BringForward();
            },
            ChangeBy("Cloud", "Position",
                At(0, new(640, 60)), At(0.8f, new(-12, 0), Ease.Out), At(1.4f, 0, Ease.InOut)),
            FadeIn("Cloud/Rain", startTime: 0.7f, endTime: 0.8f));

    /// <summary>Adds Thandi's scene: the sheet that plays the sea runs by, with the seal on it.</summary>
    static void AddThandiScene(TemplateBook templates) =>
        AddScene(templates, Who.Thandi, duration: 2.6f,
            static t =>
            {
                var sheet = t.Group("Sheet", 0, -210).SetDepth(BeforeAllDepth);
                sheet.Sprite("Seal", "Seal_1", 120, 168, w: 150, h: 94);
                sheet.Sprite("Wave", "Own_Sheet", w: 1060, h: 324).BringForward();
            },
            ChangeBy("Sheet", "Position",
                [.. Enumerable.Range(0, 14).Select(static i =>
                    At(i * 0.2f, new(1240 - i * 192, i % 4 < 2 ? -26 : 14)))]),
            ChangeBy("Sheet", "Rotation",
                [.. Enumerable.Range(0, 14).Select(static i => At(i * 0.2f, new(0, 0, (i + 1) % 4 < 2 ? 3 : -3)))]));

    const string MilosDonkey = "Kevin";

    /// <summary>Adds Milo's scene: Kevin, a donkey, walks by, looks at the player, and walks on.</summary>
    static void AddMiloScene(TemplateBook templates) =>
        AddScene(templates, Who.Milo, duration: 3,
            static t => t.Group(MilosDonkey, 250, -178).SetDepth(BehindActorDepth)
                .Sprite("Head", "Own_Kevin", w: 192, h: 413),
            ChangeBy(MilosDonkey, "Position",
            [
                .. Enumerable.Range(0, 7).Select(static step =>
                    CreateStepKey(time: step * 0.15f, x: 460 - step * 76.7f, step)),
                .. Enumerable.Range(0, 9).Select(static step =>
                    CreateStepKey(time: 1.8f + step * 0.15f, x: step * -110, step)),
            ]),
            ChangeBy(MilosDonkey, "Scale",
                At(0, 0), At(0.95f, 0), At(1.15f, new(0.14f, 0.14f), Ease.Swing),
                At(1.7f, new(0.14f, 0.14f)), At(1.85f, 0, Ease.InOut)),
            Rotate(MilosDonkey,
                At(0, 0), At(1.15f, 0), At(1.35f, -9, Ease.InOut), At(1.7f, -9), At(1.85f, 0, Ease.InOut)));

    /// <summary>Adds Farah's scene: a kite flies away with the whole string.</summary>
    static void AddFarahScene(TemplateBook templates) =>
        AddScene(templates, Who.Farah, duration: 2.4f,
            static t =>
            {
                var kite = t.Group("Kite", 350, 190).SetDepth(BehindActorDepth);
                kite.Sprite("String", "Own_String", -470, -270, w: 1140, h: 60).Rotate(30);
                kite.Sprite("Sail", "Own_Kite", w: 132, h: 185).Rotate(-24).BringForward();
            },
            ChangeBy("Kite", "Position",
                At(0, new(-400, -230)), At(0.5f, 0, Ease.Out), At(0.8f, new(-26, 10), Ease.InOut),
                At(1.1f, new(8, -16), Ease.InOut), At(2.4f, new(1560, 900), Ease.In)));

    /// <summary>Adds Wanda's scene: pages fall, and lie in order.</summary>
    static void AddWandaScene(TemplateBook templates) =>
        AddScene(templates, Who.Wanda, duration: 2, static t =>
        {
            // In upright windows a small figure and a button stand at the right.
            var pages = t.GrowUpright(0.66f, x: -9, y: -95);
            for (int pageIndex = 0; pageIndex < 5; pageIndex++)
            {
                var page = pages.Group($"Page{pageIndex + 1}", 10 + pageIndex * 82, -232)
                    .SetDepth(BeforeAllDepth + pageIndex * -.002f);
                page.Sprite("Paper", "Own_Page");
                page.Label("Number", $"{pageIndex + 1}", Letters.Name, 0, 20).BringForward();
            }
        }, [.. s_fallOrder.SelectMany(static (fallIndex, i) => CreatePageFall($"Grown/Page{i + 1}", fallIndex))]);

    /// <summary>Makes the tracks of a page that sways to the left and right while it falls.</summary>
    static ClipTrack[] CreatePageFall(string page, int fallIndex)
    {
        const int landingStep = 5;
        var positionKeys = new ClipKey[landingStep + 1];
        var turnKeys = new ClipKey[landingStep + 1];
        for (int step = 0; step <= landingStep; step++)
        {
            float time = fallIndex * 0.18f + step * 0.24f;
            int side = step % 2 == 0 ? -1 : 1;
            bool hasLanded = step == landingStep;
            float x = hasLanded ? 0 : side * 70, y = 590 - step * 118;
            float angle = hasLanded ? fallIndex * 2 - 4 : side * -34;
            positionKeys[step] = At(time, new(x, y), Ease.InOut);
            turnKeys[step] = At(time, new(0, 0, angle), Ease.InOut);
        }
        return [ChangeBy(page, "Position", positionKeys), ChangeBy(page, "Rotation", turnKeys)];
    }

    /// <summary>Adds Kofi's scene: a fish jumps three times, and lands in a crate.</summary>
    static void AddKofiScene(TemplateBook templates) =>
        AddScene(templates, Who.Kofi, duration: 2,
            static t =>
            {
                t.Group("Fish", 130, -216).SetDepth(InFrontOfActorDepth).Sprite("Scales", "Own_Fish");
                t.Group("Crate", 120, -272).SetDepth(InFrontOfActorDepth - .01f).Sprite("Wood", "Own_Crate");
            },
            ChangeBy("Fish", "Position", [.. CreateFishJumpKeys(static (x, y, _) => new Vector3(x, y, 0))]),
            ChangeBy("Fish", "Rotation", [.. CreateFishJumpKeys(static (_, _, tilt) => new Vector3(0, 0, tilt))]),
            ChangeBy("Crate", "Position",
                At(0, new(0, -140)), At(1, new(0, -140)), At(1.2f, 0, Ease.Swing),
                At(1.6f, 0), At(1.66f, new(0, -14), Ease.Out), At(1.8f, 0, Ease.Swing)));

    /// <summary>Adds Callum's scene: coins fall out of the moon.</summary>
    static void AddCallumScene(TemplateBook templates) =>
        AddScene(templates, Who.Callum, duration: 2.2f, static t =>
        {
            t.Group("Moon", 350, 176).SetDepth(InFrontOfActorDepth).Sprite("Face", "Own_Moon");
            for (int coinNumber = 1; coinNumber <= 6; coinNumber++)
                t.Group($"Coin{coinNumber}", 350, 142).SetDepth(InFrontOfActorDepth - .01f).Sprite("Brass", "Own_Coin");
        }, [GrowPart("Moon", startTime: 0, scale: 1), .. Enumerable.Range(1, 6).SelectMany(static coinNumber =>
        {
            float throwTime = 0.4f + coinNumber * 0.16f, landingTime = throwTime + 0.9f,
                landingX = TemplateMaker.PseudoRandom(coinNumber, step: 67, range: 5) * 70 - 190;
            const int quarterTurnCount = 8;
            return new[]
            {
                ChangeBy($"Coin{coinNumber}", "Scale",
                [
                    At(0, -Vector3.One),
                    At(throwTime, -Vector3.One),
                    At(throwTime + 0.06f, 0),
                    // The coin is narrow after every other quarter turn.
                    .. Enumerable.Range(1, quarterTurnCount).Select(i =>
                        At(throwTime + 0.06f + i * 0.1f, new(i % 2 == 0 ? 0 : -0.9f, 0), Ease.InOut)),
                ]),
                ChangeBy($"Coin{coinNumber}", "Position.X", At(0, 0), At(throwTime, 0), At(landingTime, landingX)),
                ChangeBy($"Coin{coinNumber}", "Position.Y",
                    At(0, 0), At(throwTime, 0), At(throwTime + 0.2f, 34, Ease.Out), At(landingTime, -560, Ease.In)),
            };
        })]);

    /// <summary>Adds Liv's scene: the ice cracks, and there are flowers.</summary>
    static void AddLivScene(TemplateBook templates) =>
        AddScene(templates, Who.Liv, duration: 1.7f,
            static t =>
            {
                for (int floeIndex = 0; floeIndex < 4; floeIndex++)
                    t.Group($"Floe{floeIndex + 1}", floeIndex * 290 - 440, -284).SetDepth(InFrontOfActorDepth - .01f)
                        .Sprite("Ice", "Own_Ice");
                for (int flowerIndex = 0; flowerIndex < 11; flowerIndex++)
                {
                    var flower = t.Group($"Flower{flowerIndex + 1}",
                        flowerIndex * 92 - 470, -214 - TemplateMaker.PseudoRandom(flowerIndex, step: 37, range: 4) * 14)
                        .SetDepth(InFrontOfActorDepth);
                    // In upright windows the last flower would hide the small figure's face.
                    flower.Sprite("Bloom", "Own_Flower", tint: flowerIndex % 3 == 1 ? Paint.LampPale : null)
                        .UprightBy(0, flowerIndex == 10 ? -56 : 0);
                }
            },
            [
                .. Enumerable.Range(1, 4).SelectMany(static floeNumber => new[]
                {
                    ChangeBy($"Floe{floeNumber}", "Position",
                        At(0, new(0, -110)), At(0.25f, 0, Ease.Out),
                        At(0.6f, 0), At(0.72f, new(floeNumber * 6 - 15, -12), Ease.Out)),
                    Rotate($"Floe{floeNumber}",
                        At(0, 0), At(0.6f, 0), At(0.72f, floeNumber % 2 == 0 ? 5 : -5, Ease.Out)),
                }),
                .. Enumerable.Range(1, 11).Select(static flowerNumber =>
                {
                    // The flowers come up one after another, but not from left to right.
                    float delay = TemplateMaker.PseudoRandom(flowerNumber, step: 5, range: 11) * 0.06f;
                    return ChangeBy($"Flower{flowerNumber}", "Position",
                        At(0, new(0, -190)), At(0.6f + delay, new(0, -190)), At(0.95f + delay, 0, Ease.Swing));
                }),
            ]);

    /// <summary>Adds an actor's own scene, which stays as it ends, and fades when the actor goes.</summary>
    static void AddScene(TemplateBook templates, Who who, float duration,
        Action<TemplateMaker> addThings, params ClipTrack[] tracks) =>
        templates.Add(ScoutCutIn.ActorScenePathOf(who), t => WriteScene(t, who, duration, addThings, tracks));

    static void WriteScene(TemplateMaker t, Who who, float duration,
        Action<TemplateMaker> addThings, ClipTrack[] tracks)
    {
        addThings(t);
        t.Animate(new("Own" + who, "Off",
        [
            Clip("Off", duration: 0, Hide()),
            Clip("Out", duration, tracks),
            Clip("Gone", 0.2f,
            [
                Fade(Self, At(0, Shown), At(0.2f, Hidden)),
                .. tracks.Select(KeepLastValue),
            ]),
        ]));
    }

    /// <summary>Returns a track that keeps the value with which another ends.</summary>
    static ClipTrack KeepLastValue(ClipTrack track) => track with { Keys = [track.Keys[^1] with { Time = 0 }] };

    static ClipTrack GrowPart(string part, float startTime, float scale) => ChangeBy(part, "Scale",
        At(0, new(-scale, -scale)), At(startTime, new(-scale, -scale)), At(startTime + 0.3f, 0, Ease.Swing));

    static ClipTrack FadeIn(string part, float startTime, float endTime) =>
        Fade(part, At(0, Hidden), At(startTime, Hidden), At(endTime, Shown));

    static ClipKey CreateStepKey(float time, float x, int step) =>
        At(time, new(x, step % 2 == 0 ? 0 : 16), Ease.InOut);

    /// <summary>Makes the keys of three jumps out of the water; the last jump ends at the fish's own place.</summary>
    /// <param name="getValue">Returns a key's value for the fish's X, Y and tilt.</param>
    static IEnumerable<ClipKey> CreateFishJumpKeys(Func<float, float, float, ClipValue> getValue)
    {
        const int jumpCount = 3, jumpWidth = 110, jumpHeight = 330, waterY = -120;
        return
            from jump in Enumerable.Range(0, jumpCount)
            from step in Enumerable.Range(0, 9)
            let progress = step / 8f
            let endY = jump == jumpCount - 1 ? 0 : waterY
            let x = jumpCount * jumpWidth - (jump + progress) * jumpWidth
            let heightAboveLine = 4 * jumpHeight * progress * (1 - progress)
            let lineY = (1 - progress) * waterY + progress * endY
            let y = lineY + heightAboveLine
            let tilt = (progress - 0.5f) * 120
            let time = jump * 0.55f + progress * 0.5f
            select At(time, getValue(x, y, tilt));
    }
}
