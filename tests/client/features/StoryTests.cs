/*
 * Plays stories in a test game, frame by frame, and checks their pages, log, buttons, auto mode,
 * sounds and pictures, and what the server learns of them. Most tests sign in, open an episode
 * with OpenStory, let ReadUntil tap through it up to some page, and then act and compare. What a
 * story shows is read from the current StoryEngine through the short properties at the top.
 * ShowTextsQuickly comes before OpenStory where whole pages matter, and is left out where a test
 * needs to catch a line while it is typed. AppSceneStoryMain.TestStory is an episode whose script
 * uses nearly all commands, and several tests rely on its texts.
 */
using Comm.Core.Api.GenericObjects.User;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Features.Story;
using Quorel.Features.Story.Commands;
using Quorel.Features.Story.Data;
using Quorel.Net;
using Quorel.Tests.Server;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using ScreenType = Quorel.Core.AppScreen.ScreenType;
using StoryType = Quorel.Features.Story.Select.AppSceneStory.StoryType;

namespace Quorel.Tests.Features;

/// <summary>
/// The same collection as that of StoryListTests, so the two classes don't run at once and change
/// the engine, scene and saved options under each other.
/// </summary>
[Collection("scene")]
public sealed class StoryTests
{
    /// <summary>
    /// With 4, taps fall on frames 0, 4, 8 and so on. The frames between them give the story time
    /// to react to one tap before the next.
    /// </summary>
    const int FramesPerTap = 4;

    static StoryEngine Engine => StoryEngine.Current;
    /// <summary>
    /// The raw text of the label: it grows while a line is typed and holds the marks of its colour.
    /// So tests compare it with StartsWith or Contains, or wait until the whole page is there.
    /// </summary>
    static string PageText => Engine.storyMain.windowUILabel.Text;
    /// <summary>
    /// Also true when there is no engine at all, so it means the end of a story only after
    /// OpenStory.
    /// </summary>
    static bool HasEnded => StoryEngine.Instance is not { scenarioPlayer.isPlayingScenario: true };

    /// <summary>
    /// Asks for voices with "storySoundDL" 1. Only lesson stories need a program here; the other
    /// callers leave it at 0.
    /// </summary>
    static void OpenStory(TestGame game, StoryType type, int story, int episode, int program = 0) =>
        game.Open(ScreenType.Story_Game, ("storyType", (int)type), ("storyId", story), ("storyEpisodeId", episode),
            ("storySoundDL", 1), ("storyProgramId", program));

    /// <summary>Whether all letters of the page have come, and a mark asks for a tap.</summary>
    static bool IsWholePageShown => Engine.storyMain.windowChgtxt.Active;

    static bool IsTextShown(string text) => PageText == text && IsWholePageShown;

    static void ShowTextsQuickly() => AppSaveDataManager.SetFloat("Option_TextSpeed", 100);

    /// <summary>
    /// Reads the story by taps until the condition is true, and takes the last answer of each choice.
    /// </summary>
    internal static void ReadUntil(TestGame game, Func<bool> condition)
    {
        // The condition is checked before each tap, so nothing is tapped once it holds, not even
        // at the first call. Tests rely on this to stop at a choice without making it.
        for (int frame = 0; !condition(); frame++)
        {
            FailIfStuck(frame);
            if (frame % FramesPerTap == 0)
            {
                var target = Engine.choiceList is [.., var lastChoice]
                    ? lastChoice.choies
                    : Engine.storyTapAreaMain.tapArea;
                // Calls the handler directly instead of sending a touch to a place on the screen,
                // so it doesn't matter what lies over the target. A target without a handler is
                // passed over, and the frame still runs.
                TouchEvents.Of(target).Click?.Invoke(null);
            }
            game.RunFrame();
        }
    }

    /// <summary>Fails the test when a story hasn't come to its end after five minutes.</summary>
    static void FailIfStuck(int frame)
    {
        const int fiveMinutes = 20_000; // in frames, roughly
        // Frames are counted by each caller from 0, so the limit holds for one wait and not for a
        // whole story. Frame 20,000 still passes and the next one throws, with the label and line
        // where the script stands.
        if (frame <= fiveMinutes) return;
        var player = Engine.scenarioPlayer;
        throw new TimeoutException($"It stands at {player.scenarioLabel}/{player.scenarioLine}: {PageText}");
    }

    /// <summary>Opens all episodes of all stories.</summary>
    static void OpenAllStories(TestGame game)
    {
        game.Server.ChangePlayer(static visit =>
        {
            var user = visit.User;
            var master = visit.World.Master;
            // The lists are replaced and not added to, so marks of earlier readings are gone and
            // each episode is read for the first time. Lesson stories aren't among them.
            user.u_story_episode = [.. master.m_story_episode!.Select(row => new UStoryEpisodeObject
            {
                act_id = row.act_id, episode_id = row.episode_id
            })];
            user.u_story_backstage_episode = [.. master.m_story_backstage_episode!
                .Select(row => new UStoryBackstageEpisodeObject
            {
                backstage_id = row.backstage_id, backstage_episode_id = row.backstage_episode_id
            })];
            user.u_story_event_episode = [.. master.m_story_event_episode!.Select(row => new UStoryEventEpisodeObject
            {
                event_story_id = row.event_story_id, event_story_episode_id = row.event_story_episode_id
            })];
            user.u_story_cross_backstage = [.. master.m_story_cross_backstage!
                .Select(row => new UStoryCrossBackstageObject
            {
                cross_backstage_id = row.cross_backstage_id
            })];
            user.u_story_camp_backstage = [.. master.m_story_camp_backstage!.Select(row => new UStoryCampBackstageObject
            {
                camp_backstage_id = row.camp_backstage_id
            })];
        });
        game.ReloadPlayerData();
    }

