using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Home;
using Quorel.Text;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates.Home;

/// <summary>The company's diary: a large sheet, and pictures held by a strip of tape.</summary>
public sealed class BlogTemplates : ITemplates
{
    const float Wide = 700, PictureWide = 560, PictureHigh = 340;

    /// <summary>The widths of the sheet and of a line on it in upright windows.</summary>
    const float NarrowSheet = 624, Narrow = UprightDialogs.RowWidth - 16;

    public void Write(TemplateBook book)
    {
        book.Add(AppSceneMypage.BLOG_PATH, t =>
        {
            t.Add<MypageBlog>().Add<Panel>(panel => panel.Depth = 4);
            t.Sprite("DialogFilter", "White", 0, 0, 4000, 4000, Paint.Dim).Touch(4000, 4000, 0);
            // The sheet keeps its size, because a list's window doesn't follow a sheet that grows.
            var sheet = t.Standing("Fit", 0, 0, 0, 0).Sprite("DialogAnimation", "Window", 0, 0, 1000, 540)
                .UprightSize(NarrowSheet, 1000).Moves(Moves.Fade).Touch();
            sheet.Sprite("Ring", "Inset", -372, 154, 148, 148).UprightAt(-196, 394);
            sheet.Picture("BlogIcon", 128, 128, -372, 154).UprightAt(-196, 394);
            sheet.Label("DialogLimit", "Until 24 Dec, 20:00", Letters.Note, -372, 62, 170).UprightAt(-26, 394);
            sheet.Ticket("DialogBtn", "Close", TicketLook.Negative, -372, -206, small: true).UprightAt(0, -446)
                .Says(FixedStringAppStringCmn.ID.Btn_Close).Sounds(CommonButton.Type.Negative);
            sheet.Column("Page", Wide, 460, 94, 4, 8, dialog: true).UprightList(304, -404, 0).Object
                .Child("Items")!.Name = "LinkItem";
        });
        book.Add(AppSceneMypage.BLOG_ITEM_TITLE_PATH, t => Item<MypageBlogTitle>(t, 92, item =>
        {
            item.Label("Name", "Jonas Berg", Letters.Second.In(Paint.Curtain), -Wide / 2, 22, Wide - 24,
                align: TextAlign.Left).UprightAt(-Narrow / 2, 22, Narrow);
            item.Label("Title", "Points of Order", Letters.Title.In(Paint.Ink) with { Effect = TextEffect.None },
                -Wide / 2, -14, Wide - 24, align: TextAlign.Left).UprightAt(-Narrow / 2, -14, Narrow);
        }));
        book.Add(AppSceneMypage.BLOG_ITEM_TEXT_PATH,
            t => Item<MypageBlogText>(t, 0,
                item => item.Label("Text", "First, the ice cream festival has begun.", Letters.Body, -Wide / 2,
                    0, Wide - 24, 28, TextAlign.Left).UprightAt(-Narrow / 2, 0, Narrow)
                    .Set<Label>(label => label.Fit = TextFit.FollowHeight)));
        book.Add(AppSceneMypage.BLOG_ITEM_IMG_PATH, t => Item<MypageBlogImg>(t, PictureHigh + 44, item =>
        {
            // The picture hangs a little askew, and swings in the draught.
            var swing = new ClipTrack("", "Turn.Z", true,
                [new(0, -1.2f), new(2.5f, 0.4f, Ease.InOut), new(5, -1.2f, Ease.InOut)]);
            var print = item.Group("Print").UprightScale(0.92f)
                .Moves(new("Swing", "Loop", [new("Loop", 5, true, [swing])]));
            print.Sprite("Paper", "Balloon", 0, 0, PictureWide + 28, PictureHigh + 28);
            print.Picture("Img", PictureWide, PictureHigh, 0, 2);
            print.Sprite("Tape", "White", -PictureWide / 2 + 60, PictureHigh / 2 + 10, 110, 30,
                Paint.LampPale.WithAlpha(0.8f)).Turned(-4);
            print.Sprite("Sign", "BtnRound_Paper", PictureWide / 2 - 34, -PictureHigh / 2 + 34)
                .Sprite("Glass", "Sg_Search", 0, 2, 28, 28, Paint.Ink);
        }));
        book.Add(AppSceneMypage.BLOG_ZOOM_PATH, t =>
        {
            t.Add<MypageBlogZoom>().Add<Panel>(panel => panel.Depth = 8).Group("Touch").Touch(4000, 4000);
            var all = t.Group("ZoomAnimation").Moves(Moves.Window);
            all.Sprite("Dim", "White", 0, 0, 4000, 4000, Paint.Dim);
            all.Board("Paper", 988, 612);
            all.Picture("Img", 960, 583, 0, 3);
        });
    }

    /// <summary>
    /// Writes a row of the page, as high as its label where it has no height of its own. Fingers on it move the page.
    /// </summary>
    static void Item<T>(TemplateMaker t, float high, Action<TemplateMaker> write)
        where T : Engine.Scenes.Component, new()
    {
        t.Add<T>();
        if (high > 0)
            t.Group("Touch").Add<Widget>(widget => (widget.Width, widget.Height) = (Wide, high)).UprightSize(Narrow);
        write(t);
        var room = t.Object.First<Widget>()!;
        room.Object.Add<TouchArea>().FitsWidget = true;
        t.Add<UIScrollViewItem>(item => (item.widget, item.dragCamera) = (room, room.Object.Add<DragForwarder>()));
    }
}
