namespace Quorel.Content.Sound;

/// <summary>One note of one player. Times in seconds; before the section is laid out, in quarter notes.</summary>
/// <param name="Drum">The drum's letter, or null.</param>
/// <param name="Slide">The pitch it comes from.</param>
/// <param name="After">How much later than the beat, in seconds: a strum, or a note behind its grace note.</param>
/// <param name="Loud">What the section adds, in dB.</param>
/// <param name="Syllable">What is sung.</param>
/// <param name="Seed">Makes it differ from its neighbours.</param>
sealed record Note(double At, double Span, double Pitch, string? Drum, double Force, double? Slide, double After,
    double Loud = 0, string Syllable = "", int Seed = 0);
