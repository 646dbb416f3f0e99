namespace Quorel.Features.Story.Select;

// The records of all stories and their episodes. An episode is open when the server has given the player a row for it.
public sealed partial class AppSceneStory
{
    /// <summary>
    /// The first section whose episodes are opened by story experience. Before it, the player's rank opens them.
    /// </summary>
    public const int FirstSectionOpenedByExperience = 2;

    public sealed record TeamInfo(int teamType)
    {
        public string teamName = "";
        public readonly List<int> charaList = [];
    }

    public sealed record StoryActInfo(int actId, int sectionid);

    /// <param name="storyOpenRank">The rank that opens the episode. From <see cref="FirstSectionOpenedByExperience"/>
    /// on it is <see cref="TotalExperienceToOpen"/>.</param>
    public sealed record MainStoryInfo(int sectionId, int actId, int episodeId, int episodeNameId, long storyOpenRank)
    {
        public long TotalExperienceToOpen => storyOpenRank;

        /// <summary>
        /// The story experience that opens the episode, counted from the previous episode, and how much of that the
        /// player has.
        /// </summary>
        public long storyOpenExp, storyExp;
        public bool openFlag, readFlag, hideFlag;
    }

    public sealed record BackStageEpisodeInfo(int charaId, int backstageId, int backstageEpisodeId,
        int backstageEpisodeNameId, int cardId, int openIntimacy, DateTime opDate)
    {
        public bool openFlag, readFlag, hideFlag;
    }

    /// <summary>An episode that a lesson tells. The server doesn't keep whether it was read.</summary>
    public sealed record LessonEpisodeInfo(int charaId, int programId, int lessonId, int lessonEpisodeId,
        int lessonEpisodeNameId, string opDate)
    {
        public bool openFlag, hideFlag;
    }

    /// <param name="bookmarkOpenFlag">Whether bookmarks open the event's episodes.</param>
    /// <param name="eventNameId">The name of the event; null when the event is over.</param>
    public sealed record EventStorInfo(int eventStoryId, int eventStoryNameId, bool bookmarkOpenFlag, string opDate,
        bool eventEndFlag, int? eventNameId);

    public sealed record EventStoryEpisodeInfo(int eventId, int eventepisodeId, int eventepisodeNameId,
        int bookmarkItemId, int bookmarkConsumeNum)
    {
        public bool openFlag, readFlag, hideFlag;
    }

    // The troupes, acts, episodes and events of the list of stories, each by the number of its troupe, act, actor or
    // event, in the order of the master tables.
    public OrderedDictionary<int, TeamInfo> teamInfo { get; } = [];
    public OrderedDictionary<int, StoryActInfo> mStoryActIdList { get; } = [];
    public OrderedDictionary<int, List<MainStoryInfo>> mMainStoryInfo { get; } = [];
    public OrderedDictionary<int, List<BackStageEpisodeInfo>> mBackStageEpisodeInfo { get; } = [];
    public OrderedDictionary<int, List<LessonEpisodeInfo>> mLessonEpisodeInfo { get; } = [];
    public OrderedDictionary<int, EventStorInfo> mEventStorInfoList { get; } = [];
    public OrderedDictionary<int, List<EventStoryEpisodeInfo>> mEventStoryEpisodeInfo { get; } = [];

    /// <summary>The numbers of the acts that the player can enter.</summary>
    public List<int> UserMainStoryActIdList { get; } = [];

    static MasterObject Master => SysMaster.Instance;
    static UserObject User => SysUser.Instance;

    static List<T> GetOrAddList<T>(OrderedDictionary<int, List<T>> lists, int key)
    {
        if (!lists.TryGetValue(key, out var list)) lists[key] = list = [];
        return list;
    }

    void CollectTeams()
    {
        foreach (var person in Master.m_chara ?? [])
        {
            if (!teamInfo.TryGetValue(person.team_type, out var team))
                teamInfo[person.team_type] = team = new(person.team_type);
            team.charaList.Add(person.chara_id);
        }
    }

    void CollectMainStory()
    {
        var readFlags = new Dictionary<(int Act, int Episode), bool>();
        foreach (var row in User.u_story_episode ?? [])
        {
            readFlags[(row.act_id, row.episode_id)] = row.read_flag == 1;
            if (!UserMainStoryActIdList.Contains(row.act_id)) UserMainStoryActIdList.Add(row.act_id);
        }
        foreach (var act in Master.m_story_act ?? [])
            mStoryActIdList.TryAdd(act.act_id, new(act.act_id, act.section_id));
        long experience = User.u_status?.story_exp ?? 0;
        MainStoryInfo? previousEpisode = null;
        foreach (var row in Master.m_story_episode ?? [])
        {
            int section = mStoryActIdList.TryGetValue(row.act_id, out var act) ? act.sectionid : 1;
            var episode = new MainStoryInfo(section, row.act_id,
                row.episode_id, row.episode_name_id, row.story_open_value);
            episode.openFlag = readFlags.TryGetValue((row.act_id, row.episode_id), out episode.readFlag);
            if (!episode.openFlag && section >= FirstSectionOpenedByExperience)
            {
                bool isFirstThatNeedsExperience =
                    previousEpisode is not { sectionId: >= FirstSectionOpenedByExperience };
                long previousExperience = isFirstThatNeedsExperience ? 0 : previousEpisode!.TotalExperienceToOpen;
                episode.storyOpenExp = episode.TotalExperienceToOpen - previousExperience;
                episode.storyExp = experience - previousExperience;
            }
            GetOrAddList(mMainStoryInfo, row.act_id).Add(previousEpisode = episode);
        }
        // A player who has come to the end of an act sees the next one, even when its first episode isn't open.
        for (int i = 1; i < mMainStoryInfo.Count; i++)
        {
            bool isLastEpisodeOpen = mMainStoryInfo.GetAt(i - 1).Value[^1].openFlag;
            int act = mMainStoryInfo.GetAt(i).Key;
            if (isLastEpisodeOpen && !UserMainStoryActIdList.Contains(act)) UserMainStoryActIdList.Add(act);
        }
    }

