/*
 * Joins the master tables of stories with the player's own rows and returns them as entries for
 * the lists. Act, Backstage, Mini, Event and Cross each build the episodes of one kind, and Acts
 * and Events wrap them into volumes. The player's row usually decides whether an entry is open and
 * read, and tables that are null count as empty. Nothing is cached: each call reads the current
 * tables and builds new arrays, so callers may change what they get.
 */
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using TesselLib;
using static Quorel.Text.FixedStringAppCategory.ID;
using Words = Quorel.Text.FixedStringAppStringStory.ID;

namespace Quorel.Features.Story;

/// <summary>All stories there are. One is open when the server has given the player its row; nothing is opened here.</summary>
public static class StoryShelf
{
    /// <summary>From this section on story experience opens the episodes, and before it the rank.</summary>
    const int ExperienceSection = 2;

    /// <summary>The chorus of each troupe follows behind the troupes themselves.</summary>
    const int FirstChorus = (int)Sys.TeamType.Others;

    /// <summary>
    /// Team numbers beyond the four troupes. The first also serves as the picture of the cross
    /// stories.
    /// </summary>
    public static readonly int[] Choruses = [5, 6, 7, 8, 9];

    static MasterObject Master => SysMaster.Instance;
    static UserObject User => SysUser.Instance;

    /// <summary>
    /// Ids are padded to three digits: act 7 gives StoryPanel01_007.png. On the remaining pages the
    /// id is taken as a person's.
    /// </summary>
    public static string PictureOf(StoryPage page, int id) => page switch
    {
        StoryPage.Acts or StoryPage.Act => $"Img/StoryPanel01/StoryPanel01_{id:000}.png",
        StoryPage.Events or StoryPage.Event => $"Img/StoryPanel03/StoryPanel03_{id:000}.png",
        _ => PictureOf(id, false),
    };

    /// <param name="chorus">The id is a troupe's and not a person's.</param>
    public static string PictureOf(int id, bool chorus) => chorus ? $"Img/StoryPanel02/StoryPanel02_Class_{id:000}.png" : $"Img/StoryPanel02/StoryPanel02_{id:000}.png";

    /// <summary>The people of a troupe.</summary>
    public static int[] Troupe(int team) => [.. (Master.m_chara ?? []).Where(one => one.team_type == team).Select(static one => one.chara_id)];

    public static StoryVolume[] Acts()
    {
        var own = User.u_story_episode ?? [];
        // Carries a result from one act to the next, so the acts must be run through once and in
        // table order, as the spread below does.
        bool before = false;
        return [.. (Master.m_story_act ?? []).Select(act =>
        {
            var episodes = Act(act.act_id);
            // Whoever has read an act to its end sees the next one, even when its first episode isn't open.
            bool open = before || own.Any(row => row.act_id == act.act_id);
            // What counts is that the last episode is open, not that it was read. If act 1 ends
            // with an open episode, act 2 opens without a row of its own; an act without episodes
            // passes on false.
            before = episodes is [.., { Open: true }];
            return new StoryVolume(StoryPage.Acts, act.act_id, NameOf(act.act_id), open, episodes);
        })];
    }

    /// <summary>
    /// The act's name is the first line of the name of its first episode. Lines pads the result, so
    /// the index holds even when no text is found.
    /// </summary>
    public static string NameOf(int act) => Lines(Named(D_StoryMain, (Master.m_story_episode ?? []).FirstOrDefault(row => row.act_id == act)?.episode_name_id ?? 0), 1)[0];

