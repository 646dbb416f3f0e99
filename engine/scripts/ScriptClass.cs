namespace Quorel.Engine.Scripts;

/// <summary>The members of a class that scripts may use. All its other members are out of their reach.</summary>
public sealed class ScriptClass<T> : IScriptClass where T : class
{
    readonly Dictionary<string, Func<T, object?>> m_getters = [];
    readonly Dictionary<string, Action<T, object?>> m_setters = [];

    public ScriptClass<T> Value(string name, Func<T, object?> getter, Action<T, object?>? setter = null)
    {
        m_getters[name] = getter;
        if (setter != null) m_setters[name] = setter;
        return this;
    }

    /// <summary>Adds a method that scripts call as <c>thing:name(...)</c>.</summary>
    public ScriptClass<T> Method(string name, Func<T, object?[], object?> call)
    {
        ScriptCall method = arguments => arguments is [T thing, .. var methodArguments]
            ? call(thing, methodArguments)
            : throw new ArgumentException($"call it as thing:{name}()");
        return Value(name, _ => method);
    }

    bool IScriptClass.Matches(object thing) => thing is T;

    object? IScriptClass.Read(object thing, string name) =>
        m_getters.TryGetValue(name, out var getter)
            ? getter((T)thing)
            : throw new ArgumentException($"{typeof(T).Name} has no {name}");

    void IScriptClass.Write(object thing, string name, object? value)
    {
        if (!m_setters.TryGetValue(name, out var setter))
            throw new ArgumentException($"{name} of {typeof(T).Name} can't be changed");
        setter((T)thing, value);
    }
}

interface IScriptClass
{
    bool Matches(object thing);
    object? Read(object thing, string name);
    void Write(object thing, string name, object? value);
}

/// <summary>A function of the program that scripts may call.</summary>
public delegate object? ScriptCall(object?[] arguments);
