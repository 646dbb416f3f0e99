/*
 * Drives the story selection: a tab picks a page, and the page decides which of three lists is
 * filled. Choose shows volumes or troupes, ShowEpisodes goes one level down, and both pass through
 * Turn, which records the page and switches the widgets, before they fill a list. The lists of
 * volumes and episodes get only indexes into Volumes and Episodes, so these arrays must be set
 * before Tell runs. The sort arrow and the unread switch change a field and run Fill again, which
 * rebuilds the episodes from StoryShelf.
 */
using Quorel.Ui.List;
using Words = Quorel.Text.FixedStringAppStringStory.ID;

namespace Quorel.Features.Story;

/// <summary>
/// Five tabs, and below them one of three lists: pictures of acts and events, the troupes with their people, or episodes beside the picture that they
/// belong to.
/// </summary>
public sealed partial class StorySelectMain : Component
{
    /// <summary>
    /// The order is shared: s_titles and the counts in CountNew are read with the same index, so a
    /// change here must be made there too.
    /// </summary>
    static readonly StoryPage[] s_tabs = [StoryPage.Acts, StoryPage.Backstage, StoryPage.Cross, StoryPage.Mini, StoryPage.Events];
    /// <summary>
    /// Each is the first of four consecutive text ids, which Turn reads by adding 1 to 3.
    /// </summary>
    static readonly Words[] s_titles = [Words.St_Title01, Words.St_Title02, Words.St_Title07, Words.St_Title04, Words.St_Title05];
    const int MostNew = 99, TroupeCount = 4;

    [Authored] CommonTab m_tabs = null!;
    [Authored] SceneObject m_volumes = null!, m_troupes = null!, m_episodes = null!, m_sheet = null!, m_blank = null!;
    [Authored] Picture m_sheetPicture = null!;
    [Authored] Label m_sheetTitle = null!, m_sheetRead = null!, m_bookmarks = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonButton m_unread = null!, m_soFar = null!, m_summary = null!, m_year = null!;

    StoryPage m_page;
    /// <summary>
    /// Its meaning hangs on m_page: an act, an event or a person, or a troupe while m_chorus is
    /// set.
    /// </summary>
    int m_id;
    bool m_chorus, m_newestFirst, m_onlyUnread;
    (string Name, Func<StoryEntry, bool> Fits)[] m_choices = [];
    /// <summary>
    /// Both are indexes into m_choices. The second outlives a change of tab, so that the events
    /// come back with the filter they had.
    /// </summary>
    int m_filter, m_eventFilter;

    public static StorySelectMain Instance { get; private set; } = null!;

    /// <summary>What the numbers of the lists stand for.</summary>
    public StoryVolume[] Volumes { get; private set; } = [];
    public StoryEntry[] Episodes { get; private set; } = [];
    public bool IsMini => m_page == StoryPage.Mini;
    static AppSceneStory Screen => AppSceneStory.Instance!;
    /// <summary>
    /// A page without a tab of its own gives -1 from the search, which becomes the first tab.
    /// </summary>
    static int TabOf(StoryPage page) => Math.Max(Array.IndexOf(s_tabs, FirstOf(page)), 0);

    static StoryPage FirstOf(StoryPage page) => page switch
    {
        StoryPage.Act => StoryPage.Acts,
        StoryPage.BackstageOf => StoryPage.Backstage,
        StoryPage.Event => StoryPage.Events,
        StoryPage.MiniOf => StoryPage.Mini,
        StoryPage.Camp => StoryPage.Cross,
        _ => page,
    };

    protected override void Made()
    {
        Instance = this;
        for (int i = 0; i < s_tabs.Length; i++)
        {
            // A local of the loop body, so each handler keeps its own page.
            var page = s_tabs[i];
            m_tabs.SetDelegate(i, _ => Choose(page));
        }
        m_soFar.SetDelegate(_ => TellSoFar());
        m_summary.SetDelegate(_ => TellSummary());
        m_year.SetDelegate(_ => ChooseFilter());
        m_unread.SetDelegate(_ =>
        {
            // Another filter makes the old position meaningless, so the list starts again at the
            // top.
            m_onlyUnread = !m_onlyUnread;
            Fill(0);
        });
        m_sort.SetDelegateMain(ChooseFilter);
        m_sort.SetDelegateSub(arrow =>
        {
            m_newestFirst = arrow == CommonSortButtonSet.ArrowType.Up;
            Fill(0);
        });
        CountNew();
    }