    /// <summary>
    /// The last value is the server call that must be answered after the reading. For the lesson
    /// story it is null, which means that no story call may be made at all.
    /// </summary>
    [Theory]
    [InlineData(StoryType.Main, 2, 1, 0, "story/main")]
    [InlineData(StoryType.Back, 1, 1, 0, "story/backstage")]
    [InlineData(StoryType.Event, 102, 1, 0, "story/event")]
    [InlineData(StoryType.Mini, 1, 1, 1, null)]
    [InlineData(StoryType.Cross, 0, 1, 0, "story/crossbackstage")]
    [InlineData(StoryType.Camp, 0, 1, 0, "story/campbackstage")]
    public void An_episode_is_read_to_its_end_and_counts_as_read(
        StoryType storyType, int story, int episode, int program, string? call)
    {
        using var game = TestGame.SignIn();
        OpenAllStories(game);
        ShowTextsQuickly();
        OpenStory(game, storyType, story, episode, program);
        ReadUntil(game, () => HasEnded);
        // The answer can arrive some frames after the end of the story, so it is waited for. An
        // entry such as "api/story/main 200" holds the path and the status, so a call that failed
        // doesn't count.
        if (call != null) game.Until(() => game.Calls.Any(answeredCall => answeredCall == $"api/{call} 200"));
        else Assert.DoesNotContain(game.Calls, static answeredCall => answeredCall.StartsWith("api/story/"));
        // Fails for null as well as for true, so it also checks that the story screen's instance
        // is still there.
        Assert.False(AppSceneStoryMain.Instance?.storyClearFlag);
        // The list tells what the first reading has brought, also on a device that has never shown the story.
        if (storyType is StoryType.Cross or StoryType.Camp) game.Until(() => game.Sees("Pearls for reading"));
    }

    /// <summary>An episode that was read for minutes isn't lost when the call at its end fails.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public async Task An_episode_counts_as_read_when_its_end_finds_no_way_to_the_server(bool byOtherDevice)
    {
        using var game = TestGame.SignIn();
        // Uses the same device id as the game, which exists only after sign-in, so the order of
        // these lines matters.
        using var otherDevice = new TestClient(game.Server.Address, ApiCommManager.Instance!.Uuid);
        var device = (SilentDevice)Scene.Current.Device;
        OpenStory(game, StoryType.Main, story: 2, episode: 1);
        ReadUntil(game, () => PageText != "");
        // Two ways to make the call at the end fail: another device takes over the player, or the
        // network is gone. In both cases the story has begun before that.
        if (byOtherDevice) await otherDevice.TakeOver();
        else device.HasNetwork = false;
        game.Tap("#menuBtnSkip");
        game.Tap("Yes");
        game.Until(() => game.Sees("Top"));
        device.HasNetwork = true;
        // TryTap is tried again at each check, so it also answers a message that appears a second
        // time. The wait ends when there is no "Top" left to tap and the title screen has come.
        game.Until(() => !game.TryTap("Top") && AppSceneManager.CurrentScreen == ScreenType.Title_Top);
        game.SignInAgain();
        // The call had failed, so read_flag can be 1 here only if the reading was kept and handed
        // in at or after the new sign-in.
        Assert.Contains(SysUser.Instance.u_story_episode!,
            static row => row is { act_id: 2, episode_id: 1, read_flag: 1 });
    }

    [Fact]
    public void An_episode_counts_as_read_when_the_game_is_closed_at_its_last_panel()
    {
        using var game = TestGame.SignIn("fresh");
        OpenStory(game, StoryType.Main, story: 1, episode: 1);
        ReadUntil(game, () => PageText != "");
        game.Tap("#menuBtnSkip");
        game.Tap("Yes");
        game.Until(() => game.Sees("To be continued"));
        // Makes sure that nothing was sent before the restart. Otherwise the check at the end
        // would pass without anything having been kept over it.
        Assert.DoesNotContain(game.Calls, static answeredCall => answeredCall.StartsWith("api/story/"));
        game.Restart();
        game.SignInAgain();
        Assert.Contains(SysUser.Instance.u_story_episode!,
            static row => row is { act_id: 1, episode_id: 1, read_flag: 1 });
    }

