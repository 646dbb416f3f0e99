namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// What one figure or thing does in a sequence, in seconds since it began. Places are relative to the object's parent,
/// in its units. What isn't told stays as it was.
/// </summary>
[Authored]
public sealed class Role
{
    /// <summary>
    /// From one place to another; with equal times it is there at once. The fourth number is the size.
    /// </summary>
    /// <param name="From">At size 0, where the object stood when the sequence began.</param>
    /// <param name="Bow">How high above the straight line it flies.</param>
    public record struct Way(float Begins, float Ends, Vector4 From, Vector4 To, float Bow);

    /// <summary>
    /// A move, so many times as slow. Without a name the figure stands still in the middle of the last one.
    /// </summary>
    public record struct Act(float At, string Move, float Slow);

    /// <summary>Another face, by its place in the list of faces.</summary>
    public record struct Look(float At, int Face);

    public enum State
    {
        /// <summary>On the stage.</summary>
        Here,
        LooksLeft,

        /// <summary>Has something in the far hand, which then never hangs.</summary>
        Holds,

        /// <summary>A ghost.</summary>
        Pale,
    }

    public record struct Switch(float At, State State, bool On);

    /// <summary>
    /// Where somebody has a thing, or another person. What is around somebody turns and jumps along; a letter on
    /// something in the hand can be read from either side.
    /// </summary>
    public enum Grip { Hand, Head, Arm, Body, Back, Around, Letter }

    /// <summary>Somebody has it from now on.</summary>
    /// <param name="Ends">When it has arrived there; until then it flies from its last place.</param>
    /// <param name="By">The holder's timeline; nobody lets it go.</param>
    /// <param name="At">How far from the hand, the neck or the feet, in the holder's units, and its size there; below 0
    /// it is mirrored.</param>
    public record struct Hold(float Begins, float Ends, string By, Grip Grip, Vector4 From, Vector3 At, float Bow);

    public record struct Tilt(float At, float Degrees);

    /// <summary>Has the word: nods along with it and moves a hand.</summary>
    /// <param name="Much">1 for what is said, more for what is shouted.</param>
    public record struct Talk(float At, float Ends, float Much);

    public Way[] Ways { get; set; } = [];

    /// <summary>The same in upright windows, where they lead elsewhere.</summary>
    public Way[] UprightWays { get; set; } = [];
    public Act[] Acts { get; set; } = [];
    public Look[] Looks { get; set; } = [];
    public Switch[] Switches { get; set; } = [];
    public Hold[] Holds { get; set; } = [];
    public Tilt[] Tilts { get; set; } = [];
    public Talk[] Talks { get; set; } = [];

    /// <summary>When it opens for somebody, as doors do.</summary>
    public float[] Opens { get; set; } = [];
}
