namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// What one figure or thing does in a sequence. Times are seconds since the sequence began; places are in the units of
/// the object's parent. What no entry changes stays as it was.
/// </summary>
[Authored]
public sealed class Role
{
    /// <summary>
    /// A way from one place to another; with equal times the object is there at once. The fourth coordinate is the
    /// object's size.
    /// </summary>
    /// <param name="From">The start; with size 0, where the object stood when the sequence began.</param>
    /// <param name="Bow">How high the way rises above the straight line.</param>
    public record struct Way(float Begins, float Ends, Vector4 From, Vector4 To, float Bow);

    /// <summary>
    /// A move, slowed down by a factor. Without a name the figure freezes in the middle of its last move.
    /// </summary>
    public record struct Act(float At, string Move, float Slow)
    {
        /// <summary>Which second of the slowed-down move is shown at a second of the sequence.</summary>
        public readonly float GetMoveTime(float seconds) => (seconds - At) / Slow; // a factor
    }

    /// <summary>A change of the face, by its index in <see cref="Puppet.FaceNames"/>.</summary>
    public record struct Look(float At, int Face);

    public enum State
    {
        /// <summary>The object is on the stage.</summary>
        Here,
        LooksLeft,

        /// <summary>The figure holds something in its far hand; that arm then never hangs down.</summary>
        Holds,

        /// <summary>The figure is a ghost.</summary>
        Ghost,
    }

    public record struct Switch(float At, State State, bool On);

    /// <summary>
    /// Where a figure holds or wears a thing or another figure. What is around a figure turns and jumps along; a letter
    /// on something in the hand can be read from either side.
    /// </summary>
    public enum Grip { Hand, Head, Arm, Body, Back, Around, Letter }

    /// <summary>From the second <paramref name="Begins"/> on, a figure holds or wears the object.</summary>
    /// <param name="Ends">When the object has arrived at the figure; until then it flies from its last place.</param>
    /// <param name="By">The name of the holder's timeline; empty when the object is let go.</param>
    /// <param name="At">The place relative to the holder's hand, neck or feet, in the holder's units, and the object's
    /// size there; a size below 0 mirrors it.</param>
    public record struct Hold(float Begins, float Ends, string By, Grip Grip, Vector4 From, Vector3 At, float Bow);

    public record struct Tilt(float At, float Degrees);

    /// <summary>A time in which the figure speaks: it nods to its words and moves a hand.</summary>
    /// <param name="Much">The strength of the gestures: 1 for speaking, more for shouting.</param>
    public record struct Talk(float At, float Ends, float Much);

    public Way[] Ways { get; set; } = [];

    /// <summary>The ways in upright windows, if they differ there from the usual ways; otherwise empty.</summary>
    public Way[] UprightWays { get; set; } = [];
    public Act[] Acts { get; set; } = [];
    public Look[] Looks { get; set; } = [];
    public Switch[] Switches { get; set; } = [];
    public Hold[] Holds { get; set; } = [];
    public Tilt[] Tilts { get; set; } = [];
    public Talk[] Talks { get; set; } = [];

    /// <summary>The seconds at which a door opens for a figure.</summary>
    public float[] Opens { get; set; } = [];
}
