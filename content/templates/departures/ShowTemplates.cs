using System.Numerics;
using Quorel.Content.Pictures;
using Quorel.Content.Staging;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Digest;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Colour = Quorel.Engine.Drawing.Colour;
using Words = Quorel.Text.FixedStringAppStringDigestMain.ID;

namespace Quorel.Content.Templates.Departures;

/// <summary>
/// The hall of a show, from the set at the back to row A, who sit before the stage. All that moves in it has states,
/// which the parts of the show play: see <see cref="ShowSequences"/>.
/// </summary>
public sealed class ShowTemplates : ITemplates
{
    /// <summary>The area that an upright window shows. In lower windows all of it is smaller.</summary>
    internal static readonly Vector2 UprightViewSize = new(1135, 2000);

    /// <summary>How much larger the hall is in upright windows. The outermost actors must still be seen.</summary>
    const float UprightHallScale = 1.25f;

    /// <summary>The height of the stage's edge.</summary>
    internal const float StageEdgeY = -312;

    /// <summary>How far row A sinks in upright windows, so that the stage has the whole height.</summary>
    internal const float UprightRowY = -296;

    /// <summary>A size that covers any window.</summary>
    const float CoverWidth = 2560, CoverHeight = 2600;

    /// <summary>The length of ropes and chains, which reach as high as the highest window.</summary>
    internal const float RopeLength = 1300;

    internal static readonly Colour RopeColour = Colour.Parse("7D5F42");
    static readonly Colour s_pitColour = Colour.Parse("342C69"), s_darkHouseColour = Colour.Parse("8F86B8");

    public void Write(TemplateBook templates) => templates.Add(DigestMain.Path, WriteShow);

    static void WriteShow(TemplateMaker t)
    {
        t.Add<DigestMain>(static hall => hall.m_dark = s_darkHouseColour)
            .UprightInColumn(0, 0, scale: UprightHallScale, columnSize: UprightViewSize);
        // In upright windows, close-ups enlarge the stage, which is all in this group. Row A stays as it is.
        var ground = t.Group("Ground", 0, StageEdgeY).UprightBy(0, UprightRowY, scale: 1 / UprightHallScale)
            .Group("CloseUp").Add<DigestCloseUp>().Group("Stage", 0, -StageEdgeY);
        AddStageSet(ground);
        t.Layer("DarkPanel", depth: 1).Group("Lights").Animate(s_hallDarkness)
            .Sprite("Dark", "White", 0, 0, CoverWidth, CoverHeight, Paint.Shadow.WithAlpha(0.62f));
        AddFlyer(t);
        AddSmallFigures(ground);
        AddSpotlights(ground);
        AddChests(t);
        ShowActors.AddTurns(t);
        ShowBoards.AddCounters(t);
        ShowActors.AddCompany(t);
        AddFallingPaper(t.Layer("AirPanel", depth: 13).Group("Air").Animate(s_paperRainStates), y: 340, uprightY: 780);
        AddProgramme(t);
        AddRowA(t);
        t.Layer("ValancePanel", depth: 20).Edge(UIAnchor.Side.Top).Sprite("Valance", "Valance", 0, -34, CoverWidth)
            .Set<Sprite>(static valance => valance.Kind = SpriteKind.Tiled);
        ShowBoards.AddResult(t);
        ShowBoards.AddVerdicts(t);

        t.Group("TapArea").AddTouchArea(CoverWidth, CoverHeight, depth: 0);
        t.Layer("SkipPanel", depth: 26).Edge(UIAnchor.Side.TopRight, -50, -110).GrowUpright(1.36f, x: -6, y: -10)
            .RoundButton("BtnSkip", "Sg_Skip", RoundLook.Night)
            // The touch area also covers the word below the button.
            .Set<TouchArea>(static area => (area.Centre, area.Extent) = (new(0, -12, 0), new(80, 92, 1)))
            .Label("Word", "Skip", Letters.NoteBold.WithColour(Paint.PaperWhite).Outlined(Paint.Night), 0, -42)
            .Says(Words.Dgm_Skip);
    }

    static readonly StateSet s_hallDarkness = new("Lights", "Dark",
    [
        Clip("Dark", duration: 0),
        Clip("Lit", duration: 0, Hide()),
        Clip("House", 0.2f, Fade(Self, At(0, Hidden, Ease.Out), At(0.2f, -0.45f, Ease.Out))),
    ]);

    static readonly string[] s_sceneryLayers = ["sky", "far", "middle", "near", "front"];

