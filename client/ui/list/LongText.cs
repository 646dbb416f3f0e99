namespace Quorel.Ui.List;

/// <summary>A text of any length in a window that scrolls. A new text shows from its start.</summary>
public sealed class LongText : Component
{
    [Authored] UIScrollViewCamera m_view = null!;
    [Authored] Label m_text = null!;

    public string Text
    {
        get => m_text.Text;
        set
        {
            m_text.Text = value;
            m_view.ResetPos = true;
            m_view.RepositionNow();
        }
    }
}
