using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using Quorel.Content.Sound;
using Quorel.Content.Tool;
using Quorel.Engine.Movies;
using SkiaSharp;

namespace Quorel.Content.Movies;

/// <summary>Films, cut from the game's own places, people and music.</summary>
public static class MovieJobs
{
    const int Rate = 15, Quality = 74;
    const float LastFade = 1.2f;

    public static IEnumerable<Job> All(string content)
    {
        foreach (var file in Directory.GetFiles(Path.Combine(content, "movies"), "*.txt").Order())
        {
            var (music, shots) = FilmShot.Read(File.ReadLines(file));
            string[] inputs =
            [
                file, .. PartBox.Files(content), .. SoundFile.Inputs(content), Path.Combine(content, "sound", "songs", music + ".txt"),
                .. shots.Select(shot => Path.Combine(content, "art", "scenes", shot.Scene + ".svg")).Distinct(),
                .. Directory.GetFiles(Path.Combine(content, "movies"), "*.cs"),
            ];
            yield return new($"resource/movie/{Path.GetFileNameWithoutExtension(file)}.mp4", inputs, "1", path => Make(content, music, shots, path));
        }
    }

    static void Make(string content, string music, List<FilmShot> shots, string path)
    {
        var sound = Task.Run(() => FilmSounds.Mix(content, music, shots));
        var box = new PartBox(content);
        var stages = shots.AsParallel().AsOrdered().Select(shot => new FilmStage(content, box, shot)).ToArray();
        float length = shots.Sum(shot => shot.Seconds);
        var pictures = Enumerable.Range(0, (int)(length * Rate)).AsParallel().AsOrdered().Select(i => Picture(shots, stages, i / (float)Rate, length)).ToArray();
        foreach (var stage in stages) stage.Dispose();
        using var file = File.Create(path);
        MovieFile.Write(file, FilmStage.Width, FilmStage.Height, Rate, pictures, sound.GetAwaiter().GetResult());
    }

    static byte[] Picture(List<FilmShot> shots, FilmStage[] stages, float seconds, float length)
    {
        using var bitmap = Drawing.Blank(FilmStage.Width, FilmStage.Height);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColor.Parse("#1C1838"));
            int shot = 0;
            float begun = 0;
            while (shot < shots.Count - 1 && seconds >= begun + shots[shot].Seconds) begun += shots[shot++].Seconds;
            // The last shot stays below the new one until that has come.
            if (shot > 0 && seconds - begun < 0.4f) stages[shot - 1].Draw(canvas, shots[shot - 1].Seconds + seconds - begun);
            stages[shot].Draw(canvas, seconds - begun);
            float dark = 1 - Math.Clamp((length - seconds) / LastFade, 0, 1);
            if (dark > 0) canvas.DrawColor(SKColor.Parse("#1C1838").WithAlpha((byte)(dark * 255)), SKBlendMode.SrcOver);
        }
        using var image = SKImage.FromBitmap(bitmap);
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, Quality);
        return data.ToArray();
    }
}
