using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Cards;

/// <summary>
/// The dialog that sorts a list of cards on one page, and filters it on the other. Each time it opens with the choices
/// that the caller gives.
/// </summary>
public sealed class UIDialogCardSort : UIDialog
{
    UIDialogCardSortFilterMain m_main = null!;

    public void Additional()
    {
        m_main = ui!.Get<UIDialogCardSortFilterMain>()!;
        m_main.Setup(TagName);
    }

    /// <param name="greyedOutTypes">The sort keys that can't be chosen.</param>
    public void In(SortType selectedType, IReadOnlyList<SortType>? greyedOutTypes,
        FilterDataBase filter, ObjectDelegate? finishDel = null)
    {
        In(finishDel);
        m_main.Reset(selectedType, greyedOutTypes ?? [], filter);
    }

    public SortType GetSortType() => m_main.SortType;
    public FilterData GetFilterData() => m_main.GetFilterData();
}
