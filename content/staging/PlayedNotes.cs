/*
 * Keeps a list of timed notes about a sequence and answers whether a given note is among them. It
 * takes the place of a StageWriter: whoever writes the sequence calls the Add methods, which word
 * each event with the static note methods and store it through AddNote. Slots are turned into role
 * names by RoleInSlot, so notes speak of roles, not numbers. A check words its expectation with
 * the same static methods and passes it to Contains once the writing is done.
 */
using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>Notes what the game plays of a sequence, to be compared with what the scene says.</summary>
/// <param name="slots">The roles in the order of their slots.</param>
public sealed class PlayedNotes(IReadOnlyList<string> slots) : StageWriter
{
    /// <summary>By how much a time may differ: sequences round to whole frames.</summary>
    const double MaxTimeDifference = 1d / Rate;

    /// <summary>
    /// Grows with the calls and is never sorted or cleared, so one instance should serve one
    /// sequence; notes of a second would mix with those of the first.
    /// </summary>
    readonly List<(double At, string What)> m_notes = [];

    /// <summary>All figures and things that are on the stage at some time.</summary>
    public HashSet<string> SeenNames { get; } = [];

    /// <summary>
    /// The comparison is strict: a note must be nearer than one frame, on either side. The wording
    /// has to agree to the letter.
    /// </summary>
    public bool Contains(double at, string what) =>
        m_notes.Exists(note => note.What == what && Math.Abs(note.At - at) < MaxTimeDifference);

    public static string LineNote(string who, int message) => $"{who} says {message}";
    public static string SpeakerNote(string who) => $"{who} is heard";
    public static string MarkNote(string who, int mark) => $"{who} has sign {mark}";
    /// <summary>
    /// Degrees are compared as printed, so a check must pass the same value, not one that is merely
    /// close.
    /// </summary>
    public static string TiltNote(string thing, double degrees) => $"{thing} tilts by {degrees}";
    /// <summary>
    /// Rest has no method of its own here: a check for standing still passes an empty move.
    /// </summary>
    public static string MoveNote(string who, string move) =>
        move == "" ? $"{who} stands still" : $"{who} moves: {move}";
    public static string FaceNote(string who, int face) => $"{who} has face {face}";
    public static string ChangeOfPlaceNote(string who) => $"{who} goes";
    public static string PaleNote(string who) => $"{who} is pale";
    public static string OpeningNote(string thing) => $"{thing} opens";
    public static string HoldingNote(string who, string thing) => $"{who} has {thing}";
    public static string SoundNote(int sound) => $"sound {sound}";
    public static string VoiceNote(int id) => $"voice {id}";
    public static string NarrationNote(int text) => $"told {text}";
    public static string LabelNote(int text) => $"label {text}";
    /// <summary>
    /// Expects the rig's name without RigPrefix, as AddState stores it.
    /// </summary>
    public static string StateNote(string rig, string state) => $"{rig} is {state}";

    /// <summary>
    /// Timelines as such aren't noted, but the writer must be returned for the calls that follow.
    /// </summary>
    public override StageWriter AddTimeline(string name, string owner) => this;

    /// <summary>
    /// Only the beginning of the state is noted. A given child name replaces that of the timeline,
    /// so the note is about the part that changes.
    /// </summary>
    public override StageWriter AddState(string timeline, double from,
        double to, string state, string childName = "")
    {
        string movedName = childName == "" ? timeline : childName;
        return AddNote(from, StateNote(movedName.Replace(SequenceTemplates.RigPrefix, ""), state));
    }

