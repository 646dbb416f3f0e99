/*
 * Lays out typed text and joins the codes of the resulting letters, so each case compares the
 * signs a reader sees with those that were typed. Colour marks and line breaks yield no letters
 * and so drop out of the expected text.
 */
using Quorel.Engine.Text;

namespace Quorel.Tests.Engine;

public sealed class TypedTests
{
    /// <summary>
    /// Colour marks do not count as neighbours of a quote. A quote behind a dash opens before a
    /// letter and closes before a blank or the end. A hyphen within a word or before a digit stays.
    /// </summary>
    [Theory]
    [InlineData("\"Aye,\" he said. \"I'm off.\"", "“Aye,” he said. “I’m off.”")]
    [InlineData("He said\n\"Aye\"\n'Aye'", "He said“Aye”‘Aye’")]
    [InlineData("(\"Row A\"), [FF0099]\"mine\"[-] and \"[FF0099]yours[-]\"", "(“Row A”), “mine” and “yours”")]
    [InlineData("\"Was it 'aye'?\" \"'Aye.'\"", "“Was it ‘aye’?” “‘Aye.’”")]
    [InlineData("He—\"the seal\"—and \"I never—\" \"But—[-]\"", "He—“the seal”—and “I never—” “But—”")]
    [InlineData("'Tis seven o'clock in '19", "’Tis seven o’clock in ’19")]
    [InlineData("the actors' hour, rock 'n' roll", "the actors’ hour, rock ’n’ roll")]
    [InlineData("-", "–")]
    [InlineData("- pt, ice-cold, -5, twenty - no, [FF0099]-[-]", "– pt, ice-cold, -5, twenty – no, –")]
    [InlineData("\"...and there\" “stays” ‘curly’", "“...and there” “stays” ‘curly’")]
    public void Typed_signs_are_shown_as_printed_ones(string typedText, string shownText)
    {
        var layout = new TextLayout();
        layout.LayOut(typedText, Font.Of(FontWeight.SemiBold), size: 20);
        Assert.Equal(shownText, string.Concat(layout.Letters.ToArray().Select(static letter => (char)letter.Code)));
    }
}
