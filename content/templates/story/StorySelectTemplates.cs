/*
 * Registers the templates of the story selection: the page, the items of its lists and the
 * contents of its dialogs. WritePage puts the panels and button bars side by side under one root,
 * names each after its type and starts it in "Off", so that one page can serve every tab. The
 * anchors "Left", "Right" and "Foot" must exist before the lists, whose helpers look them up by
 * name. Item templates use the same size constants as the lists that hold them, and the episode
 * rows are built from shared helpers. Methods whose names begin with Upright give a second layout
 * for upright windows.
 */
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Story.Select;
using Quorel.Features.Story.Select.Bars;
using Quorel.Features.Story.Select.Panels;
using Quorel.Ui.Core;
using TesselLib;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Words = Quorel.Text.FixedStringAppStringStory.ID;

namespace Quorel.Content.Templates.Story;

/// <summary>
/// The list of stories: tabs, and below them pictures of acts and events, troupes with their people, or episodes beside
/// the picture that they belong to.
/// </summary>
public sealed class StorySelectTemplates : ITemplates
{
    /// <summary>
    /// The lists are centred on x = 0 and ListY, so they span x from -544 to 544 and y from -214 to
    /// 178.
    /// </summary>
    const float ListWidth = 1088, ListHeight = 392, ListY = -18;

    /// <summary>The width of an act or an event, which is as high as the list.</summary>
    const float CardWidth = 348;

    /// <summary>
    /// Episode lists mix with a sheet at their left, so they are narrower than ListWidth.
    /// HeadingHeight is for the headings between cross stories, which are lower than episodes.
    /// </summary>
    const float EpisodeWidth = 652, EpisodeHeight = 102, HeadingHeight = 56;

    const float TabWidth = 168;

    /// <summary>The height at which the tabs lie, and the buttons beside them.</summary>
    const float TabsY = 217;

    /// <summary>The middle of the sheet beside the episodes.</summary>
    const float SheetX = -334;

    /// <summary>The height at which the row of buttons lies on the sheet.</summary>
    const float ButtonsY = ListY - 157;

    /// <summary>In upright windows the sheet lies above the episodes.</summary>
    const float UprightSheetHeight = 290, UprightSheetY = ListY + (ListHeight - UprightSheetHeight) / 2;

    /// <summary>In upright windows the buttons stand in two rows at the right of the sheet.</summary>
    const float UpperButtonsY = UprightSheetY - 50, LowerButtonsY = UprightSheetY - 108;

    /// <summary>In upright windows the tabs are as wide as the page.</summary>
    const float UprightTabsScale = 1.26f;

    /// <summary>In upright windows the buttons beside the tabs stand below the tabs, at a height of 151.</summary>
    const float UprightBarsScale = 1.4f, UprightBarsX = ListWidth / 2 * (1 - UprightBarsScale),
        UprightBarsY = 151 - TabsY * UprightBarsScale;

    /// <summary>The colours of the troupes, as on their signs.</summary>
    internal static readonly Colour[] TroupeColours = [Colour.Parse("37783A"), Colour.Parse("B87400"),
        Colour.Parse("A8402A"), Colour.Parse("2F5E93"), Colour.Parse("7D5F42")];
    /// <summary>
    /// The second of two colours that rows get: the first is for open episodes, this one for locked
    /// ones.
    /// </summary>
    static readonly Colour s_lockedColour = Colour.Parse("DDD3C6");

    const string BookmarkPicture = "Img/Item01/Item01_015.png";

    /// <summary>
    /// The paths are the shared folder and the name, and whoever loads a template must ask for
    /// exactly that.
    /// </summary>
    static string PathOf(string name) => AppSceneStory.Folder + name;

    /// <summary>
    /// Acts and events share one layout, as do the two kinds of troupe rows. Only the component on
    /// the root differs, so a change in WriteCard or WriteTroupeRow alters both.
    /// </summary>
    public void Write(TemplateBook templates)
    {
        templates.Add(PathOf("Story"), WritePage);
        templates.Add(PathOf("Story_Main01_Item"), static t => WriteCard<StoryMain01ItemMain>(t));
        templates.Add(PathOf("Story_Event01_Item"), static t => WriteCard<StoryEvent01ItemMain>(t));
        templates.Add(PathOf("Story_Back01_Item"), static t => WriteTroupeRow<StoryBack01ItemMain>(t));
        templates.Add(PathOf("Story_Mini01_Item"), static t => WriteTroupeRow<StoryMini01ItemMain>(t));
        WriteEpisodes(templates);
        WriteDialogs(templates);
    }

