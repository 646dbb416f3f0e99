using System.Collections;

namespace Quorel.Features.Outing;

/// <summary>"Cleared" drops onto a string; "Not quite" is let down slowly.</summary>
public sealed class OutingCtrlResultClear : Component
{
    [Authored, Plays("In", "Out")] Animator m_word = null!;
    [Authored] Label m_label = null!;
    bool m_isOut;

    /// <param name="spotName">Where, and how hard it was.</param>
    public void SetResult(string spotName) => m_label.Text = spotName;

    public IEnumerator In()
    {
        Object.Active = true;
        m_word.Restart("In");
        yield return Wait.Seconds(m_word.Length);
    }

    public void Out()
    {
        if (!m_isOut) m_word.Restart("Out");
        m_isOut = true;
    }
}
