namespace TesselLib;

/// <summary>Puts the grid on its object in order again when children come, go, or are switched on and off.</summary>
public sealed class UIGridAssist : Component
{
    readonly List<bool> m_isActiveList = [];
    Grid? m_grid;

    protected override void Begin()
    {
        m_grid = Object.Get<Grid>();
        Init();
    }

    void Init()
    {
        m_isActiveList.Clear();
        foreach (var child in Object.Children) m_isActiveList.Add(child.Active);
    }

    protected override void Tick(float step)
    {
        if (m_grid == null || !HasChanged()) return;
        m_grid.Arrange();
        Init();
    }

    bool HasChanged()
    {
        if (Object.Children.Count != m_isActiveList.Count) return true;
        // Where inactive children keep their places, nothing moves when one is switched on or off.
        if (!m_grid!.SkipsHidden) return false;
        for (int i = 0; i < m_isActiveList.Count; i++) if (Object.Children[i].Active != m_isActiveList[i]) return true;
        return false;
    }
}
