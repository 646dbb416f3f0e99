namespace Quorel.Ui.Core;

/// <summary>Enlarges its object on tall screens, so that what is as high as the design reaches from edge to edge there too.</summary>
public sealed class FillHeight : Component
{
    protected override void Shown()
    {
        Canvas.Current.Resized += Fit;
        Fit();
    }

    protected override void Hidden() => Canvas.Current.Resized -= Fit;

    void Fit() => Object.Size = new(new Vector2(UiRoot.HeightIn(Canvas.Current.Size) / UiRoot.DesignHeight), 1);
}
