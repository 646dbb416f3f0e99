using System.Numerics;
using Quorel.Content.Staging;
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Text;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Digest;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringDigestMain.ID;

namespace Quorel.Content.Templates.Departures;

/// <summary>
/// The hall of a show. All that moves in it has states, which the parts of the show play: see
/// <see cref="ShowSequences"/>.
/// </summary>
public sealed class ShowTemplates : ITemplates
{
    const float Figure = 0.88f, Wide = 2560, High = 2600;
    const int Hats = 9, Flaps = 9, Pushes = 10;

    /// <summary>In upright windows, where the outermost still have to be seen.</summary>
    const float Larger = 1.25f;

    /// <summary>What an upright window shows. In lower ones all of it is smaller.</summary>
    internal static readonly Vector2 Tall = new(1135, 2000);

    /// <summary>So much larger still is the one whose turn it is; and long names, in the sky above the stage.</summary>
    const float InTurn = 1.28f, LargerNames = 1.03f, LargerLines = 1.2f;

    /// <summary>
    /// The edge of the stage, and how much lower row A sits there: then the whole height is the stage's.
    /// </summary>
    const float Edge = -312, Lower = -296;

    /// <summary>A verdict between what is missing and the lead's face, where a window isn't high.</summary>
    const float Smaller = 0.82f;

    /// <summary>How much larger the whole company is in upright windows.</summary>
    const float InRows = 1.5f;

    /// <summary>How large the thing is on the head of somebody large.</summary>
    const float OnHead = 0.55f;

    /// <summary>Where people stand, and how much of its size a set has; the last in upright windows.</summary>
    const float Floor = -252, Whole = 0.92f, Grown = 1.3f;

    /// <summary>Pieces a second.</summary>
    const float PaperRate = 40;

    /// <summary>How far in the side cloths hang, and where their words begin.</summary>
    const float ClothAt = 700, WordsAt = 36;

    /// <summary>Wider ones would run out of the window while they land.</summary>
    const float WidestName = 480;
    static readonly string[] s_layers = ["sky", "far", "middle", "near", "front"];

    /// <summary>Of spring, summer, autumn, winter, and everybody else.</summary>
    static readonly Engine.Drawing.Colour[]
        s_pale = Colours("A3B878", "EDC46B", "E09A72", "92B6D6", "C4AC8E"),
        s_deep = Colours("37783A", "B87400", "A8402A", "2F5E93", "7D5F42");

    /// <summary>Of those who push.</summary>
    static readonly Engine.Drawing.Colour[] s_skin = Colours("8A5A3C", "EFC3A0", "C98F66", "5E3B28");

    static Engine.Drawing.Colour[] Colours(params string[] all) =>
        [.. all.Select(static one => Engine.Drawing.Colour.Parse(one))];

    /// <summary>Whatever hangs reaches as high as the highest window.</summary>
    const float Hung = 1300;
    static readonly Engine.Drawing.Colour s_rod = Engine.Drawing.Colour.Parse("7D5F42"),
        s_pit = Engine.Drawing.Colour.Parse("1F1A44");

    static ClipTrack Track(string part, string member, params (float At, ClipValue Value, Ease Ease)[] keys) =>
        new(part, member, true, [.. keys.Select(static key => new ClipKey(key.At, key.Value, key.Ease))]);

    /// <summary>Nothing fades: it's there from one moment to the other.</summary>
    static ClipTrack Between(string part, float from, float to) =>
        Track(part, "Value", (0, -1, Ease.Hold), (from, 0, Ease.Hold), (to, 0, Ease.Hold),
            (to + ShowSequences.Going, -1, Ease.In));

    static ClipTrack Gone(float at) => Track("", "Value", (0, 0, Ease.Hold), (at, -1, Ease.Hold));

    static StateSet Set(string name, params MotionClip[] clips) =>
        new(name, "Off", [new("Off", 0, false, [Moves.Hidden()]), .. clips]);

    static readonly StateSet s_lights = new("Lights", "Dark",
    [
        new("Dark", 0, false, []), new("Lit", 0, false, [Moves.Hidden()]),
        new("House", 0.2f, false, [Track("", "Value", (0, -1, Ease.Out), (0.2f, -0.45f, Ease.Out))]),
    ]);

