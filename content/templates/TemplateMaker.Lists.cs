using System.Numerics;
using Quorel.Core;
using Quorel.Engine.Layout;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates;

public sealed partial class TemplateMaker
{
    /// <summary>The depth of a list's camera, just above that of the main layer.</summary>
    const int ListDepth = 51;

    /// <summary>
    /// Adds a window through which the player looks at a long list. "Items" holds the list's items, "View" is its
    /// <see cref="UIScrollViewCamera"/>, and "Bar" its scroll bar at the right, outside the window.
    /// </summary>
    /// <param name="perLine">Items in a line; 0 for a list of rows.</param>
    /// <param name="isInDialog">Whether the list lies in a dialog.</param>
    public TemplateMaker List(string name, float w, float h, float cellWidth, float cellHeight, int perLine = 0,
        float x = 0, float y = 0, bool isInDialog = false) => VerticalList(name, w, h, x, y, isInDialog, (items, camera) =>
        {
            items.Object.Position -= new Vector3(Math.Max(perLine - 1, 0) * cellWidth / 2, 0, 0);
            items.Add<Grid>(grid => (grid.CellWidth, grid.CellHeight, grid.PerLine) = (cellWidth, cellHeight, perLine));
            camera.m_grid = items.Object.Get<Grid>();
        });

    /// <summary>Adds a list for a few rows, which can have different heights and are all there at once.</summary>
    public TemplateMaker Column(string name, float w, float h, float x = 0, float y = 0, float gap = 0,
        bool isInDialog = false) => VerticalList(name, w, h, x, y, isInDialog, (items, camera) =>
        {
            items.Add<Table>(table => (table.Columns, table.Pivot, table.Gap) = (1, Pivot.Top, new(0, gap / 2)));
            camera.m_table = items.Object.Get<Table>();
        });

    /// <summary>
    /// Lets a list reach from the title to below the footer's edge on every shape of screen. The last rows can be
    /// scrolled out from under the campaign balloons.
    /// </summary>
    /// <param name="top">Units from the screen's upper edge, and <paramref name="bottom"/> from the lower one. Null
    /// leaves the list's upper edge where it is, below tabs.</param>
    public TemplateMaker StretchToFooter(float? top = 78, float bottom = 74)
    {
        const float balloonHeight = 56;
        FindChild("View").Set<UIDraggableCamera>(drag => drag.endRoom = drag.scale.Y == 0 ? 0 : balloonHeight);
        return StretchBetween(top is { } topOffset
            ? new(Edge(UIAnchor.Side.Top), 0, -topOffset)
            : new(Object, 0, Object.FindChild("Window")!.Get<Widget>()!.Height / 2f),
            new(Edge(UIAnchor.Side.Bottom), 0, bottom));

        SceneObject Edge(UIAnchor.Side side) =>
            Group(UIAnchor.NameOf(side)).Add<UIAnchor>(anchor => anchor.side = side).Object;
    }

    /// <summary>Sets the cells of a list in upright windows: how many fill a line, and their height.</summary>
    public void UprightCells(float width, float height, int perLine)
    {
        float cellWidth = width / perLine;
        float y = Object.FindChild("Items")!.Position.Y;
        var items = FindChild("Items").UprightAt(-cellWidth * (perLine - 1) / 2, y, cellWidth, height);
        if (items.Object.Get<Grid>() is { PerLine: > 0 }) items.Set<UprightPart>(part => part.m_otherLine = perLine);
    }

    /// <summary>Gives the grid of a dialog fewer items in a line in upright windows, and another height.</summary>
    public TemplateMaker SetUprightGrid(int perLine, float height)
    {
        var window = Object.FindChild("Window");
        FindChild("Bar/Track")
            .Add<EdgeAnchors>(edges => (edges.Top, edges.Bottom) = (new(window, 1, -6), new(window, 0, 12)));
        return Add<GridFit>(fit => (fit.m_perLine, fit.m_height) = (perLine, height));
    }

    /// <summary>Makes this an item of a list, with the size of the list's cells.</summary>
    public TemplateMaker ListItem(float w, float h) =>
        Add<Widget>(cell => (cell.Width, cell.Height) = (w, h))
            .Add<UIScrollViewItem>(item => item.widget = Object.Get<Widget>());

    /// <summary>Lets a list reach from one thing to another.</summary>
    public TemplateMaker StretchBetween(EdgeTie upperTie, EdgeTie lowerTie)
    {
        var window = Object.FindChild("Window")!;
        new TemplateMaker(window, m_page).Add<EdgeAnchors>(edges => (edges.Top, edges.Bottom) = (upperTie, lowerTie));
        if (Object.FindChild("Bar/Track") is { } track)
            new TemplateMaker(track, m_page).Add<EdgeAnchors>(edges => (edges.Top, edges.Bottom) =
                (new(window, 1, -6), new(window, 0, 12)));
        return this;
    }

    /// <summary>Adds a text of any length, read by scrolling. Code changes its <see cref="LongText"/>.</summary>
    public TemplateMaker ScrollingText(string name, string text, Letters letters, float w, float h, float x = 0,
        float y = 0, bool isInDialog = false)
    {
        var list = Column(name, w, h, x, y, isInDialog: isInDialog).Add<LongText>();
        var textLabel = list.FindChild("Items").Label("Text", text, letters, 0, 0, w - 8, align: TextAlign.Left);
        textLabel.Set<Label>(label => label.Fit = TextFit.FollowHeight).Add<TouchArea>(area => area.FitsWidget = true)
            .Add<DragForwarder>()
            .Add<UIScrollViewItem>(item => (item.widget, item.dragCamera) =
                (textLabel.Object.Get<Label>(), textLabel.Object.Get<DragForwarder>()));
        return list;
    }

