using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Features.Jukebox;
using Quorel.Platform.Sound;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class JukeboxTests
{
    [Fact]
    public void A_chosen_song_plays_at_home_and_goes_on_in_the_menu()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Menu_Jukebox);
        Assert.NotEqual(AppBgmManager.BgmPlayStatus.Favorite, AppBgmManager.Instance!.bgmPlayStatus);
        game.Tap("Favourites");
        game.Until(() => game.Sees("Reset"));
        game.Tap("#Slot1");
        game.Until(() => game.Sees("Choose a song"));
        game.Tap("#Sleeve");
        game.Until(() => game.Sees("This song isn't loaded yet"));
        game.Tap("OK");
        game.Until(() => !game.Sees("This song isn't loaded yet"));
        game.Tap("Choose");
        game.Until(() => !game.Sees("Choose a song"));
        game.Tap("OK");
        game.Open(ScreenType.Mypage_Top);
        game.Until(() => AppBgmManager.Instance!.bgmPlayStatus == AppBgmManager.BgmPlayStatus.Favorite);
        game.Open(ScreenType.Menu_Top);
        Assert.Equal(AppBgmManager.BgmPlayStatus.Favorite, AppBgmManager.Instance!.bgmPlayStatus);
    }

    [Fact]
    public void The_chorus_of_the_song_that_plays_goes_on_while_that_one_fades()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Menu_Jukebox);
        game.Tap("#Play");
        game.Until(() => game.Sees("This song isn't loaded yet"));
        game.Tap("OK");
        game.Until(() => Playing() != 0);
        int song = Playing();
        game.Tap("Favourites");
        game.Tap("#Slot1");
        game.Until(() => game.Sees("Choose a song"));
        game.Tap("#Sleeve");
        game.Until(() => Playing(chorus: true) == song);
        double faded = game.Now + 4;
        game.Until(() => game.Now > faded);
        Assert.Equal((0, song), (Playing(), Playing(chorus: true)));
    }

    [Fact]
    public void Another_song_ends_the_one_that_plays_also_when_it_has_to_be_fetched()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Menu_Jukebox);
        game.Tap("#Play");
        game.Tap("OK");
        game.Until(() => Playing() != 0);
        int other = SysUser.Instance.u_music!.First(static row => row.music_id != Playing()).music_id;
        MenuJukeboxMain.Instance.Press(other);
        game.Tap("Cancel");
        Assert.Equal(0, Playing());
    }

    static int Playing(bool chorus = false) =>
        Scene.Current.Root.All<MenuJukeboxSoundManager>().Find(one => one.IsPreview == chorus)?.Song ?? 0;
}
