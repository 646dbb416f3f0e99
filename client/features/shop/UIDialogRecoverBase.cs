using Comm.Core.Api.GenericObjects.User;
using Quorel.Text;
using Quorel.Ui.List;

namespace Quorel.Features.Shop;

/// <summary>Lists what the player may use up to refill something, jewels last.</summary>
public abstract class UIDialogRecoverBase : UIDialog
{
    public const string PathItem = "Prefab/UI/Dialog/DialogContL_Item_RecoverLp", PathGauge = "Prefab/UI/Dialog/DialogContL_RecoverGauge";

    Action? m_finishDel;
    UIDialogScrollView m_scrollView = null!;
    UIDialogRecoverManager m_manager = null!;
    List<UItemObject> m_items = [];

    protected abstract Sys.ItemEffectType m_type { get; }
    protected abstract List<UItemObject> ItemsNow { get; }

    /// <summary>What the row behind the items costs; 0 when there is none.</summary>
    protected virtual int Jewels => 0;

    public virtual void Additional(Action? finishDel, string tagName)
    {
        m_finishDel = finishDel;
        m_manager = UIDialogRecoverManager.Of(tagName);
        m_scrollView = ui!.First<UIDialogScrollView>()!;
        m_scrollView.SetBlankText(SysString.GetDialog(FixedStringAppStringDialog.ID.Di_BlankText_Item) ?? "");
        m_scrollView.EnableBlankText(false);
        m_scrollView.scrollViewCamera!.OnStart(PathItem, 0, tagName, setItem, null);
    }

    public override void In(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        m_manager.BaseDialog = this;
        m_items = ItemsNow;
        int rows = m_items.Count + (Jewels > 0 ? 1 : 0);
        m_scrollView.EnableBlankText(rows == 0);
        base.In(finishDel, updateDel);
        m_scrollView.scrollViewCamera!.OnFilter(rows, true);
    }

    public override void Out(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        m_manager.BaseDialog = null;
        base.Out(thing =>
        {
            m_finishDel?.Invoke();
            finishDel?.Invoke(thing);
        }, updateDel);
    }

    void setItem(int index, SceneObject row)
    {
        var item = row.Get<UIDialogRecoverItem>()!;
        if (index < m_items.Count) item.Init(m_items[index], m_manager);
        else item.InitDiamond(Jewels, m_type, m_manager);
    }
}
