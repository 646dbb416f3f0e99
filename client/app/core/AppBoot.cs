using System.Runtime.CompilerServices;
using System.Text.Json;
using Quorel.Engine.Assets;
using Quorel.Features.Cutscene.Acting;

namespace Quorel.Core;

/// <summary>
/// Starts the program: shows the warning and the splash pictures, makes the object "Resource" with the first managers,
/// sees to the texts, and switches on the application template, whose screen manager takes over.
/// </summary>
public sealed class AppBoot : Component
{
    /// <summary>The delivered template that holds this component and its pictures.</summary>
    public const string StartTemplate = "System/Start";
    const string ApplicationTemplate = "UI/App/App.prefab", SplashClip = "SplashLogo/fade-in";
    const float SplashTime = 2.5f, SplashPoseTime = 0.8f;

    /// <summary>The least seconds that the loading of the first texts takes before the game's screens begin.</summary>
    const double WaitSec = 0.1;

    [Authored] SceneObject m_warning = null!;

    /// <summary>The splash pictures, shown one after another. The last one stays until the start ends.</summary>
    [Authored] SceneObject[] m_splashes = [];

    // The panels with which the start ends when the texts can't be put in place.
    [Authored] SceneObject m_storageError = null!, m_stringCopyError = null!, m_accessError = null!;
    [Authored] SceneObject m_fatal = null!;

    readonly Procedure m_proc = new();
    SceneObject? m_static;
    IEnumerator? m_enumerator;
    double m_startTime;

    /// <summary>The atlases that are needed up to the title.</summary>
    public static IReadOnlyList<string> StartAtlases { get; } = ["Atlas/start.atlas", "Atlas/curtain.atlas"];

    /// <summary>Reads what a start needs into a library that no scene uses yet. Any thread may call it.</summary>
    public static void ReadAhead(AssetLibrary delivered)
    {
        delivered.Get<Template>(StartTemplate);
        delivered.Get<Template>(ApplicationTemplate);
        foreach (string path in DownloadShort.CoreFiles)
            delivered.Get<Template>("Asset/" + StringUtil.GetPathWithoutExtension(path));
    }

    /// <summary>Prepares the JSON reader for the start's types, which takes long. Any thread may call it.</summary>
    public static void WarmUp()
    {
        RuntimeHelpers.RunClassConstructor(typeof(AppSceneType).TypeHandle);
        _ = EqualityComparer<FixedStringAppCategory.ID>.Default;
        WarmUpJson(typeof(AppVersionData), typeof(AppManifestData),
            typeof(TutorialMainInfoAsset), typeof(KeywordCloseDialogAsset));
    }

    /// <summary>Prepares the JSON reader for the types that are read after the title.</summary>
    public static void WarmUpRest() => WarmUpJson(typeof(MoveBook));

    static void WarmUpJson(params Type[] types)
    {
        foreach (var type in types) JsonSerializer.Deserialize("{}", type, AssetLibrary.Json);
    }

    /// <summary>Begins the game in the running scene, whose delivered assets are loaded.</summary>
    public static void Start()
    {
        var startTemplate = Scene.Current.Assets.Get<Template>(StartTemplate)
            ?? throw new InvalidOperationException(
                $"There is no {StartTemplate} among the delivered assets; pack the content first");
        HarbourSound.Play();
        startTemplate.Copy();
        new SceneObject(AttributionStartUp.ObjectName).Add<AttributionStartUp>();
        // Where no screen covers the window, the curtain's colour is seen. The curtain also closes between screens.
        Canvas.Current.BackgroundColour = new(0xB5, 0x2B, 0x3D);
    }

    protected override void Made() => Run(Warning());
    protected override void Tick(float step) => m_proc.Update();

    IEnumerator Warning()
    {
        m_warning.Active = true;
        foreach (var splash in m_splashes) splash.Active = false;
        for (int i = 0; i < m_splashes.Length; i++)
        {
            m_splashes[i].Active = true;
            Scene.Current.Assets.Get<MotionClip>(SplashClip)?.Pose(m_splashes[i], SplashPoseTime);
            yield return Wait.Seconds(SplashTime);
            m_splashes[i].Active = i == m_splashes.Length - 1;
        }
        GameStart();
        m_proc.Func = init;
    }

    /// <summary>Makes the first managers, in the order in which they need each other.</summary>
    void GameStart()
    {
        var lastingObject = m_static = new SceneObject("Resource");
        lastingObject.Add<App>();
        lastingObject.Add<AppView>();
        lastingObject.Add<AppResourceManager>();
        lastingObject.Add<AppSaveDataManager>();
        AppResourceManager.ReadAhead();
        lastingObject.Add<ApiCommManager>();
        lastingObject.Add<QxSdkManagerAndroid>();
        lastingObject.Add<FixedStringManager>();
        lastingObject.Add<GreatWallFilter>(); // masks rude words
        App.SetOrientation();
        AppPath.CreateDirectory("", AppPath.Type.Private);
        AppPath.CreateDirectory("", AppPath.Type.Cache);
    }

    void init()
    {
        if (FixedStringManager.AreTextsReady)
        {
            m_startTime = Time.Now;
            m_enumerator = initialize();
            m_proc.Func = update;
            return;
        }
        m_storageError.Active = m_stringCopyError.Active = m_accessError.Active = false;
        var panel = FixedStringManager.StringVersionState switch
        {
            FixedStringManager.IsStringVersionState.StorageError => m_storageError,
            FixedStringManager.IsStringVersionState.StringCopyError => m_stringCopyError,
            _ => m_accessError,
        };
        panel.Active = true;
        m_proc.Func = null;
    }

    void update()
    {
        if (m_enumerator!.MoveNext()) return;
        m_proc.Func = null;
        Object.Discard();
    }

    IEnumerator initialize()
    {
        // The template is delivered switched off: its managers may only be made when the texts are there.
        var application = AppResourceManager.Load<Template>(ApplicationTemplate, AppTag.Static).Copy();
        AppSceneManager.CreateStaticString();
        do yield return null;
        while (!AppSceneManager.AreSharedTextsLoaded || Time.Now - m_startTime < WaitSec);

        application.Active = true;
        m_static!.PutUnder(AppTagManager.Instance!.Object);
        AppUIManager.Instance!.Fatal = m_fatal;
        m_fatal.PutUnder(AppUIManager.GetPanel(App.UI.Back).Object, NewPlace.OfParent);
    }
}
