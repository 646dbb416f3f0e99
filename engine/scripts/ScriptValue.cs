namespace Quorel.Engine.Scripts;

/// <summary>
/// A value that lives in the script environment. After the program's last reference to it is gone, the environment's
/// next tick frees it.
/// </summary>
public abstract class ScriptValue
{
    private protected ScriptValue(ScriptEnvironment environment, int reference) =>
        (Environment, Reference) = (environment, reference);
    ~ScriptValue() => Environment.Forget(Reference);

    internal ScriptEnvironment Environment { get; }
    internal int Reference { get; }
}

public sealed class ScriptTable : ScriptValue
{
    internal ScriptTable(ScriptEnvironment environment, int reference) : base(environment, reference) { }

    /// <summary>Null, a bool, long, double or string, another table, a function, or an object of the program.</summary>
    public object? this[object key]
    {
        get => Environment.Get(this, key);
        set => Environment.Set(this, key, value);
    }

    /// <summary>The value at a path like "a.b.c"; null when a part of the path is missing.</summary>
    public object? At(string path)
    {
        object? value = this;
        foreach (var part in path.Split('.')) value = (value as ScriptTable)?[part];
        return value;
    }

    /// <summary>The table's keys and values, those with whole numbers first and in order.</summary>
    public IReadOnlyList<(object Key, object? Value)> Entries => Environment.Entries(this);
}

public sealed class ScriptFunction : ScriptValue
{
    internal ScriptFunction(ScriptEnvironment environment, int reference) : base(environment, reference) { }

    /// <exception cref="ScriptException">What the function failed with.</exception>
    public object?[] Call(params ReadOnlySpan<object?> arguments) => Environment.Call(this, arguments);
}
