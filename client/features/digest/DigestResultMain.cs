namespace Quorel.Features.Digest;

/// <summary>
/// The board that comes down after a show, with the points of this show and how far the show is cleared.
/// </summary>
public sealed class DigestResultMain : Component
{
    const float CountDuration = 1.5f, RattleDuration = 0.4f;
    const int FlapCount = 9;

    [Authored, Plays("Off", "In", "Out")] Animator m_board = null!;
    [Authored] DigestGetScoreMain m_score = null!;
    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_percent = null!, m_performance = null!, m_rest = null!;
    Label MissingPoints => m_rest;

    /// <summary>How full the gauge is at most while the count runs.</summary>
    const float MaxShareWhileCounting = 0.99f;

    ShowResult m_showResult = null!;

    public void Init(ShowResult result, string title)
    {
        m_showResult = result;
        m_performance.Text = title;
        m_score.setScoreSprite(result.Score);
        MissingPoints.Text = "";
        ShowGauge(result.Gauge.Before);
    }

    public void ComeDown() => m_board.Restart("In");

    /// <summary>
    /// Removes the board in wide windows, where there isn't enough room for both the board and the paper with the
    /// results.
    /// </summary>
    public void MakeRoomForPaper()
    {
        if (!WindowFit.IsUpright && m_board.State != "Out") m_board.Restart("Out");
    }

    /// <summary>
    /// Lets the flaps and the gauge run. The gauge doesn't reach 100 per cent before <see cref="Finish"/>.
    /// </summary>
    public IEnumerator CountUp()
    {
        var (shareBefore, shareAfter) = m_showResult.Gauge;
        for (float time = 0; time < CountDuration; time += Time.Step)
        {
            // At first all flaps rattle, then they stop one after another. Only Finish stops the last one.
            float stoppingProgress = (time - RattleDuration) / (CountDuration - RattleDuration);
            const float almostAllFlaps = FlapCount - 0.01f;
            m_score.Stopped = Math.Clamp(stoppingProgress * FlapCount, 0, almostAllFlaps);
            float clearedShare = float.Lerp(shareBefore, shareAfter, time / CountDuration);
            ShowGauge(Math.Min(clearedShare, MaxShareWhileCounting));
            yield return null;
        }
    }

    /// <summary>
    /// Shows the final numbers. When the show isn't cleared but still open, also shows the missing points.
    /// </summary>
    public void Finish()
    {
        m_score.Stopped = FlapCount; // the last flap stops
        ShowGauge(m_showResult.Gauge.After);
        bool isClosed = m_showResult.ClosingTime <= AppUser.Date;
        long missingPoints = m_showResult.NeededPoints - m_showResult.PointsBefore - m_showResult.Score;
        if (!m_showResult.IsCleared && !isClosed) MissingPoints.Text = Dgm_Rest.Text($"{missingPoints:#,0}");
    }

    void ShowGauge(float clearedShare)
    {
        m_gauge.Filled = clearedShare;
        const float roundingError = 0.001f;
        m_percent.Text = $"{(int)(clearedShare * 100 + roundingError)}%";
    }
}
