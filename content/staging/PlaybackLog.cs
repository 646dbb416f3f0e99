/*
 * Records a sequence as short texts with times, so that a caller can ask whether an expected event
 * took place. The overrides of StageWriter translate what is written into entries, which AddEntry
 * collects in one list, and Contains searches that list. Texts must match exactly, so expected
 * events should be built with the same static entry methods that the overrides use. Figures that
 * appear are gathered separately, without a time. Questions make sense only after the sequence has
 * been written.
 */
using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>Notes what the game plays of a sequence, to be compared with what the scene says.</summary>
/// <param name="speakersByNumber">The roles that can speak, in the order of their numbers.</param>
public sealed class PlaybackLog(IReadOnlyList<string> speakersByNumber) : StageWriter
{
    /// <summary>By how much a time may differ: sequences round to whole frames.</summary>
    const double MaxTimeDifference = 1d / FramesPerSecond;

    /// <summary>
    /// Entries stand in the order of the calls, not of time, and may repeat. Contains looks through
    /// the whole list, so neither matters to it.
    /// </summary>
    readonly List<(double At, string What)> m_entries = [];

    /// <summary>All figures and things that are on the stage at some time.</summary>
    public HashSet<string> SeenFiguresAndThings { get; } = [];

    /// <summary>
    /// The text must be equal and the time less than one frame away. At 30 frames per second, an
    /// entry at 2.00 would be found for 2.03 but not for 2.04.
    /// </summary>
    public bool Contains(double time, string what) =>
        m_entries.Exists(entry => entry.What == what && Math.Abs(entry.At - time) < MaxTimeDifference);

    public static string LineEntry(string who, int messageNumber) => $"{who} says {messageNumber}";
    public static string SpeakerEntry(string who) => $"{who} is heard";
    public static string EmotionIconEntry(string who, int iconNumber) => $"{who} has icon {iconNumber}";
    /// <summary>
    /// The angle becomes part of the text, so it has no tolerance as times have: 12.5 and 12.4 are
    /// different entries.
    /// </summary>
    public static string TiltEntry(string thing, double degrees) => $"{thing} tilts by {degrees}";
    /// <summary>
    /// An empty move means rest, so it gives the same text as StandingStillEntry.
    /// </summary>
    public static string MoveEntry(string who, string move) =>
        move == "" ? StandingStillEntry(who) : $"{who} moves: {move}";
    public static string StandingStillEntry(string who) => $"{who} stands still";
    public static string FaceEntry(string who, int face) => $"{who} has face {face}";
    public static string ChangeOfPlaceEntry(string who) => $"{who} goes";
    public static string GhostEntry(string who) => $"{who} is a ghost";
    public static string OpeningEntry(string thing) => $"{thing} opens";
    public static string HoldingEntry(string who, string thing) => $"{who} has {thing}";
    public static string SoundEntry(int sound) => $"sound {sound}";
    public static string VoiceEntry(int id) => $"voice {id}";
    public static string NarrationEntry(int textNumber) => $"told {textNumber}";
    public static string LabelEntry(int textNumber) => $"label {textNumber}";
    public static string StateEntry(string rig, string state) => $"{rig} is {state}";

    /// <summary>
    /// Leaves no entry, since the later calls bring the names they need.
    /// </summary>
    public override StageWriter AddTimeline(string name, string owner) => this;

    /// <summary>
    /// A state counts for the child if one is named, otherwise for the timeline itself. The end
    /// time isn't kept.
    /// </summary>
    public override StageWriter AddState(string timelineName, double startTime,
        double endTime, string state, string childName = "")
    {
        // The rig prefix is taken out of the name, so an expected state must name the rig without
        // it.
        string movedName = childName == "" ? timelineName : childName;
        return AddEntry(startTime, StateEntry(movedName.Replace(SequenceTemplates.RigPrefix, ""), state));
    }

