/*
 * Gives Play.Read scripts split into lines and checks the profile and steps it returns, or the
 * FormatException it throws for a line it can't accept.
 */
using Quorel.Desktop.Plays;

namespace Quorel.Tests.Desktop;

public sealed class PlayTests
{
    [Fact]
    public void Reads_every_kind_of_step()
    {
        var play = Play.Read("""
            # a comment
            player middle
            give card 37
            wait screen Title_Top
            wait text "Say \"yes\""
            tap "OK, go on"
            tap #Btn_Main
            hold #Chr1/CardIcon
            drag #List -20 135.5
            type "Robin"
            back
            network off
            restart
            erase 3
            clock 07:30
            clock +31d/00:10
            see "one"
            not see "two"
            picture title
            """.Split('\n'));
        Assert.Equal("middle", play.Profile);
        Assert.Equal(Enumerable.Range(3, 17), play.Steps.Select(step => step.Line));
    }

    [Theory]
    [InlineData("wait screen Nowhere")]
    [InlineData("open Nowhere")]
    [InlineData("open 999")]
    [InlineData("wait screen Menu_Option_Sound")]
    [InlineData("open Menu_Option_Sound")]
    [InlineData("give card")]
    [InlineData("give card 37")]
    [InlineData("tap Button")]
    [InlineData("tap")]
    [InlineData("drag #List 4")]
    [InlineData("see \"open")]
    [InlineData("back twice")]
    [InlineData("network slow")]
    [InlineData("clock 25:00")]
    [InlineData("erase all")]
    [InlineData("jump \"high\"")]
    [InlineData("back\nplayer full")]
    public void Says_which_line_is_no_step(string text)
    {
        var fault = Assert.Throws<FormatException>(() => Play.Read(text.Split('\n')));
        Assert.StartsWith($"line {text.Split('\n').Length}: ", fault.Message);
    }
}
