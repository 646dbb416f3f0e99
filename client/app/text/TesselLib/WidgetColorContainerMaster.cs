namespace TesselLib;

/// <summary>Tints the widgets of its object and of all below it with the colour of a preset.</summary>
public sealed class WidgetColorContainerMaster : WidgetColorContainer
{
    protected override void Apply(Colour colour) => ForAll<Widget>(Object, widget => widget.Tint = colour);
}
