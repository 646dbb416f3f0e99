/*
 * Builds the templates of the dialog that sells pearl packs: its window, one pack cell and the
 * result of a purchase. Write files each builder under the path of its dialog, and a builder fills
 * the TemplateMaker it is handed. The window and the cell are separate templates that share two
 * size constants, which keeps the list's grid and the cell equal.
 */
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Widgets;
using Quorel.Features.Shop;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Content.Templates.Shop;

/// <summary>The dialog that sells packs of pearls.</summary>
public sealed class BuyTemplates : ITemplates
{
    /// <summary>
    /// The size of one pack cell. WriteBuy derives the list, the window height and the texts around
    /// the list from it.
    /// </summary>
    const float PackWidth = 190, PackHeight = 268;

    public void Write(TemplateBook templates)
    {
        templates.Add(UIDialogBuy.Path, WriteBuy);
        templates.Add(UIDialogBuyItemMain.Path, WritePack);
        templates.Add(UIDialogResultJewelMain.Path, WritePearlResult);
    }

    static void WriteBuy(TemplateMaker t)
    {
        // Upright windows show two lines of packs, so they are one PackHeight taller: 640 + 268 =
        // 908. The text above and the tickets below each move outwards by half of that, 134, which
        // puts them at 380 and -264.
        t.Add<UIDialogBuyMain>().UprightWindow(height: 640 + PackHeight);
        t.Label("Text", "Choose a pack. You see the full price before you pay.",
            Letters.Body.WithColour(Paint.InkSoft), 0, 196).UprightAt(0, 246 + PackHeight / 2)
            .Says(Words.Di_Dialog_BuyText);
        // A wide window holds five packs in one line, 950 across. An upright one breaks after
        // three and is 536 high.
        t.List("List", 5 * PackWidth, PackHeight, PackWidth, PackHeight, perLine: 5, y: 30, isInDialog: true)
            .UprightBy(0, 36).SetUprightGrid(perLine: 3, 2 * PackHeight);
        t.Ticket("PaymentLaw", "Legal: payments", TicketLook.Negative, -376, -196, isSmall: true, w: 208)
            .UprightAt(-130, -130 - PackHeight / 2).Says(Words.Di_Low_01);
        t.Ticket("SalesLaw", "Legal: sales", TicketLook.Negative, 376, -196, isSmall: true, w: 208)
            .UprightAt(130, -130 - PackHeight / 2).Says(Words.Di_Low_02);
    }

    static void WritePack(TemplateMaker t)
    {
        // The Widget has to be added first, because the item's set-up fetches it with Get.
        t.Add<Widget>(cell => (cell.Width, cell.Height) = (PackWidth, PackHeight))
            .Add<UIDialogBuyItemMain>(item => item.widget = t.Object.Get<Widget>());
        var pack = t.Sprite("Pack", "Row_0", 0, -6, PackWidth - 14, PackHeight - 26).AddTouchArea();
        // Pearls are as white as a row, so a darker ground shows them.
        pack.Sprite("Inset", "Inset", 0, 58, w: 156, h: 102);
        pack.Picture("ImgItem", w: 90, h: 90, x: 4, y: 57);
        pack.Label("LabelName", "Handful of 25 pearls", Letters.BodyBold, 0, -28, w: 160, h: 56);
        // The ticket makes its own label. Once renamed, it is found as LabelPrice and no longer as
        // Label.
        pack.Ticket("Button", "€ 5.90", TicketLook.Negative, 0, -88, isSmall: true, w: 156)
            .FindChild("Ctrl_Btn/Label").Object.Name = "LabelPrice";
        pack.Badge("First", BadgeOf.New, -60, 84);
        var badge = pack.Sprite("Badge", "Name_Plate", 0, 116, w: 164, h: 30, Paint.Curtain);
        badge.Label("LabelBadge", "First-pack gifts", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1);
    }

    static void WritePearlResult(TemplateMaker t)
    {
        t.Add<UIDialogResultJewelMain>();
        t.Sprite("Inset", "Inset", -150, 32, w: 112, h: 112);
        t.Picture("ImgIcon", w: 88, h: 88, x: -150, y: 33);
        t.Label("LabelText", "60 pearls are yours. Thank you.", Letters.Question, 74, 52, w: 300, h: 66);
        t.Sprite("Icon", "Cn_Jewel", -46, -8, w: 30, h: 30);
        t.Label("LabelHaveNum", "Now you have 372.", Letters.Secondary, -22, -8, align: TextAlign.Left)
            .Says(Words.Di_Diamond_Now);
    }
}
