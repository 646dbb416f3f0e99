namespace Quorel.Engine.Sound;

/// <summary>The kind of a cue. The mixer lowers music while a voice plays.</summary>
public enum CueKind { Effect, Music, Voice }

/// <summary>A name in a cue sheet, and the part of a sound that it plays.</summary>
/// <param name="StreamNumber">The number of the stream file that holds the sound, from 1; 0 for the sheet's own
/// bank.</param>
/// <param name="SoundIndex">The index of the sound in the stream file or the bank.</param>
/// <param name="Start">First frame that is played.</param>
/// <param name="End">Frame after the last one; 0 for the whole sound.</param>
/// <param name="Loops">Whether the cue repeats until it is stopped, even when it is started without a loop.</param>
/// <param name="Fade">The length of the fade at the end, in seconds.</param>
public sealed record Cue(string Name, CueKind Kind, int StreamNumber, int SoundIndex,
    int Start = 0, int End = 0, bool Loops = false, float Fade = 0);
