namespace Quorel.Desktop;

/// <summary>A few shapes that show that the window draws, until the game itself does.</summary>
sealed class Sample : IDisposable
{
    readonly Texture m_white = new(1, 1, [255, 255, 255, 255], "white");
    readonly Geometry m_shapes = new();

    public Sample()
    {
        for (int i = 0; i < 12; i++)
        {
            var corners = m_shapes.Add(m_white, null, 1);
            var tint = Colour.Lerp(new(250, 120, 90), new(90, 160, 250), i / 11f);
            for (int c = 0; c < 4; c++)
                corners[c] = new(new(120 + i * 75 + (c > 1 ? 60 : 0), 200 + (c is 1 or 2 ? 240 : 0), 0), default, c is 1 or 2 ? tint : tint.WithAlpha(0));
        }
    }

    public void Draw(IPainter painter)
    {
        painter.Begin(new(30, 40, 60));
        painter.Draw(m_shapes, Matrix4x4.CreateOrthographicOffCenter(0, 1136, 0, 640, -1, 1));
        painter.End();
    }

    public void Dispose()
    {
        m_shapes.Dispose();
        m_white.Dispose();
    }
}
