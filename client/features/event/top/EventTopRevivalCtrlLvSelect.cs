using Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList;
using Quorel.Features.Digest;

namespace Quorel.Features.Event.Top;

/// <summary>
/// At which level each of an encore's four shows begins: three buttons for each, or a wheel with all levels.
/// </summary>
public sealed class EventTopRevivalCtrlLvSelect : Component
{
    public enum InputType { Button, Drum } // a drum is a wheel

    public const string Path = "Prefab/UI/Event/DialogContW_DigestLvSelect";
    const int defaultSelectedLevel = 1;

    const float PersonOffsetX = -54;

    /// <summary>The parts of the dialog for one show.</summary>
    [Authored]
    public sealed class Show
    {
        public Picture m_picture = null!, m_person = null!;
        public Label m_name = null!, m_worth = null!;
        public EventTopRevivalLabelBorderNum m_border = null!;
        public EventTopRevivalCtrlLvSelectButtonGroup m_btnSet = null!;
        public EventTopRevivalDrumrollLvSelect m_drumSet = null!;

        public Picture Actor => m_person;
        public EventTopRevivalLabelBorderNum NeededPoints => m_border;
        public EventTopRevivalCtrlLvSelectButtonGroup LevelButtons => m_btnSet;
        public EventTopRevivalDrumrollLvSelect LevelWheel => m_drumSet;
    }

    [Authored] public Show[] m_show = [];
    [Authored] EventTopRevivalButtonChangeInputType m_btnChange = null!;

    InputType m_currentInputType;

    /// <summary>The levels that the player has chosen, as the server gets them.</summary>
    public PerformanceLevelListObject[] StartLevelList { get; private set; } = [];

    /// <summary>The encore's own shows within the one play of all encores, in order.</summary>
    public static List<MProgramPerformanceObject> ShowsOf(int event_id, int program_id) =>
        [.. SysMaster.GetProgramPerformanceObjectList(program_id)
            .Where(row => row.performance_id / DigestDataSet.ShowIdsPerEncore == event_id)
            .OrderBy(static row => row.performance_id % DigestDataSet.ShowIdsPerEncore)];

    /// <summary>The pictures of the characters whom the encore favours most.</summary>
    static List<string> FindPersonPictures(int event_id) =>
        [.. (SysMaster.Instance.m_event_boost_card ?? [])
            .Where(row => row.event_boost_id == SysMaster.GetEventObjectPassEventId(event_id)?.event_boost_id)
            .OrderByDescending(static row => row.bonus_event_point)
            .DistinctBy(static row => SysMaster.GetCardObject(row.card_id)?.chara_id)
            .Select(static row => SysPath.GetCard10(row.card_id))];

    public void Init(int event_id, int program_id)
    {
        var showRows = ShowsOf(event_id, program_id);
        StartLevelList = [.. showRows.Take(m_show.Length)
            .Select(static row => new PerformanceLevelListObject
            {
                performance_id = row.performance_id, performance_level = defaultSelectedLevel
            })];
        var people = FindPersonPictures(event_id);
        for (int i = 0; i < StartLevelList.Length; i++)
        {
            // When there are fewer characters than shows, some are in several pictures.
            string personPicture = people[i % people.Count];
            var show = m_show[i];
            int showIndex = i; // i changes before the player chooses a level
            show.NeededPoints.Init(showRows[i]);
            show.m_name.Text = SysString.GetD_Performance(showRows[i].performance_name_id) ?? "";
            if (AppResourceManager.Load<DigestDataSet>(DigestDataSet.PathOf(program_id, showRows[i].performance_id),
                AppSceneEventTop.TagName)?.PictureOf("bg") is { } background)
                SysDownload.DownloadThen(this, AppSceneEventTop.TagName, [background, personPicture], () =>
                {
                    show.m_picture.Texture = AppResourceManager.Load<Texture>(background, AppSceneEventTop.TagName);
                    show.Actor.Texture = AppResourceManager.Load<Texture>(personPicture, AppSceneEventTop.TagName);
                });
            show.LevelButtons.Init(showRows[i].max_performance_level, level => setStartLevel(showIndex, level));
            show.LevelWheel.Init(
                defaultSelectedLevel, showRows[i].max_performance_level, level => setStartLevel(showIndex, level));
            setStartLevel(showIndex, defaultSelectedLevel);
        }
        m_btnChange.Init(changeInputType);
        SwitchInput(InputType.Button);
    }

    InputType changeInputType()
    {
        SwitchInput(m_currentInputType == InputType.Button ? InputType.Drum : InputType.Button);
        return m_currentInputType; // buttons or wheels
    }

    /// <summary>Switches between buttons and wheels. The chosen levels stay, as far as a button has them.</summary>
    void SwitchInput(InputType inputType)
    {
        m_currentInputType = inputType;
        for (int i = 0; i < StartLevelList.Length; i++)
        {
            var show = m_show[i];
            show.LevelButtons.SetActive(inputType == InputType.Button);
            show.LevelWheel.SetActive(inputType == InputType.Drum);
            var person = show.Actor.Object;
            person.Position = person.Position with { X = inputType == InputType.Drum ? PersonOffsetX : 0 };
            int level = StartLevelList[i].performance_level;
            if (inputType == InputType.Drum) show.LevelWheel.SetCurrentLevel(level);
            else setStartLevel(i, show.LevelButtons.GetButtonLevel(level));
        }
    }

    void setStartLevel(int showIndex, int level)
    {
        StartLevelList[showIndex].performance_level = level;
        var show = m_show[showIndex];
        show.LevelButtons.SetCurrentLevel(level);
        show.NeededPoints.SetPoint(level);
        show.m_worth.Text = $"×{ShowRules.EncoreFactor(level):0.#}";
    }
}
