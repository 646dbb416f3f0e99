namespace Quorel.Outside;

/// <summary>
/// Starts a scene in which stories are tried out: with texts and managers, but without server and screens.
/// </summary>
public sealed class SceneStoryBoot : Component
{
    /// <summary>Seconds that the application gets before the story begins.</summary>
    const float StartDelay = 1;

    /// <summary>The application, and what plays the story. Both start switched off.</summary>
    [Authored] public SceneObject m_app = null!, m_scene = null!;

    /// <summary>The application's screen manager. It is switched off, as it would open the download screen.</summary>
    [Authored] public AppSceneManager m_appSceneManager = null!;

    readonly Procedure m_proc = new();
    IEnumerator? m_enumerator;

    protected override void Made()
    {
        Object.Add<App>();
        Object.Add<AppResourceManager>();
        Object.Add<AppSaveDataManager>();
        Object.Add<AppScreenCollider>();
        Object.Add<AppUICollider>();
        Object.Add<FixedStringManager>();
        m_appSceneManager.Enabled = false;
        App.SetOrientation();
        m_enumerator = start();
        m_proc.Func = update;
    }

    protected override void Tick(float step) => m_proc.Update();

    void update()
    {
        if (m_enumerator is { } steps && !steps.MoveNext()) m_enumerator = null;
    }

    IEnumerator start()
    {
        AppSceneManager.CreateStaticString();
        while (!AppSceneManager.AreSharedTextsLoaded) yield return null;
        FixedStringManager.Instance!.LoadCategoryAsync(Texts.StoryMain);
        while (!FixedStringManager.Instance.IsLoaded(Texts.StoryMain)) yield return null;
        m_app.Active = true;
        AppSceneManager.CreateFadeAndTouchBlockers();
        for (float time = 0; time < StartDelay; time += AppTime.deltaTime) yield return null;
        m_scene.Active = true;
    }
}
