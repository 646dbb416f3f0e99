/*
 * Registers the templates of the story list in a template book: the page, the items that fill its
 * lists, and the contents of three dialogs. Write hands the book a path and a lambda for each
 * template. The lambdas share no state but the size constants, which tie the page to its items: a
 * list on the page and the item written for it use the same width and height, so a change to one
 * constant keeps both in step. Item gives an item its behaviour and its size in the form that the
 * scroll views need.
 */
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Features.Story;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringStory.ID;

namespace Quorel.Content.Templates.Story;

/// <summary>The list of stories: tabs, pictures of acts, troupes with their people, and episodes.</summary>
public sealed class StoryListTemplates : ITemplates
{
    /// <summary>
    /// The list area is centred on x = 0, so it runs from -544 to 544. Three cards of 364 take
    /// 1092, about the whole width. Heights are centred on Middle, so the area reaches from -214 to
    /// 178, just below the rule at 191.
    /// </summary>
    const float Width = 1088, Height = 392, Middle = -18, CardWidth = 364, EpisodeWidth = 652, EpisodeHeight = 102, TroupeHeight = 178;

    public void Write(TemplateBook book)
    {
        book.Add(AppSceneStory.MainPath, t =>
        {
            t.Add<StorySelectMain>();
            t.TabStrip<CommonTab>("Tabs", -460, 217, 168, "Main", "Backstage", "Cross", "Mini", "Events");
            // Select counts from 0 but the tabs from 1, so St_TabR_Main goes to "Tabs/Tab1" and
            // St_TabR_Event to "Tabs/Tab5". The words must stand in the same order as the names
            // given to TabStrip above.
            foreach (var (tab, text) in new[] { Words.St_TabR_Main, Words.St_TabR_Back, Words.St_TabR_Cross, Words.St_TabR_Mini, Words.St_TabR_Event }.Select(static (text, index) => (index + 1, text)))
                t.Inside($"Tabs/Tab{tab}").Says(text);
            t.Sprite("Rule", "White", 0, 191, Width + 8, 4, Paint.Lamp);
            // This button spans x from 370 to 542. "Held" (450 to 542) and "Year" (360 to 444) lie
            // on the same ground, so it can't be shown together with them without an overlap.
            t.Chip("SoFar", "Story so far", false, 456, 217, 172).Says(Words.St_CompanyFootstep);
            var bookmarks = t.Sprite("Held", "Plate_Night", 496, 217, 92, 40);
            t.Chip("Year", "All", false, 402, 217, 84);
            bookmarks.Picture("Icon", 34, 34, -24, 0, "Img/Item01/Item01_015.png").Front();
            bookmarks.Label("Bookmarks", "3", Letters.Name.In(Paint.PaperWhite), 18, 0).Front();

            // The three lists share the same height and middle. The episodes are narrower and lie
            // to the right, from -110 to 542, which leaves room for the sheet.
            t.Sideways("Volumes", Width, Height, CardWidth, 0, Middle).Add<CommonCamScrollView>();
            t.List("Troupes", Width, Height, Width, TroupeHeight, 0, 0, Middle).Add<CommonCamScrollView>();
            t.List("Episodes", EpisodeWidth, Height, EpisodeWidth, EpisodeHeight, 0, 216, Middle).Add<CommonCamScrollView>();

            // Spans x from -542 to -126, so 16 remain between the sheet and the episodes.
            var sheet = t.Sprite("Sheet", "Row_0", -334, Middle, 416, Height);
            sheet.Picture("SheetPicture", 378, 270, 0, 44).Front();
            sheet.Label("SheetTitle", "A Story at Eight", Letters.Name, -186, -110, 290, align: TextAlign.Left).Front();
            sheet.Label("SheetRead", "3/7", Letters.Press.In(Paint.InkSoft), 186, -110, align: TextAlign.Right).Front();
            // The sort buttons and "Summary" take the same place on the sheet, so a tab can use
            // one or the other.
            sheet.SortSet("Sort", "All", -104, -158, 160);
            sheet.Chip("Summary", "What happens", false, -104, -157, 160).Says(Words.St_StorySummary);
            sheet.Chip("Unread", "Unread", false, 124, -157, 116);
            // Starts switched off and lies over the middle of the episode list, at x = 216.
            t.Label("Blank", "No story here yet.", Letters.Question.In(Paint.PaperWhite), 216, 40, 560, 80).Says(Words.St_BlankText01).Off();
        });
        book.Add(AppSceneStory.CardPath, t =>
        {
            Item<StoryVolumeCard>(t, CardWidth, Height);
            // The sheet is 12 narrower than its cell, which leaves a gap of 12 between
            // neighbouring cards.
            var sheet = t.Sprite("Sheet", "Row_0", 0, 0, CardWidth - 12, Height - 8).Touch();
            sheet.Picture("Picture", 326, 233, 0, 62).Front();
            sheet.Label("Title", "Whatever You Can Describe", Letters.Press with { Size = 22 }, -160, -86, 328, align: TextAlign.Left).Front();
            var progress = sheet.Group("Progress", 0, -136);
            // The gauge runs from -160 to 76, so it starts flush with the title, and the count
            // ends at 160.
            progress.Gauge("Gauge", GaugeOf.Exp, 236, 0.5f, -42);
            progress.Label("Read", "7/7", Letters.Press.In(Paint.InkSoft), 160, 0, align: TextAlign.Right);
            // The group has the same middle as the picture, and "Dusk" has the picture's size, so
            // the shade covers it exactly. The rising numbers for Front keep the order picture,
            // shade, lock, badge.
            var locked = sheet.Group("Locked", 0, 62);
            locked.Sprite("Dusk", "White", 0, 0, 326, 233, Paint.Night.WithAlpha(0.82f)).Front(2);
            locked.Sprite("Lock", "Lock").Front(3);
            // The child with the number is renamed from "Num" to "New", so code that looks it up
            // must use the new name.
            sheet.Count("Badge", 2, 158, 172).Front(4).Inside("Num").Object.Name = "New";
        });
        book.Add(AppSceneStory.TroupePath, t =>
        {
            Item<StoryTroupeRow>(t, Width, TroupeHeight);
            var row = t.Sprite("Row", "Row_0", 0, 0, Width - 4, TroupeHeight - 6).Touch();
            row.Label("Title", "The Long Way Round", Letters.Name, -526, 62, align: TextAlign.Left).Front();
            // Five places at x = -436, -218, 0, 218 and 436. They are children of the item and not
            // of "Row", so their path is "Person1". The touch areas are 180 wide, which leaves 38
            // between them.
            for (int i = 0; i < 5; i++)
            {
                var person = t.Group($"Person{i + 1}", -436 + i * 218, -18).Touch(180, 130);
                person.Sprite("Frame", "Inset", 0, 0, 168, 122).Front();
                person.Picture("Picture", 156, 111).Front(2);
                person.Count("New", 3, 74, 52).Front(3);
            }
        });
        book.Add(AppSceneStory.EpisodePath, t =>
        {
            Item<StoryEpisodeRow>(t, EpisodeWidth, EpisodeHeight);
            var row = t.Sprite("Row", "Row_0", 0, 0, EpisodeWidth - 8, EpisodeHeight - 8).Touch();
            row.Label("Number", "Episode 2", Letters.Press.In(Paint.Curtain), -300, 20, 400, align: TextAlign.Left).Front();
            row.Label("Title", "Sixty-One Sandwiches", Letters.Name, -300, -13, 400, align: TextAlign.Left).Front();
            // Places count from the right: Frame1 is at 220, Frame2 at 144. A frame of 74 in steps
            // of 76 leaves a gap of 2. Each picture is a child of its frame and needs no place of
            // its own.
            for (int i = 0; i < 2; i++) row.Sprite($"Frame{i + 1}", "Inset", 220 - i * 76, 2, 74, 74).Front().Picture($"Card{i + 1}", 66, 66).Front(2);
            row.Sprite("Arrow", "Story_Go", 288, 2).Front(2);
            row.Group("Guide", 210);
            // Lies on the same spot as the arrow, which it replaces to the eye when both would be
            // there.
            row.Sprite("Locked", "Lock", 288, 2, 40, 44).Front(2);
            row.Badge("New", BadgeOf.New, 268, 34).Front(3);
            row.Ticket("Sample", "A first look", TicketLook.Positive, 84, 2, true, 132).Front(3);
        });
        book.Add(AppSceneStory.OpenPath, t =>
        {
            t.Add<DialogContMStoryOpen>();
            t.Label("labelText", "Episode 2 opens at 1,200 story experience.\nLessons bring it.", Letters.Question, 0, 46, 560, 80);
            // The child "Fill" gets the name "guage". Keep these letters, because a lookup by name
            // must match them exactly.
            t.Gauge("Gauge", GaugeOf.Exp, 440, 0.4f, 0, -28).Inside("Fill").Object.Name = "guage";
            t.Label("labelExpNum", "340/1200", Letters.Name, 0, -66);
        });
        book.Add(AppSceneStory.SummaryPath, t =>
        {
            t.Add<DialogContL_StorySummary>();
            var people = t.Group("m_grid", 0, 92);
            // The first seven pictures lie evenly about the middle, from -336 to 336. The other
            // five go on to the right, up to 896.
            for (int i = 0; i < 12; i++) people.Picture($"People{i + 1}", 104, 104, i * 112 - 336);
            t.Label("m_label_charaInfo", "Everybody", Letters.Name, 0, 92);
            t.Label("m_label_act", "Episodes: 2", Letters.Press.In(Paint.Curtain), 0, 10);
            t.Label("m_label_story", "In the play there are forty guests and one potato.\nRow A can't bear to look, and begins to bring more.\nThen it snows. In the play as well.", Letters.Question, 0, -72, 720, 120);
        });
        book.Add(AppSceneStory.SoFarPath, t =>
        {
            t.Add<StorySoFar>();
            t.Sprite("Line", "White", 0, 34, 960, 4, Paint.Lamp);
            for (int i = 0; i < 5; i++)
            {
                // Acts stand at x = -392 to 392 in steps of 196, at the height of the line that
                // joins them. Frames of 184 leave 12 of it visible between two acts.
                var act = t.Group($"Act{i + 1}", (i - 2) * 196, 34);
                act.Sprite("Frame", "Inset", 0, 0, 184, 134);
                act.Picture("Picture", 172, 123).Front();
                act.Label("Title", "Whatever You Can Describe", Letters.Press, 0, -104, 180, 60);
            }
        });
    }

    /// <summary>
    /// Sets up the root of an item: its behaviour, a Widget with the size of the list's cell, and
    /// the scroll view's item that refers to this Widget. The Widget must be added first, because
    /// the last step fetches it from the same object.
    /// </summary>
    static void Item<T>(TemplateMaker t, float w, float h) where T : CommonCamScrollViewItem, new() =>
        t.Add<T>().Add<Widget>(cell => (cell.Width, cell.Height) = (w, h)).Add<UIScrollViewItem>(item => item.widget = t.Object.Get<Widget>());
}
