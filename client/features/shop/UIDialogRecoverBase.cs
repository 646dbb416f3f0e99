namespace Quorel.Features.Shop;

/// <summary>Lists the ways to refill something: things that the player has, and pearls.</summary>
public abstract class UIDialogRecoverBase : UIDialog
{
    public const string PathItem = "Prefab/UI/Dialog/DialogContL_Item_RecoverLp",
        PathGauge = "Prefab/UI/Dialog/DialogContL_RecoverGauge", PathRank = "Prefab/UI/Dialog/DialogContL_RankGauge";

    /// <param name="Item">The item that is used; null for pearls.</param>
    /// <param name="Count">How many are used at once.</param>
    public readonly record struct RefillOption(int? Item, int Count);

    Action? m_finishDel;
    UIDialogScrollView m_scrollView = null!;
    UIDialogRecoverManager m_manager = null!;
    List<RefillOption> m_options = [];

    protected abstract Sys.ItemEffectType m_type { get; }

    /// <summary>The ways to refill that the player has now.</summary>
    protected abstract List<RefillOption> Options { get; }

    /// <summary>Returns a way to refill for each of the items, with a single piece at a time.</summary>
    protected static IEnumerable<RefillOption> ItemOptions(List<UItemObject>? items) =>
        (items ?? []).Select(static item => new RefillOption(item.item_id, 1));

    public virtual void Additional(Action? finishDel, Tag tagName)
    {
        m_finishDel = finishDel;
        m_manager = UIDialogRecoverManager.GetOrCreate(tagName);
        m_scrollView = ui!.FindFirst<UIDialogScrollView>()!;
        m_scrollView.SetBlankText(Notice.Di_BlankText_Item.Text());
        m_scrollView.EnableBlankText(false);
        m_scrollView.scrollViewCamera!.OnStart(PathItem, itemNum: 0, tagName, setItem, outsideCallBack: null);
    }

    /// <summary>Shows a gauge above the list, with how much there is of what is being refilled.</summary>
    protected RecoverGauge ShowGauge(string gauge, Tag tagName)
    {
        m_scrollView.LeaveRoomAbove();
        return AppUIManager.CreateInstance<RecoverGauge>(gauge, ui!, tagName);
    }

    public override void In(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        m_manager.BaseDialog = this;
        base.In(finishDel, updateDel);
        RefreshOptions();
    }

    /// <summary>Updates the list of ways to refill.</summary>
    public void RefreshOptions()
    {
        m_options = Options;
        m_scrollView.EnableBlankText(m_options.Count == 0);
        m_scrollView.scrollViewCamera!.OnFilter(m_options.Count, returnsToTop: true);
    }

    public override void Out(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        m_manager.BaseDialog = null;
        base.Out(closedDialog =>
        {
            m_finishDel?.Invoke();
            finishDel?.Invoke(closedDialog);
        }, updateDel);
    }

    void setItem(int index, SceneObject row)
    {
        var (item, count) = m_options[index];
        if (item is { } id) row.Get<UIDialogRecoverItem>()!.Init(id, count, m_manager);
        else row.Get<UIDialogRecoverItem>()!.InitDiamond(count, m_type, m_manager);
    }
}
