/*
 * Tests the scrolling list, its scroll bar and the ring of pages in a small scene built in code,
 * without the game. The constructor makes the window and the grid, CreateList adds a list over
 * them, and FillList gives it entries and records which are shown. Tests then send touches or
 * turns of the wheel, run frames and compare the list's place with heights of cells. Touches take
 * effect only as frames run, so each gesture is followed by enough frames to play it out. The list
 * is itself a camera: it moves over the items, which stay where they are.
 */
using System.Numerics;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Layout;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;

namespace Quorel.Tests.Ui;

/// <summary>A list in a window of 600 x 600, with cells of 200 x 100.</summary>
[Collection("scene")]
public sealed class ListTests : IDisposable
{
    /// <summary>
    /// The height of a cell in scene positions: 100 / 320 = 0.3125.
    /// </summary>
    const float CellHeight = 100 / 320f;

    /// <summary>What a <see cref="Grid"/> that fills no lines has as its number of entries per line.</summary>
    const int SingleColumn = 0;
    readonly TestScene m_testScene = new();
    readonly SceneObject m_root, m_items, m_window;
    /// <summary>
    /// The entries on display by index, kept up to date by the callbacks in FillList. Adding an
    /// index twice throws, so an entry that appears again without having gone fails the test.
    /// </summary>
    readonly SortedDictionary<int, SceneObject> m_shownItems = [];

    public ListTests()
    {
        m_root = new SceneObject("UI") { Layer = AppUIManager.GetLayer(App.UI.Main) };
        m_root.Add<UiRoot>();
        new SceneObject("camera", m_root).Add<Camera>().Layers = 1u << m_root.Layer;
        m_window = new SceneObject("window", m_root);
        (m_window.Add<Widget>().Width, m_window.Get<Widget>()!.Height) = (600, 600);
        m_items = new SceneObject("items", m_root);
        // The grid is switched off and serves the list as the source of the cell size and the
        // entries per line.
        m_items.Add<Grid>().Enabled = false;
        (m_items.Get<Grid>()!.CellWidth, m_items.Get<Grid>()!.CellHeight) = (200, 100);
    }

    public void Dispose() => m_testScene.Dispose();

    /// <summary>
    /// Builds a list over the shared items and window. What a test wants to change before the list
    /// starts goes into configure.
    /// </summary>
    UIScrollViewCamera CreateList(int perLine, Action<UIScrollViewCamera>? configure = null)
    {
        // The object stays inactive until everything is connected, so that the list doesn't start
        // with parts missing.
        var listObject = new SceneObject("list", m_root) { Active = false };
        var camera = listObject.Add<Camera>();
        camera.Layers = 1u << AppUIManager.GetLayer(App.UI.MainScrollView);
        camera.Depth = 1;
        var draggableCamera = listObject.Add<UIDraggableCamera>();
        draggableCamera.rootForBounds = m_items;
        draggableCamera.scale = new(0, 1); // only up and down
        var list = listObject.Add<UIScrollViewCamera>();
        m_items.Get<Grid>()!.PerLine = perLine;
        list.m_grid = m_items.Get<Grid>();
        // Two opposite corners of the window tell the list which part of the scene it has to fill.
        list.m_topLeft = CreateAnchor(UIAnchor.Side.TopLeft);
        list.m_bottomRight = CreateAnchor(UIAnchor.Side.BottomRight);
        configure?.Invoke(list);
        listObject.Active = true;
        RunFrames(3);
        return list;

        UIAnchor CreateAnchor(UIAnchor.Side side)
        {
            var anchor = new SceneObject($"{side}", m_window).Add<UIAnchor>();
            anchor.side = side;
            anchor.container = m_window;
            return anchor;
        }
    }

    SceneObject CreateItem(string name)
    {
        var itemObject = new SceneObject(name, m_items);
        var widget = itemObject.Add<Widget>();
        (widget.Width, widget.Height) = (200, 100);
        itemObject.Add<TouchArea>().FitsWidget = true;
        itemObject.Add<UIScrollViewItem>().widget = widget;
        return itemObject;
    }

