namespace TesselLib;

/// <summary>
/// Fills its object's label with a fixed text as soon as the text is loaded, and then rests: code may still ask for the
/// text, to fill something in.
/// </summary>
public sealed class FixedStringTagForUILabel : Component
{
    [Authored] public FixedStringAppCategory.ID Category;

    /// <summary>The text's number.</summary>
    [Authored] public int EnumString;

    public string? Text => FixedStringManager.Instance?.GetString(Category, EnumString);

    protected override void Made()
    {
        if (Enabled && Object.Get<Label>() is { } label) label.Text = "";
    }

    /// <summary>At once where it can be, or the label would come a frame after what it lies on.</summary>
    protected override void Shown() => Fill();

    protected override void Tick(float step) => Fill();

    void Fill()
    {
        if (FixedStringManager.Instance is not { } texts || !texts.IsLoaded(Category)) return;
        if (Object.Get<Label>() is { } label) label.Text = Text ?? "";
        Enabled = false;
    }
}