    /// <summary>
    /// Sails down in two swings and turns over twice, lands on a sleeping seal, and is breathed away.
    /// </summary>
    static readonly StateSet s_flyer = Set("Flyer", new MotionClip("Fall", 2.6f, false,
    [
        Track("", "Place", (0, new(-120, 330), Ease.InOut), (0.45f, new(90, 210), Ease.InOut),
            (0.95f, new(-90, 90), Ease.InOut), (1.4f, new(60, -20), Ease.InOut), (1.7f, new(84, -176), Ease.In),
            (2, new(84, -170), Ease.InOut), (2.2f, new(84, -182), Ease.InOut), (2.6f, new(1300, -40), Ease.In)),
        Track("", "Turn", (0, new Vector3(0, 0, -24), Ease.InOut), (0.45f, new Vector3(0, 0, 22), Ease.InOut),
            (0.95f, new Vector3(0, 0, -20), Ease.InOut), (1.4f, new Vector3(0, 0, 14), Ease.InOut),
            (1.7f, new Vector3(0, 0, 4), Ease.Out), (2.2f, new Vector3(0, 0, 4), Ease.In),
            (2.6f, new Vector3(0, 0, 200), Ease.In)),
        Track("", "Size", (0, default, Ease.In), (0.5f, new Vector3(-1, 0, 0), Ease.Out), (0.7f, default, Ease.In),
            (0.95f, new Vector3(-1, 0, 0), Ease.Out), (1.15f, default, Ease.Out), (1.5f, default, Ease.InOut),
            (1.7f, new Vector3(-0.45f, -0.45f, 0), Ease.InOut), (2, new Vector3(-0.42f, -0.42f, 0), Ease.InOut),
            (2.2f, new Vector3(-0.46f, -0.46f, 0), Ease.In)),
        Track("Back", "Value", (0, -1, Ease.Hold), (0.5f, 0, Ease.Hold), (0.95f, -1, Ease.Hold)),
        Track("Name", "Value", (0, 0, Ease.Hold), (0.5f, -1, Ease.Hold), (0.95f, 0, Ease.Hold)),
    ]));

    static readonly StateSet s_pennant = Set("Pennant",
        new MotionClip("In", 1.9f, false,
            [Track("", "Size", (0, new Vector3(0, -1, 0), Ease.Swing), (0.25f, default, Ease.Swing),
                (1.55f, default, Ease.In), (1.7f, new Vector3(0, -1, 0), Ease.In))]));
    static readonly StateSet s_programme = Set("Programme",
        new MotionClip("In", 1.95f, false,
            [Track("", "Size", (0, new Vector3(0, -0.9f, 0), Ease.Swing), (0.16f, default, Ease.Swing),
                (1.75f, default, Ease.In), (1.9f, new Vector3(0, -1, 0), Ease.In))]));

    static StateSet Cloth(int actor)
    {
        float away = IsLeft(actor) ? -ClothAt : ClothAt;
        return actor != 6
            ? Set(IsLeft(actor) ? "ClothL" : "ClothR", Stays("Turn", 4), Stays("Lead", 6))
            : Set("ClothGuest", new MotionClip("Guest", 4, false,
            [
                .. Enumerable.Range(1, Pushes)
                    .Select(static push => Track($"Push{push}", "Size", (1.75f, new Vector3(-1, 0, 0), Ease.Out),
                        (1.95f, default, Ease.Out))),
                .. Enumerable.Range(1, Pushes)
                    .Select(static push => Track($"Push{push}", "Value", (0, -1, Ease.Hold), (1.75f, 0, Ease.Hold))),
                Track("", "Place", (0, new(away, 0), Ease.Swing), (0.2f, default, Ease.Swing), (2, default, Ease.Out),
                    (2.12f, new(-60, 0), Ease.Out), (2.5f, new(-60, 0), Ease.Out), (2.62f, new(-120, 0), Ease.Out),
                    (3, new(-120, 0), Ease.Out), (3.12f, new(-180, 0), Ease.Out), (3.5f, new(-180, 0), Ease.In),
                    (3.7f, new(-900, 0), Ease.In)),
            ]));

        MotionClip Stays(string name, float seconds) =>
            new(name, seconds + ShowSequences.Going, false,
                [Track("", "Place", (0, new(away, 0), Ease.Swing), (0.2f, default, Ease.Swing),
                    (seconds, default, Ease.In), (seconds + ShowSequences.Going, new(away, 0), Ease.In))]);
    }

