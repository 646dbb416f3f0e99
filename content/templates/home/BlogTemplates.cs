/*
 * Builds the diary page, the three kinds of row that fill its list, and the view of an enlarged
 * picture. Write registers each under its own path, so the rows are templates apart from the page
 * and are not placed in it here. The row templates all go through AddRow, which adds the row's
 * component, lets a callback draw the content, and then ties touch and scrolling to the row's
 * first widget. The order inside AddRow matters, because that widget sets the area fingers can
 * drag.
 */
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Home;
using Quorel.Text;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Home;

/// <summary>The company's diary: a large sheet, and pictures held by a strip of tape.</summary>
public sealed class BlogTemplates : ITemplates
{
    const float LineWidth = 700, PictureWidth = 560, PictureHeight = 340;

    const float UprightSheetWidth = 624, UprightLineWidth = UprightDialogs.RowWidth - 16;

    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneMypage.BLOG_PATH, WritePage);
        // The height fixes the touch area of a row. A title gets 92, and a picture 340 + 44 = 384,
        // which leaves 8 above and below its paper of 368. A text passes 0, because its height
        // depends on the words.
        templates.Add(AppSceneMypage.BLOG_ITEM_TITLE_PATH,
            static t => AddRow<MypageBlogTitle>(t, height: 92, AddTitle));
        templates.Add(AppSceneMypage.BLOG_ITEM_TEXT_PATH, static t => AddRow<MypageBlogText>(t, height: 0, AddText));
        templates.Add(AppSceneMypage.BLOG_ITEM_IMG_PATH,
            static t => AddRow<MypageBlogImg>(t, height: PictureHeight + 44, AddPicture));
        templates.Add(AppSceneMypage.BLOG_ZOOM_PATH, WriteEnlargedPicture);
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<MypageBlog>().Add<Panel>(panel => panel.Depth = 4);
        // The dim sheet has a touch area as large as itself, so touches beside the diary land here
        // and not on what lies behind the page.
        t.Sprite("DialogFilter", "White", 0, 0, w: 4000, h: 4000, Paint.Dim).AddTouchArea(w: 4000, h: 4000, depth: 0);
        // The sheet keeps its size, because a list's window doesn't follow a sheet that grows.
        var sheet = t.UprightGroup("Fit", 0, 0, uprightX: 0, uprightY: 0)
            .Sprite("DialogAnimation", "Window", 0, 0, w: 1000, h: 540).UprightSize(UprightSheetWidth, h: 1000)
            .Animate(Moves.Fade).AddTouchArea();
        sheet.Sprite("Ring", "Inset", -372, 154, w: 148, h: 148).UprightAt(-196, 394);
        sheet.Picture("BlogIcon", w: 128, h: 128, x: -372, y: 154).UprightAt(-196, 394);
        sheet.Label("DialogLimit", "Until 24 Dec, 20:00", Letters.Note, -372, 62, w: 170).UprightAt(-26, 394);
        sheet.Ticket("DialogBtn", "Close", TicketLook.Negative, -372, -206, isSmall: true).UprightAt(0, -446)
            .Says(FixedStringAppStringCmn.ID.Btn_Close).SetSound(CommonButton.Type.Negative);
        // The column reaches from 94 - 350 = -256 to 444, clear of the icon's ring, which ends at
        // -298. In upright windows the list lies between the ring above, which ends at 320, and
        // the close button at -446. The child Items gets its new name only after Column has made
        // it; without that child this line would throw.
        sheet.Column("Page", w: LineWidth, h: 460, x: 94, y: 4, gap: 8, isInDialog: true)
            .UprightList(top: 304, bottom: -404).Object.FindChild("Items")!.Name = "LinkItem";
    }

    /// <summary>Adds the name of who writes, and what about.</summary>
    static void AddTitle(TemplateMaker row)
    {
        row.Label("Name", "Jonas Berg", Letters.Secondary.WithColour(Paint.Curtain), -LineWidth / 2, 22,
            w: LineWidth - 24, align: TextAlign.Left).UprightAt(-UprightLineWidth / 2, 22, UprightLineWidth);
        // The with expression changes a copy, so Letters.Title keeps its effect for other users.
        var titleLetters = Letters.Title.WithColour(Paint.Ink) with { Effect = TextEffect.None };
        row.Label("Title", "Points of Order", titleLetters, -LineWidth / 2, -14, w: LineWidth - 24,
            align: TextAlign.Left).UprightAt(-UprightLineWidth / 2, -14, UprightLineWidth);
    }

    /// <summary>
    /// The height of 28 is only a start: the label grows with its text. AddRow finds this label as
    /// the row's first widget, so the touch area grows too.
    /// </summary>
    static void AddText(TemplateMaker row) =>
        row.Label("Text", "First, the ice cream festival has begun.", Letters.Body, -LineWidth / 2, 0,
                w: LineWidth - 24, h: 28, TextAlign.Left)
            .UprightAt(-UprightLineWidth / 2, 0, UprightLineWidth)
            .Set<Label>(static label => label.Fit = TextFit.FollowHeight);

    static void AddPicture(TemplateMaker row)
    {
        // The picture hangs a little askew, and swings in the draught.
        var swingTrack = ChangeBy(Self, "Rotation.Z", At(0, -1.2f), At(2.5f, 0.4f, Ease.InOut),
            At(5, -1.2f, Ease.InOut));
        // The track ends at the angle it began with, -1.2 at both 0 and 5 seconds, and the loop
        // lasts just as long, so the swing repeats without a jump. The track turns the group,
        // which carries paper, tape and sign along with the picture.
        var photoPrint = row.Group("Print").UprightScale(0.92f)
            .Animate(states: new("Swing", "Loop", [Loop("Loop", 5, swingTrack)]));
        photoPrint.Sprite("Paper", "Balloon", 0, 0, w: PictureWidth + 28, h: PictureHeight + 28);
        photoPrint.Picture("Img", PictureWidth, PictureHeight, x: 0, y: 2);
        photoPrint.Sprite("Tape", "White", -PictureWidth / 2 + 60, PictureHeight / 2 + 10,
            w: 110, h: 30, Paint.LampPale.WithAlpha(0.8f)).Rotate(-4);
        photoPrint.Sprite("Sign", "BtnRound_Paper", PictureWidth / 2 - 34, -PictureHeight / 2 + 34)
            .Sprite("Glass", "Sg_Search", 0, 2, w: 28, h: 28, Paint.Ink);
    }

    static void WriteEnlargedPicture(TemplateMaker t)
    {
        // Depth 8 puts this view above the diary's panel at 4. The chain ends on the Touch group,
        // but t is still the root, so the enlargement becomes a sibling of Touch.
        t.Add<MypageBlogZoom>().Add<Panel>(panel => panel.Depth = 8).Group("Touch").AddTouchArea(w: 4000, h: 4000);
        var enlargement = t.Group("ZoomAnimation").Animate(Moves.Window);
        enlargement.Sprite("Dim", "White", 0, 0, w: 4000, h: 4000, Paint.Dim);
        enlargement.Board("Paper", w: 988, h: 612);
        // The proportions match those of the picture in the row, 960 / 583 and 560 / 340 both
        // being about 1.65, so enlarging doesn't distort it.
        enlargement.Picture("Img", w: 960, h: 583, x: 0, y: 3);
    }

    /// <summary>
    /// Writes a row of the page, as high as its label where it has no height of its own. Fingers on it move the page.
    /// </summary>
    static void AddRow<T>(TemplateMaker t, float height, Action<TemplateMaker> write)
        where T : Engine.Scenes.Component, new()
    {
        t.Add<T>();
        // This widget has to be added before write runs, so that the search below meets it ahead
        // of the widgets of the content.
        if (height > 0)
            t.Group("Touch").Add<Widget>(widget => (widget.Width, widget.Height) = (LineWidth, height))
            .UprightSize(UprightLineWidth);
        write(t);
        // With a height this is the Touch widget, and without one it is the first widget that
        // write made. A callback that makes none, with height 0, would fail here.
        var rowWidget = t.Object.FindFirst<Widget>()!;
        rowWidget.Object.Add<TouchArea>().FitsWidget = true;
        // The scroll item sits on the row's root, while the forwarder sits beside the touch area
        // on the widget's object, where the drags arrive.
        t.Add<UIScrollViewItem>(item =>
        {
            item.widget = rowWidget;
            item.dragCamera = rowWidget.Object.Add<DragForwarder>();
        });
    }
}
