using Quorel.Features.Lesson;

namespace Quorel.Features.Event.Top;

/// <summary>
/// A character on an event's page who speaks when tapped. Another tap interrupts the line and brings the next one.
/// </summary>
public abstract class EventTopCtrlChara : CommonAnimatorObject
{
    /// <summary>The seconds for which even the shortest words are shown.</summary>
    const float MinSpeechDuration = 2;

    /// <summary>The seconds by which each letter prolongs the time for which words are shown.</summary>
    const float DurationPerLetter = 0.06f;

    [Authored] EventTopImgChr m_imgChr = null!;
    [Authored] SceneObject m_balloon = null!;
    [Authored] Label m_labelText = null!, m_speaker = null!;
    [Authored] Sprite m_plate = null!;

    AppCueSheet? m_cueSheet;
    double m_speechEndTime;

    protected void ShowCharacter(int card_id)
    {
        StopVoice();
        int charaId = SysMaster.GetCardObject(card_id)?.chara_id ?? 0;
        m_imgChr.Init(card_id);
        m_speaker.Text = SysString.GetCharaFirstName(charaId);
        LessonMainDataAsset.TintPlate(m_plate, charaId, AppSceneEventTop.TagName);
    }

    /// <param name="cueSheet">The voice's cue sheet. When it isn't on the device, only the words are shown.</param>
    public void Say(string cueSheet, string path, string cue, string words)
    {
        StopVoice();
        if (words == "") return;
        m_cueSheet = AppCueSheetManager.Instance?.addCueSheetList(cueSheet, androidUseLowLatencyVoicePool: false, path);
        m_cueSheet?.playVoice(cue);
        m_balloon.Active = true;
        m_labelText.Text = words;
        m_labelText.Object.GetOrAdd<LetterByLetter>().Play();
        m_speechEndTime = Time.Now + MinSpeechDuration + words.Length * DurationPerLetter;
    }

    public void StopVoice()
    {
        m_cueSheet?.stop();
        m_balloon.Active = false;
    }

    protected override void Tick(float step)
    {
        base.Tick(step);
        if (m_balloon.Active && Time.Now > m_speechEndTime) m_balloon.Active = false;
    }
}

/// <summary>
/// The button for the event's play, with a note. While a show is open, the button leads straight to the show and the
/// note counts the time that is left.
/// </summary>
public class EventTopCtrlEvActing : AutoHierarchy
{
    [Authored] EventTopButtonEvActing m_btnEvActing = null!;
    [Authored] EventTopLabelEvActing m_popInfo = null!;
    string m_pointsName = "";

    public void Init(MEventObject row)
    {
        int program = row.program_id ?? 0;
        m_btnEvActing.Init(program);
        m_pointsName = EventTopCtrlNextReward.NameOfPoints(row);
        var openShow = FindOpenShow(program);
        if (openShow == null)
        {
            LeadToPlay();
            return;
        }
        var (performanceId, limitDate) = openShow.Value;
        DateTime showEnd = SysRequest.StringToDate(limitDate), eventEnd = SysRequest.StringToDate(row.event_ed_date!);
        m_btnEvActing.SetMoveToDigest(performanceId);
        DateTime firstEnd = eventEnd < showEnd ? eventEnd : showEnd;
        m_popInfo.SetLabelDigest(firstEnd, LeadToPlay);
    }

    /// <summary>The show that is open, and until when; null when there is none.</summary>
    protected virtual (int Id, string Limit)? FindOpenShow(int program) =>
        SysUser.GetEventProgramObject(program) is { performance_limited_date: { } limit } show
            ? (show.performance_id, limit)
            : null;

    void LeadToPlay()
    {
        m_popInfo.SetLabelActing(m_pointsName);
        m_btnEvActing.SetMoveToActing();
    }
}

public sealed class EventTopCtrlEvPoint : AutoHierarchy
{
    [Authored] EventTopLabelEvPoint m_labelNum = null!;

