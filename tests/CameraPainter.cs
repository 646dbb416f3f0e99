using System.Numerics;
using Quorel.Content.Pictures;
using Quorel.Content.Templates;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using SkiaSharp;

namespace Quorel.Tests;

/// <summary>A painter that draws nothing, except the frames of which a test wants a picture.</summary>
sealed class CameraPainter : IPainter
{
    readonly SilentPainter m_silentPainter = new();
    SKBitmap? m_bitmap;
    PreviewPainter? m_picturePainter;

    /// <summary>The path of the PNG file for the next frame; null when no picture is wanted.</summary>
    public string? PicturePath { get; set; }

    public Vector2 Size
    {
        get => m_silentPainter.Size;
        set => m_silentPainter.Size = value;
    }

    public int DrawCalls => m_silentPainter.DrawCalls;

    public void Begin(Colour ground)
    {
        m_silentPainter.Begin(ground);
        if (PicturePath == null) return;
        m_bitmap = Drawing.CreateBitmap((int)Size.X, (int)Size.Y);
        m_picturePainter = new(m_bitmap);
        m_picturePainter.Begin(ground);
    }

    public void SetView(Texture? target, Area pixels, bool clearsTarget) =>
        m_picturePainter?.SetView(target, pixels, clearsTarget);

    public void Draw(Geometry geometry, in Matrix4x4 drawingMatrix, Clip? clip = null)
    {
        m_picturePainter?.Draw(geometry, drawingMatrix, clip);
        m_silentPainter.Draw(geometry, drawingMatrix, clip);
    }

    public void End()
    {
        m_silentPainter.End();
        if (m_picturePainter == null) return;
        m_picturePainter.End();
        Drawing.WritePng(m_bitmap!, PicturePath!);
        m_picturePainter = null;
        PicturePath = null;
    }
}
