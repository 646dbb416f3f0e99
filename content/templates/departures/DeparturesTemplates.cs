/*
 * Builds the layout of the departures board in code and registers four templates under the paths
 * of AppSceneActing: the page, two kinds of play card and the lesson row. Write hands over the
 * builders, and each gets a TemplateMaker to which it adds named groups, sprites, labels and
 * components. The page holds both the wheels and the page of one play; cards and rows are
 * templates of their own, so the ring and the lesson list are left empty here. Places are given
 * for wide windows first, and the Upright calls then adapt them to upright ones. Child names count
 * as much as numbers, since FindChild and the animation's part paths look parts up by them.
 */
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Departures;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringActing.ID;

namespace Quorel.Content.Templates.Departures;

/// <summary>The board of departures: a wheel of plays, and the page of each.</summary>
public sealed class DeparturesTemplates : ITemplates
{
    /// <summary>
    /// The size of one lesson row. The row template and the list on the play page both use it, so
    /// that a row fits its cell exactly.
    /// </summary>
    const float RowWidth = 752, RowHeight = 96;

    /// <summary>
    /// The column that the wheel fills in upright windows. Its arrows stay below the tabs even in windows that are
    /// hardly higher than wide.
    /// </summary>
    static readonly System.Numerics.Vector2 s_wholeColumnSize = new(550, 620);

    public void Write(TemplateBook templates)
    {
        // Both cards come from AddActCard and differ in the item component and in what the
        // callback adds to the large form.
        templates.Add(AppSceneActing.PagePath, WritePage);
        templates.Add(AppSceneActing.ActPath, static t => AddActCard<ActingActSelectItem>(t, AddPlayProgress));
        templates.Add(AppSceneActing.VoteActPath, static t => AddActCard<ActingActSelectItem2>(t, AddVoteProgress));
        templates.Add(AppSceneActing.LessonPath, WriteLesson);
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<ActingMain>();
        var topBar = t.Edge(UIAnchor.Side.Top, 0, -100).GrowUpright(1.5f, x: 0, y: -12);
        var strip = topBar.GrowUpright(1, x: 156)
            .TabStrip<ActingTab>("Tab", -448, 0, w: 160, "Plays", "This Week", "Events").Animate(Moves.FromTop);
        // The order must follow the captions given to the strip, because entry i goes to the child
        // named Tab{i + 1}: TabR_Main to Tab1, TabR_Event to Tab3. A further tab needs a caption
        // and a word.
        Words[] tabWords = [Words.TabR_Main, Words.TabR_Weekly, Words.TabR_Event];
        for (int i = 0; i < tabWords.Length; i++) strip.FindChild($"Tab{i + 1}").Says(tabWords[i]);
        topBar.GrowUpright(1, x: -168).SortButtons("SortButton", "All", 390, 2, w: 196).Animate(Moves.FromRight);
        // Three windows with the same content, as many as there are tabs, each with a wheel of its
        // own.
        var wheels = t.Group("ActSelect").Add<ActingActSelect>().Animate(Moves.FromRight);
        foreach (string tab in (string[])["Window1", "Window2", "Window3"]) AddWheel(wheels.Group(tab));
        // The part paths repeat names that AddPlayPage gives: the part from AddPart, then the
        // group inside it. Rename one there and the path here must change too. It is the inner
        // group that moves, so the part keeps its place in the column.
        AddPlayPage(t.Group("ModeSelect").Add<ActingModeSelect>()
            .Animate(Moves.CreateInOut("Play", enterDuration: 0.24f, leaveDuration: 0.16f,
                parts: ["PosterPart/Poster", "LessonsPart/Lessons", "UnderPart/Under"])));
    }