    static void WritePage(TemplateMaker t)
    {
        // From here on t is what Edge returns, and all parts of the page go there. Places count
        // from a point 320 below the window's upper edge, so tabs at 217 lie 103 below that edge
        // however high the window is.
        t = t.Add<StorySelectMain>().Edge(UIAnchor.Side.Top, 0, -320);
        t.Sprite("Rule", "White", 0, 191, ListWidth + 8, h: 4, Paint.Lamp);
        // Tabs begin at -544 and end at 312. Enlarged 1.26 times and moved by 22, they run from
        // about -544 to 535, nearly the width of the page.
        var tabs = t.Group("storyCtrlTabR", -460, TabsY).UprightBy(22, 7, UprightTabsScale).Add<StoryCtrlTabR>()
            .Animate(Moves.Fade);
        foreach (var (i, text) in new[] { Words.St_TabR_Main, Words.St_TabR_Back, Words.St_TabR_Cross,
            Words.St_TabR_Mini, Words.St_TabR_Event }.Index())
        {
            // Index counts from 0 and the names from 1, giving "tabRBtn01" to "tabRBtn05". Tabs of
            // 168 in steps of 172 leave 4 between them.
            var tab = tabs.AddTabButton($"tabRBtn0{i + 1}", "Backstage", i * (TabWidth + 4), TabWidth).Says(text);
            tab.FindChild("Ctrl_Btn/Label").UprightBy(0, 0, scale: 1.2f);
            // The children get other names here. Lookups by the first names, such as the one for
            // the label above, must come before the renaming of what they pass through.
            tab.FindChild("Ctrl_Btn/Base").Object.Name = "sprite";
            tab.FindChild("Ctrl_Pop").Object.Name = "pop";
        }

        // Empty points at the sides of the window. The lines of cards take their left and right
        // edges from them, so they must be added before those lists.
        t.Group("Left").Add<UIAnchor>(static anchor => anchor.side = UIAnchor.Side.Left);
        t.Group("Right").Add<UIAnchor>(static anchor => anchor.side = UIAnchor.Side.Right);
        // The middle of "Foot" is on the window's lower edge, so its upper edge is as high as the footer.
        const float footerHeight = 74;
        t.Group("Foot").Add<UIAnchor>(static anchor => anchor.side = UIAnchor.Side.Bottom)
            .Add<Widget>(static foot => foot.Height = 2 * footerHeight);
        // Acts and events come as cards in a line. The helper finds "Left", "Right" and "Foot" in
        // t, so these calls can't move above them.
        AddHorizontalCardList<StoryCtrlMain01>(t);
        AddHorizontalCardList<StoryCtrlEvent01>(t);
        // The cell height is the same constant that WriteTroupeRow uses for its rows, so list and
        // item agree.
        AddPanel<StoryCtrlBack01>(t).List("List", ListWidth, ListHeight, ListWidth,
            StoryChr01ItemMain.MinHeight, perLine: 1, y: ListY).StretchToFooter(top: null);
        AddPanel<StoryCtrlMini01>(t).List("List", ListWidth, ListHeight, ListWidth,
            StoryChr01ItemMain.MinHeight, perLine: 1, y: ListY).StretchToFooter(top: null);
        AddEpisodeList<StoryCtrlMain02>(t);
        AddEpisodeList<StoryCtrlBack02>(t);
        AddEpisodeList<StoryCtrlMini02>(t);
        AddEpisodeList<StoryCtrlEvent02>(t);
        // Works only after AddEpisodeList has run: AddPanel has given the panel this name, and
        // AddSheet has added the StoryPageFit that is changed here.
        t.FindChild(NameOf<StoryCtrlEvent02>()).Set<StoryPageFit>(PutBelowBookmarks);
        // Cross stories need a column and not a list with one cell height, because headings of 56
        // stand among episodes of 102.
        UprightBelowSheet(t, AddSheet<StoryCtrlCross>(t).Column("List", EpisodeWidth, ListHeight, x: 216, ListY));

        // The bar's origin is the middle of the page, so enlarging it also moves its buttons. The
        // offsets make up for that: the right edge stays at 544 * 1.4 - 217.6 = 544, and the
        // height becomes 217 * 1.4 - 152.8 = 151.
        AddButtonBar<StoryCtrlSortBtnMain01>(t).UprightBy(UprightBarsX, UprightBarsY, UprightBarsScale)
            .Chip("main", "Story so far", x: 456, y: TabsY, w: 172).Says(Words.St_CompanyFootstep);
        // These bars are siblings of the panels, not children of their sheets. They get the same
        // StoryPageFit as the panels, so that the buttons stay on the sheet when it grows. The
        // helpers return the bar, so calls can be nested to combine buttons.
        AddUnreadButton(AddButtonBarOnSheet<StoryCtrlSortBtnMain02>(t));
        AddUnreadButton(AddSortButtons(AddButtonBarOnSheet<StoryCtrlSortBtnBack02>(t)));
        AddSortButtons(AddButtonBarOnSheet<StoryCtrlSortBtnMini02>(t));
        AddUnreadButton(AddSortButtons(AddButtonBarOnSheet<StoryCtrlSortBtnCross>(t)));
        // The button ends at 444, and the bookmarks of the bar below begin at 450, so both fit
        // beside each other.
        AddButtonBar<StoryCtrlSortBtnEvent01>(t).UprightBy(UprightBarsX, UprightBarsY, UprightBarsScale)
            .Chip("main", "All", x: 402, y: TabsY, w: 84);
        // The bar needs the same setting as its panel above, or sheet and buttons would be fitted
        // differently. "summary" takes the place that the sort button has on other sheets, so this
        // bar has no sort buttons.
        AddUnreadButton(AddButtonBarOnSheet<StoryCtrlSortBtnEvent02>(t).Set<StoryPageFit>(PutBelowBookmarks))
            .Chip("summary", "What happens", x: SheetX - 104, y: ButtonsY, w: 160).Says(Words.St_StorySummary)
            .UprightAt(156, UpperButtonsY);
        var bookmarks = AddButtonBar<StoryCtrlSortBtnEvent03>(t).UprightBy(UprightBarsX, UprightBarsY, UprightBarsScale)
            .Sprite("ticket", "Plate_Night", 496, TabsY, w: 92, h: 40);
        bookmarks.Picture("Icon", w: 34, h: 34, x: -24, path: BookmarkPicture).BringForward();
        // The icon ends at -7. Text of at most 42 around 18 stays between -3 and 39, clear of the
        // icon and within the plate's half width of 46.
        bookmarks.Label("label", "3", Letters.Name.WithColour(Paint.PaperWhite), 18, 0)
            .MaxWidth(42).BringForward();

        // Used for the episodes of events and for their buttons, so the two can't differ.
        static void PutBelowBookmarks(StoryPageFit pageFit) => pageFit.m_isBelowButtons = true;
    }

