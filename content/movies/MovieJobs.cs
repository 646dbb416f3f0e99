/*
 * Turns each film script in the "movies" folder into a job that writes an MP4. All lists the jobs
 * and parses the scripts on the way; Make runs only when a job's action is called. It builds one
 * FilmStage per shot, has DrawFrame draw the frames in parallel from those shared stages, and
 * joins them with sound mixed meanwhile. Stages and shots are matched by index, so both must keep
 * the same order.
 */
using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using Quorel.Content.Sound;
using Quorel.Content.Tool;
using Quorel.Engine.Movies;
using Quorel.Engine.Sound;
using SkiaSharp;

namespace Quorel.Content.Movies;

/// <summary>Makes the films from the game's own places, people and music.</summary>
public static class MovieJobs
{
    /// <summary>
    /// Sets the number of frames, the second each one shows and the rate written to the file, so
    /// the three stay in step with the sound.
    /// </summary>
    const int FrameRate = 30;

    /// <summary>The quality of a frame's JPEG picture, up to 100.</summary>
    const int Quality = 80;
    const float FadeInDuration = 0.5f, FadeOutDuration = 1.4f;

    /// <summary>Seconds in which a new shot slides over the last one, to lie there on its first beat.</summary>
    const float SlideDuration = 0.3f;
    static readonly SKColor s_darkColour = SKColor.Parse("#1C1838");

    public static IEnumerable<Job> All(string contentFolder)
    {
        var peopleParts = new PeopleParts(contentFolder);
        string peopleSettings = peopleParts.GetLooks(peopleParts.People.Keys)
            + new Orchestra(contentFolder).VoiceSettings;
        foreach (var file in Directory.GetFiles(Path.Combine(contentFolder, "movies"), "*.txt").Order())
        {
            var (music, shots) = FilmShot.Read(File.ReadLines(file));
            // Whatever Make reads belongs in this list, even the drawing code beside the scripts.
            // Several shots may share a scene, hence Distinct.
            string[] inputs =
            [
                file, .. PeopleParts.FindFiles(contentFolder), .. SoundFile.FindInputFiles(contentFolder),
                Path.Combine(contentFolder, "sound", "songs", music.Song + ".txt"),
                Path.Combine(contentFolder, "art", "title.svg"),
                .. shots.Select(shot => Path.Combine(contentFolder, "art", "scenes", shot.Scene + ".svg")).Distinct(),
                .. Directory.GetFiles(Path.Combine(contentFolder, "movies"))
                    .Where(input => Path.GetExtension(input) is ".cs" or ".svg").Order(StringComparer.Ordinal),
                .. PictureJobs.FindCodeFiles(contentFolder, "SvgFile", "people/*"),
            ];
            // The action keeps the music and shots parsed above, so Make does not read the script
            // again.
            yield return new($"resource/movie/{Path.GetFileNameWithoutExtension(file)}.mp4", inputs, peopleSettings,
                path => Make(contentFolder, music, shots, path));
        }
    }

    /// <summary>Makes some empty seconds under a film's name, for tests.</summary>
    public static Job CreateEmptyFilm(Job job) => new(job.Output, [], Settings: "dot, version 2", path =>
    {
        // Four frames at one per second match four seconds of silent samples, so picture and sound
        // end together.
        using var bitmap = Drawing.CreateBitmap(4, 4);
        using var file = File.Create(path);
        MovieFile.Write(file, width: 4, height: 4, rate: 1, [.. Enumerable.Repeat(Drawing.EncodePng(bitmap), 4)],
            Wave.Pack(SoundFile.VoiceSampleRate, [new float[4 * SoundFile.VoiceSampleRate]]));
    });

    static void Make(string contentFolder, FilmMusic music, List<FilmShot> shots, string path)
    {
        // Mixing runs beside the drawing. If it fails, the exception comes out only where the
        // result is fetched, after the frames are drawn.
        var sound = Task.Run(() => FilmSounds.Mix(contentFolder, music, shots));
        var peopleParts = new PeopleParts(contentFolder);
        // AsOrdered keeps stage i at shot i, as DrawFrame expects.
        var stages = shots.AsParallel().AsOrdered()
            .Select(shot => new FilmStage(contentFolder, peopleParts, shot, music)).ToArray();
        float length = shots.Sum(shot => shot.Seconds);
        // A last part of a frame is dropped: 2.55 seconds give 76 frames, not 76.5. ToArray
        // finishes all the drawing here, which must happen before the stages are disposed.
        var pictures = Enumerable.Range(0, (int)(length * FrameRate)).AsParallel().AsOrdered()
            .Select(i => DrawFrame(shots, stages, i / (float)FrameRate, length)).ToArray();
        foreach (var stage in stages) stage.Dispose();
        using var file = File.Create(path);
        MovieFile.Write(file, FilmStage.Width, FilmStage.Height, FrameRate, pictures, sound.GetAwaiter().GetResult());
    }

