using Quorel.Features.Story.Data;
using Quorel.Features.Story.Stage;
using Quorel.Features.Story.Commands;

namespace Quorel.Features.Story;

/// <summary>
/// Keeps the scene after each page, so that the player can step back through the episode, and read it again in the log.
/// </summary>
public sealed partial class StoryHistoryManager : Component
{
    SortedDictionary<int, HistoryData> m_historyDataDict = [];
    IReadOnlyDictionary<string, List<StoryCommandBase>> m_commandDictionary = new Dictionary<string,
        List<StoryCommandBase>>();
    bool m_isRestore = true;

    /// <summary>The saved scenes, counted from 0, the newest last.</summary>
    public IReadOnlyDictionary<int, HistoryData> historyDataDictionary => m_historyDataDict;

    static StoryEngine m_engine => StoryEngine.Current;

    public void Init() => m_historyDataDict = [];
    public void SaveCommands(IReadOnlyDictionary<string, List<StoryCommandBase>> commands) =>
        m_commandDictionary = commands;

    /// <summary>Sets whether the player may step back just now.</summary>
    public void SetRstore(bool isRestore) => m_isRestore = isRestore;

    /// <summary>
    /// Lets texts and animations jump to their end after a step back, without their sounds, until the first part of the
    /// story player has shown its next thing and calls <see cref="EndCatchingUp"/>.
    /// </summary>
    public void BeginCatchingUp() => SetHistorySkipFlag(true);

    /// <summary>Lets all parts of the story player run at their usual speed again.</summary>
    public void EndCatchingUp() => SetHistorySkipFlag(false);

    /// <summary>Sets whether texts and animations jump to their end, without their sounds.</summary>
    public void SetHistorySkipFlag(bool enable) =>
        m_engine.textManager.isTextSkip = m_engine.soundManager.soundSkipFlag = m_engine.animationManager.IsAnimeSkip =
            m_engine.monologueManager.IsTextSkip =
            m_engine.zoreManager.ZoreBackFlag = m_engine.duzurManager.DuzurBackFlag = enable;

    public void saveHistory(StoryCommandBase command, string voice)
    {
        var player = m_engine.scenarioPlayer;
        var ui = m_engine.storyUIManager;
        var page = m_engine.storyMain;
        var stage = m_engine.story3DMain;
        var data = new HistoryData
        {
            _historyScenarioLael = player.scenarioLabel, _historyLine = player.scenarioLine - 1
        };
        StoryEngine.Log($"saveHistory[{data._historyScenarioLael}][{data._historyLine}]", "white");
        (data.isTitle, data._historyTitleNameHAsh, data._historyTitleNormalizedTime) = TitleStateOf(page.titleAnimator);
        (data.isSubTitle, data._historySubTitleNameHAsh, data._historySubTitleNormalizedTime) =
            TitleStateOf(page.subTitleAnimator);
        data._historyMessagePanelFlag = ui.isWindowOn;
        data._historyUISystemFlag = ui.isSystem;
        data._historyMenuBarOnFlag = ui.isMenuBarOn;
        data._historyMenuBarFlag = ui.isMenuBar;
        data._historyPost = PostOf(command.GetScenarioData);
        var previousPage = m_historyDataDict.GetValueOrDefault(m_historyDataDict.Count - 1);
        data._historyLogFlag = data._historyPost != null || page.windowUILabel.Text != ""
            || previousPage is { _historyLogFlag: true };
        if (data._historyLogFlag) ui.historyLogWindowOn();
        foreach (var line in m_engine.monologueManager.UiLabelList.Values)
        {
            StoryEngine.Log($"[履歴テキスト] {line.uILabel.Text}", "white");
            data._historyMonologueDataList[line.objName] = new()
            {
                _historyScenarioLael = data._historyScenarioLael, _historyLine = data._historyLine,
                _historyMonologueLabel = line.uILabel.Text, _historyMonologueLine = line.line,
                _historyMonologueObjName = line.objName, _historyAlignment = line.uILabel.Align,
            };
        }
        ui.historyBackOn();
        data._historyTextLog = page.windowUILabel.Text;
        data._historyTextRubyLog = page.windowUILabelRuby.Text;
        data._historyTextRuby2Log = page.windowUILabelRuby2.Text;
        data._historyChrName = page.windowNameUILabel.Text;
        data._historyChrNameColor = page.windowNameUISprite.Tint;
        data._historyVoiceLabel = voice;
        data._historyObjDataList = saveHistoryObject(stage.storyObjMainList);
        data._historyChrDataList = saveHistoryObject(stage.storyChrMainList);
        data._historyBgDataList = saveHistoryObject(stage.storyBgMainList);
        data._historyIllustList = saveHistoryObject(stage.storyIllustMainList);
        data._historyEffectDataList = saveHistoryObject(stage.storyEffectMainList);
        data._historySondDataList = saveHistorySound();
        data._historyReflectionData = stage.storyEffectReflection is { Active: true };
        data._historyBlossomData = stage.storyEffectBlossom is { Active: true };
        data._historyCornerFilterFlag = stage.storyEffectCornerFilter is { Active: true };
        if (stage.storyEffectSpeedLine is { } speedLines)
        {
            var animator = speedLines.FindFirst<StoryEmoMain>()!.animator;
            data._historySpeedLineData = new()
            {
                _historyIsPlaying = speedLines.Active, _historySpeedLineAnimeNameHAsh = animator.State,
                _historySpeedLineNormalizedTime = animator.Progress,
            };
        }
        foreach (var (key, item) in m_engine.zoreManager.ZoreList)
            data._historyZoreDataList[key] = item.StoryZoreItemInfo with { };
        data._historyZorePosition = m_engine.storyZoreMain.ZorePosition;
        saveHistoryDuzurData(data._historyDuzurData);
        data._historyAnswer = m_engine.choiceManager.Answer;
        m_engine.choiceManager.Answer = "";
        data._historyCommand = command;
        m_historyDataDict[m_historyDataDict.Count] = data;
    }

