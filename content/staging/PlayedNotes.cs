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

    readonly List<(double At, string What)> m_played = [];

    /// <summary>All figures and things that are on the stage at some time.</summary>
    public HashSet<string> Seen { get; } = [];

    public bool Has(double at, string what) =>
        m_played.Exists(one => one.What == what && Math.Abs(one.At - at) < MaxTimeDifference);

    public static string Line(string who, int message) => $"{who} says {message}";
    public static string Speaks(string who) => $"{who} is heard";
    public static string Signs(string who, int sign) => $"{who} has sign {sign}";
    public static string Tilt(string thing, double degrees) => $"{thing} tilts by {degrees}";
    public static string Move(string who, string move) => move == "" ? $"{who} stands still" : $"{who} moves: {move}";
    public static string Face(string who, int face) => $"{who} has face {face}";
    public static string Goes(string who) => $"{who} goes";
    public static string Pale(string who) => $"{who} is pale";
    public static string Opens(string thing) => $"{thing} opens";
    public static string Has(string who, string thing) => $"{who} has {thing}";
    public static string Heard(int sound) => $"sound {sound}";
    public static string Voice(int id) => $"voice {id}";
    public static string Told(int text) => $"told {text}";
    public static string Label(int text) => $"label {text}";
    public static string Rig(string rig, string state) => $"{rig} is {state}";

    public override StageWriter AddTimeline(string name, string owner) => this;

    public override StageWriter AddState(string timeline, double from, double to, string state, string below = "") =>
        Note(from, Rig((below == "" ? timeline : below).Replace(SequenceTemplates.RigPrefix, ""), state));

    public override StageWriter AddRole(string timeline, Role role)
    {
        // Of several changes at the same moment the last one counts.
        foreach (var tilt in role.Tilts.GroupBy(static one => one.At))
            Note(tilt.Key, Tilt(timeline, tilt.Last().Degrees));
        foreach (var act in role.Acts.GroupBy(static one => one.At)) Note(act.Key, Move(timeline, act.Last().Move));
        foreach (var look in role.Looks.GroupBy(static one => one.At)) Note(look.Key, Face(timeline, look.Last().Face));
        foreach (var hold in role.Holds.GroupBy(static one => one.Begins))
            Note(hold.Key, Has(hold.Last().By, timeline));
        foreach (var way in role.Ways) Note(way.Begins, Goes(timeline));
        foreach (float at in role.Opens) Note(at, Opens(timeline));
        foreach (var one in role.Switches.Where(static one => one.On))
            if (one.State == Features.Cutscene.Acting.Role.State.Here) Seen.Add(timeline);
            else if (one.State == Features.Cutscene.Acting.Role.State.Pale) Note(one.At, Pale(timeline));
        return this;
    }

    public override StageWriter AddSound(double from, double to, int id, bool ends, double start = 0) =>
        Note(from, Heard(id));

    public override StageWriter AddVoice(double from, double to, int id)
    {
        Note(from, Voice(id));
        return Note(from, Speaks(Who(id / (id >= StageVoices.VoicesPerSlot ? StageVoices.VoicesPerSlot : 10))));
    }

    public override StageWriter AddMessage(double from, double to, int slot, int message, FMessageType type, Vector2 at,
        string other = "") => Note(from, Line(slot > 0 ? Who(slot) : other, message));

    public override StageWriter AddMark(double from, double to, int slot, int sign) =>
        Note(from, Signs(Who(slot), sign));
    public override StageWriter AddNarration(double from, double to, int text) => Note(from, Told(text));
    public override StageWriter AddLabel(double from, double to, int kind, int text, string on, int width = 0) =>
        Note(from, Label(text));

    string Who(int slot) => slots.ElementAtOrDefault(slot - 1) ?? "";

    PlayedNotes Note(double at, string what)
    {
        m_played.Add((at, what));
        return this;
    }
}
