namespace Quorel.Engine.Drawing;

/// <summary>
/// A picture that can be drawn. Its pixels are RGBA from the top left, not premultiplied. The painter keeps its own
/// copy in <see cref="Native"/> and renews it when <see cref="Version"/> has grown.
/// </summary>
public sealed class Texture : IDisposable
{
    public Texture(int width, int height, byte[]? pixels, string name = "")
    {
        (Width, Height, Pixels, Name) = (width, height, pixels, name);
    }

    /// <summary>Makes a still picture that is read when it is first drawn.</summary>
    public static Texture CreateLazily(int width, int height, string name, Func<byte[]?> readPixels) =>
        new(width, height, pixels: null, name) { m_readPixels = readPixels };

    static int s_lastSerial;

    /// <summary>
    /// Reads the pixels of a picture when it is first drawn; null for a picture that has its pixels. Set to null only
    /// after the pixels are there, because other threads look at this field first.
    /// </summary>
    volatile Func<byte[]?>? m_readPixels;

    /// <summary>The texture's number, by which widgets of equal depth have a fixed order.</summary>
    public int Serial { get; } = Interlocked.Increment(ref s_lastSerial);
    public string Name { get; }
    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>
    /// The pixels. Null for a picture that a camera draws into, and for a still one that the painter has taken.
    /// </summary>
    public byte[]? Pixels
    {
        get
        {
            if (m_readPixels == null) return field;
            lock (this)
            {
                // The texture may be disposed of while this thread waits for the lock.
                if (m_readPixels is { } readPixels) field = readPixels();
                m_readPixels = null;
                return field;
            }
        }
        private set;
    }
    public int Version { get; private set; } = 1;

    /// <summary>Whether the pixels are written again later, as those of letters are. Such pixels are kept.</summary>
    public bool IsChangeable { get; init; }
    public bool IsDisposed { get; private set; }

    /// <summary>The painter's copy. Released by the painter, which looks at <see cref="IsDisposed"/>.</summary>
    public object? Native { get; set; }

    /// <summary>Rows that changed since the painter last looked, from the top.</summary>
    public (int First, int End) ChangedRows { get; private set; }

    public void MarkChanged(int firstRow, int endRow)
    {
        bool isFirstChange = ChangedRows.End == 0;
        if (isFirstChange) ChangedRows = (firstRow, endRow);
        else ChangedRows = (Math.Min(firstRow, ChangedRows.First), Math.Max(endRow, ChangedRows.End));
        Version++;
    }

    /// <summary>Called by the painter when it has the pixels.</summary>
    public void MarkUploaded()
    {
        ChangedRows = default;
        if (IsChangeable) return;
        FindPaintedAreas();
        Pixels = null;
    }

    Area[]? m_paintedAreas;
    int m_solidRows, m_emptyRows;
    volatile bool m_arePaintedAreasKnown;

    /// <summary>
    /// Where a large still picture shows anything, from 0 to 1 and from the lower left; null draws it in one piece.
    /// </summary>
    public IReadOnlyList<Area>? PaintedAreas
    {
        get
        {
            FindPaintedAreas();
            return m_paintedAreas;
        }
    }

    /// <summary>How many rows of a large still picture, from the lowest up, hide whatever lies behind them.</summary>
    public int SolidRows
    {
        get
        {
            FindPaintedAreas();
            return m_solidRows;
        }
    }

    /// <summary>How many rows of a large still picture, from the lowest up, show nothing.</summary>
    public int EmptyRows
    {
        get
        {
            FindPaintedAreas();
            return m_emptyRows;
        }
    }

    /// <summary>
    /// Whether the pixels have been looked over, so that <see cref="PaintedAreas"/>, <see cref="SolidRows"/> and
    /// <see cref="EmptyRows"/> cost nothing.
    /// </summary>
    public bool ArePaintedAreasKnown => m_arePaintedAreasKnown || IsChangeable;

    void FindPaintedAreas()
    {
        if (m_arePaintedAreasKnown || IsChangeable || Pixels is not { } pixels) return;
        (m_paintedAreas, m_solidRows, m_emptyRows) = (PaintedAreaFinder.FindAreas(pixels, Width, Height),
            PaintedAreaFinder.CountSolidRows(pixels, Width, Height),
            PaintedAreaFinder.CountEmptyRows(pixels, Width, Height));
        m_arePaintedAreasKnown = true;
    }

    public void Dispose()
    {
        IsDisposed = true;
        m_readPixels = null;
        Pixels = null;
        (Native as IDisposable)?.Dispose();
        Native = null;
    }
}
