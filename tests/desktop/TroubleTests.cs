/*
 * Checks what a player is told when the game cannot start, and that a notice can be answered. The
 * first test feeds causes to StartFailedException.Of, some of them real errors provoked in the
 * test scene's folder, and looks for a telling phrase in the title. The second taps a notice
 * through PlayingHand. xUnit creates the class anew for each test, so each has its own TestScene,
 * disposed afterwards.
 */
using Quorel.Desktop;
using Quorel.Engine.Playing;

namespace Quorel.Tests.Desktop;

[Collection("scene")]
public sealed class TroubleTests : IDisposable
{
    readonly TestScene m_testScene = new();

    public void Dispose() => m_testScene.Dispose();

    [Fact]
    public void A_player_hears_in_plain_words_why_the_game_cannot_begin()
    {
        string packedFolder = Path.Combine(m_testScene.Folder, "packed");
        string playerFolder = Path.Combine(m_testScene.Folder, "player");
        string existingFile = Path.Combine(m_testScene.Folder, "file");
        Directory.CreateDirectory(LocalGame.PackageFolderIn(packedFolder));
        File.WriteAllText(existingFile, "");
        // The handle stays open with FileShare.None, so the first case below gets a real sharing
        // error from the platform.
        using var lockedFile = new FileStream(
            Path.Combine(m_testScene.Folder, "held"), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        foreach (var (cause, path, title) in new (Exception Cause, string Path, string Title)[]
        {
            (Assert.Throws<IOException>(() => File.Open(lockedFile.Name, FileMode.Open,
                FileAccess.ReadWrite, FileShare.None)), playerFolder, "already open"),
            (Assert.Throws<IOException>(() => Directory.CreateDirectory(existingFile)), existingFile, "in the way"),
            (Assert.ThrowsAny<IOException>(() => Directory.CreateDirectory(existingFile + "/a/b")),
                existingFile + "/a/b", "in the way"),
            (new UnauthorizedAccessException("Access is denied"), playerFolder, "locked"),
            (new FileNotFoundException("world.bin"), playerFolder, "stage is empty"),
            (new InvalidOperationException("?"), playerFolder, "came loose"),
        })
            Assert.Contains(title, StartFailedException.Of(cause, path, packedFolder).Title);
        // Here the last argument is a folder in which the test made no package folder, so even a
        // bare IOException leads to the title that only the FileNotFoundException had above.
        Assert.Contains("stage is empty", StartFailedException.Of(new IOException(), playerFolder, playerFolder).Title);
    }

    [Fact]
    public void A_notice_needs_no_pictures_and_takes_one_answer()
    {
        var answers = new List<string>();
        Notice.Show("There's no room.", "[make] some", ["Try Again", "Close"], answers.Add);
        m_testScene.RunFrames(2);
        var player = new PlayingHand(m_testScene.Touches);
        Assert.True(player.Sees("[make] some") && player.Tap("Close"));
        m_testScene.Until(() => answers.Count > 0);
        // Further frames give a second answer the chance to arrive and the notice the time to go.
        m_testScene.RunFrames(2);
        Assert.Equal(["Close"], answers);
        Assert.False(player.Sees("There's no room."));
    }
}
