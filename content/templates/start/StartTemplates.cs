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
    const float Wide = 1600, High = 2840;

    public void Write(TemplateBook book) => book.Add(AppBoot.StartTemplate, t =>
    {
        t.Add<AppBoot>();
        t.Group("Camera").Add<Camera>(camera => (camera.Layers, camera.Depth) = (1, -100)).Object.Place = new(0, 0, -1);
        var root = t.Group("UIRoot").Add<UiRoot>().Group("Panel").Add<Panel>();
        var splashes = root.Group("Splashes");
        // The warning comes first, because nobody would see it behind the other pictures.
        Warning(Sheet(splashes, "Warning", 0));
        Curtain(Sheet(splashes, "House", 1), "Quorel", "presents");
        LastSplash(Sheet(splashes, "Game", 2));
        Failure(root, "StorageError", "Failure_Storage", "There's no room.",
            "Free 200 MB on this device,\nthen start the game again.", "The seal has tried everything.");
        Failure(root, "StringCopyError", "Failure_Texts", "The script won't open.",
            "Part of the game is damaged.\nPlease install it again.", "Your account stays where it is.");
        Failure(root, "AccessError", "Failure_Access", "The door is locked.",
            "The game may not write to its\nfolder. Allow it, then start again.", "Priya is asking why it's locked.");
        Fatal(Sheet(root, "Fatal", 4));
    });

    static TemplateMaker Sheet(TemplateMaker t, string name, int depth) =>
        t.Group(name).Add<Panel>(panel => panel.Depth = depth).Off();

    /// <summary>Adds the ground behind everything else.</summary>
    public static TemplateMaker Ground(TemplateMaker t, Engine.Drawing.Colour colour) =>
        t.Sprite("Ground", "White", 0, 0, Wide, High, colour);

    /// <summary>Adds the last picture of the start, which also covers the screen while the first texts load.</summary>
    public static void LastSplash(TemplateMaker t) => Curtain(t, "The Last Ferry", "A theatre in a harbour");

    static void Warning(TemplateMaker t)
    {
        Ground(t, Paint.Night);
        t = t.Upright(2.1f);
        t.Sprite("Seal", "Seal_1", 0, 150).Front();
        t.Label("Title", "Before the curtain rises", Letters.Title, 0, 50).Front();
        t.Label("Text",
            "Some scenes flash and some are loud.\n"
                + "Play in a bright room, and look up now and then:\n"
                + "the harbour is still there when you come back.",
            Letters.Body.In(Paint.Paper), 0, -40, 760, 120).Front();
    }

    static void Curtain(TemplateMaker t, string name, string second)
    {
        Ground(t, Paint.Curtain);
        OverlayTemplates.Half(t.Group("Curtain").Add<FillHeight>(), Wide);
        t = t.Upright(1.5f);
        t.Label("Name", name,
            new(72, Engine.Text.FontWeight.ExtraBold, Paint.PaperWhite, 0, TextEffect.Shadow, 4, Paint.CurtainDeep), 0,
            30).Front(20);
        t.Label("Second", second, Letters.Title.In(Paint.LampPale), 0, -50).Front(20);
    }

    static void Failure(TemplateMaker root, string name, string picture, string title, string text, string note)
    {
        var t = Sheet(root, name, 3);
        Ground(t, Paint.NightSoft);
        t.Edge(UIAnchor.Side.Top).Sprite("Valance", "Valance", 0, -38, Wide, 76)
            .Set<Sprite>(valance => valance.Kind = SpriteKind.Tiled).Front();
        t.Sprite("Picture", picture, -238, -10).UprightBy(238, 360, 1.5f).Front();
        Sign(t, title, text, note);
    }

    static void Fatal(TemplateMaker t)
    {
        t.Sprite("Ground", "Stage_Fold", 0, 0, Wide, High).Set<Sprite>(folds => folds.Kind = SpriteKind.Tiled);
        t.Sprite("Floor", "White", 0, -330, Wide, 360, Engine.Drawing.Colour.Parse("2E2149"))
            .UprightAt(0, -650, Wide, 1200).Front();
        t.Sprite("Lamp", "Ghost_Lamp", -260, 18).UprightBy(260, 182, 1.5f).Front(2);
        Sign(t, "Something came loose.", "Please close the game and\nstart it again.",
            "Nothing is lost. The lamp stays on.\nA note about it goes out next time.");
    }

    static void Sign(TemplateMaker t, string title, string text, string note)
    {
        var sign = t.Sprite("Sign", "Window", 268, 22, 472, 272).UprightBy(-268, -470, 1.8f).Front(3);
        sign.Label("Title", title, Letters.Title.In(Paint.Ink) with { Effect = TextEffect.None }, -188, 80, 380,
            align: TextAlign.Left).Front(3);
        sign.Label("Text", text, Letters.Question, -188, 12, 400, 70, TextAlign.Left).Front(3);
        sign.Label("Note", note, Letters.Second with { Line = 30 }, -188, -70, 400, 64, TextAlign.Left).Front(3);
    }
}
