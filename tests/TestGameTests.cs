using Quorel.Core;
using Quorel.Engine.Scenes;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests;

[Collection("scene")]
public sealed class TestGameTests
{
    [Fact]
    public void One_game_after_another_reaches_the_first_screen_and_leaves_nothing()
    {
        for (int i = 0; i < 2; i++)
        {
            using (var game = TestGame.Start()) Assert.Equal(ScreenType.DownloadShort_Top, AppSceneManager.CurrentScreen);
            Assert.False(Scene.IsRunning);
            Assert.Null(AppSceneManager.Instance);
            Assert.Empty(Directory.GetDirectories(Path.GetTempPath(), $"quorel-test-{Environment.ProcessId}-*"));
        }
    }
}
