/*
 * Keeps a page of text lines, each a label copied from a pattern, and reports when the story may
 * go on. StartMonologue adds the line of a script row, which the text manager types or a fade
 * player fades in. IsWaitMonologueCommand is then polled once a frame; it moves the state on and
 * uses up the tap that StoryInputTouch has stored. EndMonologue clears the page after a delay,
 * EndMonologueForcing at once. After a step back, RestoreMonologue must rebuild the labels before
 * StartMonologue runs with IsTextSkip set, as that path only fills the newest label.
 */
using Quorel.Features.Story.Data;

namespace Quorel.Features.Story;

/// <summary>
/// Shows lines of text one below the other, without the text window, until the page is full or the script ends it.
/// </summary>
public sealed class StoryMonologueManager : Component
{
    enum MonologueStatus { _kNone, _kMonologueTyping, _kMonologueFade, _kMonologueEnd }
    /// <summary>
    /// A faded line passes through these in order and returns to _kNone; a typed line stays in
    /// _kNone.
    /// </summary>
    enum FadeStatus { _kNone, _kFade, _kFadeEnd, _kFadeHistory, _kFadeNext }

    /// <summary>One line of the page.</summary>
    /// <param name="line">How many lines high the text is.</param>
    public sealed record MonologueInfo(string scenarioLabel, int scenarioLine, Label uILabel, int line, string objName);

    const int MaxLines = 10;
    const float FadeTime = 2, EndDelay = 1;

    /// <summary>The lines of the page by the names of their objects, from the upper one to the lower one.</summary>
    OrderedDictionary<string, MonologueInfo> m_uiLabelList = [];
    List<StorySoundPlayer> m_soundPlayers = [];
    StoryFadePlayer? m_fadePlayer;
    /// <summary>
    /// Height of the page in text lines, not the number of labels: a label two lines high adds 2.
    /// </summary>
    int m_monologueCount;
    bool m_isTouch, m_endFadeFlag;
    float waitEndTime;
    float SecondsSinceVoice { get => waitEndTime; set => waitEndTime = value; }
    MonologueStatus m_monologueStatus;
    FadeStatus m_fadeStatus;

    /// <summary>
    /// The live dictionary. resetUiLabel puts a new one in its place, so a reference kept from
    /// before a reset still holds the old lines.
    /// </summary>
    public IReadOnlyDictionary<string, MonologueInfo> UiLabelList => m_uiLabelList;

    /// <summary>Whether the next line appears at once, as after a step back.</summary>
    public bool IsTextSkip { get; set; }

    static StoryEngine Engine => StoryEngine.Current;
    static StoryMonologueMain Page => Engine.storyMonologueMain;

    public void StartMonologue(StoryScenarioData row)
    {
        Page.Object.Active = true;
        startMonologue(row);
    }

    public bool IsWaitMonologueEnd() => m_monologueStatus == MonologueStatus._kMonologueEnd;
    public void StoryInputTouch() => m_isTouch = true;

    void startMonologue(StoryScenarioData row)
    {
        m_isTouch = false;
        m_soundPlayers = [];
        // Only the first line after _kNone opens a page; later lines are added to it. A restored
        // page must keep its labels, so it is not reset here.
        if (!IsTextSkip && m_monologueStatus == MonologueStatus._kNone)
        {
            Engine.storyUIManager.menuBarIn();
            Engine.storyUIManager.IsMenuBarWanted = true;
            resetUiLabel();
        }
        bool isTyped = row.mArg1 == "typing";
        m_monologueStatus = isTyped ? MonologueStatus._kMonologueTyping : MonologueStatus._kMonologueFade;
        if (IsTextSkip)
        {
            ShowRestoredLine(row, isTyped);
            return;
        }
        if (row.mVoice != "")
        {
            // Set before the row goes to SoundPlay; IsLineOver later asks the sound manager with
            // the same word.
            row.mPageCtrl = "Wait";
            m_soundPlayers = Engine.soundManager.SoundPlay(row, StorySetting.kSoundVoice, isRestored: false);
        }
        const string singleLine = "1";
        if (row.mArg5 == "") row.mArg5 = singleLine;
        int lineCount = ParseNumber(row.mArg5, defaultValue: 1);
        bool beginsNewPage = row.mArg3 == "reset";
        // With 8 lines on the page, a text two lines high still fits (10); with 9 it would make
        // 11, so the page is emptied first.
        if (beginsNewPage || m_monologueCount + lineCount > MaxLines) resetUiLabel();
        string lineNumberCell = row.mArg4;
        if (lineNumberCell != "")
        {
            int lineNumber = ParseNumber(lineNumberCell, defaultValue: 1);
            if (m_monologueCount >= lineNumber) resetUiLabel();
            while (m_monologueCount < lineNumber - 1) MakeLabel(lineCount: 1); // an empty line
        }
        m_fadeStatus = isTyped ? FadeStatus._kNone : FadeStatus._kFade;
        var label = MakeLabel(lineCount).uILabel;
        // A typed line starts empty because the text manager fills it; a faded one needs its whole
        // text before the fade.
        label.Text = isTyped ? "" : StoryTextManager.WithPlayerName(row.mText);
        label.Align = row.mArg2.ToLowerInvariant() switch
        {
            "center" => TextAlign.Centre,
            "right" => TextAlign.Right,
            _ => TextAlign.Left
        };
        label.FontSize = ParseNumber(row.mArg7, StorySetting.kDefaultMonologueFontSize);
        Page.monologueTable.Arrange();
        if (isTyped)
        {
            label.Tint = Colour.White;
            Engine.textManager.SendTextMonologue(row, label);
            return;
        }
        m_fadePlayer = StoryFadePlayer.Get(label.Object);
        // The callback is what lets WaitFade leave _kFade.
        m_fadePlayer.Fade(StorySetting.WaitType.Wait, StoryFadePlayer.FadeType.FadeIn, label, FadeTime,
            () => m_fadeStatus = FadeStatus._kFadeEnd);
    }