    [Fact]
    public void Back_goes_page_by_page_and_the_log_keeps_all()
    {
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        OpenStory(game, StoryType.Main, story: 1, episode: 2);
        var pages = new List<string>();
        while (pages.Count < 6)
        {
            // The comparison with the last page read keeps one page from being added twice. For
            // the first page LastOrDefault gives null, which differs from any text.
            ReadUntil(game, () => PageText != "" && PageText != pages.LastOrDefault() && IsWholePageShown);
            pages.Add(PageText);
        }
        // The player stands at the sixth page, so it is skipped and five steps back lead from the
        // fifth to the first. Reverse is called on Enumerable because the list's own Reverse would
        // turn the list round in place and return nothing.
        foreach (string page in Enumerable.Reverse(pages).Skip(1))
        {
            game.Tap("#menuBtnBack");
            game.Until(() => IsTextShown(page));
        }
        // All pages can be read again, up to the one from which the player went back.
        ReadUntil(game, () => IsTextShown(pages[^1]));
        game.Tap("#menuBtnLog");
        const string colourBegins = "[323232]";
        const string colourEnds = "[-]";
        // Cuts off the marks at both ends, so "[323232]Hello[-]" becomes "Hello", which is how the
        // log is searched.
        string lastButOneText = pages[^2][colourBegins.Length..^colourEnds.Length];
        game.Until(() => game.Sees(lastButOneText));
        // In a high window all pages of the log stand above the button that closes the log.
        game.WindowSize = new(720, 1280);
        game.RunFrames(30);
        game.Tap("Close");
        // The log opens at its end, also when the window has changed its shape meanwhile.
        var logDialog = Scene.Current.Root.FindNamed("uiDialogHistory")!;
        game.Until(() => !logDialog.ActiveInScene);
        game.WindowSize = new(1280, 720);
        // The log must be longer than its window, or its end and its beginning would be the same
        // place and the bar would tell nothing.
        const int pagesThatFillLog = 20;
        ReadUntil(game, () => Engine.historyManager.historyDataDictionary.Count > pagesThatFillLog
            && Engine.storyUIManager.isMenuBar);
        game.Tap("#menuBtnLog");
        game.Until(() => logDialog.ActiveInScene);
        game.RunFrames(30);
        Assert.Equal(1, logDialog.FindFirst<UIScrollViewCameraBar>()!.BarValue, 0.01f);
    }

    [Fact]
    public void Auto_mode_turns_the_pages_until_the_player_hides_the_text()
    {
        using var game = TestGame.SignIn();
        OpenStory(game, StoryType.Main, story: 1, episode: 2);
        ReadUntil(game, () => PageText != "");
        game.Tap("#menuBtnAuto");
        // 8 characters of "[323232]", one letter and 3 of "[-]" make 12. A longer text means that
        // a new page has really begun to show its line.
        const int lengthWithOneLetter = 12; // of a text between the marks of its colour
        string firstText = PageText;
        game.Until(() => PageText.Length > lengthWithOneLetter && !PageText.StartsWith(firstText)
            && Engine.scenarioPlayer.isAuto);
        // While the player is away from the window the story waits.
        Scene.Current.SetInBackground(true);
        // The first 600 frames let a line that is being typed come to rest. Only the second 600
        // must leave the text unchanged.
        game.RunFrames(600);
        string textBefore = PageText;
        game.RunFrames(600);
        Assert.Equal(textBefore, PageText);
        Scene.Current.SetInBackground(false);
        game.Until(() => PageText.Length > lengthWithOneLetter && !PageText.StartsWith(textBefore));
        const string hidesTextWindow = "#menuBtnDisp";
        game.Tap(hidesTextWindow);
        game.Until(() => Engine.storyUIManager is { isFullScreen: true, isWindow: false }
            && !Engine.scenarioPlayer.isAuto);
        string page = PageText;
        game.RunFrames(300);
        // The page may still be typed to its end, but it must not turn, as hiding the text has
        // ended auto mode.
        Assert.StartsWith(page, PageText);
        game.Tap("#tapArea");
        game.Until(() => Engine.storyUIManager is { isFullScreen: false, isWindow: true });
    }

    [Fact]
    public void A_line_is_typed_on_when_the_player_decides_not_to_skip()
    {
        using var game = TestGame.SignIn();
        OpenStory(game, StoryType.Main, story: 1, episode: 1);
        // Typing is caught in the middle, so the text speed stays as it is. With quick texts the
        // line could be whole before "Skip" is tapped.
        ReadUntil(game, () => Engine is { textManager.IsTyping: true, storyUIManager.isMenuBar: true }
            && PageText != "");
        game.Tap("#menuBtnSkip");
        game.Until(() => game.Sees("No"));
        string line = PageText;
        game.RunFrames(60);
        // While the question is open not one more letter may come. After "No" the line must go on
        // from where it stopped, so it still begins with the same letters.
        Assert.Equal(line, PageText);
        game.Tap("No");
        game.Until(() => !Engine.textManager.IsTyping);
        Assert.StartsWith(line, PageText);
    }

