using Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList;

namespace Quorel.Features.Event.Top;

/// <summary>The poster of an encore, which isn't that of the original event.</summary>
public sealed class EventTopRevivalImgMainVisual : EventTopImgMainVisual
{
    const string BgPath = "Img/EventBg02/EventBg02_{0:000}.png";

    public static new void DownloadTexture(int event_resource_no) =>
        SysDownload.Download(string.Format(BgPath, event_resource_no), AppSceneEventTop.TagName);

    public override void Init(int event_resource_no) =>
        SetTexture(string.Format(BgPath, event_resource_no), AppSceneEventTop.TagName);
}

/// <summary>
/// The column of an encore's page. When the player has finished the encore, it offers to choose the next one.
/// </summary>
public sealed class EventTopRevivalNormalCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopRevivalButtonEvSelect m_btnEvSelect = null!;
    [Authored] CommonLabelObject m_ctrlCaution = null!;

    public static bool IsCleared(int event_id) =>
        SysUser.Instance.u_event_revival_select is { clear_flag: 1 } selection && selection.event_id == event_id;

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_btnEvSelect.Init(row.event_id);
        m_ctrlCaution.SetFixedString(SysString.GetEventPointTitle(row.event_point_name_id));
    }

    protected override void ShowParts(EventTopCtrlOpenOrClose parts, bool isOpen) =>
        ((EventTopCtrlOpenOrCloseOrClear)parts).Init(isOpen, IsCleared(m_mEvent.event_id));
}

/// <summary>The page of an encore, an old event that the player has chosen to see again.</summary>
public sealed class EventTopRevivalNormalMain : EventTopMainBase
{
    static UEventRevivalSelectObject? ChosenEncore => SysUser.Instance.u_event_revival_select;

    protected override string?[] GetTitle(bool isOpen)
    {
        if (!isOpen) return [Ev_Title10.Text(), Ev_Title03_FlowText02.Text()];
        return EventTopRevivalNormalCtrlMain.IsCleared(m_mEvent.event_id)
            ? [Ev_Title10.Text(), Ev_Title10_FlowText04.Text(), Ev_Title10_FlowText05.Text()]
            : [Ev_Title10.Text(), Ev_Title10_FlowText03.Text(PointName), Ev_Title04_FlowText03.Text()];
    }

    /// <summary>
    /// Explains encores once. Then asks for the levels of the shows, at every visit until the player has chosen them.
    /// </summary>
    protected override void OnEventPageEntered()
    {
        if (ChosenEncore is not { } encore || encore.event_id != m_mEvent.event_id || !IsEventRunning) return;
        bool isExplained = encore.tutorial_flag == 1;
        if (isExplained) AskLevels();
        else
            TutorialMainManager.Instance!.InNavi(TutorialMainDef.ID.Event_Revival_1, ReportAsExplained,
                ("イベント終了時刻", SysString.FormatDayAndTime(SysRequest.StringToDate(m_mEvent.event_ed_date!))),
                ("イベントPt名", PointName));

        void ReportAsExplained() => EventTopAPIManager.RevivalTutorial(encore.event_revival_id, encore.event_id, () =>
        {
            TutorialMainManager.Instance!.OffFilter();
            AskLevels();
        });
    }

    void AskLevels()
    {
        if (ChosenEncore is { start_level_flag: not 1 } encore)
            EventTopDialogManager.Instance.InDigestLvSelectDialog(encore.event_revival_id, m_mEvent);
    }
}

/// <summary>Shows the levels that the player has chosen, to be confirmed.</summary>
public sealed class EventTopRevivalCtrlLvConfirm : Component
{
    public const string Path = "Prefab/UI/Event/DialogContL_DigestLvConfirm";

    [Authored] Label[] m_labelName = [];
    [Authored] EventTopLabelLvNum[] m_labelLv = [];

    public PerformanceLevelListObject[] StartLevelList { get; private set; } = [];

    public void SetStartLevel(int event_id, int program_id, PerformanceLevelListObject[] levels)
    {
        StartLevelList = levels;
        var showRows = EventTopRevivalCtrlLvSelect.ShowsOf(event_id, program_id);
        for (int i = 0; i < levels.Length; i++)
        {
            m_labelName[i].Text = SysString.GetD_Performance(showRows[i].performance_name_id) ?? "";
            m_labelLv[i].SetLevel(levels[i].performance_level);
        }
    }
}

/// <summary>The buttons for the first, the middle and the last level of a show.</summary>
public sealed class EventTopRevivalCtrlLvSelectButtonGroup : AutoHierarchy
{
    const int levelEasy = 1;

    [Authored] CommonSortButton[] m_btn = [];

    int[] m_buttonLevels = [];

    public void Init(int maxLevel, Action<int> onPressed)
    {
        m_buttonLevels = [levelEasy, Math.Max(levelEasy, maxLevel / 2), maxLevel];
        for (int i = 0; i < m_btn.Length; i++)
        {
            int level = m_buttonLevels[i];
            m_btn[i].SetLabel($"{SysString.Level} {level}");
            m_btn[i].SetDelegate(_ => onPressed(level));
        }
    }

    /// <summary>The level itself if a button has it, otherwise the first level.</summary>
    public int GetButtonLevel(int level) => m_buttonLevels.Contains(level) ? level : levelEasy;

    public void SetCurrentLevel(int level)
    {
        for (int i = 0; i < m_btn.Length; i++) m_btn[i].EnableButtonColor(m_buttonLevels[i] == level);
    }
}

