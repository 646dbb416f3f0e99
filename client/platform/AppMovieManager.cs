/*
 * Sets up movie players on picture objects and drives them: Tick calls onUpdate on the players in
 * the list, so a movie only advances while its player is listed.
 */
namespace Quorel.Platform;

/// <summary>The movies of a screen.</summary>
public sealed class AppMovieManager : SingletonComponent<AppMovieManager>
{
    readonly List<AppMoviePlayer> m_playerList = [];

    /// <param name="file">The movie's name; folder and ending don't matter.</param>
    [ForPatches] public AppMoviePlayer CreatePlayer(string file, SceneObject pictureObject)
    {
        var player = pictureObject.GetOrAdd<AppMoviePlayer>();
        // Closes what a reused player had open and resets volume and loop, so it must come before
        // the new path is opened.
        player.onAwake();
        player.SetMoviePath(AppAssetManager.PathPrivate
            + $"resource/movie/{Path.GetFileNameWithoutExtension(file)}.mp4");
        player.onStart();
        m_playerList.Add(player);
        return player;
    }

    public void RemovePlayer(AppMoviePlayer player)
    {
        m_playerList.Remove(player);
        player.onDestroy();
    }

    public void RemovePlayerAll()
    {
        while (m_playerList.Count > 0) RemovePlayer(m_playerList[^1]);
    }

    protected override void Tick(float step)
    {
        for (int i = 0; i < m_playerList.Count; i++) m_playerList[i].onUpdate();
    }

    /// <summary>
    /// Closing the players also gives their pictures the earlier texture back.
    /// </summary>
    protected override void onDestroy() => RemovePlayerAll();
}
