using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>
/// A texture as the graphics card has it, with its colours premultiplied by alpha: so its edges stay clean when it is
/// scaled. Rows lie from the top, also in pictures that cameras draw into.
/// </summary>
sealed unsafe class GpuTexture : IDisposable
{
    /// <summary>
    /// A still picture as the card wants it, with all its smaller copies. The pixels lie outside the memory of the
    /// garbage collector, which is slower to grow and would be searched each time.
    /// </summary>
    sealed class PreparedPicture : IDisposable
    {
        byte* m_pixels;

        public PreparedPicture(ReadOnlySpan<byte> pixels, int width, int height)
        {
            MipmapCount = Desktop.Pixels.CountMipmaps(width, height, out int length);
            m_pixels = (byte*)NativeMemory.Alloc((nuint)length);
            fixed (byte* from = pixels) Desktop.Pixels.WriteWithMipmaps((uint*)from, (uint*)m_pixels, width, height);
        }

        ~PreparedPicture() => NativeMemory.Free(m_pixels);

        public byte* Pixels => m_pixels;
        public int MipmapCount { get; }

        public void Dispose()
        {
            NativeMemory.Free(m_pixels);
            m_pixels = null;
            GC.SuppressFinalize(this);
        }
    }

    readonly WindowPainter m_painter;
    readonly int m_width, m_height;
    uint m_framebuffer;
    int m_version;

    GpuTexture(WindowPainter painter, Texture texture)
    {
        (m_painter, m_width, m_height, m_version) = (painter, texture.Width, texture.Height, texture.Version);
        Prepare(texture);
        if (texture.Native is PreparedPicture prepared)
        {
            Load(prepared.Pixels, prepared.MipmapCount);
            prepared.Dispose();
            // Pictures are larger than they are shown. Reading one mipmap is crisper than mixing two, and the negative
            // bias prefers the larger one.
            Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST);
            const int crispnessBiasPercent = -40;
            Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIPMAP_BIAS_RATIO, crispnessBiasPercent);
        }
        else if (texture.Pixels is { } changingPixels)
            fixed (byte* data = Premultiply(changingPixels)) Load(data, mipmapCount: 1);
        else Load(data: null, mipmapCount: 1);
        texture.MarkUploaded();
    }

    /// <summary>Does the slow part for a picture that will be drawn later. Can be called from any thread.</summary>
    public static void Prepare(Texture texture)
    {
        lock (texture)
        {
            if (texture is not { IsChangeable: false, Native: null, Pixels: { } pixels }) return;
            texture.Native = new PreparedPicture(pixels, texture.Width, texture.Height);
            texture.MarkUploaded();
        }
    }

    public uint Id { get; private set; }

    /// <summary>Returns the picture of a texture, brought up to date.</summary>
    public static GpuTexture Of(Texture texture, WindowPainter painter)
    {
        if (texture.Native is not GpuTexture picture)
        {
            picture = new(painter, texture);
            texture.Native = picture;
        }
        else if (picture.m_version != texture.Version) picture.Update(texture);
        return picture;
    }

    void Load(byte* data, int mipmapCount)
    {
        Id = Rlgl.LoadTexture(data, m_width, m_height, PixelFormat.UncompressedR8G8B8A8, mipmapCount);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
    }

    void Update(Texture texture)
    {
        m_version = texture.Version;
        if (texture.Pixels is not { } pixels) return;
        var (firstRow, endRow) = texture.ChangedRows;
        (firstRow, endRow) = (Math.Max(firstRow, 0), Math.Min(endRow, m_height));
        if (firstRow < endRow)
            fixed (byte* data = Premultiply(pixels.AsSpan(firstRow * m_width * 4, (endRow - firstRow) * m_width * 4)))
                Rlgl.UpdateTexture(Id, 0, firstRow, m_width, endRow - firstRow, PixelFormat.UncompressedR8G8B8A8, data);
        texture.MarkUploaded();
    }

    Span<byte> Premultiply(ReadOnlySpan<byte> pixels)
    {
        var buffer = m_painter.GetPixelBuffer(pixels.Length);
        Pixels.Premultiply(MemoryMarshal.Cast<byte, uint>(pixels), MemoryMarshal.Cast<byte, uint>(buffer));
        return buffer;
    }

    /// <summary>Lets the next draws go into this picture.</summary>
    public void DrawInto()
    {
        if (m_framebuffer == 0)
        {
            m_framebuffer = Rlgl.LoadFramebuffer();
            Rlgl.FramebufferAttach(m_framebuffer, Id, FramebufferAttachType.ColorChannel0,
                FramebufferAttachTextureType.Texture2D, 0);
        }
        Rlgl.EnableFramebuffer(m_framebuffer);
    }

    public void Dispose()
    {
        if (Id == 0 || m_painter.IsClosed) return;
        if (m_framebuffer != 0) Rlgl.UnloadFramebuffer(m_framebuffer);
        Rlgl.UnloadTexture(Id);
        (Id, m_framebuffer) = (0, 0);
    }
}