    /// <summary>Adds a line of items from left to right, which can recycle its items. It has no bar.</summary>
    public TemplateMaker HorizontalList(string name, float w, float h, float cellWidth, float x = 0,
        float y = 0, bool isInDialog = false) => ScrollingList<UIScrollViewCamera>(name, w, h, x, y, new(1, 0), (list, items, camera) =>
        {
            items.Add<Grid>(grid => (grid.CellWidth, grid.CellHeight) = (cellWidth, h));
            (camera.m_grid, camera.m_isDialogItem) = (items.Object.Get<Grid>(), isInDialog);
        });

    /// <summary>
    /// Adds pages as wide as the window, of which one is seen. "Items" holds them, each with a
    /// <see cref="UIScrollViewItem"/>. "Before" and "Next" lead to the other pages, and below stands a dot for each
    /// page.
    /// </summary>
    public TemplateMaker Pages(string name, float w, float h, float x = 0, float y = 0, bool isInDialog = false) =>
        ScrollingList<UIScrollViewCamera>(name, w, h, x, y, new(1, 0), (list, items, camera) =>
        {
            items.Add<Grid>(grid => (grid.CellWidth, grid.CellHeight) = (w, h));
            (camera.m_grid, camera.m_isDialogItem, camera.m_isCentering) = (items.Object.Get<Grid>(), isInDialog, true);
            (camera.m_arrowMin, camera.m_arrowMax) = (AddArrow("Before", "Arrow_L", -1), AddArrow("Next", "Arrow_R", 1));
            var dots = list.Group("Dots", 0, -h / 2 - 18)
                .Add<Grid>(grid => (grid.CellWidth, grid.CellHeight, grid.Pivot) = (24, 24, Pivot.Centre));
            camera.m_radioButton = new()
            {
                table = dots.Object.Get<Grid>(), onSprite = dots.Sprite("On", "Dot_1").Object,
                offSprite = dots.Sprite("Off", "Dot_0").Object
            };

            UIScrollViewCameraBase.Arrow AddArrow(string arrowName, string sprite, int side)
            {
                var arrowObject = list.Sprite(arrowName, sprite, side * (w / 2 + 34)).AddTouchArea().Object;
                return new() { sprite = arrowObject, collision = arrowObject.Get<TouchArea>() };
            }
        });

    /// <summary>
    /// Adds a wheel of items that rise from the first to the last; the one in the middle takes its large form. "Items"
    /// holds them, each with a <see cref="UIScrollViewScalingItem"/>.
    /// </summary>
    public TemplateMaker Wheel(string name, float w, float h, float x = 0, float y = 0, float gap = 0) =>
        ScrollingList<UIScrollViewScaling>(name, w, h, x, y, new(0, 1), (list, items, camera) =>
        {
            items.Add<Table>(table => (table.Columns, table.Pivot, table.Gap, table.Upwards) =
                (1, Pivot.Centre, new(0, gap / 2), true));
            (camera.m_table, camera.m_isCentering) = (items.Object.Get<Table>(), true);
        });

    TemplateMaker VerticalList(string name, float w, float h, float x, float y, bool isInDialog,
        Action<TemplateMaker, UIScrollViewCamera> arrange) =>
            ScrollingList<UIScrollViewCamera>(name, w, h, x, y, new(0, 1), (list, items, camera) =>
            {
                var bar = list.ScrollBar("Bar", h, w / 2 + 16).Add<UIScrollViewCameraBar>();
                (camera.m_scrollBar, camera.m_isDialogItem) = (bar.Object.Get<UIScrollViewCameraBar>(), isInDialog);
                arrange(items, camera);
            });

    /// <param name="axis">1 along the axis on which the list scrolls, 0 along the other.</param>
    TemplateMaker ScrollingList<T>(string name, float w, float h, float x, float y, Vector2 axis,
        Action<TemplateMaker, TemplateMaker, T> arrange) where T : UIScrollViewCameraBase, new()
    {
        var list = Group(name, x, y);
        var window = list.Group("Window").Add<Widget>(widget => (widget.Width, widget.Height) = (w, h)).AddTouchArea()
            .Add<DragForwarder>();
        var items = list.Group("Items").Add<Panel>();
        var view = list.Group("View")
            .Add<Camera>(camera => (camera.Layers, camera.Depth) =
                (1u << AppUIManager.GetLayer(App.UI.MainScrollView), ListDepth))
            .Add<UIDraggableCamera>(drag => (drag.rootForBounds, drag.scale, drag.scrollWheelFactor) =
                (items.Object, axis, axis.Y - axis.X));
        view.Add<T>(camera =>
        {
            (camera.m_topLeft, camera.m_bottomRight) =
                (AddCorner(UIAnchor.Side.TopLeft), AddCorner(UIAnchor.Side.BottomRight));
            arrange(list, items, camera);
        });
        return list;

        UIAnchor AddCorner(UIAnchor.Side side)
        {
            window.Group(side.ToString())
                .Add<UIAnchor>(anchor => (anchor.side, anchor.container) = (side, window.Object));
            return window.Object.FindChild(side.ToString())!.Get<UIAnchor>()!;
        }
    }
}
