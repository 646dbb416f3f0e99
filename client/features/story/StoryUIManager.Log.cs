/*
 * Builds the log from the episode's history and shows it in a scrolling dialog. makeHistoryIn
 * collects the entries anew at each opening, but creates the dialog only when there is none and
 * otherwise gives the existing list the new count. The list calls setupItem with an index into
 * m_logEntries to fill a row. A replayed voice is remembered by its page and its button, so that a
 * row filled later can show it as playing, and a routine switches the button off when the voice
 * ends.
 */
namespace Quorel.Features.Story;

// The log of what was read so far and who said it, in which voices can be heard again.
public sealed partial class StoryUIManager
{
    const string LogItemPath = "Prefab/UI/StoryMain/DialogContL_StoryLog_Item.prefab",
        ListPath = "Prefab/UI/Dialog/DialogContL_Scroll_V";

    /// <summary>
    /// The number of entries that fit into the log's window. When there are more, the list opens at the newest ones.
    /// </summary>
    const int VisibleEntries = 3;

    /// <param name="PageIndex">The number of the page in the episode's history.</param>
    readonly record struct LogEntry(int PageIndex, (string Name, Colour Plate, string Text) Line, string Voice);

    readonly List<LogEntry> m_logEntries = [];
    UIDialog? _uiDialogHistory;
    UIDialogScrollView? _historyUIDialogScrollView;
    Template? _storyLogTemplate;
    Routine? voiceRoutine;
    int _voicePlayIndex = -1;

    /// <summary>
    /// The button of the row whose voice is heard. Rows are reused while the list scrolls, so that the same entry may
    /// get another button.
    /// </summary>
    Animator? m_playingVoiceButton;

    public string? _voiceLabel { get; private set; }

    static Tag Tag => AppSceneStoryMain.TagName;

    public void makeHistoryIn()
    {
        if (!chkPlayingScenario() || !isHistoryLog) return;
        autoOff();
        // Comes before the dialog is created, because CreateLogDialog passes the number of entries
        // to the list, whose rows read m_logEntries.
        CollectEntries();
        if (_uiDialogHistory == null) CreateLogDialog();
        var logList = _historyUIDialogScrollView!.scrollViewCamera!;
        // A long log begins at its newest entry.
        logList.IsReverse = m_logEntries.Count > VisibleEntries;
        logList.OnFilter(m_logEntries.Count, returnsToTop: true);
        _uiDialogHistory!.In();
    }

    void CollectEntries()
    {
        m_logEntries.Clear();
        (string Name, string Text) lastLine = default;
        // A page's answer is placed before its line. A line that repeats the last one logged is
        // skipped, and the entry kept has the first page's number and voice: lines A, A, B, A
        // become A, B, A.
        foreach (var (pageIndex, page) in Engine.historyManager.historyDataDictionary)
        {
            AddAnswer(pageIndex, page._historyAnswer);
            var line = page.LogLine;
            if (line.Text == "" || lastLine == (line.Name, line.Text)) continue;
            lastLine = (line.Name, line.Text);
            m_logEntries.Add(new(pageIndex, line, page._historyVoiceLabel));
        }
        // The latest answer belongs to no page of the history yet. The -1 equals the first value
        // of _voicePlayIndex, but answers have no voice, so setupItem returns before it compares
        // the two.
        const int notSavedYet = -1;
        AddAnswer(notSavedYet, Engine.choiceManager.Answer);

        void AddAnswer(int pageIndex, string text)
        {
            if (text != "")
                m_logEntries.Add(new(pageIndex,
                    (StoryTextManager.PlayerName, Colour.Parse(StorySetting.kPlayerColor), text), ""));
        }
    }

    void CreateLogDialog()
    {
        _uiDialogHistory = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.None,
            Stm_Dilog_Title02.Text(), ListPath, UIDialog.Button.S_Mi, UIDialog.ButtonLabel.Close, _ => CloseLog(),
            App.UI.Front, Tag);
        _uiDialogHistory.Object.Name = "uiDialogHistory";
        _historyUIDialogScrollView = _uiDialogHistory.ui!.FindFirst<UIDialogScrollView>()!;
        _historyUIDialogScrollView.EnableBlankText(false);
        _historyUIDialogScrollView.scrollViewCamera!.OnStart(LogItemPath,
            m_logEntries.Count, Tag, setupItem, outsideCallBack: null);
    }

    void CloseLog()
    {
        // The label is null until a voice has been replayed from the log.
        if (_voiceLabel != null) Engine.soundManager.voiceOff(_voiceLabel);
        _uiDialogHistory!.Out();
    }

    /// <summary>
    /// Rows are reused, so whatever an earlier entry may have changed is set both ways here, such
    /// as the visibility of the name and of the voice button.
    /// </summary>
    void setupItem(int index, SceneObject itemObject)
    {
        itemObject.Name = $"history_{index}";
        var entry = m_logEntries[index];
        var view = itemObject.FindFirst<StoryLogItemMain>()!;
        var (name, plate, text) = entry.Line;
        var colour = StoryNamePlate.ColourOnPaper(plate);
        // The colour is written as hexadecimal digits before the name: 255, 128, 0 gives
        // "[FF8000]".
        view.nameUILabel.Text = $"[{colour.R:X2}{colour.G:X2}{colour.B:X2}]{name}[-]";
        view.nameUILabel.Object.Active = name != "";
        view.textUILabel.Text = text;
        view.lines.Arrange();
        view.btnVoice.Active = entry.Voice != "";
        if (entry.Voice == "") return;
        // The page number tells apart entries that share a voice label, and the second check tells
        // whether the voice is still heard.
        bool isPlaying = entry.PageIndex == _voicePlayIndex && IsVoicePlaying(entry);
        view.btnVoiceAnimator.Play(isPlaying ? "On" : "Off");
        // Takes over the button, so that the end of the voice switches off the row that shows the
        // entry now.
        if (isPlaying) m_playingVoiceButton = view.btnVoiceAnimator;
        // Assigned rather than added, so that a reused row no longer replays its earlier entry.
        TouchEvents.Of(view.btnVoice).Click = _ => ReplayVoice(entry, view.btnVoiceAnimator);
    }

    static bool IsVoicePlaying(LogEntry entry) =>
        Engine.currentCueList.Values.Any(player => player.label == entry.Voice && player.isPlaying);

    void ReplayVoice(LogEntry entry, Animator button)
    {
        // The old routine has to stop first. It would otherwise switch off the new button when the
        // old voice ends.
        voiceRoutine?.Stop();
        m_playingVoiceButton?.Play("Off");
        _voicePlayIndex = entry.PageIndex;
        Engine.soundManager.voiceAllOff();
        m_playingVoiceButton = button;
        button.Play("On");
        var players = Engine.soundManager.SoundPlay(new() { mVoice = entry.Voice },
            StorySetting.kSoundVoice, isRestored: false);
        // The action reads the field only when the voice ends, since setupItem may have put
        // another button there by then.
        voiceRoutine = Run(logVoiceEndCheck(players, () => m_playingVoiceButton.Play("Off")));
        _voiceLabel = entry.Voice;
    }

    /// <summary>
    /// Waits for the players one after another, so the action runs once the last has ended. With an
    /// empty list it runs without waiting.
    /// </summary>
    static IEnumerator logVoiceEndCheck(List<StorySoundPlayer> players, Action action)
    {
        foreach (var player in players)
            while (player.isPlaying) yield return null;
        action();
    }
}
