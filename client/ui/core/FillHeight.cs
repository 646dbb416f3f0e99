namespace Quorel.Ui.Core;

/// <summary>
/// Enlarges its object on tall screens, so that content as high as the design reaches from edge to edge there, too.
/// </summary>
public sealed class FillHeight : Component
{
    /// <summary>
    /// The height of the object's content, in units. The object is enlarged only on screens that are higher than this.
    /// </summary>
    [Authored] public float m_height = UiRoot.DesignHeight;

    protected override void Shown()
    {
        Canvas.Current.Resized += Fit;
        Fit();
    }

    protected override void Hidden() => Canvas.Current.Resized -= Fit;

    void Fit() => Object.Scale = new(new Vector2(Math.Max(1, UiRoot.HeightIn(Canvas.Current.Size) / m_height)), 1);
}
