using Quorel.Features.Tutorial;

namespace Quorel.Features.Event.Top;

/// <summary>A wheel with all levels at which a show can begin.</summary>
public sealed class EventTopRevivalDrumrollLvSelect : AutoHierarchy
{
    [Authored] public TutorialBirthdayMain.Drumroll m_drum = null!;

    Action<int>? m_centred;
    int m_level;

    /// <param name="centred">Hears each level that comes to the middle.</param>
    public void Init(int level, int max, Action<int> centred)
    {
        (m_level, m_centred) = (level, centred);
        m_drum.Setup(1, max, level, AppSceneEventTop.TagName, static () => { });
    }

    public void SetCurrentLevel(int level) => m_drum.Set(m_level = level);

    protected override void Tick(float step)
    {
        base.Tick(step);
        m_drum.Turn(step);
        if (m_drum.Value != m_level) m_centred?.Invoke(m_level = m_drum.Value);
    }
}
