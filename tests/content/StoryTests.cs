/*
 * Feeds short scripts, given as arrays of lines, to StoryReader.Read and checks the faults,
 * warnings and rows that come back. The static world built on the project's content folder serves
 * all the tests here, so the names in the expected messages depend on that content. The episode's
 * name, passed with the lines, comes back in each message as a .txt name, followed by the script
 * line's number where one line is to blame.
 */
using Quorel.Content.Stories;
using Quorel.Content.Tool;

namespace Quorel.Tests.Content;

public sealed class StoryTests
{
    static readonly StoryWorld s_world = new(ProjectFolder.Content);

    [Fact]
    public void A_draft_can_be_played()
    {
        var story = StoryReader.Read(s_world, "main_001_002",
        [
            "[place: stage, spring night]",
            "Sefa      off        Soon.",
            "[curtain: complete]",
        ]);
        Assert.Empty(story.Faults);
        Assert.Contains("main_001_002.txt:3: 1 lines; main stories have 60 to 90", story.Warnings);
    }

    [Fact]
    public void The_board_in_the_hall_says_what_it_said_until_the_hour_changes()
    {
        var story = StoryReader.Read(s_world, "test_001_001",
        [
            "[place: ferry hall, spring evening]",
            ".         .          One.",
            "[board: 20:00 A STORY]",
            "[board: off]",
            ".         .          Two.",
            "[place: stage, spring evening]",
            "[place: ferry hall, spring evening]",
            ".         .          Three.",
            "[place: ferry hall, spring night]",
            ".         .          Four.",
            "[curtain]",
        ]);
        // A Bg row names its picture in mArg1, and the texture entry with that label holds the
        // board's words in mFileType. The fourth entry is the return from the stage on the same
        // evening, which brings the words back; the last is the hall at night, where they are
        // gone.
        Assert.Equal(["", "20:00 A STORY", "", "20:00 A STORY", ""],
            story.Rows.Where(static row => row.mCommand == "Bg").Select(row =>
                story.UsedAssets.storyTextureDataList!.First(picture => picture.mLabel == row.mArg1).mFileType));
    }

    /// <summary>
    /// The expected text is only the start of the message, because the list of known names that
    /// follows grows with the content.
    /// </summary>
    [Theory]
    [InlineData("[place: moon, spring night]", "no place \"moon\"; there are home, stage, ")]
    [InlineData("[music: Humming]", "no song \"Humming\"; there are All Tickets Are Returns; ")]
    [InlineData("[sound: moo]", "no sound \"moo\"; there are click, ")]
    [InlineData("[enter: Nobody left]", "no person or thing \"Nobody\"; there are Nell, ")]
    [InlineData("Nobody    off        Soon.", "no person \"Nobody\"; there are Nell, ")]
    [InlineData("Nell      grim       Soon.", "no face \"grim\"; there are calm, ")]
    public void What_is_unknown_is_answered_with_what_there_is(string line, string fault) =>
        Assert.Contains(StoryReader.Read(s_world, "main_001_002", [line]).Faults,
            message => message.StartsWith("main_001_002.txt:1: " + fault, StringComparison.Ordinal));

    [Fact]
    public void An_episode_without_a_row_is_read_all_the_same() =>
        Assert.Collection(StoryReader.Read(s_world, "main_9", ["[sound: moo]", "[curtain]"]).Faults[..2],
            static missingRow =>
                Assert.Equal("main_9.txt: no row of world/tables/m_story_episode.tsv is this episode", missingRow),
            static unknownSound => Assert.StartsWith("main_9.txt:1: no sound", unknownSound));
}
