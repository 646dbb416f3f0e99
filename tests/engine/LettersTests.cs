/*
 * Runs frames by hand and lets a painter inspect the quads of the labels instead of drawing them.
 * For each quad it works out where the letter falls on the screen and which part of the texture it
 * takes, and counts it as blurred if the two do not match pixel for pixel, or as empty if there is
 * no ink. The constructor creates the scene before any object, and AddLabel finds the root through
 * Scene.Current. The counts start from zero in each frame, so a test reads those of the last one.
 */
using System.Numerics;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;

namespace Quorel.Tests.Engine;

/// <summary>Tests labels while the texture with all letters grows and starts anew.</summary>
[Collection("scene")]
public sealed class LettersTests : IDisposable
{
    /// <summary>A painter that counts the letters that are drawn, and those that are empty or blurred.</summary>
    sealed class WatchingPainter : IPainter
    {
        public int LetterCount, EmptyLetterCount, BlurredLetterCount;
        public Vector2 Size { get; set; } = new(1920, 1080);
        public int DrawCalls => 0;
        public void Begin(Colour ground) => LetterCount = EmptyLetterCount = BlurredLetterCount = 0;
        public void SetView(Texture? target, Area pixels, bool clearsTarget) { }
        public void End() { }

        public void Draw(Geometry geometry, in Matrix4x4 drawingMatrix, Clip? clip = null)
        {
            foreach (var run in geometry.Batches)
                for (int quad = run.FirstQuad; quad < run.FirstQuad + run.QuadCount; quad++)
                {
                    int firstCorner = quad * 4;
                    var (lowCorner, highCorner) = (geometry.Corners[firstCorner], geometry.Corners[firstCorner + 2]);
                    // Quads without area are not letters. The spaces in a text are thus left out
                    // of the count.
                    if (lowCorner.Place == highCorner.Place) continue;
                    LetterCount++;
                    Vector2 lowPixel = ToScreen(lowCorner.Place, drawingMatrix);
                    Vector2 pixelSize = ToScreen(highCorner.Place, drawingMatrix) - lowPixel;
                    var (lowTexturePlace, highTexturePlace) = (lowCorner.TexturePlace, highCorner.TexturePlace);
                    // Y runs downwards in the texture, so the low corner has the greater value and
                    // the subtraction is turned round to give a positive height. Multiplying by
                    // the texture's size turns shares into pixels.
                    var textureSize = new Vector2(highTexturePlace.X - lowTexturePlace.X,
                        lowTexturePlace.Y - highTexturePlace.Y)
                        * new Vector2(run.Texture.Width, run.Texture.Height);
                    // The corner must fall on a whole pixel and the quad must be as large as its
                    // piece of texture; otherwise pixels of the letter get mixed. The 0.02 leaves
                    // room for rounding in floats.
                    bool liesBetweenPixels = GetPixelOffset(lowPixel) > 0.02f;
                    bool isStretched = (pixelSize - textureSize).Length() > 0.02f;
                    if (liesBetweenPixels || isStretched) BlurredLetterCount++;
                    // The disposed texture is tested first, so its pixels are not read. This also
                    // catches a label that still points to a texture which has been replaced.
                    if (run.Texture.IsDisposed || !HasInk(run.Texture, lowTexturePlace, highTexturePlace))
                        EmptyLetterCount++;
                }
        }

        Vector2 ToScreen(Vector3 place, in Matrix4x4 drawingMatrix)
        {
            // Nothing is divided by W, so this holds for a view without perspective. Places from
            // -1 to 1 become 0 to Size: x = 0 gives 960 in a window 1920 wide.
            var clip = Vector3.Transform(place, drawingMatrix);
            return (new Vector2(clip.X, clip.Y) + Vector2.One) * Size / 2;
        }

        static float GetPixelOffset(Vector2 pixel) =>
            (pixel - new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y))).Length();

        static bool HasInk(Texture texture, Vector2 lowCorner, Vector2 highCorner)
        {
            // The high corner has the smaller Y, so rows run from it to the low corner. Rounding
            // keeps a start such as 11.9999 from reaching into the neighbouring row. One pixel
            // with any alpha is enough.
            for (int y = (int)MathF.Round(highCorner.Y * texture.Height); y < lowCorner.Y * texture.Height; y++)
                for (int x = (int)MathF.Round(lowCorner.X * texture.Width); x < highCorner.X * texture.Width; x++)
                    if (texture.Pixels![AlphaIndex(x, y)] > 0) return true;
            return false;

            int AlphaIndex(int x, int y) => (y * texture.Width + x) * 4 + 3;
        }
    }

    readonly WatchingPainter m_painter = new();
    readonly ManualClock m_clock = new();
    readonly Scene m_scene;

    public LettersTests()
    {
        m_scene = new Scene(m_clock, m_painter, new ManualTouches());
        var root = new SceneObject("root");
        root.Add<UiRoot>();
        root.Add<Panel>();
        new SceneObject("camera").Add<Camera>();
    }

    public void Dispose() => m_scene.Dispose();

    [Fact]
    public void Labels_stay_readable_whatever_letters_come()
    {
        // This text stays the same throughout, yet its nine letters must be found again whenever
        // the texture starts anew for the other label.
        var unchangedLabel = AddLabel("船は今夜も出ません", 30);
        var changingLabel = AddLabel("", 60);
        const int unchangedLetterCount = 9, changingLetterCount = 60;
        for (int page = 0; page < 60; page++)
        {
            // Each page brings 60 letters not used before, 3600 in all, so the texture has to drop
            // old ones. Page 1 starts at 0x4E3C.
            changingLabel.Text = CreateKanji(firstCode: 0x4E00 + page * changingLetterCount, changingLetterCount);
            m_clock.Step(0.016);
            m_scene.RunFrame();
            Assert.Equal(unchangedLetterCount + changingLetterCount, m_painter.LetterCount);
            // This is checked after each frame, as letters could be missing in just the one in
            // which the texture changes.
            Assert.Equal(0, m_painter.EmptyLetterCount);
        }
        Assert.Equal(unchangedLetterCount, unchangedLabel.LetterCount);

        static string CreateKanji(int firstCode, int count) =>
            string.Concat(Enumerable.Range(firstCode, count).Select(code => (char)code));
    }

    [Fact]
    public void Letters_fall_on_the_pixels_in_every_window_and_size()
    {
        var label = AddLabel("Good evening, 今夜", 22);
        // Neither this place nor the scale of 0.83 fits the pixel grid, so the label has to align
        // its letters itself.
        label.Object.Position = new(13.37f, -7.77f, 0);
        foreach (var window in (Vector2[])[new(1136, 640), new(1024, 768), new(1911, 1077)])
            foreach (float scale in (float[])[1, 0.83f])
            {
                m_painter.Size = window;
                label.Object.Scale = new(scale);
                // The label has a few frames to adapt to the new window or scale; only the last
                // one is judged.
                for (int i = 0; i < 4; i++)
                {
                    m_clock.Step(0.016);
                    m_scene.RunFrame();
                }
                // The text has 16 characters, of which the two spaces are not drawn.
                Assert.Equal(14, m_painter.LetterCount);
                Assert.Equal(0, m_painter.BlurredLetterCount);
            }
    }

    static Label AddLabel(string text, float size)
    {
        var label = new SceneObject(text, Scene.Current.Find("root")).Add<Label>();
        label.Text = text;
        label.FontSize = size;
        label.Width = 1000;
        return label;
    }
}
