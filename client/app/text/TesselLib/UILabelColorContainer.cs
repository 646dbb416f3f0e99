namespace TesselLib;

/// <summary>Gives its object's label the colours of a preset.</summary>
public class UILabelColorContainer : ColorPresets
{
    public enum enKind { GradientTop, GradientBottom, Effect, Tint, Max }

    /// <summary>One look of a label, its colours in the order of <see cref="enKind"/>.</summary>
    [Authored]
    public sealed class UILabelColors
    {
        public string Brief = ""; // a note for whoever picks a preset
        public Colour[] Colors = [];
    }

    [Authored] public UILabelColors[] UILabelColor = [];

    public override void ApplyColor()
    {
        if ((uint)ApplyColorIndex < UILabelColor.Length) Apply(UILabelColor[ApplyColorIndex].Colors);
    }

    protected virtual void Apply(Colour[] colors)
    {
        if (Object.Get<Label>() is { } label) Paint(label, colors);
    }

    protected static void Paint(Label label, Colour[] colors)
    {
        label.GradientTop = colors[(int)enKind.GradientTop];
        label.GradientBottom = colors[(int)enKind.GradientBottom];
        label.EffectColour = colors[(int)enKind.Effect];
        label.Tint = colors[(int)enKind.Tint];
    }
}
