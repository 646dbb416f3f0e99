namespace Quorel.Features.Digest;

/// <summary>
/// The board that comes down when all is over: the points of tonight, and how far they have carried the show.
/// </summary>
public sealed class DigestResultMain : Component
{
    const float Roll = 1.5f, Rattling = 0.4f;
    const int Flaps = 9;

    [Authored, Plays("Off", "In", "Out")] Animator m_board = null!;
    [Authored] DigestGetScoreMain m_score = null!;
    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_percent = null!, m_performance = null!, m_rest = null!;
    ShowResult m_result = null!;

    public void Init(ShowResult result, string title)
    {
        m_result = result;
        m_performance.Text = title;
        m_score.setScoreSprite(result.Score);
        m_rest.Text = "";
        Fill(result.Gauge.From);
    }

    public void Come() => m_board.Restart("In");
    /// <summary>Makes room for the paper, where there isn't enough for both.</summary>
    public void Go()
    {
        if (!WindowFit.IsUpright && m_board.State != "Out") m_board.Restart("Out");
    }

    /// <summary>Lets the flaps run. A hundred per cent is reached in the last frame or not at all.</summary>
    public IEnumerator Count()
    {
        var (from, to) = m_result.Gauge;
        for (float time = 0; time < Roll; time += Time.Step)
        {
            m_score.Stopped = Math.Clamp((time - Rattling) / (Roll - Rattling) * Flaps, 0, Flaps - 0.01f);
            Fill(Math.Min(from + (to - from) * time / Roll, 0.99f));
            yield return null;
        }
    }

    /// <summary>Everything stands. Whoever hasn't made it sees what is still missing.</summary>
    public void Finish()
    {
        m_score.Stopped = Flaps;
        Fill(m_result.Gauge.To);
        if (!m_result.IsCleared && !(m_result.Closes <= AppUser.Date)) m_rest.Text =
            Dgm_Rest.Text($"{m_result.Need - m_result.Before - m_result.Score:#,0}");
    }

    void Fill(float share)
    {
        m_gauge.Filled = share;
        m_percent.Text = $"{(int)(share * 100 + 0.001f)}%";
    }
}
