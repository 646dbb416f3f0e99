using System.Collections;

namespace Quorel.Features.Outing;

/// <summary>A total, and beside it what runs into it.</summary>
public sealed class OutingMainPoint : Component
{
    const float Rest = 0.5f, Counting = 1.5f;

    [Authored] Label m_numPt = null!, m_numPlusPt = null!;
    long m_afterPoint;

    public void SetNumPt(long addPoint, long nowPoint, long afterPoint)
    {
        m_afterPoint = afterPoint;
        Rolling.Of(m_numPt).Set(nowPoint);
        m_numPlusPt.Text = $"+{addPoint:#,0}";
    }

    /// <summary>Whoever has as much as fits gets no more, and so nothing runs.</summary>
    public IEnumerator PointEffect()
    {
        yield return Wait.Seconds(Rest);
        var total = Rolling.Of(m_numPt);
        if (total.Value == m_afterPoint) yield break;
        Result?.playSe("1");
        total.To(m_afterPoint, Counting);
        while (total.IsRolling) yield return null;
        Result?.stop("1");
    }

    /// <summary>The last numbers, at once.</summary>
    public void SetPoint()
    {
        Result?.stop("1");
        Rolling.Of(m_numPt).Set(m_afterPoint);
    }

    static AppCueSheet? Result => AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName);
}
