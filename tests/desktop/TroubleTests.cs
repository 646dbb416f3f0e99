using Quorel.Desktop;
using Quorel.Engine.Playing;

namespace Quorel.Tests.Desktop;

[Collection("scene")]
public sealed class TroubleTests : IDisposable
{
    readonly TestScene m_stage = new();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void A_player_hears_in_plain_words_why_the_game_cannot_begin()
    {
        string packed = Path.Combine(m_stage.Folder, "packed"), files = Path.Combine(m_stage.Folder, "player"),
            file = Path.Combine(m_stage.Folder, "file");
        Directory.CreateDirectory(LocalGame.PackageOf(packed));
        File.WriteAllText(file, "");
        using var lockedFile = new FileStream(
            Path.Combine(m_stage.Folder, "held"), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        foreach (var (cause, path, title) in new (Exception, string, string)[]
        {
            (Assert.Throws<IOException>(() => File.Open(lockedFile.Name, FileMode.Open, FileAccess.ReadWrite,
                FileShare.None)), files, "already open"),
            (Assert.Throws<IOException>(() => Directory.CreateDirectory(file)), file, "in the way"),
            (Assert.ThrowsAny<IOException>(() => Directory.CreateDirectory(file + "/a/b")), file + "/a/b",
                "in the way"),
            (new UnauthorizedAccessException("Access is denied"), files, "locked"),
            (new FileNotFoundException("world.bin"), files, "stage is empty"),
            (new InvalidOperationException("?"), files, "came loose"),
        })
            Assert.Contains(title, StartFailedException.Of(cause, path, packed).Title);
        Assert.Contains("stage is empty", StartFailedException.Of(new IOException(), files, files).Title);
    }

    [Fact]
    public void A_notice_needs_no_pictures_and_takes_one_answer()
    {
        var answers = new List<string>();
        Notice.Show("There's no room.", "[make] some", ["Try Again", "Close"], answers.Add);
        m_stage.RunFrames(2);
        var player = new PlayingHand(m_stage.Hands);
        Assert.True(player.Sees("[make] some") && player.Tap("Close"));
        m_stage.Until(() => answers.Count > 0);
        m_stage.RunFrames(2);
        Assert.Equal(["Close"], answers);
        Assert.False(player.Sees("There's no room."));
    }
}
