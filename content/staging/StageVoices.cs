using System.Text.RegularExpressions;

namespace Quorel.Content.Staging;

/// <summary>
/// The short spoken lines of plays/voices.tsv, which stand for what is said in plays and on outings. The mark at the
/// end of a text chooses the kind of line, its syllables the length. Some moves have a sound of their own.
/// </summary>
public sealed partial class StageVoices
{
    /// <summary>How many numbers the voices of a speaker have: those of speaker 2 begin at 200.</summary>
    public const int VoicesPerSpeaker = 100;

    /// <summary>
    /// How many numbers the voices of an actor have in scenes where actors say words of their own: those of actor 2
    /// begin at 20.
    /// </summary>
    public const int OwnVoicesPerActor = 10;

    static readonly int[] s_syllableCounts = [7, 4, 2, 1];
    static readonly Dictionary<string, string> s_moveSounds = new()
    {
        ["cheer"] = "laugh", ["start"] = "gasp", ["eat"] = "eat", ["sneeze"] = "sneeze", ["sneeze-late"] = "sneeze",
        ["doze"] = "snore",
    };

    readonly string[] m_cues;

    public StageVoices(string contentFolder)
    {
        Lines = [.. Tool.TableFile.Read(Path.Combine(contentFolder, "staging", "plays", "voices.tsv"))
            .Select(static row => (row["cue"], row["line"]))];
        m_cues = [.. Lines.Select(static line => line.Cue)];
    }

    public IReadOnlyList<(string Cue, string Line)> Lines { get; }

    /// <summary>Returns the voices for some cues. Of several speakers the first two are heard.</summary>
    public IEnumerable<(double At, int Number)> FindVoices(IReadOnlyList<StageCue> cues,
        Func<string, int> speakerNumberOf)
    {
        var timesSaid = new Dictionary<string, int>();
        foreach (var cue in cues)
        {
            string? voice = cue.Action switch
            {
                "says" => VoiceOf(cue.Text),
                "moves" when !SpeaksMeanwhile(cue) => s_moveSounds.GetValueOrDefault(cue.Text),
                "shows icon" when cue.Text == "tears" => "sob",
                _ => null,
            };
            if (voice == null) continue;
            // Some kinds of line have two recordings, which take turns.
            int timesSpoken = timesSaid[voice] = timesSaid.GetValueOrDefault(voice) + 1;
            string secondRecording = voice + "b";
            if (timesSpoken % 2 == 0 && m_cues.Contains(secondRecording)) voice = secondRecording;
            var heardPeople = cue.Action == "says" ? cue.Speakers.Take(2) : [cue.Who];
            foreach (string who in heardPeople)
                if (speakerNumberOf(who) is > 0 and var speakerNumber)
                    yield return (cue.Time, speakerNumber * VoicesPerSpeaker + Array.IndexOf(m_cues, voice) + 1);
        }

        bool SpeaksMeanwhile(StageCue move) =>
            cues.Any(cue => cue.Action == "says" && cue.Time == move.Time && cue.Speakers.Contains(move.Who));
    }

    static string VoiceOf(string text)
    {
        if (PirateCryPattern().Match(text) is { Success: true } cry)
            return cry.Value.StartsWith("bwa", StringComparison.OrdinalIgnoreCase) ? "bwa" : "arr";
        string sentence = text.TrimEnd(')', '"');
        string voiceKind = sentence switch
        {
            [.., '.', '.', '.'] => "hang", // the sentence breaks off
            [.., '?'] => "ask",
            [.., '!'] => "call",
            _ => "say",
        };
        int syllables = Math.Max(1, VowelsPattern().Count(SilentEPattern().Replace(text.ToLowerInvariant(), "")));
        return voiceKind + s_syllableCounts.First(length => length <= syllables);
    }

    [GeneratedRegex(@"^\(?(bwa|arr?\b|arr)", RegexOptions.IgnoreCase)]
    private static partial Regex PirateCryPattern();

    [GeneratedRegex("[aeiouy]+")]
    private static partial Regex VowelsPattern();

    [GeneratedRegex(@"e\b")]
    private static partial Regex SilentEPattern();
}
