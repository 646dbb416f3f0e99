/*
 * Keeps a geometry's corners in one vertex buffer and draws ranges of its quads. Of is the way in:
 * it finds this object in the geometry's Native or makes it, and calls Send when the versions
 * differ. Send writes the changed corners, or makes a larger buffer and writes all of them. Draw
 * comes after Of, because it only picks vertex arrays that Send has made.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>A geometry's corners in the graphics card's memory, sent there only when they changed.</summary>
sealed unsafe class GeometryOnCard(WindowPainter painter) : IDisposable
{
    /// <summary>Indices have 16 bits, so one draw reaches this many quads.</summary>
    const int QuadsADraw = 16384;
    static readonly int s_corner = sizeof(Vertex);

    /// <summary>The vertex arrays, one for each <see cref="QuadsADraw"/> quads.</summary>
    uint[] m_rules = [];
    /// <summary>
    /// Zero means that there is no buffer; Release relies on this, so that a second call does
    /// nothing.
    /// </summary>
    uint m_buffer;
    /// <summary>
    /// The room is counted in corners. Version -1 stands for nothing sent.
    /// </summary>
    int m_room, m_version = -1;

    public static GeometryOnCard Of(Geometry geometry, WindowPainter painter)
    {
        if (geometry.Native is not GeometryOnCard buffers) geometry.Native = buffers = new(painter);
        if (buffers.m_version != geometry.Version) buffers.Send(geometry);
        return buffers;
    }

    void Send(Geometry geometry)
    {
        m_version = geometry.Version;
        var corners = geometry.Corners;
        // The changed range is resolved against the present number of corners, and throws if it
        // reaches beyond them.
        var (first, count) = geometry.Changed.GetOffsetAndLength(corners.Length);
        if (corners.Length > m_room)
        {
            Release();
            // Doubling spares a geometry that grows slowly a new buffer each time: 100 corners get
            // room for 128, and 129 get 256.
            m_room = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(corners.Length, 64));
            // The new buffer holds none of the old corners, so the whole geometry is sent,
            // whatever range had changed.
            MakeRoom();
            (first, count) = (0, corners.Length);
        }
        if (count > 0)
            fixed (Vertex* data = corners[first..]) Rlgl.UpdateVertexBuffer(m_buffer, data, count * s_corner,
                first * s_corner);
        geometry.Taken();
    }

    void MakeRoom()
    {
        m_buffer = Rlgl.LoadVertexBuffer(null, m_room * s_corner, true);
        m_rules = new uint[(m_room / 4 + QuadsADraw - 1) / QuadsADraw];
        for (int i = 0; i < m_rules.Length; i++)
        {
            m_rules[i] = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(m_rules[i]);
            Rlgl.EnableVertexBuffer(m_buffer);
            // Each vertex array begins at its own block of the shared buffer, so its 16-bit
            // indices can start from 0 again. The second one starts at corner 65536.
            int start = i * QuadsADraw * 4 * s_corner;
            Attribute(0, 3, Rlgl.FLOAT, false, nameof(Vertex.Place));
            Attribute(1, 2, Rlgl.FLOAT, false, nameof(Vertex.Cut));
            Attribute(2, 4, Rlgl.UNSIGNED_BYTE, true, nameof(Vertex.Tint));
            Rlgl.EnableVertexBufferElement(painter.QuadIndices);
            Rlgl.DisableVertexArray();

            void Attribute(uint place, int values, int type, bool asShare, string field)
            {
                Rlgl.SetVertexAttribute(place, values, type, asShare, s_corner,
                    start + (int)Marshal.OffsetOf<Vertex>(field));
                Rlgl.EnableVertexAttribute(place);
            }
        }
    }

    /// <summary>Draws quads with the shader and texture that are set. Returns the number of draws.</summary>
    public int Draw(int first, int count)
    {
        int draws = 0;
        while (count > 0)
        {
            // A range that crosses a block is split: first 16380 and count 10 give 4 quads from
            // array 0, then 6 from array 1.
            int inRule = first % QuadsADraw, now = Math.Min(count, QuadsADraw - inRule);
            Rlgl.EnableVertexArray(m_rules[first / QuadsADraw]);
            Rlgl.DrawVertexArrayElements(inRule * 6, now * 6, null);
            (first, count, draws) = (first + now, count - now, draws + 1);
        }
        return draws;
    }

    /// <summary>Loads the indices that all geometries share: two triangles for each quad.</summary>
    public static uint LoadIndices()
    {
        var indices = new ushort[QuadsADraw * 6];
        // Quad 1 gets 4, 5, 6, 4, 6, 7. The last quad ends at 16383 * 4 + 3 = 65535, the largest
        // ushort.
        for (int quad = 0; quad < QuadsADraw; quad++)
            for (int i = 0; i < 6; i++)
                indices[quad * 6 + i] = (ushort)(quad * 4 + "012023"[i] - '0');
        fixed (ushort* data = indices) return Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort),
            false);
    }

    void Release()
    {
        if (m_buffer == 0 || painter.IsClosed) return;
        foreach (uint rule in m_rules) Rlgl.UnloadVertexArray(rule);
        Rlgl.UnloadVertexBuffer(m_buffer);
        m_buffer = 0;
    }

    /// <summary>
    /// Native may still hold this object afterwards. With no room and version -1, the next Of makes
    /// a buffer and sends everything again.
    /// </summary>
    public void Dispose()
    {
        Release();
        (m_room, m_version) = (0, -1);
    }
}
