/*
 * Records a snapshot of the scene with saveHistory and goes back to the newest one with
 * RestoreHistory, which takes it off the end again, like a stack. A snapshot holds the window, the
 * stage, the sounds, the phones and the answer, together with the label and line at which the
 * script resumes. While stepping back, the other managers are stopped and set to instant playback
 * before the scenario player gets that line. SaveCommands must have supplied the script
 * beforehand, because restoring a scrolled messenger searches it.
 */
using Quorel.Features.Story.Data;
using Quorel.Features.Story.Stage;
using Quorel.Features.Story.Commands;

namespace Quorel.Features.Story;

/// <summary>
/// Keeps the scene after each page, so that the player can step back through the episode, and read it again in the log.
/// </summary>
public sealed partial class StoryHistoryManager : Component
{
    /// <summary>
    /// The keys run from 0 to Count - 1 without gaps: saving adds at Count, and stepping back
    /// removes Count - 1. Removing a key in the middle would break both.
    /// </summary>
    SortedDictionary<int, HistoryData> m_historyDataDict = [];

    /// <summary>The commands of the script after each label.</summary>
    IReadOnlyDictionary<string, List<StoryCommandBase>> m_commandDictionary =
        new Dictionary<string, List<StoryCommandBase>>();
    /// <summary>
    /// While false, RestoreHistory does nothing.
    /// </summary>
    bool m_isRestore = true;

    /// <summary>The saved scenes, counted from 0, the newest last.</summary>
    public IReadOnlyDictionary<int, HistoryData> historyDataDictionary => m_historyDataDict;

    /// <summary>
    /// Throws when no story is open, so the methods that use it can run only during a story.
    /// </summary>
    static StoryEngine m_engine => StoryEngine.Current;

    /// <summary>
    /// Starts a new dictionary instead of emptying the old one, so whoever kept a reference to the
    /// old one doesn't see the new pages.
    /// </summary>
    public void Init() => m_historyDataDict = [];
    public void SaveCommands(IReadOnlyDictionary<string, List<StoryCommandBase>> commands) =>
        m_commandDictionary = commands;

    /// <summary>Sets whether the player may step back just now.</summary>
    public void SetRstore(bool isRestoring) => m_isRestore = isRestoring;

    /// <summary>
    /// Lets texts and animations jump to their end after a step back, without their sounds, until the first part of the
    /// story player has shown something new and calls <see cref="EndInstantPlayback"/>.
    /// </summary>
    public void BeginInstantPlayback() => SetHistorySkipFlag(enable: true);

    /// <summary>Lets all parts of the story player run at their usual speed again.</summary>
    public void EndInstantPlayback() => SetHistorySkipFlag(enable: false);

    /// <summary>Sets whether texts and animations jump to their end, without their sounds.</summary>
    public void SetHistorySkipFlag(bool enable) =>
        m_engine.textManager.isTextSkip = m_engine.soundManager.soundSkipFlag = m_engine.animationManager.IsAnimeSkip =
            m_engine.monologueManager.IsTextSkip =
            m_engine.zoreManager.AppearsAtOnce = m_engine.duzurManager.AppearsAtOnce = enable;

