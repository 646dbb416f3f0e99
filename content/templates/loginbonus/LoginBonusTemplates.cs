/*
 * Registers templates for the tap area, two backgrounds, the stamp, three login bonus pages and
 * the dialog with the total. Write binds a path to a method, and that method builds a tree of
 * named objects. The pages share AddActor, AddTicket and AddValance, while the clips in the static
 * state sets move their parts by name, so a group such as PersonL or Ticket can't be renamed in
 * one place alone. Positions are given for wide windows, and the Upright calls add those for tall
 * ones. Y grows upwards, and ChangeBy tracks hold offsets from the object's place.
 */
using System.Numerics;
using Quorel.Content.Templates.Chrome;
using Quorel.Core;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.LoginBonus;
using Quorel.Platform.Sound;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringLoginBonus.ID;

namespace Quorel.Content.Templates.LoginBonus;

/// <summary>
/// The login bonus: a ticket with a place for each of seven days, an actor behind it, and the harbour in the evening.
/// </summary>
public sealed class LoginBonusTemplates : ITemplates
{
    /// <summary>
    /// Has to be odd, because DayCount / 2 is an integer division that must give the middle day: 7
    /// / 2 is 3, and the day with index 3 stands at x 0.
    /// </summary>
    const int DayCount = 7;
    /// <summary>
    /// Seven columns of 140 take 980 of the 1048, which leaves 34 at either end. The title begins
    /// at the same 34.
    /// </summary>
    const float TicketWidth = 1048, TicketHeight = 316;

    /// <summary>The width of a day on the ticket.</summary>
    const float ColumnWidth = 140;

    /// <summary>How far the ticket lies below its place while it is hidden, and when it has almost come up.</summary>
    const float HiddenDistance = 460, HalfwayDistance = 40;

    /// <summary>Sizes in upright windows, where the days stand in two lines.</summary>
    const float UprightTicketWidth = 624, UprightTicketHeight = 552, UprightColumnWidth = 148, UprightLineHeight = 236;

    /// <summary>How much higher the actors and the total stand in upright windows.</summary>
    const float UprightShift = 116;

    /// <summary>The ticket comes first, because the actor behind it is a picture without legs.</summary>
    static readonly StateSet s_oneActorPageStates = new("LoginOne", "On",
    [
        Clip("In", 0.8f, LeanIn("PersonL", side: -1, delay: 0.3f), RaiseTicket) with
        {
            Events =
            [
                Sound(time: 0.02f, AppSound.LoginSeCue.SlideIn),
                Sound(time: 0.3f, AppSound.LoginSeCue.Footsteps),
                new(0.6f, "playEvent", Number: 0), // the actor speaks
            ],
        },
        Clip("On", duration: 0),
        Clip("Off", 0.22f, Leave("PersonL", side: -1), LowerTicket),
    ]);

    /// <summary>
    /// The entrance is cut into two clips. In1 brings the ticket from -460 to -40 within 0.2
    /// seconds and lasts until the actors have arrived, at 0.14 + 0.4 = 0.54; In2 lifts it the last
    /// 40. In2 has to begin at the -HalfwayDistance where In1 ends, or the ticket jumps between
    /// them.
    /// </summary>
    static readonly StateSet s_twoActorPageStates = new("LoginTwo", "On2",
    [
        Clip("In1", 0.54f, LeanIn("PersonL", side: -1, delay: 0.14f), LeanIn("PersonR", side: 1, delay: 0.14f),
            ChangeBy("Ticket", "Position.Y", At(0, -HiddenDistance), At(0.2f, -HalfwayDistance, Ease.Out))) with
        {
            Events =
            [
                Sound(time: 0.02f, AppSound.LoginSeCue.SlideIn),
                Sound(time: 0.14f, AppSound.LoginSeCue.Footsteps),
            ],
        },
        Clip("In2", 0.3f, ChangeBy("Ticket", "Position.Y", At(0, -HalfwayDistance), At(0.3f, 0, Ease.Swing))),
        Clip("On2", duration: 0),
        Clip("Off", 0.22f, Leave("PersonL", side: -1), Leave("PersonR", side: 1), LowerTicket),
    ]);