    /// <summary>
    /// Names the group after its type and returns it, so that whatever the caller adds lies in the
    /// panel. It stays in "Off" until another state is played.
    /// </summary>
    static TemplateMaker AddPanel<T>(TemplateMaker t) where T : StoryPanel01Base, new() =>
        t.Group(NameOf<T>()).Add<T>().Animate(Moves.Fade, firstState: "Off");
    /// <summary>
    /// Does for buttons what AddPanel does for lists, with the same naming and the same first
    /// state.
    /// </summary>
    static TemplateMaker AddButtonBar<T>(TemplateMaker t) where T : StoryBtnBase, new() =>
        t.Group(NameOf<T>()).Add<T>().Animate(Moves.Fade, firstState: "Off");
    /// <summary>
    /// Turns StoryCtrlMain01 into "storyCtrlMain01". The object's name follows from the class, so
    /// renaming the class renames the object as well. The invariant form keeps the result the same
    /// in every language setting.
    /// </summary>
    static string NameOf<T>() => char.ToLowerInvariant(typeof(T).Name[0]) + typeof(T).Name[1..];

    /// <summary>
    /// Adds a bar whose buttons lie on a sheet, and so must be fitted to the page as the sheet is.
    /// </summary>
    static TemplateMaker AddButtonBarOnSheet<T>(TemplateMaker t) where T : StoryBtnBase, new() =>
        FitToPage(AddButtonBar<T>(t));

    /// <summary>
    /// Adds a line of cards from one edge of the window to the other, where the next card is partly seen.
    /// </summary>
    static void AddHorizontalCardList<T>(TemplateMaker t) where T : StoryPicturesPanel, new()
    {
        // Both points are looked up in the page, not in the new panel, where they don't exist.
        EdgeAnchor leftAnchor = EdgeAnchor.ToPoint(t.Object.FindChild("Left")),
            rightAnchor = EdgeAnchor.ToPoint(t.Object.FindChild("Right"));
        AddPanel<T>(t).Add<StoryPageFit>(static listFit =>
        {
            // Two cards side by side, 696 by 392, are the size that is fitted to the page.
            listFit.m_page = new(2 * CardWidth, ListHeight);
            listFit.m_isLineOfCards = true; // broken into several where they fit
            listFit.m_isBelowButtons = true;
        })
            .HorizontalList("List", ListWidth, ListHeight, CardWidth, y: ListY).StretchToFooter(top: null)
            .FindChild("Window").Set<EdgeAnchors>(edges =>
                (edges.Left, edges.Right, edges.Bottom) = (leftAnchor, rightAnchor, AnchorToFoot(t)));
    }

    /// <summary>
    /// AddSheet returns the panel, so the list becomes the sheet's sibling. It spans x from -110 to
    /// 542, and the sheet ends at -126.
    /// </summary>
    static void AddEpisodeList<T>(TemplateMaker t) where T : StoryPanel02Base, new() =>
        UprightBelowSheet(t, AddSheet<T>(t).List("List",
            EpisodeWidth, ListHeight, EpisodeWidth, EpisodeHeight, x: 216, y: ListY));