    /// <summary>A name lands like a crate; the role and a line follow.</summary>
    static readonly StateSet s_words = Set("Words", Spoken("Turn", 0, 0.5f, 1, 1, 3.4f),
        Spoken("Lead", 0, 0, 1, 1.4f, 5.4f), Spoken("Guest", 0, 0.5f, 1, 2, 3.4f));

    static MotionClip Spoken(string name, float kind, float called, float cast, float line, float gone) =>
        new(name, gone + ShowSequences.Going, false,
        [
            Between("Kind", kind, gone), Between("Name", called, gone), Between("Cast", cast, gone),
            Between("Line", line, gone),
            Track("Name", "Size", (called, new Vector3(0.3f, 0.3f, 0), Ease.In), (called + 0.12f, default, Ease.In)),
        ]);

    /// <summary>Covers; then they rattle, and stop from the right.</summary>
    static readonly StateSet s_counter = Set("Counter", new MotionClip("Turn", 4, false,
    [
        Track("", "Value", (0, -1, Ease.Hold), (0.5f, 0, Ease.Hold), (3.9f, -1, Ease.Hold)),
        new("", nameof(DigestGetScoreMain.Stopped), false,
            [new(0, -1), new(1.69f, -1), new(1.7f, 0), new(1.875f, 0), new(3, Flaps)]),
    ]));

    /// <summary>
    /// Comes up over the edge, puts something on the boards or only looks at what it has, and sinks. Later row A takes
    /// the chest.
    /// </summary>
    static readonly StateSet s_chest = Set("Chest", new MotionClip("Turn", 3.6f, false,
    [
        Track("Hand", "Place", (0, new(0, -230), Ease.Out), (0.25f, default, Ease.Out), (0.85f, default, Ease.In),
            (1.1f, new(0, -230), Ease.In)),
        // That one wasn't to be seen.
        Track("Hand/Fork/Dg_Spoon", "Place", (0.4f, default, Ease.In), (0.5f, new(0, -120), Ease.In)),
        Track("Box", "Place", (0, new(0, -230), Ease.Out), (0.25f, new(0, 14), Ease.Out), (0.32f, default, Ease.In),
            (3.45f, default, Ease.In), (3.6f, new(0, -230), Ease.In)),
    ], [new(0.3f, nameof(DigestTreasure.Thump))]));

    static readonly StateSet s_company = Set("Company", new MotionClip("In", 4, false,
    [
        .. Enumerable.Range(0, 6)
            .Select(static i => Track($"Place{i + 1}/Large{i + 1}", "Place", (i * 0.05f, new(0, -760), Ease.Swing),
                (0.35f + i * 0.05f, default, Ease.Swing), (3.4f, default, Ease.In), (3.65f, new(0, -760), Ease.In))),
    ]));

    static readonly StateSet s_catchCopy = Set("CatchCopy",
        new MotionClip("In", 3.1f, false,
            [Track("", "Size", (0, new Vector3(-0.6f), Ease.Swing), (0.2f, default, Ease.Swing)),
                Track("", "Value", (0, -1, Ease.Out), (0.1f, 0, Ease.Out), (2.9f, 0, Ease.In), (3.06f, -1, Ease.In))]));

    /// <summary>
    /// From where the fifth has thrown it onto the large head of the guest; and up once more when he is pushed away.
    /// It doesn't come and go with his cloth.
    /// </summary>
    static readonly StateSet s_guestThing = Set("GuestThing",
        new MotionClip("In", 4, false,
            [Track("", "Place", (0, new(300 + ClothAt, -110), Ease.Swing), (0.2f, new(230, 40), Ease.Swing),
                (0.55f, new(120, 170), Ease.Out), (1, default, Ease.In), (1.1f, new(0, 12), Ease.Out),
                (1.2f, default, Ease.In), (3.5f, default, Ease.In), (3.7f, new(920, 90), Ease.In),
                (3.95f, new(1200, 0), Ease.Out))]));