    /// <summary>The page that the player comes for, and the episode that he comes back from.</summary>
    public void Open()
    {
        // For a backstage or mini story the screen knows the story's id, but the episode list goes
        // by person. The switch below therefore looks up the person, and gets 0 when no row
        // matches.
        var (page, id, chorus) = (Screen.Page, Screen.Story, false);
        switch (page)
        {
            case StoryPage.BackstageOf:
                id = (SysMaster.Instance.m_story_backstage ?? []).FirstOrDefault(row => row.backstage_id == id)?.chara_id ?? 0;
                break;
            case StoryPage.MiniOf:
                id = (SysMaster.Instance.m_story_program_lesson_episode ?? [])
                    .FirstOrDefault(row => (row.program_id, row.lesson_id, row.lesson_episode_id) == (Screen.Program, id, Screen.Episode))?.chara_id ?? 0;
                break;
        }
        // Only teams 1 to 4 are shown person by person. Somebody of team 6 is therefore found
        // under the whole chorus: the id becomes 6 and chorus true.
        if (page is StoryPage.BackstageOf or StoryPage.MiniOf && SysMaster.GetCharaObject(id) is { } person && person.team_type > TroupeCount) (id, chorus) = (person.team_type, true);
        // An id of 0 or less can't name a list of episodes, so the tab above it is shown instead.
        if (page is StoryPage.Act or StoryPage.Event or StoryPage.BackstageOf or StoryPage.MiniOf && id > 0) ShowEpisodes(page, id, chorus);
        else Choose(FirstOf(page));
    }

    public void ToFirstPage()
    {
        if (m_page != StoryPage.Acts) Choose(StoryPage.Acts);
    }

    void Choose(StoryPage page)
    {
        // On an episode page m_page is Act and not Acts, so pressing the same tab still leads back
        // to the volumes.
        if (m_page == page) return;
        // Drops the way back that ShowEpisodes added, which would otherwise outlast the page it
        // belongs to.
        StaticMenu.Instance?.ClearDelegate();
        m_filter = page == StoryPage.Events ? m_eventFilter : 0;
        if (page == StoryPage.Cross)
        {
            // This tab has no list in between. ShowEpisodes does its own Turn, so the rest must be
            // skipped.
            ShowEpisodes(page, 0);
            return;
        }
        Turn(page, page is StoryPage.Acts or StoryPage.Events ? m_volumes : m_troupes);
        // Backstage has one entry more than the four troupes.
        if (page is StoryPage.Acts or StoryPage.Events) FillVolumes();
        else Tell(m_troupes, AppSceneStory.TroupePath, page == StoryPage.Backstage ? TroupeCount + 1 : TroupeCount);
    }

    /// <param name="chorus">Of all people of that troupe.</param>
    public void ShowEpisodes(StoryPage page, int id, bool chorus = false)
    {
        (m_id, m_chorus, m_onlyUnread, m_newestFirst, m_filter) = (id, chorus, Screen.Only > 0, false, 0);
        // Has to precede Fill, which reads m_page to choose its source; m_id and m_chorus are set
        // above for the same reason.
        Turn(page, m_episodes);
        // The cross stories are themselves the first page of their tab, so there is nothing to go
        // back to.
        if (page != FirstOf(page)) StaticMenu.Instance?.AddDelegate(() => Choose(FirstOf(page)));
        m_sheetPicture.Texture = AppResourceManager.Load<Texture>(page switch
        {
            StoryPage.Act or StoryPage.Event => StoryShelf.PictureOf(page, id),
            StoryPage.Cross => StoryShelf.PictureOf(StoryShelf.Choruses[0], true),
            _ => StoryShelf.PictureOf(id, chorus),
        }, AppSceneStory.TagName);
        m_sheetTitle.Text = page switch
        {
            StoryPage.Act => StoryShelf.NameOf(id),
            StoryPage.Event => StoryShelf.Events().FirstOrDefault(one => one.Id == id)?.Title ?? "",
            StoryPage.Cross => SysString.GetStory(Words.St_Title07) ?? "",
            _ => chorus ? TroupeName(id) : SysString.GetCharaFullName(id),
        };
        m_sort.Object.Active = page is not (StoryPage.Act or StoryPage.Event);
        m_summary.Object.Active = page == StoryPage.Event && SummaryOf(id) != null;
        // Matches m_newestFirst, which was reset to false above.
        m_sort.SetArrow(CommonSortButtonSet.ArrowType.Down);
        m_unread.Object.Active = page != StoryPage.MiniOf;
        // Null rather than 0, so that the list opens at the episode the player comes back from.
        Fill(null);
        if (page == StoryPage.Act && Screen.Only == 0) CallOut(id);
    }

