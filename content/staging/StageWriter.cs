using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>Writes down what happens on a stage, at which seconds.</summary>
public abstract class StageWriter
{
    /// <summary>Frames a second.</summary>
    public const int Rate = 30;

    public static int Frame(double seconds) => (int)Math.Round(seconds * Rate);

    /// <summary>Names a timeline and the object that it drives: the end of its path.</summary>
    public abstract StageWriter Timeline(string name, string owner);

    /// <summary>A state of the owner's animator.</summary>
    /// <param name="below">The name of an object below the owner that has it.</param>
    public abstract StageWriter State(string timeline, double from, double to, string state, string below = "");
    public abstract StageWriter Role(string timeline, Role role);

    /// <param name="id">The number in the feature's table of sounds.</param>
    /// <param name="ends">It ends with its time; others ring out.</param>
    /// <param name="start">Seconds into the sound.</param>
    public abstract StageWriter Sound(double from, double to, int id, bool ends, double start = 0);

    /// <param name="id">The number in the feature's table of voices.</param>
    public abstract StageWriter Voice(double from, double to, int id);

    /// <param name="slot">The speaker's, from 1.</param>
    /// <param name="at">Of the balloon's foot, from the speaker's feet, in units of the interface.</param>
    /// <param name="other">At slot 0, the object that speaks.</param>
    public abstract StageWriter Says(double from, double to, int slot, int message, FMessageType type, Vector2 at,
        string other = "");

    /// <param name="sign">From 1.</param>
    public abstract StageWriter Mark(double from, double to, int slot, int sign);
    public abstract StageWriter Tells(double from, double to, int text);

    /// <summary>The beams are on these slots, perhaps on nobody else.</summary>
    public virtual void Follows(double from, double to, int[] slots, bool alone) { }

    /// <summary>These slots are to be seen by then.</summary>
    public virtual void Awaits(double at, int[] slots) { }

    /// <summary>A line of a song.</summary>
    public virtual void Sings(double from, double to, int words) { }

    /// <summary>The time that counts as the performance.</summary>
    public virtual void Counts(double from, double to) { }

    /// <param name="on">The object on which it hangs.</param>
    /// <param name="width">Left out, that of its kind.</param>
    public abstract StageWriter Label(double from, double to, int kind, int text, string on, int width = 0);
}
