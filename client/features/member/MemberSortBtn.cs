using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Member;

/// <summary>A page whose cards the player sorts by two buttons.</summary>
public abstract class MemberSortBtn : MemberCommonBase
{
    /// <summary>Says how the list is sorted, and opens the choice.</summary>
    public sealed class BtnSort : SortFilter
    {
        [Authored] CommonButton m_button = null!;

        protected override void Made() => m_button.SetDelegate(_ => MemberDialogManager.Instance!.CardSortDialogOpen(null, (sortType, filter) =>
        {
            Choose(OrderType, sortType, filter);
            Init();
        }, SortType, FilterData));

        /// <summary>Shows how the present page is sorted.</summary>
        public void Init() => m_button.SetLabel(SortFilterLabel(SortType, FilterData));
    }

    /// <summary>Turns the order round.</summary>
    public sealed class BtnOrder : SortFilter
    {
        const string AscSpriteName = "SortBtn_Up", DesSpriteName = "SortBtn_Dw";

        [Authored] CommonButton m_button = null!;

        protected override void Made() => m_button.SetDelegate(_ =>
        {
            Choose(OrderType == OrderType.Ascending ? OrderType.Descending : OrderType.Ascending, SortType, FilterData);
            Init();
        });

        /// <summary>Shows the order of the present page.</summary>
        public void Init() => m_button.SetSprite(OrderType == OrderType.Ascending ? AscSpriteName : DesSpriteName);
    }
}
