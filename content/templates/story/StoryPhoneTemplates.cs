using Quorel.Core;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Story;
using Quorel.Features.Story.Phone;
using Quorel.Ui.Core;

namespace Quorel.Content.Templates.Story;

/// <summary>
/// The screens that people hold in a story: the Bottle, in which they write, and the Porthole with their photos.
/// </summary>
public sealed class StoryPhoneTemplates : ITemplates
{
    const string Folder = "Prefab/UI/StoryMain/StoryMain_", Bottle = Folder + "Zore_Vorn";
    const float Width = 552, Height = 604;

    /// <summary>How much larger than the rest a photo and the words below it are in upright windows.</summary>
    const float HighPhoto = 1.6f, HighWords = 1.4f;

    /// <summary>A depth behind the text window, in which an actor may speak meanwhile.</summary>
    const int Behind = -9;

    static readonly Colour s_hull = Colour.Parse("33507C"), s_seam = Colour.Parse("28406A"),
        s_tag = Colour.Parse("0F6F86");

    public void Write(TemplateBook book)
    {
        book.Add(Bottle, t =>
        {
            On(t).Add<StoryZoreMain>(main => (main.m_anchorTop, main.m_anchorBottom) = (-14, 14));
            // The shade makes the stage recede a little.
            t.Group("animatorCtrlFilter").Moves(StoryMoves.Places(0, 0, 0))
                .Add<Panel>(static panel => panel.Depth = Behind).Group("filter")
                .Sprite("Shade", "White", 0, 0, 6000, 6000, Paint.Night.WithAlpha(0.22f));
            var stage = t.Group("animator")
                .Moves(StoryMoves.Named(Templates.Moves.FromBottom, "ZoreVorn_"), "ZoreVorn_Off")
                .Add<Panel>(static panel => panel.Depth = Behind + 1);
            var phone = stage.Group("animatorLinkItem").Moves(StoryMoves.Places(-262, -130, 246)).Group("linkItem");
            phone.Sprite("base", "Phone_Base", 0, 0, Width + 16, Height + 8);
            var head = phone.Group("head", 0, Height / 2);
            head.Sprite("Sign", "Ic_Bottle", -226, -42, 52, 52).Front();
            head.Label("Title", "The Bottle", Letters.Title with { Size = 22, Effect = TextEffect.None }, -190, -42,
                align: TextAlign.Left).Front();
            phone.Clip("scrollViewPanel", Width - 20, Height - 90, 0, 0, 6)
                .Set<Panel>(static panel => panel.Depth = Behind + 2).Group("scrollView").Add<StoryPhoneScroll>();
            t.Group("recycleField").Off();
        });
        foreach (var (kind, own) in new[] { ("MsgL", false), ("MsgR", true) })
            book.Add($"{Bottle}_Item_{kind}", t =>
            {
                var sheet = Message(t, own);
                sheet.Sprite("base", own ? "Msg_R" : "Msg_L", 0, 0, 200, 60);
                sheet.Label("label", "Is it eight yet", Letters.Body with { Line = StoryZoreItem.Line }, 0, 0,
                    align: TextAlign.Left).Front();
                if (own) sheet.Label("readLabel", "Read", Letters.Note, 0, 0, align: TextAlign.Right).Front();
            });
        foreach (var (kind, own) in new[] { ("ImgL", false), ("ImgR", true) })
            book.Add($"{Bottle}_Item_{kind}", t =>
            {
                var sheet = Message(t, own);
                float half = StoryZoreItem.StampSize / 2,
                    side = own ? StoryZoreItem.Edge - half : StoryZoreItem.Icon - StoryZoreItem.Edge + half,
                    top = own ? 0 : -StoryZoreItem.NameHeight;
                sheet.Sprite("Paper", "Row_0", side, top - half, 2 * half, 2 * half);
                sheet.Picture("stamp", 2 * half - 20, 2 * half - 20, side, top - half + 2).Front();
                sheet.Inside("time").Object.Place = new(own ? side - half - 14 : side + half + 14, top - 2 * half + 18,
                    0);
            });

        book.Add(Folder + "Duzur", t =>
        {
            var wall = On(t).Add<StoryDuzurMain>().Group("animator")
                .Moves(StoryMoves.Named(Templates.Moves.Fade, "ZoreVorn_"), "ZoreVorn_Off").Group("wall");
            wall.Sprite("Hull", "White", 0, 0, 6000, 6000, s_hull);
            for (int i = -2; i <= 2; i++)
                wall.Sprite($"Seam{i + 3}", "White", 0, 72 + i * 176, 6000, 5, s_seam).Front();
            StoryTemplates.Grown(wall, 1.75f).Group("animatorLinkItem").Moves(StoryMoves.Places(-160, 0, 160))
                .Group("scrollView").Add<StoryPhoneScroll>();
        });
        book.Add(Folder + "Duzur_Item", t =>
        {
            var sheet = t.Add<StoryDuzurItem>().Group("animator")
                .Moves(StoryMoves.Named(Templates.Moves.Fade, "DuzurItem_"), "DuzurItem_On");
            var window = sheet.Group("Window", 0, 80).UprightBy(0, 90, HighPhoto);
            window.Group("duzurImg").Picture("texture", 262, 262, 0, 4).Front(1);
            window.Sprite("Ring", "Porthole_Ring").Front(2);
            // In upright windows the words have the card's whole width, below the writer.
            var card = sheet.Group("card", 0, -186).UprightBy(0, -52);
            card.Sprite("Paper", "Row_0", 0, 0, 588, 164).UprightSize(0, 272).Front(3);
            var writer = card.Group("duzurChara").UprightBy(0, 48);
            writer.Picture("texture", 64, 64, -244, 40).Front(4);
            writer.Label("label", "Farah", Letters.Name, -196, 54, align: TextAlign.Left).UprightBy(0, -14, HighWords)
                .Front(4);
            var words = card.Group("duzurMsg");
            words.Label("labelMsg", "I can see my house from here! The weathercock points up now.",
                Letters.Body with { Line = 27 }, -196, 38, 400, 81, TextAlign.Left)
                .Set<Label>(static label => (label.Fit, label.Pivot) = (TextFit.FollowHeight, Pivot.UpperLeft))
                .UprightAt(-268, 26, 530 / HighWords).UprightScale(HighWords).Front(4);
            words.Label("labelTag", "#threetwo", Letters.Press.In(s_tag), -196, -58, align: TextAlign.Left)
                .UprightBy(-72, -48, HighWords).Front(4);
            var wave = card.Group("duzurMenuIcon", 244, 14).UprightBy(0, 68);
            wave.Sprite("sprite", "DuzurIcon01_1", 0, 12).Front(4);
            wave.Group("boxCollider").Touch(90, 110, 3);
            wave.Label("label", "42", Letters.Name, 0, -36).Front(4);
        });
    }

    static TemplateMaker On(TemplateMaker t)
    {
        t.Object.SetLayerOfAll(AppUIManager.GetLayer(App.UI.Main));
        return t;
    }

    static TemplateMaker Message(TemplateMaker t, bool own)
    {
        var sheet = t.Add<StoryZoreItem>().Group("animator")
            .Moves(StoryMoves.Named(Templates.Moves.Fade, "ZoreMsg_"), "ZoreMsg_On");
        if (!own)
        {
            sheet.Picture("icon", 62, 62, -222, -36).Front();
            sheet.Label("nameLabel", "Nell", Letters.Press with { Size = 17 },
                StoryZoreItem.Icon - StoryZoreItem.Edge + 2, -11, align: TextAlign.Left);
        }
        sheet.Label("time", "19:31", Letters.Note, 0, 0, align: own ? TextAlign.Right : TextAlign.Left).Front();
        return sheet;
    }
}
