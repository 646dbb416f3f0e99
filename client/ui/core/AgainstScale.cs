namespace Quorel.Ui.Core;

/// <summary>
/// Keeps its object's size and height in the window although <see cref="AspectScale"/> enlarges a parent.
/// </summary>
public sealed class AgainstScale : WindowFit
{
    protected override void Fit(float width, float height) => Object.Scale = new(new Vector2(1 / AppView.FullScale), 1);
}
