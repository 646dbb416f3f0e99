/*
 * Draws the departures board from board.svg, group by group, without the letters and without the
 * small texts that the menu covers. It borrows its measures and scale from AlbumPicture, so both
 * change together.
 */
using System.Xml.Linq;
using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>The departures board without its letters, which the game turns over by itself.</summary>
public sealed record BoardPicture : StoryPicture
{
    public const string Path = "Img/StoryIllust01/StoryIllust01_board.png";
    /// <summary>
    /// Tells the small texts in the head from its other shapes. It is compared as text, so it must
    /// be written just as in the drawing.
    /// </summary>
    const string SmallTextColour = "#B9AEDC";

    protected override string[] CodeFiles => [];
    protected override IEnumerable<string> Drawings => ["scenes/board"];

    protected override void Draw(string contentFolder, PeopleParts peopleParts, string path) =>
        Write(path, AlbumPicture.Width, AlbumPicture.Height,
            AlbumPicture.Scale, canvas => DrawBoard(canvas, contentFolder));

    static void DrawBoard(SKCanvas canvas, string contentFolder)
    {
        var scene = new SvgFile(System.IO.Path.Combine(contentFolder, "art", "scenes", "board.svg"));
        foreach (var layer in scene.Groups)
        {
            // Works on a copy, so the scene itself keeps its elements.
            var shownLayer = new XElement(layer);
            // The list is complete before anything is removed, as removing would disturb the
            // running search.
            shownLayer.Descendants().Where(IsUnderMenu).ToList().ForEach(static one => one.Remove());
            // A layer that is itself the letters has no parent in the copy and can't be removed,
            // so it is emptied.
            foreach (var letters in shownLayer.DescendantsAndSelf().Where(static one => Id(one) == "letters").ToList())
                if (letters.Parent != null) letters.Remove();
                else letters.RemoveNodes();
            Drawing.DrawDocument(canvas, scene.CropToWindow(shownLayer));
        }

        // The menu of stories covers the right half of the board's head, where the small texts are.
        static bool IsUnderMenu(XElement element) =>
            Id(element) == "pages"
                || Id(element.Parent) == "head" && element.Attribute("fill")?.Value == SmallTextColour;
    }

    static string? Id(XElement? element) => element?.Attribute("id")?.Value;
}
