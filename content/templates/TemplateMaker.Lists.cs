using System.Numerics;
using Quorel.Core;
using Quorel.Engine.Layout;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.List;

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
        float x = 0, float y = 0, bool isInDialog = false) =>
        VerticalList(name, w, h, x, y, isInDialog, (items, camera) =>
        {
            // The items are counted from the middle of the first cell.
            float middleToFirstCell = Math.Max(perLine - 1, 0) * cellWidth / 2;
            items.Object.Position -= new Vector3(middleToFirstCell, 0, 0);
            items.Add<Grid>(grid =>
            {
                (grid.CellWidth, grid.CellHeight) = (cellWidth, cellHeight);
                grid.PerLine = perLine;
            });
            camera.m_grid = items.Object.Get<Grid>();
        });

    /// <summary>Adds a list for a few rows, which can have different heights and are all there at once.</summary>
    public TemplateMaker Column(string name, float w, float h,
        float x = 0, float y = 0, float gap = 0, bool isInDialog = false) =>
        VerticalList(name, w, h, x, y, isInDialog, (items, camera) =>
        {
            items.Add<Table>(table =>
            {
                table.Columns = 1;
                table.Pivot = Pivot.Top;
                table.Gap = new(0, gap / 2);
            });
            camera.m_table = items.Object.Get<Table>();
        });

    /// <summary>
    /// Lets a list reach from the title to below the footer's edge on every shape of screen. The last rows can be
    /// scrolled out from under the campaign balloons.
    /// </summary>
    /// <param name="top">Units from the screen's upper edge. Null leaves the list's upper edge where it is, below
    /// tabs.</param>
    /// <param name="bottom">Units from the screen's lower edge, on a sheet that ends there. Null lets the list reach
    /// the footer itself, however large the page is.</param>
    public TemplateMaker StretchToFooter(float? top = 78, float? bottom = null)
    {
        const float footerRise = 74;
        const float balloonHeight = 56;
        FindChild("View").Set<UIDraggableCamera>(drag => drag.endRoom = drag.scale.Y == 0 ? 0 : balloonHeight);
        float halfHeight = Object.FindChild("Window")!.Get<Widget>()!.Height / 2f;
        EdgeAnchor upperAnchor = top is { } topOffset
            ? EdgeAnchor.ToPoint(Edge(UIAnchor.Side.Top), offset: -topOffset)
            : EdgeAnchor.ToPoint(Object, offset: halfHeight);
        var lowerAnchor = bottom is { } bottomOffset
            ? EdgeAnchor.ToPoint(Edge(UIAnchor.Side.Bottom), offset: bottomOffset)
            : EdgeAnchor.ToPoint(Edge(UIAnchor.Side.Bottom, rise: footerRise));
        return StretchBetween(upperAnchor, lowerAnchor);

        SceneObject Edge(UIAnchor.Side side, float rise = 0) => Group(UIAnchor.NameOf(side))
            .Add<UIAnchor>(anchor => (anchor.side, anchor.m_rise) = (side, rise)).Object;
    }

    /// <summary>Sets the cells of a list in upright windows: how many fill a line, and their height.</summary>
    public void UprightCells(float width, float height, int perLine)
    {
        float cellWidth = width / perLine;
        float y = Object.FindChild("Items")!.Position.Y;
        float firstCellX = -cellWidth * (perLine - 1) / 2;
        var items = FindChild("Items").UprightAt(firstCellX, y, cellWidth, h: height);
        if (items.Object.Get<Grid>() is { PerLine: > 0 })
            items.UprightPerLine(perLine);
    }

    /// <summary>Gives the grid of a dialog fewer items in a line in upright windows, and another height.</summary>
    public TemplateMaker SetUprightGrid(int perLine, float height)
    {
        StretchBar();
        return Add<GridFit>(fit => (fit.m_perLine, fit.m_height) = (perLine, height));
    }

    /// <summary>Makes this an item of a list, with the size of the list's cells.</summary>
    public TemplateMaker ListItem(float w, float h) =>
        Add<Widget>(cell => (cell.Width, cell.Height) = (w, h))
            .Add<UIScrollViewItem>(item => item.widget = Object.Get<Widget>());

    /// <summary>Ties the upper and the lower edge of a list to other objects.</summary>
    public TemplateMaker StretchBetween(EdgeAnchor upperAnchor, EdgeAnchor lowerAnchor)
    {
        new TemplateMaker(Object.FindChild("Window")!, m_page)
            .Add<EdgeAnchors>(edges => (edges.Top, edges.Bottom) = (upperAnchor, lowerAnchor));
        if (Object.FindChild("Bar/Track") != null) StretchBar();
        return this;
    }

    /// <summary>Lets the scroll bar of this list be as long as the list's window, whose height may change.</summary>
    internal void StretchBar()
    {
        var window = Object.FindChild("Window");
        FindChild("Bar/Track").Add<EdgeAnchors>(edges =>
        {
            edges.Top = EdgeAnchor.ToUpperEdge(window, offset: -6);
            edges.Bottom = EdgeAnchor.ToLowerEdge(window, offset: 12);
        });
    }

    /// <summary>Adds a text of any length, read by scrolling. Code changes its <see cref="LongText"/>.</summary>
    public TemplateMaker ScrollingText(string name, string text, Letters letters, float w, float h, float x = 0,
        float y = 0, bool isInDialog = false)
    {
        var list = Column(name, w, h, x, y, isInDialog: isInDialog).Add<LongText>();
        var textLabel = list.FindChild("Items").Label("Text", text, letters, 0, 0, w: w - 8, align: TextAlign.Left);
        textLabel.Set<Label>(label => label.Fit = TextFit.FollowHeight).Add<TouchArea>(area => area.FitsWidget = true)
            .Add<DragForwarder>()
            .Add<UIScrollViewItem>(item =>
            {
                item.widget = textLabel.Object.Get<Label>();
                item.dragCamera = textLabel.Object.Get<DragForwarder>();
            });
        return list;
    }

    /// <summary>Adds a line of items from left to right, which can recycle its items. It has no bar.</summary>
    public TemplateMaker HorizontalList(string name, float w, float h,
        float cellWidth, float x = 0, float y = 0, bool isInDialog = false) =>
        ScrollingList<UIScrollViewCamera>(name, w, h, x, y, Vector2.UnitX, (list, items, camera) =>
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
        ScrollingList<UIScrollViewCamera>(name, w, h, x, y, Vector2.UnitX, (list, items, camera) =>
        {
            items.Add<Grid>(grid => (grid.CellWidth, grid.CellHeight) = (w, h));
            camera.m_grid = items.Object.Get<Grid>();
            camera.m_isDialogItem = isInDialog;
            camera.m_isCentering = true;
            camera.m_arrowMin = AddArrow("Before", "Arrow_L", side: -1);
            camera.m_arrowMax = AddArrow("Next", "Arrow_R", side: 1);
            var dots = list.Group("Dots", 0, -h / 2 - 18)
                .Add<Grid>(grid =>
                {
                    (grid.CellWidth, grid.CellHeight) = (24, 24);
                    grid.Pivot = Pivot.Centre;
                });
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
        ScrollingList<UIScrollViewScaling>(name, w, h, x, y, Vector2.UnitY, (list, items, camera) =>
        {
            items.Add<Table>(table =>
            {
                table.Columns = 1;
                table.Pivot = Pivot.Centre;
                table.Gap = new(0, gap / 2);
                table.Upwards = true;
            });
            (camera.m_table, camera.m_isCentering) = (items.Object.Get<Table>(), true);
        });

    TemplateMaker VerticalList(string name, float w, float h, float x, float y, bool isInDialog,
        Action<TemplateMaker, UIScrollViewCamera> arrange) =>
            ScrollingList<UIScrollViewCamera>(name, w, h, x, y, Vector2.UnitY, (list, items, camera) =>
            {
                var bar = list.ScrollBar("Bar", h, x: w / 2 + 16).Add<UIScrollViewCameraBar>();
                (camera.m_scrollBar, camera.m_isDialogItem) = (bar.Object.Get<UIScrollViewCameraBar>(), isInDialog);
                arrange(items, camera);
            });

    /// <param name="scrollAxis">1 along the axis on which the list scrolls, 0 along the other.</param>
    TemplateMaker ScrollingList<T>(string name, float w, float h, float x, float y, Vector2 scrollAxis,
        Action<TemplateMaker, TemplateMaker, T> arrange) where T : UIScrollViewCameraBase, new()
    {
        var list = Group(name, x, y);
        var window = list.Group("Window").Add<Widget>(widget => (widget.Width, widget.Height) = (w, h)).AddTouchArea()
            .Add<DragForwarder>();
        var items = list.Group("Items").Add<Panel>();
        var view = list.Group("View")
            .Add<Camera>(camera =>
            {
                camera.Layers = 1u << AppUIManager.GetLayer(App.UI.MainScrollView);
                camera.Depth = ListDepth;
            })
            .Add<UIDraggableCamera>(drag =>
            {
                drag.rootForBounds = items.Object;
                drag.scale = scrollAxis;
                drag.scrollWheelFactor = scrollAxis.Y != 0 ? 1 : -1;
            });
        view.Add<T>(camera =>
        {
            camera.m_topLeft = AddCorner(UIAnchor.Side.TopLeft);
            camera.m_bottomRight = AddCorner(UIAnchor.Side.BottomRight);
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