    static void WriteLesson(TemplateMaker t)
    {
        t.Add<ActingModeSelectItem>().ListItem(RowWidth, RowHeight);
        // The paper is 744 by 88 in a cell of 752 by 96, which leaves a gap of 8 between
        // neighbouring rows.
        AddLessonRow(t.Sprite("Row", "Row_0", 0, 0, w: RowWidth - 8, h: RowHeight - 8)
            .AddTouchArea().Add<RowPressMotion>());
    }

    /// <summary>Adds the progress of a play to the large form of its card.</summary>
    static void AddPlayProgress(TemplateMaker card)
    {
        // The large form is 368 high, so its lower edge is at -184 and the progress stands 28
        // above it. The thin line at x = 0 parts the crowns from the flowers.
        var progress = card.Group("Progress", 0, -156);
        AddProgress(progress, x: 0);
        progress.Sprite("Line", "White", 0, 0, w: 2, h: 26, Paint.PaperShade);
        // The card of an outing shows this text where cards of lessons show the progress.
        card.Label("Outing", "", Letters.Secondary.WithColour(Paint.Ink), 0, -154).BringForward(2);
        // At 6 the belt lies before all that AddCardForm puts on the card, where the badges are
        // foremost at 5.
        card.Sprite("UnderWay", "Belt", 0, -12, w: 236, h: 44).BringForward(6)
            .Label("Word", "Lesson under way", Letters.BodyBold.WithColour(Paint.PaperWhite), 0, 1)
            .Says(Words.Ac_Dialog_Title01);
    }

    /// <summary>Adds the progress in an event with votes: one line for all lessons, one for those of the day.</summary>
    static void AddVoteProgress(TemplateMaker card)
    {
        // Both lines have children of the same names, told apart by the group Normal or Daily
        // above them. They stand only 21 apart, hence the reduced progress.
        foreach (string lineName in (string[])["Normal", "Daily"])
        {
            bool isDaily = lineName == "Daily";
            var line = card.Group(lineName, 0, isDaily ? -168 : -147);
            var title = line.Label("title", "Lessons", Letters.Note, -130, 0, w: 98, h: 20, TextAlign.Left)
                .BringForward(2);
            if (!isDaily) title.Says(Words.Ac_Lesson);
            // At scale 0.7 and x = 50 the crown's centre is at 50 - 70 = -20 and its left edge
            // near -31, just past the title, which ends at -130 + 98 = -32.
            AddProgress(line, x: 50, scale: 0.7f);
            line.Sprite("underWay", "Badge_Dot", -142, 0).BringForward(4);
            line.Badge("isNew", BadgeOf.New, -150, 12).BringForward(4);
        }
    }

    static void AddWheel(TemplateMaker t)
    {
        t.Add<ActingActSelectWindow>();
        var wheel = t.Group("Wheel", 0, -4).Add<CarouselFrame>(frame => frame.m_unlitDotColour = Paint.NightPale);
        wheel.Group("RingArea").AddTouchArea(w: 1136, h: 400, depth: 0).UprightBy(0, 0, scale: 1.6f);
        // Empty here. The carousel has the size of the whole column in upright windows, and the
        // arrows and marks are placed in that same column so that they keep their places relative
        // to it.
        wheel.Group("Ring").Add<Carousel>().UprightInColumn(0, 0, columnSize: s_wholeColumnSize);
        // Each card has a Panel of its own, so the arrows and marks need one too, with a depth
        // that puts them before the cards.
        var frontLayer = wheel.Group("Front").Add<Panel>(panel => panel.Depth = 30);
        // In upright windows plays stand at both sides, and the arrows above them, beside the marks.
        frontLayer.Sprite("ArrowL", "Arrow_L", -528, 4).AddTouchArea(w: 70, h: 120)
            .UprightInColumn(-210, 226, scale: 0.8f, columnSize: s_wholeColumnSize);
        frontLayer.Sprite("ArrowR", "Arrow_R", 528, 4).AddTouchArea(w: 70, h: 120)
            .UprightInColumn(210, 226, scale: 0.8f, columnSize: s_wholeColumnSize);
        // The marks stay beside the tabs, however high the window is.
        frontLayer.Group("Marks", 120, -94)
            .UprightInColumn(0, 226, columnSize: s_wholeColumnSize, edge: ColumnPart.UpperEdge)
            .Sprite("PageMark", "Dot_1");
        // Hangs on the window and not on the wheel, so it doesn't depend on the wheel being shown.
        t.Label("BlankText", "Nothing on the board fits that.", Letters.Question.WithColour(Paint.PaperWhite))
            .Says(Words.Ac_BlankText03);
    }