    /// <summary>Auto mode ends just before each page would have turned by itself.</summary>
    [Fact]
    public void A_page_shown_when_auto_mode_ends_stays_until_a_tap()
    {
        const int framesBeforeTurn = 20;
        const int framesWithoutTurn = 200;
        // Kept in sorted order, as it is compared with the sorted kinds that were seen. A new kind
        // has to be put in its place and must occur in the test story.
        string[] pageKinds = ["Character", "Duzur", "Monologue", "Still", "Synchro", "Text", "Zore", "ZoreOn"];
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        var framesPerLine = new Dictionary<(string Label, int Line), int>();
        // A first run without any tap on the buttons measures each line. The entry is overwritten
        // in every frame, so in the end it holds the number of the line's last frame.
        PlayStory((line, frames) => framesPerLine[line] = frames);
        // The buttons that end auto mode. Beside those that open a window stands the button that closes the window.
        const string logButton = "#menuBtnLog";
        (string Button, string? CloseButton)[] endsOfAutoMode =
        [
            ("#menuBtnAutoStop", null),
            ("#menuBtnSkip", "No"),
            (logButton, "Close"),
        ];
        foreach (var (button, closeButton) in endsOfAutoMode)
        {
            var seenKinds = new HashSet<string>();
            PlayStory((line, frames) =>
            {
                // If a line lasted until frame 120, the button is tapped at frame 100. A line
                // shorter than 40 frames is never tapped, as its 20th frame before the end comes
                // before its own frame 20.
                int framesLeft = framesPerLine[line] - frames;
                bool isAboutToTurn = framesLeft == framesBeforeTurn && frames >= framesBeforeTurn;
                bool hasButton = Engine.storyUIManager.isMenuBar
                    && (button != logButton || Engine.storyUIManager.isHistoryLog);
                if (!isAboutToTurn || !hasButton || !pageKinds.Contains(GetPageKind(line))) return;
                game.Tap(button);
                if (closeButton != null) game.Tap(closeButton);
                // Ten times longer than auto mode would have left the page, so a timer that still
                // ran would have turned it by now.
                game.RunFrames(framesWithoutTurn);
                // Button and kind are compared along with the line so that a failure tells which
                // case it was.
                Assert.Equal((button, GetPageKind(line), line), (button, GetPageKind(GetStoryLine()), GetStoryLine()));
                seenKinds.Add(GetPageKind(line));
                // The page is turned by hand and auto mode, which the button has ended, is
                // switched on again. PlayStory then finds a new line and counts its frames from 0,
                // so the measured times still fit.
                ReadUntil(game, () => GetStoryLine() != line);
                Engine.storyUIManager.AutoOn(isStoryStart: false);
            });
            // Every kind must have been met with this button. Without this check a button that was
            // never shown at the right moment would pass.
            Assert.Equal(pageKinds, seenKinds.Order());
        }

        // The number alone isn't enough, as lines are counted from the beginning of their label.
        static (string Label, int Line) GetStoryLine() =>
            (Engine.scenarioPlayer.scenarioLabel, Engine.scenarioPlayer.scenarioLine);

        // Calls onFrame in every frame, with the line shown and the number of frames since it came.
        void PlayStory(Action<(string Label, int Line), int> onFrame)
        {
            OpenStory(game, AppSceneStoryMain.TestStory, story: 1, episode: 1);
            Engine.storyUIManager.AutoOn(isStoryStart: false);
            int frames = 0;
            for (var line = GetStoryLine(); !HasEnded; game.RunFrame())
            {
                var lineBefore = line;
                line = GetStoryLine();
                frames = line == lineBefore ? frames + 1 : 0;
                onFrame(line, frames);
                // Auto mode doesn't answer choices, so the last answer is taken on frames 3, 7, 11
                // and so on. ReadUntil can't be used here, as its taps would also turn the pages.
                if (frames % FramesPerTap == FramesPerTap - 1 && Engine.choiceList is [.., var lastChoice])
                    TouchEvents.Of(lastChoice.choies).Click?.Invoke(null);
            }
            game.WaitForScreen(ScreenType.Story_Main_Top);
        }

        static string GetPageKind((string Label, int Line) line)
        {
            string label = "";
            var kinds = new List<string>();
            foreach (var row in Engine.dataLoader.scenarioDatas!.mScenarioDataList!)
            {
                string commandKind = StoryCreateCommand.getKey(row);
                if (commandKind == "ScenarioLabel") label = row.mCommand.TrimStart('*');
                // Such a row makes no page of text. It gets an empty kind, but stays in the list,
                // as leaving it out would shift the lines after it.
                bool isWithoutText = commandKind == "Character" && row.mText == "";
                if (label == line.Label && StoryCreateCommand.Names.Contains(commandKind))
                    kinds.Add(isWithoutText ? "" : commandKind);
            }
            return kinds[line.Line - 1]; // lines count from 1
        }
    }

    [Fact]
    public void The_wheel_leads_into_the_log()
    {
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        OpenStory(game, StoryType.Main, story: 1, episode: 2);
        ReadUntil(game, () => Engine.historyManager.historyDataDictionary.Count > 4);
        // Lets the page settle, so that the text taken next is the one to which the player returns
        // from the log.
        game.RunFrames(100);
        string page = PageText;
        const float oneNotchUp = 1;
        TouchEvents.Of(Engine.storyTapAreaMain.tapArea).Scroll!(null, oneNotchUp);
        game.Until(() => game.Sees("Story log"));
        // The key goes to the log, which lies on top.
        game.RunFrames(60);
        game.PressKey(Key.Enter);
        game.Until(() => !game.Sees("Story log"));
        // The first press has closed the log without reaching the story below it. The second
        // press, with the log gone, has to turn the page.
        Assert.Equal(page, PageText);
        game.PressKey(Key.Enter);
        game.Until(() => PageText != page);
    }

