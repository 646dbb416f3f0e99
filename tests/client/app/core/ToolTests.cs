/*
 * Checks three aids for developers: a board whose entries run an action, a script command that
 * opens a screen by its number, and a boot object that plays a story by itself. The first two work
 * inside a whole test game. The third builds a scene from the packed resources, with a clock that
 * the test moves on frame by frame.
 */
using System.Text;
using Quorel.Outside;
using Quorel.Core;
using Quorel.Desktop;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Engine.Scripts;
using Quorel.Engine.Templates;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Platform;
using Quorel.Ui.Core;

namespace Quorel.Tests.Core;

/// <summary>Tests the tools for developers: the debug board, scripts and the trial of a story.</summary>
[Collection("scene")]
public sealed class ToolTests
{
    [Fact]
    public void Entries_of_the_debug_board_do_something()
    {
        using var game = TestGame.Start();
        var listObject = new SceneObject("List", AppUIManager.GetPanel(App.UI.System).Object);
        // The template is hidden, so the text that is seen later belongs to the entry made from
        // it.
        var entryTemplate = new SceneObject("Entry", listObject) { Active = false };
        entryTemplate.Add<Label>();
        entryTemplate.Add<TouchArea>().Extent = new(200, 60, 0);
        var board = AppDebugManager.Create(listObject, entryTemplate);
        int tapCount = 0;
        var entry = board.addScrollItem(board.ScrollView, "Give me coins", () => tapCount++);
        game.RunFrame();
        Assert.True(game.Sees("Give me coins"));
        // The click handler is called directly, so the place of the entry on the screen does not
        // matter.
        TouchEvents.Of(entry.FindFirst<TouchArea>()!).Click!(entry);
        Assert.Equal(1, tapCount);
    }

    [Fact]
    public void Scripts_open_screens_by_their_numbers()
    {
        using var game = TestGame.SignIn();
        OpenByScript(AppScreen.ScreenId_Member_Unit_Fan);
        game.WaitForScreen(AppScreen.ScreenType.Member_Unit_Fan);
        // The number just below a known one serves as unknown. This holds only as long as no
        // screen is given it.
        const ulong unknownScreen = AppScreen.ScreenId_Member_Unit_Fan - 1;
        Assert.Throws<ScriptException>(() => OpenByScript(unknownScreen));

        static void OpenByScript(ulong screenId) =>
            LuaSys.GlobalEnv.Run(Encoding.UTF8.GetBytes($"open_screen({screenId})"), "test");
    }

    [Fact]
    public void A_story_can_be_tried_out_without_a_server()
    {
        string folder = Directory.CreateTempSubdirectory("quorel-story").FullName;
        var clock = new ManualClock();
        using (var scene = new Scene(clock, new SilentPainter(), new ManualTouches())
        { Device = new SilentDevice(folder, LocalGame.PackageFolderIn(TestGame.Content)) })
        {
            scene.Assets.PutAll(Path.Combine(LocalGame.PackageFolderIn(TestGame.Content), "resources"));
            // The boot object stays inactive until its fields are filled, so it does not start
            // without them.
            var bootObject = new SceneObject("Boot") { Active = false };
            var boot = bootObject.Add<SceneStoryBoot>();
            boot.m_app = scene.Assets.Get<Template>("UI/App/App")!.Copy();
            boot.m_appSceneManager = boot.m_app.FindFirst<AppSceneManager>()!;
            boot.m_scene = new SceneObject("Story") { Active = false };
            bootObject.Active = true;

            double startTime = -1;
            // The loop ends after 4000 frames, or 80 seconds of the scene's clock, if the story
            // does not appear. The short sleep gives work on other threads time to finish.
            for (int i = 0; i < 4000 && !boot.m_scene.Active; i++)
            {
                Thread.Sleep(1);
                clock.Step(0.02);
                scene.RunFrame();
                if (boot.m_app.Active && startTime < 0) startTime = clock.Seconds;
            }
            Assert.True(boot.m_scene.Active);
            // About one second has to pass between the app's appearance and the story's. The range
            // leaves room for the steps of 0.02 seconds.
            Assert.InRange(clock.Seconds - startTime, 0.95, 1.1);
            Assert.NotNull(AppFade.Instance);
            Assert.Equal(AppScreen.ScreenType.None_Top, AppSceneManager.CurrentScreen);
        }
        Directory.Delete(folder, recursive: true);
    }
}
