namespace Quorel.Ui.Chrome;

/// <summary>
/// Raises the painted landing stage on the page of the vote in wide windows, so that a ticket hides the stage's sign,
/// which would otherwise show in the gap below the ticket.
/// </summary>
public sealed class LandingStageLift : WindowFit
{
    /// <summary>The height of the interface below which a window counts as wide.</summary>
    const float WideMaxHeight = 700;
    const float LiftHeight = 44;

    protected override void Fit(float width, float height)
    {
        bool isWide = height < WideMaxHeight;
        Object.Position = new(0, isWide ? LiftHeight : 0, 0);
    }
}