    [Fact]
    public void A_storys_buttons_fold_away_and_come_back()
    {
        using var game = TestGame.SignIn();
        OpenStory(game, StoryType.Main, story: 1, episode: 1);
        ReadUntil(game, () => Engine is { textManager.IsTyping: true, storyUIManager.isMenuBar: true }
            && PageText != "");
        game.Until(() => game.Sees("Skip") && game.TakesTaps);
        // In a story the way back first folds the buttons away and doesn't leave the story.
        game.Back();
        game.Until(() => !game.Sees("Skip"));
        const string unfoldButton = "#menuBtnMenu2";
        game.Tap(unfoldButton);
        game.Until(() => game.Sees("Skip"));
    }

    [Fact]
    public void Skipping_leads_to_the_next_episode()
    {
        using var game = TestGame.SignIn("fresh");
        OpenStory(game, StoryType.Main, story: 1, episode: 1);
        // Switched off only after the first episode was opened, so that episode still has its
        // voices and the change shows in the second one.
        AppSaveDataManager.SetInt(SysOption.localKeyVoiceDl, 0);
        ReadUntil(game, () => PageText != "");
        game.Tap("#menuBtnSkip");
        game.Tap("Yes");
        game.Until(() => game.Sees("To be continued"));
        ReadUntil(game, () => game.Sees("Read on?"));
        game.Tap("Yes");
        bool hasCurtainOpened = false;
        game.Until(() =>
        {
            // Looked at in each check, and |= keeps it true once it was seen. A look after the
            // wait would miss a curtain that had opened for a moment and closed again.
            hasCurtainOpened |= AppSceneManager.CurrentScreen == ScreenType.Story_Game_Load && !AppFade.IsFade;
            return AppSceneStoryMain.Instance is { storyEpisodeId: 2 } && AppSceneManager.IsIdle;
        });
        Assert.False(hasCurtainOpened, "The curtain opens on nothing between two episodes");
        Assert.Contains(SysUser.Instance.u_story_episode!,
            static row => row is { act_id: 1, episode_id: 1, read_flag: 1 });
        // The player has switched voices off in the options after the first episode had begun.
        Assert.True(HasVoices(episode: 1));
        Assert.False(HasVoices(episode: 2));
        const int withoutVoices = 0;
        Assert.Equal(withoutVoices, AppSceneStoryMain.Instance!.isStorySoundDL);

        // The first episode ended with a panel "To be continued". The second one asks at once whether to read on.
        ReadUntil(game, () => PageText != "");
        game.Tap("#menuBtnSkip");
        game.Tap("Yes");
        game.Until(() => game.Sees("Read on?"));
        Assert.False(game.Sees("To be continued"));

        // The format fills the number up to three digits, so episode 2 gives a name that ends in
        // "001_002.bank".
        static bool HasVoices(int episode) =>
            AppResourceManager.IsDownloaded($"Sound/Sound004/main/Sound004_main_001_{episode:000}.bank");
    }

    [Fact]
    public void Every_command_plays_by_hand_and_by_itself()
    {
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        foreach (bool isAuto in (bool[])[false, true])
        {
            OpenStory(game, AppSceneStoryMain.TestStory, story: 1, episode: 1);
            string[] endCommands = ["StoryContinue", "StoryEnd"];
            var commandsOfStory = Engine.dataLoader.scenarioDatas!.mScenarioDataList!
                .Select(StoryCreateCommand.getKey).Where(static name => name != "").Distinct();
            // Compared in both directions: a command without a row in the test story fails, and so
            // does a row whose command isn't in Names. Whoever adds a command must add it to the
            // story too, or to endCommands if it can't stand there.
            Assert.Equal(StoryCreateCommand.Names.Except(endCommands).Order(), commandsOfStory.Order());
            if (!isAuto) ReadUntil(game, () => HasEnded);
            else
            {
                ReadUntil(game, () => PageText != "");
                game.Tap("#menuBtnAuto");
                // From here on only choices are answered, so auto mode itself must get past each
                // command. The limit of FailIfStuck catches one that doesn't let the story go on.
                for (int frame = 0; !HasEnded; frame++)
                {
                    FailIfStuck(frame);
                    if (frame % FramesPerTap == 0 && Engine.choiceList is [.., var lastChoice])
                        TouchEvents.Of(lastChoice.choies).Click?.Invoke(null);
                    game.RunFrame();
                }
            }
            game.WaitForScreen(ScreenType.Story_Main_Top);
        }
    }

    [Fact]
    public void Another_choice_can_be_made_after_a_step_back()
    {
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        OpenStory(game, AppSceneStoryMain.TestStory, story: 1, episode: 1);
        ReadUntil(game, () => PageText.Contains("I'd have waited"));
        game.Tap("#menuBtnLog");
        game.Until(() => game.Sees("It had forty-one windows and no door."));
        // "Wait." is the answer in the log because ReadUntil takes the last one of each choice.
        // The test later takes the other one by its text.
        Assert.Contains("Wait.", game.Texts("uiDialogHistory").Single());
        game.Tap("Close");
        game.Tap("#menuBtnBack");
        // Stops as soon as both answers are there, as ReadUntil looks at the condition before it
        // taps.
        ReadUntil(game, () => Engine.choiceList.Count == 2);
        game.Until(() => game.Texts("choiceQuestion") is ["It had forty-one windows and no door."]);
        game.Tap("Knock.");
        ReadUntil(game, () => PageText.Contains("There's no door"));
        // Some pages later the log still has the new answer and not the old one, also after a step back.
        ReadUntil(game, () => PageText.Contains("It has stopped"));
        game.Tap("#menuBtnBack");
        game.Until(() => PageText.Contains("There's no door"));
        game.Tap("#menuBtnLog");
        game.Until(() => game.Texts("uiDialogHistory") is [var log] && log.Contains("Knock.")
            && !log.Contains("Wait."));
        game.Tap("Close");
        ReadUntil(game, () => HasEnded);
    }

