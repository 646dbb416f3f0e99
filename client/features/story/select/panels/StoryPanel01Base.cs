namespace Quorel.Features.Story.Select.Panels;

/// <summary>A page of the list of stories. One at a time is on the screen.</summary>
public abstract class StoryPanel01Base : Component
{
    protected const string filterSpriteName1 = "St_BtnDisp_1", filterSpriteName0 = "St_BtnDisp_0",
        sortSpriteNameDw = "SortBtn_Dw", sortSpriteNameUp = "SortBtn_Up";

    [Authored, Plays("In", "Out", "On", "Off")] protected Animator m_animator = null!;
    [Authored] protected UIScrollViewCamera m_scrollViewCamera = null!;

    /// <summary>The parent of the rows.</summary>
    public SceneObject LinkItem => m_scrollViewCamera.LinkItem;
    public UIScrollViewCamera ScrollViewCamera => m_scrollViewCamera;
    protected static AppSceneStory Screen => AppSceneStory.Instance!;

    /// <summary>Puts the rows onto the layer that the list's camera draws.</summary>
    public void SetLayerChildren() =>
        LinkItem.SetLayerChildren(AppUIManager.GetLayer(App.UI.MainScrollView), includeInactive: true);

    protected static string GetFilterSpriteName(bool showsOnlyNew) =>
        showsOnlyNew ? filterSpriteName1 : filterSpriteName0;
    protected static string GetSortSpriteName(bool isNewestFirst) =>
        isNewestFirst ? sortSpriteNameDw : sortSpriteNameUp;

    public virtual void SetActive(bool enable) => Object.Active = enable;

    public virtual void Play(string animeName, ObjectDelegate? finishDel, ObjectDelegate? updateDel = null)
    {
        Object.Active = true;
        var animator = AnimatorHelper.Get(m_animator);
        animator.Stop();
        animator.Play(animeName, finishDel, updateDel);
    }

    public virtual void Reposition() => m_scrollViewCamera.Reposition();

    /// <summary>Shows the list from its start.</summary>
    public virtual void Refresh() => m_scrollViewCamera.Refresh(resetPos: true);

    /// <summary>The row with which the list begins when the player comes back from a troupe's actor, from 1.</summary>
    public virtual int FirstItemFor(int troupe) => troupe;

    /// <param name="firstItemNumber">The row that stands first, from 1.</param>
    public virtual void Refresh(int firstItemNumber) => m_scrollViewCamera.Refresh(firstItemNumber);

    /// <summary>Creates a row, which stays as long as the page.</summary>
    protected T Create<T>(string template, string name) where T : Component
    {
        var row = AppUIManager.CreateInstance(AppSceneStory.Folder + template, LinkItem, AppSceneStory.TagName);
        row.Name = name;
        return row.FindFirst<T>()!;
    }
}