    static readonly StateSet s_air = Set("Air", new MotionClip("On", 2, false, Paper(0, 1.6f)));
    static readonly StateSet s_row =
        new("RowA", "On", [new("On", 0, false, []),
            new("Rise", 1.5f, false, [Track("", "Place", (0, default, Ease.InOut), (1.5f, new(0, 24), Ease.InOut))])]);

    static readonly StateSet s_board = Set("Board",
        new MotionClip("In", 0.7f, false,
            [Track("", "Place", (0, new(0, 460), Ease.Swing), (0.55f, default, Ease.Swing)),
                Track("", "Turn", (0, new Vector3(0, 0, 5), Ease.InOut), (0.4f, new Vector3(0, 0, -3), Ease.InOut),
                    (0.7f, default, Ease.InOut))]),
        new MotionClip("Out", 0.3f, false,
            [Track("", "Place", (0, default, Ease.In), (0.3f, new(0, 460), Ease.In)), Gone(0.3f)]));

    static readonly StateSet s_cleared = Set("Cleared",
        new MotionClip("In", 1.3f, false,
            [Track("", "Place", (0, new(0, 420), Ease.In), (0.25f, default, Ease.In), (0.35f, new(0, 14), Ease.Out),
                (0.45f, default, Ease.In)), .. Paper(0.25f, 1.3f)]),
        // On the edge of the paper, which reaches high up in upright windows.
        Settled(DigestResultClearMain.Settled, -66), Settled(DigestResultClearMain.SettledHigh, -66 + Deeper));

    /// <summary>So much further it falls in upright windows, onto everybody's heads.</summary>
    const float Deeper = 290;

    static MotionClip Settled(string name, float y) => new(name, 0.3f, false,
        [Track("", "Place", (0, default, Ease.InOut), (0.3f, new(0, y), Ease.InOut)),
            Track("", "Size", (0, default, Ease.InOut), (0.3f, new Vector3(-0.28f, -0.28f, 0), Ease.InOut))]);

    static readonly StateSet s_notQuite = Set("NotQuite", new MotionClip("In", 1.5f, false,
    [
        Track("", "Place", (0, new(0, 420), Ease.Out), (0.4f, default, Ease.Out)),
        Track("", "Turn", (0, new Vector3(0, 0, 9), Ease.InOut), (0.55f, new Vector3(0, 0, 9), Ease.InOut),
            (0.85f, new Vector3(0, 0, -7), Ease.InOut), (1.5f, new Vector3(0, 0, -4), Ease.InOut)),
    ]));

