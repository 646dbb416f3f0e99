/*
 * Builds the templates that show the rewards of an event: a dialog with a single reward, a row for
 * a points reward, a row for the rewards of a place, and the tabbed window with a list for each
 * kind of row. Write registers a writer method under each path, and the writer fills the
 * TemplateMaker that it is given. The rows are templates of their own, so they fit the lists only
 * because both sides use the same width and height constants. Many parts get a second position
 * through an Upright call, for upright windows, so a part that moves usually has two places to
 * adjust.
 */
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Mission;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Content.Templates.Mission;

/// <summary>The dialog with one reward of an event, and the lists of all its rewards.</summary>
public sealed class EventRewardTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Event/";
    /// <summary>
    /// The width of a row's cell and of both lists. The tabs and the points label are placed from
    /// its half, 368, so a change here moves the header together with the rows.
    /// </summary>
    const float RowWidth = 736;

    /// <summary>
    /// The heights of rows: with the reward for a number of points, and with the rewards for a place.
    /// </summary>
    const float PointRowHeight = 94, PlaceRowHeight = 180, UprightPlaceRowHeight = 228;

    /// <summary>How far an event card lies in front of its row.</summary>
    const int DepthInFrontOfRow = 20;

    /// <summary>Shows a line long enough to be read, and then asks for the next one.</summary>
    static readonly StateSet s_messageLoop = new("TurningMessage", "On",
    [
        Loop("Loop", 4.4f, Fade("Label", At(0, Hidden), At(0.2f, Shown), At(4.1f, Shown), At(4.3f, Hidden))) with
        {
            Events = [new(4.35f, nameof(TurningMessage.OnMassegeAnimetion))],
        },
        Clip("On", duration: 0),
    ]);

    public void Write(TemplateBook templates)
    {
        templates.Add(UIDialogEventPtRewardMain.Path, WritePointRewards);
        // Both sizes get the same writer, so they differ in their path alone: "LL" gives
        // DialogContLL_Reward_Scroll. A change to the list's layout reaches both.
        WriteLists(templates, sizeName: "L");
        WriteLists(templates, sizeName: "LL");
        templates.Add(Folder + "DialogContL_Reward_Item01", WriteRewardRow);
        templates.Add(Folder + "DialogContL_Reward_Item02", WriteRankRow);
    }

    static void WritePointRewards(TemplateMaker t)
    {
        t.Add<UIDialogEventPtRewardMain>();
        t.Label("GetReward", "You've reached 1,000 points.\nWe were counting, too.",
            Letters.Body, 0, 84, w: 470, h: 60);
        t.Sprite("Inset", "Inset", -164, 2, w: 100, h: 100);
        t.Picture("Icon", w: 84, h: 84, x: -164, y: 3);
        // Shares the place of Inset and Icon, so a card shown here covers the picture. It is drawn
        // at 0.8 of its size.
        t.Group("Card", -164, 2)
            .Add<EventCardPlace>(static card => card.m_front = DepthInFrontOfRow) // the depth that is added
            .Object.Scale = new(0.8f, 0.8f, 1);
        t.Label("Item", "Cheese Roll", Letters.BodyBold, -96, 14, w: 330, h: 56, TextAlign.Left);
        t.Label("Num", "×2", Letters.Name, -96, -36, align: TextAlign.Left);
        t.Label("Caution", "", Letters.Note.WithColour(Paint.Curtain), 236, -36, align: TextAlign.Right);
        // Reaches from 46 down to -54 in the same column as Item and Num, so its text would run
        // across theirs. It starts empty.
        t.Label("Text", "", Letters.Question, -96, -4, w: 330, h: 100, TextAlign.Left);
        AddSpotMark(t, 140, -36);
    }

    static void WriteRewardRow(TemplateMaker t)
    {
        // The item's setup looks up the Widget on the same object, so the Widget has to be added
        // first.
        t.Add<Widget>(cell => (cell.Width, cell.Height) = (RowWidth, PointRowHeight))
            .Add<UIDialogRewardListItem01>(item => item.widget = t.Object.Get<Widget>());
        // The sprite is 6 units narrower and 8 lower than its cell, which leaves a gap of 8
        // between two rows in the list.
        var row = t.Sprite("Base", "Row_0", w: RowWidth - 6, h: PointRowHeight - 8).AddTouchArea();
        t.UprightRow(row, PointRowHeight);
        row.Label("LabelPt", "1,200", Letters.Name, -286, 11, w: 140, h: 30).UprightAt(-200, 11, w: 160);
        row.Label("LabelUnit", "scoops", Letters.Note, -286, -15).UprightAt(-200, -15);
        // AddSpotMark takes one position and returns nothing, so the group around it carries the
        // upright shift: the mark stands at x -322, and at -322 + 80 = -242 in an upright window.
        AddSpotMark(row.Group("At").UprightAt(80, 0), -322, -24);
        row.Sprite("Inset", "Inset", -172, 1, w: 70, h: 70).UprightAt(-76, 1);
        row.Picture("ImgItem", w: 58, h: 58, x: -172, y: 2).UprightAt(-76, 2);
        row.Group("LinkIcon", -172, 2).UprightAt(-76, 2)
            .Add<EventCardPlace>(static card => card.m_front = DepthInFrontOfRow) // the depth that is added
            .Object.Scale = new(0.5f, 0.5f, 1);
        row.Label("LabelItem", "Cheese Roll", Letters.BodyBold with { Size = 18, LineHeight = 21 },
            x: -124, y: 17, w: 400, align: TextAlign.Left).UprightAt(-32, 17, w: 270);
        row.Label("LabelNum", "×2", Letters.Secondary, -124, -14, align: TextAlign.Left).UprightAt(-32, -21);
        // Its height of 2 lies between LabelItem at 17 and LabelNum at -14, so it would overlap
        // them if all three had text.
        row.Label("LabelAlone", "", // the reward's name, where no number stands below it
            Letters.BodyBold with { Size = 18, LineHeight = 21 }, x: -124, y: 2, w: 400, align: TextAlign.Left)
            .UprightAt(-32, 2, w: 270);
        row.Label("LabelNote", "", Letters.Note.WithColour(Paint.Curtain), 296, -14, align: TextAlign.Right)
            .UprightAt(232, -14);
        row.Sprite("Mark", "Check_1", 326, 2).UprightAt(254, 2);
    }

    static void WriteRankRow(TemplateMaker t)
    {
        t.Add<Widget>(cell => (cell.Width, cell.Height) = (RowWidth, PlaceRowHeight))
            .Add<UIDialogRewardListItem02>(item => item.widget = t.Object.Get<Widget>());
        var row = t.Sprite("Row", "Row_0", w: RowWidth - 6, h: PlaceRowHeight - 8).AddTouchArea();
        t.UprightRow(row, UprightPlaceRowHeight);
        // In upright windows the place and BorderPoint share one line at 84 above the rewards,
        // instead of standing one below the other to their left. The 48 units by which the upright
        // row is higher make room for that line.
        row.Label("RankingLabel", "Place 11–50", Letters.BodyBold, -282, 20, w: 140, h: 56).UprightAt(-130, 84, w: 240)
            .Says(Words.Ev_InfoSet13);
        // "Scoops" are the points of an event; the next event calls them something else.
        row.Label("BorderPoint", "From 84,320 scoops", Letters.Note with { LineHeight = 20 }, -282, -24, w: 136, h: 42)
            .UprightAt(130, 84, w: 230);
        row.Sprite("Medal", "Place_1", -336, 46, w: 36, h: 36).UprightAt(-256, 86).BringForward();
        // Six slots fill two lines of three, the upper line first. Index 4, for example, is Slot5
        // in column 1 of the lower line: x is -172 + 184 = 12 and y is -40, or -54 and -56 in
        // upright windows. A slot's label ends 148 units right of the slot's middle and the next
        // inset begins at 154, so a wider label would touch it.
        for (int rewardIndex = 0; rewardIndex < 6; rewardIndex++)
        {
            int column = rewardIndex % 3;
            bool isUpper = rewardIndex < 3;
            var slot = row.Group($"Slot{rewardIndex + 1}", -172 + column * 184, isUpper ? 42 : -40)
                .UprightAt(-240 + column * 186, isUpper ? 24 : -56).Group("Panel");
            slot.Sprite("Inset", "Inset", w: 60, h: 60);
            slot.Picture("Reward", w: 50, h: 50);
            slot.Label("Item", "Cheese Roll\n×2",
                Letters.Note with { LineHeight = 20 }, 36, 0, w: 112, h: 80, TextAlign.Left);
        }
    }

    static void WriteLists(TemplateBook templates, string sizeName) =>
        templates.Add($"{Folder}DialogCont{sizeName}_Reward_Scroll", WriteRewardList);

    static void WriteRewardList(TemplateMaker t)
    {
        t.Add<UIDialogRewardListScrollMain>().UprightWindow(minRowsHeight: UprightPlaceRowHeight);
        t.DialogTab("PointTab", "Points", isLit: true, -RowWidth / 2 + 76, 212, w: 148)
            .UprightAt(-212, 404).Says(Words.Ev_Point);
        t.DialogTab("RankingTab", "Places", x: -RowWidth / 2 + 228, y: 212, w: 148)
            .UprightAt(-60, 404).Says(Words.Ev_Title02);
        t.TabLine(y: 187, w: RowWidth, uprightY: 379);
        t.Label("Points", "Your points: 84,320", Letters.BodyBold, RowWidth / 2, 212, align: TextAlign.Right)
            .UprightAt(286, 404);
        // The clips of s_messageLoop find the text by the name "Label", and their event names a
        // method of TurningMessage, so the component, the animation and this child belong
        // together. The event comes at 4.35 seconds, after the text has faded out at 4.3, so that
        // a change of the line isn't seen.
        t.Group("Message", 0, 160).UprightAt(0, 338).Add<TurningMessage>().Animate(s_messageLoop)
            .Label("Label", "Points come from the event's lessons and shows. The seal has none.",
            Letters.Secondary, w: RowWidth, h: 30).UprightSize(UprightDialogs.RowWidth, 56);
        // Both lists take the same rectangle, one for each tab. The row height passed here has to
        // equal the one in the row's own template, or rows overlap or drift apart. The 318 units
        // show about 3.4 rows of points, or 1.8 rows of places.
        t.List("PointReward", RowWidth, 318, RowWidth, PointRowHeight, y: -26, isInDialog: true)
            .UprightList(top: 300, bottom: -388, PointRowHeight);
        t.List("RankingReward", RowWidth, 318, RowWidth, PlaceRowHeight, y: -26, isInDialog: true)
            .UprightList(top: 300, bottom: -388, UprightPlaceRowHeight);
    }

    /// <summary>
    /// Adds the class icon and the name of a spot around x and y. The icon ends 9 units left of
    /// that point and the name starts 4 left of it and grows to the right, so a long name needs
    /// free room on that side.
    /// </summary>
    static void AddSpotMark(TemplateMaker t, float x, float y)
    {
        var spot = t.Group("Spot", x, y).Add<SpotMark>();
        spot.Sprite("Class", "Icon_Class01", -20, 0, w: 22, h: 22);
        spot.Label("Label", "Kite Hill", Letters.Note, -4, 0, align: TextAlign.Left).Says(Words.Ev_OutingSpotNum);
    }
}
