namespace Quorel.Engine.Sound;

/// <summary>The kind of a cue. The mixer lowers music while a voice plays.</summary>
public enum CueKind { Effect, Music, Voice }

/// <summary>A name in a cue sheet, and the part of a sound that it plays.</summary>
/// <param name="File">Where the sound is: 0 in the sheet's own bank, else this number of the bank's streams, counted
/// from 1.</param>
/// <param name="Wave">The index of the sound in that file.</param>
/// <param name="Start">First frame that is played.</param>
/// <param name="End">Frame after the last one; 0 for the whole sound.</param>
/// <param name="Loops">Whether the cue repeats until it is stopped, even when it is started without a loop.</param>
/// <param name="Fade">The length of the fade at the end, in seconds.</param>
public sealed record Cue(string Name, CueKind Kind, int File, int Wave,
    int Start = 0, int End = 0, bool Loops = false, float Fade = 0);
