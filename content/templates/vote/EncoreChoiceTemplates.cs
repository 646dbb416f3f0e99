/*
 * Builds the templates for choosing an encore: the page with its list, the row of one event, and a
 * dialog that shows three cards. Write registers the builders by path. WritePage and
 * WriteEncoreRow are built apart but share the row constants, so rows fit the list in wide and
 * upright windows alike. The texts and numbers written here are samples, and where Says follows, a
 * fixed string is named for the label as well.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Features.Vote.Revival;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using TesselLib;
using EventWords = Quorel.Text.FixedStringAppStringEvent.ID;
using Words = Quorel.Text.FixedStringAppStringRevivalEventSel.ID;

namespace Quorel.Content.Templates.Vote;

/// <summary>The page on which the player chooses the encore of an earlier event.</summary>
public sealed class EncoreChoiceTemplates : ITemplates
{
    /// <summary>
    /// Upright rows are 32 higher, 150 instead of 118, because there the name moves above the
    /// picture instead of standing beside it.
    /// </summary>
    const float RowWidth = 700, RowHeight = 118, UprightRowHeight = 150;

    public void Write(TemplateBook templates)
    {
        templates.Add(RevivalEventSelectMain.Path, WritePage);
        templates.Add(RevivalEventSelectItem.Path, WriteEncoreRow);
        templates.Add(RevivalEventSelectDialogGetMember.Path, WriteOwnedCards);
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<RevivalEventSelectMain>();
        t.Guide("An old page. It still\nsmells of that summer.");
        var topBar = t.Edge(UIAnchor.Side.Top, 176, -104).Group("Top").Add<CommonAnimatorObject>()
            .Animate(Moves.FromTop).BringForward(14);
        topBar.Choice<CommonSortButton>("BtnDisp", "Still to Get", -60, 0, w: 150).UprightAt(-236, 0)
            .Says(Words.Re_StillToGet);
        topBar.SortButtons("Sort", "All", 116, 0, w: 180).UprightAt(-56, 0);
        topBar.Ticket("BtnRewardInfo", "Help", TicketLook.Negative, 318, 0, isSmall: true, w: 100).UprightAt(256, 0)
            .Says(EventWords.Ev_Vo_Btn04);
        var sheet = t.Sheet("Sheet", w: 736, x: 176, top: 134, bottom: 112, endsBelowLastRow: true);
        // Upper starts at the sheet's own x and top edge, 176 and 134, so its labels hang down
        // from that edge by negative heights: -20 for the time limit, -190 for the empty text.
        var upperLine = sheet.AddPlaceOnSheet("Upper", x: 176, distanceFromTop: 134).BringForward(2);
        upperLine.Label("InfoLimitLabel", "Encores stay until 30 December, 20:00", Letters.Secondary, 0, -20);
        // The empty text belongs to Upper and not to the list, so it doesn't scroll and isn't one
        // of the list's rows.
        upperLine.Label("ListBlankText", "No encore fits.", Letters.Question, 0, -190, w: 600, h: 80)
            .Says(Words.Re_BlankText01).BringForward(2);
        sheet.List("CamScrollView", RowWidth, 356, RowWidth, RowHeight, x: 166).StretchToFooter(top: 170, bottom: 118)
            .GuidedRows(UprightRowHeight).Add<CommonCamScrollView>();
    }

    static void WriteEncoreRow(TemplateMaker t)
    {
        t.Add<RevivalEventSelectItem>().ListItem(RowWidth, RowHeight);
        var row = t.Row("Item", RowWidth - 8, RowHeight - 8).SetSound(CommonButton.Type.Middle);
        // This must get the same height as GuidedRows in WritePage, or upright rows would overlap
        // or leave gaps.
        t.SizeLikeGuidedRow(row, UprightRowHeight);
        row.FramedPicture("ImgBnr", w: 190, h: 89, x: -232, y: 3).UprightAt(-184, -14);
        row.Label("Name", "The Haunted Deckchair", Letters.Name, -112, 24, w: 440, align: TextAlign.Left)
            .UprightAt(-284, 52);
        // The container holds two colours, white first and lamp second. Code that picks one by
        // index depends on this order.
        row.Sprite("GetBase", "Inset", -32, -22, w: 160, h: 42).UprightAt(10, -18)
            .Add<WidgetColorContainer>(static looks => looks.WidgetColor = [Colour.White, Paint.Lamp]);
        row.Label("LabelGet", "SSR: 2 of 3", Letters.BodyBold, -32, -21).UprightAt(10, -17).BringForward(2);
        // The belt lies across the lower part of the picture: both are at x -232, or -184 in
        // upright windows. Says and BringForward act on the label, the last part of the chain, and
        // not on the belt.
        row.Group("Disabled", -232, -28).UprightAt(-184, -46).Sprite("Belt", "Belt", w: 176, h: 30)
            .Label("Text", "On the Board", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1)
            .Says(Words.Re_Current).BringForward(2);
        row.Ticket("BtnReward", "Rewards", TicketLook.Middle, 246, -22, isSmall: true, w: 160).UprightAt(200, -18)
            .Says(Words.Re_RewardInfo).BringForward(4);
    }

    static void WriteOwnedCards(TemplateMaker t)
    {
        t.Add<RevivalEventSelectDialogGetMember>().UprightWindow(height: 540);
        t.Label("Text", "You have some of these cards already.\nThe others are still to be had.",
            Letters.Question, 0, 170, w: 700, h: 80).UprightSize(568);
        // The grid grows from its centre, which keeps the cards in the middle when upright windows
        // shrink it to 0.86.
        var grid = t.Grid("Grid", cellWidth: 226, cellHeight: 240, y: -20)
            .Set<Grid>(static grid => grid.Pivot = Pivot.Centre).UprightScale(0.86f);
        // The cards are named Ctrl1 to Ctrl3. Their x is (cardIndex - 1) * 226, so -226, 0 and
        // 226, which matches the grid's cell width. Paper of 206 leaves 20 between neighbours.
        for (int cardIndex = 0; cardIndex < 3; cardIndex++)
        {
            var card = grid.Group($"Ctrl{cardIndex + 1}", (cardIndex - 1) * 226, 0).Add<RevivalEventSelectCard>();
            card.Sprite("Paper", "Row_0", w: 206, h: 226);
            card.Picture("ImgChr", w: 132, h: 132, y: 28).BringForward(2);
            card.Sprite("Base", "Inset", 0, -76, w: 178, h: 44).BringForward(2)
                .Add<WidgetColorContainer>(static looks => looks.WidgetColor = [Colour.White, Paint.Lamp]);
            card.Label("Label", "SSR: 1 of 3", Letters.BodyBold, 0, -75).BringForward(4);
        }
    }
}
