/*
 * Builds the templates of the friend screens: the page with tabs, list and footer, the row and the
 * title cell that fill lists, and the dialogs for a profile and for searching. Write ties each
 * path to a function, which first adds the script class that owns the path and then lays out the
 * parts. Parts are placed for wide windows, and calls such as UprightAt (a new place) and
 * UprightBy (a shift) adapt them to upright ones. Cell sizes of the lists have to agree with the
 * sizes that the row and title templates give themselves.
 */
using System.Numerics;
using Quorel.Content.Templates.Cards;
using Quorel.Content.Templates.Chrome;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Friend;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringFriend.ID;

namespace Quorel.Content.Templates.Friend;

/// <summary>The lists of friends, and the page of one friend.</summary>
public sealed class FriendTemplates : ITemplates
{
    /// <summary>
    /// The page's list and the row template both take their sizes from here, so that cells and rows
    /// stay equal. The row's picture is 6 narrower and 8 lower, 1036 by 96, which leaves a gap
    /// between rows.
    /// </summary>
    const float RowWidth = 1042, RowHeight = 104, UprightRowHeight = 190;

    /// <summary>
    /// Posies that rise from the button that has sent the flowers. Their plate hides the button's word before their own
    /// words come, and until those have gone.
    /// </summary>
    static readonly StateSet s_posiesStates = new("Posies", "Off",
    [
        Clip("InOut", 1.6f,
            Fade(Self, At(0, Hidden), At(0.1f, Shown), At(1.4f, Shown), At(1.6f, Hidden)),
            ShowOnPlate("Posy"),
            ShowOnPlate("LabelPoint"),
            ChangeBy(Self, "Position",
                At(0, new(0, -26)), At(0.4f, 0, Ease.Swing), At(1.2f, 0), At(1.6f, new(0, 10), Ease.In))),
        Clip("Off", duration: 0, Hide()),
    ]);

    /// <summary>
    /// These times are tied to the plate's own fade, which is solid from 0.1 to 1.4. A part starts
    /// to appear at 0.1 and is gone at 1.4, so it is not seen while the plate is half clear. If the
    /// plate's times change, these have to follow.
    /// </summary>
    static ClipTrack ShowOnPlate(string part) => Fade(part,
        At(0, Hidden), At(0.1f, Hidden), At(0.2f, Shown), At(1.25f, Shown), At(1.4f, Hidden));

