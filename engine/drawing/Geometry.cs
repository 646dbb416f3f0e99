using System.Runtime.InteropServices;

namespace Quorel.Engine.Drawing;

/// <summary>
/// Quads that are drawn together, four corners each (lower left, upper left, upper right, lower right), and their
/// textures. A geometry is filled when something changed, and then drawn as it is, frame after frame.
/// </summary>
public sealed class Geometry : IDisposable
{
    /// <summary>Quads with one texture and one material, which are drawn in one call.</summary>
    public readonly record struct QuadBatch(Texture Texture, Material? Material, int FirstQuad, int QuadCount);

    Vertex[] m_corners = new Vertex[64];
    readonly List<QuadBatch> m_batches = [];
    int m_cornerCount, m_firstChanged, m_endChanged;

    public ReadOnlySpan<Vertex> Corners => m_corners.AsSpan(0, m_cornerCount);
    public ReadOnlySpan<QuadBatch> Batches => CollectionsMarshal.AsSpan(m_batches);

    /// <summary>Grows with every change of the corners.</summary>
    public int Version { get; private set; }

    /// <summary>Corners that changed since the painter last called <see cref="MarkUploaded"/>.</summary>
    public Range ChangedCorners => m_firstChanged..Math.Min(m_endChanged, m_cornerCount);

    /// <summary>The painter's own copy of the corners, on the graphics card.</summary>
    public object? Native { get; set; }

    public void Clear()
    {
        m_cornerCount = 0;
        m_batches.Clear();
        MarkChanged(firstCorner: 0, endCorner: 0);
    }

    /// <summary>
    /// Adds quads and returns their corners, which the caller fills. The quads join the last batch when texture and
    /// material are the same.
    /// </summary>
    public Span<Vertex> Add(Texture texture, Material? material, int quadCount)
    {
        int firstCorner = m_cornerCount;
        if (firstCorner + quadCount * 4 > m_corners.Length)
            Array.Resize(ref m_corners, Math.Max(m_corners.Length * 2, firstCorner + quadCount * 4));
        m_cornerCount += quadCount * 4;
        if (m_batches.Count > 0 && m_batches[^1] is var lastBatch
            && lastBatch.Texture == texture && lastBatch.Material == material)
            m_batches[^1] = lastBatch with { QuadCount = lastBatch.QuadCount + quadCount };
        else
            m_batches.Add(new(texture, material, firstCorner / 4, quadCount));
        MarkChanged(firstCorner, m_cornerCount);
        return m_corners.AsSpan(firstCorner, quadCount * 4);
    }

    /// <summary>Returns the corners of quads that are there already, which the caller fills anew.</summary>
    public Span<Vertex> Change(int firstQuad, int quadCount)
    {
        MarkChanged(firstQuad * 4, (firstQuad + quadCount) * 4);
        return m_corners.AsSpan(firstQuad * 4, quadCount * 4);
    }

    void MarkChanged(int firstCorner, int endCorner)
    {
        m_firstChanged = m_endChanged == 0 ? firstCorner : Math.Min(m_firstChanged, firstCorner);
        m_endChanged = Math.Max(m_endChanged, endCorner);
        Version++;
    }

    /// <summary>Called by the painter when it has the corners.</summary>
    public void MarkUploaded() => m_firstChanged = m_endChanged = 0;

    public void Dispose()
    {
        (Native as IDisposable)?.Dispose();
        Native = null;
    }
}
