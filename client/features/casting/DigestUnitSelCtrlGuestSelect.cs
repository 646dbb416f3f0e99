/*
 * Builds a scrolling list from the scene's guests once in OnAwake, gives each row the caller's
 * click handler, and hands OnFilter to the update button's request as the callback that redraws
 * the rows.
 */
using Quorel.Features.Outing;

namespace Quorel.Features.Casting;

/// <summary>A list of everybody who could be the guest, and a button that asks for others.</summary>
public sealed class DigestUnitSelCtrlGuestSelect : CommonAnimatorObject
{
    [Authored] DigestUnitSelCtrlUpdateBtn m_btnUpdate = null!;
    [Authored] UIScrollViewCamera m_scrollViewCamera = null!;
    [Authored] Label m_hint = null!, m_blank = null!;

    static AppSceneDigest Screen => AppSceneDigest.Instance!;

    public void OnAwake(Action<GuestInfo> onClickItem)
    {
        var sceneData = Screen.data;
        m_hint.Text = sceneData.BasicInfo.IsEventOuting
            ? OutingMapUtil.NameInProgram(sceneData.BasicInfo.programId, sceneData.Digest.spot_id)
            : Dg_GuestHint.Text();
        m_btnUpdate.OnAwake(() => Screen.ReRequestSupport(OnFilter));
        // Each row looks the guest list up through Screen when it is drawn, because SetGuestList
        // puts a new list in place of the old one; a list captured here would go on showing the
        // former guests.
        m_scrollViewCamera.OnStart(AppSceneDigest.GuestPath, Screen.Guests.GuestInfoList.Count, AppSceneDigest.TagName,
            (index, row) => row.Get<UIDialogGuestItem>()!.Init(Screen.Guests.GuestInfoList[index], onClickItem),
            static (_, row) => row.Get<UIDialogGuestItem>()!.AbortLoading());
        m_blank.Object.Active = Screen.Guests.GuestInfoList.Count == 0;
    }

    /// <summary>Redraws the list without scrolling it.</summary>
    public void OnFilter()
    {
        m_scrollViewCamera.OnFilter(Screen.Guests.GuestInfoList.Count, returnsToTop: false);
        m_blank.Object.Active = Screen.Guests.GuestInfoList.Count == 0;
    }
}