    /// <summary>
    /// Hands the list one item as a pattern for the others, and runs two frames so that the first
    /// entries are on display when it returns.
    /// </summary>
    void FillList(UIScrollViewCamera list, int itemCount)
    {
        list.OnStart(CreateItem("row"), itemCount, AppTag.Dynamic, (index, item) => m_shownItems.Add(index, item),
            (index, _) => m_shownItems.Remove(index));
        RunFrames(2);
    }

    void RunFrames(int count) => m_testScene.RunFrames(count);

    static readonly Vector2 s_fingerStart = new(568, 400);

    /// <summary>
    /// Drags the finger by the distance in equal steps and lets go; a positive distance moves it up
    /// and the list on towards its end. Press, moves and release take a frame each, hence steps + 2
    /// frames. A distance of -300 in 3 steps moves to -100, -200 and -300 and runs 5 frames.
    /// </summary>
    void FlickList(float distance, int steps)
    {
        m_testScene.Touches.Press(s_fingerStart);
        for (int i = 1; i <= steps; i++) m_testScene.Touches.Move(s_fingerStart + new Vector2(0, distance * i / steps));
        m_testScene.Touches.Release(s_fingerStart + new Vector2(0, distance));
        RunFrames(steps + 2);
    }

    /// <summary>
    /// The expected number of objects is that of eight lines plus one: 8 x 3 + 1 = 25 and 8 x 1 + 1
    /// = 9. It must not grow with the 5000 entries or by scrolling.
    /// </summary>
    [Theory]
    [InlineData(3, 25)]
    [InlineData(SingleColumn, 9)]
    public void A_few_objects_show_many_entries(int perLine, int objectCount)
    {
        var list = CreateList(perLine);
        FillList(list, itemCount: 5000);
        // A single column is given as 0 entries per line but still has one, so the counts below
        // use at least 1.
        int entriesPerLine = Math.Max(perLine, 1);
        Assert.Equal(objectCount, m_items.Children.Count);
        // Six lines of entries fill the window. Whether the seventh line touches the window is a matter of rounding.
        Assert.Equal(Enumerable.Range(0, 6 * entriesPerLine), m_shownItems.Keys.Take(6 * entriesPerLine));
        Assert.InRange(m_shownItems.Count, 6 * entriesPerLine, 7 * entriesPerLine);
        Assert.All(m_shownItems, entry => Assert.Equal($"{entry.Key}", entry.Value.Name));

        // This pulls the list back beyond its start, from where it must return to entry 0.
        FlickList(distance: -300, steps: 3);
        RunFrames(200);
        Assert.Equal(0, m_shownItems.Keys.First());

        for (int i = 0; i < 20; i++) FlickList(distance: 300, steps: 2);
        Assert.True(m_shownItems.Keys.First() >= 20 * entriesPerLine);
        // Right after a flick the list may still be moving, so one line more than at rest is
        // allowed.
        Assert.InRange(m_shownItems.Count, 6 * entriesPerLine, 8 * entriesPerLine);
        Assert.Equal(objectCount, m_items.Children.Count);

        int firstEntry = 40 * entriesPerLine, lastEntry = 46 * entriesPerLine - 1;
        list.OnSetPos(firstEntry);
        // The place set just before must survive this filter, although it asks to return to the
        // top.
        list.OnFilter(100 * entriesPerLine, returnsToTop: true);
        RunFrames(2);
        Assert.True(m_shownItems.ContainsKey(firstEntry) && m_shownItems.ContainsKey(lastEntry));
        // An item's position is its centre, so half a cell leads to its upper edge.
        float upperEdgeOfFirstEntry = m_shownItems[firstEntry].ScenePosition.Y + CellHeight / 2;
        float upperEdgeOfView = list.Camera_T;
        Assert.Equal(upperEdgeOfView, upperEdgeOfFirstEntry, 4);

        list.OnFilter(createNum: 2, returnsToTop: true);
        RunFrames(200);
        Assert.Equal([0, 1], m_shownItems.Keys);
    }

