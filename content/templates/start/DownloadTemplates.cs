/*
 * Registers two templates for download progress: a small window, and a whole page with an actor
 * sheet above the bars. Both writers build their own surroundings, then pass a width, a height and
 * two colours to AddProgressBars, which adds the same children to either. Nothing here measures a
 * download: the gauges start empty and the counts at zero.
 */
using Quorel.Download;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;

namespace Quorel.Content.Templates.Start;

/// <summary>
/// The progress of downloads: a window over the game, and a whole screen with an actor to read about.
/// </summary>
public sealed class DownloadTemplates : ITemplates
{
    public void Write(TemplateBook templates)
    {
        templates.Add("Prefab/UI/Dialog/Download_Middle", WriteDownloadDialog);
        templates.Add("Prefab/UI/Download/Download", WriteDownload);
    }

    static void WriteDownloadDialog(TemplateMaker t)
    {
        t.Add<DownloadProgressShort>().Add<LateSign>(); // seen only if the download takes longer
        var window = t.Group("Sign").UprightScale(1.7f)
            .Window("Window", WindowSize.Small, "One moment", "Icon_Info");
        AddProgressBars(window, width: 480, y: -10, Paint.Ink, Paint.InkSoft);
    }

    static void WriteDownload(TemplateMaker t)
    {
        // The component goes on the root; from here on t is the page inside it, so the sheet and
        // the plate both lie under "Page".
        t = t.Add<DownloadProgressLong>().UprightGroup("Page", 0, 0, uprightX: 0, uprightY: 0, scale: 0.74f);
        var actorSheet = t.Sprite("Button", "Window", 0, 88, w: 800, h: 286).BringForward(10)
            .AddTouchArea(); // the whole sheet is a button that turns to the next actor
        actorSheet.Picture("Icon", w: 200, h: 200, x: -260, y: 2);
        actorSheet.Label("Text", "", Letters.Question, -128, 14, w: 500, h: 190, TextAlign.Left);
        actorSheet.Label("Next", "Tap for somebody else", Letters.Secondary, -128, -94, align: TextAlign.Left);
        actorSheet.Sprite("Arrow", "Arrow_R", 396, 0).BringForward(2);
        AddProgressBars(t.Sprite("Plate", "Plate_Night", 0, -169, w: 848, h: 186).BringForward(10), width: 800, y: 0,
            Paint.PaperWhite, Paint.Paper);
    }

    /// <summary>
    /// Places the parts from the edges at -width / 2 and width / 2. The width must be more than
    /// 430, the room kept beside the small bar, or no length is left for that bar.
    /// </summary>
    static void AddProgressBars(TemplateMaker t, float width, float y, Colour strongColour, Colour weakColour)
    {
        float leftX = -width / 2, rightX = width / 2;
        Letters numberLetters = Letters.Name.WithColour(strongColour);
        Letters smallLetters = Letters.Secondary.WithColour(weakColour);

        var totalProgress = t.Group("ProgressAll", 0, y);
        totalProgress.Label("Name", "Bringing everybody over", Letters.BodyBold.WithColour(strongColour),
            leftX, 62, align: TextAlign.Left);
        totalProgress.Label("LabelTitle", "0/0", smallLetters, rightX, 62, align: TextAlign.Right);
        // The gauge must have a child called "Fill", or this renaming throws.
        totalProgress.Gauge("Bar", GaugeOf.Lp, width, filledShare: 0, y: -10)
            .Object.FindChild("Fill")!.Name = "SpriteBar";
        totalProgress.Label("LabelParcent", "0.00", numberLetters, rightX - 26, 20, align: TextAlign.Right);
        totalProgress.Label("Hundredths", "%", numberLetters, rightX, 20, align: TextAlign.Right); // the sign
        totalProgress.BringForward(2);

        const float roomForName = 84, roomForPercentAndSpeed = 346;
        // A width of 480 gives a bar 50 long, from -156 to -106; a width of 800 gives one 370
        // long, from -316 to 54.
        float barWidth = width - (roomForName + roomForPercentAndSpeed), barRightX = leftX + roomForName + barWidth;
        var fileProgress = t.Group("ProgressNow", 0, y - 50);
        fileProgress.Label("Name", "This file", smallLetters, leftX, 0, align: TextAlign.Left);
        fileProgress.Gauge("Bar", GaugeOf.Exp, barWidth, filledShare: 0, barRightX - barWidth / 2, isSmall: true)
            .Object.FindChild("Fill")!.Name = "SpriteBar";
        // The number ends where its sign begins, so the two meet however long the number is.
        fileProgress.Label("LabelParcent", "0.00", smallLetters, barRightX + 70, 0, align: TextAlign.Right);
        fileProgress.Label("Hundredths", "%", smallLetters, barRightX + 70, 0, align: TextAlign.Left); // the sign
        fileProgress.BringForward(2);

        var speedMeter = t.Group("Speed", rightX - 144, y - 50);
        speedMeter.Label("Name", "Speed", smallLetters, -38, 0, align: TextAlign.Right);
        for (int i = 1; i <= 5; i++) speedMeter.Sprite($"Speed{i}", "Sakura_1", x: (i - 1) * 32);
        speedMeter.BringForward(2);
        // Starts switched off. It shares the right end of this row with the speed meter, so the
        // two would overlap if both were shown.
        t.Label("Making", "Still being painted", Letters.Secondary.WithColour(strongColour),
            rightX, y - 50, align: TextAlign.Right).BringForward(2).Off();
    }
}
