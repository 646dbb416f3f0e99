namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// Scenery that passes by figures that run on the spot. The X of this component's object says how far the ground has
/// moved; each layer moves by its share of that way, and is continued past its edge.
/// </summary>
public sealed class PassingGround : Component
{
    /// <summary>
    /// How far each layer moves, as a share of the way of the ground on which the figures stand. The sky stays.
    /// </summary>
    static readonly float[] s_layerSpeeds = [0, 0.2f, 0.5f, 1, 2.6f];

    public const float MaxDistance = 2100;

    /// <summary>The width of each strip that continues a layer past its edge.</summary>
    const float StripWidth = 280;

    /// <summary>How far two strips overlap, so that no gap shows between them.</summary>
    const float StripOverlap = 1;

    /// <summary>The layers of the scenery, from back to front.</summary>
    [Authored] public Picture[] m_layers = [];

    protected override void Begin()
    {
        for (int i = 1; i < m_layers.Length; i++)
        {
            var layer = m_layers[i];
            if (layer.Texture is not { } texture) continue;
            bool isFront = i == m_layers.Length - 1;
            // The front layer is repeated as a whole, so that its things hide the runners less often.
            float partWidth = isFront ? layer.Width : StripWidth;
            float partPixels = texture.Width * partWidth / layer.Width;
            for (int partIndex = 0; partIndex * partWidth < MaxDistance * s_layerSpeeds[i]; partIndex++)
            {
                var copy = new SceneObject($"More{partIndex}", layer.Object).Add<Picture>();
                float firstX = (layer.Width + partWidth) / 2 - StripOverlap;
                copy.Object.Position = new(firstX + partIndex * (partWidth - StripOverlap), 0, 0);
                copy.Part = new(texture, new(texture.Width - partPixels, 0, partPixels, texture.Height), new(0.5f));
                copy.Width = partWidth;
                copy.Height = layer.Height;
                copy.Mirrored = !isFront && partIndex % 2 == 0;
            }
        }
    }

    protected override void AfterTick(float step)
    {
        for (int i = 1; i < m_layers.Length; i++)
            m_layers[i].Object.Position += new Vector3(Object.Position.X * s_layerSpeeds[i], 0, 0);
    }
}
