/*
 * Builds the page of casts, the plates for five or six cards, and the three dialogs that advise on
 * a cast. WritePage makes the tabs, then a panel per tab through AddPanel, which a Fill method
 * completes, and last the values that the panels share. CastPart components carry a side or a
 * place for the parts of the page and the plates, while the dialogs are made of AddQuestion rows.
 * Parts for upright windows go through PlaceInFirstLine and PlaceInLastLine or have positions of
 * their own.
 */
using System.Numerics;
using Quorel.Content.Templates.Cards;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Member;
using Quorel.Ui.Widgets;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Paths = Quorel.Assets.SysPath.Prefab.UI.Member;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Content.Templates.Member;

/// <summary>
/// The player's casts, five large cards at a time, with their values together, and the dialogs that choose a cast for
/// the player.
/// </summary>
public sealed class CastTemplates : ITemplates
{
    /// <summary>The width of a line of answers in a wide dialog.</summary>
    const float RowWidth = 780;

    /// <summary>
    /// PageWidth is the width of a cast's plate, of the line under the tabs and of the panel base,
    /// and the arrows of the carousel stand at half of it, 528.
    /// </summary>
    const float PageWidth = 1056, PlateHeight = 272, LeadScale = 1.12f;

    /// <summary>Where parts of the page stand, as <see cref="CastPart"/> counts.</summary>
    const int AboveCards = 1, BelowCards = -1;

    /// <summary>
    /// The order matters: answers are named Choice1, Choice2 and so on by their place here, so
    /// moving a season changes the name of its answer.
    /// </summary>
    static readonly Common[] s_seasons =
        [Common.All, Common.ClassSpring, Common.ClassSummer, Common.ClassAutumn, Common.ClassWinter];
    static readonly Common[] s_genres = [Common.All, Common.Comedy, Common.Action, Common.Serious];

    public void Write(TemplateBook templates)
    {
        templates.Add(Paths.Path_Member_Unit, WritePage);
        // In upright windows the lead stands in the upper row, between two others.
        templates.Add(Paths.Path_Member_Unit_Item, t => WriteCast(t, [-384, -207, 0, 208, 384], leadIndex: 2,
            [new(-87, -112), new(-178, 112), new(0, 112), new(178, 112), new(87, -112)]));
        // Index -1 matches no card, so none of the six is enlarged or gets a ribbon. The upright
        // places are matched to the cards by index and must be as many: the first three form the
        // upper row, the others the lower.
        templates.Add(Paths.Path_Member_Unit_Item2, t => WriteCast(t, [-430, -258, -86, 86, 258, 430], leadIndex: -1,
            [new(-174, 112), new(0, 112), new(174, 112), new(-174, -112), new(0, -112), new(174, -112)]));

        templates.Add(Paths.Path_DialogContM_RecommendLesson, WriteLessonAdvice);
        templates.Add(Paths.Path_DialogContL_RecommendLesson, WriteWideLessonAdvice);
        templates.Add(Paths.Path_DialogContL_RecommendDigest, WriteShowAdvice);
    }

    /// <summary>
    /// Five answers of 176 don't fit in one line of 780: 5 * 184 / 788 is about 1.17, so they take
    /// two lines, three above and two below.
    /// </summary>
    static void WriteLessonAdvice(TemplateMaker t)
    {
        t.Add<MemberRecommendLesson>().UprightWindow(height: 420);
        AddQuestion(t, "Season", Words.Mb_Season, y: 60, answerWidth: 176, s_seasons);
    }

    /// <summary>
    /// The first question stands at 130 with one line of answers. The seasons stand lower, at -10,
    /// and have the space below free for their second line.
    /// </summary>
    static void WriteWideLessonAdvice(TemplateMaker t)
    {
        t.Add<MemberRecommendLessonL>().UprightWindow(height: 520);
        AddQuestion(t, "EventBoost", Words.Mb_Favour, y: 130, answerWidth: 260, Words.Mb_Anybody, Words.Mb_EventFirst);
        AddQuestion(t, "Season", Words.Mb_Season, y: -10, answerWidth: 176, s_seasons);
    }