    public static StoryEntry[] Act(int act)
    {
        var all = Master.m_story_episode ?? [];
        var own = User.u_story_episode ?? [];
        int section = SectionOf(act);
        // Numbers the rows before filtering, because the row ahead of an act's first episode
        // belongs to another act and is needed below.
        return [.. all.Select(static (row, index) => (row, index)).Where(one => one.row.act_id == act).Select(one =>
        {
            var row = one.row;
            // No row means that the episode is locked.
            var had = own.FirstOrDefault(mine => (mine.act_id, mine.episode_id) == (act, row.episode_id));
            // Three lines: the act's name, which NameOf reads, then the number and the title.
            string[] name = Lines(Named(D_StoryMain, row.episode_name_id), 3);
            // The open values add up along the table, so the previous one is where this episode's
            // bar begins. With 300 before, 500 here and 420 earned, the entry gets (120, 200). A
            // previous row from before the experience section holds no such value, so the start is
            // then 0.
            long start = one.index > 0 && all[one.index - 1] is var last && SectionOf(last.act_id) >= ExperienceSection ? last.story_open_value : 0;
            return new StoryEntry(StoryType.Main, act, row.episode_id)
            {
                Number = name[1], Title = name[2], Open = had != null, Read = had?.read_flag == 1,
                Experience = had != null || section < ExperienceSection ? default : ((User.u_status?.story_exp ?? 0) - start, row.story_open_value - start),
                Needs = Master.m_story_open?.FirstOrDefault(open => open.act_id == act)?.story_open_rank ?? (int)row.story_open_value,
            };
        })];
    }

    public static StoryEntry[] Backstage(int person)
    {
        var own = User.u_story_backstage_episode ?? [];
        // Goes from the person's stories to the episodes of each. The date comes from the story,
        // so its episodes share it, while the card and the needed intimacy come from the episode.
        return [.. from story in Master.m_story_backstage ?? [] where story.chara_id == person
            from row in Master.m_story_backstage_episode ?? [] where row.backstage_id == story.backstage_id
            let had = own.FirstOrDefault(mine => (mine.backstage_id, mine.backstage_episode_id) == (row.backstage_id, row.backstage_episode_id))
            select new StoryEntry(StoryType.Backstage, row.backstage_id, row.backstage_episode_id)
            {
                Number = NameOfCard(row.card_id), Title = SysString.GetD_StoryBack(row.backstage_episode_name_id) ?? "", Open = had != null, Read = had?.read_flag == 1,
                Cards = [row.card_id], Person = person, Date = DateOf(story.op_date), Needs = row.backstage_open_intimacy,
            }];
    }

    public static StoryEntry[] Mini(int person)
    {
        var own = User.u_story_program_lesson_episode ?? [];
        // Only Open is taken from the player's row and Read is left unset, which is why the list
        // counts open mini stories instead of read ones. Lesson ids are compared together with
        // program and episode.
        return [.. (Master.m_story_program_lesson_episode ?? []).Where(row => row.chara_id == person).Select(row => new StoryEntry(StoryType.Mini, row.lesson_id, row.lesson_episode_id, row.program_id)
        {
            Number = Text(Words.St_Ministory01, SysString.GetD_Program(SysMaster.GetProgramObject(row.program_id)?.program_name_id ?? 0)),
            Title = SysString.GetD_StoryMini(row.lesson_episode_name_id) ?? "", Person = person, Date = DateOf(row.op_date),
            Open = own.Any(mine => (mine.program_id, mine.lesson_id, mine.lesson_episode_id) == (row.program_id, row.lesson_id, row.lesson_episode_id)),
        })];
    }

    /// <summary>The newest first.</summary>
    public static StoryVolume[] Events() => [.. (Master.m_story_event ?? []).OrderByDescending(static row => row.event_story_id).Select(static row =>
        new StoryVolume(StoryPage.Events, row.event_story_id, SysString.GetD_Event(row.event_story_name_id) ?? "", true, Event(row.event_story_id)))];

    public static StoryEntry[] Event(int story)
    {
        var own = User.u_story_event_episode ?? [];
        // Looked up once, as the date belongs to the event and is the same for its episodes. An
        // unknown event gives the default date.
        var date = DateOf((Master.m_story_event ?? []).FirstOrDefault(row => row.event_story_id == story)?.op_date);
        return [.. (Master.m_story_event_episode ?? []).Where(row => row.event_story_id == story).Select(row =>
        {
            var had = own.FirstOrDefault(mine => (mine.event_story_id, mine.event_story_episode_id) == (story, row.event_story_episode_id));
            // The first line is the number and the second the title; a missing line becomes empty.
            string[] name = Lines(SysString.GetD_StoryEvent(row.event_story_episode_name_id), 2);
            return new StoryEntry(StoryType.Event, story, row.event_story_episode_id)
                { Number = name[0], Title = name[1], Open = had != null, Read = had?.read_flag == 1, Date = date, Needs = row.bookmark_consume_num };
        })];
    }

