using Quorel.Engine.Sound;

namespace Quorel.Platform.Sound;

/// <summary>
/// The music behind the screens. Songs that the player has chosen play in turn instead, unless a screen insists on its
/// own music.
/// </summary>
public sealed partial class AppBgmManager : SingletonComponent<AppBgmManager>
{
    /// <summary>Cues of the basic music sheet, by their number.</summary>
    public enum BgmType { None, Cue1, Cue2, Cue3, Cue4, Cue5, Cue6, Cue7, Cue8, Cue9, Cue10, Cue11 }

    /// <summary>The music of all screens that have none of their own.</summary>
    public const BgmType UsualMusic = BgmType.Cue11;

    /// <summary>The music of the town with its shifts, of arriving cards, of lessons, and of full steam.</summary>
    public const BgmType TownMusic = BgmType.Cue1, ArrivalMusic = BgmType.Cue6,
        LessonMusic = BgmType.Cue4, FullSteamMusic = BgmType.Cue5;

    /// <summary>What plays: nothing, a cue of the basic sheet, the player's songs, or one piece in a loop.</summary>
    public enum BgmPlayStatus { None, Basic, Favorite, OnePiece }

    public sealed record CueSheetInfo(string cueName = "", AppCueSheet? cueSheet = null);

    public static readonly Tag TagName = new("JukeBoxManager");
    public const float fadeOutTime = 0.5f;

    readonly List<int> jukeboxPlayList = [];

    /// <summary>The piece of music that plays now, and the piece that played before it.</summary>
    readonly CueSheetInfo[] m_cueSheetInfoArray = [new(), new()];
    int m_currentCueSheetInfoNo, m_nextCueSheetInfoNo, m_currentjukeboxPlayNumber;

    /// <summary>Whether the page to which the music belongs has closed.</summary>
    bool m_hasScreenOfMusicClosed;
    Playback m_playback;
    Action? rePlayAction;

    public BgmPlayStatus bgmPlayStatus { get; private set; }

    CueSheetInfo CurrentCue => m_cueSheetInfoArray[m_currentCueSheetInfoNo];

    /// <summary>
    /// Whether the current piece plays. A piece that is started again while it fades out reports its end twice, and the
    /// second report mustn't start it once more.
    /// </summary>
    bool IsPlaying => CurrentCue.cueSheet.LiveOrNull()?.getCueState(CurrentCue.cueName) == AppCueSheet.CueState.Playing;

    /// <summary>The player's songs, 0 for a free place.</summary>
    public static int[] Favourites =>
    [
        AppSaveDataManager.GetInt(SysOption.localKeyJukebox1, 0),
        AppSaveDataManager.GetInt(SysOption.localKeyJukebox2, 0),
        AppSaveDataManager.GetInt(SysOption.localKeyJukebox3, 0),
    ];

    /// <param name="ignoresJukebox">Whether to play the music even if the player has chosen songs.</param>
    public void PlayStart(BgmType bgmType, bool ignoresJukebox = false)
    {
        setJukeboxPlayList();
        if (jukeboxPlayList.Count > 0 && !ignoresJukebox)
        {
            favoritePlayStart();
            return;
        }
        var name = ((int)bgmType).ToString(CultureInfo.InvariantCulture);
        if (CurrentCue.cueName == name)
        {
            m_hasScreenOfMusicClosed = false;
            return;
        }
        playStop();
        if (addCueSheetNormal() is not { } sheet) return;
        Play(BgmPlayStatus.Basic, name, sheet, onFinish: null);
    }

    /// <summary>Plays the music of an act. The name of its cue sheet ends with the three digits of the song.</summary>
    public void PlayStart(string cueSheetName)
    {
        setJukeboxPlayList();
        if (jukeboxPlayList.Count > 0)
        {
            favoritePlayStart();
            return;
        }
        playStop();
        // The name of a sheet with music ends in the three digits of the music's id.
        string idDigits = cueSheetName[^3..];
        int musicId = int.Parse(idDigits, CultureInfo.InvariantCulture);
        if (AddCueSheet(musicId) is { } sheet) PlayInLoop(GetNomalCueName(musicId), sheet);
    }

    /// <summary>Plays any cue in a loop.</summary>
    public void PlayStart(string cueSheetName, string cueName, string cueSheetPath)
    {
        playStop();
        bgmPlayStatus = BgmPlayStatus.OnePiece; // one piece in a loop
        if (AppCueSheetManager.Instance?.addCueSheetList(cueSheetName,
            androidUseLowLatencyVoicePool: false, cueSheetPath) is { } sheet)
            PlayInLoop(cueName, sheet);
    }

