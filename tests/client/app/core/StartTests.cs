/*
 * Plays whole games from the first screen through the downloads to the title and beyond, and
 * checks the progress bars, the changes of screens, the stored files and what the player sees
 * after errors. A test starts or signs in a `TestGame`, acts through the game's static managers or
 * by taps on visible texts, and then lets frames run until a condition holds. Requests for screens
 * only take effect while frames run, so a test can place several of them in one moment. The
 * managers are static and shared, which is why the class belongs to a collection whose tests run
 * one after another, and why a test disposes its game at the end.
 */
using Quorel.Rules;
using System.Collections;
using System.Reflection;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Download;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Title;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Core;

[Collection("scene")]
public sealed class StartTests
{
    [Fact]
    public void The_start_leads_through_the_downloads_to_the_title()
    {
        using var game = TestGame.Start();
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.DownloadLong);
        Assert.False(AppResourceManager.IsLocalOnly);
        Assert.True(game.Sees("Tap for somebody else"));
        Assert.False(game.Sees("Still being painted"));
        // One file is awaited and none has come, so the noted wait has to be shown in place of the
        // speed.
        AppDownloadProgress.NoteServerIsMakingFile();
        AppDownloadProgress.SetProgress(new() { totalCount = 1 });
        Assert.True(game.Sees("Still being painted") && !game.Sees("Speed"));
        // The list takes in a screen when it is requested, so this wait can end before the title
        // has opened.
        game.Until(() => AppSceneManager.ScreenList!.Contains(ScreenType.Title_Top));
    }

    [Fact]
    public void The_first_download_fills_its_bar_once()
    {
        using var game = TestGame.Start();
        AssertFillsOnce(game, ScreenType.Title_Top);
    }

    [Fact]
    public void The_download_before_the_prologue_fills_its_bar_once()
    {
        using var game = TestGame.SignIn("fresh");
        // The tutorial step and the film's number have to be in place before the film's screen is
        // requested, because the way from there to the story is what this test follows.
        SysUser.Instance.main_tutorial_id = TutorialStep.Start;
        const int filmBeforePrologue = 1;
        AppGlobalManager.SetInt(AppSceneTitle.KEY_IsTutorialMovie, filmBeforePrologue);
        AppSceneManager.Next(ScreenType.Title_Movie_Game);
        AssertFillsOnce(game, ScreenType.Story_Game);
    }

    /// <summary>
    /// Follows the bar until a screen opens. It has to count all files from the start, and never to go back.
    /// </summary>
    static void AssertFillsOnce(TestGame game, ScreenType nextScreen)
    {
        // Both collections are filled from inside the wait, so they hold what was seen each time
        // the condition was asked while the display was on.
        var barFillLevels = new List<float>();
        var fileCounts = new HashSet<string>();
        game.Until(() =>
        {
            if (Scene.Current.Root.FindFirst<DownloadProgressLong>() is { IsOn: true } display)
            {
                barFillLevels.Add(GetFill(display));
                // The label reads like "3/12", and the part behind the stroke is the total.
                fileCounts.Add(game.Texts("LabelTitle")[0].Split('/')[1]);
            }
            return AppSceneManager.CurrentScreen == nextScreen;
        });
        // The first level seen has to be empty and the last one full. If the display never came
        // on, the indexing throws and the test fails as well.
        Assert.Equal((0, 1), (barFillLevels[0], barFillLevels[^1]));
        // A list that equals its sorted self never went down. Equal neighbours are allowed, since
        // the bar may rest for some frames.
        Assert.Equal(barFillLevels.Order(), barFillLevels);
        // A total of 0 is let through, as it can be seen before the files are counted. The totals
        // "0" and "12" pass, but "0", "12" and "15" fail, because the total grew on the way.
        Assert.Single(fileCounts, static count => count != "0");
    }

    /// <summary>An episode's tables say which voices it needs, so the screen asks for files a second time.</summary>
    [Fact]
    public void The_small_download_window_stays_while_a_screen_asks_for_more_files()
    {
        using var game = TestGame.SignIn("fresh");
        game.Until(() => !PageCover.IsOn);
        // No file arrives before the window is seen.
        var downloadRelease = new TaskCompletionSource();
        var downloadQueue = ((AppAssetManager)AppResourceManager.AssetManager!).TransferQueue;
        // As many transfers as the manager's limit wait for one shared task. They hold up the
        // files that the story asks for until the task is completed below.
        for (int i = 0; i < AppAssetManager.OrderCountMax; i++) downloadQueue.Add(() => downloadRelease.Task, size: 0);
        AppSceneManager.Next(ScreenType.Story_Game, ("storyType", 1),
            ("storyId", 1), ("storyEpisodeId", 2), ("storySoundDL", 1));
        game.Until(() => game.Sees("Bringing everybody over"));
        downloadRelease.SetResult();
        var barFillLevels = new List<float>();
        game.Until(() =>
        {
            if (Scene.Current.Root.FindFirst<DownloadProgressShort>() is { IsOn: true } display)
                barFillLevels.Add(GetFill(display));
            return AppSceneManager.CurrentScreen == ScreenType.Story_Game;
        });
        Assert.Equal(barFillLevels.Order(), barFillLevels);
    }

    /// <summary>
    /// The least filled sprite gives the level, so one that stays full does not hide it: sprites at
    /// 1 and 0.5 give 0.5.
    /// </summary>
    static float GetFill(DownloadProgress display) =>
        display.Object.FindNamed("ProgressAll")!.FindAll<Sprite>().Min(static bar => bar.Filled);

    [Fact]
    public void The_progress_bar_never_goes_back_when_more_files_become_known()
    {
        using var game = TestGame.Start();
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.DownloadLong);
        var display = Scene.Current.Root.FindFirst<DownloadProgressLong>()!;
        // The rows build on each other, as the display keeps its level between them. When the
        // total grows from 2 to 4, 1/4 would be 0.25, but the bar stays at 0.5. At 5/8 the
        // progress has gone from 0.25 to 0.625, which is half of what was missing, and 0.75 is
        // likewise half of the bar's empty part. The last row begins a new count after a finished
        // one: the eight files are added to both numbers of the text, and the bar stays full.
        foreach (var (finishCount, totalCount, expectedFill, expectedText) in new[]
        {
            (FinishCount: 1, TotalCount: 2, ExpectedFill: 0.5f, ExpectedText: "1/2"),
            (FinishCount: 1, TotalCount: 4, ExpectedFill: 0.5f, ExpectedText: "1/4"),
            (FinishCount: 5, TotalCount: 8, ExpectedFill: 0.75f, ExpectedText: "5/8"),
            (FinishCount: 8, TotalCount: 8, ExpectedFill: 1, ExpectedText: "8/8"),
            (FinishCount: 0, TotalCount: 2, ExpectedFill: 1, ExpectedText: "8/10"), // two more after those eight
        })
        {
            // The cast comes before the division, as whole numbers would give 0 for every
            // unfinished count. No frame runs before the checks, so the display has to follow at
            // once.
            AppDownloadProgress.SetProgress(new()
            {
                finishCount = finishCount, totalCount = totalCount, totalProgress = (float)finishCount / totalCount
            });
            Assert.Equal(expectedFill, GetFill(display));
            Assert.Equal(expectedText, game.Texts("LabelTitle")[0]);
        }
    }

    /// <summary>
    /// The offered content can be older than the known one: after a change to another copy of the game, or when the
    /// server went back to older content.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(int.MaxValue)]
    public void Whoever_knows_another_version_of_the_content_gets_the_one_that_is_offered(int knownVersion)
    {
        using var game = TestGame.Start();
        game.WaitForScreen(ScreenType.Title_Top);
        int offeredVersion = AppSaveDataManager.GetInt("ManifestVersion", defaultValue: 0);
        // The known number is once low and once the highest possible. A game that only accepted
        // higher numbers would keep the second one and fail here.
        AppSaveDataManager.SetInt("ManifestVersion", knownVersion);
        // The number has to be stored before the restart, so that the new start finds it.
        AppSaveDataManager.Save();
        game.Restart();
        game.WaitForScreen(ScreenType.Title_Top);
        Assert.Equal(offeredVersion, AppSaveDataManager.GetInt("ManifestVersion", defaultValue: 0));
    }

    [Theory]
    [InlineData(ScreenType.DownloadShort_Top, 12)]
    [InlineData(ScreenType.DownloadShort_Wait, 6)]
    [InlineData(ScreenType.DownloadLong, 4)]
    public void A_return_to_the_start_begins_anew_from_any_moment(ScreenType interruptedScreen, int frameCount)
    {
        using var game = TestGame.Start();
        // The wait is for the next screen, not the current one, so the requests below come while
        // the change is still going on. With 12 rounds they come after 0 to 11 frames.
        game.Until(() => AppSceneManager.NextScreen == interruptedScreen);
        // The test asks for the start after 0, 1, 2 ... frames on the way into the screen, each time twice at once.
        for (int delayFrames = 0; delayFrames < frameCount; delayFrames++)
        {
            game.RunFrames(delayFrames);
            AppSceneManager.JumpTop();
            AppSceneManager.JumpTop();
            game.WaitForScreen(ScreenType.DownloadShort_Top);
            Assert.False(AppLoading.IsOn);
            game.Until(() => AppSceneManager.NextScreen == interruptedScreen);
        }
        // After the last round nothing interrupts the start any more, and it has to get through to
        // the long download.
        game.WaitForScreen(ScreenType.DownloadLong);
        // A loading sign, a cover or a fade left over from a broken-off change would keep the
        // player from tapping, so all of them have to be gone.
        game.Until(() => !AppLoading.IsOn && game.TakesTaps && !AppScreenCollider.IsOn && !AppFade.IsFade);
    }

    [Fact]
    public void Of_two_requested_screens_the_first_opens_and_both_are_remembered()
    {
        using var game = TestGame.Start();
        // No frame runs in this test, so the current screen stays the first one. The first request
        // takes the place of the next screen, and the second only enters the history.
        AppSceneManager.Next(ScreenType.DownloadShort_Wait);
        AppSceneManager.Next(ScreenType.DownloadLong);
        Assert.Equal(ScreenType.DownloadShort_Top, AppSceneManager.CurrentScreen);
        Assert.Equal(ScreenType.DownloadShort_Wait, AppSceneManager.NextScreen);
        Assert.EndsWith("DownloadShort_Top->DownloadShort_Wait->DownloadLong", Sys.GetLastScene());
        const int historyLength = 7;
        // The list holds seven screens. Seven further requests therefore push out all that was
        // there before, the refused ones included.
        for (int i = 0; i < historyLength; i++) AppSceneManager.Next(ScreenType.DownloadLong);
        Assert.Equal(Enumerable.Repeat(ScreenType.DownloadLong, historyLength), AppSceneManager.ScreenList);
    }

    /// <summary>
    /// While one page takes the place of another, only a return to the start may come in between.
    /// </summary>
    [Fact]
    public void A_page_may_lead_to_another_of_its_kind()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Mypage_Mission_Daily);
        AppSceneManager.Next(ScreenType.Mypage_Mission_Weekly);
        // This request comes while the weekly page is already on its way. It is written into the
        // history, but the weekly page is the one that opens.
        AppSceneManager.Next(ScreenType.Menu_Top);
        Assert.EndsWith("Mypage_Mission_Weekly->Menu_Top", Sys.GetLastScene());
        game.Until(() => AppSceneManager.IsIdle && AppSceneManager.CurrentScreen != ScreenType.Mypage_Mission_Daily);
        Assert.Equal(ScreenType.Mypage_Mission_Weekly, AppSceneManager.CurrentScreen);
        AppSceneManager.Next(ScreenType.Mypage_Mission_Daily);
        // Unlike the request for the menu above, this one wins over the change that has just been
        // asked for.
        AppSceneManager.JumpTop();
        game.WaitForScreen(ScreenType.DownloadShort_Top);
    }

    [Fact]
    public void A_screen_may_ask_for_another_in_the_last_step_of_its_setting_up()
    {
        using var game = TestGame.Start();
        // The first screen is left so soon that two requests meet, which developers are told of.
        game.AllowErrors();
        AppSceneManager.Next(ScreenType.DownloadShort_Wait);
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.DownloadShort_Wait);
        // The steps of the screen's setting up are kept in a private field, which is found by its
        // name as text. After a renaming the compiler says nothing, and this test fails when it
        // runs.
        var stepsField =
            typeof(AppSceneManager).GetField("m_enumerator", BindingFlags.NonPublic | BindingFlags.Instance)!;
        stepsField.SetValue(AppSceneManager.Instance, RequestScreenAtEnd());
        game.WaitForScreen(ScreenType.DownloadLong);
        Assert.False(AppLoading.IsOn);

        static IEnumerator RequestScreenAtEnd()
        {
            // After this pause the request and the end of the steps fall into one call, so the
            // manager meets a finished set of steps and a new request at the same time.
            yield return null;
            AppSceneManager.Next(ScreenType.DownloadLong);
        }
    }

    [Fact]
    public void The_second_start_fetches_nothing_again()
    {
        using var game = TestGame.Start();
        game.WaitForScreen(ScreenType.Title_Top);
        // Names and times of writing are compared, so a file that was fetched again with the same
        // content would still be noticed.
        var filesBefore = ListFiles();
        // This makes sure that the comparison below is not one of two empty lists.
        Assert.Contains(filesBefore, static file => file.Name.EndsWith(".stream"));
        game.Restart();
        game.WaitForScreen(ScreenType.Title_Top);
        Assert.Equal(filesBefore, ListFiles());

        // The order in which a folder's files are listed is not guaranteed, so they are sorted to
        // make the two lists comparable.
        static (string Name, DateTime Written)[] ListFiles() =>
            [.. Directory.GetFiles(AppPath.Private + "Asset/resource/", "*", SearchOption.AllDirectories).Order()
                .Select(file => (file, File.GetLastWriteTimeUtc(file)))];
    }

    [Fact]
    public void Deleted_files_are_gone_and_what_the_title_needs_comes_anew()
    {
        using var game = TestGame.SignIn();
        string downloadFolder = AppPath.Private + "Asset/resource/";
        // One file is laid into the pictures and one into the texts. Deleting has to take the
        // first and leave the second.
        string oldPicture = downloadFolder + "img/old.png";
        string keptText = downloadFolder + "string/old";
        File.WriteAllText(oldPicture, "");
        File.WriteAllText(keptText, "");
        game.Open(ScreenType.Menu_Top);
        game.Tap("Delete Files");
        game.Tap("OK");
        game.Until(() => game.Sees("Files will be deleted"));
        game.Tap("OK");
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.DownloadShort_Top);
        game.WaitForScreen(ScreenType.Title_Top);
        Assert.False(File.Exists(oldPicture));
        Assert.True(File.Exists(keptText));
        // The folder of pictures was emptied, so whatever is in it now was fetched on the way back
        // to the title.
        Assert.NotEmpty(Directory.GetFiles(downloadFolder + "img", "*", SearchOption.AllDirectories));
    }

    [Theory]
    [InlineData(ScreenType.Title_Top)]
    [InlineData(ScreenType.Mypage_Top)]
    [InlineData(ScreenType.Acting_Main)]
    [InlineData(ScreenType.Menu_Migration_Code)]
    public void From_every_screen_there_is_a_way_back_to_the_start(ScreenType screen)
    {
        using var game = TestGame.SignIn();
        // A signed-in game already stands at the title, so that row has nothing to open.
        if (screen != ScreenType.Title_Top) game.Open(screen);
        AppSceneManager.JumpTop();
        // The first screen is awaited before the title. Otherwise the row that begins at the title
        // would be done before the return had even started.
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.DownloadShort_Top);
        game.WaitForScreen(ScreenType.Title_Top);
        game.Until(() => !AppLoading.IsOn && game.TakesTaps && !AppScreenCollider.IsOn && !AppFade.IsFade);
    }

    // The damaged files: the list of all files, a file of the first download, and one of the second.
    [Theory]
    [InlineData("manifest", true)]
    [InlineData("resource/string/wordfilter.bin", false)]
    [InlineData("resource/prefab/ui/download/download.prefab", true)]
    public void A_missing_or_broken_file_is_told_and_the_player_may_try_again(string path, bool isBroken)
    {
        // The damage is done to a copy, because other tests read the shared content. The game is
        // disposed inside the try block, so it has ended by the time the folder is deleted.
        string contentFolder = Directory.CreateTempSubdirectory("quorel-content").FullName;
        string damagedFile = Path.Combine(contentFolder, path);
        try
        {
            foreach (string sourceFile in Directory.GetFiles(TestGame.Content, "*", SearchOption.AllDirectories))
            {
                string copy = Path.Combine(contentFolder, Path.GetRelativePath(TestGame.Content, sourceFile));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(sourceFile, copy);
            }
            if (isBroken) File.WriteAllText(damagedFile, "something else");
            else File.Delete(damagedFile);
            using var game = TestGame.Start(content: contentFolder);
            // The error dialog takes no taps while it still moves.
            game.Until(() => DialogResourceError.IsActive);
            // The check also holds for an empty list, so the wait for the active dialog has to
            // come first.
            game.Until(() => Scene.Current.Root.FindAll<LoadingRequestDialogError>()
                .TrueForAll(error => !error.Dialog!.IsCollider));
            // The file is mended before the tap, so the retry finds it. Overwriting is needed for
            // the rows in which a broken file still lies there.
            File.Copy(Path.Combine(TestGame.Content, path), damagedFile, overwrite: true);
            game.Tap("Retry");
            game.WaitForScreen(ScreenType.Title_Top);
        }
        finally { Directory.Delete(contentFolder, recursive: true); }
    }

    [Fact]
    public void A_screen_that_leaves_feels_no_fingers_and_stops_loading()
    {
        using var game = TestGame.SignIn();
        // This loading has no end of its own. If leaving the title did not stop it, the wait for
        // the loading sign to go could not succeed.
        AppSceneTitle.Instance!.LoadingRequestObj.LoadRequest(LoadForever());
        AppSceneManager.Next(ScreenType.Acting_Main);
        game.Until(() => AppSceneManager.NextScreen == ScreenType.Acting_Main);
        Assert.True(AppUICollider.IsOn);
        game.WaitForScreen(ScreenType.Acting_Main);
        game.Until(() => game.TakesTaps && !AppLoading.IsOn);

        static IEnumerator LoadForever()
        {
            while (true) yield return null;
        }
    }

    [Fact]
    public void A_fatal_error_shows_its_panel_alone_and_leaves_a_report()
    {
        using var game = TestGame.Start();
        // The logged error is wanted here, so it must not fail the test.
        game.AllowErrors();
        App.LogFatal("the mast broke");
        game.RunFrame();
        Assert.True(game.Sees("Something came loose."));
        Assert.EndsWith("the mast broke", AppErrorReportManager.Read());
        // The panel stands alone because the manager of the screens is switched off. Going back
        // then quits the game.
        Assert.False(AppSceneManager.Instance!.IsActive);
        game.Back();
        Assert.True(game.HasQuit);

        // The next start sends the report, once the server knows who plays.
        game.Restart();
        game.WaitForScreen(ScreenType.Title_Top);
        // `IsSend` means that a report is waiting: it is true at the title, before the call, and
        // turns false after the server has answered with 200.
        Assert.True(AppErrorReportManager.IsSend);
        game.Tap("Tap to begin");
        game.Until(() => game.Calls.Contains("api/report/crashreport 200"));
        game.Until(() => !AppErrorReportManager.IsSend);
    }

    /// <summary>
    /// The same obstacle stops the game in both rows, and only the number of free bytes picks the
    /// message: 1 leads to the one about room, -1 to the other.
    /// </summary>
    [Theory]
    [InlineData(1, "There's no room.")]
    [InlineData(-1, "The door is locked.")]
    public void Without_its_texts_the_game_says_why_and_stops(long freeBytes, string message)
    {
        using var game = TestGame.StartOnDevice(device =>
        {
            device.FreeByteCount = freeBytes;
            // A file stands where the folder of the texts should.
            Directory.CreateDirectory($"{device.FileFolder}/{AppPath.AppDictionaryName}");
            File.WriteAllText($"{device.FileFolder}/{AppPath.AppDictionaryName}/Asset", "");
        });
        game.Until(() => game.Sees(message));
        // The extra frames show that the game really stays where it is: the app exists, but the
        // manager of the screens is still not made.
        game.RunFrames(60);
        Assert.Null(AppSceneManager.Instance);
        Assert.NotNull(App.Instance);
    }
}
