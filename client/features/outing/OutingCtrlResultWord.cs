namespace Quorel.Features.Outing;

/// <summary>The word at the end of an outing, on two strings.</summary>
public abstract class OutingCtrlResultWord : Component
{
    [Authored, Plays("In", "Out")] Animator m_word = null!;
    [Authored] Label m_label = null!;
    bool m_isOut;

    /// <summary>What everybody does about it, and until somebody taps.</summary>
    public abstract (OutingMainTimeline.Part First, OutingMainTimeline.Part Then) Answer { get; }

    /// <param name="spotName">Where, and how hard it was.</param>
    public void SetResult(string spotName) => m_label.Text = spotName;

    public IEnumerator In()
    {
        Object.Active = true;
        m_word.Restart("In");
        yield return Wait.Seconds(m_word.Length);
    }

    public IEnumerator Out()
    {
        if (m_isOut) yield break;
        m_isOut = true;
        m_word.Restart("Out");
        yield return Wait.Seconds(m_word.Length);
    }
}
