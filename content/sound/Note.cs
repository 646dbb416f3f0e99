namespace Quorel.Content.Sound;

/// <summary>One note of one musician. Times are in quarter notes, or seconds once its section is laid out.</summary>
/// <param name="Drum">The drum's letter, or null.</param>
/// <param name="SlideFrom">The pitch from which the note slides to its own, or null.</param>
/// <param name="Delay">By how many seconds the note comes after its beat: in a strum, or behind a grace note.</param>
/// <param name="SectionVolume">What the volume of the section adds, in dB.</param>
/// <param name="Syllable">The syllable that a singer sings; empty for an instrument.</param>
/// <param name="Seed">A number that makes the note sound a little different from its neighbours.</param>
sealed record Note(double Start, double Duration, double Pitch, string? Drum, double Force, double? SlideFrom,
    double Delay, double SectionVolume = 0, string Syllable = "", int Seed = 0)
{
    /// <summary>The force of a note that is neither loud nor soft; 1 is the most.</summary>
    public const double UsualForce = 0.6;
}
