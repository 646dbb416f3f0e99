namespace Quorel.Features.Outing;

/// <summary>The map of an outing event: its four spots, and what can be done there.</summary>
public static class AppSceneOutingMap
{
    /// <param name="spot_id">The spot to show first; without one, whichever matters most.</param>
    public static void Open(int event_id, int? spot_id = null) => NotYet.Next(ScreenType.Acting_OutingMap, ("event_id", event_id), ("spot_id", spot_id));
}
