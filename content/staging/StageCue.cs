namespace Quorel.Content.Staging;

/// <summary>Something that happens in a scene, at a second.</summary>
/// <param name="Action">A verb such as "at", "goes", "moves", "says" or "takes"; for lights, sounds and the like
/// what they are to do.</param>
/// <param name="Text">What the action is done with: the line that is said, the face, mark, name or state that is shown,
/// how somebody moves or goes, or who or what is held.</param>
public sealed record StageCue(double Time, string Who, string Action, string Text = "", double Duration = 0)
{
    public int PartIndex { get; init; }

    /// <summary>How many times slower a move is. <see cref="HasEnd"/> tells whether it stops after its time.</summary>
    public double Slowdown { get; init; } = 1;
    public bool HasEnd { get; init; }

    /// <summary>Where a way begins. <see cref="Destination"/> is where it leads, or where something appears.</summary>
    public Spot? Origin { get; init; }
    public Spot? Destination { get; init; }

    /// <summary>How far a thing tilts.</summary>
    public double Degrees { get; init; }

    /// <summary>All who say a line together.</summary>
    public string[] Speakers { get; init; } = [];
}