    /// <summary>
    /// Shows the line to which the player has stepped back. The line has been restored already, as the page's newest.
    /// </summary>
    void ShowRestoredLine(StoryScenarioData row, bool isTyped)
    {
        if (m_uiLabelList.Values.LastOrDefault()?.uILabel is not { } label) return;
        label.Tint = Colour.White;
        if (isTyped)
        {
            m_fadeStatus = FadeStatus._kNone;
            Engine.textManager.SendTextMonologue(row, label);
        }
        else
        {
            // Skips the fade, as if it had already run to its end.
            m_fadeStatus = FadeStatus._kFadeEnd;
            label.Text = StoryTextManager.WithPlayerName(row.mText);
            Engine.historyManager.EndInstantPlayback();
        }
        Page.monologueTable.Arrange();
    }

    MonologueInfo MakeLabel(int lineCount)
    {
        // Counted before the name is built, so that empty lines and the text made for one script
        // row get different keys.
        m_monologueCount += lineCount;
        var player = Engine.scenarioPlayer;
        return MakeLabel($"Monologue_{m_monologueCount}_{player.scenarioLabel}_{player.scenarioLine}", lineCount,
            player.scenarioLabel, player.scenarioLine);
    }

    MonologueInfo MakeLabel(string key, int lineCount, string scenarioLabel, int scenarioLine)
    {
        // RestoreMonologue relies on this to reuse labels that are still on the page instead of
        // copying them again.
        if (m_uiLabelList.TryGetValue(key, out var existingLine)) return existingLine;
        var emptyLabel = lineCount == 2 ? Page.labelMonologueBase02 : Page.labelMonologueBase01;
        var parent = Page.monologueTable.Object;
        var lineObject = Template.Of(emptyLabel).Copy(parent, NewPlace.OfParent, parent.Layer);
        lineObject.Name = key;
        lineObject.Active = true;
        var label = lineObject.FindFirst<Label>()!;
        label.Text = "";
        return m_uiLabelList[key] = new(scenarioLabel, scenarioLine, label, lineCount, key);
    }

    void resetUiLabel()
    {
        foreach (var line in m_uiLabelList.Values) Engine.DestroyStageObjectImmediate(line.uILabel.Object);
        m_uiLabelList = [];
        m_monologueCount = 0;
    }

    /// <summary>
    /// Tells whether the script must wait, and also moves the state on, so it is not a mere query.
    /// </summary>
    public sbyte IsWaitMonologueCommand()
    {
        switch (m_monologueStatus)
        {
            case MonologueStatus._kMonologueTyping:
                if (Engine.textManager.IsWaitTextCommand != StorySetting.kNoWait)
                {
                    // Drops taps made while the text manager is still busy; otherwise such a tap
                    // would also end the line as soon as the typing is done.
                    m_isTouch = false;
                    return StorySetting.kWait;
                }
                return IsLineOver() ? StorySetting.kNoWait : StorySetting.kWait;
            case MonologueStatus._kMonologueFade: return WaitFade();
            default:
                SecondsSinceVoice = 0;
                return StorySetting.kNoWait;
        }
    }