    /// <param name="addDetails">Adds what only the large form shows.</param>
    static void AddActCard<T>(TemplateMaker t, Action<TemplateMaker> addDetails) where T : ActingActItem, new()
    {
        t.Add<T>().Add<Panel>();
        // One touch area serves both forms. It is as wide as the small form, so the large form
        // reaches 44 beyond it on either side.
        t.Group("Card").AddTouchArea(w: 212, h: 330);
        var largeForm = AddCardForm(t.Group("Large"), w: 300, h: 368, pictureWidth: 284, pictureHeight: 214,
            Letters.Name, titleY: -75, secondLineY: -126);
        // AddCardForm returns the group "self" inside Large, so the details become children of
        // that group, beside the title and the badges.
        addDetails(largeForm);
        AddCardForm(t.Group("Small"), w: 212, h: 312, pictureWidth: 196, pictureHeight: 182, Letters.BodyBold,
            titleY: -74, secondLineY: -124);
        // Has the size of the small form and, at 20, covers everything in it. The large form would
        // stick out round it.
        t.Sprite("Shade", "Panel", 0, 0, w: 212, h: 312, Paint.Night).BringForward(20);
    }

    static TemplateMaker AddCardForm(TemplateMaker t, float w, float h, float pictureWidth, float pictureHeight,
        Letters titleLetters, float titleY, float secondLineY)
    {
        var card = t.Group("self");
        card.Sprite("Paper", "Panel", 0, 0, w, h);
        // Keeps the picture 8 below the card's upper edge at any size. For the large form that is
        // 184 - 8 - 107 = 69, for the small one 156 - 8 - 91 = 57.
        card.Picture("flyer", pictureWidth, pictureHeight, x: 0, y: h / 2 - 8 - pictureHeight / 2).Add<ActingFlyer>()
            .BringForward(2);
        // Covers exactly the picture: before the flyer at 2, but behind the icon at 4 and the
        // badges at 5. Its place must change together with the flyer's.
        card.Sprite("closed", "White", 0, h / 2 - 8 - pictureHeight / 2, pictureWidth, pictureHeight, Paint.Dim)
            .BringForward(3);
        card.Sprite("icon", "Icon_Class01", -w / 2 + 34, h / 2 - 24, w: 44, h: 47).BringForward(4);
        // The height follows the letters, 2.5 times their size, which leaves room for a title of
        // two lines.
        card.Label("title", "The Play Without a Last Page", titleLetters, 0, titleY, w: w - 24,
            h: titleLetters.Size * 2.5f).BringForward(2);
        card.Label("second", "Show open", Letters.Secondary.WithColour(Paint.Ink), 0, secondLineY).BringForward(2);
        card.Badge("isNew", BadgeOf.New, w / 2 - 26, h / 2 - 6).BringForward(5);
        card.Badge("clear", BadgeOf.Clear, w / 2 - 46, h / 2 - 22).BringForward(5);
        return card;
    }

    static void AddProgress(TemplateMaker t, float x, float scale = 1)
    {
        // Distances from x and the icons' sizes shrink with the scale. The letters don't: any
        // scale below 1 just picks the smaller NoteBold.
        t.Sprite("Crown", "Crown_1", x - 100 * scale, 0, w: 32 * scale, h: 32 * scale).BringForward(2);
        var letters = scale < 1 ? Letters.NoteBold : Letters.BodyBold;
        t.Label("Crowns", "72%", letters, x - 78 * scale, 0, align: TextAlign.Left).BringForward(2);
        t.Sprite("Flower", "Flower_1", x + 34 * scale, 0, w: 32 * scale, h: 32 * scale).BringForward(2);
        t.Label("Flowers", "45%", letters, x + 56 * scale, 0, align: TextAlign.Left).BringForward(2);
    }

