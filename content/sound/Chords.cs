using System.Text.RegularExpressions;

namespace Quorel.Content.Sound;

/// <summary>A chord: root and bass in semitones from c, and its tones in semitones above the root.</summary>
sealed record Chord(int Root, int[] Intervals, int Bass);

static partial class Chords
{
    static readonly Dictionary<string, int[]> s_intervals = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["M7"] = [0, 4, 7, 11],
        ["m6"] = [0, 3, 7, 9],
        ["dim"] = [0, 3, 6, 9], ["m7b5"] = [0, 3, 6, 10], ["7sus"] = [0, 5, 7, 10], ["5"] = [0, 7],
    };

    /// <summary>Reads a note without its octave, such as "bb", as the number of semitones above c.</summary>
    static int ParsePitchClass(string name)
    {
        const string lettersBySemitone = "c d ef g a b";
        int sharps = name.Count(sign => sign == '#'), flats = name[1..].Count(sign => sign == 'b');
        return lettersBySemitone.IndexOf(char.ToLowerInvariant(name[0])) + sharps - flats;
    }

    /// <summary>Reads a note such as "bb3" as the number of a semitone. Middle C is 60.</summary>
    public static int ParsePitch(string name) => ParsePitchClass(name[..^1]) + 12 * (name[^1] - '0') + 12;

    /// <summary>Moves a tone by octaves to the first place that isn't below the lowest pitch.</summary>
    static int RaiseAbove(int lowestPitch, int tone) => lowestPitch + ((tone - lowestPitch) % 12 + 12) % 12;

    public static bool IsChord(string name) =>
        ChordPattern().Match(name) is { Success: true } match && s_intervals.ContainsKey(match.Groups["kind"].Value);

    /// <summary>Reads a chord such as "Bb7/F" and moves it up by some semitones.</summary>
    public static Chord Read(string name, int transposition)
    {
        var parts = name.Split('/');
        bool hasSharpOrFlat = parts[0].Length > 1 && parts[0][1] is '#' or 'b';
        int rootLength = hasSharpOrFlat ? 2 : 1;
        return new(ParsePitchClass(parts[0][..rootLength]) + transposition, s_intervals[parts[0][rootLength..]],
            ParsePitchClass(parts.Length > 1 ? parts[1] : parts[0][..rootLength]) + transposition);
    }

    /// <summary>Returns the pitches of a whole chord, close together and as near as possible to the last.</summary>
    public static int[] FindVoicing(Chord chord, int lowestPitch, int[]? lastPitches)
    {
        const int fifth = 7;
        // A chord of four tones is played without its fifth.
        bool keepsFifth = chord.Intervals.Length < 4;
        int[] tones = [.. chord.Intervals.Where(step => step != fifth || keepsFifth)
            .Select(step => RaiseAbove(lowestPitch: 0, chord.Root + step)).Distinct().Order()];
        lastPitches ??= [lowestPitch + 4, lowestPitch + 12]; // the first chord keeps to this range
        return tones
            .Select(lowestTone => RaiseAbove(lowestPitch, lowestTone))
            .Select(lowest => tones.Select(tone => RaiseAbove(lowest, tone)).Order().ToArray())
            .MinBy(pitches => Math.Abs(pitches[0] - lastPitches[0]) + Math.Abs(pitches[^1] - lastPitches[^1]))!;
    }

    /// <summary>
    /// Returns the pitch of a numbered tone: 1 is the chord's bass, 3, 5 and 7 are the next tones above, and 8 is the
    /// bass an octave up.
    /// </summary>
    public static int FindTonePitch(Chord chord, int lowestPitch, int toneNumber)
    {
        int bass = RaiseAbove(lowestPitch, chord.Bass), octaveAboveBass = bass + 12;
        var middlePitches = chord.Intervals.Select(step => RaiseAbove(bass + 1, chord.Root + step))
            .Where(tone => tone != octaveAboveBass).Distinct().Order();
        int[] tones = [bass, .. middlePitches, octaveAboveBass];
        int stepsAboveBass = toneNumber - 1, octaves = stepsAboveBass / 7;
        int toneIndex = stepsAboveBass % 7 / 2; // the tones 1, 3, 5 and 7
        return tones[toneIndex] + 12 * octaves;
    }

    [GeneratedRegex("^[A-G][#b]?(?<kind>[^/]*)(/[A-G][#b]?)?$")]
    private static partial Regex ChordPattern();
}