    /// <summary>
    /// In adds -0.5 to the card's scale, so a card of scale 1 starts at half size, and the fade is
    /// over before it has grown. On and Out have no tracks and just let 1.6 and 0.2 seconds pass.
    /// Off lets the card rise by 40 while it fades.
    /// </summary>
    static readonly StateSet s_cardStates = new("LoginCard", "Off",
    [
        Clip("In", 0.36f,
            ChangeBy(Self, "Scale", At(0, new Vector3(-0.5f)), At(0.36f, 0, Ease.Swing)),
            Fade(Self, At(0, Hidden), At(0.16f, Shown)))
            with { Events = [Sound(time: 0.02f, AppSound.LoginSeCue.Pyoyo)] }, // it hops up
        Clip("On", 1.6f),
        Clip("Out", 0.2f),
        Clip("Off", 0.16f,
            Fade(Self, At(0, Shown), At(0.16f, Hidden)),
            ChangeBy(Self, "Position.Y", At(0, 0), At(0.16f, 40, Ease.In))),
    ]);

    /// <summary>
    /// Hands methods to the book without calling them; WriteScenery is called, and registers a
    /// lambda of its own.
    /// </summary>
    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneLoginBonus.PathTapArea, WriteTapArea);
        WriteScenery(templates, AppSceneLoginBonus.PathBg01, "last-ferry");
        WriteScenery(templates, AppSceneLoginBonus.PathBg02, "home-summer-evening");
        templates.Add(AppSceneLoginBonus.PathItem, StampTemplate.Write);

        templates.Add(AppSceneLoginBonus.PathRookie, WriteNewcomerGifts);

        templates.Add(AppSceneLoginBonus.PathNormal, WriteDailyGifts);

        templates.Add(AppSceneLoginBonus.PathSpecial, WriteSpecialGifts);

        templates.Add(AppSceneLoginBonus.PathDialog, WriteDialog);
    }

    /// <summary>
    /// The area is far larger than the ticket, so that a tap beside the ticket counts too.
    /// </summary>
    static void WriteTapArea(TemplateMaker t)
    {
        t.Add<LoginBonusTapArea>().Group("Collider").AddTouchArea(w: 4000, h: 4000, depth: 0);
        // The layer is set last, when the Collider group already exists and the call can reach it.
        t.Object.SetLayerOfAll(AppUIManager.GetLayer(App.UI.Main));
    }

    /// <summary>
    /// Builds the page with one actor, who speaks in a balloon, and a board for the gift. It passes
    /// AddTicket a note, which the other two pages leave out.
    /// </summary>
    static void WriteNewcomerGifts(TemplateMaker t)
    {
        t.Add<LoginBonusRookie>();
        var page = AddFittedGroup(t).Group("Anime").Animate(s_oneActorPageStates).Add<AppAnimationSoundHelperLoginSe>()
            .Add<AnimationEventHelper>();
        AddActor<UITextureAlphaTransition>(page.Group("PersonL", -330, 90), "Chr", 592, 740, uprightX: -180, y: -103);
        var speech = page.Group("Speech").UprightAt(110, 202).Group("AnimeSelif", 30, 176)
            .Animate(Moves.CreateInOut("Balloon", enterDuration: 0.2f, leaveDuration: 0.12f, scale: -0.12f),
                firstState: "Off")
            .Balloon("Balloon", "You came back!", w: 330, h: 112);
        // The balloon's text is made under the name Text and renamed afterwards, so it must be
        // looked up by the old name here. If the child were missing, this line would fail while
        // the template is being built.
        speech.BringForward(20).Object.FindChild("Text")!.Name = "BalloonLabel";
        var gift = page.Board("Gift", 276, 112, x: 376, y: 176, isDark: true).UprightAt(166, 258).BringForward(20);
        gift.Picture("Texture", w: 64, h: 64, x: -88);
        gift.Label("Label", "5 pearls", Letters.Body.WithColour(Paint.Paper), 38, 0, w: 176, h: 90)
            .Says(Words.Lb_InfoSet01);
        AddTicket(page, Words.Lb_FirstWeek, "Your first week", Words.Lb_Text01);
        AddValance(t);
    }

    /// <summary>
    /// Builds the page with two actors, the count of days so far and, in the head of the ticket,
    /// the countdown to the next big gift.
    /// </summary>
    static void WriteDailyGifts(TemplateMaker t)
    {
        t.Add<LoginBonusNormal>();
        var page = AddFittedGroup(t).Group("Anime").Animate(s_twoActorPageStates).Add<AppAnimationSoundHelperLoginSe>();
        AddActor<Picture>(page.Group("PersonL", -376, 150), "ChrL", 576, 446, uprightX: -194);
        // The right actor is the left one's counterpart: the same size, the opposite x and a
        // mirrored picture. AddActor returns the maker of the picture itself, not of its window,
        // which is why Set can reach it here.
        AddActor<Picture>(page.Group("PersonR", 376, 150), "ChrR", 576, 446, uprightX: 194)
            .Set<Picture>(picture => picture.Mirrored = true);
        page.Add<LoginBonusNormalTotal>();
        var totalBoard = page.Board("Total", w: 236, h: 132, y: 166, isDark: true).UprightAt(0, 400, w: 180)
            .BringForward(20);
        totalBoard.Label("Days", "Days so far", Letters.Secondary.WithColour(Paint.Paper), 0, 40).Says(Words.Lb_Total);
        totalBoard.Label("LabelTotal", "46",
            (Letters.Name with { Size = 64 }).WithColour(Paint.PaperWhite).Outlined(Paint.Curtain, width: 8), 0, -14);
        var ticket = AddTicket(page, Words.Lb_Ticket, "Season ticket", note: null);
        // Stands at the height of the ticket's head, 316 / 2 - 28 = 130, or 552 / 2 - 28 = 248 in
        // upright windows. It is added to the ticket, so it moves along when the ticket rises and
        // sinks.
        var nextGift = ticket.Group("Next", 190, TicketHeight / 2 - 28).UprightAt(30, UprightTicketHeight / 2 - 28)
            .BringForward(26);
        nextGift.Label("Word", "Next big gift", Letters.Body.WithColour(Paint.LampPale), 44, 0, align: TextAlign.Right)
            .Says(Words.Lb_Next01);
        nextGift.Picture("TextureNextPresent", w: 44, h: 44, x: 76);
        // Aligned right at 150, so that a longer number grows towards the picture, which ends at
        // 76 + 22 = 98, and not into the words that begin at 160.
        nextGift.Label("LabelNextBonus", "4",
            Letters.Name.WithColour(Paint.PaperWhite), 150, 0, align: TextAlign.Right);
        nextGift.Label("Rest", "days to go", Letters.Body.WithColour(Paint.LampPale), 160, 0, align: TextAlign.Left)
            .Says(Words.Lb_Next02);
        AddValance(t);
    }

    /// <summary>
    /// Builds three parts side by side in the tree: the page itself under Main, and the cards Title
    /// and Present, which have components and motions of their own and so can be played apart from
    /// the page.
    /// </summary>
    static void WriteSpecialGifts(TemplateMaker t)
    {
        t.Add<LoginBonusSpecial>();
        var mainPart = t.Group("Main").Add<LoginBonusSpecialMain>();
        // Depth -2 puts the background behind the actor's window, which AddActor gives depth -1.
        // The height handed to FillHeight is that of the picture, 945, and the two must change
        // together.
        mainPart.Group("Back").Add<Panel>(panel => panel.Depth = -2).Add<FillHeight>(static fill => fill.m_height = 945)
            .Picture("Texture", w: 1680, h: 945);
        var page = AddFittedGroup(mainPart).Group("AnimeMain").Animate(s_oneActorPageStates)
            .Add<AppAnimationSoundHelperLoginSe>();
        AddActor<UITextureAlphaTransition>(page.Group("PersonL", -330, 90),
            pictureName: "AlphaTexture", 592, 740, uprightX: -180, y: -103);
        var speech = page.Balloon("Balloon", "Storm coming.", w: 420, h: 112, x: 90, y: 176).UprightAt(100, 350)
            .BringForward(20);
        speech.Object.FindChild("Text")!.Name = "LabelComment";
        AddTicket(page, Words.Lb_Text02, "Today's is already yours.", note: null);
        AddValance(mainPart);

        var titleCard = AddCard<LoginBonusSpecialTitle>(t, "Title");
        titleCard.Picture("Texture", w: 480, h: 270, y: 44).Sprite("Frame", "Banner_Frame", w: 488, h: 278);
        titleCard.Label("Label", "", Letters.Question, 0, -130).Says(Words.Lb_InfoSet02);
        var presentCard = AddCard<LoginBonusSpecialPresent>(t, "Present");
        // The turn ends at 360 degrees, which looks the same as 0, so the loop has no visible
        // jump. The rays are a sprite of their own, and the gift in front of them, at the same y
        // of 44, stays upright.
        presentCard.Sprite("Rays", "Rays", 0, 44, w: 300, h: 300).Animate(new("Turn", "Loop",
        [
            Loop("Loop", 16, ChangeBy(Self, "Rotation.Z", At(0, 0), At(16, 360))),
        ]));
        presentCard.Picture("Texture", w: 150, h: 150, y: 44);
        presentCard.Label("Label", "", Letters.Name, 0, -120, w: 500, h: 70).Says(Words.Lb_Gift);
    }

    /// <summary>
    /// Builds the dialog for a round number of days. Its panel has depth 10, and both the touch
    /// area and the dimming measure 4000 by 4000, so that they reach well beyond the window of 560
    /// by 400.
    /// </summary>
    static void WriteDialog(TemplateMaker t)
    {
        t.Add<LoginBonusTotal>().Add<Panel>(panel => panel.Depth = 10).Group("Col").AddTouchArea(4000, 4000, depth: 0);
        t.Sprite("Dim", "White", w: 4000, h: 4000, tint: Paint.Dim);
        var window = AddFittedGroup(t).Sprite("AnimeMain", "Window", w: 560, h: 400).Animate(Moves.Window);
        // Directions from 40 to 140 lie evenly around straight up, and the pull is downwards. A
        // piece thrown up at 380 has lost its rise after 380 / 420, about 0.9 seconds, so even the
        // shortest life of 1.2 leaves time to fall.
        window.Particles("Paper", maxCount: 40, static particles =>
        {
            particles.Life = Between(1.2f, 1.8f);
            particles.Speed = Between(200, 380);
            particles.Direction = Between(40, 140);
            particles.Pull = new(0, -420);
            particles.Spin = Between(-360, 360);
            particles.Rate = 12;
        }, "Paper_1", "Paper_2", "Paper_3", "Paper_4");
        window.TitlePlate("Round", "A number to celebrate!", x: 0, y: 196, w: 420).Says(Words.Lb_Round).Object
            .FindChild("Label")!.Name = "Caption";
        var digits = window.Grid("Digits", cellWidth: 54, cellHeight: 80, y: 74)
            .Set<Engine.Layout.Grid>(grid => grid.Pivot = Pivot.Centre);
        // Enlarges the grid as a whole, cells included: four cells of 54 become 4 * 54 * 1.4,
        // about 302 wide, which still fits the window.
        digits.Object.Scale = new(1.4f);
        // Counts down, so SpriteNum4 is the grid's first child and SpriteNum1 its last. Turning
        // the loop round would swap which number stands at which place.
        for (int i = 4; i > 0; i--) digits.Sprite($"SpriteNum{i}", "Num_Day_0");
        var gift = window.Sprite("Gift", "Inset", 0, -88, w: 468, h: 124);
        gift.Picture("Texture", w: 96, h: 96, x: -168);
        gift.Label("Label", "", Letters.Name, -100, 0, w: 320, h: 90, TextAlign.Left).Says(Words.Lb_InfoSet01);
    }

    /// <summary>Makes the event that plays a sound effect of this screen at a second of a motion.</summary>
    public static ClipEvent Sound(float time, AppSound.LoginSeCue cue) =>
        new(time, nameof(AppAnimationSoundHelperLoginSe.PlaySeLoginSe), (int)cue);

    /// <summary>
    /// The first two keys hold the same offset, so the actor waits 480 outside until the delay is
    /// over; without the second key the move would begin at once. With side -1 and delay 0.3 the
    /// offset is -480 until 0.3 and 0 at 0.7, so a clip must last at least delay + 0.4.
    /// </summary>
    static ClipTrack LeanIn(string person, int side, float delay) =>
        ChangeBy(person, "Position.X", At(0, side * 480), At(delay, side * 480), At(delay + 0.4f, 0, Ease.Swing));
    /// <summary>
    /// Moves the actor out to the side it came from, so side must be the one given to LeanIn. It
    /// takes 0.2 seconds and fits in the Off clips of 0.22.
    /// </summary>
    static ClipTrack Leave(string person, int side) =>
        ChangeBy(person, "Position.X", At(0, 0), At(0.2f, side * 480, Ease.In));
    /// <summary>
    /// A property, not a field, because the state sets above use it in their initialisers: static
    /// fields are set in the order they are written, and a field here would still be null.
    /// </summary>
    static ClipTrack RaiseTicket => ChangeBy("Ticket", "Position.Y", At(0, -HiddenDistance), At(0.44f, 0, Ease.Swing));
    static ClipTrack LowerTicket => ChangeBy("Ticket", "Position.Y", At(0, 0), At(0.22f, -HiddenDistance, Ease.In));

    /// <summary>
    /// Puts the component on the outer group and the motions on the window inside Fit. The scale
    /// that the clips change is thus not the one that Fit sets for upright windows. The window is
    /// returned, so that callers add their pictures to what moves.
    /// </summary>
    static TemplateMaker AddCard<T>(TemplateMaker t, string name) where T : LoginBonusSpecialCard, new() =>
        AddFittedGroup(t.Group(name).Add<T>()).Sprite("AnimeMain", "Window", w: 600, h: 400).Animate(s_cardStates)
            .Add<AppAnimationSoundHelperLoginSe>().BringForward(60);

    /// <summary>Adds the ticket with a place for each day. The gifts on it appear when the game runs.</summary>
    static TemplateMaker AddTicket(TemplateMaker page, Words title, string text, Words? note)
    {
        // The clips find this board by the name Ticket and shift it from its y of -78. Its upper
        // edge lies at -78 + 158 = 80, which covers the lower end of the actors' windows at 20.
        var ticket = page.Board("Ticket", TicketWidth, TicketHeight, y: -78)
            .UprightSize(UprightTicketWidth, UprightTicketHeight).BringForward(24);
        ticket.Sprite("Head", "LoginTicket_Head", 0, TicketHeight / 2 - 28, TicketWidth, h: 58)
            .UprightAt(0, UprightTicketHeight / 2 - 28, UprightTicketWidth);
        ticket.Label("Title", text, Letters.Title, -TicketWidth / 2 + 34, TicketHeight / 2 - 26, align: TextAlign.Left)
            .UprightAt(-UprightTicketWidth / 2 + 30, UprightTicketHeight / 2 - 26).Says(title);
        // Without a note no label is made. In upright windows the box is 270 by 56, which has room
        // for two lines of 25.
        if (note is { } noteWords)
            ticket.Label("Note", "", (Letters.Body with { LineHeight = 25 }).WithColour(Paint.LampPale),
                TicketWidth / 2 - 34, TicketHeight / 2 - 26, w: 600, align: TextAlign.Right)
                .UprightAt(UprightTicketWidth / 2 - 26, UprightTicketHeight / 2 - 27, w: 270, h: 56).Says(noteWords);
        // Four columns of 148 take 592 of the 624, and the other three days go to the second line.
        // The loop below also uses the number as an index: index 4 is the fifth day.
        const int uprightDaysPerLine = 4;
        var days = ticket.Group("ItemList", 0, -26).Add<LoginBonusItemList>().Grid("Grid", ColumnWidth, cellHeight: 200)
            .Set<Engine.Layout.Grid>(grid => grid.Pivot = Pivot.Centre)
            .UprightSize(UprightColumnWidth, UprightLineHeight).UprightPerLine(uprightDaysPerLine);
        for (int i = 0; i < DayCount; i++)
        {
            // Columns are counted from the middle day: index 0 gives -3 * 140 = -420, index 3
            // gives 0 and index 6 gives 420. The names count from 1.
            var day = days.Group($"LinkItemParent{i + 1}", (i - DayCount / 2) * ColumnWidth);
            // The perforation between two days is at the left of the later day. In upright windows the fifth day begins
            // the second line, and has none.
            if (i > 0)
                (i == uprightDaysPerLine ? day.WideOnly("OneLine") : day)
                    .Sprite("Tear", "LoginTicket_Tear", -ColumnWidth / 2).UprightAt(-UprightColumnWidth / 2, 0);
            day.Group($"LinkItem{i + 1}");
            day.Label("Day", "Day", Letters.Secondary, 8, 95, align: TextAlign.Right).BringForward(40)
                .Says(Words.Lb_Day);
            // Adding to the enum value works only while the words for the days follow Lb_1 without
            // a gap and in order; day 7 takes the value six above Lb_1.
            Words dayWord = Words.Lb_1 + i;
            day.Label("Number", $"{i + 1}", Letters.Secondary, 14, 95, align: TextAlign.Left).BringForward(40)
                .Says(dayWord);
        }
        return ticket;
    }

    /// <summary>Adds an actor, who is seen as far down as the ticket, which hides where the picture ends.</summary>
    /// <param name="uprightX">The actor's place in upright windows; <paramref name="y"/> is how far the picture hangs
    /// below its place.</param>
    static TemplateMaker AddActor<T>(
        TemplateMaker parent, string pictureName, float w, float h, float uprightX, float y = 0)
        where T : Picture, new()
    {
        const float windowHeight = 700, windowBottom = 20;
        // Undoes the parent's height, so that the window's lower edge is at 20 on the page
        // wherever the actor stands. For a parent at 90 this gives 20 - 90 + 350 = 280; the middle
        // is then at 370 and the edge at 370 - 350 = 20.
        float windowY = windowBottom - parent.Object.Position.Y + windowHeight / 2;
        var window = parent.ClippedGroup("Window", w, windowHeight, y: windowY).Set<Panel>(panel => panel.Depth = -1);
        // The actor breathes from the feet, which stay where they are.
        float feetY = y - h / 2 - window.Object.Position.Y;
        // Scaling works from a group's own origin. The group therefore sits at the feet and the
        // picture half its height above; with its origin in the middle, the picture would stretch
        // downwards as well.
        var person = window.Group("Breath", 0, feetY)
            .Animate(new("Breath", "Loop", [Sway("Scale.Y", duration: 3.2f, distance: 0.008f)]))
            .Group(pictureName, 0, h / 2).Add<T>(picture => (picture.Width, picture.Height) = (w, h));
        // The ticket is 236 higher in upright windows, so its upper edge rises by 118. Raising the
        // window by 116 keeps its lower edge hidden behind the ticket. The parent's x is taken off
        // because uprightX is meant on the page.
        window.UprightAt(uprightX - parent.Object.Position.X, window.Object.Position.Y + UprightShift);
        return person;
    }

    /// <summary>Adds a group that grows in upright windows like the pages with a guide.</summary>
    static TemplateMaker AddFittedGroup(TemplateMaker t) =>
        t.Group("Fit").GrowLikeGuidedPage(height: 1060);

    /// <summary>
    /// Hangs from the window's upper edge instead of the fitted group, so it keeps to the top
    /// whatever the window's height. The sprite is tiled, which fills the width of 2560 by
    /// repeating the pattern instead of stretching it.
    /// </summary>
    static void AddValance(TemplateMaker page) =>
        page.Edge(UIAnchor.Side.Top).GrowUpright(PageFrame.TopScale).Sprite("Valance", "Valance", 0, -34, w: 2560)
            .Set<Sprite>(valance => valance.Kind = SpriteKind.Tiled).BringForward(50);

    static void WriteScenery(TemplateBook templates, string path, string name) => templates.Add(path,
        t => t.Group("Stage").GrowingScenery().SceneryLayers(name));
}
