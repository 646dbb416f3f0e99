/*
 * Builds the templates with which a show is cast: the page, a unit with five places for cards, a
 * guest's row, and the dialogs for guests and supporters. WritePage sets up the animated parts and
 * leaves their contents to AddGuests, AddPoster, AddUnits and AddPrice, while AddGuests also fills
 * the guests' dialog. Positions are first given for wide windows, and the calls with Upright in
 * their names then give those for upright windows. Several numbers depend on each other across
 * methods, above all RoomForSkill, so both layouts need a look after a change.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Casting;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringDigestUnitSel.ID;

namespace Quorel.Content.Templates.Departures;

/// <summary>The page that casts a show: tickets with possible guests, the poster, the units and the price.</summary>
public sealed class CastingTemplates : ITemplates
{
    /// <summary>The height of the whole page in upright windows.</summary>
    const float ColumnHeight = 1170;
    const float UprightPosterScale = 1.31f;

    /// <summary>How much higher the units are in upright windows, where skills take two lines.</summary>
    const float RoomForSkill = 52;
    /// <summary>
    /// The size of a cell in the list of guests. WriteGuest gives it to the row and AddGuests to
    /// the list, so the two must agree, or rows overlap or stand apart.
    /// </summary>
    const float GuestWidth = 484, GuestHeight = 114;

    /// <summary>The distance from one card of a unit to the next.</summary>
    const float CardStep = 124;
    static readonly Colour s_friend = Paint.Good;

    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneDigest.PagePath, WritePage);
        templates.Add(AppSceneDigest.UnitPath, WriteUnit);
        templates.Add(AppSceneDigest.GuestsPath, t => AddGuests(t, height: 316, isInDialog: true));
        templates.Add(AppSceneDigest.GuestPath, WriteGuest);
        templates.Add(AppSceneDigest.SupportPath, WriteSupport);
    }

    /// <summary>
    /// The poster, the units and the price each have an outer group that AddPart places and an
    /// inner one that is animated, so that the movement doesn't touch the placing. All animated
    /// groups begin in the state "Off".
    /// </summary>
    void WritePage(TemplateMaker t)
    {
        t.Add<DigestUnitSelMain>();
        t.Sprite("Dusk", "White", 0, 0, w: 2400, h: 3000, Paint.Night.WithAlpha(0.6f));
        // The guests have no outer part. GrowLikeGuidedPage adds a GuidedColumn to their group
        // instead, with a width of 540 and the usual height of 820.
        var guests = t.Group("CtrlGuestSelect").Animate(Moves.Fade, firstState: "Off")
            .GrowLikeGuidedPage(roomAbove: 10, width: 540);
        AddGuests(guests, height: 400, isInDialog: false);
        // The two offsets cancel each other out under the upright scale: −398 grows to about −521,
        // and 398 × 1.31 brings it back to 0, the middle of the column. The parts below do the
        // same with −160 and 160 at a scale of 1.
        AddPoster(AddPart("InfoPart", 398 * UprightPosterScale, 255, scale: UprightPosterScale)
            .Group("CtrlInfo", -398, 10).Animate(Moves.FromLeft, firstState: "Off").Add<Panel>());
        // AddUnits lets its board grow downwards by RoomForSkill, so the part is raised by as
        // much. The board's lower edge thus stays at −353 + 96 − 148 = −405, just above the price,
        // whose paper ends at −361 − 138 + 78 = −421.
        AddUnits(AddPart("UnitPart", -160, RoomForSkill - 353).Group("CtrlUnit", 160, 96)
            .Animate(Moves.FromRight, firstState: "Off").Add<Panel>());
        AddPrice(AddPart("PricePart", -160, -361).Group("CtrlBtnSet", 160, -138)
            .Animate(Moves.FromBottom, firstState: "Off").Add<Panel>());

        TemplateMaker AddPart(string name, float x, float y, float scale = 1) =>
            DeparturesTemplates.AddPart(t, name, x, y, ColumnHeight, scale);
    }

    /// <summary>
    /// Adds only empty places, named LinkIcon1 to LinkIcon5 from left to right. The lead's is
    /// LinkIcon3.
    /// </summary>
    static void WriteUnit(TemplateMaker t)
    {
        t.Add<DigestUnitSelUnitItemMain>();
        const int leadIndex = 2;
        for (int cardIndex = 0; cardIndex < 5; cardIndex++)
        {
            // The lead's card is larger, and the other cards make room.
            bool isLead = cardIndex == leadIndex;
            const float roomForLead = 7;
            int stepsFromLead = cardIndex - leadIndex;
            // The sign pushes the cards on both sides 7 units away from the lead and leaves the
            // lead at 0. The places stand at −255, −131, 0, 131 and 255.
            float x = stepsFromLead * CardStep + Math.Sign(stepsFromLead) * roomForLead;
            var place = t.Group($"LinkIcon{cardIndex + 1}", x, isLead ? 4 : 0).BringForward(24);
            if (isLead) place.Object.Scale = new(1.1f, 1.1f, 1);
        }
    }

    static void WriteGuest(TemplateMaker t)
    {
        // The widget must come first, because the item below looks it up on the same object.
        t.Add<Widget>(cell => (cell.Width, cell.Height) = (GuestWidth, GuestHeight))
            .Add<UIDialogGuestItem>(item =>
            {
                item.widget = t.Object.Get<Widget>();
                item.m_plainNumberColour = Paint.Ink;
                item.m_raisedNumberColour = Paint.Good;
                item.m_receivedPosiesColour = Paint.InkSoft;
            });
        // The guest's card is added later, and lies in front of the ticket.
        AddGuest(t.Sprite("Ticket", "Plate01", 0, 0, w: GuestWidth - 16, h: GuestHeight - 10).AddTouchArea()
            .Add<RowPressMotion>().SendBack(10));
    }

    static void WriteSupport(TemplateMaker t)
    {
        t.Add<DialogContLSupportMemberMain>().UprightWindow(height: 680);
        t.Label("Text", "Up to ten more push from behind the curtain.", Letters.Body, 0, 182, w: 700, h: 64)
            .UprightAt(0, 246, w: 568).Says(Words.Dg_Dialog_Text01);
        for (int iconIndex = 0; iconIndex < 10; iconIndex++)
        {
            int column = iconIndex % 5, uprightColumn = iconIndex % 4, uprightLine = iconIndex / 4;
            t.Group($"LinkIconList{iconIndex + 1}", (column - 2) * 136, iconIndex < 5 ? 70 : -66)
                .UprightAt((uprightColumn - 1.5f) * 138, 132 - uprightLine * 138);
        }
    }

    /// <summary>
    /// Fills both the dialog and the page's own list, which differ in colours, places and the way
    /// the list grows. The dialog has paper behind it and uses ink, while the page has the dusk and
    /// uses white letters.
    /// </summary>
    static void AddGuests(TemplateMaker t, float height, bool isInDialog)
    {
        t.Add<DigestUnitSelCtrlGuestSelect>();
        if (isInDialog) t.UprightWindow();
        const float leftX = -470;
        float topY = isInDialog ? 190 : 218;
        // On the page the hint and the button keep to the window's upper edge, 320 − 218 = 102
        // units below it. In the dialog they belong to the dialog itself.
        var header = isInDialog ? t : t.Edge(UIAnchor.Side.Top, 0, -320);
        var hint = header.Label("Hint", "Keepers are players like you. Each lends you an actor.",
            Letters.Body.WithColour(isInDialog ? Paint.Ink : Paint.PaperWhite), leftX, topY,
            w: isInDialog ? 0 : 700, align: TextAlign.Left);
        // In upright dialogs the hint has a line of its own above the button. On upright pages
        // both share a line, so the hint is narrowed to 290 and wraps.
        if (isInDialog) hint.UprightAt(-280, 416);
        else hint.UprightAt(-234, topY, w: 290, h: 64);
        header.Ticket("BtnUpdate", "Again", TicketLook.Negative, -leftX - 88, topY, isSmall: true)
            .UprightAt(isInDialog ? 200 : 154, isInDialog ? 368 : topY).Add<DigestUnitSelCtrlUpdateBtn>()
            .Says(Words.Dg_Again);
        // Two cells of 484 make the list 968 wide. On the page, GridFit is told to put one guest
        // on a line.
        var list = t.List("List", w: 2 * GuestWidth, h: height, cellWidth: GuestWidth, cellHeight: GuestHeight,
            perLine: 2, x: 0, y: isInDialog ? -4 : 0, isInDialog);
        if (isInDialog) list.UprightList(top: 332, bottom: -388, rowHeight: GuestHeight);
        else list.StretchToFooter(top: 132).Add<GridFit>(static fit => fit.m_perLine = 1);
        t.Label("Blank", "Nobody is in town tonight.",
            Letters.Question.WithColour(isInDialog ? Paint.Ink : Paint.PaperWhite))
            .Says(Words.Dg_NoGuests);
    }

    static void AddGuest(TemplateMaker t)
    {
        t.Group("LinkIcon", -190, 1).BringForward(2).Object.Scale = new(0.74f, 0.74f, 1);
        // The guest's name and talents are at the left, and the titles that the guest wears at the right.
        t.Label("Name", "Odile", Letters.BodyBold, -138, 32, w: 156, align: TextAlign.Left).BringForward(2);
        t.Label("Skill", "On the Record, Lv 10", Letters.Secondary, -138, 4, w: 156, align: TextAlign.Left)
            .BringForward(2);
        t.Sprite("Attr", "Icon_Type01", -126, -32, w: 26, h: 27).BringForward(2);
        t.Label("Value", "927", Letters.BodyBold, -106, -32, align: TextAlign.Left).BringForward(2);
        t.Label("Total", "Total 2,311", Letters.Secondary, -38, -32, align: TextAlign.Left).BringForward(2);
        t.Picture("Title1", w: 134, h: 36, x: 104, y: 32).BringForward(2);
        t.Picture("Title2", w: 134, h: 36, x: 104, y: -1).BringForward(2);
        t.Sprite("Kind", "Ic_Friend", 200, -35, w: 24, h: 24).BringForward(3);
        // Posy and Camp stand at the same place, so showing both would lay one over the other.
        var posy = t.Group("Posy", 200, 8);
        posy.Sprite("Flowers", "Cn_Posy", 0, 18, w: 36, h: 36).BringForward(2);
        posy.Label("Posies", "+10", Letters.BodyBold.WithColour(s_friend), 0, -17).BringForward(2);
        var camp = t.Group("Camp", 200, 8);
        camp.Sprite("Card", "Ic_Member", 0, 18, w: 44, h: 44).BringForward(2);
        camp.Label("CampInfo", "20%", Letters.BodyBold, 0, -22).BringForward(2);
    }

    static void AddPoster(TemplateMaker t)
    {
        t.Add<DigestUnitSelCtrlInfo>();
        t.Board("Paper", w: 300, h: 468);
        // The window cuts off what reaches beyond it. The figure is 500 high with its middle at
        // −96, so its upper edge is at 154, beyond the window's 139, and most of its lower half is
        // hidden.
        var window = t.ClippedGroup("Window", w: 284, h: 278, x: 0, y: 87);
        window.Sprite("Back", "White", 0, 0, w: 284, h: 278, Colour.Parse("5D51A0")).BringForward(1);
        window.Sprite("Moon", "Spot", 0, 30, w: 240, h: 240, Paint.LampPale.WithAlpha(0.6f)).BringForward(1);
        const float figureScale = 0.5f;
        window.Picture("Figure", w: 800 * figureScale, h: 1000 * figureScale, x: 0, y: -96).Add<DigestUnitSelCtrlChr>()
            .BringForward(2);
        // The front layer is a child of the poster and not of the window, so its parts aren't cut
        // off. The class icon needs this, as it reaches up to 234 and the window ends at 226.
        var frontLayer = t.Group("Front").Add<Panel>();
        frontLayer.Sprite("ClassIcon", "Icon_Class01", -112, 208, w: 48, h: 52).BringForward(12);
        frontLayer.Sprite("Attr", "Icon_Type01", 110, 204, w: 44, h: 45).BringForward(12);
        frontLayer.Label("Title", "The Play Without a Last Page", Letters.Name, 0, -90, w: 272, h: 62).BringForward(12);
        frontLayer.Label("Level", "Show, Lv 44", Letters.Secondary, -126, -144, align: TextAlign.Left).BringForward(12);
        frontLayer.Label("SecondLine", "", Letters.Secondary, 0, -171, w: 264).BringForward(12);
        // The gauge lies at the height of SecondLine, so only one of them can be read at a time.
        // The group allows percent and gauge to be switched together.
        var progress = frontLayer.Group("Progress");
        progress.Label("Percent", "21%", Letters.BodyBold, 126, -144, align: TextAlign.Right).BringForward(12);
        var gauge = progress.Gauge("Back", GaugeOf.Exp, w: 252, filledShare: 0.2f, x: 0, y: -170).BringForward(12);
        // The gauge must bring a child named "Fill", or this line throws.
        gauge.Object.FindChild("Fill")!.Name = "Gauge";
        frontLayer.Label("Goal", "15,134 to go", Letters.BodyBold.WithColour(Paint.Curtain), 0, -200).BringForward(12);
        // The clock ends at −48. The time is centred at 13 and at most 116 wide, so it starts at
        // −45 or later and never covers the clock.
        var timePlate = frontLayer.Sprite("TimeLeft", "Plate_Night", 50, -34, w: 160, h: 38).BringForward(13);
        timePlate.Sprite("Clock", "Cn_Clock", -62, 0, w: 28, h: 28);
        // The label also has room for more than a day.
        timePlate.Label("Time", "26:03:04", Letters.BodyBold.WithColour(Paint.PaperWhite), 13, 0)
            .MaxWidth(116);
        // Fits between the two icons: it reaches from −80 to 80, and they begin at −88 and 88.
        frontLayer.Sprite("Extra", "Name_Plate", 0, 206, w: 160, h: 38, Paint.Curtain).BringForward(13)
            .Label("Emergency", "Extra show", Letters.BodyBold.WithColour(Paint.PaperWhite), 0, 1);
    }

    static void AddUnits(TemplateMaker t)
    {
        t.Add<DigestUnitSelCtrlUnit>();
        // In upright windows the board is 52 higher and its middle 26 lower, so the upper edge
        // stays at 148 and only the lower one moves down.
        t.Board("Night", w: 772, h: 296, isDark: true).UprightAt(0, -RoomForSkill / 2, w: 0, h: 296 + RoomForSkill);
        var castRing = t.Group("Units").Add<CarouselFrame>(frame => frame.m_unlitDotColour = Paint.NightPale);
        // The area for swiping lies outside the clipped window and at depth 0, behind the cards
        // and the arrows.
        castRing.Group("RingArea", -60, 10).AddTouchArea(w: 640, h: 150, depth: 0);
        castRing.ClippedGroup("Window", w: 636, h: 176, x: -62, y: 14).Group("Ring").Add<Carousel>().BringForward(4);
        castRing.Group("Marks", 280, 122).Sprite("PageMark", "Dot_1").BringForward(6);
        castRing.Sprite("ArrowL", "Arrow_L", -352, 122, w: 34, h: 44).BringForward(6).AddTouchArea(w: 60, h: 56);
        castRing.Sprite("ArrowR", "Arrow_R", -96, 122, w: 34, h: 44).BringForward(6).AddTouchArea(w: 60, h: 56);
        // The unit's name is centred between the arrows, as −224 is the middle of −352 and −96.
        t.Label("Name", "Eight O'Clock", Letters.BodyBold.WithColour(Paint.PaperWhite), -224, 122).BringForward(4);
        t.Sprite("LineBeforeGuest", "White", 262, 14, w: 2, h: 116, Paint.NightPale.WithAlpha(0.5f)).BringForward(4);
        t.Group("GuestPlace", 322, 14).BringForward(24);
        AddSkill(t, "Lead", -190, -84, "Ribbon_Lead");
        AddSkill(t, "Guest", 190, -84, "Ribbon_Guest");
        AddSkill(t, "Link", -190, -122, "Ribbon_Link");
        AddSkill(t, "Support", 190, -122, "Ribbon_Support");
        // These areas aren't children of the skills' plates, so they must be moved along with
        // them: −122 − 39 = −161, the height that AddSkill gives the lower line in upright
        // windows.
        t.Group("BtnLink", -190, -122).UprightBy(0, -39).AddTouchArea(w: 372, h: 40); // shows the link skill
        t.Group("BtnSupport", 190, -122).UprightBy(0, -39).AddTouchArea(w: 372, h: 40); // shows the support skill
    }

    /// <summary>
    /// In upright windows a plate grows from 34 to 60, which is 26 more. Two lines of plates
    /// together need the 52 units of RoomForSkill.
    /// </summary>
    static void AddSkill(TemplateMaker t, string name, float x, float y, string ribbon)
    {
        // The line is told from its height, so the upper one must be passed a y above −100 and the
        // lower one a y below it. The upper plates keep their upper edge at −67 in both layouts,
        // and 4 units remain between the lines.
        bool isUpperLine = y > -100;
        var skillLine = t.Sprite(name, "Plate_Night", x, y, w: 368, h: 34)
            .UprightAt(x, isUpperLine ? -97 : -161, w: 0, h: 60).BringForward(2);
        // In upright windows the ribbon and the value rise to the plate's upper half, and the name
        // moves to the lower half, further left and larger.
        skillLine.Sprite("Ribbon", ribbon, -140, 0).UprightBy(0, 13);
        float nameX = name == "Support" ? -88 : -100; // that ribbon is the widest
        skillLine.Label("name", "Express Entrance",
                Letters.Note.WithColour(Paint.PaperWhite), nameX, 0, w: 130, h: 22, TextAlign.Left)
            .UprightAt(-170, -14).UprightScale(1.25f);
        skillLine.Label("value", "+11%", Letters.BodyBold.WithColour(Paint.Lamp), 172, 0, align: TextAlign.Right)
            .UprightBy(0, 13);
    }

    static void AddPrice(TemplateMaker t)
    {
        t.Add<DigestUnitSelCtrlBtnSet>(static price =>
            (price.m_enoughPointsColour, price.m_tooFewPointsColour) = (Paint.Good, Paint.Curtain));
        t.Board("Paper", w: 776, h: 156);
        t.Label("Word", "Boost", Letters.BodyBold, -360, 57, align: TextAlign.Left).Says(Words.Boost).BringForward(2);
        Words[] boostFactors = [Words.Times1, Words.Times3, Words.Times5, Words.Times8, Words.Times10];
        // The buttons are numbered by place and not by factor, so Boost2 says the word for three
        // times. They are 66 apart and their touch areas 64 wide, so neighbours don't overlap.
        for (int i = 0; i < boostFactors.Length; i++)
            t.Sprite($"Boost{i + 1}", "Dg_BtnBoost_0", -330 + i * 66, 13, w: 62, h: 52).BringForward(2)
                .AddTouchArea(w: 64, h: 56).Label("Times", "×3", Letters.BodyBold, 0, 2).Says(boostFactors[i]);
        t.Label("Hint", "More SP, more applause.", Letters.Secondary, -360, -50, w: 250, h: 44, TextAlign.Left)
            .BringForward(2);
        t.Ticket("BtnRetire", "Give Up", TicketLook.Negative, -62, -40, isSmall: true, w: 100).Says(Words.Dg_Retire)
            .BringForward(2);
        t.Label("Expected", "Expected", Letters.Secondary, -14, 54, align: TextAlign.Left).Says(Words.MaybeGet)
            .BringForward(2);
        t.Sprite("Lamp", "Check_1", 0, 20, w: 26, h: 26).BringForward(2);
        t.Label("Goal", "Enough for the goal", Letters.Secondary, 18, 20, align: TextAlign.Left).BringForward(2);
        t.Label("Points", "19,983", Letters.Name with { Size = 40 }, 364, 54, align: TextAlign.Right).BringForward(2);
        var start = t.Ticket("BtnStart", "Start", TicketLook.Positive, 194, -36, w: 350).Says(Words.DigestStart)
            .BringForward(2);
        // The word is moved from wherever the ticket put it, and the sign and the price are added
        // to the same face, so they stay together when the face moves.
        var buttonFace = start.FindChild("Ctrl_Btn");
        // The ticket's word and its price stand in the middle together.
        buttonFace.FindChild("Label").Object.Position += new System.Numerics.Vector3(-38, 0, 0);
        buttonFace.Sprite("SpSign", "Cn_Sp", 30, 3, w: 36, h: 36).BringForward(4);
        buttonFace.Label("Sp", "−2", Letters.BodyBold, 68, 3).BringForward(4);
    }
}