/// <summary>
/// The next reward of an encore, which leaves out the rewards that the player got when the event first ran.
/// </summary>
public sealed class EventTopRevivalCtrlNextReward : EventTopCtrlNextReward
{
    protected override bool HasReward(MEventObject row, MEventPointRewardObject reward) =>
        SysMaster.GetEventRevivalObject(row.event_id) is { } encore
            && SysUser.GetOriginalEventRewardList(encore.original_event_id)
                .Exists(earlierReward => earlierReward.event_point_reward_id == reward.event_point_reward_id);

    /// <summary>
    /// The text when the player has all rewards. If some are from an earlier run, it tells how far the end of the
    /// encore is.
    /// </summary>
    protected override string GetDoneText(MEventObject row)
    {
        long missingPoints = RewardsOf(row).LastOrDefault()?.min_event_point - SysUser.GetEventPoint(row.event_id) ?? 0;
        return missingPoints > 0
            ? Ev_EncoreEnd.Text($"{missingPoints:#,0} {NameOfPoints(row, missingPoints)}")
            : base.GetDoneText(row);
    }
}

/// <summary>
/// A button that switches between buttons and wheels for choosing levels. Its caption offers the other kind.
/// </summary>
public sealed class EventTopRevivalButtonChangeInputType : CommonButton
{
    public void Init(Func<EventTopRevivalCtrlLvSelect.InputType> changeInputType)
    {
        UpdateCaption(EventTopRevivalCtrlLvSelect.InputType.Button);
        SetDelegate(_ => UpdateCaption(changeInputType()));
    }

    void UpdateCaption(EventTopRevivalCtrlLvSelect.InputType currentType) =>
        SetLabel(SysString.GetEvent(currentType == EventTopRevivalCtrlLvSelect.InputType.Button
            ? Ev_Revival_LvBtn01
            : Ev_Revival_LvBtn02) ?? "");
}

/// <summary>A button that lets the player choose another encore after this one.</summary>
public sealed class EventTopRevivalButtonEvSelect : CommonButton
{
    public void Init(int event_id) => SetDelegate(_ => EventTopDialogManager.Instance.InRevivalEvSelectDialog(
        () => AppSceneEventTop.Leave(ScreenType.Mypage_RevivalEventSelect, (AppSceneEventTop.EventIdKey, event_id))));
}

/// <summary>
/// A button about the next reward of an encore. Its dialog doesn't say that rewards repeat, because a player who had
/// all rewards before may still be far from that.
/// </summary>
public class EventTopRevivalButtonNextReward : EventTopButtonNextReward
{
    protected override void showAllRewardGot(MEventObject row, int pointsForLastReward, int pointsPerFurtherReward) =>
        Dialogs.InAllRewardGotDialogRevival();
}

/// <summary>
/// A button that opens the list of an encore's rewards, with those that the player got when the event first ran.
/// </summary>
public sealed class EventTopRevivalButtonRewardList : EventTopButtonRewardList
{
    protected override void showRewardList(EventTopDialogManager dialogs, int event_id) =>
        dialogs.InRewardListDialogRevivalWithRank(event_id);
}

/// <summary>
/// A button about the next reward for the encore of a season event, which counts things that are found.
/// </summary>
public sealed class EventTopRevivalSeasonButtonNextReward : EventTopRevivalButtonNextReward
{
    protected override void showNextReward(MEventObject row, long points, ItemEventInfoObject item) =>
        Dialogs.InNextRewardDialogSeason(points, row.unit_name_id, item);
}

/// <summary>A label that says how much applause a show asks for at a level.</summary>
public sealed class EventTopRevivalLabelBorderNum : CommonLabelObject
{
    MProgramPerformanceObject m_show = null!;

    public void Init(MProgramPerformanceObject show) => m_show = show;
    public void SetPoint(int level) =>
        SetLabel($"{ShowRules.PointsNeeded(m_show.satisfy_point, m_show.level_coefficient ?? "1", level):#,0}");
}

/// <summary>Tells which episode of an encore's story opens next.</summary>
public class EventTopRevivalLabelEvStory : EventTopLabelEvStory;

/// <summary>
/// Tells which episode opens next in the encore of a season event, and how much is still to be found.
/// </summary>
public sealed class EventTopRevivalSeasonLabelEvStory : EventTopRevivalLabelEvStory
{
    protected override string GetMissingText(MEventObject row, string episode, string points) =>
        EventTopSeasonLabelEvStory.FormatStoryText(row, episode, points);
}

/// <summary>A wheel with all levels at which a show can begin.</summary>
public sealed class EventTopRevivalDrumrollLvSelect : AutoHierarchy
{
    [Authored] public TutorialBirthdayMain.Drumroll m_levelWheel = null!;

    Action<int>? m_onCentred;
    int m_centredLevel;

    /// <param name="onCentred">Called with each level that comes to the middle.</param>
    public void Init(int level, int maxLevel, Action<int> onCentred)
    {
        m_centredLevel = level;
        m_onCentred = onCentred;
        m_levelWheel.Setup(min: 1, maxLevel, level, AppSceneEventTop.TagName, static () => { });
    }

    public void SetCurrentLevel(int level) => m_levelWheel.Set(m_centredLevel = level);

    protected override void Tick(float step)
    {
        base.Tick(step);
        m_levelWheel.Turn(step);
        if (m_levelWheel.Value != m_centredLevel) m_onCentred?.Invoke(m_centredLevel = m_levelWheel.Value);
    }
}
