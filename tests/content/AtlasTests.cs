/*
 * Writes a small SVG kit to a temporary folder, packs its parts into an atlas sheet and checks
 * both the JSON record and the drawn pixels. The record says where each part landed, so the pixel
 * checks look positions up there and don't rely on a fixed layout.
 */
using System.Text.Json;
using Quorel.Content.Pictures;
using SkiaSharp;

namespace Quorel.Tests.Content;

public sealed class AtlasTests : IDisposable
{
    readonly string m_folder = Directory.CreateTempSubdirectory("atlas").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [Fact]
    public void Parts_are_cut_at_twice_their_size_with_their_borders()
    {
        var kitFile = Path.Combine(m_folder, "kit.svg");
        // The path in White has no fill, so it is black by the rules of SVG, and it runs to x = 99
        // to leave the part's 10 units. The circle takes its white from the group's color.
        File.WriteAllText(kitFile, """
            <svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 200 100">
            <defs><rect id="box" width="30" height="20"/><linearGradient id="unused"/></defs>
            <g id="sheet"><rect width="200" height="100" fill="#00F"/></g>
            <g id="Red" data-size="30 20" data-pad="1 2 3 4" data-slice="5 6 7 8" fill="#F00"
                transform="translate(90 9)">                <use xlink:href="#box"/></g>
            <g id="White" data-size="10 10" data-edge="2" color="#FFFFFF" transform="translate(9 9)">
                <circle cx="5" cy="5" r="3" fill="currentColor"/><path d="M8,0H99V2H8Z"/></g>
            </svg>
            """);
        var sheet = new AtlasSheet(KitFile.Read(kitFile));

        using var record = JsonDocument.Parse(sheet.ToJson());
        var sprites = record.RootElement.GetProperty("sprites");
        var red = sprites.GetProperty("Red");
        Assert.Equal("60 40 [2,4,6,8] [10,12,14,16]",
            $"{red.GetProperty("w")} {red.GetProperty("h")} {red.GetProperty("pad")} {red.GetProperty("slice")}");

        using var picture = sheet.Draw();
        // Takes x and y from the part's own corner, in atlas pixels, which are half a unit of the
        // kit.
        SKColor GetColour(string name, int x, int y) =>
            picture.GetPixel(sprites.GetProperty(name).GetProperty("x").GetInt32() + x,
                sprites.GetProperty(name).GetProperty("y").GetInt32() + y);
        Assert.Equal(new SKColor(255, 0, 0), GetColour("Red", 0, 0));
        Assert.Equal(new SKColor(255, 0, 0), GetColour("Red", 60, 39));   // its edge is repeated once
        Assert.Equal(0, GetColour("Red", 61, 20).Alpha);
        Assert.Equal(SKColors.White, GetColour("White", 10, 10));
        // White is 20 pixels wide, columns 0 to 19. Its data-edge of 2 is doubled as well, so
        // columns 20 to 23 repeat the edge and 24 is empty.
        Assert.Equal(SKColors.Black, GetColour("White", 23, 1));          // a wide edge is repeated as often as asked
        Assert.Equal(0, GetColour("White", 24, 1).Alpha);                 // what leaves the part's size is cut off
    }
}