    /// <summary>
    /// Four genres of 160 need 4 * 168 = 672 and stay in one line of a wide dialog, at x -252, -84,
    /// 84 and 252.
    /// </summary>
    static void WriteShowAdvice(TemplateMaker t)
    {
        t.Add<MemberRecommendDigest>().UprightWindow(height: 520);
        AddQuestion(t, "Param",
            Words.Mb_Strength, y: 130, answerWidth: 260, Words.Mb_Btn_NormalParam, Words.Mb_Btn_SeasonParam);
        AddQuestion(t, "Attribute", Words.Mb_Genre, y: -30, answerWidth: 160, s_genres);
    }

    /// <summary>Adds a question with its answers, of which one is lit.</summary>
    internal static void AddQuestion<T>(TemplateMaker t, string name,
        Words question, float y, float answerWidth, params T[] answers)
        where T : struct, Enum
    {
        // Counted once per answer, though a line has one gap fewer than answers; CountPerLine
        // therefore adds a gap to the line's width as well.
        const float gap = 8;
        var row = t.Group(name, 0, y).Add<ChoiceRow>();
        row.Label("Question", "Which?", Letters.BodyBold, 0, 48).Says(question);
        // Answers for which there is no room stand in a second line, in upright dialogs sooner.
        int answersPerLine = CountPerLine(RowWidth), uprightPerLine = CountPerLine(UprightDialogs.RowWidth);
        for (int i = 0; i < answers.Length; i++)
        {
            var choice = row.Choice<CommonSortButton>($"Choice{i + 1}",
                answers[i].ToString(), GetX(i, answersPerLine), GetY(i, answersPerLine), answerWidth).Says(answers[i]);
            // A place for upright windows is set only when the lines break differently there;
            // otherwise the wide place serves both.
            if (uprightPerLine != answersPerLine) choice.UprightAt(GetX(i, uprightPerLine), GetY(i, uprightPerLine));
        }

        // Spreads the answers evenly over as few lines as they need.
        int CountPerLine(float lineWidth)
        {
            // Rounding up gives the fewest lines that the widths allow by their sum: one for a sum
            // that just fits, two for anything more.
            int lineCount = (int)MathF.Ceiling(answers.Length * (answerWidth + gap) / (lineWidth + gap));
            // Shares the answers out over the lines instead of filling the first: five on two
            // lines give three and two, not four and one. An answer wider than the line still
            // gives 1, so GetX and GetY don't divide by zero.
            return (int)MathF.Ceiling((float)answers.Length / lineCount);
        }

        // Centres a line by the number of answers it really has, so a short last line isn't pushed
        // to the left. With five answers of 176, three per line, the first line stands at -184, 0
        // and 184, and the second at -92 and 92.
        float GetX(int i, int perLine)
        {
            int firstInLine = i / perLine * perLine, countInLine = Math.Min(perLine, answers.Length - firstInLine);
            float stepsFromMiddle = i % perLine - (countInLine - 1) / 2f;
            return stepsFromMiddle * (answerWidth + gap);
        }

        // The integer division gives the line, counted from 0, and the minus sign puts later lines
        // lower.
        static float GetY(int i, int perLine) => -TemplateMaker.ChoiceLineHeight * (i / perLine);
    }

    /// <summary>
    /// Makes the plate of one cast: the base, the cards at cardXs and a dark cover with a text. A
    /// leadIndex outside the array means a cast without a lead.
    /// </summary>
    static void WriteCast(TemplateMaker t, float[] cardXs, int leadIndex, Vector2[] uprightPlaces)
    {
        t.Add<MemberUnitItem>();
        t.Sprite("BaseItem", "Mb_PlateType_00", w: PageWidth, h: PlateHeight).Add<CastPart>().BringForward(2);
        // The lambda below reads i, which a for loop shares among its rounds. It depends on being
        // run within the round; run after the loop, it would index past the end of uprightPlaces.
        for (int i = 0; i < cardXs.Length; i++)
        {
            // The lead's card stands higher, to leave room for the dots below.
            var place = t.Group($"Place{i + 1}", cardXs[i], i == leadIndex ? 11 : 4)
                .Add<CastPart>(castPart => castPart.m_place = uprightPlaces[i]);
            var card = DeckCard.Add(place, $"Card{i + 1}").AddTouchArea(w: 162, h: 216).BringForward(6);
            if (i != leadIndex) continue;
            // Only width and height grow. At 1.12 the lead's touch area is about 181 wide, which
            // is why the five x values leave about 207 beside the middle card and 177 between the
            // others.
            card.Object.Scale = new(LeadScale, LeadScale, 1);
            card.Sprite("Ribbon", "Ribbon_Lead", 52, 88).BringForward(20);
        }
        // Made of parts at 40 and 42, in front of the cards at 6 and the ribbon at 20, so that the
        // cover hides the whole cast and the text stays readable on it.
        var busyCover = t.Group("Filter");
        busyCover.Sprite("Dark", "Plate_Night", w: PageWidth - 8, h: PlateHeight - 8,
            tint: Colour.White.WithAlpha(0.8f)).Add<CastPart>().BringForward(40);
        busyCover.Label("Text", "This cast is rehearsing", Letters.Title).Says(Words.Mb_Dialog_Title19)
            .Add<CastPart>().BringForward(42);
    }

