namespace Quorel.Features.Event.Top;

/// <summary>Lets a poster begin at the screen's left edge and reach to the right one, so that its words keep clear of what stands there. High windows show it in their middle.</summary>
public sealed class PosterFit : Component
{
    protected override void Shown()
    {
        Canvas.Current.Resized += Fit;
        Fit();
    }

    protected override void Hidden() => Canvas.Current.Resized -= Fit;

    void Fit()
    {
        var window = Canvas.Current.Size;
        float height = UiRoot.HeightIn(window), width = height * window.X / Math.Max(1, window.Y), size = width / UiRoot.DesignWidth;
        Object.Size = new(size, size, 1);
        Object.Place = new(-width / 2, -Math.Min(height, size * UiRoot.DesignHeight) / 2, 0);
    }
}
