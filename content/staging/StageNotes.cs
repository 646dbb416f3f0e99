/*
 * Collects the moves, tilts, spoken lines and voices that a sequence writes through the
 * StageWriter calls, each as a text with its time. Each of these calls returns the same object, so
 * what all timelines write ends up in one list. Has searches that list, so it finds only what was
 * written before it is asked.
 */
using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>Notes what the game is told to play of a sequence, so that it can be held against what was written.</summary>
public sealed class StageNotes : StageWriter
{
    /// <summary>Frames are whole.</summary>
    const double Near = 1d / Rate;

    readonly List<(double At, string What)> m_played = [];

    /// <summary>Everybody and everything that is on the stage at some time.</summary>
    public HashSet<string> Seen { get; } = [];

    /// <summary>
    /// The text must match exactly, so it is best built with Line, Tilt, Move or AnyVoice. The time
    /// must be less than a frame off: at a Rate of 10, 0.09 matches and 0.11 doesn't.
    /// </summary>
    public bool Has(double at, string what) => m_played.Exists(one => one.What == what && Math.Abs(one.At - at) < Near);

    public static string Line(int message) => $"says {message}";
    public static string Tilt(string thing, double degrees) => $"{thing} tilts by {degrees}";
    public static string Move(string who, string move) => $"{who} moves: {move}";
    public const string AnyVoice = "voice";

    public override StageWriter Timeline(string name, string owner) => this;
    public override StageWriter State(string timeline, double from, double to, string state, string below = "") => this;

    public override StageWriter Role(string timeline, Role role)
    {
        // Of several at once the last one counts.
        foreach (var tilt in role.Tilts.GroupBy(static one => one.At)) Note(tilt.Key, Tilt(timeline, tilt.Last().Degrees));
        foreach (var act in role.Acts.GroupBy(static one => one.At)) Note(act.Key, Move(timeline, act.Last().Move));
        // A timeline that is switched off later stays in Seen. The enum needs its full name, as
        // Role alone means this method here.
        if (role.Switches.Any(static one => one is { State: Quorel.Features.Cutscene.Acting.Role.State.Here, On: true })) Seen.Add(timeline);
        return this;
    }

    public override StageWriter Sound(double from, double to, int id, bool ends, double start = 0) => this;
    /// <summary>
    /// The id is dropped, so the note tells when a voice starts, but not which.
    /// </summary>
    public override StageWriter Voice(double from, double to, int id) => Note(from, AnyVoice);
    public override StageWriter Says(double from, double to, int slot, int message, FMessageType type, Vector2 at, string other = "") =>
        Note(from, Line(message));
    public override StageWriter Mark(double from, double to, int slot, int sign) => this;
    public override StageWriter Tells(double from, double to, int text) => this;
    public override StageWriter Label(double from, double to, int kind, int text, string on, int width = 0) => this;

    StageNotes Note(double at, string what)
    {
        m_played.Add((at, what));
        return this;
    }
}
