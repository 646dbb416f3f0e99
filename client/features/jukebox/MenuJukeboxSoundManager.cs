namespace Quorel.Features.Jukebox;

/// <summary>
/// Plays one song of the jukebox at a time. A song that is stopped fades out, and only then its sound sheet is removed.
/// </summary>
public sealed class MenuJukeboxSoundManager : Component
{
    /// <summary>
    /// Whether only the refrain of a song plays, again and again, so that the player gets to know the song.
    /// </summary>
    public bool IsPreview { get; set; }

    /// <summary>The song that plays or pauses; 0 for none.</summary>
    public int SongId { get; private set; }
    public bool IsPaused { get; private set; }

    /// <summary>Called when a song has begun, paused, gone on or ended.</summary>
    public Action? SongStateChanged { get; set; }

    AppCueSheet? m_cueSheet;

    string Cue => IsPreview ? GetRefrainCue(SongId) : AppBgmManager.GetNomalCueName(SongId);
    static string GetRefrainCue(int songId) => AppBgmManager.GetRustlCueName(songId);
    public TimeSpan Time
    {
        get
        {
            if (SongId == 0 || m_cueSheet.LiveOrNull() is not { } cueSheet) return TimeSpan.Zero;
            return TimeSpan.FromMilliseconds(Math.Max(0, cueSheet.getTime(Cue)));
        }
    }

    public static bool IsDownloaded(int songId) =>
        AppBgmManager.GetDownloadPath(songId).TrueForAll(AppResourceManager.IsDownloaded);

    /// <summary>Starts a song whose files are there. If the song plays already, it pauses or goes on.</summary>
    public void TogglePlay(int songId)
    {
        if (songId == SongId && m_cueSheet.LiveOrNull() is { } cueSheet)
        {
            IsPaused = !IsPaused;
            if (IsPaused) cueSheet.pause(Cue);
            else cueSheet.resume(Cue);
        }
        else
        {
            Stop();
            m_cueSheet = AppBgmManager.Instance?.AddCueSheet(songId);
            if (m_cueSheet == null) return;
            SongId = songId;
            m_cueSheet.setLoopFlg(IsPreview);
            m_cueSheet.setFadeOutTime(IsPreview ? 0.5f : 2);
            m_cueSheet.playBgm(Cue);
        }
        SongStateChanged?.Invoke();
    }

    public void Stop()
    {
        if (SongId == 0) return;
        string cue = Cue, sheetName = AppBgmManager.GetCueSheetName(SongId);
        SongId = 0;
        IsPaused = false;
        if (m_cueSheet.LiveOrNull() is { } cueSheet)
        {
            cueSheet.stop();
            cueSheet.setPlayEndFunc(cue, () =>
            {
                // The page and a dialog may play the same song, and then share its sheet.
                var players = Scene.Current.Root.FindAll<MenuJukeboxSoundManager>();
                bool isSheetUnused = players.TrueForAll(player => player.m_cueSheet != cueSheet);
                if (isSheetUnused) AppCueSheetManager.Instance?.removeCueSheet(sheetName);
            });
        }
        m_cueSheet = null;
        SongStateChanged?.Invoke();
    }

    protected override void Tick(float step)
    {
        if (SongId == 0 || IsPaused
            || m_cueSheet.LiveOrNull()?.getCueState(Cue) == AppCueSheet.CueState.Playing) return;
        Stop();
    }

    protected override void Gone()
    {
        SongStateChanged = null;
        Stop();
    }
}
