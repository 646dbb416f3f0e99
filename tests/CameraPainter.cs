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
    readonly SilentPainter m_silent = new();
    SKBitmap? m_bitmap;
    PreviewPainter? m_drawing;

    /// <summary>The path of the PNG file for the next frame; null when no picture is wanted.</summary>
    public string? PicturePath { get; set; }

    public Vector2 Size
    {
        get => m_silent.Size;
        set => m_silent.Size = value;
    }

    public int DrawCalls => m_silent.DrawCalls;

    public void Begin(Colour ground)
    {
        m_silent.Begin(ground);
        if (PicturePath == null) return;
        m_bitmap = Drawing.CreateBitmap((int)Size.X, (int)Size.Y);
        m_drawing = new(m_bitmap);
        m_drawing.Begin(ground);
    }

    public void SetView(Texture? target, Area pixels, bool clearsTarget) =>
        m_drawing?.SetView(target, pixels, clearsTarget);

    public void Draw(Geometry geometry, in Matrix4x4 drawingMatrix, Clip? clip = null)
    {
        m_drawing?.Draw(geometry, drawingMatrix, clip);
        m_silent.Draw(geometry, drawingMatrix, clip);
    }

    public void End()
    {
        m_silent.End();
        if (m_drawing == null) return;
        m_drawing.End();
        Drawing.WritePng(m_bitmap!, PicturePath!);
        m_drawing = null;
        PicturePath = null;
    }
}
