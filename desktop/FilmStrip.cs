using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>
/// Small pictures of what the window shows, a tenth of a second apart, side by side on as many sheets as they need.
/// The game's time waits for them, so that a slow machine takes the same film.
/// </summary>
sealed unsafe class FilmStrip(string path, double seconds)
{
    const int Columns = 5, Rows = 8, Width = 320, Gap = 2;
    const int FrameRate = 30;
    const double PictureInterval = 0.1, FrameDuration = 1.0 / FrameRate;

    readonly double m_startTime = Time.Now;
    Image m_sheet, m_lastFrame;
    int m_height, m_pictureCount, m_sheetCount;

    /// <summary>
    /// Whether the next frame becomes a picture. The frames between are played, but needn't be drawn.
    /// </summary>
    public bool IsDue => Time.Now + 1.5 * FrameDuration - m_startTime >= m_pictureCount * PictureInterval;

    /// <returns>False when the film is over, and written.</returns>
    public bool TakeDuePictures()
    {
        // The steps of the game's time don't add up to whole tenths, so half a frame is allowed for.
        const double tolerance = FrameDuration / 2;
        double elapsed = Time.Now + tolerance - m_startTime;
        if (elapsed >= seconds)
        {
            Write();
            Raylib.UnloadImage(m_lastFrame);
            Time.RecordingFrameRate = 0;
            return false;
        }
        Time.RecordingFrameRate = FrameRate;
        if (elapsed >= m_pictureCount * PictureInterval) TakePictures((int)(elapsed / PictureInterval));
        return true;
    }

    void TakePictures(int pictureNumber)
    {
        var frame = Raylib.LoadImageFromScreen();
        int height = Width * frame.Height / frame.Width;
        Raylib.ImageResize(&frame, Width, height);
        for (; m_pictureCount <= pictureNumber; m_pictureCount++)
        {
            // When a frame took longer than a picture of the film, the missed pictures show the frame before it.
            if ((m_pictureCount == pictureNumber || m_pictureCount == 0) && m_lastFrame.Data != frame.Data)
            {
                if (m_pictureCount > 0) Raylib.UnloadImage(m_lastFrame);
                m_lastFrame = frame;
            }
            int cellOnSheet = m_pictureCount % (Columns * Rows);
            if (cellOnSheet == 0)
            {
                Write();
                m_sheet = Raylib.GenImageColor(Columns * Width, Rows * height, Color.Black);
                m_height = height;
            }
            int column = cellOnSheet % Columns, row = cellOnSheet / Columns;
            Rectangle target = new(column * Width, row * m_height, Width - Gap, m_height - Gap);
            fixed (Image* sheet = &m_sheet)
                Raylib.ImageDraw(sheet, m_lastFrame, new(0, 0, Width, height), target, Color.White);
        }
    }

    void Write()
    {
        if (m_height == 0) return;
        int picturesOnSheet = m_pictureCount - m_sheetCount * Columns * Rows;
        int rows = (picturesOnSheet + Columns - 1) / Columns;
        fixed (Image* sheet = &m_sheet) Raylib.ImageCrop(sheet, new(0, 0, Columns * Width, rows * m_height));
        Raylib.ExportImage(m_sheet, $"{path}-{++m_sheetCount}.png");
        Raylib.UnloadImage(m_sheet);
        m_height = 0;
    }
}