    public void Write(TemplateBook book) => book.Add(DigestMain.Path, static t =>
    {
        t.Add<DigestMain>(static hall => hall.m_dark = Engine.Drawing.Colour.Parse("8F86B8"))
            .Add<ColumnPart>(static part => (part.m_column, part.m_size) = (Tall, Larger));
        // Row A stays where it is when somebody looks from nearer on.
        var ground = t.Group("Ground", 0, Edge).UprightBy(0, Lower, 1 / Larger).Group("CloseUp").Add<DigestCloseUp>()
            .Group("Stage", 0, -Edge);
        // Around where people stand a little smaller, so that the valance cuts nothing off; high windows have room.
        var set = ground.Group("Scene").Group("Set", 0, Floor * (1 - Whole)).UprightAt(0, Floor * (1 - Grown))
            .UprightScale(Grown / Whole);
        set.Object.Size = new(Whole, Whole, 1);
        // Below it, when all rise.
        set.Sprite("Pit", "White", 0, -650, Wide, 400, s_pit).Front(-1);
        var place = set.Group("Place").Add<Scenery>();
        for (int i = 0; i < s_layers.Length; i++)
        {
            place.Picture($"Sheet{i + 1}", 1720, 900, path: Scenery.PathOf("stage-night", s_layers[i]));
            if (s_layers[i] == "far") ShowSurprises.FarBehind(place);
        }
        Above(t, "DarkPanel", 1).Group("Lights").Moves(s_lights)
            .Sprite("Dark", "White", 0, 0, Wide, High, Paint.Shadow.WithAlpha(0.62f));

        var flyer = Above(t, "FlyerPanel", 17).UprightBy(-42, -208, 1.5f).Group("Flyer").Add<DigestFlyer>()
            .Moves(s_flyer);
        flyer.Sprite("Paper", "Panel", 0, 0, 196, 250);
        flyer.Picture("FlyerF", 180, 178, 0, 26).Front(1);
        flyer.Label("Name", "A House with No Door", Letters.Name with { Size = 18 }, 0, -93, 184, 58).Front(1);
        flyer.Group("Back").Picture("FlyerB", 180, 180, 0, 26).Front(2);

        Stage(t, ground);
        Paper(Above(t, "AirPanel", 13).Group("Air").Moves(s_air), 340, 780);

        var info = Above(t, "ProgrammePanel", 12).UprightBy(0, 160, 1.4f);
        var pennant = info.Group("Pennant", 0, 262).Moves(s_pennant);
        foreach (int side in (int[])[-1, 1])
            pennant.Sprite($"Rope{side}", "White", side * 90, Hung / 2, 4, Hung, s_rod);
        pennant.Sprite("Cloth", "Dg_Pennant", 0, -60);
        var programme = info.Group("Programme").Add<DigestBInfo>().Moves(s_programme);
        programme.Sprite("Paper", "Panel", 0, 0, 440, 170);
        programme.Label("Title", "The Play Without a Last Page", Letters.Name, 0, 50, 410, 34).Front(2);
        programme.Label("Song", "Yes! (What Was the Question?)", Letters.Press.In(Paint.Curtain), 0, 16, 410, 28)
            .Front(2);
        By("Words", Words.Dgm_Words, -140);
        By("Music", Words.Dgm_Music, 0);
        By("Arranged", Words.Dgm_Arranged, 140);

        Front(t);
        // In upright windows there is room above the people's heads.
        Board(Above(t, "BoardPanel", 18).UprightBy(0, 260, 1.4f).Group("Board").Add<DigestResultMain>());
        var banners = Above(t, "Banners", 24).UprightBy(0, 17);
        // Between the board and everybody's heads.
        var clear = banners.Group("Clear", 0, 46).UprightAt(0, 20 - Deeper).Add<DigestResultClearMain>().Group("Banner")
            .Moves(s_cleared);
        clear.Sprite("Word", "Word_Clear").UprightScale(1 / Smaller).Object.Size = new(Smaller, Smaller, 1);
        Paper(clear, 348, 780 + Deeper);
        var failure = banners.Group("Failure", 0, 2).UprightAt(0, 2 - Deeper).Add<DigestResultFailureMain>()
            .Group("Banner").Moves(s_notQuite);
        failure.Sprite("Word", "Word_Failure").UprightScale(1 / Smaller).Object.Size = new(Smaller, Smaller, 1);
        // Behind the board, whose numbers they would cross out. The lead pulls at a third one.
        var ropes = Above(failure, "Ropes", 17);
        foreach (int side in (int[])[-1, 1])
            ropes.Sprite($"Rope{side}", "White", side * 110, Hung / 2, 8, Hung, Paint.PaperShade);
        ropes.Sprite("Pull", "White", -108, 0, 8, 140, Paint.PaperShade).UprightAt(-76, 0)
            .Set<Sprite>(static rope => rope.Pivot = Pivot.Top);

        t.Group("TapArea").Touch(Wide, High, 0);
        Above(t, "SkipPanel", 26).Edge(UIAnchor.Side.TopRight, -50, -110).Upright(1.36f, -6, -10)
            .Round("BtnSkip", "Sg_Skip", RoundLook.Night)
            .Label("Word", "Skip", Letters.Sign.In(Paint.PaperWhite).Outlined(Paint.Night), 0, -42)
            .Says(Words.Dgm_Skip);

        void By(string what, Words says, float x)
        {
            programme.Label(what, what, Letters.Sign, x, -16, 134).Front(2).Says(says);
            programme.Label(what + "By", "Mabel Oakes", Letters.Note, x, -44, 134, 46).Front(2);
        }
    });

    /// <summary>Some comes down for a while; what is in the air then falls on.</summary>
    static ClipTrack[] Paper(float from, float to) =>
        [new("Falls", "Active", false, [new(0, 0), new(from, 1, Ease.Hold)]),
            new("Falls/Pieces", nameof(Particles.Rate), false, [new(0, PaperRate), new(to, 0, Ease.Hold)])];

