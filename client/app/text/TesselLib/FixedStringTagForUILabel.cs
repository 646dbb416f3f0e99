namespace TesselLib;

/// <summary>
/// Fills its object's label with a fixed text as soon as the text is loaded, then switches itself off. Code may still
/// ask for the text, to fill something in.
/// </summary>
public sealed class FixedStringTagForUILabel : Component
{
    [Authored] public FixedStringAppCategory.ID Category;

    /// <summary>The text's number.</summary>
    [Authored] public int EnumString;

    public string? Text => FixedStringManager.Instance?.GetString(Category, EnumString);

    protected override void Made()
    {
        if (Enabled && Object.Get<Label>() is { } label) label.Text = ""; // removes the template's own text
    }

    /// <summary>Fills the label at once if possible, or it would come a frame after its background.</summary>
    protected override void Shown() => Fill();

    protected override void Tick(float step) => Fill();

    void Fill()
    {
        if (FixedStringManager.Instance is not { } texts || !texts.IsLoaded(Category)) return;
        if (Object.Get<Label>() is { } label) label.Text = Text ?? "";
        Enabled = false; // the label keeps its text
    }
}
