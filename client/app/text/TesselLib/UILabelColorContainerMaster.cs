namespace TesselLib;

/// <summary>Gives all labels of its object and below it the colours of a preset.</summary>
public sealed class UILabelColorContainerMaster : UILabelColorContainer
{
    protected override void Apply(Colour[] colors) => ForAll<Label>(Object, label => Paint(label, colors));
}
