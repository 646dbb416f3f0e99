namespace Quorel.Features.Mission;

/// <summary>
/// The dialog that tells what an item is for. Cards, pearls and the like have no such text, so it doesn't open for
/// them.
/// </summary>
public sealed class UIDialogContM_ItemInfo : UIDialog
{
    DialogContM_ItemInfo? m_uiMain;

    public void In(ItemEventInfoObject info, ObjectDelegate? finishDel = null) =>
        In(info.type, info.option_id, finishDel);

    public void In(int type, int? option_id, ObjectDelegate? finishDel = null)
    {
        if (!DialogContM_ItemInfo.HasInfo(type) || option_id is not { } id) return;
        In(finishDel);
        SetTitleText(SysString.GetItemName(id));
        (m_uiMain ??= ui!.FindFirst<DialogContM_ItemInfo>()!).Setup(type, id, TagName);
    }
}

public sealed class DialogContM_ItemInfo : Component
{
    public static bool HasInfo(int type) =>
        (Sys.ItemType)type is Sys.ItemType.ConsumeItem or Sys.ItemType.TrainingItem or Sys.ItemType.OthersItem;

    public void Setup(int type, int? option_id, Tag tagName)
    {
        if (HasInfo(type) && option_id != null) Object.Get<UIDialogItemInfo>()!.Set(type, option_id, tagName);
        else App.Assert("[DialogContM_ItemInfo]設定しようとしているものがアイテムではありません.");
    }
}
