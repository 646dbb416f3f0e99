using Quorel.Features.Cutscene.Acting;

namespace Quorel.Content.Staging;

/// <summary>
/// Tells for each cue of a scene what <see cref="PlaybackLog"/> must have noted, if the game plays the cue as written.
/// </summary>
sealed class ExpectedLog(SceneVocabulary vocabulary, StagedScene scene)
{
    static readonly string[] s_movingKinds = ["moves", "goes", "still"];
    static readonly string[] s_holdingKinds = ["takes", "wears", "carries", "hides"];

    readonly SceneTexts m_texts = new(scene);
    readonly SceneSounds m_sounds = new(vocabulary, scene);

    /// <summary>
    /// Returns what must have been noted for a cue: at least one note of each array. Where several people sing, for
    /// example, only one of them has the balloon.
    /// </summary>
    public IEnumerable<string[]> EntriesOf(StageCue cue) => cue.Who switch
    {
        "view" => [[PlaybackLog.ChangeOfPlaceEntry("View")]],
        "ground" => [[PlaybackLog.ChangeOfPlaceEntry("Ground")]],
        // The end of a sound leaves no note.
        "sound" or "music" =>
            cue.Action.EndsWith("off", StringComparison.Ordinal)
                ? []
                : [[PlaybackLog.SoundEntry(m_sounds.FindNumber(cue.Action))]],
        "voice" => [[PlaybackLog.VoiceEntry(int.Parse(cue.Action))]], // the action is the number of the voice
        "tell" => [[PlaybackLog.NarrationEntry(m_texts.Narrations.IndexOf(cue.Text) + 1)]],
        "sign" => [[PlaybackLog.LabelEntry(m_texts.Labels.IndexOf(cue.Text) + 1)]],
        "light" or "curtain" or "rowA" => MachineryEntriesOf(cue),
        _ => ActingEntriesOf(cue),
    };

    IEnumerable<string[]> MachineryEntriesOf(StageCue cue)
    {
        if (cue.Action != "") yield return [PlaybackLog.StateEntry(cue.Who, cue.Action.Split(' ')[0])];
        if (cue is { Who: "curtain", Text: not "" })
            yield return [PlaybackLog.LabelEntry(m_texts.Labels.IndexOf(cue.Text) + 1)];
        if (cue is { Who: "rowA", Text: not "" })
            yield return [PlaybackLog.LineEntry(SequenceTemplates.RigPrefix + "rowA", m_texts.MessageNumber(cue.Text))];
    }

    IEnumerable<string[]> ActingEntriesOf(StageCue cue)
    {
        bool isPerson = scene.Roles.Contains(cue.Who);
        switch (cue.Action)
        {
            case "state": yield return [PlaybackLog.StateEntry(cue.Who, cue.Text)]; break;
            case "name": yield return [PlaybackLog.LabelEntry(m_texts.Labels.IndexOf(cue.Text) + 1)]; break;
            case "says":
                // Where each actor has words of their own, it is enough that the first speaker's are heard.
                const int firstSpeaker = 1;
                int message = scene.Kind.HasWordsPerActor ? firstSpeaker : m_texts.MessageNumber(cue.Text);
                yield return
                    [.. cue.Speakers.Select(speaker => PlaybackLog.LineEntry(NameInSequence(speaker), message))];
                if (cue.Speakers.Any(scene.Roles.Contains))
                    yield return [.. cue.Speakers.Select(PlaybackLog.SpeakerEntry)];
                break;
            case "shows icon":
                int iconNumber = Array.IndexOf(SceneVocabulary.EmotionIcons, cue.Text) + 1;
                yield return [PlaybackLog.EmotionIconEntry(cue.Who, iconNumber)];
                break;
            case "face" when IsLast(cue, "face"):
                yield return [PlaybackLog.FaceEntry(cue.Who, Array.IndexOf(Puppet.FaceNames, cue.Text))];
                break;
            case "tilt" when IsLast(cue, "tilt"): yield return [PlaybackLog.TiltEntry(cue.Who, cue.Degrees)]; break;
            case "moves" when IsLast(cue, s_movingKinds):
                yield return [PlaybackLog.MoveEntry(cue.Who, cue.Text)];
                break;
            case "still" when IsLast(cue, s_movingKinds):
                yield return [PlaybackLog.StandingStillEntry(cue.Who)];
                break;
            case "goes" or "at": yield return [PlaybackLog.ChangeOfPlaceEntry(cue.Who)]; break;
            case "ghost": yield return [PlaybackLog.GhostEntry(cue.Who)]; break;
            case "opens": yield return [PlaybackLog.OpeningEntry(cue.Who)]; break;
            case "takes" or "wears" or "carries" or "hides" when IsLast(cue, s_holdingKinds):
                yield return [PlaybackLog.HoldingEntry(cue.Who, cue.Text)];
                break;
            case "rides":
                string carrier = cue.Text;
                yield return [PlaybackLog.HoldingEntry(carrier, cue.Who)];
                break;
        }
        if (cue.Action == "goes" && isPerson && !KeepsPoseOnWay(cue) && IsLast(cue, s_movingKinds))
            yield return [PlaybackLog.MoveEntry(cue.Who, cue.Text)];
    }

    string NameInSequence(string speaker) =>
        scene.OffstageVoices.ContainsKey(speaker) ? SequenceTemplates.VoiceNameOf(speaker) : speaker;

    /// <summary>
    /// Whether no later cue of the same moment replaces a cue. What a figure does is also replaced when somebody
    /// carries or drops it.
    /// </summary>
    bool IsLast(StageCue cue, params string[] kinds)
    {
        var laterCues = scene.Cues.Skip(scene.Cues.IndexOf(cue) + 1)
            .Where(other => other.Time == cue.Time && other.PartIndex == cue.PartIndex).ToList();
        bool isReplaced = laterCues.Exists(other =>
            other.Who == cue.Who && kinds.Contains(other.Action) && !KeepsPoseOnWay(other));
        bool isCarried = laterCues.Exists(other => other.Text == cue.Who && other.Action is "carries" or "drops");
        return !isReplaced && !isCarried;
    }

    /// <summary>Whether a figure rolls to another place, in the pose that it has already.</summary>
    static bool KeepsPoseOnWay(StageCue cue) => cue is { Action: "goes", Text: "roll" };
}
