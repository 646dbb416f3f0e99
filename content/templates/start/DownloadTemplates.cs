using Quorel.Download;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;

namespace Quorel.Content.Templates.Start;

/// <summary>
/// The progress of downloads: a window over the game, and a whole screen with an actor to read about.
/// </summary>
public sealed class DownloadTemplates : ITemplates
{
    public void Write(TemplateBook book)
    {
        book.Add("Prefab/UI/Dialog/Download_Middle", t =>
        {
            t.Add<DownloadProgressShort>().Add<LateSign>();
            var window = t.Group("Sign").UprightScale(1.7f)
                .Window("Window", WindowSize.Small, "One moment", "Icon_Info");
            Bars(window, 480, -10, Paint.Ink, Paint.InkSoft);
        });
        book.Add("Prefab/UI/Download/Download", t =>
        {
            t = t.Add<DownloadProgressLong>().Standing("Page", 0, 0, 0, 0, 0.74f);
            var page = t.Sprite("Button", "Window", 0, 88, 800, 286).Front(10).Touch();
            page.Picture("Icon", 200, 200, -260, 2);
            page.Label("Text", "", Letters.Question, -128, 14, 500, 190, TextAlign.Left);
            page.Label("Next", "Tap for somebody else", Letters.Second, -128, -94, align: TextAlign.Left);
            page.Sprite("Arrow", "Arrow_R", 396, 0).Front(2);
            Bars(t.Sprite("Plate", "Plate_Night", 0, -169, 848, 186).Front(10), 800, 0, Paint.PaperWhite, Paint.Paper);
        });
    }

    static void Bars(TemplateMaker t, float width, float y, Engine.Drawing.Colour strong, Engine.Drawing.Colour weak)
    {
        float left = -width / 2, right = width / 2;
        var all = t.Group("ProgressAll", 0, y);
        all.Label("Name", "Bringing everybody over", Letters.Press.In(strong), left, 62, align: TextAlign.Left)
            .Front(2);
        all.Label("LabelTitle", "0/0", Letters.Second.In(weak), right, 62, align: TextAlign.Right).Front(2);
        all.Gauge("Bar", GaugeOf.Lp, width, 0, 0, -10).Front(2).Object.Child("Fill")!.Name = "SpriteBar";
        all.Label("LabelParcent", "0.00", Letters.Name.In(strong), right - 26, 20, align: TextAlign.Right).Front(2);
        all.Label("Hundredths", "%", Letters.Name.In(strong), right, 20, align: TextAlign.Right).Front(2);
        var now = t.Group("ProgressNow", 0, y - 50);
        now.Label("Name", "This file", Letters.Second.In(weak), left, 0, align: TextAlign.Left).Front(2);
        float bar = width - 430;
        now.Gauge("Bar", GaugeOf.Exp, bar, 0, left + 84 + bar / 2, 0, true).Front(2).Object.Child("Fill")!.Name =
            "SpriteBar";
        now.Label("LabelParcent", "0.00", Letters.Second.In(weak), left + 154 + bar, 0, align: TextAlign.Right)
            .Front(2);
        now.Label("Hundredths", "%", Letters.Second.In(weak), left + 154 + bar, 0, align: TextAlign.Left).Front(2);
        var wind = t.Group("Speed", right - 144, y - 50);
        wind.Label("Name", "Speed", Letters.Second.In(weak), -38, 0, align: TextAlign.Right).Front(2);
        for (int i = 1; i <= 5; i++) wind.Sprite($"Speed{i}", "Sakura_1", (i - 1) * 32).Front(2);
        t.Label("Making", "Still being painted", Letters.Second.In(strong), right, y - 50, align: TextAlign.Right)
            .Front(2).Off();
    }
}
