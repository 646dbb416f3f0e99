using System.Text.RegularExpressions;

namespace Quorel.Content.Sound;

/// <summary>A chord: its root and bass, from 0 for c, and the tones above the root.</summary>
sealed record Chord(int Root, int[] Kind, int Bass);

static partial class Chords
{
    static readonly Dictionary<string, int[]> s_kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["M7"] = [0, 4, 7, 11],
        ["m6"] = [0, 3, 7, 9],
        ["dim"] = [0, 3, 6, 9], ["m7b5"] = [0, 3, 6, 10], ["7sus"] = [0, 5, 7, 10], ["5"] = [0, 7],
    };

    static int Class(string name) =>
        "c d ef g a b".IndexOf(char.ToLowerInvariant(name[0])) + name.Count(one => one == '#')
            - name[1..].Count(one => one == 'b');

    /// <summary>"bb3" as a number: 60 is middle C, each semitone one more.</summary>
    public static int Pitch(string name) => Class(name[..^1]) + 12 * (name[^1] - '0') + 12;

    static int Above(int low, int tone) => low + ((tone - low) % 12 + 12) % 12;

    public static bool IsChord(string name) =>
        Written().Match(name) is { Success: true } match && s_kinds.ContainsKey(match.Groups["kind"].Value);

    /// <summary>"Bb7/F", so many semitones up.</summary>
    public static Chord Read(string name, int up)
    {
        var parts = name.Split('/');
        int root = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
        if (parts[0].Length == 1) root = 1;
        return new(Class(parts[0][..root]) + up, s_kinds[parts[0][root..]],
            Class(parts.Length > 1 ? parts[1] : parts[0][..root]) + up);
    }

    /// <summary>A whole chord, its tones close together, with the least movement from the last one.</summary>
    public static int[] Voicing(Chord chord, int low, int[]? last)
    {
        // Four tones leave out the fifth.
        int[] tones = [.. chord.Kind.Where(step => step != 7 || chord.Kind.Length < 4)
            .Select(step => Above(0, chord.Root + step)).Distinct().Order()];
        last ??= [low + 4, low + 12];
        return tones.Select(first => tones.Select(tone => Above(Above(low, first), tone)).Order().ToArray())
            .MinBy(notes => Math.Abs(notes[0] - last[0]) + Math.Abs(notes[^1] - last[^1]))!;
    }

    /// <summary>1 is the bass; 3, 5 and 7 are the next tones above it; 8 is 1 again, an octave up.</summary>
    public static int Degree(Chord chord, int low, int number)
    {
        int bass = Above(low, chord.Bass);
        int[] tones = [bass,
            .. chord.Kind.Select(step => Above(bass + 1, chord.Root + step)).Where(tone => tone != bass + 12).Distinct()
                .Order(), bass + 12];
        return tones[(number - 1) % 7 / 2] + 12 * ((number - 1) / 7);
    }

    [GeneratedRegex("^[A-G][#b]?(?<kind>[^/]*)(/[A-G][#b]?)?$")]
    private static partial Regex Written();
}
