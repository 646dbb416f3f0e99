namespace Quorel.Features.Mission;

/// <summary>The dialog that shows a reward with a sentence of its own. Scripts fill it.</summary>
public sealed class UIDialogRewardMessage : UIDialogRewardBase
{
    public string? Text
    {
        get => Content.label?.Text;
        set { if (value != null && Content.label is { } label) label.Text = value; }
    }
}

/// <summary>A label that shows the lines of a text in turn.</summary>
public sealed class TurningMessage : Component
{
    [Authored] Label m_label = null!;
    [Authored, Plays("On", "Loop")] Animator m_anim = null!;

    string[] m_msgText = [];
    int m_msgLineCount;

    public void SetAnimMassege(string text)
    {
        m_msgText = text.Split('\n');
        m_msgLineCount = 0;
        m_label.Text = m_msgText[0];
        m_anim.Restart(m_msgText.Length > 1 ? "Loop" : "On");
    }

    /// <summary>Shows the next line. The clip calls this when the line before has faded.</summary>
    public void OnMassegeAnimetion()
    {
        m_msgLineCount++;
        m_label.Text = m_msgText.Length > 0 ? m_msgText[m_msgLineCount % m_msgText.Length] : "";
    }
}
