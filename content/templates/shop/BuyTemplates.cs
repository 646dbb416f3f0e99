using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Widgets;
using Quorel.Features.Shop;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Content.Templates.Shop;

/// <summary>The dialog that sells packs of pearls.</summary>
public sealed class BuyTemplates : ITemplates
{
    const float Width = 190, Height = 268;

    public void Write(TemplateBook book)
    {
        book.Add(UIDialogBuy.Path, t =>
        {
            t.Add<UIDialogBuyMain>().UprightWindow(640 + Height);
            t.Label("Text", "Choose a pack. You see the full price before you pay.", Letters.Body.In(Paint.InkSoft), 0,
                196).UprightAt(0, 246 + Height / 2).Says(Words.Di_Dialog_BuyText);
            t.List("List", 5 * Width, Height, Width, Height, 5, 0, 30, dialog: true).UprightBy(0, 36)
                .Higher(3, 2 * Height);
            t.Ticket("Settlement", "Legal: payments", TicketLook.Negative, -376, -196, true, 208)
                .UprightAt(-130, -130 - Height / 2).Says(Words.Di_Low_01);
            t.Ticket("Specified", "Legal: sales", TicketLook.Negative, 376, -196, true, 208)
                .UprightAt(130, -130 - Height / 2).Says(Words.Di_Low_02);
        });
        book.Add(UIDialogBuyItemMain.Path, t =>
        {
            t.Add<Widget>(cell => (cell.Width, cell.Height) = (Width, Height))
                .Add<UIDialogBuyItemMain>(item => item.widget = t.Object.Get<Widget>());
            var pack = t.Sprite("Pack", "Row_0", 0, -6, Width - 14, Height - 26).Touch();
            // Pearls are as white as a row, so a darker ground shows them.
            pack.Sprite("Inset", "Inset", 0, 58, 156, 102);
            pack.Picture("ImgItem", 90, 90, 4, 57);
            pack.Label("LabelName", "Handful of 25 pearls", Letters.Press, 0, -28, 160, 56);
            pack.Ticket("Button", "€ 5.90", TicketLook.Negative, 0, -88, true, 156)
                .Inside("Ctrl_Btn/Label").Object.Name = "LabelPrice";
            pack.Badge("First", BadgeOf.New, -60, 84);
            var badge = pack.Sprite("Badge", "Name_Plate", 0, 116, 164, 30, Paint.Curtain);
            badge.Label("LabelBadge", "First-pack gifts", Letters.Sign.In(Paint.PaperWhite), 0, 1);
        });
        book.Add(UIDialogResultJewelMain.Path, t =>
        {
            t.Add<UIDialogResultJewelMain>();
            t.Sprite("Inset", "Inset", -150, 32, 112, 112);
            t.Picture("ImgIcon", 88, 88, -150, 33);
            t.Label("LabelText", "60 pearls are yours. Thank you.", Letters.Question, 74, 52, 300, 66);
            t.Sprite("Icon", "Cn_Jewel", -46, -8, 30, 30);
            t.Label("LabelHaveNum", "Now you have 372.", Letters.Second, -22, -8, align: TextAlign.Left)
                .Says(Words.Di_Diamond_Now);
        });
    }
}
