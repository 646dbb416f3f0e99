namespace Quorel.Ui.Chrome;

/// <summary>
/// A page whose panels slide in together. The frame's buttons let them slide out before the screen changes.
/// </summary>
public class ScreenPage : Component
{
    static ScreenPage? s_openPage;

    protected Tag TagName { get; private set; }

    /// <summary>Called before the page leaves, with the action that lets it leave.</summary>
    public Action<Action>? BeforeLeave { get; set; }

    /// <summary>Creates the page, which stays invisible until <see cref="In"/>.</summary>
    /// <param name="sceneryName">The name of the scenery behind the page; empty for the drapes.</param>
    /// <param name="topScreen">The screen to which the lit button of the footer leads; null on that screen
    /// itself.</param>
    public static T Open<T>(string path, string sceneryName, Tag tagName, ScreenType? topScreen) where T : ScreenPage
    {
        if (sceneryName != "") Scenery.ShowBehindScreen(sceneryName, tagName);
        var page = AppUIManager.CreateInstance<T>(path, App.UI.Main, tagName);
        page.TagName = tagName;
        s_openPage = page;
        if (StaticMenu.Instance is not { } staticMenu) return page;
        staticMenu.AddBack();
        staticMenu.SetBeginDelegate(() => page.Leave(staticMenu.Finish));
        staticMenu.SetPageTop(topScreen is { } screen ? () => page.Leave(screen) : null);
        return page;
    }

    /// <summary>The open page, for the rows and dialogs that belong to it.</summary>
    protected static T GetOpenPage<T>() where T : ScreenPage => (T)s_openPage!;

    /// <param name="onEntered">Called when all panels are in place.</param>
    public void In(Action? onEntered = null)
    {
        PlayPanels(static (panel, onDone) => panel.In(onDone, thenAllowsTouches: true), () =>
        {
            OnEntered();
            onEntered?.Invoke();
        });
    }

    public void Leave(ScreenType screen, params (string Key, object? Value)[] args) =>
        Leave(() => AppSceneManager.Next(screen, args));

    public void Leave(Action onGone)
    {
        if (BeforeLeave == null) SlideOut();
        else BeforeLeave(SlideOut);

        void SlideOut()
        {
            PageCover.CoverPage();
            OnLeaving();
            PlayPanels(static (panel, onDone) => panel.Out(onDone, thenAllowsTouches: false), onGone);
        }
    }

    protected virtual void OnEntered() { }
    protected virtual void OnLeaving() { }

    protected override void Gone()
    {
        if (s_openPage == this) s_openPage = null;
    }

    void PlayPanels(Action<CommonAnimatorObject, Action?> play, Action? onFinished)
    {
        var panels = Object.FindAll<CommonAnimatorObject>(includesInactive: false);
        if (panels.Count == 0) onFinished?.Invoke();
        for (int i = 0; i < panels.Count; i++) play(panels[i], i == panels.Count - 1 ? onFinished : null);
    }
}
