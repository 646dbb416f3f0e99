namespace Quorel.Features.Event.Top;

/// <summary>Lets a poster begin at the screen's left edge and fill the screen, so that its words stay in sight on every shape. Upright windows show it in their middle.</summary>
public sealed class PosterFit : Component
{
    /// <summary>Beyond this only a piece of it would be seen.</summary>
    const float Largest = 1.35f;

    protected override void Shown()
    {
        Canvas.Current.Resized += Fit;
        Fit();
    }

    protected override void Hidden() => Canvas.Current.Resized -= Fit;

    void Fit()
    {
        var window = Canvas.Current.Size;
        float height = UiRoot.HeightIn(window), width = height * window.X / Math.Max(1, window.Y);
        float size = Math.Max(width / UiRoot.DesignWidth, Math.Min(height / UiRoot.DesignHeight, Largest));
        Object.Size = new(size, size, 1);
        Object.Place = new(-width / 2, -Math.Min(height, size * UiRoot.DesignHeight) / 2, 0);
    }
}
