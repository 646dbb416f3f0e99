/*
 * Checks GlyphAtlas by asking it for glyphs directly, without a scene. Find answers null when the
 * texture has no room left; the caller must then call Restart and ask again, which is the path the
 * first test drives with 4000 letters. The others measure outlines and white space, which has a
 * width in the font but no picture in the atlas.
 */
using Quorel.Engine.Text;

namespace Quorel.Tests.Engine;

public sealed class GlyphAtlasTests
{
    [Fact]
    public void Thousands_of_letters_find_room()
    {
        using var atlas = new GlyphAtlas(maxHeight: 1024);
        const int firstKanji = 0x4E00, letterCount = 4000;
        int restartCount = 0;
        for (int code = firstKanji; code < firstKanji + letterCount; code++)
        {
            var key = new GlyphKey(FontWeight.SemiBold, code, Pixels: 30, Outline: 0, QuarterPixelsToRight: 0);
            if (atlas.Find(key) != null) continue;
            restartCount++;
            atlas.Restart();
            Assert.NotNull(atlas.Find(key));
        }
        // The texture must have grown to its full height, and not beyond.
        Assert.Equal(1024, atlas.Texture.Height);
        Assert.InRange(restartCount, 1, 4);
        // Generation starts at 1 and goes up by one with each restart, so a holder of glyphs can
        // tell that they are out of date.
        Assert.Equal(restartCount + 1, atlas.Generation);
    }

    [Fact]
    public void An_outline_is_wider_than_its_letter_and_a_space_is_nothing()
    {
        using var atlas = new GlyphAtlas();
        var letter = atlas.Find(new(FontWeight.ExtraBold, 'o', Pixels: 40, Outline: 0, QuarterPixelsToRight: 0))!;
        var outline = atlas.Find(new(FontWeight.ExtraBold, 'o', Pixels: 40, Outline: 12, QuarterPixelsToRight: 0))!;
        // An outline of 12 widens the letter by about 6 pixels in all, not by 12 on each side.
        Assert.InRange(outline.Width - letter.Width, 5, 7);
        var space = atlas.Find(new(FontWeight.ExtraBold, ' ', Pixels: 40, Outline: 0, QuarterPixelsToRight: 0))!;
        Assert.Equal(0, space.Width);
        // The middle of an "o" is hollow, so the whole row is searched for a dense pixel, not just
        // its centre.
        Assert.Contains(Enumerable.Range(0, letter.Width), x => GetAlphaInMiddleRow(x) > 200);

        byte GetAlphaInMiddleRow(int x)
        {
            int middleRow = letter.Y + letter.Height / 2;
            int pixel = middleRow * atlas.Texture.Width + letter.X + x;
            return atlas.Texture.Pixels![pixel * 4 + 3];
        }
    }

    /// <summary>
    /// Most fonts lack some of these space characters. Each must still have its width, here in parts of the font's
    /// size.
    /// </summary>
    [Theory]
    [InlineData('\u00A0', null)]
    [InlineData('\u3000', 1f)]
    [InlineData('\u2003', 1f)]
    [InlineData('\u2004', 1 / 3f)]
    [InlineData('\u2009', 1 / 5f)]
    [InlineData('\u200B', 0f)]
    public void White_space_is_as_wide_with_every_font_and_never_drawn(char space, float? width)
    {
        using var atlas = new GlyphAtlas();
        foreach (var weight in Enum.GetValues<FontWeight>())
        {
            var font = Font.Of(weight);
            // Null stands for the width of the font's ordinary space, as for the no-break space.
            Assert.Equal(width ?? font.Width(' '), font.Width(space));
            Assert.Equal(0, atlas.Find(new(weight, space, Pixels: 30, Outline: 8, QuarterPixelsToRight: 0))!.Width);
        }
    }
}
