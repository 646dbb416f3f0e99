/*
 * Builds a shader from embedded text and passes it the values for each draw. Of picks the text by
 * a material's shader name, and the constructor compiles it and searches it for uniform
 * declarations, so a new material value needs no code here. For a draw, Use comes first, because
 * it enables the shader that SetValues then writes to. Use remembers what it sent last and skips
 * equal values; SetValues sends the material's values each time.
 */
using System.Text.RegularExpressions;
using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>
/// The edges of a clip that fade in: left, bottom, right and top in pixels, and how many pixels each fade takes.
/// </summary>
readonly record struct SoftEdges(Vector4 Edges, Vector4 Widths);

/// <summary>
/// A shader with the places of its values. A material may set the values that the shader's text declares.
/// </summary>
sealed unsafe partial class GpuShader
{
    readonly uint m_id;
    readonly int m_drawingMatrixLocation, m_edgePlacesLocation, m_fadeWidthsLocation;
    /// <summary>
    /// Values and textures are kept apart because textures go through slots. A texture at index i
    /// here has slot i + 1, in the constructor as in SetValues.
    /// </summary>
    readonly (string Name, int Location, ShaderUniformDataType Type)[] m_uniforms;
    readonly (string Name, int Location)[] m_textures;
    readonly Texture m_emptyTexture;
    /// <summary>
    /// A shader keeps its uniforms while others are in use, so comparing with the last values sent
    /// is enough to know what the card has.
    /// </summary>
    Matrix4x4 m_lastDrawingMatrix;
    SoftEdges m_lastSoftEdges;

    GpuShader(string text, bool hasSoftEdges, Texture emptyTexture)
    {
        m_emptyTexture = emptyTexture;
        // GLSL wants the version before everything else, and the define must precede the text that
        // tests it.
        text = "#version 330\n" + (hasSoftEdges ? "#define SOFT_EDGES\n" : "") + ReadSource("common") + text;
        m_id = Compile(ReadSource("vertex"), text);
        m_drawingMatrixLocation = FindLocation("toClip");
        m_edgePlacesLocation = FindLocation("edges");
        m_fadeWidthsLocation = FindLocation("soft");
        // One line may declare several names: "uniform float a, b;" gives a and b, both float. The
        // three names left out are no material values: edges and soft are set by Use, and picture
        // stays on slot 0.
        var declaredValues = Declaration().Matches(text)
            .SelectMany(line => line.Groups["names"].Value.Split(',', StringSplitOptions.TrimEntries)
                .Select(name => (Name: name, Type: line.Groups["type"].Value)))
            .Where(value => value.Name is not ("picture" or "edges" or "soft")).ToArray();
        m_uniforms = [.. declaredValues.Where(value => value.Type != "sampler2D")
            .Select(value => (value.Name, FindLocation(value.Name),
                value.Type == "vec4" ? ShaderUniformDataType.Vec4 : ShaderUniformDataType.Float))];
        m_textures = [.. declaredValues.Where(value => value.Type == "sampler2D")
            .Select(value => (value.Name, FindLocation(value.Name)))];
        // Uniforms are written to the enabled shader, so this must precede the loop. The slots
        // never change afterwards, so they are set just once.
        Rlgl.EnableShader(m_id);
        // Slot 0 is for the picture that the shader draws.
        for (int slot = 1; slot <= m_textures.Length; slot++)
            Rlgl.SetUniform(m_textures[slot - 1].Location, &slot, (int)ShaderUniformDataType.Int, 1);
    }

    /// <summary>
    /// Loads the shader of a material's shader name, which may have a group in front: "Sprites/SpriteDecal".
    /// </summary>
    public static GpuShader Of(string name, bool hasSoftEdges, Texture emptyTexture)
    {
        // Without a slash LastIndexOf gives -1, and the whole name is kept.
        string file = name[(name.LastIndexOf('/') + 1)..];
        if (file == "SpriteAlphaTransition") file = "TransparentColoredAlpha"; // does the same
        return new(ReadSource(file), hasSoftEdges, emptyTexture);
    }

    static string ReadSource(string file)
    {
        using var stream = typeof(GpuShader).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException($"There is no shader \"{file}\"; write desktop/shaders/{file}.glsl");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    static uint Compile(string vertex, string fragment)
    {
        fixed (byte* v = ZeroTerminated(vertex), f = ZeroTerminated(fragment))
            return Rlgl.LoadShaderCode((sbyte*)v, (sbyte*)f);
    }

    /// <summary>
    /// A name that the compiled shader doesn't use gets -1, and OpenGL ignores values sent there.
    /// So a declaration may stay unused.
    /// </summary>
    int FindLocation(string name)
    {
        fixed (byte* text = ZeroTerminated(name)) return Rlgl.GetLocationUniform(m_id, (sbyte*)text);
    }

    /// <summary>
    /// The native functions read up to a zero byte, which GetBytes doesn't add by itself.
    /// </summary>
    static byte[] ZeroTerminated(string text) => System.Text.Encoding.UTF8.GetBytes(text + '\0');

    public void Use(in Matrix4x4 drawingMatrix, SoftEdges? softEdges)
    {
        Rlgl.EnableShader(m_id);
        if (m_lastDrawingMatrix != drawingMatrix)
        {
            m_lastDrawingMatrix = drawingMatrix;
            // The matrix goes out as four vectors in memory order, M11 to M14 first, so the shader
            // must take it as vectors, not as a mat4.
            fixed (Matrix4x4* rows = &drawingMatrix)
                Rlgl.SetUniform(m_drawingMatrixLocation, rows, (int)ShaderUniformDataType.Vec4, 4);
        }
        // Null leaves the edges of the last use in place.
        if (softEdges is { } newSoftEdges && m_lastSoftEdges != newSoftEdges)
        {
            m_lastSoftEdges = newSoftEdges;
            var (edgePlaces, fadeWidths) = newSoftEdges;
            Rlgl.SetUniform(m_edgePlacesLocation, &edgePlaces, (int)ShaderUniformDataType.Vec4, 1);
            Rlgl.SetUniform(m_fadeWidthsLocation, &fadeWidths, (int)ShaderUniformDataType.Vec4, 1);
        }
    }

    public void SetValues(Material material, WindowPainter painter)
    {
        foreach (var (name, location, type) in m_uniforms)
        {
            var uniformValue = material.Get(name);
            // For a float, only the first four bytes of the value are read.
            Rlgl.SetUniform(location, &uniformValue, (int)type, 1);
        }
        for (int i = 0; i < m_textures.Length; i++)
        {
            var texture = material.Textures.GetValueOrDefault(m_textures[i].Name);
            Rlgl.ActiveTextureSlot(i + 1);
            // A missing or disposed texture is replaced, so that the slot doesn't keep one from an
            // earlier material.
            var drawnTexture = texture is { IsDisposed: false } ? texture : m_emptyTexture;
            // Of may load or update the texture, which changes what is bound, so it has to finish
            // before the texture is enabled.
            Rlgl.EnableTexture(GpuTexture.Of(drawnTexture, painter).Id);
        }
        // Later bindings expect slot 0, where the drawn picture belongs.
        if (m_textures.Length > 0) Rlgl.ActiveTextureSlot(0);
    }

    /// <summary>
    /// Only declarations at the very start of a line are found. The search sees the text before the
    /// preprocessor does, so those in a disabled #if block count, too.
    /// </summary>
    [GeneratedRegex(@"^uniform (?<type>float|vec4|sampler2D) (?<names>[^;]+);", RegexOptions.Multiline)]
    private static partial Regex Declaration();
}
