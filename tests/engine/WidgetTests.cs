/*
 * Checks widgets, panels, cameras and textures by building a small scene, running frames and
 * reading the results back from the widgets or from the test painter, which counts draw calls.
 * xUnit makes a new instance for each test case, so each one starts with its own scene, a root
 * that carries the interface and a panel, and one camera. Widgets are put under that root unless a
 * test names another parent. Changes to the scene or the window are mostly followed by RunFrame
 * before a test looks at their effect.
 */
using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;

namespace Quorel.Tests.Engine;

/// <summary>
/// xUnit does not run classes of one collection in parallel. Scene objects here are made without
/// naming a scene, so keep the attribute on classes that build scenes in this way.
/// </summary>
[Collection("scene")]
public sealed class WidgetTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so the test scene exists before the
    /// first scene object is made.
    /// </summary>
    readonly TestScene m_testScene = new();
    readonly SceneObject m_root;
    readonly Panel m_panel;
    /// <summary>
    /// Two texture pixels make one unit. "Button" is 40 pixels wide with pads of 2 on either side,
    /// so its body is 36 pixels or 18 units wide.
    /// </summary>
    readonly Atlas m_atlas = new(new Texture(100, 100, pixels: null), 2, [
        new("Plain", X: 0, Y: 0, Width: 20, Height: 20),
        new("Button", X: 20, Y: 0, Width: 40, Height: 40, Pad: new(2, 2, 2, 6), Slice: new(10, 10, 10, 14))]);

    public WidgetTests()
    {
        m_root = new SceneObject("root");
        m_root.Add<UiRoot>();
        m_panel = m_root.Add<Panel>();
        new SceneObject("camera").Add<Camera>();
    }

    public void Dispose() => m_testScene.Dispose();

    void RunFrame() => m_testScene.RunFrames();

    /// <summary>
    /// Puts the widget on an object of its own, under m_root when no parent is given, so that
    /// m_panel draws it. A greater depth lies nearer to the viewer.
    /// </summary>
    T Add<T>(int depth = 0, SceneObject? under = null) where T : Widget, new()
    {
        var widget = new SceneObject(typeof(T).Name, under ?? m_root).Add<T>();
        widget.Depth = depth;
        return widget;
    }

    Sprite AddSprite(string name, int depth = 0)
    {
        var sprite = Add<Sprite>(depth);
        (sprite.Atlas, sprite.Name) = (m_atlas, name);
        return sprite;
    }

    [Fact]
    public void Widgets_of_one_atlas_go_out_in_one_draw()
    {
        for (int i = 0; i < 50; i++) AddSprite(name: i % 2 == 0 ? "Plain" : "Button", depth: i % 3);
        for (int i = 0; i < 10; i++) Add<Label>(depth: 2).Text = "Letters " + i;
        RunFrame();
        // Both pictures come from one atlas, so the sprites of the three depths need one draw. The
        // labels lie in front of them and need the second.
        Assert.Equal(2, m_testScene.Painter.DrawCalls);
        // A label between the sprites splits their draw: the sprites below it, the label, the
        // sprites above it and the ten labels at depth 2 make four.
        Add<Label>(depth: 1).Text = "between";
        RunFrame();
        Assert.Equal(4, m_testScene.Painter.DrawCalls);
    }

    /// <summary>Each figure has a body, and a face in front of the body.</summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 4)]
    public void Of_two_figures_side_by_side_one_stands_before_the_other(bool isDrawnAsGroup, int drawCalls)
    {
        m_panel.FarToNear = true;
        for (int i = 0; i < 2; i++)
        {
            var figure = new SceneObject("figure", m_root);
            // Without groups the depths of both figures mix: two bodies, then two faces, in two
            // draws. A group keeps its figure together, so body, face, body, face take four.
            if (isDrawnAsGroup) figure.Add<DrawGroup>();
            var body = Add<Sprite>(depth: 0, figure);
            (body.Atlas, body.Name) = (m_atlas, "Plain");
            Add<Label>(depth: 1, figure).Text = "face";
        }
        RunFrame();
        Assert.Equal(drawCalls, m_testScene.Painter.DrawCalls);
    }

    /// <summary>A picture with nothing on it but two spots.</summary>
    [Fact]
    public void A_large_picture_is_drawn_only_where_it_shows_something()
    {
        const int width = 1024, height = 512;
        (int X, int Y)[] spots = [(10, 20), (900, 400)];
        byte[] pixels = new byte[width * height * 4];
        foreach (var (x, y) in spots) pixels[AlphaIndex(x, y)] = 255;
        var texture = new Texture(width, height, pixels);
        // Empty rows are counted from the end of the pixel array up to the last spot: 512 - 1 -
        // 400 = 111. The spots must therefore stay sorted by Y.
        Assert.Equal(height - 1 - spots[^1].Y, texture.EmptyRows);
        var areas = texture.PaintedAreas!;
        // The half leads to the middle of the pixel. Areas are shares of the texture with Y
        // pointing up, while rows in the array run down, hence the 1 minus. Exactly one area may
        // hold each spot.
        foreach (var (x, y) in spots)
            Assert.Single(areas, area => area.Contains(new((x + 0.5f) / width, 1 - (y + 0.5f) / height)));
        Assert.True(areas.Sum(static area => area.Width * area.Height) < 0.05f);
        byte[] solidPixels = [.. Enumerable.Repeat((byte)255, width * height * 4)];
        // A picture without transparent parts has no list of areas, so callers must expect null.
        // The texture gets a copy because solidPixels is changed below.
        Assert.Null(new Texture(width, height, [.. solidPixels]).PaintedAreas);
        // A single pixel that the background shines through ends the solid rows.
        const int translucentRow = 300;
        solidPixels[AlphaIndex(x: 7, translucentRow)] = 254;
        // Rows 301 to 511 stay solid, which makes 211. An alpha of 254 is enough to end the run.
        int rowsBehindTranslucentOne = height - 1 - translucentRow;
        Assert.Equal(rowsBehindTranslucentOne, new Texture(width, height, solidPixels).SolidRows);

        // A pixel takes four bytes, and the last of them is alpha.
        static int AlphaIndex(int x, int y) => (y * width + x) * 4 + 3;
    }

    [Fact]
    public void A_label_follows_its_text_and_breaks_lines()
    {
        var label = Add<Label>();
        label.FontSize = 20;
        label.Fit = TextFit.FollowText;
        label.Text = "[FF0000]Nell[-] waits";
        float wholeWidth = label.Width;
        Assert.InRange(wholeWidth, low: 60, high: 130);
        // "Nell", the blank and "waits" make 4 + 1 + 5 letters. The colour marks are not counted.
        Assert.Equal(10, label.LetterCount);
        // From here the width is given and the height follows. One unit less than the whole text
        // needs forces a break.
        label.Fit = TextFit.FollowHeight;
        label.Width = wholeWidth - 1;
        Assert.Equal(2, label.LineCount);
        label.Text = "ここから、ふねがでます。";
        // Four letters of 20 units fit on a line, so the 12 letters would need only three lines if
        // a line could begin with any sign.
        label.Width = 20 * 4 + 1;
        // "、" may not begin a line, so the letter before it goes along.
        Assert.Equal(4, label.LineCount);
        RunFrame();
    }

    [Fact]
    public void Nothing_is_allocated_while_widgets_rest_or_scroll()
    {
        var list = new SceneObject("list", m_root);
        for (int rowIndex = 0; rowIndex < 100; rowIndex++)
        {
            // AddSprite puts the object under m_root, so it has to be moved under the list to
            // scroll with it.
            AddSprite("Button").Object.PutUnder(list);
            var label = Add<Label>(depth: 1, list);
            label.Text = "Row " + rowIndex;
            label.Effect = TextEffect.Outline;
        }
        list.Add<Panel>().Clips = true;
        // A first pass over the same positions lets one-time work, such as compiling methods and
        // growing buffers, happen before the count begins. Without it the measured pass would
        // include those allocations.
        for (int i = 0; i < 40; i++) ScrollTo(i);
        long bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 40; i++) ScrollTo(i);
        for (int i = 0; i < 40; i++) RunFrame();
        // Covers 40 scrolled frames and 40 frames at rest, and counts this thread only.
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - bytesBefore);

        void ScrollTo(int i)
        {
            list.Position = new(0, i * 3.3f, 0);
            RunFrame();
        }
    }

    sealed class OpenSprite : Sprite
    {
        /// <summary>
        /// The tuple is evaluated from left to right, so the quads are written before they are
        /// counted.
        /// </summary>
        public (int Written, int Counted) WriteAndCountQuads(Span<Vertex> corners) =>
            (WriteQuads(corners), CountQuads());
    }

    /// <summary>
    /// The widget reaches from -50 to 50. A bordered sprite keeps its pad of one unit, hence 51,
    /// and half of it needs two of its three columns, or 6 quads. A plain sprite stretches the pad
    /// with the body, by 100 / 18. Tiles keep their pads and measure 20 x 20 units, so 5 columns
    /// and 3 rows make 15 quads. Nothing filled means nothing written.
    /// </summary>
    [Theory]
    [InlineData(SpriteKind.Bordered, 1, FillWay.Right, 9, -51, 51)]
    [InlineData(SpriteKind.Bordered, 0.5f, FillWay.Right, 6, -51, 0)]
    [InlineData(SpriteKind.Bordered, 0.5f, FillWay.Left, 6, 0, 51)]
    [InlineData(SpriteKind.Plain, 1, FillWay.Right, 1, -50 - 100 / 36f * 2, 50 + 100 / 36f * 2)]
    [InlineData(SpriteKind.Plain, 0.25f, FillWay.Clockwise, 1, 0, 50 + 100 / 36f * 2)]
    [InlineData(SpriteKind.Plain, 0.25f, FillWay.CounterClockwise, 1, -50 - 100 / 36f * 2, 0)]
    [InlineData(SpriteKind.Tiled, 1, FillWay.Right, 15, -50, 50)]
    [InlineData(SpriteKind.Plain, 0, FillWay.Up, 0, 0, 0)]
    public void A_sprite_fills_its_widget(
        SpriteKind spriteKind, float filledShare, FillWay way, int quadCount, float leftEdge, float rightEdge)
    {
        // The picture's body has 18 x 16 units, and around it lie pads of 1, 1, 1 and 3 units. The sprite stretches it.
        var sprite = new OpenSprite
        {
            Atlas = m_atlas, Name = "Button", Width = 100, Height = 50, Kind = spriteKind,
            Filled = filledShare, FillWay = way
        };
        // Each quad takes four corners, so there is room for 100 quads.
        var corners = new Vertex[400];
        var (writtenQuads, countedQuads) = sprite.WriteAndCountQuads(corners);
        Assert.Equal(quadCount, writtenQuads);
        // The count is an upper bound, not the exact number of quads written.
        Assert.True(countedQuads >= writtenQuads);
        // Min and Max throw on an empty sequence.
        if (writtenQuads == 0) return;
        Assert.Equal(leftEdge, corners.Take(writtenQuads * 4).Min(corner => corner.Place.X), 3);
        Assert.Equal(rightEdge, corners.Take(writtenQuads * 4).Max(corner => corner.Place.X), 3);
    }

    [Fact]
    public void Letters_are_called_ready_once_and_appear_one_by_one()
    {
        var label = Add<Label>();
        var letterShow = label.Object.Add<LetterByLetter>();
        // Frames no longer move the show on, so the calls of Advance alone decide how much time
        // has passed.
        letterShow.MovesItself = false;
        letterShow.LettersPerSecond = 10;
        int rebuildCount = 0;
        label.Text = "Good evening";
        label.OnReadyToDraw = () =>
        {
            rebuildCount++;
            letterShow.Play();
        };
        RunFrame();
        RunFrame();
        // Two frames have run, but the text was built once, so the handler ran once. Play has set
        // the shown letters back to 0.
        Assert.Equal((1, 0), (rebuildCount, label.ShownLetters));
        // At 10 letters a second 0.45 seconds give 4.5 letters, and only whole ones appear.
        letterShow.Advance(0.45f);
        Assert.Equal(4, label.ShownLetters);
        letterShow.Pause();
        // Time that passes during a pause is lost: five seconds would be enough for the 12 letters
        // of the text.
        letterShow.Advance(5);
        Assert.False(letterShow.IsDone);
        letterShow.Resume();
        letterShow.Advance(5);
        Assert.True(letterShow.IsDone);
    }

    /// <summary>
    /// A window wider than 1136 : 640 keeps an active height of 640. A narrower one keeps the width
    /// of 1136 and gains height: 1136 / 1024 * 768 = 852.
    /// </summary>
    [Theory]
    [InlineData(1136, 640, 640)]
    [InlineData(2340, 1080, 640)]
    [InlineData(1024, 768, 852)]
    public void The_interface_is_two_units_high_in_every_window(float width, float height, float activeHeight)
    {
        var root = m_root.Get<UiRoot>()!;
        int resizeCount = 0;
        root.Resized += () => resizeCount++;
        m_testScene.Painter.Size = new(width, height);
        RunFrame();
        Assert.Equal(activeHeight, root.ActiveHeight, 0);
        // The root's scale shrinks as the active height grows, so their product stays 2.
        Assert.Equal(2, root.ActiveHeight * m_root.Scale.Y, 4);
        // The test scene begins with a window of 1136 x 640, so setting that size raises no event.
        Assert.Equal(width == 1136 ? 0 : 1, resizeCount);
    }

    [Fact]
    public void What_hangs_on_an_edge_follows_it_when_the_window_changes()
    {
        var (holderSprite, hangingSprite) = (AddSprite("Plain"), AddSprite("Plain"));
        // A share of 1 is the holder's right edge, and the offset moves the anchor 10 units to the
        // left of it.
        hangingSprite.Object.Add<EdgeAnchors>().Right = new(holderSprite.Object, Share: 1, Offset: -10);
        foreach (float x in new[] { 0f, 300, -80 })
        {
            holderSprite.Object.Position = new(x, 0, 0);
            m_testScene.Painter.Size = new(1136 + x, 640);
            RunFrame();
            RunFrame();
            // Area is relative to the object's position, and both objects lie under m_root, so the
            // two sums can be compared.
            float hangingEdge = hangingSprite.Object.Position.X + hangingSprite.Area.Right;
            Assert.Equal(x + holderSprite.Area.Right - 10, hangingEdge, 0.5f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_camera_leads_to_the_screen_and_back(bool hasPerspective)
    {
        var cameraObject = new SceneObject("other") { Position = new(3, 1, -5), RotationDegrees = new(0, 20, 0) };
        var camera = cameraObject.Add<Camera>();
        camera.Perspective = hasPerspective;
        camera.Viewport = new(0.5f, 0, 0.5f, 0.5f);
        var pointAhead = camera.Object.ScenePosition + camera.Object.Forward * 4;
        var pixel = camera.SceneToScreen(pointAhead);
        // The viewport is the right half and the lower half of a window of 1136 x 640, with Y
        // counted from the bottom. Its middle is at 0.75 * 1136 = 852 and 0.25 * 640 = 160. Z is
        // the distance from the camera.
        var middleOfViewport = new Vector3(852, 160, 4);
        Assert.True((pixel - middleOfViewport).Length() < 0.01f);
        var pointAside = new Vector3(3.5f, 1.2f, 2);
        // The way back needs the Z that SceneToScreen returned, since a pixel without a distance
        // stands for a whole line of points.
        Assert.True((camera.ScreenToScene(camera.SceneToScreen(pointAside)) - pointAside).Length() < 0.001f);
    }

    [Fact]
    public void Widgets_follow_their_panel_layer_and_opacity()
    {
        var sprite = AddSprite("Plain");
        var innerObject = new SceneObject("inner", m_root);
        var innerPanel = innerObject.Add<Panel>();
        RunFrame();
        Assert.Equal(m_panel, sprite.Panel);
        sprite.Object.PutUnder(innerObject);
        // Moving the object changes its panel at once, without a frame in between.
        Assert.Equal(innerPanel, sprite.Panel);
        innerPanel.Discard();
        RunFrame();
        // With the inner panel gone, the sprite falls back to the next panel above it, although it
        // still lies under innerObject.
        Assert.Equal(m_panel, sprite.Panel);
        Assert.Equal(1, m_testScene.Painter.DrawCalls);
        const int layer = 5;
        // Layers is a mask with one bit for each layer. The camera now sees layer 5 only, and the
        // sprite is not on it yet.
        m_testScene.Scene.GetService<Canvas>().Cameras[0].Layers = 1u << layer;
        RunFrame();
        Assert.Equal(0, m_testScene.Painter.DrawCalls);
        sprite.Object.Layer = layer;
        RunFrame();
        Assert.Equal(1, m_testScene.Painter.DrawCalls);
    }
}