    /// <summary>
    /// Takes the snapshot of the present scene and adds it as the newest. The voice is stored as
    /// the label that belongs to the page.
    /// </summary>
    public void saveHistory(StoryCommandBase command, string voice)
    {
        var player = m_engine.scenarioPlayer;
        var ui = m_engine.storyUIManager;
        var page = m_engine.storyMain;
        var stage = m_engine.story3DMain;
        var snapshot = new HistoryData
        {
            _historyScenarioLael = player.scenarioLabel, _historyLine = player.scenarioLine - 1
        };
        // The saved line is one less than the player's: at scenarioLine 8 it is 7. Both OnBack and
        // the search in FindLastScroll start from this number.
        StoryEngine.Log($"saveHistory[{snapshot._historyScenarioLael}][{snapshot._historyLine}]", "white");
        (snapshot.isTitle, snapshot._historyTitleNameHAsh, snapshot._historyTitleNormalizedTime) =
            TitleStateOf(page.titleAnimator);
        (snapshot.isSubTitle, snapshot._historySubTitleNameHAsh, snapshot._historySubTitleNormalizedTime) =
            TitleStateOf(page.subTitleAnimator);
        // What the script wants and what is shown are separate flags, and each is saved for
        // itself, because a step back needs them all.
        snapshot._historyMessagePanelFlag = ui.IsTextWindowWanted;
        snapshot._historyUISystemFlag = ui.IsTextWindowRemovedByScript;
        snapshot._historyMenuBarOnFlag = ui.IsMenuBarWanted;
        snapshot._historyMenuBarFlag = ui.isMenuBar;
        snapshot._historyLineOutsideWindow = FindLineOutsideWindow(command.GetScenarioData);
        // For the first page this looks up key -1, finds nothing and gives null.
        var previousPage = m_historyDataDict.GetValueOrDefault(m_historyDataDict.Count - 1);
        // Once a page has had something to read, all later ones carry the flag too, so the log
        // stays available on pages without text.
        snapshot._historyLogFlag = snapshot._historyLineOutsideWindow != null || page.windowUILabel.Text != ""
            || previousPage is { _historyLogFlag: true };
        if (snapshot._historyLogFlag) ui.EnableLogButton(true);
        foreach (var line in m_engine.monologueManager.UiLabelList.Values)
        {
            StoryEngine.Log($"[履歴テキスト] {line.uILabel.Text}", "white");
            // The lines are copied out of their labels, in order and by object name, because the
            // labels on the screen go on changing.
            snapshot._historyMonologueDataList[line.objName] = new()
            {
                _historyScenarioLael = snapshot._historyScenarioLael, _historyLine = snapshot._historyLine,
                _historyMonologueLabel = line.uILabel.Text, _historyMonologueLine = line.line,
                _historyMonologueObjName = line.objName, _historyAlignment = line.uILabel.Align,
            };
        }
        ui.EnableBackButton(true);
        snapshot._historyTextLog = page.windowUILabel.Text;
        snapshot._historyTextRubyLog = page.windowUILabelRuby.Text;
        snapshot._historyTextRuby2Log = page.windowUILabelRuby2.Text;
        snapshot._historyChrName = page.windowNameUILabel.Text;
        snapshot._historyChrNameColor = page.windowNameUISprite.Tint;
        snapshot._historyVoiceLabel = voice;
        snapshot._historyObjDataList = saveHistoryObject(stage.storyObjMainList);
        snapshot._historyChrDataList = saveHistoryObject(stage.storyChrMainList);
        snapshot._historyBgDataList = saveHistoryObject(stage.storyBgMainList);
        snapshot._historyIllustList = saveHistoryObject(stage.storyIllustMainList);
        snapshot._historyEffectDataList = saveHistoryObject(stage.storyEffectMainList);
        snapshot._historySondDataList = saveHistorySound();
        // An effect that was not created yet is null and is saved as off.
        snapshot._historyReflectionData = stage.storyEffectReflection is { Active: true };
        snapshot._historyBlossomData = stage.storyEffectBlossom is { Active: true };
        snapshot._historyCornerFilterFlag = stage.storyEffectCornerFilter is { Active: true };
        // Without speed lines on the stage, the snapshot keeps its default, which is not playing.
        if (stage.storyEffectSpeedLine is { } speedLines)
        {
            var animator = speedLines.FindFirst<StoryEmoMain>()!.animator;
            snapshot._historySpeedLineData = new()
            {
                _historyIsPlaying = speedLines.Active, _historySpeedLineAnimeNameHAsh = animator.State,
                _historySpeedLineNormalizedTime = animator.Progress,
            };
        }
        // The empty "with" copies the item, so that what later happens to the message on the
        // screen can't change the snapshot.
        foreach (var (key, messageItem) in m_engine.zoreManager.ZoreList)
            snapshot._historyZoreDataList[key] = messageItem.StoryZoreItemInfo with { };
        snapshot._historyZorePosition = m_engine.storyZoreMain.ZorePosition;
        saveHistoryDuzurData(snapshot._historyDuzurData);
        snapshot._historyAnswer = m_engine.choiceManager.Answer;
        // Emptied after saving, so that the next page doesn't record the same answer again.
        m_engine.choiceManager.Answer = "";
        snapshot._historyCommand = command;
        // Count is the next free key: with pages 0 to 2 saved, this one becomes 3.
        m_historyDataDict[m_historyDataDict.Count] = snapshot;
    }

