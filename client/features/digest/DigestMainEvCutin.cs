using Quorel.Features.Departures;

namespace Quorel.Features.Digest;

/// <summary>A hand pushes the flyer of an extra show into the picture, and taps on it.</summary>
public sealed class DigestMainEvCutin : Component
{
    [Authored, Plays("Cutin_In")] Animator m_ctrlCutin = null!;
    [Authored] ActingFlyer m_flyer = null!;
    [Authored] Label m_name = null!;

    public IEnumerator Show((int Program, int Id, int Spot) show)
    {
        m_flyer.LoadTexture(AppSceneActing.FlyerOf(show.Program));
        var performance = SysMaster.GetProgramPerformanceObject(show.Program, show.Id);
        m_name.Text = SysString.GetD_Performance(performance?.performance_name_id ?? 0) ?? "";
        m_ctrlCutin.Restart("Cutin_In");
        while (m_ctrlCutin.Progress < 1) yield return null;
    }
}
