using Quorel.Content.Templates.Chrome;
using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Features.Mission;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringChallenge.ID;

namespace Quorel.Content.Templates.Mission;

/// <summary>The page of the missions, and what stands in their dialogs.</summary>
public sealed class ChallengeTemplates : ITemplates
{
    const float RowWidth = 700, RowHeight = 88;

    public void Write(TemplateBook book)
    {
        book.Add(ChallengeMain.Path, t =>
        {
            t.Add<ChallengeMain>();
            t.Guide("Things to do. I've put\nthe pleasant ones first.");
            var tabs = t.Edge(UIAnchor.Side.Top, -98, -106).TabStrip<CommonTab>("Tab", 0, 0, 152, "Daily", "Weekly", "Limited").Moves(Moves.FromTop);
            Words[] names = [Words.Ch_TabR_Daily, Words.Ch_TabR_Weekly, Words.Ch_TabR_Limit];
            for (int i = 0; i < names.Length; i++) tabs.Inside($"Tab{i + 1}").Says(names[i]);
            var sheet = t.Sheet("Sheet", 736, 176, 130, 172);
            sheet.List("List", RowWidth, 322, RowWidth, RowHeight, 0, 166).Stretched(138, 182).Add<CommonCamScrollView>();
            var limit = t.Edge(UIAnchor.Side.Top, 464, -106).Sprite("LimitBase", "Plate_Night", 0, 0, 168, 36);
            limit.Label("Limit", "Until 24/12 20:00", Letters.Note.In(Paint.Lamp), 0, 1);
            var foot = t.Edge(UIAnchor.Side.Bottom, 0, 126).Group("Foot").Add<CommonAnimatorObject>().Moves(Moves.FromBottom);
            foot.Sprite("Plate", "Plate_Night", 24, 0, 432, 56);
            foot.Label("Done", "Done 3 / 5", Letters.Press.In(Paint.Lamp), -176, 1, align: TextAlign.Left);
            foot.Label("Bottom", "New ones every day, like bread.", Letters.Note.In(Paint.Paper), -66, 1, 296, 44, TextAlign.Left);
            foot.Ticket("Receive", "Receive All", TicketLook.Positive, 412).Says(Words.Ch_AllReceive);
        });
        book.Add(ChallengeItemMain.Path, t =>
        {
            t.Add<ChallengeItemMain>().Add<Widget>(cell => (cell.Width, cell.Height) = (RowWidth, RowHeight)).Add<UIScrollViewItem>(item => item.widget = t.Object.Get<Widget>());
            var row = t.Sprite("Row", "Row_0", 0, 0, RowWidth - 8, RowHeight - 8).Touch();
            row.Label("Text", "Play one show", Letters.Press, -330, 17, 310, align: TextAlign.Left);
            Progress(row, 190, -235, -16);
            for (int i = 0; i < 2; i++) Reward(row, i, 26 + i * 74, 11, 42, -23);
            row.Ticket("Receive", "Receive", TicketLook.Negative, 244, 1, true, 168).Says(Words.Ch_Receive);
            row.Ticket("Info", "Details", TicketLook.Middle, 244, 1, true, 168).Says(Words.Ch_Details);
            row.Badge("Stamp", BadgeOf.Clear, 244, 1);
        });
        book.Add(ChallengeDialogInfo.Path, t =>
        {
            t.Add<ChallengeDialogInfo>();
            t.Label("Text", "Play one show", Letters.Name, 0, 96, 580, 66);
            Progress(t, 300, -40, 38);
            var rewards = t.Sprite("Rewards", "Inset", 0, -44, 580, 100);
            for (int i = 0; i < 2; i++) Reward(rewards, i, i * 120 - 60, 12, 60, -34);
        });
        book.Add(UIDialogReceiveMany.Path, t =>
        {
            t.Add<UIDialogReceiveMany>();
            t.Label("Label", "All of it is in Presents now.", Letters.Body, 0, 122);
            var grid = t.Group("Grid", 0, 18).Add<Grid>(grid => (grid.CellWidth, grid.CellHeight, grid.PerLine, grid.Pivot) = (104, 92, 5, Pivot.Centre));
            for (int i = 0; i < 10; i++)
            {
                var place = grid.Group($"Reward{i + 1}").Group("Place");
                place.Sprite("Inset", "Inset", 0, 0, 96, 86);
                place.Picture("Picture", 50, 50, 0, 12);
                place.Label("Num", "×60", Letters.Sign, 0, -28);
            }
        });
    }

    static void Progress(TemplateMaker t, float w, float x, float y)
    {
        t.Gauge("Back", GaugeOf.Lp, w, 0.6f, x, y, small: true).Object.Child("Fill")!.Name = "Fill";
        t.Label("Count", "3 / 5", Letters.Second, x + w / 2 + 12, y, align: TextAlign.Left);
    }

    static void Reward(TemplateMaker t, int index, float x, float y, float size, float under)
    {
        var place = t.Group($"Reward{index + 1}", x).Group("Place");
        place.Picture("Picture", size, size, 0, y);
        place.Label("Num", "×2", Letters.Sign, 0, under);
    }
}
