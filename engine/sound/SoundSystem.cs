using System.Text.Json;

namespace Quorel.Engine.Sound;

/// <summary>
/// The one place where sound comes from: holds the loaded sheets and the mixer. Switched off, everything is silent.
/// </summary>
public sealed class SoundSystem : Component
{
    /// <summary>The playback number that stands for a cue that could not start.</summary>
    const uint NothingStarted = 0;

    static SoundSystem? s_current;
    readonly Dictionary<string, CueSheet> m_sheets = [];

    public static SoundSystem? Current => s_current.LiveOrNull();
    public Mixer Mixer { get; } = new();

    /// <summary>The message of the last error, kept until the caller clears it.</summary>
    public string? LastError { get; set; }

    protected override void Made()
    {
        if (Current != null)
            throw new InvalidOperationException("There is a sound system already; use SoundSystem.Current");
        s_current = this;
        Scene.Current.Speaker.Mixer = Mixer;
    }

    protected override void Shown() => Mixer.Paused = false;
    protected override void Hidden() => Mixer.Paused = true;
    protected override void Tick(float step) => Scene.Current.Speaker.RunFrame();

    protected override void Gone()
    {
        if (s_current == this) s_current = null;
        Scene.Current.Speaker.Mixer = null;
    }

    sealed record Settings(float MusicUnderSpeech = 0.5f, float Loudness = 1);

    /// <summary>Reads the mixer's settings from a delivered file. Without that file the usual values hold.</summary>
    public void ReadSettings(string path)
    {
        if (!File.Exists(path)) return;
        try
        {
            var settings = JsonSerializer.Deserialize<Settings>(File.ReadAllBytes(path), JsonSerializerOptions.Web)!;
            (Mixer.MusicVolumeDuringSpeech, Mixer.Loudness) = (settings.MusicUnderSpeech, settings.Loudness);
        }
        catch (JsonException e) { LastError = e.Message; }
    }

    /// <summary>
    /// Loads a sheet; one that can't be read stays empty and leaves its reason in <see cref="LastError"/>.
    /// </summary>
    public void AddSheet(string name, string bankPath, string streamPath)
    {
        try { m_sheets[name] = CueSheet.Read(bankPath, streamPath); }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            LastError = e.Message;
        }
    }

    public void RemoveSheet(string name) => m_sheets.Remove(name);
    public CueSheet? FindSheet(string name) => m_sheets.GetValueOrDefault(name);

    internal uint Start(string sheetName, string cueName, in PlaySettings settings, SoundGroup group)
    {
        if (FindSheet(sheetName) is not { } sheet || sheet.Find(cueName) is not { } cue)
        {
            LastError = $"No cue {cueName} in {sheetName}";
            return NothingStarted;
        }
        try { return Mixer.Start(cue, sheet.WaveOf(cue), settings, group); }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            LastError = e.Message;
            return NothingStarted;
        }
    }
}
