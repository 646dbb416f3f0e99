using Quorel.Engine.Sound;

namespace Quorel.Platform.Sound;

// The control of playing cues, and the list of the sheet's cues.
public sealed partial class AppCueSheet
{
    /// <summary>Sets the volume for the next starts and for all cues that play.</summary>
    public void volume(float volume)
    {
        setVolume(volume);
        changeVolume(volume);
    }

    public void changeVolume(float volume)
    {
        if (m_atomSource.IsLive()) m_atomSource.Volume = volume;
    }

    [ForPatches] public float GetVolume() => m_atomSource.LiveOrNull()?.Volume ?? 0;
    public void changePlayingVolume(string cueName, float volume) =>
        changePlayingVolume(GetLatestPlayback(cueName), volume);

    public void changePlayingVolume(Playback playback, float volume)
    {
        if (!playback.IsPlaying) return;
        setVolume(volume);
        playback.Volume = volume;
    }

    /// <summary>Fades out all cues, over the time that was set when each was started.</summary>
    public void stop()
    {
        resetSeek();
        m_atomSource.LiveOrNull()?.StopAll();
    }

    /// <param name="atOnce">Whether to stop at once, without a fade.</param>
    public void stop(string cueName, bool atOnce = false) => stop(GetLatestPlayback(cueName), atOnce);

    public void stop(Playback playback, bool atOnce = false)
    {
        resetSeek();
        playback.Stop(fade: !atOnce);
    }

    public void forceStop(string cueName) => stop(cueName, atOnce: true);

    public void pause(string cueName) => GetLatestPlayback(cueName).Pause();
    public void resume(string cueName) => GetLatestPlayback(cueName).Resume();

    public void pause(Playback playback)
    {
        resetSeek();
        playback.Pause();
    }

    public void resume(Playback playback)
    {
        resetSeek();
        playback.Resume();
    }

    public void pause()
    {
        if (m_atomSource.IsLive()) m_atomSource.IsPaused = true;
    }

    public void resume()
    {
        if (m_atomSource.IsLive()) m_atomSource.IsPaused = false;
    }

    [ForPatches] public bool isPaused(string cueName) => GetLatestPlayback(cueName).IsPaused;

    /// <summary>Milliseconds since the cue's beginning.</summary>
    public long getTime(string cueName) => (long)(GetLatestPlayback(cueName).Time * 1000);
    public CueState getCueState(string cueName) =>
        GetLatestPlayback(cueName).IsPlaying ? CueState.Playing : CueState.Removed;

    /// <summary>The names of the sheet's cues, in order.</summary>
    [ForPatches] public List<string>? GetCueNameList()
    {
        if (!m_atomSource.IsLive()) return null;
        var cues = SoundSystem.Current?.FindSheet(cueSheetName)?.Cues ?? [];
        return m_cueNameList ??= [.. cues.Select(cue => cue.Name)];
    }

    public bool IsCueName(string cueName) =>
        m_atomSource.IsLive() && SoundSystem.Current?.FindSheet(cueSheetName)?.Find(cueName) != null;

    Playback GetLatestPlayback(string cueName) => m_cuePlayDic.GetValueOrDefault(cueName);

    /// <summary>For developers: stops the search for sound errors when the cue has ended.</summary>
    [ForPatches] public IEnumerator errorEndFunc(string cueName)
    {
        while (getCueState(cueName) != CueState.Removed) yield return null;
        IsLookingForErrors = false;
    }

    /// <summary>For developers: logs the next error of the sound.</summary>
    [ForPatches] public IEnumerator soundErrorCheck(string cueSheetName)
    {
        IsLookingForErrors = true;
        while (IsLookingForErrors)
        {
            if (SoundSystem.Current is { LastError: { } error } soundSystem)
            {
                App.Log($"soundError : {cueSheetName} : {error}");
                soundSystem.LastError = null;
                IsLookingForErrors = false;
            }
            yield return null;
        }
    }
}
