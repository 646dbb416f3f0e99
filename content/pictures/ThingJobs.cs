/*
 * Turns rows of four tables into picture jobs, one for each row. All reads the tables and hands
 * each row's path, size and drawing callback to CreatePictureJob, which owns the bitmap and writes
 * the PNG. The callbacks run only when a job does, and take their sprites from one shared
 * UiSprites. Sleeves and help pictures have drawing methods of their own; things and title plates
 * are drawn in place.
 */
using Quorel.Content.Data;
using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>
/// Makes single pictures from the interface kit: things that a player owns, sleeves of songs, title plates, help.
/// </summary>
public static class ThingJobs
{
    const int ThingSize = 192, SongSleeveSize = 280;
    const int HelpPictureWidth = 700, HelpPictureHeight = 250;

    public static IEnumerable<Job> All(string contentFolder)
    {
        var uiSprites = new UiSprites(contentFolder);
        string[] inputs = [.. uiSprites.Files, .. PictureJobs.FindCodeFiles(contentFolder, "ThingJobs")];
        List<Dictionary<string, string>> ReadRows(string name) =>
            TableFile.Read(Path.Combine(contentFolder, "art", "ui", name + ".tsv"));
        // The table files aren't among the inputs. A row's values go into the settings instead, so
        // an edited row changes the settings of its own job and leaves the other rows' jobs alone.
        Job CreatePictureJob(string path, IEnumerable<string> settings, int width, int height, Action<SKCanvas> draw) =>
            new(path, inputs, string.Join(' ', settings), target =>
            {
                using var bitmap = Drawing.CreateBitmap(width, height);
                using (var canvas = new SKCanvas(bitmap)) draw(canvas);
                Drawing.WritePng(bitmap, target);
            });

        foreach (var row in ReadRows("things"))
            yield return CreatePictureJob(row["picture"] + ".png", row.Values, ThingSize, ThingSize, canvas =>
            {
                uiSprites.DrawFitted(canvas, row["sprite"], SKRect.Create(0, 0, ThingSize, ThingSize));
                // The mark goes on top of the thing, in the lower right: its box runs from 96 to
                // 192 across and from 105.6 to 192 down.
                if (row["mark"] != "")
                    uiSprites.DrawFitted(canvas, row["mark"],
                        SKRect.Create(ThingSize * .5f, ThingSize * .55f, ThingSize * .5f, ThingSize * .45f));
            });
        foreach (var row in ReadRows("jackets"))
            yield return CreatePictureJob($"Img/Jacket01/Jacket01_{row["song"]}.png", row.Values, SongSleeveSize,
                SongSleeveSize,
                canvas => DrawSongSleeve(canvas, SKColor.Parse(row["colour"]), uiSprites, row["sprite"]));
        foreach (var row in TutorialJobs.ReadRows(contentFolder, "guides"))
        {
            string[] signs = [row["first"], row["second"], row["third"]];
            yield return CreatePictureJob($"Img/Tutorial/{row["picture"]}.png", [row["title"], row["ground"], .. signs],
                HelpPictureWidth, HelpPictureHeight,
                canvas => DrawHelpPicture(canvas, row["title"], SKColor.Parse(row["ground"]), uiSprites, signs));
        }
        foreach (var row in ReadRows("titles"))
        {
            // The job needs the plate's size, so the sprites are loaded while the jobs are listed.
            // An unknown plate therefore throws here, whereas an unknown sprite of a thing throws
            // only when it is drawn.
            var plate = uiSprites[row["plate"]];
            yield return CreatePictureJob($"Img/Title01/Title01_{row["title"]}.png", row.Values, plate.Width,
                plate.Height, canvas =>
                {
                    plate.Draw(canvas);
                    // The area below is measured from the picture's corner, so no transform left
                    // over from drawing the plate may apply to the words.
                    canvas.ResetMatrix();
                    // Returning leaves only the callback; CreatePictureJob still writes the bare
                    // plate.
                    if (row["words"] == "") return;
                    // Keeps 11 percent free on either side and 6 pixels at the bottom: on a plate
                    // 300 wide, the words get 33 to 267.
                    var area = new SKRect(plate.Width * .11f, 0, plate.Width * .89f, plate.Height - 6);
                    Lettering.DrawLine(canvas, row["words"], area, size: 50);
                });
        }
    }

