namespace Quorel.Content.Staging;

/// <summary>Something that happens in a scene, at a second.</summary>
/// <param name="What">at, goes, moves, face, mark, says, takes, gone; for lights, sounds and the like what they are
/// told.</param>
public sealed record StageCue(double At, string Who, string What, string Text = "", double Lasts = 0)
{
    public int Part { get; init; }

    /// <summary>For moves: how many times slower, and whether it ends after its time.</summary>
    public double Slow { get; init; } = 1;
    public bool Ends { get; init; }

    /// <summary>Where it begins and where it leads.</summary>
    public Spot? Here { get; init; }
    public Spot? There { get; init; }
    public double Number { get; init; }

    /// <summary>Everybody who says a line.</summary>
    public string[] Speakers { get; init; } = [];
}
