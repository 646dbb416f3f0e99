namespace Quorel.Ui.Widgets;

/// <summary>Disposes of a picture that belongs to no asset, when its object is discarded.</summary>
public sealed class OwnPicture : Component
{
    public Texture? Texture { get; set; }

    protected override void Gone() => Texture?.Dispose();
}
