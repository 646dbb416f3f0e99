using Quorel.Engine.Movies;

namespace Quorel.Features.Movie;

/// <summary>
/// Controls films on objects that have a <see cref="MediaPlayer"/>; for other objects the methods do nothing.
/// </summary>
public static class MoviePlayerUtils
{
    /// <summary>Opens the downloaded film, or the one that came with the program, and starts it.</summary>
    public static MediaPlayer? MovieShow(SceneObject? thing, string moviePath)
    {
        if (FindPlayer(thing) is not { } player) return null;
        var downloaded = AppAssetManager.PathPrivate + "resource/" + moviePath;
        player.Open(File.Exists(downloaded) ? downloaded : AppPath.Root + "AssetBundle/" + moviePath);
        player.Start();
        return player;
    }

    public static void MoviePlay(SceneObject? thing)
    {
        if (FindPlayer(thing) is not { } player) return;
        if (player.IsPaused) player.Pause(false);
        else if (player.State != MovieState.Playing) player.Start();
    }

    public static void MoviePause(SceneObject? thing) => FindPlayer(thing)?.Pause(true);
    public static void MovieRewind(SceneObject? thing) => FindPlayer(thing)?.Start();
    public static bool MovieIsPlaying(SceneObject? thing) =>
        FindPlayer(thing) is { State: MovieState.Playing, IsPaused: false };
    public static bool MovieIsPause(SceneObject? thing) => FindPlayer(thing) is { IsPaused: true };
    public static void StopMovieShow(SceneObject? thing) => FindPlayer(thing)?.Close();

    static MediaPlayer? FindPlayer(SceneObject? thing) => thing.LiveOrNull()?.Get<MediaPlayer>();
}