    /// <summary>Stories of two cards, and those of the camps.</summary>
    public static StoryEntry[] Cross()
    {
        // Camps are listed ahead of the stories of two cards. Both use 0 as story id, so they are
        // told apart by type and episode id.
        var (cross, camp) = (User.u_story_cross_backstage ?? [], User.u_story_camp_backstage ?? []);
        return
        [
            .. (Master.m_story_camp_backstage ?? []).Select(row =>
            {
                // The row alone opens a camp story. Its sample is offered only as long as there is
                // no such row.
                var had = camp.FirstOrDefault(mine => mine.camp_backstage_id == row.camp_backstage_id);
                return new StoryEntry(StoryType.Camp, 0, row.camp_backstage_id)
                {
                    Number = FirstNameOn(row.card_id), Title = Named(D_StoryCross, row.camp_backstage_name_id), Open = had != null, Read = had?.read_flag == 1,
                    Sample = row.sample_flag == 1 && had == null, Cards = [row.card_id], Date = DateOf(row.op_date),
                };
            }),
            .. (Master.m_story_cross_backstage ?? []).Select(row =>
            {
                // Here the row isn't enough: at least one of its two card flags must be 1 for the
                // story to be open.
                var had = cross.FirstOrDefault(mine => mine.cross_backstage_id == row.cross_backstage_id);
                return new StoryEntry(StoryType.Cross, 0, row.cross_backstage_id)
                {
                    Number = Text(Words.St_Crossstory01, FirstNameOn(row.cross_card_id1), FirstNameOn(row.cross_card_id2)), Title = Named(D_StoryCross, row.cross_backstage_name_id),
                    Open = had is { cross_card1_get_flag: 1 } or { cross_card2_get_flag: 1 }, Read = had?.read_flag == 1, Cards = [row.cross_card_id1, row.cross_card_id2], Date = DateOf(row.op_date),
                };
            }),
        ];
    }

    public static string NameOfCard(int card) => SysMaster.GetCardObject(card) is { } one ? $"{SysString.GetRarityName(one.rarity)} {SysString.GetD_CardName(one.card_name_id)}" : "";
    /// <summary>
    /// An act without a master row counts as section 1, and so as one that opens by rank.
    /// </summary>
    public static int SectionOf(int act) => SysMaster.GetStoryActObject(act)?.section_id ?? 1;

    /// <returns>None for a story that isn't of an event.</returns>
    public static MEventObject? RunningEvent(int story) => (Master.m_event ?? []).FirstOrDefault(one => one.event_ed_flag == 0 && one.event_story_id == story);

    public static string Named(FixedStringAppCategory.ID category, int name) => FixedStringManager.Instance!.GetString(category, name) ?? "";
    public static string Text(Words text, params object?[] parts) => string.Format(SysString.GetStory(text) ?? "", parts);
    /// <summary>
    /// Returns exactly count lines, so callers can index without checking: "A\nB" with 3 gives A, B
    /// and an empty one, and with 1 only A.
    /// </summary>
    public static string[] Lines(string? text, int count) => [.. (text ?? "").Split('\n').Concat(Enumerable.Repeat("", count)).Take(count)];

    static string FirstNameOn(int card) => SysString.GetCharaFirstName(SysMaster.GetCardObject(card)?.chara_id ?? 0);
    /// <summary>
    /// A missing date becomes the earliest there is, so such stories sort to the front when the
    /// oldest come first.
    /// </summary>
    static DateTime DateOf(string? date) => string.IsNullOrEmpty(date) ? default : SysRequest.StringToDate(date);
}
