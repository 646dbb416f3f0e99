namespace Quorel.Features.Outing;

/// <summary>A total, and beside it the gain, which is counted into the total until nothing is left of it.</summary>
public sealed class OutingMainPoint : Component
{
    const float Rest = 0.5f, Counting = 1.5f;

    /// <summary>The colour of the gain while it is counted, and when all of it is in the total.</summary>
    const int Adding = 0, Added = 1;

    [Authored] Label m_numPt = null!, m_numPlusPt = null!;
    [Authored] WidgetColorContainerMaster m_colorContainer = null!;
    long m_afterPoint;
    bool m_grows;

    Rolling Total => Rolling.Of(m_numPt);
    Rolling Gain => Rolling.Of(m_numPlusPt, "+{0:#,0}");

    /// <param name="afterPoint">The total at the end. When it equals nowPoint, the player can't hold more: nothing is
    /// counted, and the gain stays.</param>
    public void SetNumPt(long addPoint, long nowPoint, long afterPoint)
    {
        (m_afterPoint, m_grows) = (afterPoint, nowPoint != afterPoint);
        Total.Set(nowPoint);
        Gain.Set(addPoint);
        m_numPlusPt.Object.Active = true;
        m_colorContainer.ApplyColorIndex = Adding;
    }

    public IEnumerator PointEffect()
    {
        yield return Wait.Seconds(Rest);
        if (m_grows)
        {
            Result?.playSe("1");
            Total.To(m_afterPoint, Counting);
            Gain.To(0, Counting);
            while (Total.IsRolling) yield return null;
        }
        SetPoint();
    }

    /// <summary>Shows the final numbers at once.</summary>
    public void SetPoint()
    {
        Result?.stop("1");
        Total.Set(m_afterPoint);
        // The gain is part of the total now.
        m_numPlusPt.Object.Active = !m_grows;
        m_colorContainer.ApplyColorIndex = Added;
    }

    static AppCueSheet? Result => AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName);
}