    /// <summary>
    /// Draws the sleeve of a song in one colour: a pale moon, a thing before it, and a darker spine below.
    /// </summary>
    static void DrawSongSleeve(SKCanvas canvas, SKColor colour, UiSprites uiSprites, string sprite)
    {
        // The centre lies 6 above the sleeve's middle, at 134, so the moon spans 34 to 234 and
        // stays clear of the spine, which starts at 264.
        const float middleX = SongSleeveSize / 2f, middleY = SongSleeveSize / 2f - 6, moonRadius = 100, thingSize = 156;
        canvas.Clear(colour);
        using (var shadePaint = new SKPaint { Color = new(28, 24, 56, 60) })
            canvas.DrawRect(0, SongSleeveSize - 16, SongSleeveSize, 16, shadePaint);
        using (var moonPaint = new SKPaint { Color = new(255, 243, 220, 70), IsAntialias = true })
            canvas.DrawCircle(middleX, middleY, moonRadius, moonPaint);
        uiSprites.DrawFitted(canvas, sprite,
            SKRect.Create(middleX - thingSize / 2, middleY - thingSize / 2, thingSize, thingSize));
    }

    /// <summary>
    /// Draws the picture of a help page: signs that tell what happens, on a strip in one colour, below a plate with the
    /// title.
    /// </summary>
    static void DrawHelpPicture(SKCanvas canvas, string title, SKColor colour, UiSprites uiSprites, string[] signs)
    {
        const float plateWidth = 216, plateHeight = 44, plateRadius = 8, plateEdge = 3, radius = 84, signSize = 110;
        canvas.Clear(colour);
        using var paperPaint = new SKPaint { Color = new(255, 251, 242), IsAntialias = true };
        using var linePaint = new SKPaint { Color = new(255, 251, 242, 150), StrokeWidth = 12, IsAntialias = true };
        // The plate ends at 53 and its edge at 56, so the middle of the rest, down to 250, is
        // about 152. The circles then reach from 68 to 236.
        const float middleY = HelpPictureHeight / 2f + 27; // of what the plate leaves free
        // Each sign gets an equal share of the width: three signs are 233.3 apart, with centres at
        // 116.7, 350 and 583.3. The line joins the first centre to the last and is drawn before
        // the circles, which cover it where they lie.
        float signDistance = HelpPictureWidth / (float)signs.Length;
        canvas.DrawLine(signDistance / 2, middleY, HelpPictureWidth - signDistance / 2, middleY, linePaint);
        for (int i = 0; i < signs.Length; i++)
        {
            float x = signDistance * (i + 0.5f);
            canvas.DrawCircle(x, middleY, radius, paperPaint);
            uiSprites.DrawFitted(canvas, signs[i],
                SKRect.Create(x - signSize / 2, middleY - signSize / 2, signSize, signSize));
        }

        var plate = SKRect.Create((HelpPictureWidth - plateWidth) / 2, 9, plateWidth, plateHeight);
        using var curtainPaint = new SKPaint { Color = new(181, 43, 61), IsAntialias = true };
        using var edgePaint = new SKPaint { Color = new(142, 31, 50), IsAntialias = true };
        // SKRect is a struct, so this is a copy and the offset leaves the plate where it is. Drawn
        // first and 3 lower, it shows only as a dark rim under the plate.
        var edgeArea = plate;
        edgeArea.Offset(0, plateEdge);
        canvas.DrawRoundRect(edgeArea, plateRadius, plateRadius, edgePaint);
        canvas.DrawRoundRect(plate, plateRadius, plateRadius, curtainPaint);
        Lettering.DrawLine(canvas, title, SKRect.Inflate(plate, -12, 0), size: 24);
    }
}
