namespace Quorel.Features.Home;

/// <summary>
/// Chooses what the actors on the home page say: first the lines that fit the day or the hour, each of them once, then
/// any other. What fits is decided when the page is made, and again on another day or at another time of day.
/// </summary>
public sealed class MypageVoiceManager : SingletonComponent<MypageVoiceManager>
{
    const int General = (int)Sys.MypageVoiceType.General;

    /// <summary>The priorities of lines for the player's birthday, and of greetings for the time of day.</summary>
    const int BirthdayPriority = 30, GreetingPriority = 60;

    /// <summary>The line with which each actor greeted last, so that the next greeting has other words.</summary>
    static readonly Dictionary<int, int?> s_greetings = [];
    readonly Dictionary<int, List<MVoiceObject>> m_voices = [];

    /// <summary>The lines for the day or the hour that were said on this visit.</summary>
    readonly HashSet<(int Slot, int Voice)> m_said = [];
    DateTime m_chosenAt;
    bool m_isBirthday;
    MVoiceObject? m_playing;
    AppCueSheet? m_playingSheet;
    string m_playingCue = "";

    /// <summary>The lines that fit now, for each place of the line-up with a card.</summary>
    public IReadOnlyDictionary<int, List<MVoiceObject>> charaVoiceDic => m_voices;

    /// <summary>The sound sheets with the lines that fit now.</summary>
    public IEnumerable<SysSound.CueSheetInfo> CueSheets =>
        m_voices.Values.SelectMany(static lines => lines).Select(SheetOf)
            .DistinctBy(static sheet => sheet.cueSheetName);

    public void Initialize()
    {
        m_chosenAt = AppUser.Date;
        m_isBirthday = SysUser.Instance.birthday is { Length: > 0 } birthday
            && IsBirthday(SysRequest.StringToDate(birthday), m_chosenAt);
        for (int slot = 0; slot < AppSceneMypage.Instance!.favoriteUnitArray.Length; slot++)
        {
            if (SysMaster.GetCardObject(AppSceneMypage.Instance.CardIdAt(slot)) is not { } card) continue;
            m_voices[slot] = [.. (SysMaster.Instance.m_voice ?? [])
                .Where(voice => voice.chara_id == card.chara_id && Fits(voice))
                .OrderBy(static voice => voice.priority)
                .ThenBy(static voice => voice.voice_id == s_greetings.GetValueOrDefault(voice.chara_id))
                .ThenBy(static _ => Random.Shared.Next())];
            s_greetings[card.chara_id] = m_voices[slot].Find(static voice => voice.priority != 0)?.voice_id;
        }
    }

    /// <summary>The number of the line that is said, or was said last.</summary>
    public int PlayingVoiceId => m_playing?.voice_id ?? 0;

    /// <summary>Whether a line is heard now.</summary>
    public static bool IsHeard =>
        Instance is { } voices
        && voices.m_playingSheet.LiveOrNull()?.getCueState(voices.m_playingCue) == AppCueSheet.CueState.Playing;

    public void AddCueSheet()
    {
        foreach (var sheet in CueSheets)
            AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName, false, sheet.cueSheetPath);
    }

    public void RemoveCueSheet()
    {
        foreach (var sheet in CueSheets) AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
    }

    /// <summary>Says the next line and returns it; empty when there is none.</summary>
    /// <param name="changeFlag">Whether the actor has just come. Nobody reads it, but patches pass it.</param>
    public string VoicePlay(int slot, bool changeFlag)
    {
        VoiceStop();
        var now = AppUser.Date;
        if (now.Date != m_chosenAt.Date || TimeOfDay.Of(now) != TimeOfDay.Of(m_chosenAt)) Renew();
        m_playing = Next(slot);
        if (m_playing is not { } voice) return "";
        (m_playingSheet, m_playingCue) = (FindCueSheet(voice), voice.queue_name.ToString(CultureInfo.InvariantCulture));
        m_playingSheet?.playVoice(m_playingCue);
        return voice.serif ?? "";
    }

    /// <summary>
    /// Chooses anew which lines fit, and loads their sound sheets. A feast that has begun meanwhile has its own.
    /// </summary>
    void Renew()
    {
        RemoveCueSheet();
        Initialize();
        AddCueSheet();
        SysDownload.DownloadThen(this, AppSceneMypage.TagName, CueSheets.SelectMany(static sheet =>
            (string[])[sheet.cueSheetBankDownloadPath, sheet.cueSheetStreamDownloadPath]), AddCueSheet, AddCueSheet);
    }

    public void VoiceStop()
    {
        if (m_playing != null) FindCueSheet(m_playing)?.stop();
    }

    MVoiceObject? Next(int slot)
    {
        if (!m_voices.TryGetValue(slot, out var all)) return null;
        if (all.Find(voice => voice.priority != 0 && m_said.Add((slot, voice.voice_id))) is { } first) return first;
        // A greeting for the time of day is said only once.
        var others = all.FindAll(static voice => voice.priority != GreetingPriority);
        return others.Count > 0 ? others[Random.Shared.Next(others.Count)] : null;
    }

    static AppCueSheet? FindCueSheet(MVoiceObject voice) =>
        AppCueSheetManager.Instance?.getCueSheet(SheetOf(voice).cueSheetName);

    /// <summary>
    /// Returns the sound sheet of a line. Feasts have a sheet for each year, because a day may have lines of several
    /// years whose cues have the same names.
    /// </summary>
    static SysSound.CueSheetInfo SheetOf(MVoiceObject voice) =>
        IsGeneral(voice)
            ? SysSound.GetMyPageVoice(0, voice.chara_id, Sys.MypageVoiceType.General)
            : SysSound.GetMyPageVoice(Sys.GetYearCount(SysRequest.StringToDate(voice.op_date!)), voice.chara_id);

    static bool IsGeneral(MVoiceObject voice) =>
        (SysMaster.GetVoicePackageObject(voice.voice_package_id)?.voice_type ?? General) == General;

    bool Fits(MVoiceObject voice)
    {
        if (voice.op_date is not { } op || voice.ed_date is not { } ed) return false;
        var (from, until) = (SysRequest.StringToDate(op), SysRequest.StringToDate(ed));
        // A feast comes every year, also one that lasts over New Year.
        int years = Math.Max(0, m_chosenAt.Year - until.Year);
        if (until.AddYears(years) < m_chosenAt) years++;
        if (m_chosenAt < from.AddYears(years)) return false;
        if (voice.priority == BirthdayPriority) return m_isBirthday;
        return voice.priority == 0
            || (voice.priority == GreetingPriority && voice.time_period_type == TimeOfDay.Of(m_chosenAt))
            || !IsGeneral(voice);
    }

    /// <summary>
    /// Whether it is the player's birthday. A leap day is celebrated on the first of March in other years.
    /// </summary>
    public static bool IsBirthday(DateTime born, DateTime now)
    {
        bool isLeapDay = born is { Month: 2, Day: 29 } && !DateTime.IsLeapYear(now.Year);
        return isLeapDay ? now is { Month: 3, Day: 1 } : (born.Month, born.Day) == (now.Month, now.Day);
    }
}