    public void Init(int event_id) => m_labelNum.Init(event_id);
}

/// <summary>The button that leads to the event's own story. Unread episodes are marked.</summary>
public sealed class EventTopCtrlEvStory : AutoHierarchy
{
    [Authored] EventTopButtonEvStory m_btnEvStory = null!;
    [Authored] EventTopLabelEvStory m_popInfo = null!;
    [Authored] SceneObject m_new = null!;

    public void Init(MEventObject row)
    {
        int story = row.event_story_id ?? 0;
        m_popInfo.Init(row, story);
        m_new.Active = SysUser.Instance.u_story_event_episode?.Any(episode => episode.event_story_id == story
            && episode.read_flag == 0) == true;
        m_btnEvStory.Init(story);
    }
}

/// <summary>Shows the next reward and how many points are missing. A press tells more.</summary>
public class EventTopCtrlNextReward : AutoHierarchy
{
    [Authored] EventTopButtonNextReward m_btnConfirm = null!;
    [Authored] Picture m_icon = null!;
    [Authored] SceneObject m_done = null!;
    [Authored] Label m_labelTitle = null!, m_labelName = null!;
    [Authored] EventTopLabelNextRewardPoint m_labelNum = null!;
    [Authored] Sprite m_gauge = null!;

    public virtual void Init(MEventObject row) =>
        Show(row, RewardsOf(row), SysUser.GetEventPoint(row.event_id), Ev_NextReward.Text());

    protected static List<MEventPointRewardObject> RewardsOf(MEventObject row) =>
        SysMaster.GetEventPointRewardObjectList(row.event_id) ?? [];

    protected void Show(MEventObject row, List<MEventPointRewardObject> rewardRows, long points, string title)
    {
        var nextRow = rewardRows.Find(one => one.min_event_point > points && !HasReward(row, one));
        var reward = SysUser.GetActualReward(nextRow?.reward?.item_event_info?.FirstOrDefault(), row);
        m_icon.Object.Active = m_gauge.Object.Parent!.Active = reward != null;
        m_done.Active = reward == null;
        m_labelTitle.Text = title;
        if (reward == null)
        {
            m_labelName.Text = Ev_AllRewards.Text();
            m_labelNum.SetLabel(GetDoneText(row));
            SetDoneButton(m_btnConfirm, row, rewardRows.Count == 0 ? 0 : rewardRows[^1].min_event_point);
            return;
        }
        long missingPoints = nextRow!.min_event_point - points;
        long previousPoints = rewardRows.TakeWhile(one => one != nextRow).LastOrDefault()?.min_event_point ?? 0;
        m_icon.Texture = AppResourceManager.Load<Texture>(
            SysPath.GetIcon(reward.type, reward.option_id), AppSceneEventTop.TagName);
        string countText = SysString.GetRewardNum(reward.type, reward.num, reward.option_id);
        m_labelName.Text = SysString.GetRewardItem(reward.type, reward.option_id, SysString.CardNameType.CharaNameOnly,
            SysString.TitleNameType.OneLine) + (countText is "" or "1" ? "" : $" {SysString.FormatCount(reward.num)}");
        m_labelNum.Init(missingPoints, NameOfPoints(row, missingPoints));
        long pointsBetweenRewards = Math.Max(1, nextRow.min_event_point - previousPoints);
        m_gauge.Filled = Math.Clamp((float)(points - previousPoints) / pointsBetweenRewards, 0, 1);
        m_btnConfirm.SetShowNextReward(row, missingPoints, reward);
    }

    /// <summary>Whether the player already has the reward from an earlier run of the event.</summary>
    protected virtual bool HasReward(MEventObject row, MEventPointRewardObject reward) => false;

    /// <summary>The text when all rewards have been reached: from then on the last ones repeat.</summary>
    protected virtual string GetDoneText(MEventObject row) =>
        row.loop_interval_point is > 0 and var loop ? Ev_Loop.Text($"{loop:#,0} {NameOfPoints(row)}") : "";

