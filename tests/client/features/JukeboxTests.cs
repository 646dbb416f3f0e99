/*
 * Plays the client through TestGame and checks the jukebox: its greeting, the choice of favourite
 * songs, and which music sounds on other screens. What is heard is read from three places:
 * IsCuePlaying asks the mixer for a cue, AppBgmManager tells what kind of background music is on,
 * and GetPlayingSong asks the jukebox's own players. Songs may have to be fetched first, so a test
 * answers that window with OK or Cancel before it goes on.
 */
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Engine.Sound;
using Quorel.Features.Jukebox;
using Quorel.Platform.Sound;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class JukeboxTests
{
    /// <summary>
    /// The "fresh" player hasn't read the help, so its window comes up first and holds the greeting
    /// back.
    /// </summary>
    [Fact]
    public void Hester_greets_whoever_has_read_the_help_and_until_then_the_music_goes_on()
    {
        const string menuMusicCue = "11";
        const string greetingCue = "6";
        using var game = TestGame.SignIn("fresh");
        game.Open(ScreenType.Menu_Top);
        game.Open(ScreenType.Menu_Jukebox);
        game.Until(() => game.Sees("#TutorialDialog"));
        Assert.True(IsCuePlaying(menuMusicCue));
        Assert.False(IsCuePlaying(greetingCue));
        game.Back();
        // Both conditions belong in one poll, as the menu's music must be gone while the greeting
        // is heard.
        game.Until(() => !IsCuePlaying(menuMusicCue) && IsCuePlaying(greetingCue));
    }

    /// <summary>
    /// Compares the cue's name only, so equal names in different sheets are not told apart.
    /// </summary>
    static bool IsCuePlaying(string cue) =>
        SoundSystem.Current!.Mixer.GetAudible().Any(sound => sound.Cue.Name == cue);

    [Fact]
    public void A_chosen_song_plays_at_home_and_goes_on_in_the_menu()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Menu_Jukebox);
        Assert.NotEqual(AppBgmManager.BgmPlayStatus.Favorite, AppBgmManager.Instance!.bgmPlayStatus);
        game.Tap("Favourites");
        game.Until(() => game.Sees("Reset"));
        game.Tap(Targets.FirstFavouriteSong);
        game.Until(() => game.Sees("Choose a song"));
        game.Tap("#Sleeve");
        game.Until(() => game.Sees("This song isn't loaded yet"));
        game.Tap("OK");
        game.Until(() => !game.Sees("This song isn't loaded yet"));
        game.Tap("Choose");
        game.Until(() => !game.Sees("Choose a song"));
        game.Tap("Done");
        game.Until(() => !game.Sees("Reset"));
        // There are three places for favourites, and a number above 0 marks a filled one. Only the
        // first was chosen.
        Assert.Equal([true, false, false], AppBgmManager.Favourites.Select(static song => song > 0));
        game.Open(ScreenType.Mypage_Top);
        game.Until(() => AppBgmManager.Instance!.bgmPlayStatus == AppBgmManager.BgmPlayStatus.Favorite);
        game.Open(ScreenType.Menu_Top);
        Assert.Equal(AppBgmManager.BgmPlayStatus.Favorite, AppBgmManager.Instance!.bgmPlayStatus);
    }

    [Fact]
    public void A_show_is_cast_to_the_players_songs_and_a_duel_to_its_own()
    {
        const int favouriteSong = 3;
        using var game = TestGame.SignIn("stage");
        // Writes the favourite straight into the saved data, without the way through the jukebox.
        AppSaveDataManager.SetInt(SysOption.localKeyJukebox1, favouriteSong);
        // The two expected states differ, so the music left over from the first casting can't
        // satisfy the wait for the second.
        foreach (var (program, expectedStatus) in ((int, AppBgmManager.BgmPlayStatus)[])
            [(1, AppBgmManager.BgmPlayStatus.Favorite), (EventIds.Duels, AppBgmManager.BgmPlayStatus.OnePiece)])
        {
            game.OpenCasting(program);
            game.Until(() => AppBgmManager.Instance!.bgmPlayStatus == expectedStatus);
        }
        const string duelSong = "jukebox908_1";
        game.Until(static () => IsCuePlaying(duelSong));
    }

    [Fact]
    public void A_songs_chorus_can_be_played_while_the_song_itself_fades()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Menu_Jukebox);
        game.Tap("#Play");
        game.Until(() => game.Sees("This song isn't loaded yet"));
        game.Tap("OK");
        game.Until(() => GetPlayingSong() != 0);
        int song = GetPlayingSong();
        game.Tap("Favourites");
        game.Tap(Targets.FirstFavouriteSong);
        game.Until(() => game.Sees("Choose a song"));
        game.Tap("#Sleeve");
        game.Until(() => GetPlayingSong(isPreview: true) == song);
        // Waits on the game's own clock for the song to fade out. Then the song's player must be
        // silent while the preview still plays the same song.
        double fadeEnd = game.Now + 4;
        game.Until(() => game.Now > fadeEnd);
        Assert.Equal(0, GetPlayingSong());
        Assert.Equal(song, GetPlayingSong(isPreview: true));
    }

    [Fact]
    public void Another_song_ends_the_one_that_plays_also_when_it_has_to_be_fetched()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Menu_Jukebox);
        game.Tap("#Play");
        game.Tap("OK");
        game.Until(() => GetPlayingSong() != 0);
        int otherSong = SysUser.Instance.u_music!.First(static row => row.music_id != GetPlayingSong()).music_id;
        // The new song isn't loaded, so a window asks first. Even though the player cancels, the
        // old song must have ended.
        MenuJukeboxMain.Instance.TogglePlay(otherSong);
        game.Tap("Cancel");
        Assert.Equal(0, GetPlayingSong());
    }

    /// <summary>
    /// Players are told apart by IsPreview. 0 means that there is no such player, or that it has no
    /// song.
    /// </summary>
    static int GetPlayingSong(bool isPreview = false) =>
        Scene.Current.Root.FindAll<MenuJukeboxSoundManager>()
            .Find(player => player.IsPreview == isPreview)?.SongId ?? 0;
}