    [Fact]
    public void Whoever_stands_at_the_edge_is_seen_whole_in_upright_windows()
    {
        const float figureX = 470; // near the right edge of the stage
        const float shownX = 390; // where an upright window shows the whole figure
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        game.WindowSize = new(720, 1280);
        OpenStory(game, AppSceneStoryMain.TestStory, story: 1, episode: 1);
        ReadUntil(game, () => PageText.Contains("Hold on to your hat!"));
        var jonas = Engine.GetCharactor("Jonas");
        game.Until(() => MathF.Abs(GetShownX() - shownX) < 1);
        // The actor itself must stay where the script has put it. Only the part inside it is
        // moved, so that movements of the script still start from the right place.
        Assert.Equal(figureX, jonas.Object.Position.X, 1f);
        game.WindowSize = new(1600, 720);
        game.Until(() => MathF.Abs(GetShownX() - figureX) < 1);

        float GetShownX()
        {
            // The shift is measured inside the scaled actor, so it counts times the scale. From
            // 470 to 390 it has to come to -80, which is -40 inside an actor of scale 2.
            float shiftIntoView = jonas.fit.Position.X * jonas.Object.Scale.X;
            return jonas.Object.Position.X + shiftIntoView;
        }
    }

    [Fact]
    public void A_story_also_ends_when_the_player_goes_one_page_back_after_every_two()
    {
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        OpenStory(game, AppSceneStoryMain.TestStory, story: 1, episode: 1);
        // The number of pages to reach goes up by one in each round: 2, 3, 4 and so on. So each
        // step back is followed by new pages, and the story must come to its end.
        for (int pagesRead = 2; !HasEnded; pagesRead++)
        {
            // The end of the story is part of the condition, as the last pages may never reach the
            // count or offer the button.
            ReadUntil(game, () => HasEnded
                || Engine.historyManager.historyDataDictionary.Count >= pagesRead && CanGoBack());
            if (!HasEnded) game.Tap("#menuBtnBack");
        }

        // The button can't be used while a choice is open, so such a page is passed over and the
        // step back happens later.
        static bool CanGoBack() =>
            Engine.storyUIManager is { isMenuBar: true, isBackBtn: true } && Engine.choiceList.Count == 0;
    }

    /// <summary>On each page the player goes one step back, and on again.</summary>
    [Fact]
    public void A_step_back_leads_to_the_scene_as_it_was()
    {
        using var game = TestGame.SignIn();
        OpenAllStories(game);
        ShowTextsQuickly();
        OpenStory(game, StoryType.Main, story: 2, episode: 3);
        var stage = Engine.story3DMain;
        var sceneTexts = new Dictionary<int, string>();
        for (int pageNumber = 0; !HasEnded;)
        {
            ReadUntil(game, () => HasEnded || IsPageShown(pageNumber + 1));
            if (HasEnded) break;
            // Counted and not simply raised by one, as more than one page can have passed. Then
            // the page before has no description, and the step back is left out, as it is on the
            // first page.
            pageNumber = CountPages();
            sceneTexts[pageNumber] = DescribeScene();
            if (!sceneTexts.TryGetValue(pageNumber - 1, out string? sceneBefore)) continue;
            game.Tap("#menuBtnBack");
            game.Until(() => IsPageShown(pageNumber - 1));
            Assert.Equal(sceneBefore, DescribeScene());
            // Goes forward again to the page that was already described, so the next round
            // continues from there and not from the page before.
            ReadUntil(game, () => IsPageShown(pageNumber));
        }
        // Guards against a story that ends early, in which case few pages or none would have been
        // compared.
        Assert.True(sceneTexts.Count > 50);

        static int CountPages() => Engine.historyManager.historyDataDictionary.Count;
        static bool IsPageShown(int pageNumber) => CountPages() >= pageNumber && IsWholePageShown;

        string DescribeScene()
        {
            // Lets movements and fades come to rest, as a value taken in the middle of one would
            // differ between two visits to the same page.
            game.RunFrames(60);
            return string.Join(", ", [
                .. Describe(stage.storyBgMainList, static _ => 0),
                .. Describe(stage.storyChrMainList, static actor => actor.default_z),
                .. Describe(stage.storyObjMainList, static prop => prop.spriteRenderer.Alpha),
                .. Describe(stage.storyIllustMainList, static picture => picture.spriteRendererFilter.Alpha),
            ]);
        }

        static IEnumerable<string> Describe<T>(List<T> components, Func<T, float> getValue) where T : Component =>
            components.Where(static component => component.Object.Active)
                .Select(component => $"{component.Object.Name} {getValue(component)}");
    }

