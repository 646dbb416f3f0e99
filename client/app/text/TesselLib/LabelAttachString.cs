namespace TesselLib;

/// <summary>Fills its object's label from the library's own table of texts, as soon as the text is there.</summary>
public sealed class LabelAttachString : Component
{
    [Authored] public int StringId;
    Label? m_label;

    protected override void Begin() => m_label = Object.Get<Label>();

    protected override void Tick(float step)
    {
        if (StringManager.GetInstance() is not { } texts || !texts.IsExistCategory(StringId)) return;
        if (m_label != null) m_label.Text = texts.getString(StringId);
        Enabled = false;
    }
}
