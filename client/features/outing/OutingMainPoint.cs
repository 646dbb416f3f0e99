namespace Quorel.Features.Outing;

/// <summary>A total, and beside it the gain, which is counted into the total until nothing is left of it.</summary>
public sealed class OutingMainPoint : Component
{
    const string CountCue = "1";
    const float CountDelay = 0.5f, CountDuration = 1.5f;

    /// <summary>The colour of the gain while it is counted, and when all of it is in the total.</summary>
    const int CountingColour = 0, CountedColour = 1;

    [Authored] Label m_numPt = null!, m_numPlusPt = null!;
    [Authored] WidgetColorContainerMaster m_colorContainer = null!;
    long m_finalPoints;
    bool m_canTotalGrow;

    Rolling Total => Rolling.Of(m_numPt);
    Rolling Gain => Rolling.Of(m_numPlusPt, "+{0:#,0}");

    /// <param name="afterPoint">The total at the end. When it equals nowPoint, the player can't hold more: nothing is
    /// counted, and the gain stays.</param>
    public void SetNumPt(long addPoint, long nowPoint, long afterPoint)
    {
        m_finalPoints = afterPoint;
        m_canTotalGrow = nowPoint != afterPoint;
        Total.Set(nowPoint);
        Gain.Set(addPoint);
        m_numPlusPt.Object.Active = true;
        m_colorContainer.ApplyColorIndex = CountingColour;
    }

    public IEnumerator PointEffect()
    {
        yield return Wait.Seconds(CountDelay);
        if (m_canTotalGrow)
        {
            ResultCueSheet?.playSe(CountCue);
            Total.RunTo(m_finalPoints, CountDuration);
            Gain.RunTo(0, CountDuration);
            while (Total.IsRolling) yield return null;
        }
        SetPoint();
    }

    /// <summary>Shows the final numbers at once.</summary>
    public void SetPoint()
    {
        ResultCueSheet?.stop(CountCue);
        Total.Set(m_finalPoints);
        // A gain that has been counted into the total is no longer shown beside it.
        m_numPlusPt.Object.Active = !m_canTotalGrow;
        m_colorContainer.ApplyColorIndex = CountedColour;
    }

    static AppCueSheet? ResultCueSheet => AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName);
}
