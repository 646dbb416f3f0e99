namespace Quorel.Ui.List;

/// <summary>
/// A list of numbers that its caller keeps, such as card ids. Each item gets its number when it comes into view.
/// </summary>
public class CommonCamScrollView : AutoHierarchy
{
    [Authored] protected UIScrollViewCamera m_camera = null!;
    [Authored] protected CommonLabelObject? m_blankText;

    /// <summary>The caller's own list. A change there shows the next time that items are filled.</summary>
    protected IReadOnlyList<int> m_REFList = [];
    IReadOnlyList<int> ItemNumbers => m_REFList;
    bool m_started;

    public bool IsBlank => m_blankText is { Object.ActiveInScene: true };

    protected override void Reset()
    {
        base.Reset();
        m_camera = Object.FindFirst<UIScrollViewCamera>()!;
        m_blankText = Object.FindFirst<CommonLabelObject>();
    }

    /// <summary>Fills the list with an item for each number, from its top.</summary>
    public void Fill(string itemPath, IReadOnlyList<int> numbers, Tag tagName) => OnStart(itemPath, numbers, tagName);

    public virtual void OnStart(string path, IReadOnlyList<int> list, Tag tagName)
    {
        m_REFList = list;
        if (m_started)
        {
            OnFilter(list.Count, returnsToTop: true);
            return;
        }
        m_started = true;
        m_camera.OnStart(path, list.Count, tagName, insideCallBack, outsideCallBack);
        ShowTextForEmptyList(list.Count == 0);
    }

    /// <summary>
    /// Shows a list whose items get their index instead of a number, for callers that keep more than numbers.
    /// </summary>
    /// <param name="returnsToTop">Whether the list goes back to its top; otherwise it stays where it is.</param>
    public void ShowIndices(string path, int count, Tag tagName, bool returnsToTop)
    {
        int[] indices = [.. Enumerable.Range(0, count)];
        if (returnsToTop || ItemNumbers.Count == 0) OnStart(path, indices, tagName);
        else OnChange(indices);
    }

    /// <param name="createNum">How many of the list's first numbers are shown; null for all.</param>
    public virtual void OnFilter(int? createNum, bool returnsToTop)
    {
        if (!m_started) return;
        int count = createNum ?? ItemNumbers.Count;
        m_camera.OnFilter(count, returnsToTop);
        ShowTextForEmptyList(count == 0);
    }

    /// <summary>Shows other numbers, while the list stays where it is.</summary>
    public void OnChange(IReadOnlyList<int> list)
    {
        bool hasSameCount = list.Count == ItemNumbers.Count;
        m_REFList = list;
        if (!hasSameCount) OnFilter(list.Count, returnsToTop: false);
        OnRefresh();
    }

    public void OnSetPos(int pageNum) => m_camera.OnSetPos(pageNum);
    [ForPatches] public void OnEnd() => m_camera.OnEnd();
    [ForPatches] public void EnabledDraggableCamera() => m_camera.EnabledDraggableCamera();
    public void DisabledDraggableCamera() => m_camera.DisabledDraggableCamera();

    public void OnRefresh()
    {
        if (m_started) m_camera.OnRefresh();
    }

    protected virtual void insideCallBack(int index, SceneObject item) =>
        item.Get<CommonCamScrollViewItem>()?.InsideCallBack(ItemNumbers[index]);

    // Called when an item leaves the window. The list may have become shorter since the item was filled.
    protected virtual void outsideCallBack(int index, SceneObject item)
    {
        if (index < ItemNumbers.Count) item.Get<CommonCamScrollViewItem>()?.OutsideCallBack(ItemNumbers[index]);
    }

    void ShowTextForEmptyList(bool isBlank)
    {
        if (m_blankText != null) m_blankText.Object.Active = isBlank;
    }
}
