/*
 * Opens the pages of the story list in a test game and checks what they lock, show, filter and
 * scroll to. A test signs in a player, arranges its case, opens a page with OpenStoryList and goes
 * on with taps on names or texts. Cases are arranged in two places: game.Server.ChangePlayer
 * alters the player on the server, which the client learns through ReloadPlayerData, while
 * SysMaster and SysUser are altered in the client itself. Pages change over several frames, so the
 * tests wait with Until before they tap again or compare.
 */
using System.Numerics;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Data;
using Quorel.Features.Story.Select.Panels;
using Quorel.Features.Story.Select;
using Quorel.Features.Story;
using Quorel.Ui.List;
using ScreenType = Quorel.Core.AppScreen.ScreenType;
using StoryPageType = Quorel.Features.Story.Select.AppSceneStory.StoryPageType;

namespace Quorel.Tests.Features;

/// <summary>
/// xUnit runs the classes of one collection one after another. The tests need that, as they share
/// statics such as AppSceneStory.Instance and SysMaster.Instance, which a test running beside them
/// would change.
/// </summary>
[Collection("scene")]
public sealed class StoryListTests
{
    /// <summary>
    /// Looked up anew at each use, so it gives the present instance after a page was opened again.
    /// It can't be used before the story screen exists.
    /// </summary>
    static AppSceneStory Screen => AppSceneStory.Instance!;

    /// <summary>
    /// The page type travels as a number in "storyInitial", and ids that a test leaves out go along
    /// as 0. The wait at the end belongs to the contract: callers tap at once after this call.
    /// </summary>
    static void OpenStoryList(TestGame game, StoryPageType page, int story = 0, int episode = 0, int program = 0)
    {
        game.Open(ScreenType.Story_Main_Top, ("storyInitial", (int)page), ("storyId", story),
            ("storyEpisodeId", episode), ("storyProgramId", program));
        game.Until(() => game.TakesTaps);
    }

