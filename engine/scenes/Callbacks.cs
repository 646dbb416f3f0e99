using System.Collections.Concurrent;
using System.Reflection;

namespace Quorel.Engine.Scenes;

/// <summary>Which of the per-frame callbacks a class overrides; found out once for each class.</summary>
[Flags]
enum Callbacks
{
    None = 0, Tick = 1, Animate = 2, AfterTick = 4, FixedTick = 8, Paused = 16, OnMoved = 32,
}

static class CallbacksOf
{
    static readonly ConcurrentDictionary<Type, Callbacks> s_known = [];
    static readonly Callbacks[] s_all = [Callbacks.Tick, Callbacks.Animate, Callbacks.AfterTick, Callbacks.FixedTick,
        Callbacks.Paused, Callbacks.OnMoved];

    public static Callbacks Type(Type type) => s_known.GetOrAdd(type, static type =>
    {
        var found = Callbacks.None;
        foreach (var one in s_all)
            if (type.GetMethod(one.ToString(), BindingFlags.Instance | BindingFlags.NonPublic, ArgumentsOf(one))
                is { } method && method.DeclaringType != typeof(Component)) found |= one;
        return found;
    });

    static Type[] ArgumentsOf(Callbacks one) => one switch
    {
        Callbacks.Paused => [typeof(bool)],
        Callbacks.OnMoved => [],
        _ => [typeof(float)],
    };
}
