using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorel.Content.Pictures;
using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Staging;

/// <summary>
/// Draws the pieces of a place that move by themselves, such as doors, each as a picture of its own, and the layers
/// without these pieces.
/// </summary>
public static class SceneryPiecePictures
{
    /// <summary>The size of a piece's picture in units, and where the piece's own point lies in it.</summary>
    public const int Size = 640, OriginX = 320, OriginY = 560;

    /// <summary>The middle of the window in the drawings of places, which count from the upper left.</summary>
    public const int MiddleX = 800, MiddleY = 360;

    public static string PathOf(StagedScene scene, string thingOrLayer) => $"Img/Stage/{scene.Name}_{thingOrLayer}.png";

    /// <summary>Returns the layers of a place's drawing of which the scene moves single pieces.</summary>
    public static HashSet<string> LayersOf(StagedScene scene) =>
        [.. scene.Things.Values.Select(static thing => thing.SceneryPiece?.Layer).OfType<string>()];

    public static IEnumerable<Job> All(string contentFolder, IEnumerable<StagedScene> scenes) =>
        from scene in scenes
        where scene.PlaceFile != null
        from layer in LayersOf(scene)
        let pieces = scene.Things.Where(thing => thing.Value.SceneryPiece?.Layer == layer).ToList()
        select new Job(PathOf(scene, layer),
            [scene.PlaceFile!,
                .. PictureJobs.FindCodeFiles(contentFolder, "SceneJobs", "../staging/SceneryPiecePictures")],
            string.Join(' ', pieces.Select(static piece => piece.Key + piece.Value.DrawingName)),
            path => Draw(path, scene, layer, pieces))
        { FurtherOutputs = [.. pieces.Select(piece => PathOf(scene, piece.Key))] };

    static void Draw(string path, StagedScene scene, string layer, List<KeyValuePair<string, StagedScene.Thing>> pieces)
    {
        var file = new SvgFile(scene.PlaceFile!);
        var remainingLayer = new XElement(file.Groups.First(one => one.Attribute("id")!.Value == layer));
        foreach (var (name, thing) in pieces)
        {
            var (_, x, y) = thing.SceneryPiece!.Value;
            // Of several pieces at one place, such as the hands of a clock, the uppermost one is taken.
            var piece = remainingLayer.Descendants()
                .Last(element => element.Name.LocalName == "g"
                    && Regex.IsMatch(element.Attribute("transform")?.Value ?? "", $@"[( ]{x} {y}\)"));
            piece.Remove();
            using var pieceBitmap = Drawing.CreateBitmap(Size, Size);
            using (var canvas = new SKCanvas(pieceBitmap))
            {
                var group = new XElement(remainingLayer.Name, piece);
                var (left, top) = (x - OriginX, y - OriginY);
                Drawing.DrawDocument(canvas, file.CreateDocument(group, left, top, Size, Size));
            }
            Drawing.WritePng(pieceBitmap, Path.Combine(Path.GetDirectoryName(path)!,
                Path.GetFileName(PathOf(scene, name))));
        }
        using var sheet = Drawing.CreateBitmap((int)(SceneJobs.SheetWidth * SceneJobs.Scale),
            (int)(SceneJobs.SheetHeight * SceneJobs.Scale));
        using (var canvas = new SKCanvas(sheet))
        {
            canvas.Scale(SceneJobs.Scale);
            SceneJobs.DrawOnSheet(canvas, file, remainingLayer);
        }
        using var croppedSheet = Drawing.WithoutClearRowsAbove(sheet);
        Drawing.WritePng(croppedSheet, path);
    }
}
