using Quorel.Content.Sound;
using Quorel.Engine.Sound;

namespace Quorel.Content.Movies;

/// <summary>Mixes a film's music with the sounds and voices of its shots.</summary>
static class FilmSounds
{
    const float FadeSeconds = 2, Highest = 0.95f;

    /// <summary>Seconds in which an endless sound, such as sea or rain, fades at the end of its shot.</summary>
    const float LeaveSeconds = 0.5f;

    /// <summary>
    /// How much quieter the music is while a voice speaks, in decibels, and the seconds in which it gets quieter.
    /// </summary>
    const float UnderSpeech = -7, StepSeconds = 0.15f;

    public static Wave Mix(string content, FilmMusic music, List<FilmShot> shots)
    {
        var orchestra = new Orchestra(content);
        var studio = new Studio(orchestra, SoundFile.MusicRate);
        int length = At(shots.Sum(shot => shot.Seconds));
        var (song, _, firstBeat) = studio.Play(orchestra.Score(music.Song).Arrange(music.Tempo, music.Form));
        var mix = song.Part(firstBeat, firstBeat + length);
        float begun = 0;
        foreach (var shot in shots)
        {
            foreach (var line in shot.Lines)
            {
                var words = studio.Line(line.Who, line.Text);
                StepBack(mix, At(begun + line.At), words.Length);
                mix.Add(At(begun + line.At), words, 0);
            }
            foreach (var sound in shot.Sounds)
            {
                var (effect, goesOn) = studio.Effect(sound.Effect);
                if (goesOn)
                {
                    effect = effect.Part(0, At(shot.Seconds - sound.At));
                    foreach (var side in effect.Sides) Signal.Swell(side, 0, At(LeaveSeconds));
                }
                var gain = Signal.Gain(sound.Level);
                Signal.Add(mix.Left, At(begun + sound.At), effect.Left, gain);
                Signal.Add(mix.Right, At(begun + sound.At), effect.Right, gain);
            }
            begun += shot.Seconds;
        }
        float most = Math.Max(mix.Left.Max(MathF.Abs), mix.Right.Max(MathF.Abs));
        foreach (var side in new[] { mix.Left, mix.Right })
        {
            if (most > Highest)
                for (int i = 0; i < side.Length; i++) side[i] *= Highest / most;
            Signal.Swell(side, 0, At(FadeSeconds));
        }
        return SoundFile.Pack(mix);
    }

    static int At(float seconds) => (int)(seconds * SoundFile.MusicRate);

    static void StepBack(Stereo music, int start, int length)
    {
        int step = At(StepSeconds);
        for (int i = Math.Max(0, start - step); i < Math.Min(music.Length, start + length + step); i++)
        {
            float gain = Signal.Gain(UnderSpeech
                * Math.Clamp(Math.Min(i - start + step, start + length + step - i) / (float)step, 0, 1));
            music.Left[i] *= gain;
            music.Right[i] *= gain;
        }
    }
}
