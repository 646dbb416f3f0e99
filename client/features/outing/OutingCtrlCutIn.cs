namespace Quorel.Features.Outing;

/// <summary>A band across the screen that announces an extra outing with the ship's horn.</summary>
public sealed class OutingCtrlCutIn : Component
{
    const string HornCue = "se_Digest11";

    [Authored, Plays("Cutin_In")] Animator m_cutIn = null!;
    [Authored] Sprite m_belt = null!;
    [Authored] Label m_word = null!;
    [Authored] public Colour[] m_seasons = [];

    /// <param name="outingName">The name of the extra outing.</param>
    public IEnumerator In(int season, string? outingName)
    {
        m_word.Text = Otm_OutingCutin01.Text(outingName ?? "");
        Object.Active = true;
        m_belt.Tint = m_seasons[Math.Clamp(season, 1, m_seasons.Length) - 1];
        m_cutIn.Restart("Cutin_In");
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetDigestSe().cueSheetName)?.playSe(HornCue);
        yield return Wait.Seconds(m_cutIn.Length);
        Object.Active = false;
    }
}
