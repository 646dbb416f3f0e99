namespace Quorel.Features.Mission;

/// <summary>A thing that was won, with a sentence of its own. Scripts fill it.</summary>
public sealed class UIDialogRewardMessage : UIDialogRewardBase
{
    public string? Text
    {
        get => Content.label?.Text;
        set { if (value != null && Content.label is { } label) label.Text = value; }
    }
}

/// <summary>A line under which others wait; they take turns.</summary>
public sealed class TurningMessage : Component
{
    [Authored] Label m_label = null!;
    [Authored, Plays("On", "Loop")] Animator m_anim = null!;

    string[] m_msgText = [];
    int m_msgLineCount;

    public void SetAnimMassege(string text)
    {
        (m_msgText, m_msgLineCount) = (text.Split('\n'), 0);
        m_label.Text = m_msgText[0];
        m_anim.Restart(m_msgText.Length > 1 ? "Loop" : "On");
    }

    /// <summary>The line has faded.</summary>
    public void OnMassegeAnimetion() =>
        m_label.Text = m_msgText.Length == 0 ? "" : m_msgText[++m_msgLineCount % m_msgText.Length];
}
