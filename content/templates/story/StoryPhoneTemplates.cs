/*
 * Registers the templates of two phone screens, one with messages and one with photos, and of the
 * items in their lists. Both screens go to the main UI layer and play states with the same prefix,
 * so the same state names serve for either. Messages come in four kinds, made of two methods and a
 * flag that says whose message it is. AddMessage builds what they have in common and returns the
 * inner group, to which the two methods add the rest. Photos are written by a method of their own,
 * which also gives the places for upright windows.
 */
using Quorel.Core;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Story.Phone;
using Quorel.Ui.Core;

namespace Quorel.Content.Templates.Story;

/// <summary>
/// The screens that people hold in a story: the Bottle, in which they write, and the Porthole with their photos.
/// </summary>
public sealed class StoryPhoneTemplates : ITemplates
{
    const string Folder = "Prefab/UI/StoryMain/StoryMain_", BottlePath = Folder + "Zore_Vorn";
    /// <summary>
    /// The phone's picture is slightly larger than this, and the clipped area for messages is
    /// smaller: 532 by 514.
    /// </summary>
    const float PhoneWidth = 552, PhoneHeight = 604;

    /// <summary>How much larger than the rest a photo and the words below it are in upright windows.</summary>
    const float UprightPhotoScale = 1.6f, UprightTextScale = 1.4f;

    /// <summary>A depth behind the text window, in which an actor may speak meanwhile.</summary>
    const int BehindDepth = -9;

    static readonly Colour s_hullColour = Colour.Parse("33507C"), s_seamColour = Colour.Parse("28406A"),
        s_hashtagColour = Colour.Parse("0F6F86");

    public void Write(TemplateBook templates)
    {
        templates.Add(BottlePath, WriteBottle);
        // Left is for other people's messages, right for one's own. "MsgR" gives a path that ends
        // in "Zore_Vorn_Item_MsgR". Each pass has its own isOwn, so each lambda keeps the right
        // value even if it runs later.
        foreach (var (kind, isOwn) in new[] { ("MsgL", false), ("MsgR", true) })
            templates.Add($"{BottlePath}_Item_{kind}", t => WriteTextMessage(t, isOwn));
        foreach (var (kind, isOwn) in new[] { ("ImgL", false), ("ImgR", true) })
            templates.Add($"{BottlePath}_Item_{kind}", t => WriteStampMessage(t, isOwn));

        templates.Add(Folder + "Duzur", WritePorthole);
        templates.Add(Folder + "Duzur_Item", WritePhoto);
    }

    /// <summary>
    /// Builds the shade, the phone and its scroll view in three depths: -9, -8 and -7. The phone
    /// has two nested groups with states, the outer one for coming and going, the inner one for
    /// left, middle and right, so that both can play without disturbing each other.
    /// </summary>
    static void WriteBottle(TemplateMaker t)
    {
        PutOnMainLayer(t).Add<StoryZoreMain>(main =>
        {
            main.m_offsetFromTop = 4;
            main.m_offsetFromBottom = 14;
        });
        // A shade dims the stage behind the phone. It plays the phone's states, too, but stays in the middle.
        t.Group("animatorCtrlFilter").Animate(StoryMoves.CreateSidewaysPlaces(leftX: 0, middleX: 0, rightX: 0))
            .Add<Panel>(static panel => panel.Depth = BehindDepth).Group("filter")
            .Sprite("Shade", "White", w: 6000, h: 6000, tint: Paint.Night.WithAlpha(0.22f));
        // Starts in "ZoreVorn_Off", so the phone is away until another state is played.
        var phoneLayer = t.Group("animator")
            .Animate(StoryMoves.AddPrefix(Templates.Moves.FromBottom, PhoneStatePrefix),
                firstState: PhoneStatePrefix + "Off")
            .Add<Panel>(static panel => panel.Depth = BehindDepth + 1);
        // With a width of 552 the phone spans -538 to 14 at the left, -406 to 146 in the middle
        // and -30 to 522 at the right.
        var phone = phoneLayer.Group("animatorLinkItem")
            .Animate(StoryMoves.CreateSidewaysPlaces(leftX: -262, middleX: -130, rightX: 246)).Group("linkItem");
        phone.Sprite("base", "Phone_Base", w: PhoneWidth + 16, h: PhoneHeight + 8);
        var head = phone.Group("head", 0, PhoneHeight / 2);
        head.Sprite("Sign", "Ic_Bottle", -226, -42, w: 52, h: 52).BringForward();
        head.Label("Title", "The Bottle", Letters.Title with { Size = 22, Effect = TextEffect.None },
            x: -190, y: -42, align: TextAlign.Left).BringForward();
        // The clipped group already has a Panel, so its depth is set here and none is added. It
        // must be above the phone's own depth, or the phone's picture would cover the messages.
        phone.ClippedGroup("scrollViewPanel", PhoneWidth - 20, PhoneHeight - 90, softness: 6)
            .Set<Panel>(static panel => panel.Depth = BehindDepth + 2).Group("scrollView").Add<StoryPhoneScroll>();
        // Switched off, so whatever is put under it isn't shown.
        t.Group("recycleField").Off();
    }

