using Quorel.Engine.Sound;

namespace Quorel.Platform.Sound;

/// <summary>
/// The music behind the screens. Songs that the player has chosen play in turn instead, whatever the screen asks for,
/// unless it insists.
/// </summary>
public sealed partial class AppBgmManager : SingletonComponent<AppBgmManager>
{
    /// <summary>Cues of the basic music sheet, by their number.</summary>
    public enum BgmType { None, Cue1, Cue2, Cue3, Cue4, Cue5, Cue6, Cue7, Cue8, Cue9, Cue10, Cue11 }

    /// <summary>Nothing, a cue of the basic sheet, the player's songs in turn, one piece again and again.</summary>
    public enum BgmPlayStatus { None, Basic, Favorite, Personal }

    public sealed record CueSheetInfo(string cueName = "", AppCueSheet? cueSheet = null);

    public static readonly Tag TagName = new("JukeBoxManager");
    public const float fadeOutTime = 0.5f;

    readonly List<int> jukeboxPlayList = [];

    /// <summary>What plays, and what played before it.</summary>
    readonly CueSheetInfo[] m_cueSheetInfoArray = [new(), new()];
    int m_currentCueSheetInfoNo, m_nextCueSheetInfoNo, m_currentjukeboxPlayNumber;

    /// <summary>The page whose music this is has closed.</summary>
    bool m_isLeaving;
    Playback m_playback;
    Action? rePlayAction;

    public BgmPlayStatus bgmPlayStatus { get; private set; }

    CueSheetInfo Current => m_cueSheetInfoArray[m_currentCueSheetInfoNo];

    /// <summary>
    /// A piece that was started again while it faded out is heard of twice at its end; the first call has started it
    /// already.
    /// </summary>
    bool IsPlaying => Current.cueSheet.Live()?.getCueState(Current.cueName) == AppCueSheet.CueState.Playing;

    /// <summary>The player's songs, 0 for a free place.</summary>
    public static int[] Favourites =>
    [
        AppSaveDataManager.GetInt(SysOption.localKeyJukebox1, 0),
        AppSaveDataManager.GetInt(SysOption.localKeyJukebox2, 0),
        AppSaveDataManager.GetInt(SysOption.localKeyJukebox3, 0),
    ];

    /// <param name="forceFlag">Also when the player has chosen songs.</param>
    public void PlayStart(BgmType bgmType, bool forceFlag = false)
    {
        setJukeboxPlayList();
        if (jukeboxPlayList.Count > 0 && !forceFlag)
        {
            favoritePlayStart();
            return;
        }
        var name = ((int)bgmType).ToString(CultureInfo.InvariantCulture);
        if (Current.cueName == name)
        {
            m_isLeaving = false;
            return;
        }
        playStop();
        if (addCueSheetNormal() is not { } sheet) return;
        Play(BgmPlayStatus.Basic, name, sheet, null);
    }

    /// <summary>
    /// The music of an act, by the name of its sheet, whose last three characters are the song's number.
    /// </summary>
    public void PlayStart(string cueSheetName)
    {
        setJukeboxPlayList();
        if (jukeboxPlayList.Count > 0)
        {
            favoritePlayStart();
            return;
        }
        playStop();
        int musicId = int.Parse(cueSheetName[^3..], CultureInfo.InvariantCulture);
        if (AddCueSheet(musicId) is { } sheet) PlayPersonal(GetNomalCueName(musicId), sheet);
    }

    /// <summary>Any cue, again and again.</summary>
    public void PlayStart(string cueSheetName, string cueName, string cueSheetPath)
    {
        playStop();
        bgmPlayStatus = BgmPlayStatus.Personal;
        if (AppCueSheetManager.Instance?.addCueSheetList(cueSheetName, false, cueSheetPath) is { } sheet)
            PlayPersonal(cueName, sheet);
    }

    public void PlayStop() => playStop();

    /// <summary>The page with this music closes. The player's songs are left alone.</summary>
    public void PlayStop(string cueSheetName)
    {
        if (bgmPlayStatus != BgmPlayStatus.Favorite) Leave();
    }

    /// <summary>What plays is heard until the next screen can be seen, or has music of its own.</summary>
    public void Leave()
    {
        if (bgmPlayStatus == BgmPlayStatus.None) return;
        m_isLeaving = true;
        if (Current.cueSheet.Live() is { } sheet) sheet.IsLeft = true;
    }

    /// <summary>The next screen has music, but begins it later: until then nobody sits in silence.</summary>
    public void Stay() => m_isLeaving = false;

    /// <summary>The next screen can be seen.</summary>
    public void StopLeft()
    {
        if (m_isLeaving) playStop();
    }

    /// <summary>Of what plays now; the options change it while they are open.</summary>
    public void ChangeVolume(float volume) => Current.cueSheet.Live()?.changeVolume(volume);

    /// <summary>Forgets everything. The sheets have been removed.</summary>
    public void BgmReset()
    {
        m_cueSheetInfoArray[0] = m_cueSheetInfoArray[1] = new();
        bgmPlayStatus = BgmPlayStatus.None;
        jukeboxPlayList.Clear();
        ResetJukeboxPlayNumter();
    }

    public void ResetJukeboxPlayNumter() => m_currentjukeboxPlayNumber = 0;

    void PlayPersonal(string cueName, AppCueSheet sheet)
    {
        rePlayAction = RePlay;
        Play(BgmPlayStatus.Personal, cueName, sheet, rePlayAction);
    }

    void RePlay()
    {
        if (bgmPlayStatus == BgmPlayStatus.Personal && !IsPlaying && Current.cueSheet.Live() is { } sheet)
            Start(Current.cueName, sheet, rePlayAction);
    }

    void Play(BgmPlayStatus status, string cueName, AppCueSheet sheet, Action? onFinish)
    {
        (bgmPlayStatus, m_isLeaving) = (status, false);
        Start(cueName, sheet, onFinish);
        addCueSheetInfo(new(cueName, sheet));
    }

    void Start(string cueName, AppCueSheet sheet, Action? onFinish)
    {
        StartSound.Stop();
        sheet.setLoopFlg(false);
        sheet.setFadeOutTime(fadeOutTime);
        m_playback = sheet.playBgm(cueName, onFinish);
    }

    void addCueSheetInfo(CueSheetInfo info)
    {
        m_cueSheetInfoArray[m_nextCueSheetInfoNo] = info;
        m_currentCueSheetInfoNo = m_nextCueSheetInfoNo;
        m_nextCueSheetInfoNo = 1 - m_nextCueSheetInfoNo;
    }

    void playStop()
    {
        if (bgmPlayStatus == BgmPlayStatus.None) return;
        bgmPlayStatus = BgmPlayStatus.None;
        if (Current.cueSheet.Live() is not { } sheet) return;
        if (!m_isLeaving) sheet.IsLeft = true;
        var other = m_cueSheetInfoArray[1 - m_currentCueSheetInfoNo].cueSheet.Live();
        sheet.setPlayEndFunc(Current.cueName, () =>
        {
            // By now another piece of the same sheet may play.
            if (sheet.IsLeft && other?.cueSheetName != sheet.cueSheetName && Current.cueSheet != sheet)
                AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
        });
        // Since the page closed, the next one may have begun to play from the sheet.
        if (m_isLeaving) sheet.stop(m_playback);
        else sheet.stop();
        m_isLeaving = false;
        m_cueSheetInfoArray[m_currentCueSheetInfoNo] = new();
    }
}
