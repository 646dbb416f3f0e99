namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Scenery that passes by figures that run on the spot. The object's own X says how far; each layer moves by its share
/// of that way and is continued past its edge.
/// </summary>
public sealed class PassingGround : Component
{
    /// <summary>
    /// How far each layer moves, as a share of the way of the ground on which the figures stand. The sky stays.
    /// </summary>
    static readonly float[] s_layerSpeeds = [0, 0.2f, 0.5f, 1, 2.6f];

    public const float MaxDistance = 2100;

    /// <summary>
    /// The width of the part by which a layer is continued, mirrored every other time, and the overlap of these parts.
    /// The front layer is repeated as a whole, so that it hides the runners less often.
    /// </summary>
    const float StripWidth = 280, StripOverlap = 1;

    /// <summary>The layers of the scenery, from back to front.</summary>
    [Authored] public Picture[] m_sheets = [];

    protected override void Begin()
    {
        for (int i = 1; i < m_sheets.Length; i++)
        {
            var sheet = m_sheets[i];
            if (sheet.Texture is not { } texture) continue;
            bool isFront = i == m_sheets.Length - 1;
            float width = isFront ? sheet.Width : StripWidth, pixels = texture.Width * width / sheet.Width;
            for (int k = 0; k * width < MaxDistance * s_layerSpeeds[i]; k++)
            {
                var copy = new SceneObject($"More{k}", sheet.Object).Add<Picture>();
                copy.Object.Position = new((sheet.Width + width) / 2 + k * (width - StripOverlap) - StripOverlap, 0, 0);
                copy.Part = new(texture, new(texture.Width - pixels, 0, pixels, texture.Height), new(0.5f));
                (copy.Width, copy.Height, copy.Mirrored) = (width, sheet.Height, !isFront && k % 2 == 0);
            }
        }
    }

    protected override void AfterTick(float step)
    {
        for (int i = 1; i < m_sheets.Length; i++)
            m_sheets[i].Object.Position += new Vector3(Object.Position.X * s_layerSpeeds[i], 0, 0);
    }
}
