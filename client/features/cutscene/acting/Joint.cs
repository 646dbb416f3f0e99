namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// The movable parts of a small figure. Arms (Far, Near), legs, Hips with all above them, Head, Turn (the whole figure)
/// and Tail are angles in degrees, positive to the left. X, Y and HipsY are in the figure's units. Wide is -1 while the
/// figure looks the other way.
/// </summary>
public enum Joint { Far, Near, LegFar, LegNear, Hips, Head, Turn, Tail, X, Y, HipsY, Wide }