    [Fact]
    public void After_a_step_back_the_same_sounds_play_as_before()
    {
        // In the order in which GetLoopedSounds sorts the labels, as the lists are compared place
        // by place.
        string[] allSounds = ["Slow Water", "rain"];
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        OpenStory(game, AppSceneStoryMain.TestStory, story: 1, episode: 1);
        ReadUntil(game, () => PageText.Contains("That was my bus."));
        Assert.Equal(allSounds, GetLoopedSounds());
        // A sound that fades out while a page turns doesn't belong to the next page, but comes back with the page
        // before.
        Engine.soundManager.SoundOff(new() { mArg1 = "rain" });
        ReadUntil(game, () => PageText.Contains("Hold on to your hat!"));
        GoBackTo("That was my bus.");
        Assert.Equal(["Slow Water"], GetLoopedSounds());
        GoBackTo("Who was that?");
        Assert.Equal(allSounds, GetLoopedSounds());
        // This time the sound is ended on a page that is then left backwards, without turning to a
        // new one. The page before must bring it back.
        Engine.soundManager.SoundOff(new() { mArg1 = "Slow Water" });
        GoBackTo("Psst.");
        Assert.Equal(allSounds, GetLoopedSounds());

        void GoBackTo(string page)
        {
            game.Tap("#menuBtnBack");
            game.Until(() => PageText.Contains(page));
            // Sounds need time to fade in or out after the text has changed, so looking at once
            // could still show those of the page just left.
            game.RunFrames(100);
        }

        // Sounds that play once are left out, as they would come and go during the waits.
        static IEnumerable<string> GetLoopedSounds() =>
            Engine.currentCueList.Values.Where(static sound => sound is { isLoop: true, isPlaying: true })
                .Select(static sound => sound.label).Order();
    }

    /// <summary>Scripts may end an effect that is over, and let one picture go while the next one comes.</summary>
    [Fact]
    public void No_story_command_waits_for_ever()
    {
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        OpenStory(game, AppSceneStoryMain.TestStory, story: 1, episode: 1);
        ReadUntil(game, () => PageText != "");
        // Stops the script, so that the commands run below are the only ones and no page turns
        // between them.
        Engine.scenarioPlayer.Enabled = false;
        // The command "Still" shows a large picture.
        StoryScenarioData[] pictureRows = [.. Engine.dataLoader.scenarioDatas!.mScenarioDataList!
            .Where(static row => row.mCommand == "Still")];
        var (rowOfHiddenPicture, rowOfShownPicture) = (pictureRows[0], pictureRows[1]);
        RunCommand(rowOfHiddenPicture);
        // With "NoWait" the next picture is shown without waiting for this one to go. This brings
        // about the case in which one picture leaves while another comes.
        RunCommand(new() { mCommand = "StillOff", mArg1 = rowOfHiddenPicture.mArg1, mPageCtrl = "NoWait" });
        RunCommand(rowOfShownPicture);
        RunCommand(new() { mCommand = "EffInOut", mArg1 = "Fog" });
        // What a script can tell a command to end: nothing, an actor, an effect, a sound, the background or a picture.
        string background = Engine.story3DMain.storyBgMainList[0].Object.Name;
        string[] endableThings = ["", "Nell", "Fog", "rain", background, rowOfShownPicture.mArg1];
        string[] commandsThatEndNoThing = ["EffInOut", "ChoiceEnd", "StoryEnd"];
        // Chosen by the ends of their names, so a new command ending in "Off", "Out" or "End" is
        // tested without a change here.
        var endCommands = StoryCreateCommand.Names.Except(commandsThatEndNoThing)
            .Where(static name => name.EndsWith("Off") || name.EndsWith("Out") || name.EndsWith("End"));
        foreach (string name in endCommands)
            foreach (string thing in endableThings)
                for (int i = 0; i < 2; i++) RunCommand(new() { mCommand = name, mArg1 = thing });

        void RunCommand(StoryScenarioData row)
        {
            const int maxFrames = 300, framesBetweenTaps = 20;
            var command = StoryCreateCommand.CreateCommand(row)!;
            command.DoCommand();
            // Asked again in each frame, whereas DoCommand runs once. The command has 299 frames
            // to finish, with a tap every 20 frames for one that goes on only after a tap.
            bool IsWaiting() => command.Wait() != StorySetting.kNoWait;
            for (int frame = 1; IsWaiting(); frame++)
            {
                Assert.True(frame < maxFrames, $"{row.mCommand} {row.mArg1} waits for ever");
                if (frame % framesBetweenTaps == 0) TouchEvents.Of(Engine.storyTapAreaMain.tapArea).Click?.Invoke(null);
                game.RunFrame();
            }
        }
    }

