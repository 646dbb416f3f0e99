namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// The ground runs away under those who run on the spot. How far, its own place tells; each sheet of the scenery goes
/// its share of that way, and behind a sheet's edge comes more of the same.
/// </summary>
public sealed class PassingGround : Component
{
    /// <summary>Of the way of the ground on which people stand; the sky stays.</summary>
    static readonly float[] s_shares = [0, 0.2f, 0.5f, 1, 2.6f];

    public const float Furthest = 2100;

    /// <summary>
    /// The part of a sheet that is repeated, mirrored each time. What stands in front is repeated as a whole, so that
    /// little hides the runners.
    /// </summary>
    const float Strip = 280, Overlap = 1;

    /// <summary>From back to front.</summary>
    [Authored] public Picture[] m_sheets = [];

    protected override void Begin()
    {
        for (int i = 1; i < m_sheets.Length; i++)
        {
            var sheet = m_sheets[i];
            if (sheet.Texture is not { } texture) continue;
            bool front = i == m_sheets.Length - 1;
            float width = front ? sheet.Width : Strip, pixels = texture.Width * width / sheet.Width;
            for (int k = 0; k * width < Furthest * s_shares[i]; k++)
            {
                var more = new SceneObject($"More{k}", sheet.Object).Add<Picture>();
                more.Object.Place = new((sheet.Width + width) / 2 + k * (width - Overlap) - Overlap, 0, 0);
                more.Part = new(texture, new(texture.Width - pixels, 0, pixels, texture.Height), new(0.5f));
                (more.Width, more.Height, more.Mirrored) = (width, sheet.Height, !front && k % 2 == 0);
            }
        }
    }

    protected override void AfterTick(float step)
    {
        for (int i = 1; i < m_sheets.Length; i++)
            m_sheets[i].Object.Place += new Vector3(Object.Place.X * s_shares[i], 0, 0);
    }
}
