namespace Quorel.Features.Menu;

/// <summary>
/// The content of the dialog about a title. First the player receives the title's reward, then the title can be worn
/// in one of two places.
/// </summary>
public sealed class MenuTitleListConfirmMain : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContM_ConfirmTitle";

    [Authored] Picture m_plate = null!;
    [Authored] Label m_name = null!, m_reward = null!, m_howTo = null!;
    [Authored] CommonButton m_get = null!, m_wear1 = null!, m_wear2 = null!;

    MenuTitleListData m_title = null!;

    public void Init(MenuTitleListData title)
    {
        m_title = title;
        m_plate.Texture = AppResourceManager.Load<Texture>(m_title.Picture, AppSceneMenuTitleList.TagName);
        m_name.Text = m_title.IsOwned ? "" : m_title.Name;
        m_reward.Text = m_title.RewardLine;
        m_howTo.Text = m_title.HowToEarn;
        m_get.SetDelegate(_ => SysRequestTitle.Reward(m_title.Id,
            SysRequest.OnSuccess(Calls.TitleReward, OnRewardReceived)));
        // A title that is worn at the other place already changes places with the one that is worn here.
        m_wear1.SetDelegate(_ => Wear(firstTitleId: m_title.Id,
            secondTitleId: m_title.IsWornInSecondPlace ? SysUser.Instance.title_id : SysUser.Instance.title_id2));
        m_wear2.SetDelegate(_ => Wear(
            firstTitleId: m_title.IsWornInFirstPlace ? SysUser.Instance.title_id2!.Value : SysUser.Instance.title_id,
            secondTitleId: m_title.Id));
        BtnChange();
    }

    void BtnChange()
    {
        m_get.Object.Active = m_title.IsOwned && !m_title.IsReceived;
        m_wear1.Object.Active = m_wear2.Object.Active = m_title.IsReceived;
        m_wear1.Enable(!m_title.IsWornInFirstPlace); // puts the title in the first place
        // The title in the first place can only move to the second one when another title takes the first.
        bool canMoveToSecond = !m_title.IsWornInFirstPlace || SysUser.Instance.title_id2 != null;
        m_wear2.Enable(!m_title.IsWornInSecondPlace && canMoveToSecond); // puts the title in the second place
    }

    void Wear(int firstTitleId, int? secondTitleId) =>
        SysRequestTitle.Equipment(firstTitleId, secondTitleId, SysRequest.OnSuccess(() => UIDialog.Of(this).Out(_ =>
        {
            MenuTitleListMain.Instance.Refresh();
            MenuTitleListDialogManager.Set(m_title);
        })));

    void OnRewardReceived(Api.Title.Reward.Response.Main answer)
    {
        MenuTitleListMain.Instance.Refresh();
        BtnChange();
        if (answer.title_achievement?.item_event_info is [{ } reward, ..])
            MenuTitleListDialogManager.Reward(reward, UIDialog.Of(this));
    }
}
