using Quorel.Engine.Movies;

namespace Quorel.Features.Movie;

/// <summary>
/// Controls films on objects that have a <see cref="MediaPlayer"/>; for other objects the methods do nothing.
/// </summary>
public static class MoviePlayerUtils
{
    /// <summary>Opens the downloaded film, or the one that came with the program, and starts it.</summary>
    public static MediaPlayer? MovieShow(SceneObject? filmObject, string moviePath)
    {
        if (FindPlayer(filmObject) is not { } player) return null;
        var downloaded = AppAssetManager.PathPrivate + "resource/" + moviePath;
        player.Open(File.Exists(downloaded) ? downloaded : AppPath.Root + "AssetBundle/" + moviePath);
        player.Start();
        return player;
    }

    public static void MoviePlay(SceneObject? filmObject)
    {
        if (FindPlayer(filmObject) is not { } player) return;
        if (player.IsPaused) player.Pause(false);
        else if (player.State != MovieState.Playing) player.Start();
    }

    public static void MoviePause(SceneObject? filmObject) => FindPlayer(filmObject)?.Pause(true);
    [ForPatches] public static void MovieRewind(SceneObject? filmObject) => FindPlayer(filmObject)?.Start();
    [ForPatches] public static bool MovieIsPlaying(SceneObject? filmObject) =>
        FindPlayer(filmObject) is { State: MovieState.Playing, IsPaused: false };
    [ForPatches]
    public static bool MovieIsPause(SceneObject? filmObject) => FindPlayer(filmObject) is { IsPaused: true };
    [ForPatches] public static void StopMovieShow(SceneObject? filmObject) => FindPlayer(filmObject)?.Close();

    static MediaPlayer? FindPlayer(SceneObject? filmObject) => filmObject.LiveOrNull()?.Get<MediaPlayer>();
}
