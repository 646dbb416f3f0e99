namespace Quorel.Features.Event.Top;

public sealed class EventTopPetitButtonMainStory : CommonButton
{
    public void SetMoveToStoryMainStory(int act, int episode) =>
        SetDelegate(_ => AppSceneEventTop.Leave(ScreenType.Story_Main_Story,
            ("storyId", act), ("storyEpisodeId", episode)));
    public void SetMoveToStoryMainTop() => SetDelegate(static _ => AppSceneEventTop.Leave(ScreenType.Story_Main_Top));
}

/// <summary>
/// The column of the page of a small event. Leads to the main story and to the board with all plays, since every lesson
/// counts.
/// </summary>
public sealed class EventTopPetitCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopPetitCtrlMainStory m_ctrlMainStory = null!;
    [Authored] EventTopPetitButtonActing m_btnActing = null!;

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_btnActing.Init();
    }

    public override void Show(bool isOpen)
    {
        base.Show(isOpen);
        if (isOpen) m_ctrlMainStory.Init();
    }
}

/// <summary>The button that leads to the next episode of the main story.</summary>
public sealed class EventTopPetitCtrlMainStory : AutoHierarchy
{
    [Authored] EventTopPetitButtonMainStory m_btnMainStory = null!;
    [Authored] Label m_popInfo = null!;

    public void Init()
    {
        if (NextEpisode() is not var (act, episode, isOpen))
        {
            m_popInfo.Text = "";
            m_btnMainStory.SetMoveToStoryMainTop();
            return;
        }
        m_popInfo.Text = (isOpen ? Ev_MainStoryNew : Ev_MainStoryLater).Text();
        m_btnMainStory.SetMoveToStoryMainStory(act, episode);
    }

    /// <summary>
    /// The first unread episode that the player has, otherwise the first that the player doesn't have; null when there
    /// is neither.
    /// </summary>
    static (int Act, int Episode, bool IsOpen)? NextEpisode()
    {
        var ownEpisodes = SysUser.Instance.u_story_episode ?? [];
        if (ownEpisodes.FirstOrDefault(static row => row.read_flag == 0) is { } unread)
            return (unread.act_id, unread.episode_id, true);
        var ownEpisodeIds = ownEpisodes.Select(static row => (row.act_id, row.episode_id)).ToHashSet();
        return (SysMaster.Instance.m_story_episode ?? [])
            .FirstOrDefault(row => !ownEpisodeIds.Contains((row.act_id, row.episode_id))) is { } nextEpisode
            ? (nextEpisode.act_id, nextEpisode.episode_id, false)
            : null;
    }
}

/// <summary>
/// The page of a small event, which runs beside the others. Every lesson counts, a character has a wish, and the main
/// story goes on.
/// </summary>
public sealed class EventTopPetitMain : EventTopMainBase
{
    [Authored] EventTopPetitCtrlChr m_ctrlChr = null!;
    [Authored] EventTopPetitCtrlBanner m_ctrlBanner = null!;

    protected override string?[] GetTitle(bool isOpen)
    {
        string? name = SysString.GetD_Event(m_mEvent.event_name_id);
        return isOpen
            ? [Ev_Title07.Text(), Ev_Title01_FlowText01.Text(name),
                Ev_Title07_FlowText02.Text(), Ev_Title07_FlowText03.Text()]
            : [Ev_Title07.Text(), Ev_Title03_FlowText01.Text(name), Ev_Text08.Text()];
    }

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_ctrlBanner.Init(IsEventRunning ? SysMaster.Instance.m_event_banner?.LastOrDefault() : null);
    }

    /// <param name="character">The character who waits on the stairs with a wish; null when there is none.</param>
    public void ShowCharacter(EventTopPetitCharaData? character)
    {
        m_ctrlChr.SetActive(character != null);
        if (character != null) m_ctrlChr.Init(character);
    }
}

/// <summary>A banner that is shown while there is something to announce.</summary>
public sealed class EventTopPetitCtrlBanner : AutoHierarchy
{
    [Authored] EventTopPetitBanner m_banner = null!;
    [Authored] EventTopPetitButtonBanner m_btnBanner = null!;

