/*
 * Checks where the corners of drawn widgets lie, by reading the geometry that a painter collects
 * instead of drawing it. AddWidget builds the smallest tree that shows a widget: a root with a
 * panel, a camera and the widget itself. Each test makes its TestScene first, then the widget,
 * then runs frames. The painter empties its list when a frame begins, so a test that compares two
 * frames has to copy the first one's corners.
 */
using System.Numerics;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class EdgeTests
{
    /// <summary>A painter that keeps the corners of all that was drawn in the last frame.</summary>
    sealed class CornerPainter : IPainter
    {
        public List<Vertex> Corners { get; } = [];
        public Vector2 Size => new(1136, 640);
        public int DrawCalls => 0;
        public void Begin(Colour ground) => Corners.Clear();
        public void SetView(Texture? target, Area pixels, bool clearsTarget) { }
        public void Draw(Geometry geometry, in Matrix4x4 drawingMatrix, Clip? clip = null) =>
            Corners.AddRange(geometry.Corners);
        public void End() { }
    }

    static T AddWidget<T>() where T : Widget, new()
    {
        var root = new SceneObject("root");
        root.Add<UiRoot>();
        root.Add<Panel>();
        new SceneObject("camera").Add<Camera>();
        return new SceneObject(typeof(T).Name, root).Add<T>();
    }

    [Fact]
    public void A_picture_that_stands_askew_fades_out_within_a_pixel()
    {
        var painter = new CornerPainter();
        using var testScene = new TestScene(painter);
        var picture = AddWidget<Picture>();
        picture.Texture = new Texture(10, 10, new byte[400]);
        testScene.RunFrames();
        // A straight picture is a single quad without a fading edge.
        Assert.Equal(4, painter.Corners.Count);
        picture.Object.RotationDegrees = new(0, 0, 8);
        testScene.RunFrames();
        // Each of the four sides gets a strip with two transparent corners, which makes eight.
        Assert.Equal(8, painter.Corners.Count(static corner => corner.Tint.A == 0));
        // The corners of the fading edge come after the picture's four.
        var (solidCorner, fadedCorner) = (painter.Corners[4], painter.Corners[5]);
        // A unit of the scene is half the window's height.
        float edgeInPixels = Vector3.Distance(solidCorner.Place, fadedCorner.Place) * painter.Size.Y / 2;
        // With a height of 640 a unit is 320 pixels, so the edge must be about 0.0028 to 0.0047
        // units wide.
        Assert.InRange(edgeInPixels, low: 0.9f, high: 1.5f);
    }

    /// <summary>The sprite is cut from a large texture of which a single pixel is painted.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_piece_is_drawn_where_it_shows_something_and_stays_in_its_place(bool isMirrored)
    {
        const int width = 1024, height = 512;
        byte[] pixels = new byte[width * height * 4];
        const int paintedX = 600, paintedY = 100;
        pixels[AlphaIndex(paintedX, paintedY)] = 255;
        var texture = new Texture(width, height, pixels);
        var painter = new CornerPainter();
        using var testScene = new TestScene(painter);
        var sprite = AddWidget<Sprite>();
        // The sprite spans 512 to 912 across and 0 to 500 down, so the painted pixel lies inside
        // it, 88 pixels from its left side and 100 from row 0.
        sprite.Atlas = new(texture, pixelsPerUnit: 2,
            [new("Arm", X: 512, Y: 0, Width: 400, Height: 500, Pad: new(9, 9, 9, 9))]);
        sprite.Name = "Arm";
        sprite.Mirrored = isMirrored;
        sprite.FitToSprite();
        testScene.RunFrames();
        // A copy is needed, as the painter clears its list in the next frame.
        Vertex[] wholeCorners = [.. painter.Corners];
        Assert.NotNull(texture.PaintedAreas);
        // The first frame showed the whole sprite, and the painted areas are known after it.
        // Changing the tint has the corners made anew, now only for the painted piece.
        sprite.Tint = Colour.Black;
        testScene.RunFrames();
        Vertex[] cornersOfPaintedPiece = [.. painter.Corners];
        // The piece may be roomier than the one pixel, which is only 0.000005 of 400 by 500, but
        // must be far smaller than the whole.
        Assert.InRange(GetArea(cornersOfPaintedPiece) / GetArea(wholeCorners), 0.01f, 0.1f);
        // The piece shows each point of the picture where the whole picture showed it.
        var wholeSize = wholeCorners[2].Place - wholeCorners[0].Place;
        var wholeTextureSize = wholeCorners[2].TexturePlace - wholeCorners[0].TexturePlace;
        foreach (var corner in cornersOfPaintedPiece)
        {
            // Gives the corner's share of the way from corner 0 to corner 2 in the texture, for
            // each axis; the same share of the way in the scene must lead to its place. As the
            // differences keep their signs, this also holds for the mirrored sprite.
            var placeInWholePicture = (corner.TexturePlace - wholeCorners[0].TexturePlace) / wholeTextureSize;
            Assert.Equal(wholeCorners[0].Place.X + placeInWholePicture.X * wholeSize.X, corner.Place.X, 1e-4f);
            Assert.Equal(wholeCorners[0].Place.Y + placeInWholePicture.Y * wholeSize.Y, corner.Place.Y, 1e-4f);
        }

        // Pixels take four bytes with alpha last: (100 * 1024 + 600) * 4 + 3 = 412003 for the
        // painted one.
        static int AlphaIndex(int x, int y) => (y * width + x) * 4 + 3;
        static float GetArea(Vertex[] quad) =>
            MathF.Abs((quad[2].Place.X - quad[0].Place.X) * (quad[2].Place.Y - quad[0].Place.Y));
    }
}
