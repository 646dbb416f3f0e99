using Group = Quorel.Features.Present.PresentString.RewardGroup;
using ItemData = Quorel.Features.Present.PresentData.ItemData;

namespace Quorel.Features.Present;

/// <summary>
/// A filter for a list of presents: whether they expire, and of which kind they are. It lasts as long as the page.
/// </summary>
public abstract class PresentMainFilterBase
{
    public enum Term { All, Limit, Infinite }

    public enum Kind { All, Diamond, Card, FriendPoint, Coin, Item, Other }

    protected Term m_term;
    protected Kind m_kind;

    public bool IsTypeAll => (m_term, m_kind) == default;

    /// <summary>What was chosen, as text for the button that opens the dialog.</summary>
    public virtual string Name => GetString(m_kind);

    public List<ItemData> Execute(IEnumerable<ItemData> presents) =>
        [.. presents.Where(HasChosenDeadline).Where(HasChosenKind)];

    bool HasChosenDeadline(ItemData present) => m_term switch
    {
        Term.Limit => present.remainDate != null,
        Term.Infinite => present.remainDate == null,
        _ => true,
    };

    bool HasChosenKind(ItemData present) => m_kind == Kind.All || m_kind == KindOf(present.itemType);

    /// <param name="onChanged">Called when the player has confirmed a choice.</param>
    public abstract void InDialog(Action onChanged);

    protected static void OpenDialog(Component rows, Action onConfirm) =>
        UIDialogManager.Open(UIDialog.Icon.None, Pr_Dialog_Title07.Text(), rows, UIDialog.Button.L_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, onConfirm)]);

    protected static void InitKindRow(UIDialogSortBtnItem row, Kind kind) =>
        row.Init(Pr_Filter_Type.Text(), (int)kind, [.. Enum.GetValues<Kind>().Select(GetString)]);

    protected static string GetString(Term term) =>
        (term switch
        {
            Term.Limit => Limit_On.Text(),
            Term.Infinite => Limit_Off.Text(),
            _ => SysString.All
        }) ?? "";

    static string GetString(Kind kind) => SysString.GetCommon(kind switch
    {
        Kind.Diamond => Common.Diamond,
        Kind.Card => Common.Card,
        Kind.FriendPoint => Common.FriendPt,
        Kind.Coin => Common.Coin,
        Kind.Item => Common.Item,
        Kind.Other => Common.Other,
        _ => Common.All,
    }) ?? "";

    static Kind KindOf(int itemType) => PresentString.GetRewardGroup(itemType) switch
    {
        Group.Diamond => Kind.Diamond,
        Group.Card => Kind.Card,
        Group.FriendPoint => Kind.FriendPoint,
        Group.Coin => Kind.Coin,
        Group.VotePoint => Kind.Other,
        _ => Kind.Item,
    };
}

/// <summary>The filter for the presents that wait.</summary>
public sealed class PresentMainFilterBox : PresentMainFilterBase
{
    public override string Name => $"{GetString(m_term)}/{base.Name}";

    public override void InDialog(Action onChanged)
    {
        var rows = UIDialogManager.CreateContent<UIDialogPresentListFilterBtnItem>(
            UIDialogPresentListFilterBtnItem.Path, AppScenePresent.TagName);
        rows.gridFilter1.Init(ItemDeadline.Text(), (int)m_term, [.. Enum.GetValues<Term>().Select(GetString)]);
        InitKindRow(rows.gridFilter2, m_kind);
        OpenDialog(rows, () =>
        {
            m_term = (Term)rows.gridFilter1.LitIndex;
            m_kind = (Kind)rows.gridFilter2.LitIndex;
            onChanged();
        });
    }
}

/// <summary>The filter for received presents, which can't expire any more.</summary>
public sealed class PresentMainFilterHistory : PresentMainFilterBase
{
    public override void InDialog(Action onChanged)
    {
        var rows = UIDialogManager.CreateContent<UIDialogPresentHistoryFilterBtnItem>(
            UIDialogPresentHistoryFilterBtnItem.Path, AppScenePresent.TagName);
        InitKindRow(rows.gridFilter, m_kind);
        OpenDialog(rows, () =>
        {
            m_kind = (Kind)rows.gridFilter.LitIndex;
            onChanged();
        });
    }
}

/// <summary>
/// The content of the filter dialog for presents that wait: a row for the time and one for the kinds.
/// </summary>
public sealed class UIDialogPresentListFilterBtnItem : Component
{
    public const string Path = "Prefab/UI/Present/DialogContL_PresentFilter";

    [Authored] public UIDialogSortBtnItem gridFilter1 = null!, gridFilter2 = null!;
}

/// <summary>The content of the filter dialog for received presents: a row for the kinds.</summary>
public sealed class UIDialogPresentHistoryFilterBtnItem : Component
{
    public const string Path = "Prefab/UI/Present/DialogContM_PresentFilter";

    [Authored] public UIDialogSortBtnItem gridFilter = null!;
}
