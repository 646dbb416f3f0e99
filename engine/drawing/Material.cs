namespace Quorel.Engine.Drawing;

/// <summary>A named shader with its values. Values are read at every draw, so a change needs no new geometry.</summary>
public sealed class Material(string shader)
{
    readonly Dictionary<string, Vector4> m_values = [];
    readonly Dictionary<string, Texture?> m_textures = [];

    static int s_lastSerial;

    /// <summary>The material's number, by which widgets of equal depth have a fixed order.</summary>
    public int Serial { get; } = Interlocked.Increment(ref s_lastSerial);
    public string Shader { get; } = shader;
    public IReadOnlyDictionary<string, Vector4> Values => m_values;
    public IReadOnlyDictionary<string, Texture?> Textures => m_textures;

    public void Set(string name, float value) => m_values[name] = new(value, 0, 0, 0);
    public void Set(string name, Vector4 value) => m_values[name] = value;
    public void Set(string name, Colour value) =>
        m_values[name] = new Vector4(value.R, value.G, value.B, value.A) / 255;
    public void Set(string name, Texture? value) => m_textures[name] = value;
    public Vector4 Get(string name) => m_values.GetValueOrDefault(name);
}