    /// <summary>Adds the set of the play, and what passes far behind it.</summary>
    static void AddStageSet(TemplateMaker ground)
    {
        // The set shrinks or grows from the floor on which people stand: in wide windows, so that the valance cuts
        // nothing off, and in upright ones to fill the height.
        const float stageSetScale = 0.92f, uprightStageSetScale = 1.3f, floorY = -252;
        const float stageSetY = floorY * (1 - stageSetScale), uprightStageSetY = floorY * (1 - uprightStageSetScale);
        var stageSet = ground.Group("Scene").Group("Set", 0, stageSetY).UprightAt(0, uprightStageSetY)
            .UprightScale(uprightStageSetScale / stageSetScale);
        stageSet.Object.Scale = new(stageSetScale, stageSetScale, 1);
        // The pit is seen below the set when the stage is lifted for the result.
        stageSet.Sprite("Pit", "White", 0, -650, CoverWidth, h: 400, s_pitColour).SendBack(1);
        var scenery = stageSet.Group("Place").Add<Scenery>();
        for (int i = 0; i < s_sceneryLayers.Length; i++)
        {
            scenery.Picture($"Picture{i + 1}", SceneJobs.SheetWidth, SceneJobs.SheetHeight,
                path: Scenery.PathOf("stage-night", s_sceneryLayers[i]));
            if (s_sceneryLayers[i] == "far") ShowSurprises.AddFarThings(scenery);
        }
    }

    /// <summary>The flyer's way: it sails down, turns over twice, lands on a seal, and is breathed away.</summary>
    static readonly StateSet s_flyerStates = StartHidden("Flyer",
        Clip("Fall", 2.6f,
            ChangeBy(Self, "Position",
                At(0, new(-120, 330), Ease.InOut), At(0.45f, new(90, 210), Ease.InOut),
                At(0.95f, new(-90, 90), Ease.InOut), At(1.4f, new(60, -20), Ease.InOut),
                At(1.7f, new(84, -176), Ease.In), At(2, new(84, -170), Ease.InOut),
                At(2.2f, new(84, -182), Ease.InOut), At(2.6f, new(1300, -40), Ease.In)),
            Rotate(Self,
                At(0, -24, Ease.InOut), At(0.45f, 22, Ease.InOut), At(0.95f, -20, Ease.InOut),
                At(1.4f, 14, Ease.InOut), At(1.7f, 4, Ease.Out), At(2.2f, 4, Ease.In), At(2.6f, 200, Ease.In)),
            ChangeBy(Self, "Scale",
                At(0, 0, Ease.In), At(0.5f, new(-1, 0), Ease.Out), At(0.7f, 0, Ease.In),
                At(0.95f, new(-1, 0), Ease.Out), At(1.15f, 0, Ease.Out),
                At(1.5f, 0, Ease.InOut), At(1.7f, new(-0.45f, -0.45f), Ease.InOut),
                At(2, new(-0.42f, -0.42f), Ease.InOut), At(2.2f, new(-0.46f, -0.46f), Ease.In)),
            Fade("Back", At(0, Hidden, Ease.Hold), At(0.5f, Shown, Ease.Hold), At(0.95f, Hidden, Ease.Hold)),
            Fade("Name", At(0, Shown, Ease.Hold), At(0.5f, Hidden, Ease.Hold), At(0.95f, Shown, Ease.Hold))));

    static void AddFlyer(TemplateMaker t)
    {
        var flyer = t.Layer("FlyerPanel", depth: 17).UprightBy(-42, -208, scale: 1.5f).Group("Flyer").Add<DigestFlyer>()
            .Animate(s_flyerStates);
        flyer.Sprite("Paper", "Panel", 0, 0, w: 196, h: 250);
        flyer.Picture("FrontPicture", w: 180, h: 178, x: 0, y: 26).BringForward(1);
        flyer.Label("Name", "A House with No Door", Letters.Name with { Size = 18 }, 0, -93, w: 184, h: 58)
            .BringForward(1);
        flyer.Group("Back").Picture("BackPicture", w: 180, h: 180, x: 0, y: 26).BringForward(2);
    }

    /// <summary>Adds the small figures who play, with the things that they throw.</summary>
    static void AddSmallFigures(TemplateMaker ground)
    {
        for (int i = 1; i <= ShowActors.Places.Length; i++)
        {
            var (fromRight, isGuest) = ShowActors.Places[i - 1];
            // The guest comes last, behind the others, and throws nothing.
            var figurePlace = ground.Layer($"Link{i}", depth: isGuest ? 3 : 3 + i);
            // Beside a banner from the right, the small figure comes from the left and looks the other way.
            if (fromRight) figurePlace.Object.Scale = new(-1, 1, 1);
            if (isGuest) continue;
            // The thrown thing lies in front of all names.
            var thing = figurePlace.Layer("Thrown", depth: 15)
                .Group(string.Format(DigestMain.PropNameFormat, i)).Add<Prop>().Off();
            // The thing turns around the place by which it is held.
            float pictureX = ThingPictures.Width / 2f - ThingPictures.GripX,
                pictureY = ThingPictures.GripY - ThingPictures.Height / 2f;
            var picture = thing.Picture("Pictures", ThingPictures.Width, ThingPictures.Height, pictureX, pictureY);
            thing.Set<Prop>(prop => prop.m_pictures = [picture.Object.Get<Picture>()!]);
        }
    }

