namespace Quorel.Core;

/// <summary>
/// A screen, of which one of each class lives at a time. Its texts are there before <see cref="Init"/>; they go at its
/// end with all that bears its tag.
/// </summary>
public abstract class AppScene<T>(Tag tag, params FixedStringAppCategory.ID[] texts)
    : SingletonComponent<T>, IAppScene where T : AppScene<T>
{
    /// <summary>Under which everything of the screen is loaded.</summary>
    protected Tag SceneTag => tag;

    public virtual void FromNext(ScreenType screen, Dictionary<string, object?>? args) { }
    public virtual void FromJump(ScreenType screen) { }
    public virtual void FromBack(int enumId) { }
    public abstract IEnumerator DownloadResource();
    public abstract IEnumerator Init();
    public virtual void UpdateStart() { }
    public virtual void OweChanges() { }

    public virtual void UnloadResource()
    {
        AppTagManager.ReleaseTags(tag);
        SysString.UnloadCategory(texts);
    }

    IEnumerator IAppScene.Init()
    {
        // Rewards are told on any screen.
        Texts[] all = [.. SysString.RewardTexts, .. texts];
        for (var loading = SysString.LoadCategory(all); loading.MoveNext();) yield return null;
        for (var own = Init(); own.MoveNext();) yield return null;
    }
}