    /// <summary>
    /// The second half opens the list with act 1 and episode 1 given, instead of playing the story
    /// to its end. One step back from there has to show another episode of the act, "Missed the
    /// Bus".
    /// </summary>
    [Fact]
    public void An_act_leads_to_its_episodes_and_an_episode_back_to_them()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Story_Main_Top);
        game.Tap("A Story at Eight");
        game.Tap("Last Boat");
        game.Until(() => game.Sees("With Voices"));
        game.Tap("No Voices");
        game.Until(() => StoryEngine.Instance is { scenarioPlayer.isPlayingScenario: true });
        // isStorySoundDL is 0 because of the tap on "No Voices". storyInitial has to name the page
        // of episodes, although the test opened the story screen without naming any page.
        Assert.True(AppSceneStoryMain.Instance
            is { storyId: 1, storyEpisodeId: 1, isStorySoundDL: 0, storyInitial: (int)StoryPageType.Main02 });
        OpenStoryList(game, StoryPageType.Main02, story: 1, episode: 1);
        game.Until(() => game.Sees("Last Boat"));
        game.Back();
        game.Until(() => game.Sees("Missed the Bus"));
    }

    /// <summary>
    /// The names of rows hold the act and the episode, so "#Main4_1" is the first episode of act 4.
    /// Cross and camp stories share one page and need no story id, hence the 0.
    /// </summary>
    [Theory]
    [InlineData("#Main4_1", "opens at rank", StoryPageType.Main02, 4)]
    [InlineData("#Main1_2", "Read this first: Last Boat", StoryPageType.Main02, 1)]
    [InlineData("#Main5_1", "story experience", StoryPageType.Main02, 5)]
    [InlineData("#Back1_1", "with this card", StoryPageType.Back02, 1)]
    [InlineData("#Cross21001", "one of these cards", StoryPageType.Cross, 0)]
    [InlineData("#Camp11002", "this camp card", StoryPageType.Cross, 0)]
    public void A_locked_story_says_what_opens_it(string storyRow, string expectedText, StoryPageType page, int story)
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(visit =>
        {
            var user = visit.User;
            // These three lists are emptied so that the backstage, cross and camp rows of the
            // theory are locked, whatever the account began with.
            user.u_story_backstage_episode = [];
            user.u_story_cross_backstage = [];
            user.u_story_camp_backstage = [];
            // An act is shown when the player has the last episode of the act before.
            var episodeBefore = visit.World.Master.m_story_episode!.Where(row => row.act_id == story - 1).TakeLast(1)
                .Select(static row => new UStoryEpisodeObject { act_id = row.act_id, episode_id = row.episode_id });
            // For story 4 the player gets episode 1 of act 1 and the last episode of act 3, so act
            // 4 is shown with its episodes still locked. Episode 1 of act 1 is there but not
            // marked as read, which is why "#Main1_2" asks for "Last Boat" first.
            user.u_story_episode = [new() { act_id = 1, episode_id = 1 }, .. episodeBefore];
            if (user.u_status is { } status) status.story_exp = 0;
        });
        // Without this the client would go on with the player data it got at sign-in, and the rows
        // would not be locked as arranged.
        game.ReloadPlayerData();
        OpenStoryList(game, page, story);
        game.Tap(storyRow);
        game.Until(() => game.Sees(expectedText));
    }

    /// <summary>The mark in the footer has called the player to the unread story.</summary>
    [Theory]
    [InlineData(StoryPageType.Main01, "#Main5")]
    [InlineData(StoryPageType.Event01, "#Event91")]
    public void The_stories_pictures_open_at_the_first_unread_story(StoryPageType page, string picture)
    {
        using var game = TestGame.SignIn("full");
        game.Server.ChangePlayer(static visit =>
        {
            // Both stories are opened without being marked as read, so each of the two pages has
            // an unread story far from its beginning.
            visit.TryOpenEpisode(act: 5, episode: 1);
            visit.User.u_story_event_episode = [new() { event_story_id = 91, event_story_episode_id = 1 }];
        });
        game.ReloadPlayerData();
        OpenStoryList(game, page);
        // The tap is the check. Nothing is dragged before it, so it finds the picture only if the
        // page has opened at the right place.
        game.Tap(picture);
    }

    [Fact]
    public void A_later_act_waits_for_the_last_episode_of_the_one_before()
    {
        using var game = TestGame.SignIn();
        SysMaster.Instance.m_story_act![3].section_id = AppSceneStory.FirstSectionOpenedByExperience;
        // These changes are made in the client, so no ReloadPlayerData may follow, as it would
        // bring back the server's data. Episode 3 of act 4 is there but unread, and experience is
        // raised, so "#Main5_1" has to name the unread episode and not ask for story experience as
        // in A_locked_story_says_what_opens_it.
        SysUser.User.u_story_episode = [new() { act_id = 4, episode_id = 3 }];
        SysUser.User.u_status!.story_exp = 1000;
        OpenStoryList(game, StoryPageType.Main02, story: 5);
        game.Tap("#Main5_1");
        game.Until(() => game.Sees("Read this first"));
    }

    [Fact]
    public void Behind_the_first_locked_episode_the_others_stay_a_surprise()
    {
        using var game = TestGame.SignIn();
        // Keeps episodes 1 to 3 of act 1 and drops the rest, so episode 4 is the first locked one
        // and later ones must have no row.
        game.Server.ChangePlayer(static visit => visit.User.u_story_episode =
            [.. visit.User.u_story_episode!.Where(static row => row is { act_id: 1, episode_id: < 4 })]);
        game.ReloadPlayerData();
        OpenStoryList(game, StoryPageType.Main02, story: 1);
        game.Until(() => game.Sees("Last Boat"));
        const int shownEpisodeCount = 3 + 1; // those that were read, and the first locked one
        // The underscore in the prefix matters: "Main1_2" is counted, while a row such as
        // "Main10_1" would not be.
        var episodeRows = Screen.StorySelectMain.Object.FindAll<StoryMain02ItemMain>()
            .Where(static row => row.Object.Name.StartsWith("Main1_"));
        Assert.Equal(shownEpisodeCount, episodeRows.Count());
    }

    [Theory]
    [InlineData(StoryPageType.Back02, "Back")]
    [InlineData(StoryPageType.Mini02, "Mini")]
    public void From_the_stories_of_a_person_the_way_back_leads_to_the_troupe(StoryPageType page, string rowPrefix)
    {
        const int callumId = 16;
        using var game = TestGame.SignIn();
        // The page is opened by the id of a backstage story and not by that of a person, so the id
        // is looked up. First throws if the person has no such story.
        int backstage = SysMaster.Instance.m_story_backstage!
            .First(static row => row.chara_id == callumId).backstage_id;
        OpenStoryList(game, page, backstage);
        game.Until(() => game.Sees("Callum"));
        // The way back is taken twice, as the page with the troupes is made only the first time.
        string callumsPicture = $"#{rowPrefix}4/Person1";
        for (int i = 0; i < 2; i++)
        {
            game.Back();
            // The text alone isn't enough, as it can be seen while the page doesn't take taps yet.
            game.Until(() => game.Sees("The Night Crossing") && game.TakesTaps);
            game.Tap(callumsPicture);
            game.Until(() => game.Sees("Callum") && game.TakesTaps);
        }
    }

    /// <summary>
    /// The story that is opened isn't the one whose picture is tapped afterwards: act 5 is left for
    /// "#Main1", and event 91 for "#Event301". So the way back must lead to the beginning of the
    /// pictures and not to the story just left.
    /// </summary>
    [Theory]
    [InlineData(StoryPageType.Main02, 5, "#Main1")]
    [InlineData(StoryPageType.Event02, 91, "#Event301")]
    public void From_episodes_the_way_back_leads_to_the_first_picture(StoryPageType page, int story, string picture)
    {
        using var game = TestGame.SignIn("full");
        OpenStoryList(game, page, story);
        // The way back is taken twice, as the page with the pictures is made only the first time.
        for (int i = 0; i < 2; i++)
        {
            game.Back();
            game.Until(() => Screen.storyPageType != page && game.TakesTaps);
            game.Tap(picture);
            game.Until(() => Screen.storyPageType == page && game.TakesTaps);
        }
    }

    [Fact]
    public void A_year_of_events_ends_with_its_last_picture()
    {
        using var game = TestGame.SignIn();
        OpenStoryList(game, StoryPageType.Event01);
        // SetBounds is called at each reading, so the width is that of the list at this moment. It
        // has to be read once before the filter and once after it.
        float GetListWidth() =>
            Screen.StorySelectMain.Object.FindFirst<StoryCtrlEvent01>()!.ScrollViewCamera.Object
                .Get<UIDraggableCamera>()!.SetBounds().Width;
        float fullWidth = GetListWidth();
        const string filterButton = "#storyCtrlSortBtnEvent01/main";
        game.Tap(filterButton);
        game.Tap("Year 1");
        game.Tap("OK");
        game.Until(() => game.Sees("Year 1"));
        // A filtered list that kept its full width could be dragged on past its last picture. The
        // comparison needs events outside "Year 1", or both widths would be equal.
        Assert.True(GetListWidth() < fullWidth);
    }

    /// <summary>
    /// The test dates all lesson stories to the year of the latest event. So the list of event stories begins with an
    /// earlier year than that of lesson stories.
    /// </summary>
    [Fact]
    public void A_year_is_called_the_same_in_each_list()
    {
        using var game = TestGame.SignIn();
        const int yearLength = 4; // dates begin with their year
        // The greatest string is the latest date because the year stands first. If that year is
        // 2019, a lesson date beginning with 2016 begins with 2019 afterwards, and the rest of it
        // stays.
        string year = SysMaster.Instance.m_story_event!.Max(static row => row.op_date)![..yearLength];
        foreach (var row in SysMaster.Instance.m_story_program_lesson_episode!)
            row.op_date = $"{year}{row.op_date![yearLength..]}";
        OpenStoryList(game, StoryPageType.Event01);
        var eventYears = Screen.storyUtil.EventStoryFilters;
        var lessonYears = Screen.storyUtil.LessonStoryFilters;
        Assert.Equal(GetYearName(eventYears), GetYearName(lessonYears));

        // Single also checks that the list has exactly one button for the year. Numbering the
        // years of each list from its own first year would give the two buttons different labels.
        string GetYearName(OrderedDictionary<int, StoryUtil.FilterBtn6Class> yearButtons) =>
            yearButtons.Values.Single(button => button.btnValue == int.Parse(year)).btnLabel;
    }

    [Theory]
    [InlineData(StoryPageType.Back01, "#Back5/Person5", StoryPageType.Back02)]
    [InlineData(StoryPageType.Event01, "#Event91", StoryPageType.Event02)]
    public void Upright_windows_show_stories_that_others_have_to_scroll_to(
        StoryPageType page, string lastEntry, StoryPageType expectedPage)
    {
        using var game = TestGame.SignIn();
        OpenStoryList(game, page);
        // Shows first that the entry is out of reach in the window as it is at sign-in. Otherwise
        // the tap after the change of shape would prove nothing.
        Assert.False(game.TryTap(lastEntry));
        game.WindowSize = new(720, 1280);
        // Rows follow the window within a few frames.
        game.RunFrames(5);
        game.Tap(lastEntry);
        game.Until(() => Screen.storyPageType == expectedPage && game.TakesTaps);
    }

    [Theory]
    [InlineData(StoryPageType.Main01, "#Main1", "#Main5")]
    [InlineData(StoryPageType.Event01, "#Event301", "#Event91")]
    public void A_window_that_was_upright_for_a_while_shows_the_same_stories_as_before(
        StoryPageType page, string firstPicture, string lastPicture)
    {
        using var game = TestGame.SignIn();
        OpenStoryList(game, page);
        game.Drag(firstPicture, -900, 0);
        game.Until(() => game.Sees(lastPicture));
        // Each shape gets its own frames, so the upright layout really happens before the window
        // is wide again. Without them the second size would replace the first unseen.
        foreach (Vector2 window in (Vector2[])[new(720, 1280), new(1136, 640)])
        {
            game.WindowSize = window;
            game.RunFrames(10);
        }
        // Both checks are needed: the first picture must still be out of view and the last one
        // within reach, so the place in the list has survived two changes of shape.
        Assert.False(game.TryTap(firstPicture));
        Assert.True(game.TryTap(lastPicture));
    }

    [Fact]
    public void Cross_and_camp_stories_lie_below_their_headings_and_can_be_filtered()
    {
        using var game = TestGame.SignIn();
        OpenStoryList(game, StoryPageType.Cross);
        // Evaluated at each call, so it follows the filters, which hide rows by their hideFlag and
        // leave them in the list. Headings are rows as well and appear as "Camp Title" or "Cross
        // Title".
        List<string> GetShownStories() => [.. Screen.Data.OtherStoriesData.Where(static row => !row.hideFlag)
            .Select(static row => $"{row.storyType} {row.linkItemType}")];
        Assert.Equal(["Camp Title", "Camp Item", "Camp Item", "Cross Title", "Cross Item", "Cross Item", "Cross Item"],
            GetShownStories());
        game.Tap("#storyCtrlSortBtnCross/main");
        game.Until(() => game.Sees("Filter stories"));
        const string onlyCampStories = "#ctrl02/btn03";
        game.Tap(onlyCampStories);
        game.Tap("OK");
        game.Until(() => game.Sees("Filtered"));
        Assert.Equal(["Camp Title", "Camp Item", "Camp Item"], GetShownStories());
        // When no story is unread, a row below the heading says so.
        foreach (var row in Screen.Data.OtherStoriesData) row.readFlag = true;
        const string onlyUnreadButton = "#storyCtrlSortBtnCross/disp";
        // The camp filter still holds here. So the cross heading stays hidden, and there is one
        // blank row instead of two.
        game.Tap(onlyUnreadButton);
        Assert.Equal(["Camp Title", "Camp Blank"], GetShownStories());
    }

    [Fact]
    public void After_an_event_its_lessons_story_is_there_for_whoever_has_heard_it()
    {
        const int program = EventIds.IceCream;
        const int lesson = 1;
        const int episode = 20;
        const int actorId = 6;
        // The second number is counted from the end of the first span, so the clock stands 20 days
        // after sign-in when the story is opened.
        const int daysUntilEventIsOver = 9, furtherDaysUntilItsPlayIsGone = 11;
        using var game = TestGame.SignIn();
        AdvanceDays(daysUntilEventIsOver);
        OpenStoryList(game, StoryPageType.Mini01);
        Assert.DoesNotContain(Screen.mLessonEpisodeInfo[actorId], static row => row.programId == program);
        // No reload is needed right here, as the AdvanceDays that follows reloads the player data.
        game.Server.ChangePlayer(static visit => visit.TryOpenLessonStory(program, lesson, episode));
        AdvanceDays(furtherDaysUntilItsPlayIsGone);
        OpenStoryList(game, StoryPageType.Mini02, lesson, episode, program);
        game.Until(() => game.Sees("The End of the Queue") && game.Sees("From Forty-Four Flavours"));
        game.Tap("The End of the Queue");
        game.WaitForScreen(ScreenType.Story_Game);

        // Moves the server's clock and reloads, so that the client gets the data of the new day.
        void AdvanceDays(int days)
        {
            game.Server.Clock.Now = game.Server.Clock.Now.AddDays(days);
            game.ReloadPlayerData();
        }
    }

    /// <summary>Stories of four hundred days can belong to three calendar years.</summary>
    [Fact]
    public void Cross_stories_of_three_years_can_be_told_apart()
    {
        using var game = TestGame.SignIn();
        const int firstYear = 2017;
        foreach (var (i, row) in SysMaster.Instance.m_story_cross_backstage!.Index())
        {
            // The years go round by the row's position: rows 0, 1 and 2 get 2017, 2018 and 2019,
            // and row 3 gets 2017 again. "Year 1" therefore has to mean 2017.
            int year = firstYear + i % 3;
            row.op_date = $"{year}{row.op_date![4..]}";
        }
        OpenStoryList(game, StoryPageType.Cross);
        game.Tap("#storyCtrlSortBtnCross/main");
        game.Tap("Year 1");
        game.Tap("OK");
        game.Until(() => game.Sees("Filtered"));
        // Headings are left out by IsStoryRow. Camp stories stand in the same list with their own
        // dates, so they are checked too.
        Assert.All(Screen.Data.OtherStoriesData.Where(static row => row is { hideFlag: false, IsStoryRow: true }),
            static row => Assert.Equal(firstYear, row.Year));
    }

    [Fact]
    public void Bookmarks_open_an_episode_and_too_few_of_them_are_told()
    {
        const int eventStory = 91;
        const int price = 3;
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit => visit.User.u_story_event_episode = []);
        game.ReloadPlayerData();
        OpenStoryList(game, StoryPageType.Event02, eventStory);
        // Read before the purchase, as the page must later show this number less the price: 10
        // bookmarks would become 7.
        int bookmarkCount = SysUser.GetBookmarkItemCount();
        game.Tap("#Event91_1");
        string title = StoryCtrlEvent02.NameOf(Screen.mEventStoryEpisodeInfo[eventStory][0]).Title;
        game.Until(() => game.Sees($"{title} It stays open for good."));
        game.Tap("Yes");
        game.Until(() => Screen.mEventStoryEpisodeInfo[eventStory][0].openFlag
            && game.Sees($"{bookmarkCount - price}"));
        // The bookmarks were spent on another device meanwhile.
        game.Server.ChangePlayer(static visit => visit.User.u_item =
            [.. visit.User.u_item!.Where(static item => item.item_id != (int)Sys.ItemID.BookmarkItemId)]);
        // The client wasn't reloaded after the change on the server, so it still offers the
        // purchase. It is the answer to "Yes" that brings the message.
        game.Tap("#Event91_2");
        game.Tap("Yes");
        game.Until(() => game.Sees("You don't have enough for this."));
        game.Tap("Close");
        game.Until(() => !game.Sees("Open this episode?"));
        // Closing the message also closes the question, and the player stays in the story list
        // instead of being sent to another screen.
        Assert.Equal(ScreenType.Story_Main_Top, AppSceneManager.CurrentScreen);
    }
}
