namespace Quorel.Engine.Sound;

/// <summary>What a cue is, for the mixer: music steps back while somebody speaks.</summary>
public enum CueKind { Effect, Music, Voice }

/// <summary>A name in a cue sheet, and the part of a sound that it plays.</summary>
/// <param name="File">Where the sound is: 0 in the sheet's own bank, else this number of the bank's streams, counted
/// from 1.</param>
/// <param name="Wave">Which sound of that file.</param>
/// <param name="Start">First frame that is played.</param>
/// <param name="End">Frame after the last one; 0 for the whole sound.</param>
/// <param name="Loops">Goes on until it is stopped, also when nobody asks for it.</param>
/// <param name="Fade">Seconds in which the end dies away.</param>
public sealed record Cue(string Name, CueKind Kind, int File, int Wave, int Start = 0, int End = 0, bool Loops = false,
    float Fade = 0);