    [Fact]
    public void Messages_can_be_leafed_through_and_the_next_one_comes_back()
    {
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        OpenStory(game, StoryType.Main, story: 1, episode: 4);
        var messenger = Engine.zoreManager;
        var messengerView = Engine.storyZoreMain;
        const int postsThatFillView = 10;
        ReadUntil(game, () => messenger.ZoreList.Count > postsThatFillView);
        // While the view is still springing to its end, the position read next would not be the
        // end position.
        game.Until(() => !messengerView.isSpring);
        float endPositionY = messengerView.ScrollViewPositionY;
        const float dragDistance = 200;
        game.Drag("#tapArea", 0, -dragDistance);
        int postCount = messenger.ZoreList.Count;
        // The view must have followed the finger by at least half the way, 100, and by no more
        // than the whole way and a little rounding, 201.
        Assert.InRange(endPositionY - messengerView.ScrollViewPositionY, dragDistance / 2, dragDistance + 1);
        // Far more than is needed to reach the end, so the view must stop there by itself. The
        // unchanged number of posts shows that a drag doesn't count as a tap.
        game.Drag("#tapArea", 0, 2000);
        Assert.Equal(endPositionY, messengerView.ScrollViewPositionY, 3f);
        Assert.Equal(postCount, messenger.ZoreList.Count);
        game.Drag("#tapArea", 0, -dragDistance);
        ReadUntil(game, () => messenger.ZoreList.Count > postCount);
        // The player had scrolled away from the end. A new post makes the list longer, so
        // following it leads past the former end.
        game.Until(() => messengerView.ScrollViewPositionY > endPositionY);
    }

    [Fact]
    public void Small_letters_over_words_leave_the_lines_as_they_are()
    {
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        OpenStory(game, StoryType.Back, story: 5, episode: 2);
        SendWords(count: 10);
        // Contains is used because the marks of the colour stand around the text. The ten words
        // fit into one line, and the small letters must not add a break or a space.
        Assert.Contains(string.Join(' ', Enumerable.Repeat("sea", 10)) + "\nEnd", PageText);
        // A line that is too long is broken between words, and the small letters over it are broken at the same places.
        SendWords(count: 50);
        string smallText = Engine.storyMain.windowUILabelRuby.Text;
        // Compares the lines one by one. If the words are broken into lines of 20, 20 and 10,
        // "cold" must also stand 20, 20 and 10 times in the lines above them.
        Assert.Equal(CountInLines(PageText, "sea"), CountInLines(smallText, "cold"));

        // Splitting at a word gives one part more than the word occurs, so a line with "sea sea"
        // gives 3 parts and counts as 2.
        static IEnumerable<int> CountInLines(string text, string word) =>
            text.Split('\n').Select(line => line.Split(word).Length - 1);

        void SendWords(int count)
        {
            // Gives the text to the manager directly, without a row of the script. Both texts are
            // read only after typing has ended, as they aren't complete before.
            Engine.textManager.SendText(new()
            {
                mText = string.Join(' ', Enumerable.Repeat("{sea:wide and cold}", count)) + "\nEnd"
            });
            game.Until(static () => !Engine.textManager.IsTyping);
        }
    }

    [Fact]
    public void Photos_can_be_leafed_through_and_liked()
    {
        using var game = TestGame.SignIn();
        ShowTextsQuickly();
        OpenStory(game, StoryType.Back, story: 5, episode: 2);
        var photoFeed = Engine.duzurManager;
        var photoView = Engine.storyDuzurMain;
        ReadUntil(game, () => photoFeed.DuzurList.Count == 3);
        string firstPhoto = photoFeed.DuzurList.Keys.First();
        string lastPhoto = photoFeed.DuzurList.Keys.Last();
        const float maxRowXAtLastPhoto = -800;
        // The row of photos is far to the left when the last one is in view. Dragging before that
        // would start from a row that still moves.
        game.Until(() => photoView.LinkItem.Position.X < maxRowXAtLastPhoto);
        game.Drag("#tapArea", 700, 0);
        game.Until(IsFirstPhotoInMiddle);
        Assert.Equal(3, photoFeed.DuzurList.Count);
        game.Tap($"#{firstPhoto}/boxCollider");
        // The player's like adds one to 188. A second tap on the photo takes it away again, so
        // both numbers are waited for.
        const string likesIncludingPlayer = "189";
        const string likesWithoutPlayer = "188";
        game.Until(() => photoFeed.DuzurList[firstPhoto].IsGood && game.Sees(likesIncludingPlayer));
        game.Tap($"#{firstPhoto}/boxCollider");
        game.Until(() => !photoFeed.DuzurList[firstPhoto].IsGood && game.Sees(likesWithoutPlayer));
        // The next taps lead past the photos.
        ReadUntil(game, () => photoFeed.DuzurList.Count == 0);
        game.Until(() => PageText != "");
        game.Tap("#menuBtnBack");
        // All three photos must be back, with the last one in the middle. That is how the page
        // stood when it was left by reading on, although the player had looked at the first one
        // since.
        game.Until(() => photoView.DuzurNameCenterOn == lastPhoto && photoFeed.DuzurList.Count == 3);
        // A photo can slide in without a tap from the player. The story waits until it has come.
        var slidingPhoto = new StoryScenarioData { mArg4 = "On", mArg5 = "Off" };
        photoFeed.SetDuzur(slidingPhoto);
        // Checked in the same frame, before the photo can have moved. Without it a command that
        // never waits would pass the check that follows.
        Assert.Equal(StorySetting.kWait, photoFeed.IsWaitDuzurCommand());
        game.Until(() => photoFeed.IsWaitDuzurCommand() == StorySetting.kNoWait);

        // The name tells which photo the view has chosen, and the position whether the row has
        // arrived there, with 3 units to spare.
        bool IsFirstPhotoInMiddle() =>
            photoView.DuzurNameCenterOn == firstPhoto && MathF.Abs(photoView.LinkItem.Position.X) < 3;
    }
}