    /// <summary>
    /// In upright windows the list moves down by the sheet's height and 8 more. Its upper edge goes
    /// from 178 to -120, just below the sheet's lower edge at -112. Its lower edge is tied to
    /// "Foot", so the list ends there in any window.
    /// </summary>
    static void UprightBelowSheet(TemplateMaker t, TemplateMaker list) =>
        list.StretchToFooter(top: null).UprightAt(0, ListY - UprightSheetHeight - 8).FindChild("Window")
            .Set<EdgeAnchors>(edges => edges.Bottom = AnchorToFoot(t));

    /// <summary>Returns the edge at which all lists end, however large the lists are.</summary>
    static EdgeAnchor AnchorToFoot(TemplateMaker t) => EdgeAnchor.ToUpperEdge(t.Object.FindChild("Foot"));

    /// <summary>Lets a sheet with its episodes, or the buttons on it, grow in high windows.</summary>
    static TemplateMaker FitToPage(TemplateMaker t) =>
        t.Add<StoryPageFit>(static pageFit => pageFit.m_page = new(EpisodeWidth + 60, 800));

    /// <summary>Adds a panel with a sheet that pictures what its episodes belong to, such as an act.</summary>
    static TemplateMaker AddSheet<T>(TemplateMaker t) where T : StoryPanel02Base, new()
    {
        // The panel is fitted as a page of 712 by 800. The bars made by AddButtonBarOnSheet use
        // the same size.
        var panel = FitToPage(AddPanel<T>(t));
        // Beside the episodes the sheet spans x from -542 to -126. In upright windows its middle
        // is at -18 + (392 - 290) / 2 = 33, so its upper edge stays at 178, where the list's was.
        var sheet = panel.Sprite("Sheet", "Row_0", SheetX, ListY, w: 416, ListHeight)
            .UprightAt(0, UprightSheetY, EpisodeWidth - 8, UprightSheetHeight);
        // In upright windows the picture keeps its size and moves left, to x from -312 to 66.
        // Title and count then stand at its right, between 80 and 308, and the buttons below them.
        sheet.Picture("texture", w: 378, h: 270, y: 44).BringForward().UprightAt(-123, 2);
        sheet.Label("title", "A Story at Eight", Letters.BodyBold, -186, -110, w: 290, align: TextAlign.Left)
            .BringForward().UprightAt(80, 92, w: 228, h: 60);
        sheet.Label("read", "3/7", Letters.BodyBold.WithColour(Paint.InkSoft), 186, -110, align: TextAlign.Right)
            .BringForward().UprightAt(308, 40);
        // Starts switched off. It belongs to the panel and not to the sheet, because it lies where
        // the episodes would be: at their middle, or below the sheet in upright windows.
        panel.Label("blankText", "No story here yet.",
                Letters.Question.WithColour(Paint.PaperWhite), 216, 40, w: 560, h: 80)
            .Off().UprightAt(0, UprightSheetY - 260);
        // Callers get the panel, so their lists don't move or scale with the sheet.
        return panel;
    }

    static TemplateMaker AddSortButtons(TemplateMaker bar)
    {
        // The key button spans x from -518 to -358, and the button for the order follows at -330.
        // In upright windows both go to the upper row, at y = -17.
        bar.SortKeyButton("main", "All", SheetX - 104, ButtonsY, w: 160).UprightAt(156, UpperButtonsY);
        bar.SortOrderButton("sub", SheetX + 4, ButtonsY).UprightAt(264, UpperButtonsY);
        return bar;
    }

    static TemplateMaker AddUnreadButton(TemplateMaker bar)
    {
        // Spans x from -268 to -152, to the right of the sort buttons. In upright windows it goes
        // to the lower row, at y = -75, so it never meets them. Set changes the picture on the
        // button, not the name of its object.
        bar.Chip("disp", "Unread", x: SheetX + 124, y: ButtonsY, w: 116)
            .Set<Sprite>(static face => face.Name = "St_BtnDisp_0").UprightAt(134, LowerButtonsY);
        return bar;
    }