    /// <summary>
    /// Flattens a role into entries. Changes are grouped by exactly equal times, and "last" means
    /// last in the role's own list, so the order in which changes were added decides which one
    /// counts.
    /// </summary>
    public override StageWriter AddRole(string figureOrThing, Role role)
    {
        // Of several changes at the same moment the last one counts.
        foreach (var tilts in role.Tilts.GroupBy(static one => one.At))
            AddEntry(tilts.Key, TiltEntry(figureOrThing, tilts.Last().Degrees));
        foreach (var acts in role.Acts.GroupBy(static one => one.At))
            AddEntry(acts.Key, MoveEntry(figureOrThing, acts.Last().Move));
        foreach (var faceChanges in role.Looks.GroupBy(static one => one.At))
            AddEntry(faceChanges.Key, FaceEntry(figureOrThing, faceChanges.Last().Face));
        // The holder comes first in the text and the held thing second. A hold without a holder,
        // such as Rehearsal adds on release, gives " has hat" for a thing named hat.
        foreach (var holds in role.Holds.GroupBy(static one => one.Begins))
            AddEntry(holds.Key, HoldingEntry(holds.Last().By, figureOrThing));
        foreach (var way in role.Ways) AddEntry(way.Begins, ChangeOfPlaceEntry(figureOrThing));
        foreach (float openTime in role.Opens) AddEntry(openTime, OpeningEntry(figureOrThing));
        // Being here is remembered without a time, while becoming a ghost is an entry at its
        // moment. Switches that turn a state off, and other states, leave no trace.
        foreach (var change in role.Switches.Where(static one => one.On))
            if (change.State == Role.State.Here) SeenFiguresAndThings.Add(figureOrThing);
            else if (change.State == Role.State.Ghost) AddEntry(change.At, GhostEntry(figureOrThing));
        return this;
    }

    public override StageWriter AddSound(double startTime, double endTime, int id, bool stopsAtEnd,
        double soundStart = 0) =>
        AddEntry(startTime, SoundEntry(id));

    /// <summary>
    /// Makes two entries at the same time, one for the voice and one for its speaker, so either can
    /// be checked alone.
    /// </summary>
    public override StageWriter AddVoice(double startTime, double endTime, int id)
    {
        AddEntry(startTime, VoiceEntry(id));
        // Only scenes in which actors say words of their own have such low numbers.
        bool saysActorsOwnWords = id < StageVoices.VoicesPerSpeaker;
        // Dividing the id by the size of a speaker's block gives the speaker's number. With blocks
        // of 100, id 250 would belong to speaker 2. Ids below VoicesPerSpeaker would all give 0
        // that way, so they are divided by the size of the actors' own blocks.
        int voicesPerSpeaker = saysActorsOwnWords ? StageVoices.OwnVoicesPerActor : StageVoices.VoicesPerSpeaker;
        return AddEntry(startTime, SpeakerEntry(FindSpeaker(id / voicesPerSpeaker)));
    }

    /// <summary>
    /// Numbers from 1 up are looked up in the list of speakers; for 0 or less, the name in
    /// otherSpeaker is used. Message type and balloon tip aren't recorded.
    /// </summary>
    public override StageWriter AddMessage(double startTime, double endTime, int speakerNumber, int messageNumber,
        FMessageType type, Vector2 balloonTip, string otherSpeaker = "") =>
            AddEntry(startTime, LineEntry(speakerNumber > 0 ? FindSpeaker(speakerNumber) : otherSpeaker,
                messageNumber));

    public override StageWriter AddEmotionIcon(double startTime, double endTime, int speakerNumber, int iconNumber) =>
        AddEntry(startTime, EmotionIconEntry(FindSpeaker(speakerNumber), iconNumber));
    public override StageWriter AddNarration(double startTime, double endTime, int textNumber) =>
        AddEntry(startTime, NarrationEntry(textNumber));
    public override StageWriter AddLabel(double startTime, double endTime, int labelKind,
        int textNumber, string holderPath, int width = 0) => AddEntry(startTime, LabelEntry(textNumber));

    /// <summary>
    /// Numbers start at 1, so speaker 1 is at index 0. For 0 or a number past the end,
    /// ElementAtOrDefault gives null and the name becomes empty instead of an exception being
    /// thrown.
    /// </summary>
    string FindSpeaker(int speakerNumber) => speakersByNumber.ElementAtOrDefault(speakerNumber - 1) ?? "";

    /// <summary>
    /// Returns the log itself, so that the overrides can end with this call and still allow
    /// chaining.
    /// </summary>
    PlaybackLog AddEntry(double time, string what)
    {
        m_entries.Add((time, what));
        return this;
    }
}