    public void Write(TemplateBook templates)
    {
        templates.Add(FriendMain.Path, WritePage);
        templates.Add(FriendScrollItem.Path, WriteRow);
        AddInputDialog(templates);
        templates.Add(FriendDialogInfo.Path, WriteProfile);
        templates.Add(FriendDegreeItem.Path, WriteTitle);
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<FriendMain>().GrowLikeGuidedPage(roomAbove: 52);
        var topBar = t.Edge(UIAnchor.Side.Top, 0, -102).Group("Top").Add<CommonAnimatorObject>().Animate(Moves.FromTop);
        var tabs = topBar.TabStrip<CommonTab>("Tab", -472, 0, w: 144, "Friends", "Sent", "Received", "Search")
            .UprightAt(-216, 0);
        // The order has to match the names given to the tab strip, since Tab1 takes the first
        // word, Tab2 the second and so on.
        Words[] tabWords = [Words.Fr_TabR_List, Words.Fr_TabR_Applying, Words.Fr_TabR_Waiting, Words.Fr_TabR_Search];
        for (int i = 0; i < tabWords.Length; i++) tabs.FindChild($"Tab{i + 1}").Says(tabWords[i]);
        topBar.Label("Count", "Friends 12/30",
            Letters.BodyBold.WithColour(Paint.PaperWhite).Outlined(Paint.Night), 284, 2, align: TextAlign.Right)
            .UprightAt(30, 56);
        topBar.SortButtons("Sort", "Last Seen", 400, 2, w: 180).UprightAt(170, 56);
        // The empty text below gets the same top and bottom, so that it keeps to the sheet's
        // space; change both together.
        var sheet = t.Sheet("Sheet", w: 1088, x: 0, top: 126, bottom: 178, endsBelowLastRow: true);
        sheet.FindChild("Paper").UprightSize(GuidedPages.PaperWidth);
        sheet.List("List", w: RowWidth, h: 330, cellWidth: RowWidth, cellHeight: RowHeight, x: -8, y: 12)
            .StretchToFooter(top: 136, bottom: 190).GuidedRows(UprightRowHeight).Add<CommonCamScrollView>();
        sheet.AddEmptyText(0, top: 126, bottom: 178);
        var footer = t.Edge(UIAnchor.Side.Bottom, 0, 142).Group("Foot").Add<CommonAnimatorObject>()
            .Animate(Moves.FromBottom);
        // The hint only belongs to the wide layout. Upright windows get a higher plate without
        // words, while the two buttons hang on the footer itself and serve both layouts.
        var hint = footer.WideOnly("Broad").Group("Words");
        hint.Sprite("Plate", "Plate_Night", -234, 0, w: 620, h: 50);
        hint.Sprite("Posy", "Cn_Posy", -518, 1);
        hint.Label("Hint", "Flowers are good once a day. Friends are good at any time.",
            Letters.Secondary.WithColour(Paint.Paper), -486, 1, w: 550, h: 28, TextAlign.Left);
        footer.UprightOnly("Narrow").Sprite("Plate", "Plate_Night", 0, 0, GuidedPages.PaperWidth, h: 84);
        footer.Ticket("Btn1", "Decline All", TicketLook.Negative, 182, 0, isSmall: true, w: 180).UprightAt(-190, 0);
        footer.Ticket("Btn2", "Flowers for All", TicketLook.Positive, 414, 0).UprightAt(150, 0);
    }

    static void WriteRow(TemplateMaker t)
    {
        t.Add<FriendScrollItem>().ListItem(RowWidth, RowHeight);
        var row = t.Sprite("Row", "Row_0", 0, 0, w: RowWidth - 6, h: RowHeight - 8).AddTouchArea().SendBack(10);
        t.SizeLikeGuidedRow(row, UprightRowHeight);
        AddPlayerSummary(row.Group("Who"), -466, iconScale: 0.66f, textX: -414, textY: 8);
        row.Picture("Title1", w: 148, h: 40, x: -168, y: 20).UprightAt(64, 60);
        row.Picture("Title2", w: 148, h: 40, x: -14, y: 20).UprightAt(218, 60);
        row.Label("Profile", "Salt Steps. We have goats.",
            Letters.Note.WithColour(Paint.Ink), -240, -20, w: 300, h: 22, TextAlign.Left).UprightAt(-10, 18, w: 300);
        row.Ticket("Detail", "Details", TicketLook.Negative, 148, 1, isSmall: true, w: 112).UprightAt(-104, -50)
            .Says(FixedStringAppStringCmn.ID.Confirm);
        // Ends the friendship.
        row.RoundButton("End", "Sg_Close", RoundLook.Paper, 280, 1, size: 46).UprightAt(32, -50)
            .SetSound(CommonButton.Type.Negative);
        // This button and End share one place in upright windows and overlap at 276 and 280 in
        // wide ones, so a row has room for only one of them at a time.
        row.Ticket("First", "Decline", TicketLook.Negative, 276, 1, isSmall: true, w: 112).UprightAt(32, -50)
            .Says(Words.Denial).SetSound(CommonButton.Type.Negative);
        row.Ticket("Second", "Flowers", TicketLook.Negative, 424, 1, isSmall: true, w: 162).UprightAt(198, -50);
        row.Badge("New", BadgeOf.New, -284, -17).UprightAt(-254, 74).BringForward(40);
        // The group carries the upright shift because the clip moves the sprite itself. The shift
        // of -226, -50 brings the plate from 424, 0 to 198, -50, which is exactly the upright
        // place of the Flowers button that it covers.
        var posies = row.Group("Sent").UprightAt(-226, -50).Sprite("AnimePoint", "Row_1", 424, 0, w: 176, h: 58)
            .BringForward(50).Animate(s_posiesStates);
        posies.Sprite("Posy", "Cn_Posy", -60, 1, w: 30, h: 30).BringForward(51);
        posies.Label("LabelPoint", "+60 posies", Letters.BodyBold, 14, 1, w: 116, h: 28).BringForward(52);
    }