    /// <summary>Writes the card of an act or an event.</summary>
    static void WriteCard<T>(TemplateMaker t) where T : StoryPictureItem, new()
    {
        // The item is as large as a cell of the lists in AddHorizontalCardList. The sheet is 12
        // narrower, which leaves that much between two cards.
        t.Add<T>().ListItem(CardWidth, ListHeight);
        var sheet = t.Sprite("sheet", "Row_0", w: CardWidth - 12, h: ListHeight - 8).AddTouchArea();
        // The order of the colours matters: first the plain picture, then the dark tint. The lock
        // further down lies on the middle of this picture.
        sheet.Picture("texture", w: 314, h: 224, y: 66)
            .Add<WidgetColorContainer>(static looks => looks.WidgetColor = [Colour.White, Colour.Parse("4A4378")])
            .BringForward();
        sheet.Label("title", "Whatever You Can Describe",
            Letters.BodyBold with { Size = 22 }, -154, -84, w: 312, align: TextAlign.Left).BringForward();
        var progress = sheet.Group("progress", 0, -136);
        // Runs from -154 to 74, flush with the title at its left. The count ends at 154, flush
        // with the picture's frame of 314 less a little.
        progress.Gauge("Gauge", GaugeOf.Exp, w: 228, filledShare: 0.5f, x: -40);
        progress.Label("read", "7/7", Letters.BodyBold.WithColour(Paint.InkSoft), 154, 0, align: TextAlign.Right);
        sheet.Sprite("locked", "Lock", 0, 66).BringForward(3);
        // FindChild needs the first name, "Num". From then on the number is found as "popNum".
        sheet.CountBadge("Badge", count: 2, x: 150, y: 172).BringForward(4).FindChild("Num").Object.Name = "popNum";
    }

    /// <summary>Writes the row of a troupe with its actors, up to six.</summary>
    static void WriteTroupeRow<T>(TemplateMaker t) where T : StoryChr01ItemMain, new()
    {
        const float height = StoryChr01ItemMain.MinHeight;
        t.Add<T>().ListItem(ListWidth, height);
        var row = t.Sprite("Row", "Row_0", w: ListWidth - 4, h: height - 6).AddTouchArea();
        // Lies on the upper edge of the row, so the sign and the title are placed by their
        // distance from the top, 27, whatever MinHeight is.
        var head = row.Group("Head", 0, height / 2);
        // The container holds the colours of all troupes, in the order of TroupeColours. The
        // colour given to the sprite is only the first look.
        head.Sprite("Sign", "White", -528, -27, w: 8, h: 26, TroupeColours[0])
            .Add<WidgetColorContainer>(static looks => looks.WidgetColor = TroupeColours).BringForward();
        head.Label("labelTitle", "The Long Way Round", Letters.Name, -512, -27, align: TextAlign.Left).BringForward();
        // Six cells of 178 take 1068 of the row's 1084. The pivot in the centre keeps the group of
        // people in the middle of the row.
        var personGrid = row.Grid("places", cellWidth: 178, cellHeight: 130, y: -18)
            .Set<Grid>(static grid => grid.Pivot = Pivot.Centre);
        // Select does nothing by itself. Spreading it into the array runs it once, and this both
        // makes the places, Person1 first, and fills m_chrButton in the same order. Entry 0 is
        // therefore Person1.
        t.Set<T>(troupe => troupe.m_chrButton = [.. Enumerable.Range(1, StoryChr01ItemMain.MaxPeople).Select(i =>
        {
            var person = personGrid.Group($"Person{i}").AddTouchArea(w: 172, h: 130);
            var frame = person.Sprite("Frame", "Inset", w: 168, h: 122).BringForward();
            var picture = person.Picture("Picture", w: 156, h: 111).BringForward(2);
            // Covers the lowest 24 of the picture, as a dark ground on which the name can be read.
            // It lies above the picture and below the badge.
            var plate = person.Sprite("Plate", "White", 0, -43, w: 156, h: 24, Paint.Night.WithAlpha(0.72f))
                .BringForward(3);
            var name = plate.Label("Name", "Nell",
                Letters.BodyBold.WithColour(Paint.PaperWhite) with { Size = 16 }, 0, 1).BringForward(3);
            var newBadge = person.CountBadge("New", count: 3, x: 74, y: 52).BringForward(4);
            // Collects the components of one place, so that the row needn't search for them by
            // name. The exclamation marks hold because the calls above have just added these
            // components.
            return new StoryChr01ItemMain.Button
            {
                m_pop = new() { m_gameObject = newBadge.Object, m_label = newBadge.Object.FindFirst<Label>()! },
                m_button = new()
                {
                    m_collider = person.Object.Get<TouchArea>()!, m_frame = frame.Object.Get<Sprite>()!,
                    m_texture = picture.Object.Get<Picture>()!, m_plate = plate.Object.Get<Sprite>()!,
                    m_name = name.Object.Get<Label>()!,
                },
            };
        })]);
    }