    static void AddPlayPage(TemplateMaker t)
    {
        // The inner group's offset is for wide windows, and the part's offset cancels it in
        // upright ones: 398 - 398 = 0, the middle of the column. In height 271 + 4 = 275 puts the
        // poster from 41 to 509, right under the column's upper edge at 510.
        var poster = AddPart(t, "PosterPart", 398, 271).Group("Poster", -398, 4).Add<Panel>();
        poster.Board("Paper", w: 300, h: 468);
        poster.Picture("Flyer", w: 284, h: 280, x: 0, y: 86).Add<ActingFlyer>().BringForward(2);
        poster.Sprite("ClassIcon", "Icon_Class01", -112, 212, w: 48, h: 52).BringForward(4);
        poster.Label("Title", "The Play Without a Last Page", Letters.Name, 0, -96, w: 268, h: 64).BringForward(2);
        AddProgress(poster.Group("Progress", 0, -178), x: 0);
        // Takes the same place at the poster's foot as the progress, so the two can't be read when
        // shown together.
        poster.Ticket("BtnEvent", "Event Page", TicketLook.Negative, 0, -186, isSmall: true, w: 248)
            .Add<ActingEventButton>().Says(Words.Ac_EventTop).BringForward(2);

        var lessons = AddPart(t, "LessonsPart", -148, -211).Group("Lessons");
        // Four rows are in view. In upright windows -148 + 148 = 0 centres the list, and -211 + 46
        // = -165 sets it from -357 to 27, just below the poster.
        lessons.List("List", w: RowWidth, h: 4 * RowHeight, cellWidth: RowWidth, cellHeight: RowHeight, x: 148, y: 46)
            .Add<CommonCamScrollView>();
        lessons.Label("BlankText", "No encore is chosen yet.\nThe event page has them all.",
            Letters.Question.WithColour(Paint.PaperWhite), 148, 46).Says(Words.Ac_NoEncore);

        // In upright windows this comes to x = 0 and y = -427, below the list. The four buttons
        // have two places, -190 and 190, so each pair shares one. Being 364 wide, they span -372
        // to 372, the width of a lesson's paper.
        var lowerPart = AddPart(t, "UnderPart", -148, -237).Group("Under", 148, -190).Add<ActingModeSelectUnder>()
            .Add<Panel>();
        // A whole play costs a ticket, and a show costs SP.
        var playButton = AddStartButton(lowerPart, "BtnShow", TicketLook.Negative, x: -190, Words.PrepShow);
        // Has a name of its own in place of the default "Cost" that the stage buttons use.
        AddCost(playButton, "Sw_Ticket00", "WholePlayPriceSign");
        // The ribbon tells the title of the play.
        AddRibbon(playButton, "WholePlayTitlePlate", "EveningName", "The Wrong Umbrella", Paint.NightSoft);
        AddStartButton(lowerPart, "BtnSchedule", TicketLook.Negative, x: -190, Words.Ac_LessonSchedule);
        AddStageButton(lowerPart, "BtnDigest", x: 190, Words.PrepDigest);
        AddStageButton(lowerPart, "BtnEtude", x: 190, Words.Ac_PrepEtude);
    }

    /// <summary>Adds a part of the page with its own place in upright windows, where the poster is above all.</summary>
    public static TemplateMaker AddPart(TemplateMaker t, string name,
        float x, float y, float height = 1020, float scale = 1) =>
            t.Group(name).UprightInColumn(x, y, scale: scale, columnSize: new(790, height));

