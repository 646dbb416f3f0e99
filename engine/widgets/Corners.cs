namespace Quorel.Engine.Widgets;

/// <summary>A widget's four corners in the scene.</summary>
public readonly record struct Corners(Vector3 LowerLeft, Vector3 UpperLeft, Vector3 UpperRight, Vector3 LowerRight);