    /// <summary>
    /// Builds the page in two halves that slide in separately: the tabs from the right, and the
    /// panels with the shared values from below.
    /// </summary>
    static void WritePage(TemplateMaker t)
    {
        t.Add<MemberUnitMain>();
        var upperPart = t.Group("Ctrl1").Animate(Moves.FromRight, firstState: "Off");
        var headerPart = upperPart.Group("Above").Add<CastPart>(static castPart => castPart.m_side = AboveCards);
        var tabs = headerPart.GrowUpright(1.5f, x: 264, y: -98)
            .TabStrip<CommonTab>("Tab", -438, 219, w: 180, "Lessons", "Shows", "Favourites");
        (string Icon, Words Word)[] tabSigns = [("Ic_ParamUp", Words.Mb_TabLessons),
            ("Icon_Type01", Words.Mb_TabShows), ("Cn_Heart", Words.Mb_TabFavourites)];
        // Runs over the signs, not the tabs, so the array must match the three names given to
        // TabStrip. The label is moved right to clear the icon, which ends at -50.
        for (int i = 0; i < tabSigns.Length; i++)
        {
            var tab = tabs.FindChild($"Tab{i + 1}").Says(tabSigns[i].Word);
            tab.Object.FindFirst<Label>()!.Object.Position = new(12, -1, 0);
            tab.FindChild("Ctrl_Btn").Sprite("Icon", tabSigns[i].Icon, -66, 0, w: 32, h: 32).BringForward(4);
        }
        headerPart.Sprite("Line", "White", 0, 195, PageWidth, h: 4, Paint.Lamp);

        // The panels of the three tabs differ only below the cards. What all casts have lies in front of the panels.
        var lowerPart = t.Group("Ctrl2").Animate(Moves.FromBottom, firstState: "Off");
        // AddPanel leaves the panels switched off, so none of the three is seen until something
        // turns it on.
        FillLessonPanel(AddPanel<MemberUnitLesson>(lowerPart, "CtrlTabLesson"));
        FillShowPanel(AddPanel<MemberUnitPerformance>(lowerPart, "CtrlTabPerformance"));
        FillFavouritePanel(AddPanel<MemberUnitFavorite>(lowerPart, "CtrlTabFavorite"));

        // Depth 20 puts the shared values in front of the panels' own parts, which have depths 8
        // and 9, whichever panel is on.
        var valueSums = AddLowerPart(lowerPart, "Sums").Add<Panel>(panel => panel.Depth = 20);
        // Growing by 1.3 alone would push parts at the side out of the page: an x of -488 becomes
        // -634. The shift of 156 towards the middle brings it back to -478, and for side 1 it goes
        // the other way.
        var firstLine = PlaceInFirstLine(valueSums, side: -1);
        firstLine.Label("LabelName", "Biscuits Included",
            Letters.BodyBold.WithColour(Paint.PaperWhite), -452, -120, align: TextAlign.Left);
        firstLine.RoundButton("BtnEdit", "Icon_Edit", RoundLook.Paper, -250, -118, size: 40).FindChild("Ctrl_Btn/Sign")
            .Set<Sprite>(static pen =>
            {
                pen.Width = 34;
                pen.Height = 36;
                pen.Tint = Colour.White;
            });
        var numbers = valueSums.GrowUpright(1.9f, x: 464, y: 116).Group("Numbers");
        // The order ties a value to its icon: the first takes Icon_Type01, the second Icon_Type02,
        // the third Icon_Type03. The names end in Num on the labels.
        string[] valueNames = ["Co", "Ac", "Sr"];
        for (int i = 0; i < valueNames.Length; i++)
        {
            // A plate reaches from -492 to -396, and its number ends 10 before that, at -406. With
            // steps of 122 the third plate ends at -152, just before the word Total at -142.
            numbers.Sprite($"Plate{i}", "Inset", -444 + i * 122, -167, w: 96, h: 34);
            numbers.Sprite($"Type{i}", $"Icon_Type0{i + 1}", -496 + i * 122, -167, w: 36, h: 36);
            numbers.Label($"{valueNames[i]}Num", "4,812",
                Letters.BodyBold, -406 + i * 122, -167, align: TextAlign.Right);
        }
        numbers.Label("Total", "Total", Letters.Secondary, -142, -167, align: TextAlign.Left).Says(Common.Total);
        numbers.Label("TotalNum", "8,946", Letters.Name, 8, -167, align: TextAlign.Right);
    }

