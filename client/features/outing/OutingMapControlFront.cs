namespace Quorel.Features.Outing;

/// <summary>
/// The announcement of a new spot: a band in the season's colour runs across the screen, and a pigeon with it.
/// </summary>
public sealed class OutingMapControlFront : Component
{
    [Authored, Plays("InOut")] Animator m_ctrlCutin = null!;
    [Authored] Sprite[] m_belt = [];
    [Authored] public Colour[] m_seasons = [];

    public IEnumerator Cutin(int season)
    {
        int seasonIndex = Math.Clamp(season, 1, m_seasons.Length) - 1;
        foreach (var belt in m_belt) belt.Tint = m_seasons[seasonIndex];
        m_ctrlCutin.Restart("InOut");
        AppSceneOutingMap.PlaySound(AppSceneOutingMain.GullCue);
        yield return Wait.Seconds(m_ctrlCutin.Length);
    }
}