    /// <summary>
    /// Teams 6 to 9 bear the names of teams 1 to 4; 5 and anything else get the remaining name.
    /// </summary>
    public static string TroupeName(int team) => SysString.GetStory(team switch
    {
        1 or 6 => Words.MemberSpring,
        2 or 7 => Words.MemberSummer,
        3 or 8 => Words.MemberAutumn,
        4 or 9 => Words.MemberWinter,
        _ => Words.MemberEtc,
    }) ?? "";

    /// <param name="at">The first episode in the window; without one, that which the player comes back from.</param>
    void Fill(int? at)
    {
        // A chorus is spread into its people, whose episodes are joined into one list below.
        int[] people = m_chorus ? StoryShelf.Troupe(m_id) : [m_id];
        StoryEntry[] all = m_page switch
        {
            StoryPage.Act => UpToLocked(StoryShelf.Act(m_id)),
            StoryPage.Event => UpToLocked(StoryShelf.Event(m_id)),
            StoryPage.BackstageOf => [.. people.SelectMany(StoryShelf.Backstage)],
            StoryPage.MiniOf => [.. people.SelectMany(StoryShelf.Mini)],
            _ => StoryShelf.Cross(),
        };
        // Counted before sorting and filtering, so the figure covers the whole page. Mini stories
        // count the open ones, the others those read, as "3/10".
        m_sheetRead.Text = m_page == StoryPage.MiniOf ? $"{all.Count(static one => one.Open)}/{all.Length}" : $"{all.Count(static one => one.Read)}/{CountOf(all)}";
        // Replaces the list by the one wanted episode of act 1, shown as open and unread whatever
        // the player's row says.
        if (Screen.Only > 0) all = [.. StoryShelf.Act(1).Where(one => one.Episode == Screen.Only).Select(static one => one with { Open = true, Read = false })];
        // Episodes of several stories or people are mixed here, so they are ordered by date and
        // then by ids, which keeps equal dates stable. The other pages keep the order StoryShelf
        // gives.
        if (m_page is not (StoryPage.Act or StoryPage.Event or StoryPage.Cross))
            all = [.. all.OrderBy(static one => one.Date).ThenBy(static one => (one.Program, one.Story, one.Episode))];
        // Reverses in place, which is possible because StoryShelf builds a new array on each call.
        if (m_newestFirst) Array.Reverse(all);
        m_choices = Choices(all);
        // The new list may have fewer choices than the last: index 3 with two choices becomes 1.
        // Choices must yield at least one, or the index would be -1.
        m_filter = Math.Min(m_filter, m_choices.Length - 1);
        m_sort.SetLabel(m_choices[m_filter].Name);
        Episodes = [.. all.Where(m_choices[m_filter].Fits).Where(one => !m_onlyUnread || one.IsNew)];
        m_unread.SetSprite(m_onlyUnread ? CommonSortButton.SelectOnSpriteName : CommonSortButton.SelectOffSpriteName);
        m_blank.Active = Episodes.Length == 0;
        // Cross and camp entries carry story 0, so for them episode and program alone decide. No
        // match gives -1, which becomes the top of the list below.
        int back = Array.FindIndex(Episodes, one => (one.Episode, one.Program) == (Screen.Episode, Screen.Program) && (one.Story == Screen.Story || one.Story == 0));
        Tell(m_episodes, AppSceneStory.EpisodePath, Episodes.Length, at ?? Math.Max(back, 0));
    }

