namespace Quorel.Platform.Sound;

// The songs of the jukebox, and the list of songs that the player has chosen.
public sealed partial class AppBgmManager
{
    /// <summary>The highest number of a song with its own cue sheet. Songs above it are in the basic one.</summary>
    public const int LastSongWithOwnSheet = 900;

    public static string GetNormalCueSheetName() => AppSound.BasicBgmCueSheetName;
    public static string GetNormalCueSheetNamePath() => AppSound.BasicBgmCueSheetPath;
    public static string GetCueSheetName(int musicId) => SysSound.GetMusic(musicId).cueSheetName;
    public static string GetCueSheetPath(int musicId) => SysSound.GetMusic(musicId).cueSheetPath;

    /// <summary>The name of the cue with the whole song.</summary>
    public static string GetNomalCueName(int musicId) => $"jukebox{musicId:0}_1";

    /// <summary>The name of the cue with the chorus, for a first impression.</summary>
    public static string GetRustlCueName(int musicId) => $"jukebox{musicId:0}_2"; // its chorus

    public static List<string> GetDownloadPath(int musicId)
    {
        var (song, basicMusic) = (SysSound.GetMusic(musicId), SysSound.GetBasicBgm());
        return musicId > LastSongWithOwnSheet
            ? [song.cueSheetBankDownloadPath,
                basicMusic.cueSheetBankDownloadPath, basicMusic.cueSheetStreamDownloadPath]
            : [song.cueSheetBankDownloadPath, song.cueSheetStreamDownloadPath];
    }

    /// <summary>Fetches the basic music and the player's songs.</summary>
    public void MusicDownload()
    {
        setJukeboxPlayList();
        AppResourceManager.Download(AppSound.BasicBgmCueSheetDownloadBankPath, TagName);
        AppResourceManager.Download(AppSound.BasicBgmCueSheetDownloadStreamPath, TagName);
        foreach (int musicId in jukeboxPlayList)
            foreach (var path in GetDownloadPath(musicId)) AppResourceManager.Download(path, TagName);
    }

    public AppCueSheet? AddCueSheet(int musicId)
    {
        if (musicId > LastSongWithOwnSheet) addCueSheetNormal();
        return AppCueSheetManager.Instance?.addCueSheetList(GetCueSheetName(musicId),
            androidUseLowLatencyVoicePool: false, GetCueSheetPath(musicId));
    }

    public AppCueSheet? addCueSheetNormal() =>
        AppCueSheetManager.Instance?.addCueSheetList(GetNormalCueSheetName(),
            androidUseLowLatencyVoicePool: false, GetNormalCueSheetNamePath());

    public void setJukeboxPlayList()
    {
        jukeboxPlayList.Clear();
        foreach (int musicId in Favourites) if (musicId > 0) jukeboxPlayList.Add(musicId);
    }

    void favoritePlayStart()
    {
        if (bgmPlayStatus == BgmPlayStatus.Favorite)
        {
            m_hasScreenOfMusicClosed = false;
            return;
        }
        playStop();
        favoritePlayAction();
    }

    void favoritePlayAction()
    {
        if (m_currentjukeboxPlayNumber >= jukeboxPlayList.Count) ResetJukeboxPlayNumter();
        if (jukeboxPlayList.Count == 0 || AddCueSheet(jukeboxPlayList[m_currentjukeboxPlayNumber]) is not { } sheet)
            return;
        Play(BgmPlayStatus.Favorite, GetNomalCueName(jukeboxPlayList[m_currentjukeboxPlayNumber]),
            sheet, favoriteRePlayAction);
    }

    void favoriteRePlayAction()
    {
        if (bgmPlayStatus != BgmPlayStatus.Favorite || IsPlaying) return;
        m_currentjukeboxPlayNumber++;
        if (CurrentCue.cueSheet.LiveOrNull() is { } sheet)
            AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
        favoritePlayAction();
    }
}