    /// <summary>
    /// Makes what the three panels have in common: a carousel with dots and arrows, and the base
    /// below it. The caller's type T decides how the panel behaves, and the returned maker takes
    /// the lower parts.
    /// </summary>
    static TemplateMaker AddPanel<T>(TemplateMaker t, string name) where T : MemberUnitPanel, new()
    {
        var panel = t.Group(name).Add<T>().Off();
        var frame = panel.Group("Units", 0, 48).Add<CarouselFrame>(frame => frame.m_unlitDotColour = Paint.PaperWhite);
        frame.Group("RingArea").AddTouchArea(PageWidth, PlateHeight, depth: 0);
        // The window clips the neighbouring casts at the sides. Its height of 1200 is far more
        // than the plate's 272, so the two rows of cards in upright windows aren't cut off.
        frame.ClippedGroup("Window", PageWidth + 4, 1200).Group("Ring").Add<Carousel>();
        var frontPanel = frame.Group("Edge").Add<Panel>(front => front.Depth = 8);
        // The dots have a CastPart of their own, so that they move below the cards in upright
        // windows, while the arrows stay at the middle of the sides.
        AddLowerPart(frontPanel, "Marks", y: -121).Sprite("PageMark", "Dot_1");
        // The arrow stands right on the page's edge, and its touch area of 70 by 120 is larger
        // than the picture of 44 by 62, to be easier to hit.
        frontPanel.Sprite("ArrowL", "Arrow_L", -528, 0, w: 44, h: 62).AddTouchArea(w: 70, h: 120);
        frontPanel.Sprite("ArrowR", "Arrow_R", 528, 0, w: 44, h: 62).AddTouchArea(w: 70, h: 120);
        panel.Sprite("PanelBase", "Mb_PanelType_00", 0, -164, PageWidth, h: 130)
            .Add<CastPart>(static castPart => castPart.m_side = BelowCards);
        return panel;
    }

    static TemplateMaker AddLowerPart(TemplateMaker t, string name, float y = 0) =>
        t.Group(name, 0, y).Add<CastPart>(static castPart => castPart.m_side = BelowCards);

    /// <summary>
    /// Adds a part of the panel's first line, from the left (-1) or the right (1). In upright windows the buttons have
    /// lines of their own.
    /// </summary>
    static TemplateMaker PlaceInFirstLine(TemplateMaker t, int side) => t.GrowUpright(1.3f, x: -156 * side, y: 36);
    /// <summary>
    /// Enlarges the buttons and centres them around x 271: 271 * 1.7 - 459 is about 2. The rise
    /// moves the line up, for panels that need room below it.
    /// </summary>
    static TemplateMaker PlaceInLastLine(TemplateMaker t, float rise = 0) => t.GrowUpright(1.7f, x: -459, rise - 2);