    /// <summary>
    /// The three pages lie in the same room, one for each tab. Page2 and Page3 start switched off,
    /// which agrees with the first tab being the only one made with true.
    /// </summary>
    static void WriteProfile(TemplateMaker t)
    {
        t.Add<FriendDialogInfo>().Add<UprightContent>(static content => content.DialogSize = new(640, 900));
        Words[] tabs = [Words.Fr_Tab_Profile, Words.Fr_Tab_Guests, Words.Fr_Tab_Titles];
        for (int i = 0; i < tabs.Length; i++)
            t.DialogTab($"Tab{i + 1}", "Profile", i == 0, -396 + i * 158, 184, w: 152).Says(tabs[i])
                .UprightBy(238, 190);
        t.Sprite("Line", "White", 0, 160, w: 952, h: 4, Paint.Lamp).UprightBy(0, 190, scale: 0.62f);

        var profile = t.Group("Page1");
        var leader = DeckCard.Add(profile.GrowUpright(1.14f, x: 438, y: 164), "Leader", -384, 14);
        leader.Object.Scale = new(1.22f);
        leader.AddTouchArea(w: 162, h: 216).Object.Name = "LeaderTouch";
        for (int cardIndex = 0; cardIndex < 5; cardIndex++)
        {
            // UprightBy takes a shift, so the wide x is subtracted again. Wide cards stand at
            // -228, -152, -76, 0 and 76; upright ones land on (cardIndex - 2) * 114, from -228 to
            // 228 around the middle. The last card, for example, moves by 228 - 76 = 152.
            float x = -228 + cardIndex * 76;
            var cardPlace = profile.Group($"Line{cardIndex + 1}", x, -92)
                .UprightBy((cardIndex - 2) * 114 - x, -138, scale: 1.6f);
            AddCardIcon(cardPlace, scale: 0.56f).Add<AppSceneFriend.CardIcon>();
        }
        profile.Label("Rank", "Rank 41", Letters.Name, -264, 126, align: TextAlign.Left).UprightAt(-284, -6);
        profile.Label("Seen", "Last seen 3 min ago", Letters.Secondary, -130, 125, align: TextAlign.Left)
            .Says(Words.Fr_InfoSet01).UprightAt(-150, -7);
        profile.Label("Number", "Player number 703703701", Letters.Secondary, 476, 125, align: TextAlign.Right)
            .UprightAt(288, -7);
        profile.Picture("Title1", w: 200, h: 54, x: -164, y: 80).UprightAt(-184, -52);
        profile.Picture("Title2", w: 200, h: 54, x: 46, y: 80).UprightAt(26, -52);
        // The inset frames the text that follows: it runs from -264 to 476 and the text from -244
        // to 456, a margin of 20. In upright windows the widths of 576 and 528 leave 24 on both
        // sides.
        profile.Sprite("Words", "Inset", 106, 4, w: 740, h: 72).UprightAt(0, -126, w: 576);
        profile.Label("Profile", "Salt Steps. We have goats. One of them runs the lights.", Letters.Body, -244, 4,
            w: 700, h: 62, TextAlign.Left).UprightAt(-264, -126, w: 528);

        var guests = t.Group("Page2").Off();
        for (int guestIndex = 0; guestIndex < 3; guestIndex++)
        {
            // Both layouts leave gaps of 12: wide places are 306 across in steps of 318, upright
            // ones 206 high in steps of 218, at 226, 8 and -210.
            var guest = guests.Sprite($"Place{guestIndex + 1}", "Inset", (guestIndex - 1) * 318, 18, w: 306, h: 248)
                .SendBack(10).UprightAt(0, 226 - guestIndex * 218, w: 576, h: 206);
            AddCardIcon(guest.Group($"Guest{guestIndex + 1}", -86, 56).UprightBy(-102, -28, scale: 1.12f), scale: 0.92f)
                .Add<AppSceneFriend.CardIcon>();
            guest.Label($"GuestName{guestIndex + 1}", "Farah", Letters.BodyBold, -22, 74, w: 164, h: 52, TextAlign.Left)
                .UprightAt(-82, 72, w: 350);
            guest.Label($"GuestSkill{guestIndex + 1}", "Updraught 5", Letters.Secondary, -22, 26, w: 164, h: 44,
                TextAlign.Left)
                .UprightAt(-82, 42, w: 350);
            guest.Label($"GuestCard{guestIndex + 1}", "“Whispered Line”", Letters.Note, 0, -36, w: 276)
                .UprightAt(-188, -70, w: 184);
            guest.CardValues($"GuestParam{guestIndex + 1}", -82, -10).UprightBy(16, 18).Add<CommonCardParamObject>();
            guest.Label($"GuestEffect{guestIndex + 1}", "All talents rise.",
                Letters.Note, -138, -84, w: 276, h: 70, TextAlign.Left).UprightAt(-82, -46, w: 350);
        }

        // Four cells of 238 fill the width of 952 exactly, so a wider cell needs a wider list or
        // fewer per line. In upright windows two cells take 476 of the dialog's 640.
        t.Group("Page3").Off()
            .List("Titles", w: 952, h: 264, cellWidth: 238, cellHeight: 72, perLine: 4, x: 0, y: 16, isInDialog: true)
            .UprightBy(0, -30).SetUprightGrid(perLine: 2, height: 600).Add<CommonCamScrollView>();
    }

