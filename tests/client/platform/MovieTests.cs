/*
 * Plays a small movie through AppMovieManager and checks its picture, its pause, its end and its
 * failure. The constructor writes a clip of one second, ten pictures at ten a second with silent
 * sound, and closes it before a test opens it. PassSeconds moves the game's time on in ten frames
 * and gives the reader of the pictures a little real time between them.
 */
using Quorel.Assets;
using Quorel.Engine.Movies;
using Quorel.Engine.Scenes;
using Quorel.Engine.Sound;
using Quorel.Engine.Widgets;
using Quorel.Platform;
using SkiaSharp;

namespace Quorel.Tests.Platform;

[Collection("scene")]
public sealed class MovieTests : IDisposable
{
    readonly TestScene m_testScene = new();
    readonly AppMovieManager m_movies;

    public MovieTests()
    {
        new SceneObject("sound").Add<SoundSystem>();
        m_movies = new SceneObject("screen").Add<AppMovieManager>();
        Directory.CreateDirectory(AppAssetManager.PathPrivate + "resource/movie");
        using var file = File.Create(AppAssetManager.PathPrivate + "resource/movie/clip.mp4");
        using var bitmap = new SKBitmap(8, 4);
        bitmap.Erase(SKColors.Red);
        using var picture = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        MovieFile.Write(file, width: 8, height: 4, rate: 10, [.. Enumerable.Repeat(picture.ToArray(), 10)],
            Wave.Pack(rate: 8000, [new float[8000]]));
    }

    public void Dispose() => m_testScene.Dispose();

    void PassSeconds(double seconds)
    {
        for (int part = 0; part < 10; part++)
        {
            Thread.Sleep(1); // pictures are read beside the game
            m_testScene.RunFrames(count: 1, seconds / 10);
        }
    }

    [Fact]
    public void A_movie_shows_itself_and_tells_its_end_once()
    {
        var picture = new SceneObject("picture").Add<Picture>();
        // The name leads to resource/movie/clip.mp4, so neither its folder nor its extension
        // counts.
        var player = m_movies.CreatePlayer("films/clip.avi", picture.Object);
        int endCount = 0;
        player.Play(() => endCount++);
        PassSeconds(0.5);
        // Frames of zero seconds wait for the picture without moving the movie on.
        m_testScene.Until(() => picture.Texture != null, frameSeconds: 0);
        Assert.Equal((8, 4), (picture.Texture?.Width, picture.Texture?.Height));
        player.Pause();
        // The pause outlasts the whole clip, so an end here would mean that its time still ran.
        PassSeconds(2);
        Assert.Equal(MovieState.Playing, player.Status());
        Assert.Equal(0, endCount);
        player.Resume();
        // 0.5 and 0.7 seconds pass the end of the clip. The further 0.1 would show an end told
        // twice.
        PassSeconds(0.7);
        PassSeconds(0.1);
        Assert.Equal(MovieState.Ended, player.Status());
        Assert.Equal(1, endCount);

        m_movies.RemovePlayerAll();
        Assert.Null(picture.Texture);
        Assert.False(picture.Enabled);
    }

    /// <summary>
    /// The length is the number of bytes left of the clip, down to an empty file.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(200)]
    public void A_broken_movie_fails_without_an_end(int length)
    {
        var path = AppAssetManager.PathPrivate + "resource/movie/clip.mp4";
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..length]);
        bool hasEnded = false;
        var player = m_movies.CreatePlayer("clip", new SceneObject("picture").Add<Picture>().Object);
        player.Play(() => hasEnded = true);
        PassSeconds(2);
        Assert.Equal(MovieState.Failed, player.Status());
        Assert.False(hasEnded);
    }
}