    /// <summary>
    /// Acts and events are cut by UpToLocked, so their full length is fetched again; the total then
    /// includes the episodes still hidden.
    /// </summary>
    int CountOf(StoryEntry[] all) => m_page switch
    {
        StoryPage.Act => StoryShelf.Act(m_id).Length,
        StoryPage.Event => StoryShelf.Event(m_id).Length,
        _ => all.Length,
    };

    /// <summary>Behind the first episode that isn't open the others stay a surprise.</summary>
    static StoryEntry[] UpToLocked(StoryEntry[] all)
    {
        // The first locked episode itself stays visible: open, open, locked, locked gives three
        // entries. With none locked the array is returned whole.
        int locked = Array.FindIndex(all, static one => !one.Open);
        return locked < 0 ? all : all[..(locked + 1)];
    }

    void FillVolumes()
    {
        var all = m_page == StoryPage.Acts ? StoryShelf.Acts() : StoryShelf.Events();
        if (m_page == StoryPage.Events)
        {
            // The choices come from the episodes of all events, before any event is filtered out,
            // so picking one doesn't remove the others.
            m_choices = Choices([.. all.SelectMany(static one => one.Episodes)]);
            // The clamped value is stored in both fields, so the remembered filter is valid for
            // the current choices.
            m_eventFilter = m_filter = Math.Min(m_filter, m_choices.Length - 1);
            m_year.SetLabel(m_choices[m_filter].Name);
            // An event stays when at least one of its episodes fits.
            all = [.. all.Where(one => one.Episodes.Any(m_choices[m_filter].Fits))];
        }
        Volumes = all;
        Tell(m_volumes, AppSceneStory.CardPath, all.Length);
    }

    void Turn(StoryPage page, SceneObject list)
    {
        // Set ahead of any filling, since Fill and FillVolumes branch on it.
        m_page = page;
        // Exactly the list passed in is active afterwards, and the sheet beside it goes with the
        // episodes alone.
        foreach (var one in (SceneObject[])[m_volumes, m_troupes, m_episodes]) one.Active = one == list;
        m_sheet.Active = list == m_episodes;
        m_blank.Active = false;
        m_soFar.Object.Active = page == StoryPage.Acts;
        m_year.Object.Active = page == StoryPage.Events;
        m_bookmarks.Object.Parent!.Active = page is StoryPage.Events or StoryPage.Event;
        m_bookmarks.Text = SysUser.GetBookmarkItemCount().ToString();
        int tab = TabOf(page);
        m_tabs.SelectOneButton(tab);
        int first = (int)s_titles[tab];
        StaticMenu.Instance?.SetTitleBarText(Line(first), Line(first + 1), Line(first + 2), Line(first + 3));

        static string Line(int text) => SysString.GetStory((Words)text) ?? "";
    }

    /// <summary>
    /// Rows are the numbers 0 to count - 1; at is the number of the row to start from.
    /// </summary>
    static void Tell(SceneObject list, string path, int count, int at = 0)
    {
        var view = list.First<CommonCamScrollView>()!;
        view.OnSetPos(at);
        view.OnStart(path, [.. Enumerable.Range(0, count)], AppSceneStory.TagName);
    }

    void CountNew()
    {
        var own = SysUser.Instance;
        // In the order of s_tabs. Mini stories have a fixed 0 and thus no badge.
        int[] counts =
        [
            own.u_story_episode?.Count(static row => row.read_flag == 0) ?? 0, own.u_story_backstage_episode?.Count(static row => row.read_flag == 0) ?? 0,
            StoryShelf.Cross().Count(static one => one.IsNew), 0, own.u_story_event_episode?.Count(static row => row.read_flag == 0) ?? 0,
        ];
        for (int i = 0; i < counts.Length; i++)
        {
            m_tabs.PopSetActive(i, Screen.Only == 0 && counts[i] > 0);
            // 120 new stories show as 99.
            m_tabs.PopSetNum(i, Math.Min(counts[i], MostNew));
        }
    }
}
