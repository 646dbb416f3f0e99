using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Quorel.Engine.Sound;
using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>The sound card, which takes what it needs from the mixer on a thread of its own.</summary>
public sealed unsafe partial class WindowSpeaker : ISpeaker, IDisposable
{
    /// <summary>
    /// Milliseconds of sound that are made ahead. With the library's own 19 the sound has holes whenever the computer
    /// has much to do.
    /// </summary>
    const string LatencyMilliseconds = "60";

    /// <summary>The volume on each side, from 0 to 1, at which the library plays a sound in the middle.</summary>
    const float LibraryVolume = 0.6875f;

    /// <summary>Seconds after which a sound card that asks for no sound counts as gone.</summary>
    const double SoundCardTimeout = 2;
    static volatile Mixer? s_mixer;
    static long s_lastRequestTime;
    readonly AudioStream m_stream;
    readonly SilentSpeaker m_silentSpeaker;
    bool m_wasSoundCardGone;

    WindowSpeaker(IClock clock)
    {
        m_silentSpeaker = new(clock);
        s_lastRequestTime = Stopwatch.GetTimestamp();
        m_stream = Raylib.LoadAudioStream(Mixer.SampleRate, sampleSize: 32, channels: 2);
        Raylib.SetAudioStreamCallback(m_stream, &Fill);
        Raylib.SetAudioStreamVolume(m_stream, 1 / LibraryVolume);
        Raylib.PlayAudioStream(m_stream);
    }

    /// <summary>Opens the speaker; without a sound card one that lets sounds pass unheard.</summary>
    public static ISpeaker Open(IClock clock)
    {
        // Opening a sound card that isn't there takes a while, and the library complains at length.
        if (OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd")
            && Environment.GetEnvironmentVariable("PULSE_SERVER") == null)
            return new SilentSpeaker(clock);
        // PulseAudio and PipeWire look for the variable in the C library, of which .NET only has a copy.
        if (OperatingSystem.IsLinux()) SetVariable("PULSE_LATENCY_MSEC", LatencyMilliseconds, overwrite: 0);
        Raylib.InitAudioDevice();
        return Raylib.IsAudioDeviceReady() ? new WindowSpeaker(clock) : new SilentSpeaker(clock);
    }

    public Mixer? Mixer
    {
        get => s_mixer;
        set => s_mixer = value;
    }

    /// <summary>
    /// Lets sounds pass unheard while the sound card is gone, which can happen at any time. Otherwise a film would
    /// stand still together with its music.
    /// </summary>
    public void RunFrame()
    {
        var timeSinceRequest = Stopwatch.GetElapsedTime(Volatile.Read(ref s_lastRequestTime));
        bool isSoundCardGone = timeSinceRequest.TotalSeconds > SoundCardTimeout;
        // After the computer has slept, the sound card seems gone for one frame. So only two such frames in a row
        // count.
        if (isSoundCardGone && m_wasSoundCardGone) m_silentSpeaker.RunFrame();
        else m_silentSpeaker.Mixer = s_mixer; // sets the time from which the silent speaker would go on
        m_wasSoundCardGone = isSoundCardGone;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        Volatile.Write(ref s_lastRequestTime, Stopwatch.GetTimestamp());
        var stereo = new Span<float>(buffer, (int)frames * 2);
        if (s_mixer is { } mixer) mixer.FillForSoundCard(stereo);
        else stereo.Clear();
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);

    public void Dispose()
    {
        s_mixer = null;
        // When the sound card is gone, the library would wait for ever for a sound to end, and the window stay open.
        if (m_wasSoundCardGone) return;
        Raylib.UnloadAudioStream(m_stream);
        Raylib.CloseAudioDevice();
    }
}
