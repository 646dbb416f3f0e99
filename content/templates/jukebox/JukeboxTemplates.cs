/*
 * Builds the jukebox page, its song rows and the song dialogs, each as a template under the path
 * of the component at its root. Write hands the book one method per path, and that method fills
 * the maker that it is given. Places and sizes are given for wide windows first; the calls whose
 * names begin with Upright give those for upright windows, so a part that moves usually needs both
 * changed. The page and the song list share SetUpSongList, and list cells share their size
 * constants with the items that fill them.
 */
using System.Numerics;
using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Widgets;
using Quorel.Features.Jukebox;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringJukebox.ID;

namespace Quorel.Content.Templates.Jukebox;

/// <summary>The jukebox: a record and three favourites at the left, all songs at the right.</summary>
public sealed class JukeboxTemplates : ITemplates
{
    /// <summary>
    /// WritePage uses these as the cell size of the song list and WriteSong as the size of one
    /// item, so a change reaches both. The drawn row is 8 smaller each way, 588 by 86, which leaves
    /// a gap of 8 between rows.
    /// </summary>
    const float RowWidth = 596, RowHeight = 94;

    /// <summary>The room for a record's sleeve in the dialog that chooses a song.</summary>
    const float SleeveSize = 192;

    public void Write(TemplateBook templates)
    {
        templates.Add(MenuJukeboxMain.Path, WritePage);
        templates.Add(MenuJukeboxItemMain.Path, WriteSong);
        templates.Add(DialogContWMusicInfoMain.Path, WriteSongInfo);
        templates.Add(DialogContLSetMusicMain.Path, WriteSongChoice);
        templates.Add(DialogContWMusicListScrollMain.Path, WriteSongList);
        templates.Add(DialogContWMusicListItemMain.Path, WriteSongSleeve);
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<MenuJukeboxMain>();
        var guide = t.Guide("You choose, I announce.\nI have the voice for it.", x: 222, roomAbove: 224);
        // The column has room for five songs below the guide and the player.
        t.Set<GuidedColumn>(static column => column.m_height = 980);
        // A negative scale in x mirrors the figure; its size is 0.72 both ways.
        var figure = guide.FindChild("Figure");
        (figure.Object.Position, figure.Object.Scale) = (new(112, 318, 0), new(-0.72f, 0.72f, 1));
        // Only the figure's upper half is drawn, so that no coat looks out between the panels in front of the guide.
        figure.UprightAt(156, -316, w: 800, h: 1000).Add<Panel>(static panel =>
            (panel.Depth, panel.Clips, panel.ClipArea) = (-1, true, new(-400, 0, 800, 500)));
        // The guide's paper is so narrow that it ends before the songs in windows that are hardly wider than high.
        guide.FindChild("Paper").Set<Sprite>(static paper => paper.Width = 280).Object.Position = new(326, 474, 0);
        // The guide has already placed this line and the plate, so both are moved from where they
        // stand by adding to the position. Setting a position outright would lose the guide's own
        // layout.
        guide.FindChild("Paper/Line").Object.Position += new Vector3(30, 0, 0);
        guide.FindChild("Paper/Plate").Object.Position += new Vector3(16, 0, 0);
        guide.FindChild("Paper").UprightAt(462, -84, w: 330);
        var leftPart = t.Edge(UIAnchor.Side.BottomLeft, 236, 284).UprightAt(320, -296).Group("Info")
            .Add<CommonAnimatorObject>().Animate(Moves.FromLeft).Add<MenuJukeboxInfo>().BringForward(12);
        var player = leftPart.Board("Player", w: 424, h: 176, x: 0, y: 22).UprightAt(0, 0, w: 636, h: 116)
            .BringForward(12);
        // Record and jacket share one place in both layouts, and the jacket is 4 larger, so a
        // jacket that is shown covers the record. Move both together.
        player.Sprite("Record", "Record", -130, 4, w: 132, h: 132).UprightAt(-250, 3, w: 92, h: 92);
        player.Picture("Jacket", w: 136, h: 136, x: -130, y: 4).UprightAt(-250, 3, w: 96, h: 96);
        player.Label("Title", "All Tickets\nAre Returns",
            Letters.BodyBold with { LineHeight = 26 }, 24, 32, w: 176, h: 56, TextAlign.Left)
            .UprightAt(-130, 22, w: 420);
        player.Label("Time", "01:01 / 03:35", Letters.Secondary, 24, -16, align: TextAlign.Left)
            .UprightAt(-130, -22);
        // The gauge comes with a moving part called Fill. It is renamed here, so later lookups
        // must use ProgressBar.
        player.Gauge("Bar", GaugeOf.Exp, w: 168, filledShare: 0.3f, x: 108, y: -46, isSmall: true).UprightAt(190, -20)
            .FindChild("Fill").Object.Name = "ProgressBar";
        var favourites = leftPart.Board("Favourites", w: 424, h: 100, x: 0, y: -122).UprightAt(0, -104, w: 636, h: 92)
            .BringForward(12);
        for (int songIndex = 0; songIndex < 3; songIndex++)
        {
            // Slot and picture use the same formula, so each favourite lies on its slot: x is
            // -164, -84 and -4 in wide windows, and -258, -174 and -90 in upright ones.
            favourites.Sprite($"Slot{songIndex + 1}", "Slot", -164 + songIndex * 80, 2)
                .UprightAt(-258 + songIndex * 84, 2);
            favourites.Picture($"Favourite{songIndex + 1}", w: 70, h: 70, x: -164 + songIndex * 80, y: 2)
                .UprightAt(-258 + songIndex * 84, 2);
        }
        favourites.Ticket("BtnFavourites", "Favourites", TicketLook.Negative, 124, 2, isSmall: true, w: 150)
            .UprightAt(216, 2).Says(Words.Jb_Btn_Favorite);

        var list = t.Group("List").Add<MenuJukeboxList>();
        var topBar = list.Edge(UIAnchor.Side.Top, 0, -102).Group("Top").Add<CommonAnimatorObject>()
            .Animate(Moves.FromTop);
        topBar.Sprite("CountPlate", "Plate_Night", -24, 0, w: 126, h: 44);
        topBar.Label("Count", "9/15", Letters.BodyBold.WithColour(Paint.Lamp), -24, 1);
        topBar.SortButtons("Sort", "All", 398, 0, w: 170);
        topBar.BringForward(14);
        var sheet = list.Sheet("Sheet", w: 644, x: 222, top: 134, bottom: 80, endsBelowLastRow: true);
        // The list gets a fixed height of 396 first and is then stretched to the footer.
        // SetUpSongList needs the maker that this returns, because the scroll component belongs on
        // the list itself.
        SetUpSongList(sheet.List("Songs", w: RowWidth, h: 396, cellWidth: RowWidth, cellHeight: RowHeight,
            x: 212, y: -24).StretchToFooter(top: 144, bottom: 88));
    }