    /// <summary>
    /// The label takes its line height from StoryZoreItem, so text and item measure lines alike.
    /// Only one's own messages have a "readLabel", so code must not expect it in the others.
    /// </summary>
    static void WriteTextMessage(TemplateMaker t, bool isOwn)
    {
        var sheet = AddMessage(t, isOwn);
        sheet.Sprite("base", isOwn ? "Msg_R" : "Msg_L", w: 200, h: 60);
        sheet.Label("label", "Is it eight yet",
            Letters.Body with { LineHeight = StoryZoreItem.LineHeight }, align: TextAlign.Left)
            .BringForward();
        if (isOwn) sheet.Label("readLabel", "Read", Letters.Note, align: TextAlign.Right).BringForward();
    }

    static void WriteStampMessage(TemplateMaker t, bool isOwn)
    {
        var sheet = AddMessage(t, isOwn);
        const float stampSize = StoryZoreItem.StampSize, halfStamp = stampSize / 2;
        // Gives the middle of the stamp. One's own stamp ends at EdgeX on the right. Another
        // person's begins at IconWidth - EdgeX, to the right of the icon.
        float stampX = isOwn
            ? StoryZoreItem.EdgeX - halfStamp
            : StoryZoreItem.IconWidth - StoryZoreItem.EdgeX + halfStamp;
        // Heights count down from 0 at the top of the message. Another person's stamp begins lower
        // by NameHeight, to leave room for the name.
        float stampTop = isOwn ? 0 : -StoryZoreItem.NameHeight, stampY = stampTop - halfStamp;
        sheet.Sprite("Paper", "Row_0", stampX, stampY, stampSize, stampSize);
        sheet.Picture("stamp", stampSize - 20, stampSize - 20, stampX, stampY + 2).BringForward();
        // The time stands 14 beside the stamp, on the side towards the middle. AddMessage aligns
        // it right for one's own messages and left for others, so longer text grows away from the
        // stamp.
        float timeX = isOwn ? stampX - halfStamp - 14 : stampX + halfStamp + 14;
        sheet.FindChild("time").Object.Position = new(timeX, stampTop - stampSize + 18, 0);
    }

    /// <summary>The names of states in which a phone comes and goes begin so, whichever app it shows.</summary>
    const string PhoneStatePrefix = "ZoreVorn_";

    static void WritePorthole(TemplateMaker t)
    {
        // Only the fade acts on the whole wall. The sideways places belong to a group further in,
        // so the photos move while hull and seams stay.
        var wall = PutOnMainLayer(t).Add<StoryDuzurMain>().Group("animator")
            .Animate(StoryMoves.AddPrefix(Templates.Moves.Fade, PhoneStatePrefix), firstState: PhoneStatePrefix + "Off")
            .Group("wall");
        wall.Sprite("Hull", "White", w: 6000, h: 6000, tint: s_hullColour);
        // Five seams, from Seam1 at y = -280 to Seam5 at 424, in steps of 176.
        for (int i = -2; i <= 2; i++)
            wall.Sprite($"Seam{i + 3}", "White", 0, 72 + i * 176, w: 6000, h: 5, s_seamColour).BringForward();
        StoryTemplates.AddGrowingGroup(wall, uprightScale: 1.75f)
            .Group("animatorLinkItem").Animate(StoryMoves.CreateSidewaysPlaces(leftX: -160, middleX: 0, rightX: 160))
            .Group("scrollView").Add<StoryPhoneScroll>();
    }

