using Quorel.Features.Story.Commands;

namespace Quorel.Features.Story;

/// <summary>Runs a script: one command after the other, from label to label, until one of its ends.</summary>
public sealed class StoryScenarioPlayer : Component
{
    const string StartLabel = "StartLabel";

    /// <summary>The most commands that can run in one frame. Only a script that runs in a circle has more.</summary>
    const int MaxCommandsPerFrame = 1000;

    readonly Procedure m_proc = new();
    readonly Dictionary<string, List<StoryCommandBase>> m_commandDictionary = [];
    StoryCommandBase? m_endCommand, m_currentCommand;

    bool m_historyFlag;

    /// <summary>
    /// Whether the scene is saved when a command ends. It isn't at the end of the script's first command, nor right
    /// after a step back.
    /// </summary>
    bool RecordsHistory { get => m_historyFlag; set => m_historyFlag = value; }

    /// <summary>Whether the next command is the first one after a step back.</summary>
    bool m_isBack;

    /// <summary>1 when the log says already that the current command is waited for.</summary>
    int m_debugCount;

    /// <summary>Whether the log says that the script waits for the running command.</summary>
    bool HasLoggedWait { get => m_debugCount != 0; set => m_debugCount = value ? 1 : 0; }
    int m_frameOfLastCommand, m_commandsInFrame;
    Action? onEnd;

    /// <summary>Whether pages go on by themselves.</summary>
    public bool isAuto;

    public string scenarioLabel { get; private set; } = "";

    /// <summary>
    /// The place of the current command after its label, from 0. Once the command has started, the place of the next
    /// one.
    /// </summary>
    public int scenarioLine { get; private set; }
    public bool isPlayingScenario { get; private set; }

    public void StartScenario(Action onEnd, bool isAuto)
    {
        StoryEngine.Log("①シナリオ開始.", "white");
        this.onEnd = onEnd;
        scenarioLine = 0;
        isPlayingScenario = true;
        this.isAuto = isAuto;
        createCommand();
        StoryEngine.Current.historyManager.Init();
        JumpScenarioLabel(StartLabel);
        m_proc.FuncUpdate = doCommand;
    }

    public void JumpScenarioLabel(string label)
    {
        StoryEngine.Log($"ジャンプ : {label}", "white");
        scenarioLabel = label;
        scenarioLine = 0;
    }

    /// <summary>
    /// Goes on at a command whose scene has been restored. The command runs again, but isn't saved a second time.
    /// </summary>
    public void OnBack(string label, int line)
    {
        RecordsHistory = false;
        isAuto = false;
        m_isBack = true;
        scenarioLabel = label;
        scenarioLine = line;
        m_currentCommand = m_commandDictionary[label][line];
        StoryEngine.Log($"戻る実行 : {line} / {m_currentCommand}", "white");
        m_proc.FuncUpdate = waitCommand;
    }

    /// <summary>
    /// Skips to the last command that ends the script. A script without such a command is over at once.
    /// </summary>
    public void EndCommand()
    {
        StoryEngine.Log("シナリオ終了へスキップ", "white");
        if (m_endCommand == null)
        {
            EndScenario();
            return;
        }
        m_currentCommand = m_endCommand;
        m_currentCommand.DoCommand();
        m_proc.FuncUpdate = waitCommand;
    }

    public void EndScenario()
    {
        m_proc.Func = null;
        onEnd?.Invoke();
        isPlayingScenario = false;
    }

    public void StopAuto()
    {
        isAuto = false;
        m_currentCommand?.WaitForTap();
    }

    /// <summary>
    /// Pauses the script while the game's window is in the background, so that the player misses no line.
    /// </summary>
    protected override void Tick(float step)
    {
        if (!Scene.Current.IsInBackground) m_proc.Update();
    }

    void createCommand()
    {
        StoryEngine.Log("②コマンド作成", "white");
        var engine = StoryEngine.Current;
        if (engine.dataLoader.scenarioDatas is not { mScenarioDataList: { } rows })
        {
            App.AssertFatal("Scenario data is missing");
            return;
        }
        foreach (var row in rows)
        {
            if (StoryCreateCommand.CreateCommand(row) is not { } command) continue;
            if (command.GetScenarioLabel() is { } label && !label.IsNullOrWhiteSpace())
            {
                scenarioLabel = label;
                m_commandDictionary.Add(label, []);
            }
            m_commandDictionary[scenarioLabel].Add(command);
            if (command.EndsEpisode) m_endCommand = command;
        }
        engine.historyManager.SaveCommands(m_commandDictionary);
    }

    void doCommand()
    {
        if (m_frameOfLastCommand != AppTime.frameCount) m_commandsInFrame = 0;
        m_frameOfLastCommand = AppTime.frameCount;
        m_commandsInFrame++;
        if (FindFault() is { } fault)
        {
            m_proc.Func = null;
            App.LogFatal(fault);
            return;
        }
        m_currentCommand = m_commandDictionary[scenarioLabel][scenarioLine];
        StoryEngine.Log($"★コマンド実行 : {m_currentCommand} ({scenarioLabel}/{scenarioLine})", "red");
        if (m_isBack && m_currentCommand is IStartsAfterBack command) command.DoCommand(hasSteppedBack: true);
        else m_currentCommand.DoCommand();
        scenarioLine++;
        m_isBack = false;
        HasLoggedWait = false;
        m_proc.FuncUpdate = waitCommand;
    }

    /// <summary>Says why the script can't go on; null when it can.</summary>
    string? FindFault()
    {
        if (!m_commandDictionary.TryGetValue(scenarioLabel, out var commands))
            return "シナリオラベルが存在しません : " + scenarioLabel;
        if (scenarioLine >= commands.Count) return "コマンドが見つかりません : " + scenarioLine;
        return m_commandsInFrame > MaxCommandsPerFrame ? "The script never waits : " + scenarioLabel : null;
    }

    void waitCommand()
    {
        if (!HasLoggedWait) StoryEngine.Log("★コマンド終了待機中...", "white");
        HasLoggedWait = true;
        if (m_currentCommand!.Wait() != StorySetting.kNoWait) return;
        StoryEngine.Log("★コマンド終了 NoWaitがリターン", "white");
        if (m_currentCommand.EndsEpisode)
        {
            m_proc.FuncUpdate = EndScenario;
            return;
        }
        if (!RecordsHistory) RecordsHistory = true;
        else if (m_currentCommand.IsHistory()) // the player can step back to it
        {
            StoryEngine.Log("★現在の状態を履歴に登録します.", "white");
            StoryEngine.Current.historyManager.saveHistory(m_currentCommand, m_currentCommand.GetVoice());
        }
        m_proc.FuncUpdate = doCommand;
    }
}