    /// <summary>
    /// The rows share AddEpisodeRow, but each passes the label names under which its own
    /// component's texts are to be found.
    /// </summary>
    static void WriteEpisodes(TemplateBook templates)
    {
        templates.Add(PathOf("Story_Main02_Item"), WriteMainStory);
        templates.Add(PathOf("Story_Back02_Item"), static t =>
        {
            t.Add<StoryBack02ItemMain>();
            var row = AddEpisodeRow(t, numberName: "labelName", titleName: "labelTitle");
            // One picture, at the rightmost place. AddLockedColours returns the row, so the frame
            // is added to it.
            AddFramedPicture(AddLockedColours(row), "card", placeFromRight: 0);
        });
        templates.Add(PathOf("Story_Mini02_Item"),
            static t => AddLockedColours(AddEpisodeRow(t.Add<StoryMini02ItemMain>(), "labelInfo", "labelTitle")));
        templates.Add(PathOf("Story_Event02_Item"), WriteEventEpisode);
        templates.Add(PathOf("Story_Cross_Item"), WriteCrossStory);
        templates.Add(PathOf("Story_Cross_Item_Title"), WriteCrossTitle);
        templates.Add(PathOf("Story_Cross_Item_Blank"), WriteEmptyCrossRow);
    }

    /// <summary>
    /// Starts from the common row and then finds its parts by name to give them colours. The mark
    /// and the number change with the row here, while in other rows only the row's own colour does.
    /// </summary>
    static void WriteMainStory(TemplateMaker t)
    {
        var row = AddEpisodeRow(t.Add<StoryMain02ItemMain>(), "labelStoryNum", "labelTitle");
        row.Object.Add<WidgetColorContainer>().WidgetColor = [Colour.White, s_lockedColour];
        // Open first, locked second, the same order as for the row and the number. A different
        // order in one of them would mix the two looks.
        row.FindChild("Mark")
            .Add<WidgetColorContainer>(static looks => looks.WidgetColor = [Paint.Curtain, Paint.InkDisabled]);
        row.FindChild("labelStoryNum").Add<UILabelColorContainer>(static looks => looks.UILabelColor =
            [TemplateMaker.TextColours(Paint.Curtain), TemplateMaker.TextColours(Paint.InkDisabled)]);
        // Renamed after it was built as "locked", so only "ctrlPop" finds it from now on.
        row.FindChild("locked").Object.Name = "ctrlPop";
        row.Group("Guide", x: 248);
        // Must come after the containers have been added to the row and its mark, since it fetches
        // them from there.
        t.Set<StoryMain02ItemMain>(episodeRow =>
        {
            episodeRow.baseColorContainer = row.Object.Get<WidgetColorContainer>()!;
            episodeRow.numBaseColorContainer = row.FindChild("Mark").Object.Get<WidgetColorContainer>()!;
        });
    }

    /// <summary>
    /// The common row calls the badge "ctrlNew", and here it becomes "Ctrl_New".
    /// </summary>
    static void WriteEventEpisode(TemplateMaker t) =>
        AddLockedColours(AddEpisodeRow(t.Add<StoryEvent02ItemMain>(), "Label_StoryNum", "Label_Title"))
            .FindChild("ctrlNew").Object.Name = "Ctrl_New";

    static void WriteCrossStory(TemplateMaker t)
    {
        // Passes null for both names, because the texts belong to the two groups below, each with
        // labels of its own. AddEpisodeRow makes the inner group a list item, so the root needs
        // its own call below.
        var row = AddLockedColours(AddEpisodeRow(t.Add<StoryCrossItemMain>().Group("crossItem"),
            numberName: null, titleName: null));
        t.ListItem(EpisodeWidth, EpisodeHeight);
        row.Object.Name = "collider";
        // Cross and camp stories have their parts in two groups on the same spot of one row, so
        // only one of them can be shown at a time. The same label names can occur in both, since
        // each lies under its own group.
        var crossStory = row.Group("ctrlCross").Add<StoryCrossItemCross>();
        AddEpisodeTexts(crossStory, "labelName", "labelTitle");
        AddFramedPicture(crossStory, "textureChr01", placeFromRight: 1);
        AddFramedPicture(crossStory, "textureChr02", placeFromRight: 0);
        var campStory = row.Group("ctrlCamp").Add<StoryCrossItemCamp>();
        AddEpisodeTexts(campStory, "labelName", "labelTitle");
        AddFramedPicture(campStory, "textureChr01", placeFromRight: 0);
        // Spans x from 18 to 150. The single picture of a camp story begins at 157, but a second
        // picture, as in "ctrlCross", would lie beneath it.
        campStory.Ticket("btnRead", "A first look", TicketLook.Positive, 84, 2, isSmall: true, w: 132).BringForward(3);
    }

    /// <summary>
    /// Uses the same component as the episodes but has the lower HeadingHeight, for touch area and
    /// list item alike.
    /// </summary>
    static void WriteCrossTitle(TemplateMaker t)
    {
        t.Add<StoryCrossItemMain>().AddTouchArea(EpisodeWidth, HeadingHeight).ListItem(EpisodeWidth, HeadingHeight);
        var headings = t.Group("crossItemTitle");
        // The words come from two enum types. Casting the first to Enum gives the array one
        // element type that fits both. The two headings lie on the same spot, one for each kind of
        // story.
        foreach (var (name, text) in new[] { ("ctrlCross", Words.St_TabR_Cross as Enum), ("ctrlCamp", Common.Camp) })
        {
            var heading = headings.Group(name, 0, -4);
            heading.Label("Text", "Cross", Letters.Name.WithColour(Paint.PaperWhite), -316, 0, align: TextAlign.Left)
                .Says(text);
            heading.Sprite("Line", "White", 60, -2, w: 500, h: 3, Paint.NightPale.WithAlpha(0.6f));
        }
    }