    static void WritePhoto(TemplateMaker t)
    {
        // The item starts visible, unlike its screen, and its states have a prefix of their own.
        var sheet = t.Add<StoryDuzurItem>().Group("animator")
            .Animate(StoryMoves.AddPrefix(Templates.Moves.Fade, "DuzurItem_"), firstState: "DuzurItem_On");
        // Within the item the order is photo 1, ring 2, paper 3, and 4 for what lies on the paper.
        // So the ring covers the edge of the photo.
        var window = sheet.Group("Window", 0, 80).UprightBy(0, 90, UprightPhotoScale);
        window.Group("duzurImg").Picture("texture", w: 262, h: 262, y: 4).BringForward(1);
        window.Sprite("Ring", "Porthole_Ring").BringForward(2);
        // In upright windows the words have the card's whole width, below the writer.
        var card = sheet.Group("card", 0, -186).UprightBy(0, -52);
        card.Sprite("Paper", "Row_0", w: 588, h: 164).UprightSize(0, 272).BringForward(3);
        var postingPerson = card.Group("duzurChara").UprightBy(0, 48);
        postingPerson.Picture("texture", w: 64, h: 64, x: -244, y: 40).BringForward(4);
        postingPerson.Label("label", "Farah", Letters.Name, -196, 54, align: TextAlign.Left)
            .UprightBy(0, -14, UprightTextScale).BringForward(4);
        var message = card.Group("duzurMsg");
        // The height of 81 holds three lines of 27. In upright windows the label is enlarged 1.4
        // times, so its width is divided by the same factor: about 379, which looks 530 wide.
        message.Label("labelMsg", "I can see my house from here! The weathercock points up now.",
            Letters.Body with { LineHeight = 27 }, -196, 38, w: 400, h: 81, TextAlign.Left)
            .Set<Label>(static label =>
            {
                label.Fit = TextFit.FollowHeight;
                // With the height following the text, the upper left corner must stay fixed, so
                // that further lines are added below and the first line keeps its place.
                label.Pivot = Pivot.UpperLeft;
            })
            .UprightAt(-268, 26, w: 530 / UprightTextScale).UprightScale(UprightTextScale).BringForward(4);
        message.Label("labelTag", "#threetwo", Letters.BodyBold.WithColour(s_hashtagColour), -196, -58,
            align: TextAlign.Left)
            .UprightBy(-72, -48, UprightTextScale).BringForward(4);
        var waveButton = card.Group("duzurMenuIcon", 244, 14).UprightBy(0, 68);
        waveButton.Sprite("sprite", "DuzurIcon01_1", 0, 12).BringForward(4);
        waveButton.Group("boxCollider").AddTouchArea(w: 90, h: 110, depth: 3);
        waveButton.Label("label", "42", Letters.Name, 0, -36).BringForward(4);
    }

    static TemplateMaker PutOnMainLayer(TemplateMaker t)
    {
        t.Object.SetLayerOfAll(AppUIManager.GetLayer(App.UI.Main));
        return t;
    }

    /// <summary>
    /// Returns the group that fades, not the root, so that what callers add comes and goes with the
    /// message.
    /// </summary>
    static TemplateMaker AddMessage(TemplateMaker t, bool isOwn)
    {
        var sheet = t.Add<StoryZoreItem>().Group("animator")
            .Animate(StoryMoves.AddPrefix(Templates.Moves.Fade, "ZoreMsg_"), firstState: "ZoreMsg_On");
        // One's own messages have neither icon nor name. Code that fills them in must allow for
        // this.
        if (!isOwn)
        {
            sheet.Picture("icon", w: 62, h: 62, x: -222, y: -36).BringForward();
            sheet.Label("nameLabel", "Nell", Letters.BodyBold with { Size = 17 },
                StoryZoreItem.IconWidth - StoryZoreItem.EdgeX + 2, -11, align: TextAlign.Left);
        }
        sheet.Label("time", "19:31", Letters.Note, align: isOwn ? TextAlign.Right : TextAlign.Left)
            .BringForward();
        return sheet;
    }
}
