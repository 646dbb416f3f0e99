using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Quorel.Engine.Sound;
using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>The sound card, which takes what it needs from the mixer on a thread of its own.</summary>
public sealed unsafe partial class WindowSpeaker : ISpeaker, IDisposable
{
    /// <summary>
    /// Milliseconds of sound that are made ahead. The library's own 19 leave holes whenever the computer has much to
    /// do.
    /// </summary>
    const string Ahead = "60";

    /// <summary>The library plays what is in the middle at this part of its loudness on either side.</summary>
    const float Middle = 0.6875f;
    static volatile Mixer? s_mixer;
    readonly AudioStream m_stream;

    WindowSpeaker()
    {
        m_stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(m_stream, &Fill);
        Raylib.SetAudioStreamVolume(m_stream, 1 / Middle);
        Raylib.PlayAudioStream(m_stream);
    }

    /// <summary>The speaker; without a sound card one that lets sounds pass unheard.</summary>
    public static ISpeaker Open(IClock clock)
    {
        // Opening one that isn't there takes a while and complains at length.
        if (OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd")
            && Environment.GetEnvironmentVariable("PULSE_SERVER") == null)
                return new SilentSpeaker(clock);
        // PulseAudio and PipeWire look for it among the variables of the C library, of which .NET only has a copy.
        if (OperatingSystem.IsLinux()) SetVariable("PULSE_LATENCY_MSEC", Ahead, 0);
        Raylib.InitAudioDevice();
        return Raylib.IsAudioDeviceReady() ? new WindowSpeaker() : new SilentSpeaker(clock);
    }

    public Mixer? Mixer
    {
        get => s_mixer;
        set => s_mixer = value;
    }

    public void Frame() { }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        var stereo = new Span<float>(buffer, (int)frames * 2);
        if (s_mixer is { } mixer) mixer.FillCard(stereo);
        else stereo.Clear();
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);

    public void Dispose()
    {
        s_mixer = null;
        Raylib.UnloadAudioStream(m_stream);
        Raylib.CloseAudioDevice();
    }
}