    public void Init(MEventBannerObject? mBanner)
    {
        SetActive(mBanner != null);
        if (mBanner == null) return;
        m_banner.Init(mBanner.banner_url ?? "");
        m_btnBanner.Init(m_banner, mBanner);
    }
}

/// <summary>The character whom the player meets on the stairs.</summary>
public sealed class EventTopPetitCtrlChr : EventTopCtrlChara
{
    [Authored] EventTopPetitButtonChrVoice m_btnVoice = null!;

    public void Init(EventTopPetitCharaData charaData)
    {
        ShowCharacter(charaData.cardId);
        m_btnVoice.Init(charaData.voiceDataList, this);
    }
}

public sealed class EventTopPetitButtonActing : CommonButton
{
    public void Init() => SetDelegate(static _ => AppSceneEventTop.Leave(ScreenType.Acting_Main));
}

public sealed class EventTopPetitButtonBanner : CommonButton
{
    public void Init(EventTopPetitBanner banner, MEventBannerObject mBanner) =>
        SetDelegate(_ => banner.TapBannerSceneNext((BannerDownloadBase.TransitionType)mBanner.transition_type,
            mBanner.transition_link, mBanner.url ?? "", AppSceneEventTop.Instance!.OnEndScene, subBannerEventId: 0,
            infoViewAction: null, AppSceneEventTop.TagName));
}

/// <summary>
/// Makes the character say the next line with each tap, which interrupts the line before. After the last line comes the
/// first.
/// </summary>
public sealed class EventTopPetitButtonChrVoice : CommonButton
{
    int m_nextVoiceNum;

    public void Init(List<VoiceData> voiceDataList, EventTopCtrlChara speaker)
    {
        SetActive(voiceDataList.Count > 0);
        SetDelegate(_ =>
        {
            var voice = voiceDataList[m_nextVoiceNum];
            m_nextVoiceNum = (m_nextVoiceNum + 1) % voiceDataList.Count;
            speaker.Say(voice.CueSheet, $"{voice.Type}/{voice.CueSheet}", voice.CueName.ToString(), voice.Serif);
        });
    }
}

/// <summary>A button about the next reward of a small event, which counts experience.</summary>
public sealed class EventTopPetitButtonNextReward : EventTopButtonNextReward
{
    protected override void showNextReward(MEventObject row, long points, ItemEventInfoObject item) =>
        Dialogs.InNextRewardDialogPetit(points, item);
    protected override void showAllRewardGot(MEventObject row, int pointsForLastReward, int pointsPerFurtherReward) =>
        Dialogs.InAllRewardGotDialogPetit(pointsForLastReward, pointsPerFurtherReward);
}

/// <summary>A button that opens the list of rewards for a small event, which has no ranking.</summary>
public sealed class EventTopPetitButtonRewardList : EventTopButtonRewardList
{
    protected override void showRewardList(EventTopDialogManager dialogs, int event_id) =>
        dialogs.InRewardListDialogWithoutRank(event_id, RewardTab.PointPetit);
}

/// <summary>The characters who have a wish in small events, and what they say; a data asset.</summary>
public sealed class EventTopPetitAsset
{
    public List<EventTopPetitEventSheet> charaDataLsit = [];
}

public sealed record EventTopPetitEventSheet(int eventId, List<EventTopPetitCharaData> eventTopPetitCharaDataList);

public sealed record EventTopPetitCharaData(string chrName, int cardId, List<VoiceData> voiceDataList);

/// <param name="Type">The folder of the voice's cue sheet.</param>
public sealed record VoiceData(string Type, string CueSheet, int CueName, string Serif);

/// <summary>The picture of the banner, which comes from the server.</summary>
public sealed class EventTopPetitBanner : BannerDownloadBase
{
    const string PathBannerBlank = "Img/Banner01/Banner01_00_000.png", BannerID = "eventBanner";

    [Authored] Picture m_texture = null!;

    public static void DownloadBlankBanner() => SysDownload.Download(PathBannerBlank, AppSceneEventTop.TagName);

    public void Init(string banner_url) =>
        Run(BannerResorceDownload(m_texture, indicator: null, BannerID,
            PathBannerBlank, banner_url, AppSceneEventTop.TagName));
}