    [Theory]
    [InlineData(SingleColumn)]
    [InlineData(3)]
    public void A_list_that_scrolls_over_known_entries_allocates_nothing(int perLine)
    {
        var list = CreateList(perLine);
        // The callbacks do nothing here, because recording entries in m_shownItems would itself
        // allocate.
        list.OnStart(CreateItem("row"), itemNum: 5000, AppTag.Dynamic, (_, _) => { }, (_, _) => { });
        // Down, up and down again: the entries that the measured way back passes have then been
        // shown before.
        foreach (float momentum in (float[])[-60, 60, -60]) ScrollBy(momentum);
        float startY = list.Object.ScenePosition.Y;
        long bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        ScrollBy(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - bytesBefore);
        // Makes sure that the list did move, by more than ten cells, since a list at rest would
        // allocate nothing either.
        Assert.True(list.Object.ScenePosition.Y - startY > 10 * CellHeight);

        void ScrollBy(float momentum)
        {
            for (int frame = 0; frame < 100; frame++)
            {
                // The momentum is set anew in each frame, so it doesn't fade on the way.
                list.Object.Get<UIDraggableCamera>()!.currentMomentum = new(0, momentum);
                RunFrames(1);
            }
        }
    }

    [Fact]
    public void A_notch_of_the_wheel_is_a_row_on_slow_machines_too()
    {
        var list = CreateList(perLine: SingleColumn);
        FillList(list, itemCount: 5000);
        var draggableCamera = list.Object.Get<UIDraggableCamera>()!;
        draggableCamera.scrollWheelFactor = 1;
        // Sixty and five frames a second must give the same way, to within a fiftieth of a cell.
        foreach (double frameSeconds in (double[])[1 / 60.0, 1 / 5.0])
            Assert.Equal(CellHeight, MeasureNotch(frameSeconds), CellHeight / 50);

        float MeasureNotch(double frameSeconds)
        {
            // Starting at entry 100 keeps both ends of the list out of reach.
            list.OnSetPos(pageNum: 100);
            RunFrames(2);
            float startY = list.Object.ScenePosition.Y;
            draggableCamera.Scroll(-1);
            const double waitSeconds = 3;
            // The wait is fixed in seconds, not in frames: 3 seconds are only 15 frames on the
            // slow machine.
            m_testScene.RunFrames((int)(waitSeconds / frameSeconds), frameSeconds);
            return Math.Abs(list.Object.ScenePosition.Y - startY);
        }
    }

    [Fact]
    public void A_list_that_is_held_fast_hears_neither_wheel_nor_finger_and_lets_go_of_one()
    {
        var list = CreateList(perLine: SingleColumn);
        FillList(list, itemCount: 5000);
        var draggableCamera = list.Object.Get<UIDraggableCamera>()!;
        draggableCamera.scrollWheelFactor = 1;
        float startY = list.Object.ScenePosition.Y;
        m_testScene.Touches.Press(s_fingerStart);
        RunFrames(2);
        // The finger is still down at this moment. The list must let go of it, so that the release
        // afterwards moves nothing.
        list.DisabledDraggableCamera();
        m_testScene.Touches.Release(s_fingerStart);
        RunFrames(2);
        TurnWheel();
        FlickList(distance: -200, steps: 5);
        Assert.Equal(startY, list.Object.ScenePosition.Y, 5);
        list.EnabledDraggableCamera();
        TurnWheel();
        // Measured from the very first place: exactly one cell shows that the turn and the flick
        // made while the list was held were dropped, not saved up.
        Assert.Equal(CellHeight, Math.Abs(list.Object.ScenePosition.Y - startY), CellHeight / 50);

        void TurnWheel()
        {
            draggableCamera.Scroll(-1);
            RunFrames(200);
        }
    }

