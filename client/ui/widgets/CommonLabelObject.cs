namespace Quorel.Ui.Widgets;

/// <summary>A label that is set by code.</summary>
public class CommonLabelObject : AutoHierarchy
{
    [Authored] protected Label? m_label;

    /// <summary>A part of the label's name; empty for the first label below the object.</summary>
    [Authored] protected string m_keyword = "";
    [Authored] protected UILabelColorContainer? m_labelColor;

    public string Text => m_label?.Text ?? "";

    public void SetLabel(string str)
    {
        if (m_label != null) m_label.Text = str;
    }

    public void SetLabel(int num) => SetLabel(NumberText.Of(num));

    /// <summary>Fills the arguments into the label's own text.</summary>
    public void SetFixedString(params object?[] args)
    {
        if (m_label != null) m_label.Text = Sys.GetFixedString(m_label, args) ?? "";
    }

    /// <summary>Gives the label one of its looks.</summary>
    [ForPatches] public void SetColor(int index) => m_labelColor?.ApplyColor(index);

    protected override void Reset() => setHierarchy();

    protected void setHierarchy()
    {
        setHierarchy(out m_label, m_keyword, matchesWholeName: false);
        setHierarchy(out m_labelColor);
    }
}
