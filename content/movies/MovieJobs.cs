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
    const int Rate = 30, Quality = 80;
    const float FirstFade = 0.5f, LastFade = 1.4f;

    /// <summary>Seconds in which a new shot slides over the last one, to lie there on its first beat.</summary>
    const float Slide = 0.3f;
    static readonly SKColor s_dark = SKColor.Parse("#1C1838");

    public static IEnumerable<Job> All(string content)
    {
        var box = new PartBox(content);
        string everybody = box.Looks(box.People.Keys) + new Orchestra(content).Voices;
        foreach (var file in Directory.GetFiles(Path.Combine(content, "movies"), "*.txt").Order())
        {
            var (music, shots) = FilmShot.Read(File.ReadLines(file));
            string[] inputs =
            [
                file, .. PartBox.Files(content), .. SoundFile.Inputs(content),
                Path.Combine(content, "sound", "songs", music.Song + ".txt"),
                Path.Combine(content, "art", "title.svg"),
                .. shots.Select(shot => Path.Combine(content, "art", "scenes", shot.Scene + ".svg")).Distinct(),
                .. Directory.GetFiles(Path.Combine(content, "movies"))
                    .Where(one => Path.GetExtension(one) is ".cs" or ".svg").Order(StringComparer.Ordinal),
                .. PictureJobs.Code(content, "SvgFile", "people/*"),
            ];
            yield return new($"resource/movie/{Path.GetFileNameWithoutExtension(file)}.mp4", inputs, everybody,
                path => Make(content, music, shots, path));
        }
    }

    /// <summary>Makes some empty seconds under a film's name, for tests.</summary>
    public static Job Dot(Job job) => new(job.Output, [], "dot2", path =>
    {
        using var bitmap = Drawing.Blank(4, 4);
        using var file = File.Create(path);
        MovieFile.Write(file, 4, 4, 1, [.. Enumerable.Repeat(Drawing.Png(bitmap), 4)],
            Wave.Pack(SoundFile.VoiceRate, [new float[4 * SoundFile.VoiceRate]]));
    });

    static void Make(string content, FilmMusic music, List<FilmShot> shots, string path)
    {
        var sound = Task.Run(() => FilmSounds.Mix(content, music, shots));
        var box = new PartBox(content);
        var stages = shots.AsParallel().AsOrdered().Select(shot => new FilmStage(content, box, shot, music)).ToArray();
        float length = shots.Sum(shot => shot.Seconds);
        var pictures = Enumerable.Range(0, (int)(length * Rate)).AsParallel().AsOrdered()
            .Select(i => Picture(shots, stages, i / (float)Rate, length)).ToArray();
        foreach (var stage in stages) stage.Dispose();
        using var file = File.Create(path);
        MovieFile.Write(file, FilmStage.Width, FilmStage.Height, Rate, pictures, sound.GetAwaiter().GetResult());
    }

    static byte[] Picture(List<FilmShot> shots, FilmStage[] stages, float seconds, float length)
    {
        using var bitmap = Drawing.Blank(FilmStage.Width, FilmStage.Height);
        using (var canvas = new SKCanvas(bitmap))
        {
            int shot = 0;
            float begun = 0;
            while (shot < shots.Count - 1 && seconds >= begun + shots[shot].Seconds) begun += shots[shot++].Seconds;
            stages[shot].Draw(canvas, seconds - begun);
            float left = begun + shots[shot].Seconds - seconds;
            if (left < Slide && shot < shots.Count - 1)
            {
                SlideOver(canvas, 1 - left / Slide);
                stages[shot + 1].Draw(canvas, 0);
            }
            float light = Math.Min(seconds / FirstFade, (length - seconds) / LastFade);
            canvas.RestoreToCount(1);
            if (light < 1) canvas.DrawColor(s_dark.WithAlpha((byte)(255 * (1 - light))), SKBlendMode.SrcOver);
        }
        using var pixels = bitmap.PeekPixels();
        // WebP would be half as large, and takes seven times as long while somebody waits for the film.
        using var data = pixels.Encode(new SKJpegEncoderOptions(Quality, SKJpegEncoderDownsample.Downsample420,
            SKJpegEncoderAlphaOption.Ignore));
        return data!.ToArray();
    }

    /// <summary>
    /// Clips the canvas to the sheet on which the new shot slides in from the right, and draws that sheet's cut edge.
    /// </summary>
    static void SlideOver(SKCanvas canvas, float way)
    {
        const float lean = 70, rim = 9;
        float x = (1 - way * way) * (FilmStage.Width + lean) - lean;
        using var paint = new SKPaint { IsAntialias = true, Color = s_dark.WithAlpha(70) };
        canvas.DrawPath(Sheet(x - rim - 12), paint);
        paint.Color = SKColor.Parse("#FFF3DC");
        canvas.DrawPath(Sheet(x - rim), paint);
        canvas.Save();
        canvas.ClipPath(Sheet(x), antialias: true);

        static SKPath Sheet(float left)
        {
            using var sheet = new SKPathBuilder();
            sheet.AddPoly([new(left + lean, 0), new(FilmStage.Width, 0), new(FilmStage.Width, FilmStage.Height),
                new(left, FilmStage.Height)], true);
            return sheet.Detach();
        }
    }
}