    /// <summary>
    /// The timeline's name stands for the figure or thing in these notes. Tilts, moves, looks and
    /// holds are reduced to one note per moment: of two moves at 3.0, only the later in the list is
    /// noted, and a check for the other fails.
    /// </summary>
    public override StageWriter AddRole(string timeline, Role role)
    {
        // Of several changes at the same moment the last one counts.
        foreach (var tilts in role.Tilts.GroupBy(static one => one.At))
            AddNote(tilts.Key, TiltNote(timeline, tilts.Last().Degrees));
        foreach (var acts in role.Acts.GroupBy(static one => one.At))
            AddNote(acts.Key, MoveNote(timeline, acts.Last().Move));
        foreach (var looks in role.Looks.GroupBy(static one => one.At))
            AddNote(looks.Key, FaceNote(timeline, looks.Last().Face));
        // Here the timeline is the thing held, so it goes second and the holder first. If a thing
        // is let go and taken again at the same moment, the hold added later is the one noted.
        foreach (var holds in role.Holds.GroupBy(static one => one.Begins))
            AddNote(holds.Key, HoldingNote(holds.Last().By, timeline));
        // Ways and openings aren't grouped. Several at one moment give equal notes, which changes
        // nothing for Contains.
        foreach (var way in role.Ways) AddNote(way.Begins, ChangeOfPlaceNote(timeline));
        foreach (float openTime in role.Opens) AddNote(openTime, OpeningNote(timeline));
        // Looks only at states being turned on. Here puts the name into SeenNames, where repeats
        // collapse, and Pale becomes a timed note.
        foreach (var change in role.Switches.Where(static one => one.On))
            if (change.State == Features.Cutscene.Acting.Role.State.Here) SeenNames.Add(timeline);
            else if (change.State == Features.Cutscene.Acting.Role.State.Pale) AddNote(change.At, PaleNote(timeline));
        return this;
    }

    public override StageWriter AddSound(double from, double to, int id, bool ends, double start = 0) =>
        AddNote(from, SoundNote(id));

    /// <summary>
    /// The role isn't passed in, so it is worked out from the id, and a second note says who is
    /// heard.
    /// </summary>
    public override StageWriter AddVoice(double from, double to, int id)
    {
        AddNote(from, VoiceNote(id));
        // Only scenes in which actors say words of their own have such low numbers.
        bool isOwnVoice = id < StageVoices.VoicesPerSlot;
        // Whole-number division finds the slot. If a slot had 1000 voices and 10 own ones, id 2005
        // would lead to slot 2, and id 25, being below 1000, also to slot 2 by way of 25 / 10.
        int voicesPerSlot = isOwnVoice ? StageVoices.OwnVoicesPerSlot : StageVoices.VoicesPerSlot;
        return AddNote(from, SpeakerNote(RoleInSlot(id / voicesPerSlot)));
    }

    /// <summary>
    /// Slot 0 or below marks a speaker outside the slots, whose name comes from otherSpeaker; if
    /// that is left out, the note begins with an empty name.
    /// </summary>
    public override StageWriter AddMessage(double from, double to, int slot, int message, FMessageType type,
        Vector2 balloonEnd, string otherSpeaker = "") =>
            AddNote(from, LineNote(slot > 0 ? RoleInSlot(slot) : otherSpeaker, message));

    /// <summary>
    /// Unlike a message, a sign has no other name to fall back on, so a slot outside the list gives
    /// a note with an empty name.
    /// </summary>
    public override StageWriter AddMark(double from, double to, int slot, int mark) =>
        AddNote(from, MarkNote(RoleInSlot(slot), mark));
    public override StageWriter AddNarration(double from, double to, int text) => AddNote(from, NarrationNote(text));
    /// <summary>
    /// Kind, holder and width are dropped, so a check can tell that a label appears, but not where
    /// or how.
    /// </summary>
    public override StageWriter AddLabel(double from, double to, int kind,
        int text, string holderPath, int width = 0) => AddNote(from, LabelNote(text));

    /// <summary>
    /// Slots count from 1 and the list from 0. Slots out of range give an empty name, which keeps
    /// the recording going; a check for a named role then simply finds no match.
    /// </summary>
    string RoleInSlot(int slot) => slots.ElementAtOrDefault(slot - 1) ?? "";

    PlayedNotes AddNote(double at, string what)
    {
        m_notes.Add((at, what));
        return this;
    }
}
