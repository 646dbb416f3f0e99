using ItemData = Quorel.Features.Present.PresentData.ItemData;

namespace Quorel.Features.Present;

/// <summary>
/// The lists of waiting and of received presents, of which one is shown. While the page is open, a list keeps its
/// filter, its order and its position.
/// </summary>
public sealed class PresentMainList : Component
{
    [Authored] PresentScrollView m_box = null!, m_history = null!;
    [Authored] Label m_blank = null!;

    PresentScrollView m_list = null!;

    public PresentMainFilterBase Filter => m_list.Filter;
    public PresentMainSort Sort => m_list.Sort;

    /// <summary>The presents that are listed now, in their order.</summary>
    public IReadOnlyList<ItemData> Items => m_list.Items;

    public void SetUp()
    {
        m_box.Filter = new PresentMainFilterBox();
        m_box.RowPath = PresentItemMain.Path;
        m_history.Filter = new PresentMainFilterHistory();
        m_history.RowPath = PresentItemMain.PathReceived;
    }

    /// <param name="fromTop">Whether the list goes back to its top.</param>
    public void UpdateBox(List<ItemData> presents, bool fromTop) => Show(m_box, presents, fromTop);
    public void UpdateHistory(List<ItemData> presents, bool fromTop) => Show(m_history, presents, fromTop);

    void Show(PresentScrollView list, List<ItemData> presents, bool fromTop)
    {
        m_list = list;
        m_box.Object.Active = list == m_box;
        m_history.Object.Active = list == m_history;
        list.Show(presents, fromTop);
        bool showsHistory = list == m_history;
        bool isUnfiltered = Filter.IsTypeAll || presents.Count == 0;
        var emptyText = showsHistory ? Pr_BlankText02 : Pr_BlankText01;
        var filteredText = showsHistory ? Pr_BlankText04 : Pr_BlankText03;
        m_blank.Text = Items.Count > 0 ? "" : (isUnfiltered ? emptyText : filteredText).Text();
    }
}

/// <summary>Presents that pass the list's filter, in its order.</summary>
public sealed class PresentScrollView : CommonCamScrollView
{
    public PresentMainFilterBase Filter { get; set; } = null!;
    public string RowPath { get; set; } = "";
    public PresentMainSort Sort { get; } = new();
    public List<ItemData> Items { get; private set; } = [];

    public void Show(List<ItemData> presents, bool fromTop)
    {
        Items = Sort.GetSort(Filter.Execute(presents));
        ShowIndices(RowPath, Items.Count, AppScenePresent.TagName, fromTop);
    }

    protected override void insideCallBack(int index, SceneObject item) =>
        item.Get<PresentItemMain>()!.Change(Items[index]);
}

/// <summary>Sorts presents: the latest first, or the other way round.</summary>
public sealed class PresentMainSort
{
    public enum SortType { Ascending, Descending }

    public SortType Type { get; set; } = SortType.Descending;

    public List<ItemData> GetSort(List<ItemData> presents)
    {
        if (Type == SortType.Ascending) presents.Reverse();
        return presents;
    }
}