    static void AddSpotlights(TemplateMaker ground)
    {
        var lights = ground.Layer("SpotLightPanel", depth: 2).Group("SpotLight").Add<RenderSpotLightMain>();
        foreach (var (name, x) in ((string, float)[])[("CtrlLightA1", 312), ("CtrlLightA2", -312)])
        {
            var spotlight = lights.Group(name, x);
            spotlight.Sprite("Beam", "Dg_Beam", 0, 60);
            spotlight.Sprite("Spot", "Dg_Glow", 0, -254, w: 260, h: 70);
        }
        lights.Sprite("CtrlLightB", "Dg_Glow", -64, -202, w: 270, h: 140).UprightSize(w: 700);
    }

    /// <summary>
    /// How a chest and the hand beside it move: both come up over the stage's edge, and the hand sinks again. Later row
    /// A takes the chest.
    /// </summary>
    static readonly StateSet s_chestStates = StartHidden("Chest",
        Clip("Turn", 3.6f,
            ChangeBy("Hand", "Position",
                At(0, new(0, -230), Ease.Out), At(0.25f, 0, Ease.Out),
                At(0.85f, 0, Ease.In), At(1.1f, new(0, -230), Ease.In)),
            // The spoon is hidden at once, as if it had come up by mistake.
            ChangeBy("Hand/ThingInsteadOfChest/Dg_Spoon", "Position",
                At(0.4f, 0, Ease.In), At(0.5f, new(0, -120), Ease.In)),
            ChangeBy("Box", "Position",
                At(0, new(0, -230), Ease.Out), At(0.25f, new(0, 14), Ease.Out), At(0.32f, 0, Ease.In),
                At(3.45f, 0, Ease.In), At(3.6f, new(0, -230), Ease.In))) with
        {
            Events = [new(0.3f, nameof(DigestTreasure.Thump))],
        });

    static void AddChests(TemplateMaker t)
    {
        // The chests stand beside the small figures, and never behind the seal, who sits in the same row. In upright
        // windows there is only room at the sides.
        (int Number, float X, float UprightX)[] chests = [(1, -104, 509), (2, -24, -376)];
        foreach (var (chestNumber, x, uprightX) in chests)
        {
            var chest = t.Layer($"ChestPanel{chestNumber}", depth: 9).UprightBy(uprightX, UprightRowY)
                .Group($"Chest{chestNumber}", x, -206).Add<DigestTreasure>().Animate(s_chestStates);
            var hand = chest.Group("Hand", 0, -56);
            hand.Sprite("Arm", "Dg_Hand").BringForward(1);
            // The hand that comes out of the chest mostly holds a fork, and sometimes another thing.
            var broughtThings = hand.Group("ThingInsteadOfChest", 2, 92)
                .Add<RandomChild>(static thing =>
                {
                    thing.m_weights = [75, 14, 10, 1];
                    thing.m_canChooseAgain = true; // each time the chest opens
                });
            foreach (string thing in (string[])["Dg_Fork", "Dg_Forks", "Dg_Boot", "Dg_Spoon"])
                broughtThings.Sprite(name: thing, sprite: thing);
            chest.Group("Box").Sprite("Chest", "Chest_0").BringForward(3);
        }
    }