    /// <param name="high">From there it falls in upright windows, and faster.</param>
    static void Paper(TemplateMaker t, float y, float high) =>
        t.Group("Falls", 0, y).UprightAt(0, high).UprightScale(1.6f).Add<EffectPlayer>().Off()
            .Particles("Pieces", 120, static paper =>
        {
            (paper.Rate, paper.Life, paper.Speed, paper.Direction, paper.Spin, paper.Spread) =
                (PaperRate, new(2.6f, 3.4f), new(170, 290), new(250, 290), new(-200, 200), new(1100, 10));
            (paper.FirstTint, paper.LastTint) = (Engine.Drawing.Colour.White, Engine.Drawing.Colour.White);
        }, "Paper_1", "Paper_2", "Paper_3", "Paper_4");

    static TemplateMaker Above(TemplateMaker t, string name, int depth) =>
        t.Group(name).Add<Panel>(panel => panel.Depth = depth);

    /// <summary>
    /// Small ones with what they throw, each in a panel of their own; cloths with large ones; words and counters.
    /// </summary>
    static void Stage(TemplateMaker t, TemplateMaker ground)
    {
        for (int i = 1; i <= 6; i++)
        {
            // The guest comes last, behind the others.
            var link = Above(ground, $"Link{i}", i == 6 ? 3 : 3 + i);
            // Who comes from the left looks the other way.
            if (i is 2 or 5) link.Object.Size = new(-1, 1, 1);
            if (i == 6) break;
            float size = ThingSize;
            // No name lies over what is thrown.
            var thing = Above(link, "Thrown", 15).Group(string.Format(DigestMain.Thing, i)).Add<Prop>().Off();
            var picture = thing.Picture("Pictures", ThingPictures.Width * size, ThingPictures.Height * size,
                (ThingPictures.Width / 2f - ThingPictures.X) * size,
                (ThingPictures.Y - ThingPictures.Height / 2f) * size);
            thing.Set<Prop>(one => one.m_pictures = [picture.Object.Get<Picture>()!]);
        }
        var lights = Above(ground, "SpotLightPanel", 2).Group("SpotLight").Add<RenderSpotLightMain>();
        foreach (var (name, x) in ((string, float)[])[("CtrlLightA1", 312), ("CtrlLightA2", -312)])
        {
            var light = lights.Group(name, x);
            light.Sprite("Beam", "Dg_Beam", 0, 60);
            light.Sprite("Spot", "Dg_Glow", 0, -254, 260, 70);
        }
        lights.Sprite("CtrlLightB", "Dg_Glow", -64, -202, 270, 140).UprightSize(700);
        for (int i = 0; i < 2; i++)
        {
            // Beside whoever is small, and never behind the seal, who sits in the same row.
            var chest = Above(t, $"ChestPanel{i + 1}", 9).UprightBy(i == 0 ? 304 : -170, Lower)
                .Group($"Chest{i + 1}", i * 80 - 104, -206)
                .Add<DigestTreasure>().Moves(s_chest);
            var hand = chest.Group("Hand", 0, -56);
            hand.Sprite("Arm", "Dg_Hand").Front(1);
            // It brings forks as long as there's nothing better. Never the knife.
            var fork = hand.Group("Fork", 2, 92)
                .Add<OneOf>(static one => (one.m_weights, one.m_isAnew) = ([75, 14, 10, 1], true));
            foreach (string thing in (string[])["Dg_Fork", "Dg_Forks", "Dg_Boot", "Dg_Spoon"])
                fork.Sprite(thing, thing);
            var box = chest.Group("Box");
            box.Sprite("Chest", "Chest_0").Front(3);
        }
        for (int i = 1; i <= 6; i++)
        {
            bool left = IsLeft(i);
            int side = left ? 1 : -1;
            var actor = Above(t, $"Actor{i}", 10).UprightBy(134 * side, Lower - Edge * (InTurn - 1), InTurn)
                .Add<DigestChr>(one => (one.m_pale, one.m_deep) = (s_pale, s_deep));
            var cloth = actor.Group("Cloth").Moves(Cloth(i));
            var hung = cloth.Group("Hung");
            hung.Object.Size = new(side, 1, 1);
            hung.Sprite("Cloth", "Dg_Cloth", -358, 0, 760, 900);
            hung.Sprite("Shadow", "Dg_Edge", -178, 0, 60, 960, Paint.Shadow.WithAlpha(0.35f)).Turned(-18.1f).Front(1);
            hung.Sprite("Edge", "Dg_Edge", -192, 0, 60, 960).Turned(-18.1f).Front(2);
            // High windows see what it hangs on, behind the words.
            hung.Sprite("Rod", "White", -370, 454, 780, 18, s_rod).Front(3);
            foreach (int rope in (int[])[-510, -6])
                hung.Sprite($"Rope{-rope}", "White", rope, 454 + Hung / 2, 5, Hung, s_rod);
            // The guest leaves room for what lands on their head.
            cloth.Picture("ImgChr", 800 * Figure, 1000 * Figure, -318 * side, i == 6 ? -236 : -118)
                .UprightBy(26 * side, 0).Front(4);
            if (i == 6)
            {
                for (int push = 0; push < Pushes; push++)
                {
                    float y = 200 - push * 46;
                    var hand = cloth.Group($"Push{push + 1}", -160 + y * 0.328f, y);
                    hand.Sprite("Sleeve", "Dg_Push", -14, tint: s_deep[push % 5]).Front(-1);
                    hand.Sprite("Fingers", "Dg_Fingers", -20, tint: s_skin[push * 3 % s_skin.Length]).Front(3);
                }
                cloth.Group("GuestThingPlace", -318, 140).UprightBy(26, 0).Group("GuestThingMoves").Moves(s_guestThing)
                    .Picture("GuestThing", ThingPictures.Width * OnHead, ThingPictures.Height * OnHead).Front(8);
            }
            var words = Above(actor, "WordsPanel", 14).UprightBy(-394 * side, 482)
                .Group("Words", -WordsAt * side).Add<DigestChrName>().Moves(s_words);
            var align = left ? TextAlign.Left : TextAlign.Right;
            var white = Letters.Name.In(Paint.PaperWhite).Outlined(Paint.Night, 6);
            words.Label("Kind", i == 1 ? "Starring" : "Guest star", white with { Size = 22 }, 0, i == 1 ? 160 : 124,
                align: align).UprightBy(0, 14)
                .Says(i == 1
                    ? Quorel.Text.FixedStringAppStringCmn.ID.Lead
                    : Quorel.Text.FixedStringAppStringCmn.ID.Guest2).Object.Active = i is 1 or 6;
            words.Label("Cast", "the Girl with the Key", white.In(Paint.LampPale), 0, 124, align: align)
                .UprightBy(0, 14, LargerLines).Object.Active = i != 6;
            words.Label("Name", "Nell Abara", white with { Size = 58, EffectWidth = 9 }, 0, 64, align: align)
                .UprightScale(LargerNames).Set<Label>(static name => name.MostWidth = WidestName);
            words.Label("Line", "She has a key. The house has no door.", white with { Size = 22 }, 0, 4, 500, 64, align)
                .UprightAt(0, 0, 560).UprightScale(LargerLines);
        }
        for (int i = 0; i < 3; i++)
        {
            var counter = Flapped(Above(t, $"Counter{i + 1}Panel", 15)
                .Group($"Counter{i + 1}", i == 1 ? -224 : 224, 204));
            counter.Object.Size = new(0.74f, 0.74f, 1);
            counter.UprightBy(i == 1 ? -8 : 8, 84, 1.2f).Moves(s_counter);
        }
        var company = Above(t, "CompanyPanel", 12).UprightBy(0, Lower, 0.84f).Group("Company").Add<DigestCAllChr>()
            .Moves(s_company);
        // Between the lead and the third what was thrown comes down, and nobody's face is in its way. High windows
        // have room for two rows.
        (float X, float Y, int Front, float UprightX, float UprightY)[] places =
            [(-66, -80, 6, -55, 20), (-340, -100, 5, -310, 20), (240, -80, 5, 290, 20), (-474, -130, 2, -352, 360),
                (396, -120, 3, 400, 360), (-206, -85, 4, -140, 360)];
        const float width = 450, height = 562;
        var head = DigestCAllChr.Head;
        for (int i = 0; i < places.Length; i++)
            company.Group($"Place{i + 1}", places[i].X, places[i].Y)
                .UprightAt(places[i].UprightX, places[i].UprightY).UprightScale(InRows)
                .Picture($"Large{i + 1}", width, height).Front(places[i].Front)
                .Picture($"Head{i + 1}", width * head.Width, height * head.Height, 0,
                    (head.Y + head.Height / 2 - 0.5f) * height).Front(places[i].Front + places.Length);
        Above(t, "CatchCopyPanel", 14).UprightBy(0, 150, 1.3f).Group("CatchCopyPlace", -208, -104)
            .UprightAt(0, 223).Group("CatchCopyMoves").Moves(s_catchCopy)
            .Label("CatchCopy", "Come and see how it ends. So will we.",
                Letters.Name.In(Paint.PaperWhite).Outlined(Paint.Curtain, 10) with { Size = 34 }, 0, 0, 420, 92);
    }