    static void WriteSong(TemplateMaker t)
    {
        t.Add<MenuJukeboxItemMain>().ListItem(RowWidth, RowHeight);
        var row = t.Sprite("Row", "Row_0", 0, 0, w: RowWidth - 8, h: RowHeight - 8)
            .AddTouchArea().Add<RowPressMotion>();
        row.Sprite("Lit", "Row_1", 0, 0, w: RowWidth - 8, h: RowHeight - 8);
        row.Picture("Img", w: 62, h: 62, x: -250, y: 1);
        row.Label("Name", "All Tickets Are Returns", Letters.BodyBold, -206, 20, w: 284, align: TextAlign.Left);
        row.Label("About", "Ludo Ingram, sung",
            Letters.Note with { LineHeight = 18 }, -206, -13, w: 304, h: 36, TextAlign.Left);
        row.Badge("New", BadgeOf.New, 120, 17);
        row.Sprite("Heart", "Cn_Heart", 140, -12, w: 30, h: 30)
            .Label("Mark", "1", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 2);
        row.Label("Length", "3:35", Letters.Secondary, 222, 1, align: TextAlign.Right);
        row.RoundButton("Play", "Sg_Pause", RoundLook.Paper, 254, 1, size: 54).FindChild("Ctrl_Btn")
            .Sprite("Audio", "Mn_BtnAudio_0", 0, 0, w: 54, h: 58);
    }

