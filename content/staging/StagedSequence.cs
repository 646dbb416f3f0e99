namespace Quorel.Content.Staging;

/// <summary>A role or thing of a scene, and the object of the game that plays it.</summary>
/// <param name="OwnerPath">The end of the object's path.</param>
/// <param name="ParentFrame">Where the parent of that object stands.</param>
public sealed record StagedRole(string Role, string OwnerPath, ParentFrame ParentFrame);

/// <summary>A sequence as the game asks for it, and which part of a scene it is made of.</summary>
/// <param name="Path">The path of the template.</param>
/// <param name="Parts">The parts of the scene, each with the second at which it begins.</param>
/// <param name="AnimatedRoles">The roles and things that the sequence moves.</param>
public sealed record StagedSequence(string Path, StagedScene Scene,
    IReadOnlyList<(StagedScene.Part Part, double At)> Parts, IReadOnlyList<StagedRole> AnimatedRoles)
{
    /// <summary>
    /// The second at which the sequence begins, counted as those of its parts. It ends at <see cref="EndTime"/>.
    /// </summary>
    public double StartTime { get; init; }
    public double EndTime { get; init; } = Parts[^1].At + Parts[^1].Part.EndTime - Parts[^1].Part.StartTime;

    /// <summary>
    /// Returns whether a cue of the stage belongs to the sequence: machinery, lights, sounds, words or signs. Without
    /// this function, all cues do.
    /// </summary>
    public Func<StageCue, bool>? CueFilter { get; init; }

    /// <summary>Whether people begin where the sequence before has left them.</summary>
    public bool ContinuesPreviousSequence { get; init; }

    /// <summary>The roles that can speak, in the order of their numbers.</summary>
    public IReadOnlyList<string> SpeakersByNumber { get; init; } = Scene.Roles;
}