    /// <summary>Two of them come from the other side.</summary>
    static bool IsLeft(int actor) => actor is not (2 or 5);

    const float ThingSize = 1;

    static TemplateMaker Flapped(TemplateMaker t)
    {
        t.Add<DigestGetScoreMain>();
        const float step = 42, comma = 14;
        float width = Flaps * step + 2 * comma;
        t.Sprite("Frame", "Dg_Board", 0, 0, width + 40, 96);
        float x = width / 2 - step / 2;
        for (int i = 1; i <= Flaps; i++)
        {
            t.Sprite($"Flap{i}", "Digest_Blank", x, 0).Front(2);
            x -= step;
            if (i % 3 != 0 || i == Flaps) continue;
            t.Sprite($"Comma{i / 3}", "Digest_Comma", x + step / 2 - comma / 2, 0).Front(2);
            x -= comma;
        }
        return t;
    }

    /// <summary>Row A with the seal, the valance, and the dark over both.</summary>
    static void Front(TemplateMaker t)
    {
        var panel = Above(t, "RowPanel", 16).UprightBy(0, Lower);
        // High windows look down into the house, behind which row A keeps what it doesn't show.
        var house = Above(t, "HousePanel", 17).UprightBy(0, Lower);
        house.Sprite("House", "White", 0, -1336, 4000, 2000, s_pit);
        StageRigs.PutHouse(house);
        var row = panel.Group("RowA").Moves(s_row);
        for (int i = 0; i < Hats; i++)
            if (i != 5) row.Sprite($"Hat{i}", StageRigs.Hats[i * 5 % 3], (i - 4) * 150, -312 + i % 2 * 8);
        ShowSurprises.RowGames(row);
        ShowSurprises.Endings(row);
        var valance = Above(t, "ValancePanel", 20).Edge(UIAnchor.Side.Top);
        valance.Sprite("Valance", "Valance", 0, -34, Wide).Set<Sprite>(sprite => sprite.Kind = SpriteKind.Tiled);
    }

