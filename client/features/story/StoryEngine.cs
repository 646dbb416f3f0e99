/*
 * Builds the story player and starts the script. Init keeps the scene parts it is given, adds the
 * managers as components to the engine's own object, loads the stage templates, sets buttons and
 * touch handlers, and ends in startScenario, which gives the scenario player onEndScenario to call
 * at the end. The parts reach one another through the properties here, so Init has to run before
 * they are used. The remaining methods look up stage objects by name, load resources and write the
 * developers' log.
 */
using System.Diagnostics;
using Quorel.Features.Story.Phone;
using Quorel.Features.Story.Stage;

namespace Quorel.Features.Story;

/// <summary>The hub of the story player, through which all its parts reach each other.</summary>
public sealed partial class StoryEngine : SingletonComponent<StoryEngine>
{
    const string TemplateFolder = "Prefab/3D/StoryMain/";

    /// <summary>Buttons of the open choice.</summary>
    public readonly List<StoryChoiceMain> choiceList = [];

    /// <summary>The sounds that play, by sheet and cue.</summary>
    public readonly Dictionary<string, StorySoundPlayer> currentCueList = [];

    /// <summary>Whether every step is written to the log, for developers.</summary>
    public static bool m_isLog { get; set; }

    /// <summary>
    /// These are null until Init adds them, although their types say otherwise, so nothing that
    /// runs before Init may read them.
    /// </summary>
    public StoryScenarioPlayer scenarioPlayer { get; set; } = null!;
    public StoryTextManager textManager { get; set; } = null!;
    public StoryFadeManager fadeManager { get; set; } = null!;
    public StoryAnimationManager animationManager { get; set; } = null!;
    public StoryTweenManager tweenManager { get; set; } = null!;
    public StoryChoiceManager choiceManager { get; set; } = null!;
    public StoryMonologueManager monologueManager { get; set; } = null!;
    public StoryZoreManager zoreManager { get; set; } = null!;
    public StoryDuzurManager duzurManager { get; set; } = null!;
    public StorySoundManager soundManager { get; set; } = null!;
    public StoryHistoryManager historyManager { get; set; } = null!;
    public StoryUIManager storyUIManager { get; set; } = null!;
    public StoryInputManager inputManager { get; set; } = null!;

    /// <summary>
    /// The caller of Init hands these over ready-made, whereas Init itself creates the managers
    /// above.
    /// </summary>
    public StoryMain storyMain { get; private set; } = null!;
    public StoryMonologueMain storyMonologueMain { get; private set; } = null!;
    public StoryTapAreaMain storyTapAreaMain { get; private set; } = null!;
    public StoryFilterMain storyFilterMain { get; private set; } = null!;
    public Story3DMain story3DMain { get; private set; } = null!;
    public StoryDataLoader dataLoader { get; private set; } = null!;
    public StoryZoreMain storyZoreMain { get; private set; } = null!;
    public StoryDuzurMain storyDuzurMain { get; private set; } = null!;

    /// <summary>The engine of the open story. Fails when no story is open.</summary>
    public static StoryEngine Current => Instance ?? throw new InvalidOperationException("No story is open");

    static Tag Tag => AppSceneStoryMain.TagName;