    const float PiecesPerSecond = 40;
    static readonly StateSet s_paperRainStates = new("Air", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("On", 2, CreatePaperFall(startTime: 0, endTime: 1.6f)),
    ]);

    /// <summary>Returns the tracks that let paper fall for a while. The pieces in the air then fall on.</summary>
    internal static ClipTrack[] CreatePaperFall(float startTime, float endTime) =>
    [
        SetTo("Falls", "Active", At(0, false), At(startTime, true, Ease.Hold)),
        SetTo("Falls/Pieces", nameof(Particles.Rate), At(0, PiecesPerSecond), At(endTime, 0, Ease.Hold)),
    ];

    /// <param name="uprightY">The height from which the paper falls in upright windows, where it is also
    /// faster.</param>
    internal static void AddFallingPaper(TemplateMaker t, float y, float uprightY) =>
        t.Group("Falls", 0, y).UprightAt(0, uprightY).UprightScale(1.6f).StartsParticles().Off()
            .Particles("Pieces", maxCount: 120, static particles =>
        {
            particles.Rate = PiecesPerSecond;
            particles.Life = Between(2.6f, 3.4f);
            particles.Speed = Between(170, 290);
            particles.Direction = Between(250, 290);
            particles.Spin = Between(-200, 200);
            particles.Spread = new(1100, 10);
            (particles.FirstTint, particles.LastTint) = (Colour.White, Colour.White);
        }, "Paper_1", "Paper_2", "Paper_3", "Paper_4");

    static readonly StateSet s_pennantStates = StartHidden("Pennant",
        Clip("In", 1.9f,
            ChangeBy(Self, "Scale",
                At(0, new(0, -1), Ease.Swing), At(0.25f, 0, Ease.Swing),
                At(1.55f, 0, Ease.In), At(1.7f, new(0, -1), Ease.In))));
    static readonly StateSet s_programmeStates = StartHidden("Programme",
        Clip("In", 1.95f,
            ChangeBy(Self, "Scale",
                At(0, new(0, -0.9f), Ease.Swing), At(0.16f, 0, Ease.Swing),
                At(1.75f, 0, Ease.In), At(1.9f, new(0, -1), Ease.In))));

    /// <summary>Adds the programme below the company's pennant: what is played, and who made it.</summary>
    static void AddProgramme(TemplateMaker t)
    {
        var programmePanel = t.Layer("ProgrammePanel", depth: 12).UprightBy(0, 160, scale: 1.4f);
        var pennant = programmePanel.Group("Pennant", 0, 262).Animate(s_pennantStates);
        foreach (int side in (int[])[-1, 1])
            pennant.Sprite($"Rope{side}", "White", side * 90, RopeLength / 2, w: 4, h: RopeLength, RopeColour);
        pennant.Sprite("Cloth", "Dg_Pennant", 0, -60);
        var programme = programmePanel.Group("Programme").Add<DigestBInfo>().Animate(s_programmeStates);
        programme.Sprite("Paper", "Panel", 0, 0, w: 440, h: 170);
        programme.Label("Title", "The Play Without a Last Page", Letters.Name, 0, 50, w: 410, h: 34).BringForward(2);
        programme.Label("Song", "Yes! (What Was the Question?)",
            Letters.BodyBold.WithColour(Paint.Curtain), 0, 16, w: 410, h: 28).BringForward(2);
        AddCredit("Words", Words.Dgm_Words, x: -140);
        AddCredit("Music", Words.Dgm_Music, x: 0);
        AddCredit("Arranged", Words.Dgm_Arranged, x: 140);

        void AddCredit(string name, Words word, float x)
        {
            programme.Label(name, name, Letters.NoteBold, x, -16, w: 134).BringForward(2).Says(word);
            programme.Label(name + "By", "Mabel Oakes", Letters.Note, x, -44, w: 134, h: 46).BringForward(2);
        }
    }

    /// <summary>The number of seats in row A.</summary>
    const int SeatCount = 9;

    /// <summary>The seat of the seal Pebblo in row A, from 0 at the left.</summary>
    const int SealSeat = 5;

    static readonly StateSet s_rowAStates = new("RowA", "On",
    [
        Clip("On", duration: 0),
        Clip("Rise", 1.5f, ChangeBy(Self, "Position", At(0, 0, Ease.InOut), At(1.5f, new(0, 24), Ease.InOut))),
    ]);

    static void AddRowA(TemplateMaker t)
    {
        var rowPanel = t.Layer("RowPanel", depth: 16).UprightBy(0, UprightRowY);
        // High windows also show the dark hall below the front row. It hides what later comes up from there.
        var darkHall = t.Layer("HousePanel", depth: 17).UprightBy(0, UprightRowY);
        darkHall.Sprite("House", "White", 0, -1336, w: 4000, h: 2000, s_pitColour);
        StageRigs.AddAudienceRows(darkHall, s_darkHouseColour);
        var row = rowPanel.Group("RowA").Animate(s_rowAStates);
        for (int i = 0; i < SeatCount; i++)
            if (i != SealSeat)
                row.Sprite($"Hat{i}", StageRigs.ChooseSpectatorHat(seat: i), (i - 4) * 150, -312 + i % 2 * 8);
        ShowSurprises.AddRowPastimes(row);
        ShowSurprises.AddSealWhoCatches(row);
    }

    /// <summary>Returns the states of a thing that can't be seen at first.</summary>
    internal static StateSet StartHidden(string name, params MotionClip[] clips) =>
        new(name, "Off", [Clip("Off", duration: 0, Hide()), .. clips]);
}
