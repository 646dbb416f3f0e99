using Quorel.Content.Sound;
using Quorel.Engine.Sound;

namespace Quorel.Content.Movies;

/// <summary>Mixes a film's music with the sounds and voices of its shots.</summary>
static class FilmSounds
{
    /// <summary>Seconds in which the film's sound fades out at the end.</summary>
    const float FadeSeconds = 2;
    const float MaxPeak = 0.95f;

    /// <summary>Seconds in which an endless sound, such as sea or rain, fades at the end of its shot.</summary>
    const float EndlessFadeSeconds = 0.5f;

    /// <summary>How much quieter the music is while a voice speaks, in decibels.</summary>
    const float MusicGainUnderSpeech = -7;

    /// <summary>Seconds in which the music gets quieter before a voice, and louder after it.</summary>
    const float SpeechFadeSeconds = 0.15f;

    public static Wave Mix(string contentFolder, FilmMusic music, List<FilmShot> shots)
    {
        var orchestra = new Orchestra(contentFolder);
        var studio = new Studio(orchestra, SoundFile.MusicSampleRate);
        int length = ToSamples(shots.Sum(shot => shot.Seconds));
        var score = orchestra.ReadScore(music.Song).Arrange(music.Tempo, music.Sections);
        var (song, _, firstBeat) = studio.RenderSong(score);
        var mixedSound = song.CopyPart(firstBeat, firstBeat + length);
        float shotStart = 0;
        foreach (var shot in shots)
        {
            foreach (var line in shot.Lines)
            {
                var speech = studio.RenderLine(line.Speaker, line.Text);
                LowerMusic(mixedSound, ToSamples(shotStart + line.StartTime), speech.Length);
                mixedSound.Add(ToSamples(shotStart + line.StartTime), speech, pan: 0);
            }
            foreach (var sound in shot.Sounds)
            {
                var (effect, isLoop) = studio.RenderEffect(sound.Effect);
                if (isLoop)
                {
                    effect = effect.CopyPart(start: 0, ToSamples(shot.Seconds - sound.StartTime));
                    foreach (var channel in effect.Channels) Signal.Fade(channel, 0, ToSamples(EndlessFadeSeconds));
                }
                var gain = Signal.DecibelsToGain(sound.Level);
                Signal.Add(mixedSound.Left, ToSamples(shotStart + sound.StartTime), effect.Left, gain);
                Signal.Add(mixedSound.Right, ToSamples(shotStart + sound.StartTime), effect.Right, gain);
            }
            shotStart += shot.Seconds;
        }
        float peak = Math.Max(mixedSound.Left.Max(MathF.Abs), mixedSound.Right.Max(MathF.Abs));
        foreach (var channel in new[] { mixedSound.Left, mixedSound.Right })
        {
            if (peak > MaxPeak)
                for (int i = 0; i < channel.Length; i++) channel[i] *= MaxPeak / peak;
            Signal.Fade(channel, 0, ToSamples(FadeSeconds));
        }
        return SoundFile.Pack(mixedSound);
    }

    static int ToSamples(float seconds) => (int)(seconds * SoundFile.MusicSampleRate);

    static void LowerMusic(Stereo music, int start, int length)
    {
        int fadeLength = ToSamples(SpeechFadeSeconds);
        int fadeStart = start - fadeLength, fadeEnd = start + length + fadeLength;
        for (int i = Math.Max(0, fadeStart); i < Math.Min(music.Length, fadeEnd); i++)
        {
            int edgeDistance = Math.Min(i - fadeStart, fadeEnd - i);
            float fadeProgress = Math.Clamp(edgeDistance / (float)fadeLength, 0, 1);
            float gain = Signal.DecibelsToGain(MusicGainUnderSpeech * fadeProgress);
            music.Left[i] *= gain;
            music.Right[i] *= gain;
        }
    }
}
