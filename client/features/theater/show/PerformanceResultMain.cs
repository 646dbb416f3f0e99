namespace Quorel.Features.Theater.Show;

/// <summary>The event points that a play has brought run over into those that the player has.</summary>
public sealed class PerformanceResultMain : CommonAnimatorObject
{
    const string CueNameCoin = "1";

    [Authored] Label m_title = null!, m_bonus = null!;
    [Authored] CommonPoint m_point = null!;

    bool m_endFlg;

    /// <summary>All points have arrived.</summary>
    public bool IsEnd => m_endFlg;

    /// <summary>The player won't wait for them.</summary>
    public void DoForceEnd() => m_endFlg = true;

    /// <param name="finish">When all have arrived.</param>
    public void Show(PerformanceEvent points, Action finish)
    {
        long before = points.HavePt - points.GetPt;
        string name = points.PointName;
        (m_title.Text, m_bonus.Text, m_endFlg) = (name.Length > 0 ? char.ToUpperInvariant(name[0]) + name[1..] : "",
            points.BoostPointText, false);
        m_point.SetNumPt(points.GetPt, before);
        m_point.SetColorContainer(0);
        In(() => Run(Count(points.GetPt, before, finish)), true);
    }

    IEnumerator Count(long gained, long before, Action finish)
    {
        if (AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName) is { } sound)
        {
            for (var count = m_point.PointEffect(sound, CueNameCoin, false, gained, before, before + gained); !m_endFlg
                && count.MoveNext();)
                yield return null;
            sound.forceStop(CueNameCoin);
        }
        m_point.SetPoint(gained, before, before + gained);
        m_endFlg = true;
        finish();
    }
}