    static void WriteTitle(TemplateMaker t)
    {
        t.Add<FriendDegreeItem>().ListItem(w: 238, h: 72);
        t.Picture("Img", w: 226, h: 61).AddTouchArea();
    }

    /// <summary>Adds a small card, with name, rank and the last visit beside it.</summary>
    static void AddPlayerSummary(TemplateMaker t, float x, float iconScale, float textX, float textY)
    {
        var card = t.Group("Card");
        AddCardIcon(card.Group("Place", x, 1).UprightBy(228, 0, scale: 1.3f), iconScale).Object.Name = "Place";
        card.Label("Name", "Maud Perrin", Letters.BodyBold, textX, textY + 12, w: 168, align: TextAlign.Left)
            .UprightBy(236, 32);
        card.Label("Rank", "Rank 41", Letters.Note, textX, textY - 14, align: TextAlign.Left).UprightBy(236, 30);
        card.Label("Time", "3 min ago", Letters.Note, textX, textY - 34, align: TextAlign.Left).UprightBy(236, 28);
        card.Add<AppSceneFriend.CardInfo>();
    }

    /// <summary>
    /// Returns the place and not the new LinkIcon, so scripts and names that callers add land on
    /// the place. The scale is set on the link alone and multiplies with that of the place: an
    /// upright row shows 0.66 * 1.3 = 0.858.
    /// </summary>
    static TemplateMaker AddCardIcon(TemplateMaker place, float scale)
    {
        place.Group("LinkIcon").Object.Scale = new(scale);
        return place;
    }

    static void AddInputDialog(TemplateBook templates)
    {
        templates.Add(FriendDialogInput.Path, WriteSearch);
    }

    static void WriteSearch(TemplateMaker t)
    {
        t.Add<FriendDialogInput>();
        t.Label("Hint", "", Letters.Note, 0, 84, w: 440, h: 24).Says(Words.Fr_DialogText02);
        // The whole field takes the touch, and the label and the pen are its children. The pen is
        // centred near the corner at 180, 31 and sticks out by 9 to the side and 11 at the top.
        var field = t.Sprite("ButtonId", "Inset", 0, 24, w: 360, h: 62).AddTouchArea();
        field.Label("LabelId", "700000000", Letters.Name);
        field.Sprite("Pen", "Icon_Edit", 172, 24, w: 34, h: 36);
    }
}