    static void saveHistoryDuzurData(HistoryDuzurData data)
    {
        foreach (var (key, item) in m_engine.duzurManager.DuzurList)
        {
            // Whether a post is liked is held by the item on the screen, so it is written into the
            // data before that is copied.
            item.StoryDuzurItemInfo.IsGood = item.IsGood;
            data._historyDuzurDataList[key] = item.StoryDuzurItemInfo with { };
        }
        data._historyDuzurNameCenterOn = m_engine.storyDuzurMain.DuzurNameCenterOn;
        data._historyDuzurPosition = m_engine.storyDuzurMain.DuzurPosition;
    }

    /// <summary>
    /// Gives the log a line for commands whose text isn't in the window. A monologue has no
    /// speaker; a message or post is taken from the last entry in its list, so that must already
    /// have been added. Line breaks in it become spaces. A messenger command without text gives
    /// null, like the other commands. A post whose character has no known colour gets the player's.
    /// </summary>
    static (string, Colour, string)? FindLineOutsideWindow(StoryScenarioData row) => row.mCommand switch
    {
        StorySetting.IdMonologue => ("", Colour.White, StoryTextManager.WithPlayerName(row.mText)),
        StorySetting.IdZore when row.mText != ""
            && m_engine.zoreManager.ZoreList.Values.LastOrDefault()?.StoryZoreItemInfo is { } lastMessage =>
                (lastMessage.NameLabel, Colour.Parse(lastMessage.BaseColor), lastMessage.Label.Replace('\n', ' ')),
        StorySetting.IdDuzur when m_engine.duzurManager.DuzurList.Values.LastOrDefault()?.StoryDuzurItemInfo
            is { } lastPost => (lastPost.CharaName,
                Colour.Parse(m_engine.dataLoader.charaDatas.GetValueOrDefault(row.mArg1)?.mNameBoxColor
                    ?? StorySetting.kPlayerColor), lastPost.Comment.Replace('\n', ' ')),
        _ => null,
    };

    /// <summary>
    /// A title counts as shown only at exactly full scale and outside the state "Off". RestoreTitle
    /// sets that scale, or zero to hide it.
    /// </summary>
    static (bool Shown, string State, float Time) TitleStateOf(Animator title) =>
        (title.Object.Scale == Vector3.One && title.State != "Off", title.State, title.Progress);

    /// <summary>The sounds that go on behind the pages: music, rain, the sea.</summary>
    static Dictionary<string, HistorySoundData> saveHistorySound()
    {
        var saved = new Dictionary<string, HistorySoundData>();
        foreach (var (key, player) in m_engine.currentCueList)
        {
            // Keeps background music and whatever is looped; a voice or a sound that plays once is
            // left out, and so is one that is fading out.
            if (player.IsFadingOut || player.soundType != StorySetting.kSoundBgm && !player.isLoop) continue;
            long playedMilliseconds = player.getTime();
            // The position is in whole seconds plus the fade-out time: 12700 milliseconds with a
            // fade-out of 1.5 give 12 + 1.5 = 13.5, because the division drops the rest. Below one
            // millisecond the sound starts from 0.
            bool hasStarted = playedMilliseconds >= 1;
            saved[key] = new()
            {
                _historyLabel = player.label, _historyCueSheetName = player.cueSheetName,
                _historyCueName = player.cueName, _historyVolume = player.volume,
                _historyFadeInTime = player.fadeInTime, _historyFadeOutTime = player.fadeOutTime,
                _historyLoopFlg = player.isLoop, _historyIsPlaying = player.isPlaying,
                _historySoundType = player.soundType,
                _historyPlaybackPosition = hasStarted ? playedMilliseconds / 1000 + player.fadeOutTime : 0,
            };
        }
        return saved;
    }

