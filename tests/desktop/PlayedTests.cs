using Quorel.Content.Tool;

namespace Quorel.Tests.Desktop;

[Collection("scene"), TestCaseOrderer("Quorel.Tests.CaseSharing", "Quorel.Tests")]
public sealed class PlayedTests
{
    static readonly string s_folder = Path.Combine(ProjectFolder.Root, "tests", "plays");

    /// <summary>All plays but film.play, as films are too short in tests.</summary>
    public static TheoryData<string> Plays =>
        [.. Directory.GetFiles(s_folder).Select(file => Path.GetFileName(file)).Where(play => play != "film.play")
            .Order(StringComparer.Ordinal)];

    [Theory]
    [MemberData(nameof(Plays))]
    public void A_play_reaches_its_end(string play) => TestGame.RunPlay(Path.Combine(s_folder, play));

    /// <summary>In an upright window the play must also reach what lies further down in the lists.</summary>
    [Theory]
    [InlineData("cards.play")]
    [InlineData("show.play")]
    [InlineData("duel.play")]
    public void A_play_reaches_its_end_in_an_upright_window(string play) =>
        TestGame.RunPlay(Path.Combine(s_folder, play), new(500, 900));

    /// <summary>
    /// Repeated taps pay nothing twice, answer nothing unread and undo nothing, when something new comes under the
    /// finger.
    /// </summary>
    [Theory]
    [InlineData("capsules.play")]
    [InlineData("capsules-ten.play")]
    [InlineData("casts.play")]
    [InlineData("choice.play")]
    [InlineData("company-lost.play")]
    [InlineData("departures.play")]
    [InlineData("encore-next.play")]
    [InlineData("friends.play")]
    [InlineData("other-boats.play")]
    [InlineData("presents.play")]
    [InlineData("profile.play")]
    [InlineData("shop.play")]
    public void Whoever_taps_everything_three_times_asks_the_server_for_the_same(string play)
    {
        string file = Path.Combine(s_folder, play);
        Assert.Equal(TestGame.RecordRequests(file), TestGame.RecordRequests(file, tapInterval: 0.2));
    }
}