    void CollectBackstage()
    {
        var readFlags = new Dictionary<(int Story, int Episode), bool>();
        foreach (var row in User.u_story_backstage_episode ?? [])
            readFlags[(row.backstage_id, row.backstage_episode_id)] = row.read_flag == 1;
        var episodes = (Master.m_story_backstage_episode ?? []).ToLookup(static row => row.backstage_id);
        int? readStoryCharaId = null;
        foreach (var story in Master.m_story_backstage ?? [])
            foreach (var row in episodes[story.backstage_id])
            {
                var episode = new BackStageEpisodeInfo(story.chara_id, story.backstage_id, row.backstage_episode_id,
                    row.backstage_episode_name_id, row.card_id, row.backstage_open_intimacy, DateOf(story.op_date));
                episode.openFlag = readFlags.TryGetValue(
                    (row.backstage_id, row.backstage_episode_id), out episode.readFlag);
                GetOrAddList(mBackStageEpisodeInfo, story.chara_id).Add(episode);
                if (story.backstage_id == WantedListId) readStoryCharaId = story.chara_id;
            }
        // After reading, WantedListId is the number of the story, but the list needs the story's actor.
        if (WantedPage == StoryPageType.Back02) WantedListId = readStoryCharaId ?? WantedListId;
    }

    void CollectMiniStories()
    {
        var openEpisodes = (User.u_story_program_lesson_episode ?? [])
            .Select(static row => (row.program_id, row.lesson_id, row.lesson_episode_id)).ToHashSet();
        bool mustFindActorOfStory = WantedPage == StoryPageType.Mini02;
        foreach (var row in Master.m_story_program_lesson_episode ?? [])
        {
            bool isOpen = openEpisodes.Contains((row.program_id, row.lesson_id, row.lesson_episode_id));
            // A locked episode can't be opened any more when its event is over.
            if (!isOpen && Departures.ActingUtil.IsOver(row.program_id)) continue;
            GetOrAddList(mLessonEpisodeInfo, row.chara_id)
                .Add(new(row.chara_id, row.program_id, row.lesson_id,
                    row.lesson_episode_id, row.lesson_episode_name_id, row.op_date ?? "")
                { openFlag = isOpen });
            if (!mustFindActorOfStory) continue;
            bool isReadStory = (row.program_id, row.lesson_id) == (storyProgramId, WantedListId);
            bool isOfChosenActor = GlobalStoryCharaId == 0 || row.chara_id == GlobalStoryCharaId;
            if (!isReadStory || !isOfChosenActor) continue;
            WantedListId = row.chara_id;
            mustFindActorOfStory = false;
        }
    }

    /// <summary>Collects the stories of events. Called again when the player has opened an episode.</summary>
    public void UpdateStoryList()
    {
        mEventStorInfoList.Clear();
        mEventStoryEpisodeInfo.Clear();
        var readFlags = new Dictionary<(int Story, int Episode), bool>();
        foreach (var row in User.u_story_event_episode ?? [])
            readFlags[(row.event_story_id, row.event_story_episode_id)] = row.read_flag == 1;
        foreach (var story in Master.m_story_event ?? [])
        {
            var runningEvent = (Master.m_event ?? [])
                .LastOrDefault(one => one.event_story_id == story.event_story_id && !SysMaster.HasEnded(one));
            mEventStorInfoList[story.event_story_id] = new(story.event_story_id, story.event_story_name_id,
                story.bookmark_open_flag == 1, story.op_date ?? "", runningEvent == null, runningEvent?.event_name_id);
            mEventStoryEpisodeInfo[story.event_story_id] = [];
        }
        foreach (var row in Master.m_story_event_episode ?? [])
        {
            var episode = new EventStoryEpisodeInfo(row.event_story_id, row.event_story_episode_id,
                row.event_story_episode_name_id, row.bookmark_item_id, row.bookmark_consume_num);
            episode.openFlag = readFlags.TryGetValue(
                (row.event_story_id, row.event_story_episode_id), out episode.readFlag);
            GetOrAddList(mEventStoryEpisodeInfo, row.event_story_id).Add(episode);
        }
    }

    /// <returns>The earliest possible date when the text is missing.</returns>
    public static DateTime DateOf(string? date) => string.IsNullOrEmpty(date) ? default : SysRequest.StringToDate(date);
}
