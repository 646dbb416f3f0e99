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
    static readonly Dictionary<int, int?> s_lastGreetingIds = [];
    readonly Dictionary<int, List<MVoiceObject>> m_voices = [];

    /// <summary>The lines for the day or the hour that were said on this visit.</summary>
    readonly HashSet<(int Slot, int Voice)> m_saidLines = [];
    DateTime m_selectionTime;
    bool m_isBirthday;
    MVoiceObject? m_playingVoice;
    AppCueSheet? m_playingSheet;
    string m_playingCue = "";

    /// <summary>The lines that fit now, for each place of the line-up with a card.</summary>
    public IReadOnlyDictionary<int, List<MVoiceObject>> charaVoiceDic => m_voices;

    /// <summary>The cue sheets with the lines that fit the day and the hour.</summary>
    public IEnumerable<SysSound.CueSheetInfo> CueSheets =>
        m_voices.Values.SelectMany(static lines => lines).Select(SheetOf)
            .DistinctBy(static sheet => sheet.cueSheetName);

    public void Initialize()
    {
        m_selectionTime = AppUser.Date;
        m_isBirthday = SysUser.Instance.birthday is { Length: > 0 } birthday
            && IsBirthday(SysRequest.StringToDate(birthday), m_selectionTime);
        for (int slot = 0; slot < AppSceneMypage.Instance!.favoriteUnitArray.Length; slot++)
        {
            if (SysMaster.GetCardObject(AppSceneMypage.Instance.CardIdAt(slot)) is not { } card) continue;
            m_voices[slot] = [.. (SysMaster.Instance.m_voice ?? [])
                .Where(voice => voice.chara_id == card.chara_id && FitsNow(voice))
                .OrderBy(static voice => voice.priority)
                .ThenBy(static voice => voice.voice_id == s_lastGreetingIds.GetValueOrDefault(voice.chara_id))
                .ThenBy(static _ => Random.Shared.Next())];
            s_lastGreetingIds[card.chara_id] = m_voices[slot].Find(static voice => voice.priority != 0)?.voice_id;
        }
    }

    /// <summary>The number of the line that is said, or was said last.</summary>
    public int PlayingVoiceId => m_playingVoice?.voice_id ?? 0;

    /// <summary>Whether the actor on the home page is speaking.</summary>
    public static bool IsVoiceHeard =>
        Instance is { } voices
        && voices.m_playingSheet.LiveOrNull()?.getCueState(voices.m_playingCue) == AppCueSheet.CueState.Playing;

    public void AddCueSheet()
    {
        foreach (var cueSheet in CueSheets)
            AppCueSheetManager.Instance?.addCueSheetList(cueSheet.cueSheetName,
                androidUseLowLatencyVoicePool: false, cueSheet.cueSheetPath);
    }

    public void RemoveCueSheet()
    {
        foreach (var cueSheet in CueSheets) AppCueSheetManager.Instance?.removeCueSheet(cueSheet.cueSheetName);
    }

    /// <summary>Says the next line and returns it; empty when there is none.</summary>
    /// <param name="isActorNew">Whether the actor has just come. Not read, but patches pass a value.</param>
    public string VoicePlay(int slot, bool isActorNew)
    {
        VoiceStop();
        var currentTime = AppUser.Date;
        if (currentTime.Date != m_selectionTime.Date || TimeOfDay.Of(currentTime) != TimeOfDay.Of(m_selectionTime))
            RenewVoices();
        m_playingVoice = Next(slot);
        if (m_playingVoice is not { } voice) return "";
        m_playingSheet = FindCueSheet(voice);
        m_playingCue = voice.queue_name.ToString(CultureInfo.InvariantCulture);
        m_playingSheet?.playVoice(m_playingCue);
        return voice.serif ?? "";
    }

    /// <summary>
    /// Chooses anew which lines fit, and loads their cue sheets, because a feast that has begun meanwhile has a cue
    /// sheet of its own.
    /// </summary>
    void RenewVoices()
    {
        RemoveCueSheet();
        Initialize();
        AddCueSheet();
        SysDownload.DownloadThen(this, AppSceneMypage.TagName, CueSheets.SelectMany(static sheet =>
            (string[])[sheet.cueSheetBankDownloadPath, sheet.cueSheetStreamDownloadPath]), AddCueSheet, AddCueSheet);
    }

    public void VoiceStop()
    {
        if (m_playingVoice != null) FindCueSheet(m_playingVoice)?.stop();
    }

    MVoiceObject? Next(int slot)
    {
        if (!m_voices.TryGetValue(slot, out var voices)) return null;
        // Greetings and lines for special days come first, each of them once.
        var specialVoice = voices.Find(voice => voice.priority != 0 && m_saidLines.Add((slot, voice.voice_id)));
        if (specialVoice != null) return specialVoice;
        // A greeting for the time of day is said only once.
        var remainingVoices = voices.FindAll(static voice => voice.priority != GreetingPriority);
        return remainingVoices.Count > 0 ? remainingVoices[Random.Shared.Next(remainingVoices.Count)] : null;
    }

    static AppCueSheet? FindCueSheet(MVoiceObject voice) =>
        AppCueSheetManager.Instance?.getCueSheet(SheetOf(voice).cueSheetName);

    /// <summary>
    /// Returns the sound sheet of a line. Feasts have a sheet for each year, because a day may have lines of several
    /// years whose cues have the same names.
    /// </summary>
    static SysSound.CueSheetInfo SheetOf(MVoiceObject voice) =>
        IsEverydayLine(voice)
            ? SysSound.GetMyPageVoice(yearCount: 0, voice.chara_id, Sys.MypageVoiceType.General)
            : SysSound.GetMyPageVoice(Sys.GetYearCount(SysRequest.StringToDate(voice.op_date!)), voice.chara_id);

    static bool IsEverydayLine(MVoiceObject voice) =>
        (SysMaster.GetVoicePackageObject(voice.voice_package_id)?.voice_type ?? General) == General;

    bool FitsNow(MVoiceObject voice)
    {
        if (voice.op_date is not { } startText || voice.ed_date is not { } endText) return false;
        var startDate = SysRequest.StringToDate(startText);
        var endDate = SysRequest.StringToDate(endText);
        // A feast comes every year, also one that lasts over New Year.
        int yearsSinceFirstHoliday = Math.Max(0, m_selectionTime.Year - endDate.Year);
        bool isOverThisYear = endDate.AddYears(yearsSinceFirstHoliday) < m_selectionTime;
        if (isOverThisYear) yearsSinceFirstHoliday++;
        if (m_selectionTime < startDate.AddYears(yearsSinceFirstHoliday)) return false;
        if (voice.priority == BirthdayPriority) return m_isBirthday;
        return voice.priority == 0
            || (voice.priority == GreetingPriority && voice.time_period_type == TimeOfDay.Of(m_selectionTime))
            || !IsEverydayLine(voice);
    }

    /// <summary>
    /// Whether it is the player's birthday. A leap day is celebrated on the first of March in other years.
    /// </summary>
    public static bool IsBirthday(DateTime birthday, DateTime date)
    {
        bool isLeapDay = birthday is { Month: 2, Day: 29 } && !DateTime.IsLeapYear(date.Year);
        return isLeapDay ? date is { Month: 3, Day: 1 } : (birthday.Month, birthday.Day) == (date.Month, date.Day);
    }
}