    static void WriteSongInfo(TemplateMaker t)
    {
        t.Add<DialogContWMusicInfoMain>().UprightWindow(height: 840);
        t.Sprite("Record", "Record", -280, 30, w: 220, h: 220).UprightAt(40, 236);
        t.Picture("Img", w: 230, h: 230, x: -352, y: 30).UprightAt(-32, 236);
        // The text inside has a width of its own, so it is set separately for upright windows, 8
        // less than a dialog's row.
        t.ScrollingText("Text", "", Letters.Body, w: 590, h: 320, x: 168, y: 30, isInDialog: true)
            .UprightList(top: 100, bottom: -316)
            .FindChild("Items/Text").UprightSize(w: UprightDialogs.RowWidth - 8);
    }

    static void WriteSongChoice(TemplateMaker t)
    {
        t.Add<DialogContLSetMusicMain>().UprightWindow(height: 540);
        Words[] headings = [Words.Jb_Track01, Words.Jb_Track02, Words.Jb_Track03];
        for (int i = 0; i < headings.Length; i++)
        {
            // The middle column is i = 1, so x is -236, 0 and 236, and uprightX is -192, 0 and
            // 192.
            float x = (i - 1) * 236, uprightX = (i - 1) * 192;
            t.Label($"Head{i + 1}", "", Letters.Secondary, x, 204).UprightAt(uprightX, 192).Says(headings[i]);
            var slot = t.Sprite($"Slot{i + 1}", "Inset", x, 84, w: 208, h: 200).UprightAt(uprightX, 82, w: 184, h: 184)
                .AddTouchArea().Add<RowPressMotion>();
            slot.Sprite("Plus", "Slot", 0, 0, w: 120, h: 120);
            // The jacket is 176 wide and the plus 120, so a jacket that is shown hides the sign
            // beneath it. Its upright size keeps it inside the slot of 184.
            slot.Picture($"Jacket{i + 1}", w: 176, h: 176).UprightSize(w: 160, h: 160);
            // The name is added to the dialog and not to the slot, so it needs the column's x in
            // both layouts.
            t.Label($"Name{i + 1}", "Slow Water", Letters.BodyBold, x, -48, w: 216, h: 52)
                .UprightAt(uprightX, -40, w: 184);
        }
        t.Label("Hint", "", Letters.Note, 0, -102, w: 700, h: 24).UprightAt(0, -88, w: 560).Says(Words.Jb_Text01);
        t.Ticket("Reset", "Reset", TicketLook.Middle, 0, -148, isSmall: true).UprightAt(0, -134)
            .Says(Words.Jb_Btn_Reset);
    }

    static void WriteSongList(TemplateMaker t)
    {
        t.Add<DialogContWMusicListScrollMain>().UprightWindow(minRowsHeight: SleeveSize);
        // Five sleeves of 192 make a width of 960; upright windows take three to a line, which is
        // 576.
        var list = t.List("List", w: 5 * SleeveSize, h: 348, cellWidth: SleeveSize, cellHeight: SleeveSize, perLine: 5,
            x: 0, y: 28, isInDialog: true);
        SetUpSongList(list.UprightList(top: 424, bottom: -380, rowHeight: SleeveSize, perLine: 3));
    }

    static void WriteSongSleeve(TemplateMaker t)
    {
        t.Add<DialogContWMusicListItemMain>().ListItem(w: SleeveSize, h: SleeveSize);
        // The sleeve is 8 smaller than its cell of 192, which keeps a gap between neighbours.
        var sleeve = t.Sprite("Sleeve", "Row_0", 0, 0, w: 184, h: 184).AddTouchArea().Add<RowPressMotion>();
        sleeve.Sprite("Lit", "Row_1", 0, 0, w: 184, h: 184);
        sleeve.Picture("Img", w: 124, h: 124, x: 0, y: 18);
        sleeve.Label("Name", "Slow Water",
            Letters.Note.WithColour(Paint.Ink) with { LineHeight = 19 }, 0, -65, w: 172, h: 38);
        sleeve.Sprite("Heart", "Cn_Heart", 68, 68, w: 36, h: 36).BringForward()
            .Label("Mark", "1", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 2);
    }

    /// <summary>
    /// Expects the list's own maker: the BlankText label becomes a child of the list, while the
    /// scroll component is added to the list itself. CommonLabelObject goes on the label, because
    /// it is still part of the label's chain of calls.
    /// </summary>
    static void SetUpSongList(TemplateMaker list)
    {
        list.Label("BlankText", "", Letters.Question, 0, 0, w: 560, h: 100).Says(Words.Jb_BlankText01)
            .Add<CommonLabelObject>().BringForward(2);
        list.Add<CommonCamScrollView>();
    }
}
