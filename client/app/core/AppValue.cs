namespace Quorel.Core;

/// <summary>
/// Whole numbers, floats, texts and objects by name. Each of the four kinds has its own table, so all four may use the
/// same name.
/// </summary>
public class AppValue
{
    protected readonly Dictionary<string, int> m_ints = [];
    protected readonly Dictionary<string, float> m_floats = [];
    protected readonly Dictionary<string, string?> m_strings = [];
    protected readonly Dictionary<string, object?> m_objects = [];

    public bool IsRenew { get; set; }

    /// <summary>Whether something has changed since this was last set to false.</summary>
    public bool HasChanged
    {
        get => IsRenew;
        set => IsRenew = value;
    }

    public void SetInt(string key, int value) => Set(m_ints, key, value, static (a, b) => a == b);

    /// <summary>Sets a float. A value within a thousandth of the kept one counts as unchanged.</summary>
    public void SetFloat(string key, float value) =>
        Set(m_floats, key, value, static (a, b) => MathF.Abs(a - b) <= 0.001f);
    public void SetString(string key, string? value) => Set(m_strings, key, value, string.Equals);
    public void SetObject(string key, object? value) => Set(m_objects, key, value, ReferenceEquals);

    public int GetInt(string key, int defaultValue) => m_ints.GetValueOrDefault(key, defaultValue);
    public float GetFloat(string key, float defaultValue) => m_floats.GetValueOrDefault(key, defaultValue);
    public string? GetString(string key, string? defaultValue) => m_strings.GetValueOrDefault(key, defaultValue);
    public object? GetObject(string key, object? defaultValue) => m_objects.GetValueOrDefault(key, defaultValue);

    public bool IsInt(string key) => m_ints.ContainsKey(key);
    public bool IsFloat(string key) => m_floats.ContainsKey(key);
    public bool IsString(string key) => m_strings.ContainsKey(key);
    public bool IsObject(string key) => m_objects.ContainsKey(key);

    public void DeleteInt(string key) => HasChanged |= m_ints.Remove(key);
    public void DeleteFloat(string key) => HasChanged |= m_floats.Remove(key);
    public void DeleteString(string key) => HasChanged |= m_strings.Remove(key);
    public void DeleteObject(string key) => HasChanged |= m_objects.Remove(key);

    public void Clear()
    {
        m_ints.Clear();
        m_floats.Clear();
        m_strings.Clear();
        m_objects.Clear();
        HasChanged = true;
    }

    /// <summary>Takes over the values of another object that are missing here.</summary>
    [ForPatches] public void Merge(AppValue source)
    {
        Merge(m_ints, source.m_ints);
        Merge(m_floats, source.m_floats);
        Merge(m_strings, source.m_strings);
        Merge(m_objects, source.m_objects);
    }

    /// <summary>Does nothing. A patch can replace this method to look for a lost value.</summary>
    [ForPatches] public void Log(string message) { }

    void Set<T>(Dictionary<string, T> table, string key, T value, Func<T, T, bool> areEqual)
    {
        if (table.TryGetValue(key, out var oldValue) && areEqual(oldValue, value)) return;
        table[key] = value;
        HasChanged = true;
    }

    void Merge<T>(Dictionary<string, T> table, Dictionary<string, T> source)
    {
        foreach (var (key, value) in source) HasChanged |= table.TryAdd(key, value);
    }
}
