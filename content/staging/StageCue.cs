namespace Quorel.Content.Staging;

/// <summary>Something that happens in a scene, at a second.</summary>
/// <param name="What">An act such as "at", "goes", "moves", "says" or "takes"; for lights, sounds and the like what
/// they are to do.</param>
public sealed record StageCue(double At, string Who, string What, string Text = "", double Lasts = 0)
{
    public int Part { get; init; }

    /// <summary>How many times slower a move is. <see cref="Ends"/> tells whether it stops after its time.</summary>
    public double Slow { get; init; } = 1;
    public bool Ends { get; init; }

    /// <summary>Where a way begins. <see cref="There"/> is where it leads, or where something appears.</summary>
    public Spot? Here { get; init; }
    public Spot? There { get; init; }
    public double Number { get; init; }

    /// <summary>All who say a line together.</summary>
    public string[] Speakers { get; init; } = [];
}
