using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Cards;

/// <summary>
/// How a list of cards is sorted, on one page, and what of it is shown, on the other. Each visit starts from what it is
/// given.
/// </summary>
public sealed class UIDialogCardSort : UIDialog
{
    UIDialogCardSortFilterMain m_main = null!;

    public void Additional()
    {
        m_main = ui!.Get<UIDialogCardSortFilterMain>()!;
        m_main.Setup(TagName);
    }

    /// <param name="greyedOut">Keys that can't be chosen here.</param>
    public void In(SortType selected, IReadOnlyList<SortType>? greyedOut, FilterDataBase filter,
        ObjectDelegate? finishDel = null)
    {
        In(finishDel);
        m_main.Reset(selected, greyedOut ?? [], filter);
    }

    public SortType GetSortType() => m_main.SortType;
    public FilterData GetFilterData() => m_main.GetFilterData();
}
