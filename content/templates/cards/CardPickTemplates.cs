using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Drawing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Cards;
using Quorel.Features.Member;
using Quorel.Text;
using Quorel.Ui.Dialog;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using TesselLib;
using Texts = Quorel.Text.FixedStringAppStringCard_Info.ID;

namespace Quorel.Content.Templates.Cards;

/// <summary>Dialogs with a grid of cards, and the one that sorts such grids.</summary>
public sealed class CardPickTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Dialog/";

    /// <summary>Room for an icon in a grid.</summary>
    public const float CellSize = 130;

    /// <summary>How many cards a line of a page holds at most in upright windows.</summary>
    const int MaxUprightPerLine = 5;

    public void Write(TemplateBook templates)
    {
        templates.Add(Folder + "DialogContW_Scroll_Icon", WriteIconList);
        templates.Add(Folder + "DialogContW_Scroll_Icon_Info", WriteIconListWithInfo);

        templates.Add("Sample/CardGrid", t => AddCardGrid(t, "Grid", perLine: 8, h: 400));
        templates.Add(Folder + "DialogContW_CommonSortFilter", WriteSortAndFilter);
    }

    static void WriteIconList(TemplateMaker t)
    {
        t.Add<UIDialogSelectActorMain>();
        t.Add<UprightContent>(static content => content.DialogSize = new(640, 960));
        AddCardPicker(t, perLine: 7, x: 0, uprightSortLineRise: 214, uprightGridRise: -12, uprightHeight: 690);
        t.Label("Hint", "Hold a card to see all about it", Letters.Secondary, -318, 186, align: TextAlign.Left)
            .Says(Texts.Ci_Hold).UprightBy(38, 174);
    }

    static void WriteIconListWithInfo(TemplateMaker t)
    {
        t.Add<UIDialogCompareActorMain>().Add<UprightContent>(static content => content.DialogSize = new(640, 960));
        AddCardPicker(t, perLine: 3, x: -285, uprightSortLineRise: -184, uprightGridRise: -208, uprightHeight: 306);
        AddComparedCard(t, "before", Texts.Ci_Compare_Now, 77, uprightX: -140);
        AddComparedCard(t, "after", Texts.Ci_Compare_Then, 354, uprightX: 140);
    }

    static void WriteSortAndFilter(TemplateMaker t)
    {
        t.Add<UIDialogCardSortFilterMain>().UprightWindow();
        t.DialogTab("Tab_Sort", "Sort", isLit: true, -382, 194, w: 176).UprightAt(-192, 406).Says(Texts.Ci_Sort);
        t.DialogTab("Tab_Filter", "Filter", isLit: false, -200, 194, w: 176).UprightAt(-10, 406).Says(Texts.Ci_Filter);
        t.TabLine(y: 169, w: 976, uprightY: 381);
        var sortPart = t.Group("Sort", 0, 96).Add<UIDialogCardSortMain>();
        for (int keyIndex = 0; keyIndex < 12; keyIndex++)
        {
            int column = keyIndex % 4, line = keyIndex / 4, uprightColumn = keyIndex % 2, uprightLine = keyIndex / 2;
            sortPart.Choice<CommonSortButton>($"Key{keyIndex + 1:00}", "Rarity",
                (column - 1.5f) * 236, -line * 76, w: 216)
                .UprightAt((uprightColumn - 0.5f) * 272, 196 - uprightLine * 100);
        }
        t.Group("Filter").Add<UIDialogCardFilterMain>()
            .Column("Rows", w: 952, h: 308, x: 0, y: 8, gap: 8, isInDialog: true)
            .UprightList(top: 366, bottom: -388);
    }

    /// <summary>Adds the grid of a dialog, and above it the number of cards and the buttons that sort them.</summary>
    /// <param name="uprightSortLineRise">How far the line above the grid moves up in upright windows.</param>
    /// <param name="uprightGridRise">How far the grid moves up in upright windows.</param>
    /// <param name="uprightHeight">The height of the grid in upright windows.</param>
    static void AddCardPicker(TemplateMaker t, int perLine, float x,
        float uprightSortLineRise, float uprightGridRise, float uprightHeight)
    {
        const int uprightPerLine = 4;
        float halfWidth = perLine * CellSize / 2, uprightShift = (perLine - uprightPerLine) * CellSize / 2;
        t.Label("CardNumLabel", "86/120", Letters.BodyBold, x - halfWidth + 8, 186, align: TextAlign.Left)
            .UprightBy(uprightShift - x - 28, uprightSortLineRise);
        var sortButtons = t.SortButtons("SortSet", "Rarity", x + halfWidth - 148, 186, w: 220)
            .UprightBy(20 - uprightShift - x, uprightSortLineRise);
        // The button is a little darker than usual, because a white one would hardly be seen on the paper.
        sortButtons.FindChild("Btn_Main")
            .Set<WidgetColorContainer>(looks => looks.WidgetColor = [Paint.PaperShade, Paint.Disabled]);
        t.Label("blankText", "", Letters.Body.WithColour(Paint.InkSoft), x, 0, w: perLine * CellSize - 40, h: 90);
        var cardList = AddCardList(t, "List", perLine, h: 306, x, y: -8, isInDialog: true)
            .UprightBy(-x, uprightGridRise)
            .SetUprightGrid(uprightPerLine, uprightHeight);
        t.Set<UIDialogSelectActorMain>(picker =>
        {
            picker.linkItem = cardList.Object.FindChild("Items");
            picker.scrollViewCamera = cardList.Object.FindChild("View")!.Get<UIScrollViewCamera>();
            var sortButton = sortButtons.Object.FindChild("Btn_Main")!;
            var orderButton = sortButtons.Object.FindChild("Btn_Sub")!;
            (picker.SortCollider, picker.SortLabel) = (sortButton.Get<TouchArea>()!, sortButton.FindFirst<Label>()!);
            picker.UpDownCollider = orderButton.Get<TouchArea>()!;
            picker.UpDownSprite = orderButton.FindFirst<Sprite>()!;
        });
    }

    /// <summary>Adds one of the two cards that are compared side by side.</summary>
    static void AddComparedCard(TemplateMaker t, string name, Texts title, float x, float uprightX)
    {
        const float leftX = -122;
        var card = t.Group(name, x).UprightBy(uprightX - x, 200).Add<CardDetail>();
        card.Sprite("Plate", "Inset", 0, 20, w: 264, h: 364);
        card.Label("Title", "Now", Letters.BodyBold, 0, 184).Says(title);
        card.Group("linkItem", leftX + 42, 122).Object.Scale = new(0.72f, 0.72f, 1);
        AddGaugeSigns("closeness", "Cn_Heart", count: 3, y: 150);
        AddGaugeSigns("evolution", "Flower_1", count: 2, y: 122);
        AddGaugeSigns("training", "Star_1", count: 3, y: 94);
        string[] valueNames = ["Co", "Ac", "Sr"];
        FixedStringAppStringCmn.ID[] valueWords =
            [FixedStringAppStringCmn.ID.Comedy, FixedStringAppStringCmn.ID.Action, FixedStringAppStringCmn.ID.Serious];
        for (int i = 0; i < valueNames.Length; i++)
        {
            float y = 58 - i * 26;
            card.Sprite($"Icon{valueNames[i]}", $"Icon_Type0{i + 1}", leftX + 12, y, w: 22, h: 22);
            card.Label($"Name{valueNames[i]}", "Comedy", Letters.Secondary, leftX + 30, y, align: TextAlign.Left)
                .Says(valueWords[i]);
            card.Label($"label{valueNames[i]}", "897", Letters.BodyBold, 92, y, align: TextAlign.Right)
                .Add<UILabelColorContainer>(looks => looks.UILabelColor =
                    [TemplateMaker.TextColours(Paint.Ink), TemplateMaker.TextColours(Paint.Good),
                        TemplateMaker.TextColours(Paint.CurtainBright)]);
            card.Sprite($"arrow{valueNames[i]}", "ArrowUp", 110, y, w: 20, h: 20);
        }
        AddSkill("lead", y: -24);
        AddSkill("adlib", y: -92);

        void AddSkill(string kind, float y)
        {
            card.Label($"{kind}Level", "Lead Lv 4", Letters.Note.WithColour(Paint.Ink),
                leftX, y, align: TextAlign.Left);
            card.Label($"{kind}Text", "", Letters.Note with { LineHeight = 18 },
                leftX, y - 29, w: 250, h: 40, TextAlign.Left);
        }

        void AddGaugeSigns(string gaugeName, string sprite, int count, float y)
        {
            var row = card.Group(gaugeName, 10, y).Add<CommonCardGauges>();
            for (int i = 0; i < count; i++)
                CardIconTemplate.AddGaugeSign(row, $"Piece{i + 1}", sprite, i * 28, 0, size: 26);
        }
    }

    /// <summary>
    /// Adds the grid of a page of the company, with all parts that <see cref="MemberSortBtn"/> knows: count and sorting
    /// above, the cards below. Its origin is the middle of the cards' window.
    /// </summary>
    /// <param name="hasTabs">Whether the left of the upper edge is kept free for tabs.</param>
    public static TemplateMaker AddCardGrid(TemplateMaker t, string name, int perLine, float h, float x = 0,
        float y = 0, bool hasTabs = false)
    {
        var grid = t.Group(name, x, y).Add<MemberCommonBase.SortDisplay>();
        float halfWidth = perLine * CellSize / 2, topY = h / 2 + 32;
        float sortWidth = hasTabs ? 150 : 220;
        // The tabs take the place of the count, which then stands beside the button that sorts.
        float countX = hasTabs ? halfWidth - sortWidth - 70 : -halfWidth + 8;
        grid.Label("labelCardNum", "86/120", Letters.BodyBold.WithColour(Paint.Lamp), countX, topY,
            align: hasTabs ? TextAlign.Right : TextAlign.Left);
        var sortButtons = grid.SortButtons("Sort", "Rarity", halfWidth - 54 - sortWidth / 2, topY, w: sortWidth);
        if (perLine > MaxUprightPerLine)
        {
            float uprightShift = (perLine - MaxUprightPerLine) * CellSize / 2;
            grid.FindChild("labelCardNum").UprightBy(uprightShift, 0);
            sortButtons.UprightBy(-uprightShift, 0);
        }
        sortButtons.FindChild("Btn_Main").Add<MemberSortBtn.BtnSort>();
        if (hasTabs)
            // In letters of this size the longest text, "Closeness/Filtered", fits on the button.
            sortButtons.FindChild("Btn_Main/Ctrl_Btn/Label").Set<Label>(static label => label.FontSize = 15);
        sortButtons.FindChild("Btn_Sub").Add<MemberSortBtn.BtnOrder>();
        grid.Label("blankText", "", Letters.Body.WithColour(Paint.PaperWhite), 0, 0, w: 700, h: 60)
            .Says(FixedStringAppStringMember.ID.Mb_BlankText04);
        AddCardList(grid, "List", perLine, h, x: 0, y: 0, isInDialog: false)
            .Add<MemberCommonBase.ScrollViewCtrl>(part => part.m_linkItem = grid.Object.FindChild("List/Items")!);
        return grid;
    }

    /// <summary>Adds a scrolling grid of card icons, empty until a grid manager fills it.</summary>
    public static TemplateMaker AddCardList(TemplateMaker t, string name, int perLine, float h, float x,
        float y, bool isInDialog)
    {
        var cardList = t.List(name, w: perLine * CellSize + 10, h,
            cellWidth: CellSize, cellHeight: CellSize + 2, perLine, x, y, isInDialog);
        if (perLine > MaxUprightPerLine && !isInDialog)
            cardList.Add<GridFit>(static fit => fit.m_perLine = MaxUprightPerLine);
        var item = cardList.FindChild("Items").Group("Item")
            .Add<Widget>(cell => (cell.Width, cell.Height) = (CellSize, CellSize + 2));
        item.Add<UIScrollViewItem>(part => part.widget = item.Object.Get<Widget>());
        return cardList;
    }
}
