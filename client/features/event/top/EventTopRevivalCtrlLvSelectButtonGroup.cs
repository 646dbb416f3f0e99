namespace Quorel.Features.Event.Top;

/// <summary>The first level, the middle one and the last.</summary>
public sealed class EventTopRevivalCtrlLvSelectButtonGroup : AutoHierarchy
{
    const int levelEasy = 1;

    [Authored] CommonSortButton[] m_btn = [];

    int[] m_levels = [];

    public void Init(int max, Action<int> pressed)
    {
        m_levels = [levelEasy, Math.Max(levelEasy, max / 2), max];
        for (int i = 0; i < m_btn.Length; i++)
        {
            int level = m_levels[i];
            m_btn[i].SetLabel($"{SysString.Level} {level}");
            m_btn[i].SetDelegate(_ => pressed(level));
        }
    }

    /// <summary>What no button has is the first level again.</summary>
    public int Nearest(int level) => m_levels.Contains(level) ? level : levelEasy;

    public void SetCurrentLevel(int level)
    {
        for (int i = 0; i < m_btn.Length; i++) m_btn[i].EnableButtonColor(m_levels[i] == level);
    }
}