    static void FillLessonPanel(TemplateMaker t)
    {
        t = AddLowerPart(t, "Below").Add<Panel>(panel => panel.Depth = 9);
        // Has to come before t is replaced below, because t then stands for the last line and its
        // parts would be enlarged twice.
        PlaceInFirstLine(t, side: -1).Sprite("Sign", "Ic_ParamUp", -488, -119, w: 44, h: 44);
        PlaceInFirstLine(t, side: 1).Sprite("CtrlMainPlate", "Name_Plate", 436, -120, w: 130, tint: Paint.Curtain)
            .Label("Text", "Main cast", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1).UprightScale(1.2f)
            .Says(Words.Mb_Main);
        t = PlaceInLastLine(t);
        // The button that makes a cast the main one stands at the end, so that it leaves no gap where it is hidden.
        t.Ticket("BtnMain", "Make Main", TicketLook.Positive, 111, -182, isSmall: true).Says(Words.Mb_MakeMain);
        t.Ticket("BtnClear", "Clear", TicketLook.Negative, 271, -182, isSmall: true, w: 130).Says(Words.Mb_Empty);
        t.Ticket("BtnRecommend", "Cast for Me", TicketLook.Middle, 430, -182, isSmall: true)
            .Says(Words.Mb_Btn_RecommendEdit);
    }

    /// <summary>
    /// Adds the lead skill and the links to what the other panels have. The skill's text takes a
    /// line below the buttons, so these stand at -168 instead of -182, and in upright windows get a
    /// rise of 20.
    /// </summary>
    static void FillShowPanel(TemplateMaker t)
    {
        t = AddLowerPart(t, "Below").Add<Panel>(panel => panel.Depth = 9);
        PlaceInFirstLine(t, side: -1).Sprite("GenreType", "Icon_Type01", -488, -120, w: 50, h: 50);
        // The button that names the kind of skill and the two texts stand in this one group, under
        // one component, though they are enlarged differently in upright windows.
        var skillPart = t.Group("ActiveChangeBtn").Add<MemberUnitPerformance.ActiveChangeButton>();
        PlaceInLastLine(skillPart, rise: 20).Chip("Touch", "Lead skill", x: 84, y: -168, w: 118).UprightAt(92, -181)
            .FindChild("Ctrl_Btn/Label").Object.Name = "SkillType";
        // From here skillPart means the enlarged part for the texts. In upright windows their line
        // is at -205 * 1.6 - 39 = -367, below the buttons at -182 * 1.7 + 18, about -291.
        skillPart = skillPart.GrowUpright(1.6f, x: 319, y: -39);
        skillPart.Label("SkillName", "Opening Bid, Lv 4", Letters.NoteBold, -512, -205, w: 220, align: TextAlign.Left);
        skillPart.Label("SkillInfo", "The comedy of all five counts 24 % more.",
            Letters.Note, -286, -205, w: 440, align: TextAlign.Left);
        t = PlaceInLastLine(t, rise: 20);
        // The badge is added to the same group as the button, so that hiding the group takes both
        // away. Its x of 318 is near the button's right end, at 244 + 80 = 324.
        var linksButton = t.Group("LinkSkillBtn").Add<MemberUnitPerformance.LinkSkillButton>();
        linksButton.Ticket("Button", "Links", TicketLook.Negative, 244, -168, isSmall: true, w: 160)
            .UprightAt(248, -182).Says(Words.Mb_Links);
        linksButton.CountBadge("CtrlPop", count: 2, x: 318, y: -148).UprightAt(326, -160).BringForward(20)
            .FindChild("Num").Object.Name = "LabelNum";
        t.Ticket("RecommendBtn", "Cast for Me", TicketLook.Middle, 430, -168, isSmall: true).UprightAt(430, -182)
            .Says(Words.Mb_Btn_RecommendEdit);
    }

    /// <summary>
    /// The simplest of the three: a sign and one button. As nothing follows the button, t isn't
    /// replaced by the last line here.
    /// </summary>
    static void FillFavouritePanel(TemplateMaker t)
    {
        t = AddLowerPart(t, "Below").Add<Panel>(panel => panel.Depth = 9);
        PlaceInFirstLine(t, side: -1).Sprite("Sign", "Cn_Heart", -488, -120, w: 40, h: 40);
        PlaceInLastLine(t).Ticket("Lineup", "Line-Up", TicketLook.Positive, 400, -182, isSmall: true, w: 220)
            .Says(Words.Mb_Connect);
    }
}