    /// <summary>
    /// The caption is the same for every button, and the word tells them apart. Returns the button,
    /// so that callers can hang a price and a ribbon on it.
    /// </summary>
    static TemplateMaker AddStartButton(TemplateMaker t, string name, TicketLook look, float x, Words word) =>
        t.Ticket(name, "Cast Show", look, x, 0, w: 364).Says(word);

    static void AddStageButton(TemplateMaker t, string name, float x, Words word)
    {
        // The component holds both ribbon colours. The ribbon added below starts in Paint.Curtain,
        // the same as the open one.
        var button = AddStartButton(t, name, TicketLook.Positive, x, word)
            .Add<ActingModeSelectButton>(static button =>
                (button.m_openRibbonColour, button.m_closedRibbonColour) = (Paint.Curtain, Paint.NightSoft));
        AddCost(button, "Cn_Sp");
        AddRibbon(button, "Ribbon", "Pop", "Show open", Paint.Curtain);
    }

    /// <summary>
    /// The price hangs on the ticket's child Ctrl_Btn, which must exist by that name, while
    /// AddRibbon hangs on the button itself.
    /// </summary>
    static void AddCost(TemplateMaker button, string sprite, string name = "Cost") =>
        button.FindChild("Ctrl_Btn").Sprite(name, sprite, -132, 3, w: 36, h: 36).BringForward(4);

    /// <summary>
    /// The label is a child of the plate, so it grows with it in upright windows.
    /// </summary>
    static void AddRibbon(TemplateMaker button, string name, string label, string text, Colour tint) =>
        button.Sprite(name, "Name_Plate", 0, 36, w: 148, h: 28, tint).UprightScale(1.15f).BringForward(4)
            .Label(label, text, Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1);

    static void AddLessonRow(TemplateMaker row)
    {
        row.FramedPicture("Partner", w: 76, h: 76, x: -322, y: 2).BringForward(2);
        row.Sprite("ClassIcon", "Icon_Class01", -352, 26, w: 34, h: 37).BringForward(4);
        row.Label("Title", "From the top", Letters.BodyBold, -272, 18, w: 360, align: TextAlign.Left).BringForward(2);
        row.Label("Kind", "Lesson", Letters.Note, -272, -14, align: TextAlign.Left).UprightScale(1.15f).BringForward(2);
        // Kind has 112 of room before this label and grows by 1.15 in upright windows, about 17
        // more, so this one moves 16 to the right.
        row.Label("OpenUntil", "", Letters.Note.WithColour(Paint.Curtain), -160, -14, align: TextAlign.Left)
            .UprightBy(16, 0, scale: 1.15f).BringForward(2);
        // Three columns at 120, 154 and 188, each with a crown above a flower. The names count
        // from 1.
        for (int markIndex = 0; markIndex < 3; markIndex++)
        {
            row.Sprite($"Crown{markIndex + 1}", "Crown_1", 120 + markIndex * 34, 18, w: 30, h: 30).BringForward(2);
            row.Sprite($"Flower{markIndex + 1}", "Flower_0", 120 + markIndex * 34, -16, w: 30, h: 30).BringForward(2);
        }
        row.Sprite("Lp", "Cn_Lp", 262, 2, w: 40, h: 40).BringForward(2);
        row.Label("LpNum", "6", Letters.Name, 302, 2).BringForward(2);
        row.Badge("Clear", BadgeOf.Clear, 320, 32).BringForward(3);
        // Growing by 1.1 adds about 8 on each side, so the shift by -8 keeps the right end near
        // 376, barely past the paper's edge at 372.
        row.Sprite("InterruptedMark", "Name_Plate", 292, 35, w: 168, h: 26, Paint.Curtain)
            .UprightBy(-8, -1, scale: 1.1f).BringForward(3)
            .Label("Word", "Under way", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1)
            .Says(Words.Ac_Dialog_Title01);
    }
}