    /// <summary>
    /// Takes the place of an episode, with the same size, where a kind has none to show.
    /// </summary>
    static void WriteEmptyCrossRow(TemplateMaker t)
    {
        t.Add<StoryCrossItemMain>().AddTouchArea(EpisodeWidth, EpisodeHeight).ListItem(EpisodeWidth, EpisodeHeight);
        t.Label("crossItemBlank", "No story here yet.", Letters.Body.WithColour(Paint.PaperWhite), w: 600, h: 60);
    }

    /// <summary>
    /// Colour 0 is for open rows and colour 1 for locked ones. Returns the row, so further parts
    /// can be added.
    /// </summary>
    static TemplateMaker AddLockedColours(TemplateMaker row) =>
        row.Add<WidgetColorContainer>(static looks => looks.WidgetColor = [Colour.White, s_lockedColour]);

    /// <summary>
    /// Makes the root a list item and returns the row inside it, not the root. The names must be
    /// both given or both null: with null for the number no texts are added, and a number without a
    /// title would pass on null.
    /// </summary>
    static TemplateMaker AddEpisodeRow(TemplateMaker t, string? numberName, string? titleName)
    {
        t.ListItem(EpisodeWidth, EpisodeHeight);
        var row = t.Sprite("row", "Row_0", w: EpisodeWidth - 8, h: EpisodeHeight - 8).AddTouchArea();
        row.Sprite("Mark", "White", -312, 2, w: 6, h: 56, Paint.Curtain).BringForward();
        if (numberName != null) AddEpisodeTexts(row, numberName, titleName!);
        row.Sprite("Arrow", "Story_Go", 288, 2).BringForward(2);
        // Lies on the arrow's spot but one step further forward, so a visible lock is drawn over
        // the arrow.
        row.Sprite("locked", "Lock", 288, 2, w: 40, h: 44).BringForward(3);
        row.Badge("ctrlNew", BadgeOf.New, 268, 34).BringForward(3);
        return row;
    }

    /// <summary>
    /// Both texts begin at -296, to the right of the mark, with the number above the title. The
    /// names are parameters because each kind of row expects others.
    /// </summary>
    static void AddEpisodeTexts(TemplateMaker row, string numberName, string titleName)
    {
        row.Label(numberName, "Episode 2",
            Letters.BodyBold.WithColour(Paint.Curtain), -296, 20, w: 400, align: TextAlign.Left).BringForward();
        row.Label(titleName, "Sixty-One Sandwiches", Letters.Name, -296, -13, w: 400, align: TextAlign.Left)
            .BringForward();
    }

    /// <summary>
    /// Place 0 is at x = 194 and place 1 at 118, so frames of 74 leave 2 between them. The place is
    /// also part of the frame's name, so two pictures in one row need different places. The picture
    /// is 66 wide, which leaves a border of 4.
    /// </summary>
    static void AddFramedPicture(TemplateMaker row, string pictureName, int placeFromRight) =>
        row.Sprite($"Frame{placeFromRight}", "Inset", 194 - placeFromRight * 76, 2, w: 74, h: 74).BringForward()
            .Picture(pictureName, 66, 66).BringForward(2);

    static void WriteDialogs(TemplateBook templates)
    {
        templates.Add(PathOf("DialogContM_StoryOpen"), WriteUnlockQuestion);
        templates.Add(PathOf("DialogContM_StoryFilter"), WriteFilter);
        templates.Add(PathOf("DialogContL_StorySummary"), WriteSummary);
        templates.Add(PathOf("DialogContW_TimeAxis"), WriteStorySoFar);
    }

    static void WriteUnlockQuestion(TemplateMaker t)
    {
        t.Add<DialogContMStoryOpen>();
        t.Label("labelText", "Episode 2 opens at 1,200 story experience.\nLessons bring it.",
            Letters.Question, 0, 46, w: 560, h: 80);
        // The child's name changes from "Fill" to "guage". Code that looks for it must use these
        // letters.
        t.Gauge("Gauge", GaugeOf.Exp, w: 440, filledShare: 0.4f, y: -28).FindChild("Fill").Object.Name = "guage";
        t.Label("labelExpNum", "340/1200", Letters.Name, 0, -66);
    }