    /// <param name="pointsForLastReward">The points for the last reward that the player can get only once.</param>
    protected virtual void SetDoneButton(EventTopButtonNextReward button, MEventObject row, int pointsForLastReward) =>
        button.SetShowAllRewardGot(row, pointsForLastReward);

    /// <summary>The name of the event's points, such as "scoops".</summary>
    public static string NameOfPoints(MEventObject row, long count = 0) =>
        SysString.GetEventPointName(row.event_point_name_id, count);
}

/// <summary>Shows some objects while an event runs, and others after its end.</summary>
public class EventTopCtrlOpenOrClose : Component
{
    [Authored] public SceneObject[] m_openObjList = [], m_closeObjList = [];

    public void Init(bool isOpen) => Show(isOpen ? m_openObjList : m_closeObjList, m_openObjList, m_closeObjList);

    /// <summary>Hides the objects of all lists, then shows the given ones. An object may be in several lists.</summary>
    protected static void Show(SceneObject[] visibleObjects, params SceneObject[][] allLists)
    {
        foreach (var list in allLists) foreach (var item in list) item.Active = false;
        foreach (var item in visibleObjects) item.Active = true;
    }
}

/// <summary>
/// Shows some objects while an encore runs, others when the player has finished the encore, and others after its end.
/// </summary>
public sealed class EventTopCtrlOpenOrCloseOrClear : EventTopCtrlOpenOrClose
{
    [Authored] public SceneObject[] m_clearObjList = [];

    public void Init(bool isOpen, bool isCleared)
    {
        var objectsWhileOpen = isCleared ? m_clearObjList : m_openObjList;
        Show(isOpen ? objectsWhileOpen : m_closeObjList, m_openObjList, m_closeObjList, m_clearObjList);
    }
}

public sealed class EventTopCtrlRankingLabel : AutoHierarchy
{
    [Authored] EventTopLabelRankingNum m_labelNum = null!;
    [Authored] EventTopLabelRankingTitle m_labelTitle = null!;
    [Authored] Label m_labelAway = null!;

    public SceneObject NumberObject => m_labelNum.Object;

    public void Init(MEventObject row, bool isOpen)
    {
        m_labelNum.Init();
        m_labelTitle.Init(isOpen);
        var answer = ApiCommManager.Instance!.DataStoreReader.MypageEventmypage?.body;
        m_labelAway.Text = isOpen
            ? GetMissingPointsText(row, answer?.self_ranking ?? 0, SysUser.GetEventPoint(row.event_id),
                answer?.ranking_border_info ?? [], addsPointName: false)
            : "";
    }

    /// <summary>How many points are missing to the next place with a better reward.</summary>
    /// <param name="addsPointName">Whether to add the name of the points.</param>
    public static string GetMissingPointsText(MEventObject row, uint ownPlace, long points,
        RankingBorderInfoObject[] rankingBorders, bool addsPointName = true)
    {
        var betterReward = (SysMaster.GetEventRankingRewardObjectList(row.event_id) ?? [])
            .FindLast(reward => ownPlace == 0 || reward.max_event_ranking < ownPlace);
        if (betterReward == null) return Ev_First.Text();
        int rewardId = betterReward.event_ranking_reward_id;
        var rankingBorder = Array.Find(rankingBorders, reward => reward.event_ranking_reward_id == rewardId);
        long borderPoints = rankingBorder?.event_point ?? 0;
        long missingPoints = Math.Max(1, borderPoints + 1 - points);
        string pointName = addsPointName ? EventTopCtrlNextReward.NameOfPoints(row, missingPoints) : "";
        return Ev_PlaceAway.Text(betterReward.max_event_ranking, $"{missingPoints:#,0} {pointName}".TrimEnd());
    }
}
