namespace TesselLib;

/// <summary>Tints its object's widget with the colour of a preset.</summary>
public class WidgetColorContainer : ColorPresets
{
    [Authored] public Colour[] WidgetColor = [];

    public override void ApplyColor()
    {
        if ((uint)ApplyColorIndex < WidgetColor.Length) Apply(WidgetColor[ApplyColorIndex]);
    }

    protected virtual void Apply(Colour colour)
    {
        if (Object.Get<Widget>() is { } widget) widget.Tint = colour;
    }
}
