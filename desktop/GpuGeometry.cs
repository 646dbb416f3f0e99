/*
 * Mirrors a geometry's corners in a vertex buffer that outlives single frames, and draws quads
 * from it. Callers get the object through Of, which stores it in the geometry's Native and uploads
 * when the geometry's version has moved on. Upload writes only the changed range while the corners
 * fit; otherwise it replaces the buffer and its vertex arrays and writes everything. Draw then
 * splits a range of quads over those arrays, whose indices come from the painter's shared index
 * buffer.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>A geometry's corners in the graphics card's memory, sent there only when they changed.</summary>
sealed unsafe class GpuGeometry(WindowPainter painter) : IDisposable
{
    /// <summary>Indices have 16 bits, so one draw reaches this many quads.</summary>
    const int QuadsPerDraw = 16384;
    const int CornersPerQuad = 4, IndicesPerQuad = 6;
    static readonly int s_vertexSize = sizeof(Vertex);

    /// <summary>The vertex arrays, one for each <see cref="QuadsPerDraw"/> quads.</summary>
    uint[] m_vertexArrays = [];
    /// <summary>
    /// Zero while no buffer exists. The capacity below counts corners, not bytes.
    /// </summary>
    uint m_buffer;
    int m_capacity, m_version = -1;

    /// <summary>
    /// Call this before each Draw: it is the only place where a changed version leads to an upload.
    /// A Native of another type is replaced without being disposed.
    /// </summary>
    public static GpuGeometry Of(Geometry geometry, WindowPainter painter)
    {
        if (geometry.Native is not GpuGeometry buffers) geometry.Native = buffers = new(painter);
        if (buffers.m_version != geometry.Version) buffers.Upload(geometry);
        return buffers;
    }

    void Upload(Geometry geometry)
    {
        m_version = geometry.Version;
        var corners = geometry.Corners;
        var (firstCorner, cornerCount) = geometry.ChangedCorners.GetOffsetAndLength(corners.Length);
        if (corners.Length > m_capacity)
        {
            // The old buffer must go before CreateBuffers overwrites its id and the array of
            // vertex array ids, which Release needs.
            Release();
            // The capacity is a power of two and at least 64, so it always divides into whole
            // quads: 70 corners get 128, which is 32 quads.
            m_capacity = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(corners.Length, 64));
            CreateBuffers();
            firstCorner = 0;
            cornerCount = corners.Length;
        }
        // Both the length and the offset go to the card in bytes. With no changed corners there is
        // nothing to write, but the version still counts as uploaded.
        if (cornerCount > 0)
            fixed (Vertex* data = corners[firstCorner..]) Rlgl.UpdateVertexBuffer(m_buffer,
                data, cornerCount * s_vertexSize, firstCorner * s_vertexSize);
        geometry.MarkUploaded();
    }

    void CreateBuffers()
    {
        m_buffer = Rlgl.LoadVertexBuffer(buffer: null, m_capacity * s_vertexSize, dynamic: true);
        int quadCapacity = m_capacity / CornersPerQuad;
        // Rounds up, so a partly filled block has an array, too: 32 quads need 1 array, 32768 need
        // 2.
        m_vertexArrays = new uint[(quadCapacity + QuadsPerDraw - 1) / QuadsPerDraw];
        for (int i = 0; i < m_vertexArrays.Length; i++)
        {
            m_vertexArrays[i] = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(m_vertexArrays[i]);
            // A vertex array remembers the buffer that is bound while its attributes are set, so
            // this must come before SetAttribute. The index buffer is remembered likewise, and
            // must be bound before the array is disabled.
            Rlgl.EnableVertexBuffer(m_buffer);
            int start = i * QuadsPerDraw * CornersPerQuad * s_vertexSize;
            SetAttribute(location: 0, valueCount: 3, Rlgl.FLOAT, isNormalized: false, nameof(Vertex.Place));
            SetAttribute(location: 1, valueCount: 2, Rlgl.FLOAT, isNormalized: false, nameof(Vertex.TexturePlace));
            // Normalized bytes reach the shader as 0 to 1, so 255 becomes 1.
            SetAttribute(location: 2, valueCount: 4, Rlgl.UNSIGNED_BYTE, isNormalized: true, nameof(Vertex.Tint));
            Rlgl.EnableVertexBufferElement(painter.QuadIndices);
            Rlgl.DisableVertexArray();

            void SetAttribute(uint location, int valueCount, int type, bool isNormalized, string field)
            {
                Rlgl.SetVertexAttribute(location, valueCount, type, isNormalized, s_vertexSize,
                    start + (int)Marshal.OffsetOf<Vertex>(field));
                Rlgl.EnableVertexAttribute(location);
            }
        }
    }

    /// <summary>Draws quads with the shader and texture that are set. Returns the number of draws.</summary>
    public int Draw(int firstQuad, int quadCount)
    {
        int draws = 0;
        while (quadCount > 0)
        {
            // Quad 16390 is quad 6 of array 1. The quads must lie within the uploaded corners; a
            // count of zero draws nothing and returns 0.
            int firstQuadInArray = firstQuad % QuadsPerDraw;
            int drawCount = Math.Min(quadCount, QuadsPerDraw - firstQuadInArray);
            Rlgl.EnableVertexArray(m_vertexArrays[firstQuad / QuadsPerDraw]);
            Rlgl.DrawVertexArrayElements(firstQuadInArray * IndicesPerQuad, drawCount * IndicesPerQuad, buffer: null);
            firstQuad += drawCount;
            quadCount -= drawCount;
            draws++;
        }
        return draws;
    }

    /// <summary>Loads the indices that all geometries share: two triangles for each quad.</summary>
    public static uint LoadIndices()
    {
        // Corners 0 and 2 are the diagonal that both triangles share, so a quad's corners must
        // follow each other around its edge.
        ReadOnlySpan<int> triangleCorners = [0, 1, 2, 0, 2, 3];
        var indices = new ushort[QuadsPerDraw * IndicesPerQuad];
        for (int quad = 0; quad < QuadsPerDraw; quad++)
            for (int i = 0; i < IndicesPerQuad; i++)
                indices[quad * IndicesPerQuad + i] = (ushort)(quad * CornersPerQuad + triangleCorners[i]);
        fixed (ushort* data = indices) return Rlgl.LoadVertexBufferElement(data,
            indices.Length * sizeof(ushort), dynamic: false);
    }

    void Release()
    {
        // Once the painter is closed, no more calls go to the card, and the ids are left as they
        // are.
        if (m_buffer == 0 || painter.IsClosed) return;
        foreach (uint vertexArray in m_vertexArrays) Rlgl.UnloadVertexArray(vertexArray);
        Rlgl.UnloadVertexBuffer(m_buffer);
        m_buffer = 0;
    }

    public void Dispose()
    {
        Release();
        (m_capacity, m_version) = (0, -1); // the next drawing makes new buffers
    }
}
