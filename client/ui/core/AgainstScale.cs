namespace Quorel.Ui.Core;

/// <summary>
/// Keeps its size and its height in the window, though it belongs to something that <see cref="AspectScale"/> enlarges.
/// </summary>
public sealed class AgainstScale : WindowFit
{
    protected override void Fit(float width, float height) => Object.Size = new(new Vector2(1 / AppView.FullScale), 1);
}
