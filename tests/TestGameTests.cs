/*
 * Starts the whole game through TestGame and checks how it reports a developer's mistake and how
 * completely it shuts down.
 */
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Ui.Core;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests;

[Collection("scene")]
public sealed class TestGameTests
{
    [Fact]
    public void What_developers_are_told_ends_the_test()
    {
        using var game = TestGame.Start();
        // The call itself returns; the missing template surfaces as an exception from the next
        // frame.
        AppUIManager.CreateInstance("Prefab/UI/Nowhere", App.UI.Front, AppTag.Dynamic);
        Assert.Contains("There is no template Prefab/UI/Nowhere",
            Assert.Throws<InvalidOperationException>(game.RunFrame).Message);
    }

    [Fact]
    public void One_game_after_another_reaches_the_first_screen_and_leaves_nothing()
    {
        // The second round would meet any static state that the first left.
        for (int i = 0; i < 2; i++)
        {
            using (var game = TestGame.Start())
                Assert.Equal(ScreenType.DownloadShort_Top, AppSceneManager.CurrentScreen);
            Assert.False(Scene.IsRunning);
            Assert.Null(AppSceneManager.Instance);
            // The process id keeps folders of other test runs out of the check.
            Assert.Empty(Directory.GetDirectories(Path.GetTempPath(), $"quorel-test-{Environment.ProcessId}-*"));
        }
    }
}
