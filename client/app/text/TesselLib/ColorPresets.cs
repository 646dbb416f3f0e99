namespace TesselLib;

/// <summary>
/// The base of components that colour widgets by the number of a preset: 0 for the normal look, others for greyed-out,
/// lit and so on. Clips and code change the number.
/// </summary>
public abstract class ColorPresets : Component
{
    int m_applyColorIndexPrev;

    [Authored] public int ApplyColorIndex;

    public abstract void ApplyColor();

    public void ApplyColor(int index)
    {
        ApplyColorIndex = index;
        ApplyColor();
    }

    protected override void Begin()
    {
        ApplyColor();
        m_applyColorIndexPrev = ApplyColorIndex;
    }

    protected override void Shown()
    {
        if (HasBegun) ApplyChangedIndex();
    }

    protected override void AfterTick(float step) => ApplyChangedIndex();

    void ApplyChangedIndex()
    {
        if (ApplyColorIndex == m_applyColorIndexPrev) return;
        ApplyColor();
        m_applyColorIndexPrev = ApplyColorIndex;
    }

    /// <summary>Runs an action for every T of an object and below it, children before their parents.</summary>
    protected static void ForAll<T>(SceneObject thing, Action<T> action) where T : class
    {
        foreach (var child in thing.Children) ForAll(child, action);
        if (thing.Get<T>() is { } component) action(component);
    }
}
