namespace Quorel.Features.Outing;

/// <summary>The word at the end of an outing, on two strings.</summary>
public abstract class OutingCtrlResultWord : Component
{
    [Authored, Plays("In", "Out")] Animator m_word = null!;
    [Authored] Label m_label = null!;
    bool m_isOut;

    /// <summary>
    /// What the figures do when "Cleared" or "Not quite" appears, and what they repeat until the player taps.
    /// </summary>
    public abstract (OutingMainTimeline.Part FirstPart, OutingMainTimeline.Part RepeatedPart) FigureReaction { get; }

    /// <param name="spotName">The name of the spot, with the outing's difficulty if there is one.</param>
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