    static void WriteFilter(TemplateMaker t)
    {
        const float choiceDistance = 140, choiceWidth = 128;
        t.Add<DialogContMStoryFilter>();
        // The stories came out over four hundred days, so they can be from three different years.
        var years = t.Group("ctrl01", 0, 68)
            .Add<Grid>(static grid =>
            {
                grid.CellWidth = choiceDistance;
                grid.Pivot = Pivot.Centre;
            });
        // Four buttons at x = -210, -70, 70 and 210. With a width of 128 they leave 12 between
        // them. Button 1 stands for all years, and the others are numbered from 1, so "btn02" is
        // "Year 1".
        for (int year = 0; year < 4; year++)
            years.Choice<StoryFilterButtonConditions>($"btn0{year + 1}", year == 0 ? "All" : $"Year {year}",
                (year - 1.5f) * choiceDistance, 0, choiceWidth);
        years.FindChild("btn01").Says(Common.All);
        var kinds = t.Group("ctrl02", 0, -20);
        // The type of the array is written out because its words come from two enum types. Each
        // button keeps its kind in m_filterType, so the choice doesn't depend on the order of the
        // buttons. They lie at -140, 0 and 140.
        foreach (var (i, (kind, text)) in new (StoryData.EnumCrossType, Enum)[] { (StoryData.EnumCrossType.All,
            Common.All), (StoryData.EnumCrossType.Cross, Words.St_TabR_Cross),
            (StoryData.EnumCrossType.Camp, Common.Camp) }.Index())
            kinds.Choice<StoryFilterButtonType>($"btn0{i + 1}", "Cross", (i - 1) * choiceDistance, 0, choiceWidth)
                .Set<StoryFilterButtonType>(button => button.m_filterType = kind).Says(text);
    }

    static void WriteSummary(TemplateMaker t)
    {
        t.Add<DialogContL_StorySummary>().UprightWindow(height: 560);
        // The place and the scale for upright windows belong to the outer group, so "m_grid" keeps
        // a place of 0 within it.
        var people = t.Group("All", 0, 92).UprightAt(0, 166).UprightScale(0.74f).Group("m_grid");
        const float distance = 112, firstX = -3 * distance;
        // The first seven pictures lie evenly about the middle, from -336 to 336, and the other
        // five follow to the right, up to 896.
        for (int i = 0; i < 12; i++) people.Picture($"People{i + 1}", w: 104, h: 104, x: firstX + i * distance);
        t.Label("m_label_charaInfo", "Everybody", Letters.Name, 0, 92).UprightAt(0, 166);
        t.Label("m_label_act", "Episodes: 2", Letters.BodyBold.WithColour(Paint.Curtain), 0, 10).UprightAt(0, 94);
        const string sample = "In the play there are forty guests and one potato.\n"
            + "Row A can't bear to look, and begins to bring more.\n"
            + "Then it snows. In the play as well.";
        // Longer summaries scroll in an area 156 high. Upright windows give the text the space
        // from 66 down to -176 and a width of its own. The text lies in the child "Items/Text", so
        // size and alignment must be set there.
        t.ScrollingText("m_label_story", sample, Letters.Question, 700, 156, y: -92, isInDialog: true)
            .UprightList(top: 66, bottom: -176)
            .FindChild("Items/Text").UprightSize(UprightDialogs.RowWidth - 8)
            .Set<Label>(static text => text.Align = TextAlign.Centre);
    }

    static void WriteStorySoFar(TemplateMaker t)
    {
        t.Add<StorySoFar>().UprightWindow(height: 930);
        // In upright windows the line is turned by swapping its measures, not by rotation. It runs
        // from 406 down to -354, with its middle at 26.
        t.Sprite("Line", "White", 0, 34, w: 960, h: 4, Paint.Lamp).UprightAt(0, 26, w: 4, h: 760);
        for (int actIndex = 0; actIndex < 5; actIndex++)
        {
            // In upright windows the line runs down, with the acts to its left and right in turn.
            const float distance = 196, uprightDistance = 152;
            // Acts 1, 3 and 5 go to the left of the line and the others to the right.
            float side = actIndex % 2 == 0 ? -1 : 1;
            // In a wide window the acts stand at x from -392 to 392 on the line. In an upright one
            // the first is at (-140, 330), the second at (140, 178) and the last at (-140, -278),
            // so the third is level with the line's middle.
            var act = t.Group($"Act{actIndex + 1}", (actIndex - 2) * distance, 34)
                .UprightAt(side * 140, 330 - actIndex * uprightDistance);
            act.Sprite("Frame", "Inset", w: 184, h: 134);
            act.Picture("Picture", w: 172, h: 123).BringForward();
            // In upright windows the title goes across the line from its picture: for the first
            // act it is 280 to the right of -140, at 140.
            act.Label("Title", "Whatever You Can Describe", Letters.BodyBold, 0, -104, w: 180, h: 60)
                .UprightAt(side * -280, 0, w: 240, h: 84);
        }
    }
}