    static void Board(TemplateMaker t)
    {
        var board = t.Group("Board", 0, 154).Moves(s_board);
        foreach (int side in (int[])[-1, 1])
            board.Sprite($"Chain{side}", "Dg_Chain", side * 180, 60 + Hung / 2, 12, Hung)
                .Set<Sprite>(chain => chain.Kind = SpriteKind.Tiled);
        board.Label("Performance", "A House with No Door",
            Letters.Name.In(Paint.PaperWhite).Outlined(Paint.Night, 6) with { Size = 28 }, 0, 80).Front(4);
        Flapped(board.Group("Score", 0, 16)).Front(1);
        // It stands out from any sky.
        board.Sprite("Edge", "White", -20, -56, 456, 32, Engine.Drawing.Colour.Parse("9B8FD0"));
        board.Sprite("Rim", "Gauge_Back", -20, -56, 450, 26).Front(1);
        var gauge = board.Gauge("Bar", GaugeOf.Over, 440, 0.3f, -20, -56).Front(2);
        gauge.Inside("Fill").Object.Name = "Gauge";
        board.Sprite("Post", "White", 206, -56, 6, 44, Paint.Curtain).Front(4);
        board.Label("Percent", "86%", Letters.Name.In(Paint.PaperWhite).Outlined(Paint.Night, 6), 222, -56,
            align: TextAlign.Left).Front(4);
        board.Label("Rest", "4,200 more and it's cleared. What you have stays.",
            Letters.Name.In(Paint.PaperWhite).Outlined(Paint.Night, 6), 0, -93, 640, 30)
            .UprightAt(0, -124, 400, 64).UprightScale(1.4f).Front(4);
    }
}