    /// <summary>Steps back: restores the newest saved scene, whose command then runs again.</summary>
    public void RestoreHistory()
    {
        // Does nothing while stepping back is locked or when no page is left.
        if (!m_isRestore || m_historyDataDict.Count == 0) return;
        int snapshotIndex = m_historyDataDict.Count - 1;
        var snapshot = m_historyDataDict[snapshotIndex];
        StoryEngine.Log("★履歴の復元.", "white");
        StoryEngine.Log($"[RESTORE][{snapshot._historyScenarioLael}][{snapshot._historyLine}]", "white");
        var ui = m_engine.storyUIManager;
        var page = m_engine.storyMain;
        var stage = m_engine.story3DMain;

        RestoreTitle(page.titleAnimator, snapshot.isTitle);
        RestoreTitle(page.subTitleAnimator, snapshot.isSubTitle);
        // The flags are set before SetTextWindowShown and, further down, SetMenuBarShown, which
        // take their argument from them.
        ui.IsTextWindowWanted = snapshot._historyMessagePanelFlag;
        ui.isWindow = snapshot._historyMessagePanelFlag;
        ui.IsTextWindowRemovedByScript = snapshot._historyUISystemFlag;
        ui.SetTextWindowShown(ui.IsTextWindowWanted);
        page.windowUILabel.Text = snapshot._historyTextLog;
        page.windowUILabelRuby.Text = snapshot._historyTextRubyLog;
        page.windowUILabelRuby2.Text = snapshot._historyTextRuby2Log;
        page.windowNameUILabel.Text = snapshot._historyChrName;
        page.windowNameUISprite.Tint = snapshot._historyChrNameColor;
        page.TapToGoOnSign.Active = false;
        // A page without a speaker has no name plate.
        page.windowName.Active = snapshot._historyChrName != "";
        ui.IsMenuBarWanted = snapshot._historyMenuBarOnFlag;
        ui.isMenuBar = snapshot._historyMenuBarFlag;
        ui.SetMenuBarShown(ui.IsMenuBarWanted);

        // Must come before the objects are restored: ending a fade sets its final alpha and runs
        // its callback, which would otherwise spoil the restored state.
        m_engine.fadeManager.ForceStopAll();
        restoreHistoryObject(stage.storyBgMainList, snapshot._historyBgDataList);
        restoreHistoryObject(stage.storyChrMainList, snapshot._historyChrDataList);
        restoreHistoryObject(stage.storyObjMainList, snapshot._historyObjDataList);
        restoreHistoryObject(stage.storyIllustMainList, snapshot._historyIllustList);
        restoreHistoryObject(stage.storyEffectMainList, snapshot._historyEffectDataList);
        SetActive(stage.storyEffectBlossom, snapshot._historyBlossomData);
        SetActive(stage.storyEffectReflection, snapshot._historyReflectionData);
        SetActive(stage.storyEffectCornerFilter, snapshot._historyCornerFilterFlag);
        SetActive(stage.storyEffectSpeedLine, snapshot._historySpeedLineData._historyIsPlaying);
        // The object has been made active just above, and only then is its animation started, at
        // the state and progress that were saved.
        if (snapshot._historySpeedLineData is { _historyIsPlaying: true } speedLines)
        {
            var animator = stage.storyEffectSpeedLine!.FindFirst<StoryEmoMain>()!.animator;
            animator.Play(speedLines._historySpeedLineAnimeNameHAsh,
                startProgress: speedLines._historySpeedLineNormalizedTime);
        }

        m_engine.monologueManager.RestoreMonologue(snapshot._historyMonologueDataList);
        // An empty list means that the page had no monologue, so the monologue display is closed
        // as well.
        if (snapshot._historyMonologueDataList.Count == 0) m_engine.monologueManager.EndMonologueForcing();
        RestorePhones(snapshot);
        // Removed now, because its command runs again. From here on Count equals snapshotIndex,
        // which the button checks below rely on.
        m_historyDataDict.Remove(snapshotIndex);
        // The player takes back the answer that was given after this page, so the answer before that counts again.
        m_engine.choiceManager.Answer = snapshot._historyAnswer;

        // Page and choice may have been waiting for the player; their status is cleared so that
        // the script can go on.
        m_engine.textManager.SetPageStatusNone();
        m_engine.choiceManager.setChoiceStatusNone();
        m_engine.inputManager.setStatusNext(); // as after a tap
        // Stays in force after this method returns, so the command that runs again shows its
        // result at once.
        BeginInstantPlayback();
        m_engine.tweenManager.ForceStopAll();
        m_engine.animationManager.ForceStopAll();
        // A choice that was open belongs to a later point of the script, so its buttons are
        // removed and its animation is put to "Off".
        m_engine.choiceManager.RemoveButtons();
        AnimatorHelper.Get(page.choiceAnimator).Stop();
        page.choiceAnimator.Play("Off");
        restoreHistorySound(snapshot);

        // The buttons follow what is left: with pages 0 to 2 saved and page 2 just removed, page 1
        // decides whether there is a log, and with no page left both are off.
        if (m_historyDataDict.Count == 0)
        {
            ui.EnableLogButton(false);
            ui.EnableBackButton(false);
        }
        else if (!m_historyDataDict[snapshotIndex - 1]._historyLogFlag) ui.EnableLogButton(false);
        // Comes last, since the script goes on from here and needs the restored scene.
        m_engine.scenarioPlayer.OnBack(snapshot._historyScenarioLael, snapshot._historyLine);
    }

