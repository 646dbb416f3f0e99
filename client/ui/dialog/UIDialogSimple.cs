using System.Diagnostics.CodeAnalysis;

namespace Quorel.Ui.Dialog;

/// <summary>A dialog with a text.</summary>
public sealed class UIDialogSimple : UIDialog
{
    float m_size;

    public Label Body => ui!.Get<UIDialogText>()!.label;

    /// <summary>Null changes nothing.</summary>
    [AllowNull]
    public string Text
    {
        get => Body.Text;
        set { if (value != null) Show(value); }
    }

    /// <summary>The server writes texts of any length.</summary>
    void Show(string text)
    {
        if (m_size == 0) m_size = Body.FontSize;
        (Body.FontSize, Body.Text) = (m_size, text);
        Body.Shrink();
    }
}
