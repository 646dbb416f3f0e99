/*
 * Turns each flag's name into a reflection lookup on a component class and caches the combined
 * flags by type.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Quorel.Engine.Scenes;

/// <summary>Which of the per-frame callbacks a class overrides; found out once for each class.</summary>
[Flags]
enum Callbacks
{
    /// <summary>
    /// Names other than None must match methods of Component exactly, since the lookup uses them as
    /// text.
    /// </summary>
    None = 0, Tick = 1, Animate = 2, AfterTick = 4, FixedTick = 8, Paused = 16, OnMoved = 32,
}

static class CallbacksOf
{
    static readonly ConcurrentDictionary<Type, Callbacks> s_callbacksByType = [];
    static readonly Callbacks[] s_allCallbacks =
        [.. Enum.GetValues<Callbacks>().Where(static callback => callback != Callbacks.None)];

    public static Callbacks Type(Type type) => s_callbacksByType.GetOrAdd(type, static type =>
    {
        var overriddenCallbacks = Callbacks.None;
        foreach (var callback in s_allCallbacks)
        {
            var method = type.GetMethod(callback.ToString(),
                BindingFlags.Instance | BindingFlags.NonPublic, ArgumentsOf(callback));
            // An override inherited from a class in between counts too. ReelSequence overrides
            // only Tick of these, so it gives 1.
            if (method != null && method.DeclaringType != typeof(Component)) overriddenCallbacks |= callback;
        }
        return overriddenCallbacks;
    });

    /// <summary>
    /// With the wrong parameter types the lookup finds nothing, and the override is silently left
    /// out.
    /// </summary>
    static Type[] ArgumentsOf(Callbacks callback) => callback switch
    {
        Callbacks.Paused => [typeof(bool)],
        Callbacks.OnMoved => [],
        _ => [typeof(float)],
    };
}
