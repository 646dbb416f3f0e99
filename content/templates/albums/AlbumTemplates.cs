/*
 * Registers five builders with the template book, each under the path that its menu class names,
 * and each builder fills the maker it is handed with widgets and the components that work on them.
 * Two builders make whole pages with a scrolling list, two make the items that go in those lists,
 * and one makes the enlarged view of a single picture. A page and its item are tied together by
 * the size constants, so a change to the cells of a list must reach the item as well.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Albums;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringIllust.ID;

namespace Quorel.Content.Templates.Albums;

/// <summary>The book of the cards, and the wall with the pictures of the stories.</summary>
public sealed class AlbumTemplates : ITemplates
{
    /// <summary>The room for each card.</summary>
    const float CellSize = 132;

    /// <summary>The room for each picture of a story.</summary>
    const float PictureWidth = 362, PictureHeight = 206;
    /// <summary>
    /// Shrinks a picture's row and its frame alike in upright windows: 0.85 × 206 makes rows of
    /// about 175, and the frame of 328 becomes about 279 wide. The wall and the item both read it,
    /// which keeps them in step.
    /// </summary>
    const float UprightPictureScale = 0.85f;

    public void Write(TemplateBook templates)
    {
        templates.Add(MenuAlbumMain.Path, WriteCardAlbum);
        templates.Add(MenuAlbumCardSet.Path, WriteCardSet);

        templates.Add(MenuIllustAlbumMain.Path, WritePictureAlbum);
        templates.Add(MenuIllustAlbumItemMain.Path, WritePicture);
        templates.Add(MenuIllustAlbumZoom.Path, WriteEnlargedPicture);
    }

    static void WriteCardAlbum(TemplateMaker t)
    {
        t.Add<MenuAlbumMain>().GrowLikeGuidedPage();
        var topBar = t.Edge(UIAnchor.Side.Top, 0, -102).Group("Btn").Add<CommonAnimatorObject>().Animate(Moves.FromTop)
            .Add<MenuAlbumBtn>();
        topBar.Sprite("CountPlate", "Plate_Night", -468, 0, w: 152, h: 46).UprightAt(-236, 0);
        topBar.Label("Count", "34/120", Letters.BodyBold.WithColour(Paint.Lamp), -468, 1).UprightAt(-236, 1);
        var ownedFilter = topBar.Chip("Owned", "Collected", isLit: false, -290, 0, w: 176).UprightAt(-64, 0)
            .Says(FixedStringAppStringAlbum.ID.Al_Collected);
        // The tick hangs on the chip's inner button, found by the name that Chip gives it, and not
        // on the chip's root.
        ownedFilter.FindChild("Ctrl_Btn").Sprite("Tick", "Check_0", -62, 1, w: 28, h: 28);
        topBar.SortButtons("Sort", "Troupe", 400, 0, w: 186).UprightAt(164, 0);
        var pages = t.Group("Pages").Add<CommonAnimatorObject>().Animate(Moves.FromRight);
        // Both edges must exist before the book, as its anchors take these objects as their
        // targets.
        SceneObject upperEdge = pages.Edge(UIAnchor.Side.Top).Object.Parent!,
            lowerEdge = pages.Edge(UIAnchor.Side.Bottom).Object.Parent!;
        pages.Sprite("Book", "Book", 0, -24, w: 1096, h: 424)
            .Add<EdgeAnchors>(edges =>
            {
                // The book's height follows the screen: its top stays 132 below the upper edge and
                // its bottom 84 above the lower one.
                edges.Top = EdgeAnchor.ToPoint(upperEdge, offset: -132);
                edges.Bottom = EdgeAnchor.ToPoint(lowerEdge, offset: 84);
            })
            .UprightSize(GuidedPages.PaperWidth);
        // Eight cells of 132 make the width of 1056, inside the book's 1096. The margins of 144
        // and 94 are 12 and 10 more than the book's own, so the cards don't run over its ends.
        pages.List("List", w: CellSize * 8, h: 388, cellWidth: CellSize, cellHeight: CellSize, perLine: 8,
            x: -8, y: -24).StretchToFooter(top: 144, bottom: 94).Add<GridFit>(static fit => fit.m_perLine = 4)
            .Add<CommonCamScrollView>();
    }

    static void WriteCardSet(TemplateMaker t)
    {
        t.Add<MenuAlbumCardSet>().ListItem(w: CellSize, h: CellSize);
        // A pocket of 120 in a cell of 132 leaves 6 free on each side, thus 12 between neighbours.
        var pocket = t.Sprite("Pocket", "Inset", 0, 0, w: 120, h: 120)
            .AddTouchArea().Add<RowPressMotion>().SendBack(10);
        // The question mark and the name share one group, so a single switch shows or hides both.
        var missingCard = pocket.Group("Missing");
        missingCard.Label("Question", "?",
            Letters.Title with { Colour = Paint.InkSoft, Effect = TextEffect.None }, 0, 12);
        missingCard.Label("Name", "Priya", Letters.Note, 0, -36, w: 108, h: 22);
        t.Group("Link").Add<CommonLinkIcon>();
    }

    static void WritePictureAlbum(TemplateMaker t)
    {
        t.Add<MenuIllustAlbumMain>().GrowLikeGuidedPage();
        var tabs = t.Edge(UIAnchor.Side.Top, -446, -100).UprightAt(-236, -102).UprightScale(0.8f)
            .TabStrip<MenuIllustAlbumTab>("Tab", 0, 0, w: 192, "First Year", "Second Year", "Third Year",
            "Others").Animate(Moves.FromTop);
        // The order must be that of the tabs above, as the word at index 0 goes to Tab1 and the
        // one at index 3 to Tab4. A further tab needs a further word here.
        Words[] tabWords = [Words.Il_TabBtn_01, Words.Il_TabBtn_02, Words.Il_TabBtn_03, Words.Il_TabBtn_04];
        for (int i = 0; i < tabWords.Length; i++) tabs.FindChild($"Tab{i + 1}").Says(tabWords[i]);
        // The line keeps to the screen's edge, so it isn't on the wall below, whose slide would misplace it.
        t.Edge(UIAnchor.Side.Top, 0, -126).Group("Rule").Add<CommonAnimatorObject>().Animate(Moves.FromRight)
            .Sprite("Line", "White", 0, 0, w: 1088, h: 4, Paint.Lamp);
        var wall = t.Group("Wall").Add<CommonAnimatorObject>().Animate(Moves.FromRight);
        // Three pictures of 362 make 1086, just within the line of 1088 above. Upright rows hold
        // two, and their height must equal the upright height that the item gives itself.
        wall.List("List", w: PictureWidth * 3, h: 420, cellWidth: PictureWidth, cellHeight: PictureHeight, perLine: 3,
            x: -8, y: -24).StretchToFooter(top: 130, bottom: 82)
            .GuidedRows(height: UprightPictureScale * PictureHeight, perLine: 2).Add<CommonCamScrollView>();
        // This note is shown while there are no pictures. Then there are few tabs, and room beside them.
        t.Edge(UIAnchor.Side.TopRight, -24, -100).Group("Note").Add<CommonAnimatorObject>().Animate(Moves.FromRight)
            .Label("Blank", "",
                Letters.Note.WithColour(Paint.Paper) with { LineHeight = 20 }, 0, 0, w: 270, h: 44, TextAlign.Right)
            .Says(Words.Il_Blank_Text01);
    }

    static void WritePicture(TemplateMaker t)
    {
        t.Add<MenuIllustAlbumItemMain>().ListItem(PictureWidth, PictureHeight);
        // Half a row wide, because the wall puts two pictures on each upright row.
        t.UprightSize(w: GuidedPages.RowWidth / 2, h: UprightPictureScale * PictureHeight);
        var frame = t.Sprite("Frame", "Frame_Picture", 0, 4, w: 328, h: 172).AddTouchArea().Add<RowPressMotion>()
            .UprightScale(UprightPictureScale);
        frame.Picture("Img", w: 300, h: 144, x: 0, y: 2);
        // The cloth is as large as the frame and so covers the whole picture. The lock is its
        // child and goes away with it.
        frame.Sprite("Cloth", "Frame_Cloth", 0, 0, w: 328, h: 172).Sprite("Lock", "Lock", 0, 6);
        // The plate sits inside the frame and shrinks with it, so it is enlarged again in upright
        // windows: 0.85 × 1.2 is 1.02, which keeps the title about as large as in wide windows.
        frame.Sprite("TitlePlate", "Plate_Night", 0, -86, w: 220, h: 30).UprightScale(1.2f);
        frame.Label("Title", "Last Boat", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, -85, w: 210, h: 22)
            .UprightScale(1.2f);
        frame.Badge("New", BadgeOf.New, 142, 76);
    }

    static void WriteEnlargedPicture(TemplateMaker t)
    {
        t.Add<MenuIllustAlbumZoom>().Animate(Moves.Fade).Add<Panel>();
        // Far larger than the picture of 1136 × 640, so that it covers the window around it too.
        // It holds the only touch area added here, as the picture gets none.
        t.Sprite("WholeScreen", "White", 0, 0, w: 4000, h: 4000, Paint.Shadow)
            .AddTouchArea(w: 4000, h: 4000, depth: 20);
        t.Picture("Img", w: 1136, h: 640);
    }
}
