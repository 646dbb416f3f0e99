/*
 * Fills one row of the encore list from an event id and connects its two buttons. The count comes
 * from FindCards, narrowed to SSR cards. A tap on the row goes to Choose on the open page, and the
 * other button opens the list of rewards.
 */
namespace Quorel.Features.Vote.Revival;

/// <summary>A row for an encore: its banner, and how many of its best cards the player has.</summary>
public sealed class RevivalEventSelectItem : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/RevivalEventSel/RevivalEventSel_Item";

    [Authored] CommonButton m_item = null!, m_btnReward = null!;
    [Authored] SceneObject m_disabled = null!;
    [Authored] Picture m_imgBnr = null!;
    [Authored] Label m_name = null!, m_labelGet = null!;
    [Authored] WidgetColorContainer m_getBase = null!;

    public override void InsideCallBack(int event_id)
    {
        // An id without an encore leaves the row's content and buttons as they were.
        if (SysMaster.GetEventRevivalObject(event_id) is not { } row) return;
        m_imgBnr.Texture = AppResourceManager.Load<Texture>(AppSceneRevivalEventSelect.GetBannerPath(event_id),
            AppSceneRevivalEventSelect.TagName);
        m_name.Text = RevivalEventSelectDialogManager.NameOf(event_id);
        // Without a selected encore the left side is null, which equals no id, so the mark is off.
        m_disabled.Active = SysUser.Instance.u_event_revival_select?.event_id == event_id;
        var cards = RevivalEventSelectDialogManager.RewardClass.FindCards(row).FindAll(static card => card.IsSSR);
        int gotCount = cards.Count(static card => card.getFlag);
        m_labelGet.Text = Re_SSR_Get.Text(gotCount, cards.Count);
        const int usualColour = 0, completeColour = 1;
        // The first test keeps an encore without SSR cards, 0 of 0, from looking complete.
        bool hasAll = gotCount > 0 && gotCount == cards.Count;
        m_getBase.ApplyColorIndex = hasAll ? completeColour : usualColour;
        // Both delegates capture the event of this call, so they must be set again whenever the
        // row gets another id.
        m_item.SetDelegate(_ => RevivalEventSelectMain.Instance.Choose(row));
        m_btnReward.SetDelegate(_ => RevivalEventSelectDialogManager.RewardListDialog(event_id));
    }
}
