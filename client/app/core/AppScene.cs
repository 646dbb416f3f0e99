namespace Quorel.Core;

/// <summary>
/// The base of all screens, of which one of each class lives at a time. A screen's texts are loaded before
/// <see cref="Init"/>. When the screen ends, its texts go, and so does all that has its tag.
/// </summary>
public abstract class AppScene<T>(Tag tag, params FixedStringAppCategory.ID[] texts)
    : SingletonComponent<T>, IAppScene where T : AppScene<T>
{
    /// <summary>The tag under which everything of the screen is loaded.</summary>
    protected Tag SceneTag => tag;

    public virtual void FromNext(ScreenType screen, Dictionary<string, object?>? args) { }
    public virtual void FromJump(ScreenType screen) { }
    public virtual void FromBack(int shownId) { }
    public abstract IEnumerator DownloadResource();
    public abstract IEnumerator Init();
    public virtual void UpdateStart() { }
    public virtual void KeepUnsentChanges() { }

    public virtual void UnloadResource()
    {
        AppTagManager.ReleaseTags(tag);
        SysString.UnloadCategory(texts);
    }

    IEnumerator IAppScene.Init()
    {
        // Any screen may tell the player of a reward, so the texts for that are always loaded.
        Texts[] categories = [.. SysString.RewardTexts, .. texts];
        for (var loading = SysString.LoadCategory(categories); loading.MoveNext();) yield return null;
        for (var ownSteps = Init(); ownSteps.MoveNext();) yield return null;
    }
}
