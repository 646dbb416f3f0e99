using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList;
using Quorel.Features.Digest;
using Quorel.Features.Tutorial;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>At which level each of an encore's four shows begins: three buttons for each, or a wheel with all levels.</summary>
public sealed class EventTopRevivalCtrlLvSelect : Component
{
    public enum InputType { Button, Drum }

    public const string Path = "Prefab/UI/Event/DialogContW_DigestLvSelect";
    const int defaultSelectedLevel = 1;

    /// <summary>One of the shows.</summary>
    [Authored] public sealed class Show
    {
        public Picture m_picture = null!;
        public Label m_name = null!, m_border = null!, m_worth = null!;
        public SceneObject m_btnSet = null!, m_drumSet = null!;
        public CommonSortButton m_btn01 = null!, m_btn02 = null!, m_btn03 = null!;
        public TutorialBirthdayMain.Drumroll m_drum = null!;

        internal MProgramPerformanceObject Row = null!;
        internal CommonSortButton[] Buttons => [m_btn01, m_btn02, m_btn03];
    }

    [Authored] public Show[] m_show = [];
    [Authored] CommonButton m_btnChange = null!;

    InputType m_currentInputType;

    /// <summary>What the player has chosen, as it is sent.</summary>
    public PerformanceLevelListObject[] StartLevelList { get; private set; } = [];

    /// <summary>The encore's own shows within the one play of all encores, in order.</summary>
    public static List<MProgramPerformanceObject> ShowsOf(int event_id, int program_id) =>
        [.. SysMaster.GetProgramPerformanceObjectList(program_id).Where(row => row.performance_id / 10 == event_id).OrderBy(static row => row.performance_id % 10)];

    public void Init(int event_id, int program_id)
    {
        var rows = ShowsOf(event_id, program_id);
        StartLevelList = [.. rows.Take(m_show.Length).Select(static row => new PerformanceLevelListObject { performance_id = row.performance_id, performance_level = defaultSelectedLevel })];
        for (int i = 0; i < StartLevelList.Length; i++)
        {
            var (show, slot) = (m_show[i], i);
            show.Row = rows[i];
            show.m_name.Text = SysString.GetD_Performance(rows[i].performance_name_id) ?? "";
            if (AppResourceManager.Load<DigestDataSet>(DigestDataSet.PathOf(program_id, rows[i].performance_id), AppSceneEventTop.TagName)?.PictureOf("bg") is { } place)
                SysDownload.Then(this, AppSceneEventTop.TagName, [place], () => show.m_picture.Texture = AppResourceManager.Load<Texture>(place, AppSceneEventTop.TagName));
            int[] levels = LevelsOf(rows[i].max_performance_level);
            for (int n = 0; n < levels.Length; n++)
            {
                int level = levels[n];
                show.Buttons[n].SetLabel($"{SysString.Level} {level}");
                show.Buttons[n].SetDelegate(_ => setStartLevel(slot, level));
            }
            show.m_drum.Setup(defaultSelectedLevel, rows[i].max_performance_level, defaultSelectedLevel, AppSceneEventTop.TagName, static () => { });
            setStartLevel(slot, defaultSelectedLevel);
        }
        m_btnChange.SetDelegate(_ => Change(m_currentInputType == InputType.Button ? InputType.Drum : InputType.Button));
        Change(InputType.Button);
    }

    /// <summary>The first, the middle and the last.</summary>
    public static int[] LevelsOf(int max) => [1, Math.Max(1, max / 2), max];

    /// <summary>The other way of choosing shows what was chosen. A level that no button has goes back to the first.</summary>
    void Change(InputType type)
    {
        m_currentInputType = type;
        m_btnChange.SetLabel(SysString.GetEvent(type == InputType.Button ? Words.Ev_Revival_LvBtn01 : Words.Ev_Revival_LvBtn02) ?? "");
        for (int i = 0; i < StartLevelList.Length; i++)
        {
            (m_show[i].m_btnSet.Active, m_show[i].m_drumSet.Active) = (type == InputType.Button, type == InputType.Drum);
            int level = StartLevelList[i].performance_level;
            if (type == InputType.Drum) m_show[i].m_drum.Set(level);
            else setStartLevel(i, LevelsOf(m_show[i].Row.max_performance_level).Contains(level) ? level : defaultSelectedLevel);
        }
    }

    protected override void Tick(float step)
    {
        if (m_currentInputType != InputType.Drum) return;
        for (int i = 0; i < StartLevelList.Length; i++)
        {
            m_show[i].m_drum.Turn(step);
            if (m_show[i].m_drum.Value != StartLevelList[i].performance_level) setStartLevel(i, m_show[i].m_drum.Value);
        }
    }

    void setStartLevel(int slot, int level)
    {
        StartLevelList[slot].performance_level = level;
        var show = m_show[slot];
        int[] levels = LevelsOf(show.Row.max_performance_level);
        for (int n = 0; n < levels.Length; n++) show.Buttons[n].EnableButtonColor(levels[n] == level);
        show.m_border.Text = $"{ShowRules.Need(show.Row.satisfy_point, show.Row.level_coefficient ?? "1", level):#,0}";
        show.m_worth.Text = $"× {ShowRules.EncorePoints(level):0.#}";
    }
}
