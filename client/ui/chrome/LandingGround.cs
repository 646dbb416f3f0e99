namespace Quorel.Ui.Chrome;

/// <summary>
/// Lifts the landing stage in wide windows, so that its sign hangs behind a ticket of the vote's page and not in the
/// gap below it.
/// </summary>
public sealed class LandingGround : WindowFit
{
    const float Wide = 700, Lift = 44;

    protected override void Fit(float width, float height) => Object.Place = new(0, height < Wide ? Lift : 0, 0);
}