    public void PlayStop() => playStop();

    /// <summary>Lets the music of a page end when the page closes. The player's own songs go on.</summary>
    public void PlayStop(string cueSheetName)
    {
        if (bgmPlayStatus != BgmPlayStatus.Favorite) StopWithNextScreen();
    }

    /// <summary>Lets the music play until the next screen is visible or starts its own.</summary>
    public void StopWithNextScreen()
    {
        if (bgmPlayStatus == BgmPlayStatus.None) return;
        m_hasScreenOfMusicClosed = true;
        if (CurrentCue.cueSheet.LiveOrNull() is { } sheet) sheet.IsNoLongerNeeded = true;
    }

    /// <summary>Lets the music play on, as the next screen starts its own only later.</summary>
    public void KeepPlaying() => m_hasScreenOfMusicClosed = false;

    /// <summary>Stops the music of the last screen, as the next one is visible.</summary>
    public void StopMusicOfClosedScreen()
    {
        if (m_hasScreenOfMusicClosed) playStop();
    }

    /// <summary>Sets the volume of the current piece, as the options do while they are open.</summary>
    public void ChangeVolume(float volume) => CurrentCue.cueSheet.LiveOrNull()?.changeVolume(volume);

    /// <summary>Forgets all music, after the cue sheets have been removed.</summary>
    public void BgmReset()
    {
        m_cueSheetInfoArray[0] = m_cueSheetInfoArray[1] = new();
        bgmPlayStatus = BgmPlayStatus.None;
        jukeboxPlayList.Clear();
        ResetJukeboxPlayNumter();
    }

    public void ResetJukeboxPlayNumter() => m_currentjukeboxPlayNumber = 0;

    void PlayInLoop(string cueName, AppCueSheet sheet)
    {
        rePlayAction = RePlay;
        Play(BgmPlayStatus.OnePiece, cueName, sheet, rePlayAction);
    }

    void RePlay()
    {
        bool loopsOnePiece = bgmPlayStatus == BgmPlayStatus.OnePiece;
        if (loopsOnePiece && !IsPlaying && CurrentCue.cueSheet.LiveOrNull() is { } sheet)
            Start(CurrentCue.cueName, sheet, rePlayAction);
    }

    void Play(BgmPlayStatus status, string cueName, AppCueSheet sheet, Action? onFinish)
    {
        bgmPlayStatus = status;
        m_hasScreenOfMusicClosed = false;
        Start(cueName, sheet, onFinish);
        addCueSheetInfo(new(cueName, sheet));
    }

    void Start(string cueName, AppCueSheet sheet, Action? onFinish)
    {
        HarbourSound.Stop();
        sheet.setLoopFlg(false);
        sheet.setFadeOutTime(fadeOutTime);
        m_playback = sheet.playBgm(cueName, onFinish);
    }

    void addCueSheetInfo(CueSheetInfo info)
    {
        m_cueSheetInfoArray[m_nextCueSheetInfoNo] = info;
        m_currentCueSheetInfoNo = m_nextCueSheetInfoNo;
        m_nextCueSheetInfoNo = 1 - m_nextCueSheetInfoNo; // the two places of the array take turns
    }

    void playStop()
    {
        if (bgmPlayStatus == BgmPlayStatus.None) return;
        bgmPlayStatus = BgmPlayStatus.None;
        if (CurrentCue.cueSheet.LiveOrNull() is not { } sheet) return;
        if (!m_hasScreenOfMusicClosed) sheet.IsNoLongerNeeded = true;
        int previousIndex = 1 - m_currentCueSheetInfoNo;
        var otherSheet = m_cueSheetInfoArray[previousIndex].cueSheet.LiveOrNull();
        sheet.setPlayEndFunc(CurrentCue.cueName, () =>
        {
            // The sheet is still needed if another piece of music from it has begun before this one ended.
            if (sheet.IsNoLongerNeeded && otherSheet?.cueSheetName != sheet.cueSheetName
                && CurrentCue.cueSheet != sheet)
                AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
        });
        // The next page may already play another cue of this sheet.
        if (m_hasScreenOfMusicClosed) sheet.stop(m_playback);
        else sheet.stop();
        m_hasScreenOfMusicClosed = false;
        m_cueSheetInfoArray[m_currentCueSheetInfoNo] = new();
    }
}
