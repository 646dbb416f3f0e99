namespace Quorel.Ui.Chrome;

/// <summary>
/// A page whose panels slide in together. The frame's buttons let them slide out before the screen changes.
/// </summary>
public class ScreenPage : Component
{
    static ScreenPage? s_open;

    protected Tag TagName { get; private set; }

    /// <summary>Called before the page leaves, with the action that lets it leave.</summary>
    public Action<Action>? Before { get; set; }

    /// <summary>Creates the page, which stays invisible until <see cref="In"/>.</summary>
    /// <param name="place">The name of the scenery behind the page; empty for the drapes.</param>
    /// <param name="top">The screen to which the lit button of the footer leads; null on that screen itself.</param>
    public static T Open<T>(string path, string place, Tag tagName, ScreenType? top) where T : ScreenPage
    {
        if (place != "") Scenery.Put(place, tagName);
        var page = AppUIManager.CreateInstance<T>(path, App.UI.Main, tagName);
        (s_open, page.TagName) = (page, tagName);
        if (StaticMenu.Instance is not { } frame) return page;
        frame.AddBack(0);
        frame.SetBeginDelegate(() => page.Leave(frame.Finish));
        frame.SetPageTop(top is { } screen ? () => page.Leave(screen) : null);
        return page;
    }

    /// <summary>The open page, for the rows and dialogs that belong to it.</summary>
    protected static T Opened<T>() where T : ScreenPage => (T)s_open!;

    /// <param name="then">Called when all panels are in place.</param>
    public void In(Action? then = null) => Move(static (panel, done) => panel.In(done, true), () =>
    {
        Came();
        then?.Invoke();
    });

    public void Leave(ScreenType screen, params (string Key, object? Value)[] args) =>
        Leave(() => AppSceneManager.Next(screen, args));

    public void Leave(Action then)
    {
        if (Before == null) Go();
        else Before(Go);

        void Go()
        {
            PageCover.Keep();
            Leaves();
            Move(static (panel, done) => panel.Out(done, false), then);
        }
    }

    protected virtual void Came() { }
    protected virtual void Leaves() { }

    protected override void Gone()
    {
        if (s_open == this) s_open = null;
    }

    void Move(Action<CommonAnimatorObject, Action?> play, Action? then)
    {
        var panels = Object.All<CommonAnimatorObject>(alsoOff: false);
        for (int i = 0; i < panels.Count; i++) play(panels[i], i == panels.Count - 1 ? then : null);
    }
}