    sbyte WaitFade()
    {
        if (IsTextSkip) return StorySetting.kNoWait;
        switch (m_fadeStatus)
        {
            case FadeStatus._kFade when m_isTouch:
                // This tap is used up by the fade, so ending the line takes another tap or auto
                // mode.
                m_isTouch = false;
                m_fadePlayer?.SkipFade();
                return StorySetting.kWait;
            case FadeStatus._kFadeEnd:
                // Cleared before _kFadeHistory is entered, so that each faded line starts its own
                // endFade.
                m_endFadeFlag = false;
                if (IsLineOver()) m_fadeStatus = FadeStatus._kFadeHistory; // ends with this frame
                return StorySetting.kWait;
            case FadeStatus._kFadeHistory:
                // Polling may come here more than once before the frame ends; the flag keeps
                // endFade from being started again.
                if (!m_endFadeFlag) Run(endFade());
                m_endFadeFlag = true;
                return StorySetting.kHistory;
            case FadeStatus._kFadeNext:
                m_fadeStatus = FadeStatus._kNone;
                return StorySetting.kNoWait;
            default: return StorySetting.kWait;
        }
    }

    IEnumerator endFade()
    {
        // Holds _kFadeHistory until the end of the frame, so kHistory is returned before kNoWait.
        yield return Wait.FrameEnd;
        m_fadeStatus = FadeStatus._kFadeNext;
    }

    /// <summary>
    /// Whether the line is over: after a tap, which also ends its voice, or in auto mode some time after the voice.
    /// </summary>
    bool IsLineOver()
    {
        // The tap is cleared here so that it cannot end the next line too, and the timer so that
        // the next line starts from zero.
        if (m_isTouch || IsTextSkip)
        {
            foreach (var voice in m_soundPlayers) voice.soundStop();
            m_isTouch = false;
            SecondsSinceVoice = 0;
            return true;
        }
        if (Engine.soundManager.IsWaitSoundCommand("Wait") || !Engine.scenarioPlayer.isAuto) return false;
        // Adds one frame's time per call, so a second call in the same frame would shorten the
        // pause.
        SecondsSinceVoice += AppTime.deltaTime;
        if (SecondsSinceVoice < StorySetting.kAutoWaitTime) return false;
        SecondsSinceVoice = 0;
        return true;
    }

    public void EndMonologue()
    {
        // Set before the delay, so IsWaitMonologueEnd is true at once while the text stays visible
        // for EndDelay seconds.
        m_monologueStatus = MonologueStatus._kMonologueEnd;
        Run(endMonologue());
    }

    IEnumerator endMonologue()
    {
        yield return Wait.Seconds(EndDelay);
        EndMonologueForcing();
        yield return null;
    }

    public void EndMonologueForcing()
    {
        resetUiLabel();
        Page.Object.Active = false;
        // Back in _kNone, the next StartMonologue brings in the menu bar and begins an empty page.
        m_monologueStatus = MonologueStatus._kNone;
    }

    /// <summary>Restores the lines of a saved page.</summary>
    public void RestoreMonologue(OrderedDictionary<string, StoryHistoryManager.HistoryMonologueData>? saved)
    {
        // Counted anew from the saved heights below: saved lines of 1, 2 and 1 give 4, from which
        // the next line goes on.
        m_monologueCount = 0;
        if (saved == null) return;
        // Goes through a copy, because entries are removed from the dictionary inside the loop.
        foreach (var (key, line) in m_uiLabelList.ToArray())
            if (!saved.ContainsKey(key))
            {
                Engine.DestroyStageObjectImmediate(line.uILabel.Object);
                m_uiLabelList.Remove(key);
            }
        if (saved.Count > 0) Page.Object.Active = true;
        foreach (var savedLine in saved.Values)
        {
            m_monologueCount += savedLine._historyMonologueLine;
            // Uses the saved name as the key, so a label that survived the loop above is found
            // again and only its text, alignment and tint are set.
            var label = MakeLabel(savedLine._historyMonologueObjName, savedLine._historyMonologueLine,
                savedLine._historyScenarioLael, savedLine._historyLine).uILabel;
            label.Text = savedLine._historyMonologueLabel;
            label.Align = savedLine._historyAlignment;
            label.Tint = Colour.White;
        }
        Page.monologueTable.Arrange();
    }

    /// <summary>
    /// An empty or unreadable cell gives the default; the invariant culture keeps the result
    /// independent of the player's regional settings.
    /// </summary>
    static int ParseNumber(string cell, int defaultValue) =>
        int.TryParse(cell, CultureInfo.InvariantCulture, out int number) ? number : defaultValue;
}
