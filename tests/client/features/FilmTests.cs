using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Features.Movie;
using Quorel.Features.Title;
using Quorel.Rules;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class FilmTests
{
    /// <summary>When the film is shown: by itself, or when a new player has read the prologue.</summary>
    const int FilmWithoutPrologue = 0, FilmAfterPrologue = 2;

    [Fact]
    public void The_opening_film_leads_on_when_it_ends_or_when_somebody_taps()
    {
        using var game = TestGame.SignIn("fresh");
        // The player has read the prologue, so the film is the next step.
        SysUser.Instance.main_tutorial_id = TutorialStep.Start;
        int callCount = 0;
        game.Server.OnCallAnswered += (path, _) => callCount += path.EndsWith("tutorial/progress") ? 1 : 0;
        AppGlobalManager.SetInt(AppSceneTitle.KEY_IsTutorialMovie, FilmAfterPrologue);
        Assert.False(AppResourceManager.IsDownloaded("movie/op_movie.mp4"));
        AppSceneManager.Next(ScreenType.Title_Movie_Game, ("nextScreen", ScreenType.Title_Top));
        game.Until(() => AppSceneManager.CurrentScene == AppSceneType.SceneType.Movie);
        game.WaitForScreen(ScreenType.Title_Top);
        Assert.Equal(1, callCount);

        game.Open(ScreenType.Menu_Movie_Game, ("nextScreen", ScreenType.Title_Top));
        game.Tap("#Ground");
        game.WaitForScreen(ScreenType.Title_Top);
    }

    [Theory, InlineData(FilmWithoutPrologue, true), InlineData(FilmAfterPrologue, false)]
    public void Only_the_film_after_the_prologue_waits_before_a_tap_ends_it(int movieState, bool isEnded)
    {
        using var game = TestGame.SignIn("fresh");
        SysUser.Instance.main_tutorial_id = TutorialStep.Start;
        AppGlobalManager.SetInt(AppSceneTitle.KEY_IsTutorialMovie, movieState);
        game.Open(ScreenType.Menu_Movie_Game, ("nextScreen", ScreenType.Title_Top));
        // The screen is open while the film is still downloaded, and only then shows the film.
        game.Until(() => AppSceneManager.IsIdle && Scene.Current.Root.FindFirst<MovieMain>() != null);
        game.Tap("#Ground");
        game.RunFrames(10);
        Assert.Equal(isEnded, AppSceneManager.NextScreen == ScreenType.Title_Top);
    }
}
