namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// What moves on a small figure. Turns are in degrees, to the left when positive: arms, legs, all above the hips, the
/// head, the whole figure, the tails. X, Y and HipsY are in its own units. Wide is -1 while it looks the other way.
/// </summary>
public enum Joint { Far, Near, LegFar, LegNear, Hips, Head, Turn, Tail, X, Y, HipsY, Wide }
