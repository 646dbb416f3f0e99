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
    /// <summary>Just above the camera of the main layer.</summary>
    const int ListDepth = 51;

    /// <summary>
    /// A window through which the player looks at a long list. "Items" holds the list's items, "View" is its <see cref="UIScrollViewCamera"/>,
    /// and "Bar" its scroll bar at the right, outside the window.
    /// </summary>
    /// <param name="perLine">Items in a line; 0 for a list of rows.</param>
    /// <param name="dialog">The list lies in a dialog.</param>
    public TemplateMaker List(string name, float w, float h, float cellWidth, float cellHeight, int perLine = 0, float x = 0, float y = 0, bool dialog = false) =>
        Scrolled(name, w, h, x, y, dialog, (items, camera) =>
        {
            items.Object.Place -= new Vector3(Math.Max(perLine - 1, 0) * cellWidth / 2, 0, 0);
            items.Add<Grid>(grid => (grid.CellWidth, grid.CellHeight, grid.PerLine) = (cellWidth, cellHeight, perLine));
            camera.m_grid = items.Object.Get<Grid>();
        });

    /// <summary>As <see cref="List"/>, for a few rows that can have different heights and are all there at once.</summary>
    public TemplateMaker Column(string name, float w, float h, float x = 0, float y = 0, float gap = 0, bool dialog = false) =>
        Scrolled(name, w, h, x, y, dialog, (items, camera) =>
    {
        items.Add<Table>(table => (table.Columns, table.Pivot, table.Gap) = (1, Pivot.Top, new(0, gap / 2)));
        camera.m_table = items.Object.Get<Table>();
    });

    /// <summary>A list then reaches from the title to below the footer's edge on every shape of screen.</summary>
    /// <param name="top">Units from the screen's upper edge, and <paramref name="bottom"/> from the lower one.</param>
    public TemplateMaker Stretched(float top = 78, float bottom = 74)
    {
        var window = Object.Child("Window")!;
        new TemplateMaker(window, m_page).Add<EdgeAnchors>(edges => (edges.Top, edges.Bottom) = (new(Edge(UIAnchor.Side.Top), 0, -top), new(Edge(UIAnchor.Side.Bottom), 0, bottom)));
        new TemplateMaker(Object.Child("Bar/Track")!, m_page).Add<EdgeAnchors>(edges => (edges.Top, edges.Bottom) = (new(window, 1, -6), new(window, 0, 12)));
        return this;

        SceneObject Edge(UIAnchor.Side side) => Group(UIAnchor.NameOf(side)).Add<UIAnchor>(anchor => anchor.side = side).Object;
    }

    TemplateMaker Scrolled(string name, float w, float h, float x, float y, bool dialog, Action<TemplateMaker, UIScrollViewCamera> arrange)
    {
        var list = Group(name, x, y);
        var window = list.Group("Window").Add<Widget>(widget => (widget.Width, widget.Height) = (w, h)).Touch().Add<DragForwarder>();
        // All lists lie on one layer: whatever stands in the place where a list's camera looks is seen there. So each has a place of its own.
        var away = Away(list.Object);
        var items = list.Group("Items", away.X, away.Y).Add<Panel>();
        var view = list.Group("View", away.X, away.Y).Add<Camera>(camera =>
            (camera.Layers, camera.Depth) = (1u << AppUIManager.GetLayer(App.UI.MainScrollView), ListDepth))
            .Add<UIDraggableCamera>(drag => (drag.rootForBounds, drag.scale, drag.scrollWheelFactor) = (items.Object, new(0, 1), 0.1f));
        var bar = list.ScrollBar("Bar", h, w / 2 + 16).Add<UIScrollViewCameraBar>();
        view.Add<UIScrollViewCamera>(camera =>
        {
            (camera.m_topLeft, camera.m_bottomRight) = (Corner(UIAnchor.Side.TopLeft), Corner(UIAnchor.Side.BottomRight));
            (camera.m_scrollBar, camera.m_isDialogItem) = (bar.Object.Get<UIScrollViewCameraBar>(), dialog);
            arrange(items, camera);
        });
        return list;

        UIAnchor Corner(UIAnchor.Side side)
        {
            window.Group(side.ToString()).Add<UIAnchor>(anchor => (anchor.side, anchor.container) = (side, window.Object));
            return window.Object.Child(side.ToString())!.Get<UIAnchor>()!;
        }
    }

    /// <summary>A place that no other list has, and that stays the same from one packing to the next.</summary>
    Vector2 Away(SceneObject list)
    {
        const int places = 97, step = 2400;
        uint number = 2166136261;
        foreach (char letter in $"{m_page.Root.Name}/{m_page.PathOf(list)}") number = (number ^ letter) * 16777619;
        return new((number % places + 2) * step, (int)(number / places % places - places / 2) * step);
    }
}
