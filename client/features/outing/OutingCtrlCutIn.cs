using System.Collections;

namespace Quorel.Features.Outing;

/// <summary>The ship's horn: an extra outing.</summary>
public sealed class OutingCtrlCutIn : Component
{
    [Authored, Plays("Cutin_In")] Animator m_cutIn = null!;
    [Authored] Sprite m_belt = null!;
    [Authored] public Colour[] m_seasons = [];

    public IEnumerator In(int season)
    {
        Object.Active = true;
        m_belt.Tint = m_seasons[Math.Clamp(season, 1, m_seasons.Length) - 1];
        m_cutIn.Restart("Cutin_In");
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetDigestSe().cueSheetName)?.playSe("se_Digest11");
        yield return Wait.Seconds(m_cutIn.Length);
        Object.Active = false;
    }
}
