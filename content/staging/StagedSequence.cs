namespace Quorel.Content.Staging;

/// <summary>Somebody or something of a scene, and the object of the game that plays it.</summary>
/// <param name="Owner">The end of its path.</param>
/// <param name="Frame">Where the parent of that object stands.</param>
public sealed record StagedRole(string Role, string Owner, StageFrame Frame);

/// <summary>A sequence as the game asks for it, and which part of a scene it is made of.</summary>
/// <param name="Path">Of its template.</param>
/// <param name="Parts">With the second at which each begins.</param>
/// <param name="Players">Those whom it moves.</param>
public sealed record StagedSequence(string Path, StagedScene Scene,
    IReadOnlyList<(StagedScene.Part Part, double At)> Parts, IReadOnlyList<StagedRole> Players)
{
    /// <summary>From where to where it is seen, in seconds of its parts.</summary>
    public double From { get; init; }
    public double To { get; init; } = Parts[^1].At + Parts[^1].Part.Ends - Parts[^1].Part.Begins;

    /// <summary>
    /// What happens on the stage belongs to it: machinery, lights, sounds, words and signs. Null is everything.
    /// </summary>
    public Func<StageCue, bool>? Takes { get; init; }

    /// <summary>Everybody begins where the sequence before has left them.</summary>
    public bool GoesOn { get; init; }

    /// <summary>The slot of each speaker, from 1.</summary>
    public IReadOnlyList<string> Slots { get; init; } = Scene.Roles;
}
