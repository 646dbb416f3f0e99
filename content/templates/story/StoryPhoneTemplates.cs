using Quorel.Core;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Features.Story;
using Quorel.Ui.Core;

namespace Quorel.Content.Templates.Story;

/// <summary>The screens that people hold in a story: the Bottle, in which they write, and the Porthole with their photos.</summary>
public sealed class StoryPhoneTemplates : ITemplates
{
    const string Folder = "Prefab/UI/StoryMain/StoryMain_", Bottle = Folder + "Zore_Widget";
    const float Width = 552, Height = 604;

    static readonly Colour s_sea = Colour.Parse("3F9089"), s_hull = Colour.Parse("33507C"), s_seam = Colour.Parse("28406A"), s_tag = Colour.Parse("0F6F86");

    public void Write(TemplateBook book)
    {
        book.Add(Bottle, t =>
        {
            var phone = On(t).Add<StoryZoreMain>().Group("Place").Group("Phone").Moves(Templates.Moves.FromBottom, "Off");
            phone.Sprite("Base", "Phone_Base", 0, 0, Width + 16, Height + 8);
            phone.Sprite("Sign", "Ic_Bottle", -226, 262, 52, 52).Front();
            phone.Label("Title", "The Bottle", Letters.Title with { Size = 22, Effect = TextEffect.None }, -190, 262, align: TextAlign.Left).Front();
            float w = Width - 20, h = StoryZoreMain.Top - StoryZoreMain.Bottom + 18;
            phone.Clip("Window", w, h, 0, 0, 6).Object.Get<Panel>()!.ClipArea = new(-w / 2, StoryZoreMain.Bottom - 8, w, h);
            phone.Inside("Window").Group("List", 0, StoryZoreMain.Top);
        });
        foreach (var (kind, own) in new[] { ("MsgL", false), ("MsgR", true) })
            book.Add($"{Bottle}_Item_{kind}", t =>
            {
                var sheet = Message(t, own);
                sheet.Sprite("Balloon", own ? "Msg_R" : "Msg_L", 0, 0, 200, 60);
                sheet.Label("Text", "Is it eight yet", Letters.Body with { Line = StoryZoreItem.Line }, 0, 0, align: TextAlign.Left).Front();
            });
        foreach (var (kind, own) in new[] { ("ImgL", false), ("ImgR", true) })
            book.Add($"{Bottle}_Item_{kind}", t =>
            {
                var sheet = Message(t, own);
                float half = StoryZoreItem.StampSize / 2, side = own ? StoryZoreItem.Edge - half : StoryZoreItem.Icon - StoryZoreItem.Edge + half, top = own ? 0 : -StoryZoreItem.NameHeight;
                sheet.Sprite("Paper", "Row_0", side, top - half, 2 * half, 2 * half);
                sheet.Picture("Picture", 2 * half - 20, 2 * half - 20, side, top - half + 2).Front();
                sheet.Inside("Time").Object.Place = new(own ? side - half - 14 : side + half + 14, top - 2 * half + 18, 0);
            });

        book.Add(Folder + "Duzur", t =>
        {
            var wall = On(t).Add<StoryDuzurMain>().Group("Phone").Moves(Templates.Moves.Fade, "Off");
            wall.Sprite("Hull", "White", 0, 0, 6000, 6000, s_hull);
            for (int i = -2; i <= 2; i++) wall.Sprite($"Seam{i + 3}", "White", 0, 72 + i * 176, 6000, 5, s_seam).Front();
            wall.Group("List", 0, 0);
        });
        book.Add(Folder + "Duzur_Item", t =>
        {
            var sheet = t.Add<StoryDuzurItem>().Group("Sheet").Moves(Templates.Moves.Fade, "On");
            sheet.Picture("Picture", 262, 262, 0, 84).Front(1);
            sheet.Sprite("Ring", "Porthole_Ring", 0, 80).Front(2);
            var card = sheet.Group("Card", 0, -186);
            card.Sprite("Paper", "Row_0", 0, 0, 588, 164).Front(3);
            card.Picture("Icon", 64, 64, -244, 40).Front(4);
            card.Label("Name", "Farah", Letters.Name, -196, 54, align: TextAlign.Left).Front(4);
            card.Label("Text", "I can see my house from here!\nThe weathercock points up now.", Letters.Body with { Line = 27 }, -196, 38, 400, 81, TextAlign.Left)
                .Set<Label>(static label => (label.Fit, label.Pivot) = (TextFit.FollowHeight, Pivot.UpperLeft)).Front(4);
            card.Label("Tag", "#threetwo", Letters.Press.In(s_tag), -196, -58, align: TextAlign.Left).Front(4);
            card.Sprite("Hand", "DuzurIcon01_1", 244, 26).Front(4);
            card.Group("Wave", 244, 14).Touch(90, 110, 3);
            card.Label("Waves", "42", Letters.Name, 244, -22).Front(4);
        });
    }

    static TemplateMaker On(TemplateMaker t)
    {
        t.Object.SetLayerOfAll(AppUIManager.GetLayer(App.UI.Main));
        return t;
    }

    static TemplateMaker Message(TemplateMaker t, bool own)
    {
        var sheet = t.Add<StoryZoreItem>(item => item.m_own = own).Group("Sheet").Moves(Templates.Moves.Fade, "On");
        if (!own)
        {
            sheet.Picture("Icon", 62, 62, -222, -36).Front();
            sheet.Label("Name", "Nell", Letters.Press with { Size = 17 }, StoryZoreItem.Icon - StoryZoreItem.Edge + 2, -11, align: TextAlign.Left);
        }
        sheet.Label("Time", "19:31", Letters.Note, 0, 0, align: own ? TextAlign.Right : TextAlign.Left).Front();
        return sheet;
    }
}
