namespace Quorel.Download;

/// <summary>
/// The download display that fills the screen, with pages that an actor reads aloud. After the downloads it checks the
/// card pictures on the device.
/// </summary>
public sealed class DownloadProgressLong : DownloadProgress
{
    public const string MainPath = "Prefab/UI/Download/Download.prefab";

    /// <summary>How often another random page is drawn when the draw hits the page that is shown.</summary>
    const int MaxPageAttempts = 100;

    /// <summary>The seconds after which the first page is read aloud.</summary>
    const float SpeechDelay = 1.5f;

    /// <summary>
    /// The first page isn't read aloud when more than this part of the downloads has arrived before: the player would
    /// only hear half a sentence.
    /// </summary>
    const float MaxProgressForSpeech = 1 / 3f;

    sealed record Info(Texture? icon, string text, int cueId);

    // The parts of a page: its picture, its text, and the area that is tapped for the next page.
    [Authored] Picture m_icon = null!;
    [Authored] Label m_text = null!;
    [Authored] TouchArea m_button = null!;

    readonly List<Info> m_infos = [];
    int m_lastInfoIndex;
    AppCueSheet? m_cueSheet;
    string? m_voice;
    Routine? m_speechRoutine;
    Action? FinishDel;
    VerifyThread? m_verifyThread;

    public static DownloadProgressLong? Create(Tag tagName) =>
        AppUIManager.CreateInstance(MainPath, App.UI.Main, tagName).FindFirst<DownloadProgressLong>();

    /// <summary>Downloads the display, its voice and the card icons of its pages.</summary>
    public static void DownloadAssetLong(DownloadInfoAsset pages, Tag tagName)
    {
        foreach (var sheet in (SysSound.CueSheetInfo[])[SysSound.GetBasic(), SysSound.GetDownloadVoice()])
        {
            AppResourceManager.Download(sheet.cueSheetBankDownloadPath, tagName);
            AppResourceManager.Download(sheet.cueSheetStreamDownloadPath, tagName);
        }
        AppResourceManager.Download(MainPath, tagName);
        foreach (var page in pages.datas) AppResourceManager.Download(IconOf(page), tagName);
    }

    /// <param name="download">Called to begin the downloads.</param>
    public void Init(DownloadInfoAsset? pages, Tag tagName, Action finish, Action download)
    {
        var voice = SysSound.GetDownloadVoice();
        m_cueSheet = AppCueSheetManager.Instance?.addCueSheetList(voice.cueSheetName,
            androidUseLowLatencyVoicePool: false, voice.cueSheetPath);
        foreach (var page in pages?.datas ?? [])
            m_infos.Add(new(AppResourceManager.Load<Texture>(IconOf(page), tagName), page.text, page.cueId));
        TouchEvents.Of(m_button).Click = _ =>
        {
            AppBasicCueSheet.ClickPlay();
            ChangePage();
            Speak();
        };
        download();
        FinishDel = finish;
        // With nothing to download or to check, the display isn't shown.
        if (!AppResourceManager.IsDownload)
        {
            if (!VerifyThread.HasUncheckedCards) return;
            SetProgress(currentProgress: 0, totalProgress: 0, finishCount: 0, totalCount: 1);
        }
        ChangePage();
        setOn();
        m_speechRoutine = Run(SpeakLater());
    }

    IEnumerator SpeakLater()
    {
        yield return Wait.Seconds(SpeechDelay);
        if (TotalProgress < MaxProgressForSpeech) Speak();
    }

    public void DownloadStart()
    {
        if (!IsOn)
        {
            nextScene();
            return;
        }
        var steps = downloadAsync();
        Proc.Func = () =>
        {
            if (!steps.MoveNext()) Proc.Func = m_verifyThread == null ? nextScene : verifyProc;
        };
    }

    /// <summary>Releases the voice and forgets the finish callback.</summary>
    public void Resource()
    {
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetDownloadVoice().cueSheetName);
        FinishDel = null;
    }

    protected override void Gone()
    {
        FinishDel = null;
        m_verifyThread?.Stop();
    }

    IEnumerator downloadAsync()
    {
        while (AppResourceManager.IsDownload) yield return null;
        if (VerifyThread.HasUncheckedCards) m_verifyThread = new();
    }

    void verifyProc()
    {
        float progress = m_verifyThread!.Progress;
        SetProgress(currentProgress: progress, totalProgress: progress, finishCount: 0, totalCount: 1);
        if (m_verifyThread.IsDone) nextScene();
    }

    void nextScene()
    {
        Proc.Func = null;
        if (!AppFade.IsDone) AppFade.FadeOff();
        var finish = FinishDel;
        FinishDel = null;
        finish?.Invoke();
    }

    void ChangePage()
    {
        StopVoice();
        if (m_infos.Count == 0) return;
        int infoIndex = 0, attemptCount = 0;
        if (m_infos.Count > 1)
        {
            do infoIndex = Random.Shared.Next(m_infos.Count);
            while (infoIndex == m_lastInfoIndex && ++attemptCount < MaxPageAttempts);
        }
        m_lastInfoIndex = infoIndex;
        var page = m_infos[infoIndex];
        m_icon.Texture = page.icon;
        m_text.Text = page.text;
        m_voice = page.cueId.ToString(CultureInfo.InvariantCulture);
    }

    void Speak()
    {
        if (m_voice != null) m_cueSheet.LiveOrNull()?.playVoice(m_voice);
    }

    void StopVoice()
    {
        m_speechRoutine?.Stop();
        if (m_voice != null) m_cueSheet.LiveOrNull()?.forceStop(m_voice);
    }

    static string IconOf(DownloadInfoAsset.Data page) => SysPath.GetCardIcon(page.charaId, page.variationId);
}