    [Fact]
    public void One_tap_beside_the_thumb_turns_the_list()
    {
        var barObject = new SceneObject("bar", m_root) { Position = new(400, 0, 0) };
        var scrollBar = new ScrollBar { Track = CreatePart("track"), Thumb = CreatePart("thumb") };
        barObject.Add(scrollBar);
        barObject.Add<UIScrollViewCameraBar>().m_scrollBar = scrollBar;
        // The bar is connected through configure, as the list must know it before it becomes
        // active.
        var list = CreateList(perLine: SingleColumn, list => list.m_scrollBar = barObject.Get<UIScrollViewCameraBar>());
        const int itemCount = 50;
        FillList(list, itemCount);
        // The bar stands 400 to the right of the middle, which is at 568 on screen: 568 + 400 =
        // 968.
        var lowerEndOfTrack = new Vector2(968, 30);
        m_testScene.Touches.Press(lowerEndOfTrack);
        RunFrames(2);
        m_testScene.Touches.Release(lowerEndOfTrack);
        RunFrames(2);
        // A single tap near the end of the track must lead all the way to the last entry.
        Assert.Equal(itemCount - 1, m_shownItems.Keys.Last());
        // The thumb's touch area is as high as the thumb, so that the track above it can be tapped.
        Assert.Equal(scrollBar.Thumb.Height, scrollBar.Thumb.Object.Get<TouchArea>()!.Extent.Y);
        // A dragged thumb stays under the finger at the point that was touched first.
        var fingerOffsetOnThumb = new Vector2(0, scrollBar.Thumb.Height * 0.4f);
        var fingerStart = ScreenFinder.FindOnScreen(scrollBar.Thumb.Object)!.Value + fingerOffsetOnThumb;
        m_testScene.Touches.Press(fingerStart);
        const float dragDistance = 60;
        var endPosition = fingerStart + new Vector2(0, dragDistance);
        m_testScene.Touches.Move(endPosition);
        m_testScene.Touches.Release(endPosition);
        RunFrames(6);
        float thumbY = ScreenFinder.FindOnScreen(scrollBar.Thumb.Object)!.Value.Y;
        // The touched point of the thumb now, less where it was at first. It equals the finger's
        // way only if the thumb kept its place under the finger.
        float movedDistance = thumbY + fingerOffsetOnThumb.Y - fingerStart.Y;
        Assert.Equal(dragDistance, movedDistance, 1f);
        // The mouse's wheel moves the list also while the pointer is over the scroll bar.
        m_testScene.Touches.Release(endPosition);
        RunFrames(6);
        list.Object.Get<UIDraggableCamera>()!.scrollWheelFactor = 1;
        float startY = list.Object.ScenePosition.Y;
        // The list is near its end here, so the wheel is turned the way that leads back up.
        m_testScene.Touches.TurnWheel(1);
        RunFrames(200);
        Assert.Equal(CellHeight, list.Object.ScenePosition.Y - startY, CellHeight / 50);

        // Makes a track or a thumb of full height. The touch area is 44 wide around a picture of
        // 20, and for the thumb its height of 600 must later shrink along with the thumb.
        Widget CreatePart(string name)
        {
            var part = new SceneObject(name, barObject);
            (part.Add<Widget>().Width, part.Get<Widget>()!.Height) = (20, 600);
            part.Add<TouchArea>().Extent = new(44, 600, 1);
            return part.Get<Widget>()!;
        }
    }

    [Fact]
    public void A_ring_of_pages_goes_round_to_both_sides()
    {
        var ring = new SceneObject("Ring").Add<Carousel>();
        var pages = new List<int>();
        ring.Fill([.. Enumerable.Range(0, 5).Select(static i => new SceneObject($"{i}"))], pageDistance: 100);
        ring.Turned += pages.Add;
        // With five pages, one step back from page 0 gives 4, and one step on from 4 gives 0
        // again.
        int[] steps = [-1, 1, 2, 2, 1], pagesAfterSteps = [4, 0, 2, 4, 0];
        foreach (int pageSteps in steps) ring.Turn(pageSteps);
        Assert.Equal(pagesAfterSteps, pages);
    }

