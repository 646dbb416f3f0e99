namespace Quorel.Ui.Chrome;

/// <summary>A screen that is one page, which comes in when the old screen has gone.</summary>
/// <param name="sceneryName">The name of the scenery behind the page; empty for the drapes.</param>
/// <param name="topScreen">The screen to which the lit button of the footer leads.</param>
public abstract class PageScene<TScene, TPage>(string path, string sceneryName,
    ScreenType topScreen, Tag tag, params Texts[] texts) : AppScene<TScene>(tag, texts)
    where TScene : PageScene<TScene, TPage> where TPage : ScreenPage
{
    protected TPage Page { get; private set; } = null!;

    public override IEnumerator Init()
    {
        Page = ScreenPage.Open<TPage>(path, sceneryName, SceneTag, topScreen);
        Fill();
        yield break;
    }

    /// <summary>Fills the page, which exists but isn't visible yet.</summary>
    protected abstract void Fill();

    public override void UpdateStart() => Page.In();
}
