/*
 * Plays chosen parts of one scene and writes pictures of it, side by side, as PNG sheets. Draw
 * finds the scene and its parts by name, tells the options apart by their shape, and joins the
 * parts into one sequence. It then works out the times, asks the play for a picture at each, and
 * hands them to Write, which lays them out and disposes of them. Whatever is expected to go wrong
 * ends in Fail, with a message on the error stream and the result 1 instead of 0.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Quorel.Content.Pictures;
using SkiaSharp;

namespace Quorel.Content.Staging;

/// <summary>Any scene as a strip of pictures, played and drawn by the game itself.</summary>
public static partial class StripPicture
{
    const int Gap = 4;

    /// <summary>The largest size of a sheet, in pixels.</summary>
    const int MaxSheetWidth = 1720, MaxSheetHeight = 1800;

    /// <param name="options">
    /// A time between pictures, or "lines" for one of each line, a span "from-to" in seconds, character numbers "1,2,3"
    /// for the roles in their order, the size of the window "360x640".
    /// </param>
    public static int Draw(string contentFolder, string packed, string name, string file, string[] options)
    {
        var vocabulary = new SceneVocabulary(contentFolder);
        // A name such as "scene:first+second" picks parts after the colon; without a colon this
        // stays empty and selects all parts.
        string partNames = name.Contains(':') ? name[(name.IndexOf(':') + 1)..] : "";
        // Compares the end of "folder/name", so the folder can be left out unless two scenes then
        // match.
        var matchingScenes = StagedScene.All(vocabulary)
            .Where(one => $"{one.Folder}/{one.Name}".EndsWith(name.Split(':')[0], StringComparison.Ordinal)).ToList();
        if (matchingScenes.Count == 0) return Fail($"no scene is called {name}");
        if (matchingScenes.Count > 1)
            return Fail(string.Join(" or ", matchingScenes.Select(static one => $"{one.Folder}/{one.Name}")) + "?");
        var scene = matchingScenes[0];
        if (scene.Faults.Count > 0) return Fail(string.Join('\n', scene.Faults));
        // Splitting an empty text gives one empty piece, which every name contains, so all named
        // parts are taken. Otherwise each piece takes the first part with a matching name, in the
        // order asked for.
        var parts = partNames.Split('+')
            .SelectMany(wantedPart => scene.Parts.Where(one => one.Names.Any(partName => partName.Contains(wantedPart)))
                .Take(partNames == "" ? int.MaxValue : 1)).ToList();
        if (parts.Count == 0)
            return Fail($"{scene.Name} has {string.Join(", ", scene.Parts.SelectMany(static part => part.Names))}");

        double usualInterval = scene.Kind.PlaysPartsInOrder ? 4 : 0.5; // seconds from picture to picture
        // The first option of digits and dots wins.
        double interval = options.Where(static option => SecondsPattern().IsMatch(option)).Select(Number)
            .FirstOrDefault(usualInterval);
        double[]? timeRange = options.Where(static one => one.Contains('-'))
            .Select(static one => one.Split('-').Select(Number).ToArray()).FirstOrDefault();
        // A cast needs a comma to be recognised; a lone number is read as the interval.
        string[] cast = options.Where(static one => one.Contains(',')).Select(static one => one.Split(','))
            .FirstOrDefault([]);
        int[] usualWindow = [426, 240];
        int[] window = options.Where(static one => one.Contains('x'))
            .Select(static size => size.Split('x').Select(int.Parse).ToArray()).FirstOrDefault(usualWindow);
        var sequence = SequenceList.JoinParts(scene, parts);
        // Times count from the start of the joined sequence, so the default span begins at 0
        // wherever the parts lie in the scene.
        var (firstTime, lastTime) = timeRange is [var from, var to]
            ? (from, to)
            : (0, sequence.EndTime - sequence.StartTime);
        using var play = new StagedPlay(vocabulary, packed, sequence, cast, (window[0], window[1]));
        bool showsEachSpokenLine = options.Contains("lines");
        // Both ends of the span get a picture: 0 to 2 at 0.5 gives five. The extra 0.001 keeps the
        // last one when division falls just short, as 0.3 / 0.1 does. For spoken lines, a cue's
        // time is moved from the scene to the joined sequence, and the picture is taken 0.8
        // seconds into the speech, or halfway if that is sooner: a line of one second is shown at
        // 0.5.
        var times = !showsEachSpokenLine
            ? Enumerable.Range(0, (int)((lastTime - firstTime) / interval + 1.001))
                .Select(i => firstTime + i * interval)
            : from timedPart in sequence.Parts
              from cue in scene.Cues
              where cue.Action == "says" && scene.Parts[cue.PartIndex] == timedPart.Part
              let speechStart = cue.Time - timedPart.Part.StartTime + timedPart.At - sequence.StartTime
              let time = speechStart + Math.Min(0.8, cue.Duration / 2)
              where time >= firstTime && time <= lastTime
              orderby time
              select time;
        List<SKBitmap> pictures = [.. times.Select(play.PictureAt)];
        if (pictures.Count == 0) return Fail("nobody says anything there");
        Write(pictures, file);
        return 0;
    }

    /// <summary>Writes the pictures on a sheet, or on several numbered ones where one is too small.</summary>
    static void Write(List<SKBitmap> pictures, string file)
    {
        // The first picture sets the cell for all. Pictures of 426 by 240 fit 4 across and 7 down,
        // 28 to a sheet. One larger than the limit still gets a sheet to itself.
        int width = pictures[0].Width + Gap, height = pictures[0].Height + Gap,
            columns = Math.Max(1, MaxSheetWidth / width),
            rows = Math.Max(1, MaxSheetHeight / height);
        var sheets = pictures.Chunk(columns * rows).ToList();
        for (int sheetIndex = 0; sheetIndex < sheets.Count; sheetIndex++)
        {
            var sheetPictures = sheets[sheetIndex];
            int filledColumns = Math.Min(columns, sheetPictures.Length);
            // Rounds up, so the last sheet is no taller than needed: 6 pictures in 4 columns take
            // 2 rows.
            int filledRows = (sheetPictures.Length + columns - 1) / columns;
            using var sheet = Drawing.CreateBitmap(filledColumns * width - Gap, filledRows * height - Gap);
            using (var canvas = new SKCanvas(sheet))
                for (int i = 0; i < sheetPictures.Length; i++)
                {
                    int x = i % columns * width, y = i / columns * height;
                    canvas.DrawBitmap(sheetPictures[i], x, y, SKSamplingOptions.Default);
                    // Frees the picture once it is drawn, so the caller can't use the list
                    // afterwards.
                    sheetPictures[i].Dispose();
                }
            // With several sheets, "strip.png" becomes "strip-01.png", "strip-02.png" and so on.
            Drawing.WritePng(sheet,
                sheets.Count == 1 ? file : Path.ChangeExtension(file, extension: null) + $"-{sheetIndex + 1:00}.png");
        }
    }

    static int Fail(string why)
    {
        Console.Error.WriteLine(why);
        return 1;
    }

    /// <summary>
    /// Reads "0.5" alike whatever the system's language.
    /// </summary>
    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^[\d.]+$")]
    private static partial Regex SecondsPattern();
}