    /// <summary>
    /// The order of the steps matters: the managers come first because the touch handlers and
    /// startScenario use them, and the script starts last, when the window is empty and the
    /// templates are loaded.
    /// </summary>
    public void Init(StoryMain storyMain, StoryMonologueMain storyMonologueMain, StoryTapAreaMain storyTapAreaMain,
        StoryFilterMain storyFilterMain, Story3DMain story3DMain, StoryDataLoader dataLoader,
        StoryZoreMain storyZoreMain, StoryDuzurMain storyDuzurMain, bool isAuto)
    {
        this.storyMain = storyMain;
        this.storyMonologueMain = storyMonologueMain;
        this.storyTapAreaMain = storyTapAreaMain;
        this.storyFilterMain = storyFilterMain;
        this.story3DMain = story3DMain;
        this.dataLoader = dataLoader;
        this.storyZoreMain = storyZoreMain;
        this.storyDuzurMain = storyDuzurMain;
        scenarioPlayer = Object.Add<StoryScenarioPlayer>();
        soundManager = Object.Add<StorySoundManager>();
        soundManager.Init(this);
        textManager = Object.Add<StoryTextManager>();
        fadeManager = Object.Add<StoryFadeManager>();
        animationManager = Object.Add<StoryAnimationManager>();
        choiceManager = Object.Add<StoryChoiceManager>();
        monologueManager = Object.Add<StoryMonologueManager>();
        tweenManager = Object.Add<StoryTweenManager>();
        zoreManager = Object.Add<StoryZoreManager>();
        duzurManager = Object.Add<StoryDuzurManager>();
        historyManager = Object.Add<StoryHistoryManager>();
        storyUIManager = Object.Add<StoryUIManager>();
        inputManager = Object.Add<StoryInputManager>();

        storyMain.ClearWindowText();
        story3DMain.storyBaseChr = Load("Story_Chr");
        story3DMain.storyBaseBg = Load("Story_Bg01");
        story3DMain.storyBaseBg02 = Load("Story_Bg02");
        story3DMain.storyBaseObj = Load("Story_Obj01");
        story3DMain.storyBaseObj02 = Load("Story_Obj02");
        story3DMain.storyBaseIllust = Load("Story_Illust");
        storyUIManager.HideVoiceSign();
        // There is no page yet to step back to or to read again. StoryHistoryManager.saveHistory
        // turns both buttons on, the log button only once there is something to read.
        storyUIManager.EnableBackButton(false);
        storyUIManager.EnableLogButton(false);
        // Each handler is bound to the manager that exists now. Assigning another manager to its
        // property later would leave the old one registered for touches.
        storyUIManager.SetOnTouch(textManager.StoryInputTouch);
        storyUIManager.SetOnTouch(animationManager.StoryInputTouch);
        storyUIManager.SetOnTouch(inputManager.StoryInputTouch);
        storyUIManager.SetOnTouch(duzurManager.StoryInputTouch);
        storyUIManager.SetOnTouch(zoreManager.StoryInputTouch);
        storyUIManager.SetOnTouch(monologueManager.StoryInputTouch);
        startScenario(isAuto);

        // Builds the full path from the bare name: "Story_Chr" becomes
        // "Prefab/3D/StoryMain/Story_Chr.prefab".
        static Template? Load(string name) => AppResourceManager.Load<Template>($"{TemplateFolder}{name}.prefab", Tag);
    }

    /// <summary>
    /// Adds the episode's cue sheets and makes the buttons before the script runs, because its
    /// first commands may already need them. With isAuto, the scenario player and the button
    /// display are both told, so that they agree from the start.
    /// </summary>
    void startScenario(bool isAuto)
    {
        soundManager.AddCueSheet(dataLoader.soundDatas);
        storyUIManager.MakeButton();
        scenarioPlayer.StartScenario(onEndScenario, isAuto);
        if (isAuto) storyUIManager.AutoOn(isStoryStart: true);
    }

    public StoryChrMain GetCharactor(string name) => story3DMain.GetCharactor(name);
    public StoryBgMain? GetBgMain(string name) => GetStageObject(story3DMain.storyBgMainList, name);
    public StoryObjMain? GetObjMain(string name) => GetStageObject(story3DMain.storyObjMainList, name);
    public StoryIllustMain? GetIllustMain(string name) => GetStageObject(story3DMain.storyIllustMainList, name);
    public StoryEffectMain? GetEffectMain(string name) => GetStageObject(story3DMain.storyEffectMainList, name);

    /// <summary>
    /// Compares the names of the scene objects, not of the components, and goes through the list in
    /// order, so the first of several objects with the same name is returned. Null when no name
    /// matches, also for an empty list.
    /// </summary>
    public static T? GetStageObject<T>(List<T> stageObjects, string name) where T : Component
    {
        foreach (var stageObject in stageObjects) if (stageObject.Object.Name == name) return stageObject;
        return null;
    }

    public void DestroyStageObject(SceneObject stageObject) => stageObject.Discard();
    public void DestroyStageObjectImmediate(SceneObject stageObject) => stageObject.DiscardNow();

    public Texture? GetTexture(string path_) => AppResourceManager.Load<Texture>(path_, Tag);

    /// <summary>Creates an object from a template. The path may leave out the template's ending.</summary>
    public SceneObject GetPrefab(string path_, SceneObject under) => AppUIManager.CreateInstance(path_, under, Tag);

    /// <summary>Writes a line to the log for developers, with the name of the caller.</summary>
    /// <param name="colour">"white", "yellow" or "red".</param>
    public static void Log(string message, string colour, string title = "")
    {
        // The frame must be taken here: index 1 is the method that called Log. Taken inside
        // WriteLog, it would name Log itself. The flag is tested first, so that no stack is walked
        // while logging is off.
        if (m_isLog) WriteLog(message, colour, title, new StackFrame(1));
    }

    public static void Log(StoryLogText message, string colour, string title = "")
    {
        // The text is put together only when logging is on.
        if (m_isLog) WriteLog(message.ToString(), colour, title, new StackFrame(1));
    }

    /// <summary>
    /// The colour is merely written as a word after the message. A call with "x" and "red" from
    /// StoryFadePlayer.changeAlpha gives "x (red, StoryFadePlayer.changeAlpha)".
    /// </summary>
    static void WriteLog(string message, string colour, string title, StackFrame caller) =>
        App.Log($"{title}{message} ({colour}, {caller.GetMethod()?.DeclaringType?.Name}.{caller.GetMethod()?.Name})");
}
