namespace Quorel.Features.Work;

/// <summary>Everything that is heard on a shift. The town has its music from the page before.</summary>
public sealed class ArbeitSoundManager : SingletonComponent<ArbeitSoundManager>
{
    static readonly SysSound.CueSheetInfo s_effects = SysSound.GetInGameSeArbeitSe(), s_music = SysSound.GetInGameSeArbeitBgm(), s_result = SysSound.GeResultSe(), s_all = SysSound.GetPeformanceSe(1);
    const string GameBgm = "bgm_d01";

    readonly Dictionary<SysSound.CueSheetInfo, AppCueSheet?> m_sheets = [];
    SysSound.CueSheetInfo[] m_voices = [];

    static SysSound.CueSheetInfo[] VoicesOf(int[] charaIds) => [.. charaIds.Select(SysSound.GetInGameVoice)];

    public static void Download(int[] charaIds, string tagName)
    {
        foreach (var sheet in (SysSound.CueSheetInfo[])[s_effects, s_music, s_result, s_all, .. VoicesOf(charaIds)]) SysDownload.Download(sheet, tagName);
    }

    public void Regist(int[] charaIds)
    {
        m_voices = VoicesOf(charaIds);
        foreach (var sheet in (SysSound.CueSheetInfo[])[s_effects, s_music, s_result, s_all, .. m_voices])
            m_sheets[sheet] = AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName, false, sheet.cueSheetPath);
    }

    protected override void onDestroy()
    {
        StopGameBGM();
        foreach (var sheet in m_sheets.Keys) AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
    }

    AppCueSheet? Sheet(SysSound.CueSheetInfo info) => m_sheets.GetValueOrDefault(info).Live();

    public void PlayGameBGM() => Sheet(s_music)?.playBgm(GameBgm);
    public void StopGameBGM() => Sheet(s_music)?.stop(GameBgm);
    public void PauseGameBGM() => Sheet(s_music)?.pause(GameBgm);
    public void ResumeGameBGM() => Sheet(s_music)?.resume(GameBgm);

    public void PlayCountDown() => PlayEffect("se_d01", 40);
    public void PlayGameEnd() => PlayEffect("se_d03", 50);
    public void PlayPop() => PlayEffect("se_d04", -10);
    public void PlayWarp() => PlayEffect("se_d07", 10);
    public void PlayDispSpot() => PlayEffect("se_d08", 10);
    public void PlayWalk() => PlayEffect("se_d09", -10);

    /// <param name="run">The tune climbs with each hit of a run.</param>
    public void PlayHit(bool coins, int run)
    {
        PlayEffect(coins ? "se_d05" : "se_d06", 10);
        if (run > 1) Sheet(s_all)?.playSe($"run-{run}");
    }

    public void PlayCounting() => Sheet(s_result)?.playSe("1");
    public void StopCounting() => Sheet(s_result)?.stop("1");

    /// <summary>Who stands left calls when they set out, and when they are back.</summary>
    public void PlayStart() => Say(0, "arbeit01");
    public void PlayEnd() => Say(0, "arbeit02");

    /// <summary>Both notice how late it is.</summary>
    public void PlayLate()
    {
        for (int i = 0; i < m_voices.Length; i++) Say(i, "arbeit03");
    }

    void Say(int who, string cue)
    {
        if (who < m_voices.Length) Sheet(m_voices[who])?.playVoice(cue);
    }

    void PlayEffect(string cue, int priority) => Sheet(s_effects)?.playSe(cue, priority);
}
