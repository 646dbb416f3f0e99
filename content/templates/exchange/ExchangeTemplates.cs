/*
 * Builds the exchange page, the row for one offer, and the insides of the dialogs for the count,
 * the confirmation and a set of voices. Write pairs each component's Path with its builder. Lists
 * and their rows are registered as separate templates, so the size constants at the top are what
 * keep a list's cells and the row drawn in them in step. Many parts of the page and its rows are
 * placed twice, first for the wide layout and then through UprightAt for the upright one, so
 * moving such a part means changing both.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Story;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Features.Exchange;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using TesselLib;
using Words = Quorel.Text.FixedStringAppStringExchange.ID;

namespace Quorel.Content.Templates.Exchange;

/// <summary>The page of the exchange, and the dialogs that ask how many and show the bill.</summary>
public sealed class ExchangeTemplates : ITemplates
{
    const float RowWidth = 700, RowHeight = 92;
    /// <summary>
    /// Read both by the lists and by the row template; if the two differed, upright rows would
    /// overlap or leave gaps.
    /// </summary>
    const float UprightRowHeight = 128;

    /// <summary>The room for each voice of a set.</summary>
    const float VoiceWidth = 288, VoiceHeight = 54;

    public void Write(TemplateBook templates)
    {
        templates.Add(ExchangeMain.Path, WritePage);
        templates.Add(ExchangeScrollViewItem.Path, WriteOffer);
        templates.Add(Menu_DialogContM_CountExchange.Path, WriteCountChoice);
        templates.Add(Menu_DialogContM_ConfirmExchange.Path, WriteQuestion);
        templates.Add(Menu_DialogContM_VoiceSet_Scroll.Path, WriteVoiceList);
        templates.Add(Menu_DialogContM_VoiceSet_Item.Path, WriteVoice);
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<ExchangeMain>();
        t.Guide("Letters in, things out.\nI only announce it.");
        var tabs = t.Edge(UIAnchor.Side.Top, -121, -106).UprightAt(-77, -106)
            .TabStrip<CommonTab>("Tab", 0, 0, w: 114, "Cards", "Things", "Voices").Animate(Moves.FromTop);
        // The order has to follow the tab strip: entry 0 goes to "Tab1", the "Cards" tab. A word
        // added here needs a tab added there, since the loop looks up one child for each word.
        Words[] tabWords = [Words.Ec_TabR_01, Words.Ec_TabR_02, Words.Ec_TabR_03];
        for (int i = 0; i < tabWords.Length; i++) tabs.FindChild($"Tab{i + 1}").Says(tabWords[i]);
        AddCurrencyCounters(t, "Header", ("Letter", "Cn_Letter", 92, 258),
            ("LetterS", "Cn_Sealed", 92, 352), ("Coin", "Cn_Coin", 136, 470));
        // No voice costs sealed letters. So where voices are sold, their filter stands in place of the number of sealed
        // letters.
        AddCurrencyCounters(t, "HeaderVoices", ("Letter", "Cn_Letter", 92, 222), ("Coin", "Cn_Coin", 136, 338));
        // The sort button covers 410 to 510 in the wide layout. The voices header ends at 406 and
        // leaves it clear, but the coin plate of "Header" runs from 402 to 538 and would lie under
        // it.
        t.Edge(UIAnchor.Side.Top, 460, -104).UprightAt(384, -104).SortButtons("Sort", "All", 0, 0, w: 100)
            .BringForward(14);
        var sheet = t.Sheet("Sheet", w: 736, x: 176, top: 130, bottom: 116, endsBelowLastRow: true);
        var lists = sheet.Group("List").Add<ExchangeList>();
        // Each tab type gets a list of its own at the same place, so a new enum value adds a list
        // without further work here. The name uses the enum's number and not its position in the
        // loop. The loop variable is fresh on each pass, so each lambda keeps its own tab.
        foreach (var tab in Enum.GetValues<AppSceneExchange.TabType_Ex>())
            lists.List($"List{(int)tab}", w: RowWidth, h: 390, cellWidth: RowWidth, cellHeight: RowHeight,
                x: 166).StretchToFooter(top: 138, bottom: 126).GuidedRows(UprightRowHeight)
                .Add<ExchangeScrollView>(list => list.m_exchange_type = tab);
        // Uses the same x, top and bottom as the sheet, so the text for an empty list stays within
        // it; change them together.
        sheet.AddEmptyText(176, top: 130, bottom: 116);
    }

    static void WriteOffer(TemplateMaker t)
    {
        Colour endingOfferColour = Paint.Curtain, lastingOfferColour = Paint.InkSoft;
        t.Add<ExchangeScrollViewItem>(item => (item.m_ends, item.m_stays) = (endingOfferColour, lastingOfferColour))
            .ListItem(RowWidth, RowHeight);
        // The row is 8 smaller than its cell each way, 692 by 84, which leaves a gap between
        // neighbours.
        var row = t.Sprite("Row", "Row_0", 0, 0, w: RowWidth - 8, h: RowHeight - 8).AddTouchArea();
        t.SizeLikeGuidedRow(row, UprightRowHeight);
        row.Sprite("PictureField", "Inset", -302, 1, w: 68, h: 68).UprightAt(-254, 8).AddTouchArea();
        row.Picture("Img", w: 58, h: 58, x: -302, y: 2).UprightAt(-254, 9);
        row.Label("Name", "Encore Button R", Letters.BodyBold, -254, 21, w: 370, align: TextAlign.Left)
            .UprightAt(-208, 41);
        row.Label("Info", "Gives back all your LP. Somebody cut the crusts off.",
            Letters.Note with { LineHeight = 18 }, -254, -14, w: 366, h: 38, TextAlign.Left)
            .UprightAt(-208, -12, w: 272, h: 60);
        row.Label("RemainingCount", "2 left", Letters.Note, 128, -23, align: TextAlign.Left).UprightAt(82, -38);
        row.Label("Limit", "13 d left", Letters.Note.WithColour(Paint.Curtain), 332, -23, align: TextAlign.Right)
            .UprightAt(286, -38);
        row.CardValues("Param", -72, 22).UprightAt(82, 41).Add<ExchangeCardParam>()
            .Sprite("Sprite", "Icon_Type01", -254, -44, w: 24, h: 24).UprightAt(-360, -54);
        // The ticket has no text of its own; the prices are built inside its "Ctrl_Btn" child
        // instead, so they belong to the button.
        var button = row.Ticket("Button", "", TicketLook.Negative, 230, 16, isSmall: true, w: 214).UprightAt(184, 0)
            .FindChild("Ctrl_Btn");
        for (int priceIndex = 0; priceIndex < 2; priceIndex++)
        {
            // Two prices fit side by side, at -52 for "IconBf1" and 32 for "IconBf2". In each, the
            // icon ends at -8 and the number starts at -6.
            var place = button.Group($"IconBf{priceIndex + 1}", priceIndex * 84 - 52, 2).Group("Place");
            place.Picture("Texture", w: 28, h: 28, x: -22);
            place.Label("LabelNum", "20,000", Letters.NoteBold, -6, 0, align: TextAlign.Left);
        }
    }

    static void WriteCountChoice(TemplateMaker t)
    {
        t.Add<Menu_DialogContM_CountExchange>();
        t.Sprite("Inset", "Inset", -186, 44, w: 120, h: 120);
        t.Picture("Img", w: 100, h: 100, x: -186, y: 45);
        t.Label("Title", "Encore Button R",
            Letters.BodyBold with { LineHeight = 22 }, -106, 82, w: 380, h: 44, TextAlign.Left);
        // Minus and Plus stand 72 to either side of the number field at -8, so all three have to
        // move together.
        t.RoundButton("Minus", "Sg_Minus", RoundLook.Night, -80, 28, size: 52);
        t.Sprite("NumBase", "Inset", -8, 28, w: 84, h: 46).Label("Num", "2", Letters.Name, 0, 1);
        t.RoundButton("Plus", "Sg_Plus", RoundLook.Night, 64, 28, size: 52);
        t.Label("Note", "You can't pay for more than this.\nNo more are on offer.",
            Letters.Note, -106, -30, w: 380, h: 44, TextAlign.Left);
    }

    static void WriteQuestion(TemplateMaker t)
    {
        t.Add<Menu_DialogContM_ConfirmExchange>();
        var row = t.Group("Row", 0, 124)
            .Add<Table>(static table => table.Pivot = Pivot.Top);
        // The three places carry the same child names, so one routine can fill any of them once it
        // has the group. Only "After" gets the arrow, at -100, clear of the left edge of its inset
        // at -50.
        foreach (string name in (string[])["Before1", "Before2", "After"])
        {
            var exchangedItem = row.Group(name).Group("Place");
            if (name == "After") exchangedItem.Sprite("Arrow", "Arrow_R", -100, 0, w: 34, h: 44);
            exchangedItem.Sprite("Inset", "Inset", 0, 0, w: 100, h: 100);
            exchangedItem.Picture("Texture", w: 84, h: 84, x: 0, y: 1).AddTouchArea();
            exchangedItem.Label("LabelNum", "×20", Letters.Name, 0, -72);
            // The label starts one line high, 22, and its height follows the text. With the pivot
            // at the top, a longer name grows downward, away from the number above it.
            exchangedItem
                .Label("LabelName", "Letters", Letters.Secondary with { LineHeight = 22 }, 0, -90, w: 196, h: 22)
                .Set<Label>(static label => (label.Fit, label.Pivot) = (TextFit.FollowHeight, Pivot.Top));
        }
    }

    static void WriteVoiceList(TemplateMaker t)
    {
        t.Add<Menu_DialogContM_VoiceSet_Scroll>();
        t.Sprite("Plate", "Plate_Night", -254, 138, w: 92, h: 34)
            .Label("Label_Year", "Year 1", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1);
        t.Label("Label_Title", "Spring Voices", Letters.Name, -196, 138, w: 490, h: 34, TextAlign.Left);
        // Two voices to a line, so the list is exactly two cells wide, 576.
        t.List("List", w: VoiceWidth * 2, h: 220, cellWidth: VoiceWidth, cellHeight: VoiceHeight, perLine: 2, x: 0,
            y: 4, isInDialog: true).Add<CommonCamScrollView>();
    }

    static void WriteVoice(TemplateMaker t)
    {
        t.Add<Menu_DialogContM_VoiceSet_Item>().ListItem(VoiceWidth, VoiceHeight);
        var row = t.Sprite("Row", "Row_0", 0, 0, w: VoiceWidth - 8, h: VoiceHeight - 8).AddTouchArea();
        // The strip is plain white and gets its colours from the table that the story templates
        // hold, so a change there shows here too.
        row.Sprite("Sign", "White", -126, 1, w: 8, h: 24)
            .Add<WidgetColorContainer>(static looks => looks.WidgetColor = StorySelectTemplates.TroupeColours)
            .BringForward();
        row.Label("Label_Name", "Nell", Letters.BodyBold, -112, 1, w: 104, align: TextAlign.Left);
        row.Label("Label_Voice", "Last deliv...", Letters.Secondary, 0, 1, w: 130, align: TextAlign.Left);
    }

    /// <summary>
    /// Adds one header with a dark plate for each currency. The number label takes the currency's
    /// bare name, so "Letter" sits inside "LetterPlate", and both headers use the same names. Icon
    /// and number are placed from the plate's edges: at width 92 the icon ends at -11 and the
    /// number, 46 wide, runs from -10 to 36. A plate of 46 or less would leave the number no room.
    /// </summary>
    static void AddCurrencyCounters(TemplateMaker t, string name,
        params (string Name, string Icon, float Width, float X)[] currencies)
    {
        var header = t.Group(name).Add<ExchangeHeader>();
        foreach (var (currency, icon, width, x) in currencies)
        {
            var plate = header.Edge(UIAnchor.Side.Top, x, -104).UprightAt(x - 52, -56)
                .Sprite($"{currency}Plate", "Plate_Night", 0, 0, w: width, h: 40);
            plate.Sprite("Icon", icon, 20 - width / 2, 0, w: 30, h: 30);
            plate.Label(currency, "64", Letters.BodyBold.WithColour(Paint.PaperWhite),
                width / 2 - 10, 1, w: width - 46, align: TextAlign.Right);
        }
    }
}
