/*
 * Builds one template, registered under AppBoot.StartTemplate, with a camera and a panel of its
 * own. WriteStart adds seven screens to it through AddScreen: three splashes, three failures and
 * the fatal error. All of them are built switched off, so one is seen only after other code turns
 * it on. Their depths, from 0 to 4, settle which one covers which. ApplicationTemplate also calls
 * AddLastSplash, so a change to that picture shows in both places.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Core;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;

namespace Quorel.Content.Templates.Start;

/// <summary>
/// The first pictures of the start, and those for fatal errors. Their texts stand here, because the database with all
/// others may be what is missing.
/// </summary>
public sealed class StartTemplates : ITemplates
{
    /// <summary>The size of a ground that covers every shape of window.</summary>
    const float GroundWidth = 1600, GroundHeight = 2840;

    public void Write(TemplateBook templates) => templates.Add(AppBoot.StartTemplate, WriteStart);

    static void WriteStart(TemplateMaker t)
    {
        t.Add<AppBoot>();
        t.Group("Camera").Add<Camera>(camera =>
        {
            // A bit mask: 1 stands for layer 0 alone. The depth of -100 keeps this camera below
            // those of ApplicationTemplate, whose listed layers count up from 0 in tens.
            camera.Layers = 1;
            camera.Depth = -100;
        }).Object.Position = new(0, 0, -1);
        var root = t.Group("UIRoot").Add<UiRoot>().Group("Panel").Add<Panel>();
        var splashes = root.Group("Splashes");
        // The warning comes first, because nobody would see it behind the other pictures.
        AddWarning(AddScreen(splashes, "Warning", depth: 0));
        AddCurtain(AddScreen(splashes, "House", depth: 1), "Quorel", "presents");
        AddLastSplash(AddScreen(splashes, "Game", depth: 2));
        // The three failures share depth 3, above the splashes at 0 to 2 and below the fatal error
        // at 4.
        AddFailure(root, "StorageError", "Failure_Storage", "There's no room.",
            "Free 200 MB on this device,\nthen start the game again.", "The seal has tried everything.");
        AddFailure(root, "StringCopyError", "Failure_Texts", "The script won't open.",
            "Part of the game is damaged.\nPlease install it again.", "Your account stays where it is.");
        AddFailure(root, "AccessError", "Failure_Access", "The door is locked.",
            "The game may not write to its\nfolder. Allow it, then start again.", "Priya is asking why it's locked.");
        AddFatalError(AddScreen(root, "Fatal", depth: 4));
    }

    /// <summary>
    /// Switches the screen off but returns its maker, so that the caller can still fill it.
    /// </summary>
    static TemplateMaker AddScreen(TemplateMaker t, string name, int depth) =>
        t.Group(name).Add<Panel>(panel => panel.Depth = depth).Off();

    /// <summary>Adds the ground behind everything else.</summary>
    public static TemplateMaker AddGround(TemplateMaker t, Engine.Drawing.Colour colour) =>
        t.Sprite("Ground", "White", w: GroundWidth, h: GroundHeight, tint: colour);

    /// <summary>Adds the last picture of the start, which also covers the screen while the first texts load.</summary>
    public static void AddLastSplash(TemplateMaker t) => AddCurtain(t, "The Last Ferry", "A theatre in a harbour");

    static void AddWarning(TemplateMaker t)
    {
        AddGround(t, Paint.Night);
        // The ground is added before t is replaced, so only the seal and the texts go through the
        // maker that grows.
        t = t.GrowUpright(2.1f);
        t.Sprite("Seal", "Seal_1", 0, 150).BringForward();
        t.Label("Title", "Before the curtain rises", Letters.Title, 0, 50).BringForward();
        t.Label("Text",
            "Some scenes flash and some are loud.\n"
                + "Play in a bright room, and look up now and then:\n"
                + "the harbour is still there when you come back.",
            Letters.Body.WithColour(Paint.Paper), 0, -40, w: 760, h: 120).BringForward();
    }

    static void AddCurtain(TemplateMaker t, string name, string subtitle)
    {
        AddGround(t, Paint.Curtain);
        // Without an edge side the cloth is centred and has no golden edge. Its width is rounded
        // up to whole patterns: folds of 56 need 29 for 1600, which makes 1624, or 12 too many at
        // either side. The curtain's parts come forward by 4 at most, so the texts at 20 stay in
        // front.
        OverlayTemplates.AddCurtainHalf(t.Group("Curtain").Add<FillHeight>(), GroundWidth);
        t = t.GrowUpright(1.5f);
        var nameLetters = new Letters(Size: 72, Engine.Text.FontWeight.ExtraBold, Paint.PaperWhite, LineHeight: 0,
            TextEffect.Shadow, EffectWidth: 4, Paint.CurtainDeep);
        t.Label("Name", name, nameLetters, 0, 30).BringForward(20);
        t.Label("Second", subtitle, Letters.Title.WithColour(Paint.LampPale), 0, -50).BringForward(20);
    }

    static void AddFailure(TemplateMaker root, string name, string picture, string title, string text, string note)
    {
        var t = AddScreen(root, name, depth: 3);
        AddGround(t, Paint.NightSoft);
        // Half the height of 76 is 38, so the upper side of the valance lies right on the edge of
        // the screen.
        t.Edge(UIAnchor.Side.Top).Sprite("Valance", "Valance", 0, -38, GroundWidth, h: 76)
            .Set<Sprite>(valance => valance.Kind = SpriteKind.Tiled).BringForward();
        // In upright windows the offset brings x to 0 and y to 350, while AddSign brings the sign
        // to 0 and -448: side by side becomes one above the other.
        t.Sprite("Picture", picture, -238, -10).UprightBy(238, 360, scale: 1.5f).BringForward();
        AddSign(t, title, text, note);
    }

    static void AddFatalError(TemplateMaker t)
    {
        // The ground hides the seams between the folds.
        AddGround(t, Engine.Drawing.Colour.Parse("1C1838"));
        FrameTemplates.HangFolds(t.Group("Curtain"), "Folds", "Stage_Fold", x: 0, GroundWidth);
        // The upper side of the floor is at -150, and at -50 in upright windows.
        t.Sprite("Floor", "White", 0, -330, GroundWidth, h: 360, Engine.Drawing.Colour.Parse("2E2149"))
            .UprightAt(0, -650, GroundWidth, h: 1200).BringForward();
        t.Sprite("Lamp", "Ghost_Lamp", -260, 18).UprightBy(260, 182, scale: 1.5f).BringForward(2);
        AddSign(t, "Something came loose.", "Please close the game and\nstart it again.",
            "Nothing is lost. The lamp stays on.\nA note about it goes out next time.");
    }

    /// <summary>
    /// Shared by the failures and the fatal error. The sign comes forward by 3, in front of the
    /// pictures that its callers add at 1 or 2.
    /// </summary>
    static void AddSign(TemplateMaker t, string title, string text, string note)
    {
        var sign = t.Sprite("Sign", "Window", 268, 22, w: 472, h: 272).UprightBy(-268, -470, scale: 1.8f)
            .BringForward(3);
        sign.Label("Title", title, Letters.Title.WithColour(Paint.Ink) with { Effect = TextEffect.None },
                x: -188, y: 80, w: 380, align: TextAlign.Left)
            .BringForward(3);
        sign.Label("Text", text, Letters.Question, -188, 12, w: 400, h: 70, TextAlign.Left).BringForward(3);
        // Two lines of 30 fit into the height of 64; a third would not.
        sign.Label("Note", note, Letters.Secondary with { LineHeight = 30 }, -188, -70, w: 400, h: 64, TextAlign.Left)
            .BringForward(3);
    }
}
