namespace Quorel.Ui.People;

/// <summary>
/// What moves on a large figure. X, Y, the face's ways and the chest are in units of its picture, turns in degrees, to
/// the left when positive; size counts from 0.
/// </summary>
public enum Limb { X, Y, Turn, Size, Head, HeadY, FaceX, FaceY, Chest, Far, Near }
