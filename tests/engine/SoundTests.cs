/*
 * Checks the sound system without a sound card, from bank files to mixed samples. The constructor
 * writes a small bank of sine tones into the test scene's folder, loads it as a sheet and gives it
 * to a source. Time then moves in one of two ways: PassTime runs scene frames, while
 * MeasureLoudness has the mixer fill a buffer and works out the height of the tone in it. The
 * expected loudness mostly comes from the tones' height of 0.5 times the volumes.
 */
using Quorel.Engine.Scenes;
using Quorel.Engine.Sound;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class SoundTests : IDisposable
{
    readonly TestScene m_testScene = new();
    readonly SoundSystem m_soundSystem;
    readonly SoundSource m_source;

    public SoundTests()
    {
        m_soundSystem = new SceneObject("sound").Add<SoundSystem>();
        var bank = Path.Combine(m_testScene.Folder, "tones.bank");
        // The file must be closed before AddSheet reads it, hence the block.
        using (var file = File.Create(bank))
            CueSheet.Write(file,
                [
                    new("second", CueKind.Effect, StreamNumber: 0, SoundIndex: 0),
                    new("song", CueKind.Music, StreamNumber: 0, SoundIndex: 0, Loops: true),
                    new("word", CueKind.Voice, StreamNumber: 0, SoundIndex: 1),
                ], streams: [],
                waves: [CreateTone(Mixer.SampleRate, seconds: 1), CreateTone(Mixer.SampleRate / 2, seconds: 0.5)]);
        // Wave 0 lasts one second and serves both "second" and "song"; "word" uses wave 1, which
        // lasts half a second at half the sample rate.
        m_soundSystem.AddSheet("tones", bank, streamPath: "");
        m_source = new SceneObject("source").Add<SoundSource>();
        m_source.Sheet = "tones";
    }

    public void Dispose() => m_testScene.Dispose();

    /// <summary>
    /// Gives one channel with a 400 Hz sine of height 0.5. The rate is part of the formula, so both
    /// waves have the same pitch.
    /// </summary>
    static Wave CreateTone(int rate, double seconds) =>
        Wave.Pack(rate,
            [[.. Enumerable.Range(0, (int)(rate * seconds))
                .Select(i => 0.5f * MathF.Sin(i * 2 * MathF.PI * 400 / rate))]]);

    void PassTime(double seconds)
    {
        m_testScene.RunFrames(20, seconds / 20);
    }

    /// <summary>Returns how loud the next seconds are, as the height of a sine wave.</summary>
    float MeasureLoudness(double seconds)
    {
        // Each frame takes two samples. Filling also moves the playbacks on, so some tests call
        // this method just to let mixer time pass and ignore the result.
        var samples = new float[(int)(seconds * Mixer.SampleRate) * 2];
        m_soundSystem.Mixer.Fill(samples);
        // A tone of height 0.5 has a mean power of 0.125, and the root of 2 * 0.125 is 0.5 again.
        float power = samples.Sum(sample => sample * sample) / samples.Length;
        return MathF.Sqrt(2 * power); // the height of a sine wave with this power
    }

    [Theory]
    [InlineData("second", false, 0.9, true)]
    [InlineData("second", false, 1.1, false)]
    [InlineData("second", true, 5, true)]
    [InlineData("song", false, 5, true)]
    [InlineData("word", false, 0.45, true)]
    [InlineData("word", false, 0.55, false)]
    [InlineData("nobody", false, 0, false)]
    public void A_cue_ends_on_time_without_a_sound_card(string cue, bool isLooped, double seconds, bool isPlaying)
    {
        var playback = m_source.Play(cue, new(Loop: isLooped));
        PassTime(seconds);
        Assert.Equal(isPlaying, playback.IsPlaying);
        // Time counts on through the rounds of a loop: after 5 seconds of a one-second wave it is
        // 5. An unknown cue gives a playback that isn't playing, not null.
        if (isPlaying) Assert.Equal(seconds, playback.Time, 0.002);
    }

    [Fact]
    public void A_song_goes_round_without_its_beginning()
    {
        var bank = Path.Combine(m_testScene.Folder, "round.bank");
        float[] beginning = [.. Enumerable.Range(0, Mixer.SampleRate / 2).Select(static i => MathF.Sin(i * 0.1f))];
        float[] silence = new float[Mixer.SampleRate / 2];
        // The loop covers just the second half, which is silent, so the tone in the first half may
        // be heard once.
        using (var file = File.Create(bank))
            CueSheet.Write(file, [new("round", CueKind.Music, StreamNumber: 0, SoundIndex: 0, Loops: true)], [],
                [Wave.Pack(Mixer.SampleRate, [[.. beginning, .. silence]], beginning.Length, Mixer.SampleRate)]);
        m_soundSystem.AddSheet("round", bank, "");
        m_source.Sheet = "round";
        m_source.Play("round", new(Volume: 0.5f));
        Assert.Equal(0.5f, MeasureLoudness(seconds: 0.4), 0.02f);
        // This brings the song to 1.1 seconds, past its end at 1. The next 0.8 seconds would
        // contain the tone again if the song went back to its start.
        MeasureLoudness(seconds: 0.7);
        Assert.Equal(0, MeasureLoudness(seconds: 0.8), 0.01f);
    }

    [Fact]
    public void Stopping_takes_its_fade_and_a_pause_holds_the_time()
    {
        var playback = m_source.Play("song", new(FadeOut: 0.5f));
        PassTime(0.3);
        playback.Pause();
        PassTime(1);
        // The second that passed during the pause doesn't count.
        Assert.Equal(0.3, playback.Time, 0.002);
        playback.Resume();
        playback.Stop();
        // The fade takes 0.5 seconds, so the playback is still alive after 0.4 and gone after 0.6.
        PassTime(0.4);
        Assert.True(playback.IsPlaying);
        PassTime(0.2);
        Assert.False(playback.IsPlaying);

        playback = m_source.Play("song", new(FadeOut: 0.5f));
        playback.Stop(fade: false);
        Assert.False(playback.IsPlaying);
    }

    [Fact]
    public void The_least_important_sound_gives_way()
    {
        // ToList starts the sounds right here and once. A lazy query would play new ones when the
        // results are read below.
        var effects = Enumerable.Range(0, Mixer.MaxVoices).Select(_ => m_source.Play("second", new())).ToList();
        Assert.True(m_source.Play("word", new(Priority: 100)).IsPlaying);
        // Among equals the sound that started first gives way, and just one has to.
        Assert.Equal([false, true], effects.Take(2).Select(effect => effect.IsPlaying));
        // With all voices taken, a sound less important than the others isn't started at all.
        Assert.False(m_source.Play("second", new(Priority: -10)).IsPlaying);
    }

    [Fact]
    public void What_is_heard_follows_volumes_fades_and_speech()
    {
        var music = m_source.Play("song", new(Volume: 0.8f, FadeIn: 0.2f));
        // This replaces the 0.8 given to Play instead of multiplying it: the song settles at 0.5 *
        // 0.4 = 0.2.
        m_source.Volume = 0.4f;
        // Halfway through the fade-in of 0.2 seconds, the volume has risen from 0 to half, which
        // averages to about 0.06.
        Assert.InRange(MeasureLoudness(seconds: 0.1), 0.03f, 0.08f);
        MeasureLoudness(seconds: 0.1);
        Assert.Equal(0.2f, MeasureLoudness(seconds: 0.1), 0.01f);

        // Music gets quieter while a voice speaks, but not for a voice that is too quiet to be heard.
        m_source.Play("word", new(Volume: 0));
        Assert.Equal(0.2f, MeasureLoudness(seconds: 0.25), 0.01f);
        // This voice adds nothing that could be measured, but since its volume isn't 0 the music
        // still drops to half, 0.1.
        m_source.Play("word", new(Volume: 0.0001f));
        MeasureLoudness(seconds: 0.25);
        Assert.Equal(0.1f, MeasureLoudness(seconds: 0.1), 0.01f);
        // The word ends after half a second, which leaves the music time to come back.
        MeasureLoudness(seconds: 1.2);
        Assert.Equal(0.2f, MeasureLoudness(seconds: 0.1), 0.01f);

        music.Volume = 0;
        // A change of volume gets 0.1 seconds to settle before silence is expected.
        MeasureLoudness(seconds: 0.1);
        Assert.Equal(0, MeasureLoudness(seconds: 0.1), 0.001f);
    }

    [Fact]
    public void An_effect_that_two_ask_for_at_once_is_no_louder()
    {
        var firstPlayback = m_source.Play("second", new(Volume: 0.4f));
        var secondPlayback = m_source.Play("second", new(Volume: 0.4f));
        // Two requests with no mixing between them sound like one, 0.5 * 0.4 = 0.2, though both
        // playbacks count as playing.
        Assert.Equal(0.2f, MeasureLoudness(seconds: 0.1), 0.01f);
        Assert.True(firstPlayback.IsPlaying && secondPlayback.IsPlaying);
        m_source.Play("second", new(Volume: 0.4f));
        // The third request comes after 0.1 seconds of mixing, so it does add to the sound. 400 Hz
        // makes 40 whole waves in that time, so the tones are in step and reach about 0.4.
        Assert.InRange(MeasureLoudness(seconds: 0.1), 0.3f, 0.5f);

        m_source.StopAll(fade: false);
        MeasureLoudness(seconds: 0.1);
        // A sound stopped before it was mixed must not swallow an equal one that is asked for
        // right after it.
        m_source.Play("second", new(Volume: 0.4f)).Stop(fade: false);
        m_source.Play("second", new(Volume: 0.4f));
        Assert.Equal(0.2f, MeasureLoudness(seconds: 0.1), 0.01f);
    }

    [Fact]
    public void Many_loud_sounds_step_back_together_and_stay_below_full_scale()
    {
        m_soundSystem.Mixer.Loudness = 2;
        m_source.Play("song", new(Volume: 0.5f));
        // A single sound is below the limit and simply gets the loudness: 0.5 * 0.5 * 2 = 0.5.
        Assert.Equal(0.5f, MeasureLoudness(seconds: 0.1), 0.01f);
        for (int i = 0; i < 6; i++) m_source.Play("song", new(Volume: 1));
        var samples = new float[Mixer.SampleRate];
        m_soundSystem.Mixer.Fill(samples);
        // Added up without a limit, the songs could reach 0.5 + 6 * 1 = 6.5.
        Assert.InRange(samples.Max(), 0.7f, 1);
        Assert.InRange(samples[^2000..].Max(), 0.7f, 0.81f);
    }

    [Fact]
    public void Packing_adds_little_noise()
    {
        static float SteadyTone(int i) => 0.3f * MathF.Sin(i * 0.05f);
        // The minus sign applies before the remainder, so the tone fades over 5000 samples and
        // then jumps back to full height, which gives the packing sudden beginnings to cope with.
        static float FadingTone(int i) => 0.2f * MathF.Sin(i * 0.31f) * MathF.Exp(-i % 5000 / 1500f);
        float[] samples = [.. Enumerable.Range(0, 20000).Select(static i => SteadyTone(i) + FadingTone(i))];
        var wave = Wave.Pack(Mixer.SampleRate, [samples]);
        var block = new float[Wave.BlockFrames];
        double noise = 0, power = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            // Unpacks the next block whenever the index enters it; the samples in between read
            // from the same buffer.
            if (i % block.Length == 0) wave.Unpack(i / block.Length, channel: 0, block);
            noise += Math.Pow(samples[i] - block[i % block.Length], 2);
            power += samples[i] * samples[i];
        }
        double decibelsAboveNoise = 10 * Math.Log10(power / noise);
        // 32 decibels means that the noise has less than a thousandth of the tone's power. Noise
        // of exactly 0 would give infinity and fail the upper limit.
        Assert.InRange(decibelsAboveNoise, low: 32, high: 100);
    }

    [Fact]
    public void What_begins_in_the_middle_of_a_sound_begins_without_a_click()
    {
        // The loop ends and begins at the wave's peak, where a wrong sample would be heard as a click.
        float[] loopSamples =
            [.. Enumerable.Range(0, 4 * Wave.BlockFrames).Select(i => 0.5f * MathF.Cos(i * MathF.Tau / 64))];
        // The loop's last block is put in front as a run-up and then skipped. loopStart and
        // loopEnd count from after the skipped frames, and so does the wave's length below.
        var wave = Wave.Pack(Mixer.SampleRate, [[.. loopSamples[^Wave.BlockFrames..], .. loopSamples]], loopStart: 0,
            loopEnd: loopSamples.Length, skippedFrames: Wave.BlockFrames);
        var readSamples = new float[Wave.BlockFrames];
        Assert.Equal(loopSamples.Length, wave.Frames);
        wave.Unpack(block: 0, channel: 0, readSamples);
        for (int i = 0; i < 100; i++) Assert.Equal(loopSamples[i], readSamples[i], 0.01f);
    }

    [Fact]
    public void A_broken_bank_plays_nothing_and_says_why()
    {
        var bank = Path.Combine(m_testScene.Folder, "broken.bank");
        // The constructor has already written the whole bank; its first 200 bytes make a file that
        // breaks off. AddSheet must report that in LastError rather than throw.
        File.WriteAllBytes(bank, File.ReadAllBytes(Path.Combine(m_testScene.Folder, "tones.bank"))[..200]);
        m_soundSystem.AddSheet("broken", bank, streamPath: "");
        Assert.Contains("cut off", m_soundSystem.LastError);
        m_source.Sheet = "broken";
        Assert.False(m_source.Play("second", new()).IsPlaying);
    }
}
