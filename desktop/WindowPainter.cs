using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>Draws with the graphics card, into the window or into pictures.</summary>
public sealed unsafe class WindowPainter : IPainter, IDisposable
{
    readonly Dictionary<(string Name, bool HasSoftEdges), GpuShader> m_shaders = [];
    readonly Texture m_emptyTexture = new(width: 1, height: 1, new byte[4], "nothing");
    readonly GpuShader m_plainShader;
    byte[] m_pixelBuffer = [];
    Colour m_backgroundColour;
    Vector2 m_size;
    bool m_drawsIntoPicture;
    int m_targetHeight, m_drawCalls;
    Action? m_takePendingPictures;
    FilmStrip? m_film;

    internal WindowPainter()
    {
        QuadIndices = GpuGeometry.LoadIndices();
        m_plainShader = FindShader("plain", hasSoftEdges: false);
    }

    /// <summary>
    /// The window's size in pixels. A minimised window may have no size, and so keeps the size with which it comes
    /// back.
    /// </summary>
    public Vector2 Size => m_size = Raylib.IsWindowMinimized() && m_size != default
        ? m_size
        : new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    public int DrawCalls { get; private set; }
    internal uint QuadIndices { get; }
    internal bool IsClosed { get; private set; }

    /// <summary>Whether a picture was asked for and waits for the next frame.</summary>
    public bool HasPendingPicture => m_takePendingPictures != null;

    /// <summary>Whether a film is being taken.</summary>
    public bool IsFilming => m_film != null;

    /// <summary>Whether a film is being taken that has no use for the next frame.</summary>
    public bool IsBetweenFilmPictures => m_film is { IsDue: false };

    public void Begin(Colour backgroundColour)
    {
        m_backgroundColour = backgroundColour;
        m_drawCalls = 0;
        Raylib.BeginDrawing();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        var size = Size;
        SetView(target: null, new(0, 0, size.X, size.Y), clearsTarget: true);
    }

    public void SetView(Texture? target, Area pixels, bool clearsTarget)
    {
        m_drawsIntoPicture = target != null;
        if (target != null) GpuTexture.Of(target, this).DrawInto();
        else Rlgl.DisableFramebuffer();
        m_targetHeight = target?.Height ?? Raylib.GetRenderHeight();
        var (x, y, width, height) = InPixels(pixels);
        Rlgl.Viewport(x, y, width, height);
        if (!clearsTarget) return;
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(x, y, width, height);
        var clearColour = m_drawsIntoPicture ? default : m_backgroundColour;
        Rlgl.ClearColor(clearColour.R, clearColour.G, clearColour.B, clearColour.A);
        Rlgl.ClearScreenBuffers();
    }

    public void Draw(Geometry geometry, in Matrix4x4 drawingMatrix, Clip? clip = null)
    {
        if (geometry.Batches.Length == 0 || clip is { Area: { Width: <= 0 } or { Height: <= 0 } }) return;
        var buffers = GpuGeometry.Of(geometry, this);
        var softEdges = ApplyClip(clip);
        // Pictures keep their rows from the top, so all that is drawn into them is turned upside down.
        var matrix = m_drawsIntoPicture ? drawingMatrix * Matrix4x4.CreateScale(1, -1, 1) : drawingMatrix;
        foreach (ref readonly var batch in geometry.Batches)
        {
            if (batch.Texture.IsDisposed) continue;
            uint textureId = GpuTexture.Of(batch.Texture, this).Id;
            var shader = batch.Material == null && softEdges == null
                ? m_plainShader
                : FindShader(batch.Material?.Shader ?? "plain", softEdges != null);
            shader.Use(matrix, softEdges);
            if (batch.Material != null) shader.SetValues(batch.Material, this);
            Rlgl.EnableTexture(textureId);
            m_drawCalls += buffers.Draw(batch.FirstQuad, batch.QuadCount);
        }
    }

    public void Prepare(Texture picture) => GpuTexture.Prepare(picture);

    public void End()
    {
        DrawCalls = m_drawCalls;
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableScissorTest();
        Rlgl.DisableFramebuffer();
        m_takePendingPictures?.Invoke();
        m_takePendingPictures = null;
        if (m_film?.TakeDuePictures() == false) m_film = null;
        Raylib.EndDrawing();
    }

    /// <summary>Takes a film: ten small pictures a second, on numbered sheets.</summary>
    /// <param name="path">The path of the sheets without number and ending.</param>
    public void StartFilm(string path, double seconds) => m_film = new(path, seconds);

    /// <summary>Writes the frame that is drawn next into a PNG file.</summary>
    public void SavePicture(string path) => m_takePendingPictures += () =>
    {
        var image = Raylib.LoadImageFromScreen();
        bool isWritten = Raylib.ExportImage(image, path);
        Raylib.UnloadImage(image);
        if (!isWritten) throw new IOException($"The picture {path} could not be written");
    };

    GpuShader FindShader(string name, bool hasSoftEdges)
    {
        if (!m_shaders.TryGetValue((name, hasSoftEdges), out var shader))
            m_shaders[(name, hasSoftEdges)] = shader = GpuShader.Of(name, hasSoftEdges, m_emptyTexture);
        return shader;
    }

    /// <summary>
    /// Cuts off what lies outside the clip, and returns how its edges fade in; null when they cut hard.
    /// </summary>
    SoftEdges? ApplyClip(Clip? clip)
    {
        if (clip is not { } activeClip)
        {
            Rlgl.DisableScissorTest();
            return null;
        }
        var (x, y, width, height) = InPixels(activeClip.Area);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(x, y, width, height);
        if (activeClip.Softness == default) return null;
        var softness = activeClip.Softness;
        // Pictures are drawn upside down, so the softness of the lower and the upper edge change places.
        if (m_drawsIntoPicture) softness = new(softness.X, softness.W, softness.Z, softness.Y);
        return new(new(x, y, x + width, y + height), softness);
    }

    /// <summary>
    /// Returns an area of the target in whole pixels. Areas that share an edge still share it afterwards.
    /// </summary>
    (int X, int Y, int Width, int Height) InPixels(Area area)
    {
        int left = Round(area.X), right = Round(area.Right), bottom = Round(area.Y), top = Round(area.Top);
        return (left, m_drawsIntoPicture ? m_targetHeight - top : bottom,
            Math.Max(0, right - left), Math.Max(0, top - bottom));
        static int Round(float value) => (int)MathF.Floor(value + 0.5f);
    }

    /// <summary>Returns memory in which changed pixels are prepared for the graphics card.</summary>
    internal Span<byte> GetPixelBuffer(int bytes)
    {
        if (m_pixelBuffer.Length < bytes) m_pixelBuffer = new byte[bytes];
        return m_pixelBuffer.AsSpan(0, bytes);
    }

    public void Dispose()
    {
        m_emptyTexture.Dispose();
        IsClosed = true;
    }
}
