namespace Quorel.Content.Sound;

/// <summary>One note of one player. Times are in quarter notes, and in seconds once its section is laid out.</summary>
/// <param name="Drum">The drum's letter, or null.</param>
/// <param name="Slide">The pitch from which the note slides to its own, or null.</param>
/// <param name="After">By how many seconds the note comes after its beat: in a strum, or behind a grace note.</param>
/// <param name="Loud">What the volume of the section adds, in dB.</param>
/// <param name="Syllable">The syllable that a singer sings; empty for an instrument.</param>
/// <param name="Seed">A number that makes the note sound a little different from its neighbours.</param>
sealed record Note(double At, double Span, double Pitch, string? Drum, double Force, double? Slide, double After,
    double Loud = 0, string Syllable = "", int Seed = 0);