    static void saveHistoryDuzurData(HistoryDuzurData data)
    {
        foreach (var (key, item) in m_engine.duzurManager.DuzurList)
        {
            item.StoryDuzurItemInfo.IsGood = item.IsGood;
            data._historyDuzurDataList[key] = item.StoryDuzurItemInfo with { };
        }
        data._historyDuzurNameCenterOn = m_engine.storyDuzurMain.DuzurNameCenterOn;
        data._historyDuzurPosition = m_engine.storyDuzurMain.DuzurPosition;
    }

    static (string, Colour, string)? PostOf(StoryScenarioData row) => row.mCommand switch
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

    static (bool Shown, string State, float Time) TitleStateOf(Animator title) =>
        (title.Object.Scale == Vector3.One && title.State != "Off", title.State, title.Progress);

    /// <summary>The sounds that go on behind the pages: music, rain, the sea.</summary>
    static Dictionary<string, HistorySoundData> saveHistorySound()
    {
        var saved = new Dictionary<string, HistorySoundData>();
        foreach (var (key, player) in m_engine.currentCueList)
        {
            if (player.IsLeaving || player.soundType != StorySetting.kSoundBgm && !player.isLoop) continue;
            long time = player.getTime();
            saved[key] = new()
            {
                _historyLabel = player.label, _historyCueSheetName = player.cueSheetName,
                _historyCueName = player.cueName, _historyVolume = player.volume,
                _historyFadeInTime = player.fadeInTime, _historyFadeOutTime = player.fadeOutTime,
                _historyLoopFlg = player.isLoop, _historyIsPlaying = player.isPlaying,
                _historySoundType = player.soundType,
                _historyPlaybackPosition = time < 1 ? 0 : time / 1000 + player.fadeOutTime,
            };
        }
        return saved;
    }

