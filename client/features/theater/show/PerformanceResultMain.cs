namespace Quorel.Features.Theater.Show;

/// <summary>Shows how the event points of a play are added to those that the player has.</summary>
public sealed class PerformanceResultMain : CommonAnimatorObject
{
    const string CueNameCoin = "1";

    [Authored] Label m_title = null!, m_bonus = null!;
    [Authored] CommonPoint m_point = null!;

    bool m_endFlg;

    /// <summary>Whether all points have been counted.</summary>
    public bool IsEnd => m_endFlg;

    /// <summary>Ends the counting at once.</summary>
    public void DoForceEnd() => m_endFlg = true;

    /// <param name="finish">Called when all points have been counted.</param>
    public void Show(PerformanceEvent points, Action finish)
    {
        long pointsBefore = points.HavePt - points.GetPt;
        string name = points.PointName;
        m_title.Text = name.Length > 0 ? char.ToUpperInvariant(name[0]) + name[1..] : "";
        m_bonus.Text = points.BoostPointText;
        m_endFlg = false;
        m_point.SetNumPt(points.GetPt, pointsBefore);
        m_point.SetColorContainer(CommonPoint.AddingColorIndex);
        In(() => Run(CountPoints(points.GetPt, pointsBefore, finish)), thenAllowsTouches: true);
    }

    IEnumerator CountPoints(long gainedPoints, long pointsBefore, Action finish)
    {
        if (AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName) is { } sound)
        {
            var steps = m_point.PointEffect(sound, CueNameCoin, repeatsSound: false,
                gainedPoints, pointsBefore, pointsBefore + gainedPoints);
            while (!m_endFlg && steps.MoveNext()) yield return null;
            sound.forceStop(CueNameCoin);
        }
        m_point.SetPoint(gainedPoints, pointsBefore, pointsBefore + gainedPoints);
        m_endFlg = true;
        finish();
    }
}
