using System.Reflection;

namespace Quorel.Engine.Motion;

/// <summary>
/// Names the states that a component's code plays, so that a template without them is refused before the game runs. On
/// a class, the attribute counts for the first authored animator. Without states, it only says that the animator plays
/// some, and a template that brings no states gives the animator the usual ones.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field | AttributeTargets.Property, AllowMultiple = true)]
public sealed class PlaysAttribute(params string[] states) : Attribute
{
    public string[] States { get; } = states;

    /// <summary>Whether the component plays states of an animator that templates give it.</summary>
    public static bool IsOnTypeOrMember(Component component) =>
        component.GetType().IsDefined(typeof(PlaysAttribute), inherit: true)
        || AuthoredMembers.Of(component.GetType()).Any(IsOnMember);

    internal static bool IsOnMember(AuthoredMember member) => member.Info.IsDefined(typeof(PlaysAttribute));

    /// <summary>
    /// Returns the first animator on an object or below that has the states that a member names, or "In" when it names
    /// none.
    /// </summary>
    internal static Animator? FindAnimator(AuthoredMember member, SceneObject scope)
    {
        string[] states = [.. member.Info.GetCustomAttributes<PlaysAttribute>().SelectMany(plays => plays.States)];
        if (states.Length == 0) states = ["In"];
        return scope.FindAll<Animator>().Find(animator => Array.TrueForAll(states, animator.Has));
    }

    /// <summary>Returns a sentence for each state that a component plays and its animator lacks.</summary>
    public static IEnumerable<string> FindMissingStates(Component component) =>
        from required in RequiredStates(component)
        where required.Animator != null && !required.Animator.Has(required.State)
        select $"{component.GetType().Name} plays \"{required.State}\", "
            + $"which the animator of {required.Animator!.Object.Name} lacks";

    static IEnumerable<(Animator? Animator, string State)> RequiredStates(Component component)
    {
        var animatorMembers = AuthoredMembers.Of(component.GetType()).Where(member => member.Type == typeof(Animator))
            .ToList();
        var firstAnimator = animatorMembers.Select(member => member.Get(component) as Animator)
            .FirstOrDefault(animator => animator != null);
        foreach (var plays in component.GetType().GetCustomAttributes<PlaysAttribute>(inherit: true))
            foreach (string state in plays.States) yield return (firstAnimator, state);
        foreach (var member in animatorMembers)
            foreach (var plays in member.Info.GetCustomAttributes<PlaysAttribute>())
                foreach (string state in plays.States) yield return (member.Get(component) as Animator, state);
    }
}
