using Quorel.Content.Tool;

namespace Quorel.Tests.Desktop;

[Collection("scene"), TestCaseOrderer("Quorel.Tests.SharesOfCases", "Quorel.Tests")]
public sealed class PlayedTests
{
    static readonly string s_folder = Path.Combine(ProjectFolder.Root, "tests", "plays");

    /// <summary>All but the one about the film, which is a short one in tests.</summary>
    public static TheoryData<string> Plays =>
        [.. Directory.GetFiles(s_folder).Select(file => Path.GetFileName(file)).Where(play => play != "film.play")
            .Order(StringComparer.Ordinal)];

    [Theory]
    [MemberData(nameof(Plays))]
    public void A_play_reaches_its_end(string play) => TestGame.PlayAll(Path.Combine(s_folder, play));

    /// <summary>What lies further down in its lists is reached there, too.</summary>
    [Theory]
    [InlineData("show.play")]
    [InlineData("duel.play")]
    public void A_play_reaches_its_end_in_an_upright_window(string play) =>
        TestGame.PlayAll(Path.Combine(s_folder, play), new(720, 1280));

    /// <summary>Nothing is paid twice, answered unread or undone when something new comes under the finger.</summary>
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
        Assert.Equal(TestGame.Requests(file), TestGame.Requests(file, beat: 0.2));
    }
}
