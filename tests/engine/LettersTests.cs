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
        public int Seen, Empty, Blurred;
        public Vector2 Size { get; set; } = new(1920, 1080);
        public int DrawCalls => 0;
        public void Begin(Colour ground) => Seen = Empty = Blurred = 0;
        public void SetView(Texture? target, Area pixels, bool clear) { }
        public void End() { }

        public void Draw(Geometry geometry, in Matrix4x4 toClip, Clip? clip = null)
        {
            foreach (var run in geometry.Runs)
                for (int quad = run.FirstQuad; quad < run.FirstQuad + run.QuadCount; quad++)
                {
                    var (low, high) = (geometry.Corners[quad * 4], geometry.Corners[quad * 4 + 2]);
                    if (low.Place == high.Place) continue;
                    Seen++;
                    Vector2 first = OnScreen(low.Place, toClip), size = OnScreen(high.Place, toClip) - first;
                    var cut = new Vector2(
                        high.TexturePlace.X - low.TexturePlace.X, low.TexturePlace.Y - high.TexturePlace.Y)
                        * new Vector2(run.Texture.Width, run.Texture.Height);
                    if (GetPixelOffset(first) > 0.02f || (size - cut).Length() > 0.02f) Blurred++;
                    if (run.Texture.IsDisposed || !HasInk(run.Texture, low.TexturePlace, high.TexturePlace)) Empty++;
                }
        }

        Vector2 OnScreen(Vector3 place, in Matrix4x4 toClip)
        {
            var clip = Vector3.Transform(place, toClip);
            return (new Vector2(clip.X, clip.Y) + Vector2.One) * Size / 2;
        }

        static float GetPixelOffset(Vector2 pixel) =>
            (pixel - new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y))).Length();

        static bool HasInk(Texture texture, Vector2 low, Vector2 high)
        {
            for (int y = (int)MathF.Round(high.Y * texture.Height); y < low.Y * texture.Height; y++)
                for (int x = (int)MathF.Round(low.X * texture.Width); x < high.X * texture.Width; x++)
                    if (texture.Pixels![(y * texture.Width + x) * 4 + 3] > 0) return true;
            return false;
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
        var steadyLabel = AddLabel("船は今夜も出ません", 30);
        var changingLabel = AddLabel("", 60);
        for (int page = 0; page < 60; page++)
        {
            changingLabel.Text = Kanji(0x4E00 + page * 60, 60);
            m_clock.Step(0.016);
            m_scene.RunFrame();
            Assert.Equal((69, 0), (m_painter.Seen, m_painter.Empty));
        }
        Assert.Equal(9, steadyLabel.LetterCount);

        static string Kanji(int first, int count) =>
            string.Concat(Enumerable.Range(first, count).Select(code => (char)code));
    }

    [Fact]
    public void Letters_fall_on_the_pixels_in_every_window_and_size()
    {
        var label = AddLabel("Good evening, 今夜", 22);
        label.Object.Position = new(13.37f, -7.77f, 0);
        foreach (var window in (Vector2[])[new(1136, 640), new(1024, 768), new(1911, 1077)])
            foreach (float scale in (float[])[1, 0.83f])
            {
                m_painter.Size = window;
                label.Object.Scale = new(scale);
                for (int i = 0; i < 4; i++)
                {
                    m_clock.Step(0.016);
                    m_scene.RunFrame();
                }
                Assert.Equal((14, 0), (m_painter.Seen, m_painter.Blurred));
            }
    }

    static Label AddLabel(string text, float size)
    {
        var label = new SceneObject(text, Scene.Current.Find("root")).Add<Label>();
        (label.Text, label.FontSize, label.Width) = (text, size, 1000);
        return label;
    }
}