    /// <summary>Steps back: restores the newest saved scene, whose command then runs again.</summary>
    public void RestoreHistory()
    {
        if (!m_isRestore || m_historyDataDict.Count == 0) return;
        int key = m_historyDataDict.Count - 1;
        var data = m_historyDataDict[key];
        StoryEngine.Log("★履歴の復元.", "white");
        StoryEngine.Log($"[RESTORE][{data._historyScenarioLael}][{data._historyLine}]", "white");
        var ui = m_engine.storyUIManager;
        var page = m_engine.storyMain;
        var stage = m_engine.story3DMain;

        RestoreTitle(page.titleAnimator, data.isTitle);
        RestoreTitle(page.subTitleAnimator, data.isSubTitle);
        ui.isWindowOn = data._historyMessagePanelFlag;
        ui.isWindow = data._historyMessagePanelFlag;
        ui.isSystem = data._historyUISystemFlag;
        ui.systemToWindow(ui.isWindowOn);
        page.windowUILabel.Text = data._historyTextLog;
        page.windowUILabelRuby.Text = data._historyTextRubyLog;
        page.windowUILabelRuby2.Text = data._historyTextRuby2Log;
        page.windowNameUILabel.Text = data._historyChrName;
        page.windowNameUISprite.Tint = data._historyChrNameColor;
        page.windowChgtxt.Active = false;
        page.windowName.Active = data._historyChrName != "";
        ui.isMenuBarOn = data._historyMenuBarOnFlag;
        ui.isMenuBar = data._historyMenuBarFlag;
        ui.systemToMenuBar(ui.isMenuBarOn);

        m_engine.fadeManager.ForceStopAll();
        restoreHistoryObject(stage.storyBgMainList, data._historyBgDataList);
        restoreHistoryObject(stage.storyChrMainList, data._historyChrDataList);
        restoreHistoryObject(stage.storyObjMainList, data._historyObjDataList);
        restoreHistoryObject(stage.storyIllustMainList, data._historyIllustList);
        restoreHistoryObject(stage.storyEffectMainList, data._historyEffectDataList);
        SetActive(stage.storyEffectBlossom, data._historyBlossomData);
        SetActive(stage.storyEffectReflection, data._historyReflectionData);
        SetActive(stage.storyEffectCornerFilter, data._historyCornerFilterFlag);
        SetActive(stage.storyEffectSpeedLine, data._historySpeedLineData._historyIsPlaying);
        if (data._historySpeedLineData is { _historyIsPlaying: true } speedLines)
            stage.storyEffectSpeedLine!.FindFirst<StoryEmoMain>()!.animator
                .Play(speedLines._historySpeedLineAnimeNameHAsh, speedLines._historySpeedLineNormalizedTime);

        m_engine.monologueManager.RestoreMonologue(data._historyMonologueDataList);
        if (data._historyMonologueDataList.Count == 0) m_engine.monologueManager.EndMonologueForcing();
        RestorePhones(data);
        m_historyDataDict.Remove(key);
        // The player takes back the answer that was given after this page. The one before it counts again.
        m_engine.choiceManager.Answer = data._historyAnswer;

        m_engine.textManager.SetPageStatusNone();
        m_engine.choiceManager.setChoiceStatusNone();
        m_engine.inputManager.setStatusNext();
        BeginCatchingUp();
        m_engine.tweenManager.ForceStopAll();
        m_engine.animationManager.ForceStopAll();
        m_engine.choiceManager.RemoveButtons();
        AnimatorHelper.Get(page.choiceAnimator).Stop();
        page.choiceAnimator.Play("Off");
        restoreHistorySound(data);

        if (m_historyDataDict.Count == 0)
        {
            ui.historyLogWindowOff();
            ui.historyBackBackOff();
        }
        else if (!m_historyDataDict[key - 1]._historyLogFlag) ui.historyLogWindowOff();
        m_engine.scenarioPlayer.OnBack(data._historyScenarioLael, data._historyLine);
    }

    void RestorePhones(HistoryData data)
    {
        m_engine.zoreManager.ForceStop();
        m_engine.storyZoreMain.isZoreOn = false;
        m_engine.zoreManager.RestoreZore(data._historyZoreDataList, data._historyZorePosition);
        if (data._historyZorePosition == null) m_engine.zoreManager.EndZoreForcing();
        else if (FindLastScroll(data) is { } row)
        {
            m_engine.storyZoreMain.isZoreOn = true;
            m_engine.zoreManager.ZoreOn(new(row) { mArg4 = "Off" }, isRestore: true, isBack: false);
        }
        m_engine.duzurManager.ForceStop();
        m_engine.duzurManager.RestoreDuzur(data._historyDuzurData._historyDuzurDataList,
            data._historyDuzurData._historyDuzurPosition, data._historyDuzurData._historyDuzurNameCenterOn);
        if (data._historyDuzurData._historyDuzurPosition == null) m_engine.duzurManager.DeleteDuzurItem();
    }

    /// <returns>The command that had scrolled to a message, or null if a newer message has ended that scroll.</returns>
    StoryScenarioData? FindLastScroll(HistoryData data)
    {
        var commands = m_commandDictionary[data._historyScenarioLael];
        for (int i = data._historyLine; i >= 0; i--)
        {
            if (commands[i] is StoryCommandZoreOn) return commands[i].GetScenarioData;
            if (commands[i] is StoryCommandZore) return null;
        }
        return null;
    }

    static void RestoreTitle(Animator title, bool isShown)
    {
        title.Object.Scale = isShown ? Vector3.One : Vector3.Zero;
        if (!isShown) return;
        m_engine.animationManager.Play(StorySetting.WaitType.NoWait, title, "On");
    }

    static void SetActive(SceneObject? thing, bool isActive)
    {
        if (thing != null) thing.Active = isActive;
    }

    static void restoreHistorySound(HistoryData data)
    {
        foreach (var (key, player) in m_engine.currentCueList.ToArray())
            if (player.IsLeaving || !data._historySondDataList.TryGetValue(key, out var saved)
                || !saved._historyIsPlaying)
                player.soundForceStop();
        foreach (var (key, saved) in data._historySondDataList)
        {
            if (!saved._historyIsPlaying || m_engine.currentCueList.ContainsKey(key)) continue;
            m_engine.soundManager.SoundSeekPlay(new()
            {
                mArg1 = saved._historyLabel, mArg2 = Text(saved._historyVolume),
                mArg3 = saved._historyLoopFlg ? "On" : "", mArg5 = Text(saved._historyFadeInTime),
                mArg6 = Text(saved._historyFadeOutTime), mPageCtrl = saved._historyWaitType,
            }, saved._historySoundType, saved._historyPlaybackPosition, isHistory: true);
        }

        static string Text(float number) => number.ToString(CultureInfo.InvariantCulture);
    }
}
