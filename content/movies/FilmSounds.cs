using Quorel.Content.Sound;
using Quorel.Engine.Sound;

namespace Quorel.Content.Movies;

/// <summary>A film's music with the sounds of its shots.</summary>
static class FilmSounds
{
    const float FadeSeconds = 2.5f;

    public static Wave Mix(string content, string music, List<FilmShot> shots)
    {
        var orchestra = new Orchestra(content);
        var studio = new Studio(orchestra, SoundFile.MusicRate);
        int length = (int)(shots.Sum(shot => shot.Seconds) * SoundFile.MusicRate);
        var mix = studio.Play(orchestra.Score(music)).Sound.Part(0, length);
        float begun = 0;
        foreach (var shot in shots)
        {
            foreach (var sound in shot.Sounds)
            {
                var effect = studio.Effect(sound.Effect).Sound;
                var (at, gain) = ((int)((begun + sound.At) * SoundFile.MusicRate), Signal.Gain(sound.Level));
                Signal.Add(mix.Left, at, effect.Left, gain);
                Signal.Add(mix.Right, at, effect.Right, gain);
            }
            begun += shot.Seconds;
        }
        Signal.Swell(mix.Left, 0, (int)(FadeSeconds * SoundFile.MusicRate));
        Signal.Swell(mix.Right, 0, (int)(FadeSeconds * SoundFile.MusicRate));
        return SoundFile.Pack(mix);
    }
}
