using System.Runtime.InteropServices;

namespace Quorel.Engine.Drawing;

/// <summary>
/// Quads that are drawn together, four corners each (lower left, upper left, upper right, lower right), and their
/// textures. A geometry is filled when something changed, and then drawn as it is, frame after frame.
/// </summary>
public sealed class Geometry : IDisposable
{
    /// <summary>A run of quads with one texture and one material: one draw call.</summary>
    public readonly record struct Run(Texture Texture, Material? Material, int FirstQuad, int Quads);

    Vertex[] m_corners = new Vertex[64];
    readonly List<Run> m_runs = [];
    int m_count, m_firstChanged, m_endChanged;

    public ReadOnlySpan<Vertex> Corners => m_corners.AsSpan(0, m_count);
    public ReadOnlySpan<Run> Runs => CollectionsMarshal.AsSpan(m_runs);

    /// <summary>Grows with every change of the corners.</summary>
    public int Version { get; private set; }

    /// <summary>Corners that changed since the painter last called <see cref="MarkUploaded"/>.</summary>
    public Range Changed => m_firstChanged..Math.Min(m_endChanged, m_count);

    /// <summary>The painter's buffers.</summary>
    public object? Native { get; set; }

    public void Clear()
    {
        m_count = 0;
        m_runs.Clear();
        MarkChanged(0, 0);
    }

    /// <summary>
    /// Adds quads and returns their corners, which the caller fills. The quads join the last run when texture and
    /// material are the same.
    /// </summary>
    public Span<Vertex> Add(Texture texture, Material? material, int quads)
    {
        int first = m_count;
        if (first + quads * 4 > m_corners.Length)
            Array.Resize(ref m_corners, Math.Max(m_corners.Length * 2, first + quads * 4));
        m_count += quads * 4;
        if (m_runs.Count > 0 && m_runs[^1] is var last && last.Texture == texture && last.Material == material)
            m_runs[^1] = last with { Quads = last.Quads + quads };
        else
            m_runs.Add(new(texture, material, first / 4, quads));
        MarkChanged(first, m_count);
        return m_corners.AsSpan(first, quads * 4);
    }

    /// <summary>Returns the corners of quads that are there already, which the caller fills anew.</summary>
    public Span<Vertex> Change(int firstQuad, int quads)
    {
        MarkChanged(firstQuad * 4, (firstQuad + quads) * 4);
        return m_corners.AsSpan(firstQuad * 4, quads * 4);
    }

    void MarkChanged(int first, int end)
    {
        m_firstChanged = m_endChanged == 0 ? first : Math.Min(m_firstChanged, first);
        m_endChanged = Math.Max(m_endChanged, end);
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