    static byte[] DrawFrame(List<FilmShot> shots, FilmStage[] stages, float seconds, float length)
    {
        using var bitmap = Drawing.CreateBitmap(FilmStage.Width, FilmStage.Height);
        using (var canvas = new SKCanvas(bitmap))
        {
            int shotIndex = 0;
            float shotStart = 0;
            // A shot's end belongs to the next shot: with shots of 2 and 3 seconds, second 2 is
            // the start of the second. The last shot takes whatever time remains, so the index
            // stays in range.
            while (shotIndex < shots.Count - 1 && seconds >= shotStart + shots[shotIndex].Seconds)
                shotStart += shots[shotIndex++].Seconds;
            stages[shotIndex].Draw(canvas, seconds - shotStart);
            float timeLeft = shotStart + shots[shotIndex].Seconds - seconds;
            if (timeLeft < SlideDuration && shotIndex < shots.Count - 1)
            {
                // The next shot is held at its second 0 while it slides in, so it goes on without
                // a jump when its own time begins.
                ClipToSlidingSheet(canvas, 1 - timeLeft / SlideDuration);
                stages[shotIndex + 1].Draw(canvas, seconds: 0);
            }
            // The smaller fade wins: 0.25 seconds into a long film gives 0.5, a half-covering
            // shade. Between the fades the value is 1 or more, and no shade is drawn.
            float brightness = Math.Min(seconds / FadeInDuration, (length - seconds) / FadeOutDuration);
            // Undoes the clip that ClipToSlidingSheet leaves behind; otherwise the shade would
            // cover only the new sheet.
            canvas.RestoreToCount(1);
            var shade = s_darkColour.WithAlpha((byte)(255 * (1 - brightness)));
            if (brightness < 1) canvas.DrawColor(shade, SKBlendMode.SrcOver);
        }
        using var pixels = bitmap.PeekPixels();
        // WebP would be half as large, and takes seven times as long while somebody waits for the film.
        using var encodedPicture = pixels.Encode(new SKJpegEncoderOptions(Quality,
            SKJpegEncoderDownsample.Downsample420, SKJpegEncoderAlphaOption.Ignore));
        return encodedPicture!.ToArray();
    }

    /// <summary>
    /// Clips the canvas to the sheet on which the new shot slides in from the right, and draws that sheet's cut edge.
    /// </summary>
    static void ClipToSlidingSheet(SKCanvas canvas, float progress)
    {
        const float edgeSlant = 70, edgeWidth = 9, shadowWidth = 12;
        // The square makes the sheet start slowly and speed up. The edge runs from 960, just
        // outside the frame, to -70, where even its slanted top has reached 0. Halfway, 0.75
        // remains and the edge is at 702.5.
        float remainingDistance = 1 - progress * progress;
        float edgeX = remainingDistance * (FilmStage.Width + edgeSlant) - edgeSlant;
        using var paint = new SKPaint { IsAntialias = true, Color = s_darkColour.WithAlpha(70) };
        // The shadow, the cream edge and the new shot each cover all but a strip of the one
        // before, so this order must stay.
        canvas.DrawPath(CreateSheetPath(edgeX - edgeWidth - shadowWidth), paint);
        paint.Color = SKColor.Parse("#FFF3DC");
        canvas.DrawPath(CreateSheetPath(edgeX - edgeWidth), paint);
        // The clip has to outlast this method, so the caller restores the canvas.
        canvas.Save();
        canvas.ClipPath(CreateSheetPath(edgeX), antialias: true);

        static SKPath CreateSheetPath(float leftX)
        {
            using var outlineBuilder = new SKPathBuilder();
            outlineBuilder.AddPoly([new(leftX + edgeSlant, 0), new(FilmStage.Width, 0),
                new(FilmStage.Width, FilmStage.Height), new(leftX, FilmStage.Height)], close: true);
            return outlineBuilder.Detach();
        }
    }
}
