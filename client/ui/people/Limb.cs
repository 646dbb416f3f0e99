namespace Quorel.Ui.People;

/// <summary>
/// What can move on a large figure. Turn, Head, Far and Near are in degrees, to the left when positive; Size is added
/// to 1; all others are in units of the figure's picture.
/// </summary>
public enum Limb { X, Y, Turn, Size, Head, HeadY, FaceX, FaceY, Chest, Far, Near }