    /// <summary>
    /// Restores the messenger and the photo feed. Each is stopped first, then given its saved items
    /// and side; a side of null means that it was closed.
    /// </summary>
    void RestorePhones(HistoryData snapshot)
    {
        m_engine.zoreManager.ForceStop();
        m_engine.storyZoreMain.StaysWhereScrolled = false;
        m_engine.zoreManager.RestoreZore(snapshot._historyZoreDataList, snapshot._historyZorePosition);
        // The snapshot isn't asked for a scroll position; the last scroll command is carried out
        // again instead, in its instant form. If there is none, StaysWhereScrolled remains false.
        if (snapshot._historyZorePosition == null) m_engine.zoreManager.EndZoreForcing();
        else if (FindLastScroll(snapshot) is { } row)
        {
            m_engine.storyZoreMain.StaysWhereScrolled = true;
            m_engine.zoreManager.ScrollToMessage(row.MakeInstant(), isRestoring: true, hasSteppedBack: false);
        }
        m_engine.duzurManager.ForceStop();
        m_engine.duzurManager.RestoreDuzur(snapshot._historyDuzurData._historyDuzurDataList,
            snapshot._historyDuzurData._historyDuzurPosition, snapshot._historyDuzurData._historyDuzurNameCenterOn);
        if (snapshot._historyDuzurData._historyDuzurPosition == null) m_engine.duzurManager.DeleteDuzurItem();
    }

    /// <summary>
    /// Finds the command that last scrolled the messenger to an older message. There is none when a new message has
    /// come since.
    /// </summary>
    StoryScenarioData? FindLastScroll(HistoryData data)
    {
        var commands = m_commandDictionary[data._historyScenarioLael];
        for (int i = data._historyLine; i >= 0; i--)
        {
            bool isScrollCommand = commands[i] is StoryCommandZoreOn;
            bool isMessageCommand = commands[i] is StoryCommandZore;
            if (isScrollCommand) return commands[i].GetScenarioData;
            if (isMessageCommand) return null;
        }
        return null;
    }

    /// <summary>
    /// Hides by scale alone. A shown title plays "On" again, and nothing waits for it.
    /// </summary>
    static void RestoreTitle(Animator title, bool isShown)
    {
        title.Object.Scale = isShown ? Vector3.One : Vector3.Zero;
        if (!isShown) return;
        m_engine.animationManager.Play(StorySetting.WaitType.NoWait, title, "On");
    }

    /// <summary>
    /// Effects that don't exist on the stage are null and are skipped.
    /// </summary>
    static void SetActive(SceneObject? effect, bool isActive)
    {
        if (effect != null) effect.Active = isActive;
    }

    /// <summary>
    /// Works by difference: first stops what doesn't belong to the page, then starts what is
    /// missing. A sound that plays both now and on the page runs on without a break.
    /// </summary>
    static void restoreHistorySound(HistoryData snapshot)
    {
        // Loops over a copy, because stopping a sound may change the list of sounds.
        foreach (var (key, player) in m_engine.currentCueList.ToArray())
            if (player.IsFadingOut || !snapshot._historySondDataList.TryGetValue(key, out var saved)
                || !saved._historyIsPlaying)
                player.soundForceStop();
        foreach (var (key, saved) in snapshot._historySondDataList)
        {
            if (!saved._historyIsPlaying || m_engine.currentCueList.ContainsKey(key)) continue;
            // Builds the same kind of row that a script command has, so numbers are passed as text
            // and looping as "On" or empty.
            m_engine.soundManager.SoundSeekPlay(new()
            {
                mArg1 = saved._historyLabel, mArg2 = Text(saved._historyVolume),
                mArg3 = saved._historyLoopFlg ? "On" : "", mArg5 = Text(saved._historyFadeInTime),
                mArg6 = Text(saved._historyFadeOutTime), mPageCtrl = saved._historyWaitType,
            }, saved._historySoundType, saved._historyPlaybackPosition, isRestored: true);
        }

        // Independent of the device's language: 0.5 must become "0.5", not "0,5".
        static string Text(float number) => number.ToString(CultureInfo.InvariantCulture);
    }
}