    /// <summary>
    /// Touchpads send parts of a notch. Over a list on the ring's page the wheel moves the list, and not the ring.
    /// </summary>
    [Fact]
    public void A_notch_of_the_wheel_is_a_page_of_a_ring()
    {
        var ring = new SceneObject("Ring", m_root).Add<Carousel>();
        var pages = new List<int>();
        ring.Fill([.. Enumerable.Range(0, 3).Select(i => new SceneObject($"{i}", ring.Object))], pageDistance: 100);
        ring.Turned += pages.Add;
        var area = new SceneObject("Area", m_root).Add<TouchArea>();
        area.Extent = new(400, 400, 1);
        ring.LetTouchesTurn(area);
        FlickList(distance: 0, steps: 1); // the wheel belongs to what was touched last
        const float partOfNotch = -0.4f;
        // The first three turns lead from page 0 to 1, back to 0 and round to 2. The three parts
        // add up to -1.2, so only the third completes a notch and leads to 0. The last, large turn
        // gives a single report, of page 1.
        TurnWheel(-1, 1, 1, partOfNotch, partOfNotch, partOfNotch, -4);
        int[] turnedPages = [1, 0, 2, 0, 1];
        Assert.Equal(turnedPages, pages);
        var listOnPage = CreateList(perLine: SingleColumn).Object.Get<UIDraggableCamera>();
        // From here on the area passes its touches to the list, and the ring must leave the wheel
        // alone.
        area.Object.Add<DragForwarder>().Target = listOnPage;
        TurnWheel(-1);
        Assert.Equal(turnedPages, pages);

        void TurnWheel(params ReadOnlySpan<float> distances)
        {
            foreach (float distance in distances)
            {
                m_testScene.Touches.TurnWheel(distance);
                RunFrames(2);
            }
        }
    }

    [Fact]
    public void A_list_scrolled_past_its_end_springs_back()
    {
        var list = CreateList(perLine: SingleColumn);
        const int itemCount = 20;
        FillList(list, itemCount);
        list.OnSetPos(pageNum: 0);
        float startY = list.Object.ScenePosition.Y;
        FlickList(distance: -200, steps: 5);
        // The list follows the finger beyond its start by more than half a cell before it springs
        // back.
        Assert.True(list.Object.ScenePosition.Y > startY + CellHeight / 2);
        RunFrames(300);
        Assert.Equal(startY, list.Object.ScenePosition.Y, 3);
        // Twenty entries are 2000 high and the window is 600, so the end is reached after 1400 and
        // a flick of 3000 goes well past it.
        FlickList(distance: 3000, steps: 10);
        RunFrames(500);
        var (lastIndex, lastItem) = m_shownItems.Last();
        Assert.Equal(itemCount - 1, lastIndex);
        float lowerEdgeOfLastItem = lastItem.ScenePosition.Y - CellHeight / 2;
        float lowerEdgeOfView = list.Camera_B;
        Assert.Equal(lowerEdgeOfView, lowerEdgeOfLastItem, 3);
    }

    /// <summary>
    /// Here the items are placed by hand and OnStart isn't called. Each item tells through its own
    /// callbacks when it enters or leaves the window.
    /// </summary>
    [Fact]
    public void A_plain_list_tells_what_comes_and_goes()
    {
        var log = new List<string>();
        for (int itemIndex = 0; itemIndex < 12; itemIndex++)
        {
            var item = CreateItem($"{itemIndex}");
            const int itemHeight = 100;
            item.Position = new(0, -itemHeight * itemIndex, 0);
            item.Get<UIScrollViewItem>()!.insideItemCallBack = index => log.Add($"+{index}");
            item.Get<UIScrollViewItem>()!.outsideItemCallBack = index => log.Add($"-{index}");
        }
        // The hidden item must leave no gap: the numbers told below count from 1 and run on
        // without it.
        m_items.Children[3].Get<UIScrollViewItem>()!.Hide = true;
        var list = CreateList(perLine: SingleColumn);
        Assert.Empty(log);
        // The list notices that it rests only when its parent has moved and stopped.
        list.Object.Parent!.Position += new Vector3(0.01f, 0, 0);
        RunFrames(3);
        // Six cells of 100 fill the window of 600.
        Assert.Equal(["+1", "+2", "+3", "+4", "+5", "+6"], log);
        log.Clear();
        FlickList(distance: 230, steps: 10);
        RunFrames(100);
        // The flick of 230 passes two cells, and for each one item goes and the next comes. The
        // list may glide further, so only the first four reports are compared.
        Assert.Equal(["-1", "+7", "-2", "+8"], log.Take(4));
    }
}
