using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>
/// Small pictures of what the window shows, a tenth of a second apart, side by side on as many sheets as they need.
/// The game's time waits for them, so that a slow machine takes the same film.
/// </summary>
sealed unsafe class FilmStrip(string path, double seconds)
{
    const int Columns = 5, Rows = 8, Width = 320;
    const int Rate = 30;
    const double Apart = 0.1, Frame = 1.0 / Rate;

    readonly double m_start = Time.Now;
    Image m_sheet, m_last;
    int m_height, m_taken, m_sheets;

    /// <summary>
    /// Whether the next frame becomes a picture. The frames between are played, but needn't be drawn.
    /// </summary>
    public bool IsDue => Time.Now + 1.5 * Frame - m_start >= m_taken * Apart;

    /// <returns>False when the film is over, and written.</returns>
    public bool Look()
    {
        // The steps of the game's time don't add up to whole tenths, so half a frame is allowed for.
        double since = Time.Now + Frame / 2 - m_start;
        if (since >= seconds)
        {
            Write();
            Raylib.UnloadImage(m_last);
            Time.FilmRate = 0;
            return false;
        }
        Time.FilmRate = Rate;
        if (since >= m_taken * Apart) Take((int)(since / Apart));
        return true;
    }

    void Take(int number)
    {
        var frame = Raylib.LoadImageFromScreen();
        int height = Width * frame.Height / frame.Width;
        Raylib.ImageResize(&frame, Width, height);
        for (; m_taken <= number; m_taken++)
        {
            // While a frame takes long, the film shows the one before it.
            if ((m_taken == number || m_taken == 0) && m_last.Data != frame.Data)
            {
                if (m_taken > 0) Raylib.UnloadImage(m_last);
                m_last = frame;
            }
            int place = m_taken % (Columns * Rows);
            if (place == 0)
            {
                Write();
                (m_sheet, m_height) = (Raylib.GenImageColor(Columns * Width, Rows * height, Color.Black), height);
            }
            Rectangle to = new(place % Columns * Width, place / Columns * m_height, Width - 2, m_height - 2);
            fixed (Image* sheet = &m_sheet) Raylib.ImageDraw(sheet, m_last, new(0, 0, Width, height), to, Color.White);
        }
    }

    void Write()
    {
        if (m_height == 0) return;
        int rows = (m_taken - m_sheets * Columns * Rows + Columns - 1) / Columns;
        fixed (Image* sheet = &m_sheet) Raylib.ImageCrop(sheet, new(0, 0, Columns * Width, rows * m_height));
        Raylib.ExportImage(m_sheet, $"{path}-{++m_sheets}.png");
        Raylib.UnloadImage(m_sheet);
        m_height = 0;
    }
}
