using Words = Quorel.Text.FixedStringAppStringTitleList.ID;

namespace Quorel.Features.Menu;

/// <summary>Tells about a title. First its reward is received, then it can be worn in one of two places.</summary>
public sealed class MenuTitleListConfirmMain : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContM_ConfirmTitle";

    [Authored] Picture m_plate = null!;
    [Authored] Label m_name = null!, m_reward = null!, m_howTo = null!;
    [Authored] CommonButton m_get = null!, m_wear1 = null!, m_wear2 = null!;

    MenuTitleListData m_title = null!;
    UIDialog m_dialog = null!;

    public static void Open(MenuTitleListData title)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.None, Text(Words.Tl_Heading02), Path, UIDialog.Button.S_Mi, SysString.Close,
            _ => dialog.Out(), App.UI.Front, AppSceneMenuTitleList.TagName);
        var content = dialog.ui!.First<MenuTitleListConfirmMain>()!;
        (content.m_title, content.m_dialog) = (title, dialog);
        content.Show();
        dialog.InOnce();
    }

    void Show()
    {
        m_plate.Texture = AppResourceManager.Load<Texture>(m_title.Picture, AppSceneMenuTitleList.TagName);
        m_name.Text = m_title.IsOwned ? "" : m_title.Name;
        (m_reward.Text, m_howTo.Text) = (m_title.RewardLine, m_title.HowTo);
        m_get.Object.Active = m_title.IsOwned && !m_title.IsReceived;
        m_wear1.Object.Active = m_wear2.Object.Active = m_title.IsReceived;
        Set(m_wear1, !m_title.IsFirst);
        // The first title can only go to the second place when another one takes its own.
        Set(m_wear2, !m_title.IsSecond && (!m_title.IsFirst || SysUser.Instance.title_id2 != null));
        m_get.SetDelegate(_ => SysRequestTitle.Reward(m_title.Id, SysRequest.Then(Received)));
        m_wear1.SetDelegate(_ => Wear(m_title.Id, m_title.IsSecond ? SysUser.Instance.title_id : SysUser.Instance.title_id2));
        m_wear2.SetDelegate(_ => Wear(m_title.IsFirst ? SysUser.Instance.title_id2!.Value : SysUser.Instance.title_id, m_title.Id));

        static void Set(CommonButton button, bool awake)
        {
            if (awake) button.Enable();
            else button.Disable();
        }
    }

    void Wear(int first, int? second) => SysRequestTitle.Equipment(first, second, SysRequest.Then(() => m_dialog.Out(_ =>
    {
        MenuTitleListMain.Instance.Refresh();
        UIDialog told = null!;
        told = UIDialogManager.CreateSimple_Close(UIDialog.Icon.None, Text(Words.Tl_Dialog_Title02),
            string.Format(Text(Words.Tl_Dialog_Text01), m_title.Name), _ => told.Out(), App.UI.Fore, AppSceneMenuTitleList.TagName);
        told.InOnce();
    })));

    void Received()
    {
        MenuTitleListMain.Instance.Refresh();
        Show();
        if (ApiCommManager.Instance!.DataStoreReader.TitleReward?.body?.title_achievement?.item_event_info is not [{ } reward, ..]) return;
        bool song = reward.type == (int)Sys.ItemType.Music;
        string text = song ? string.Format(Text(Words.Tl_Dialog_Text03),
            SysString.GetRewardItem(reward.type, reward.option_id, SysString.CardNameType.Default, SysString.TitleNameType.TwoLine))
            : string.Format(Text(Words.Tl_Dialog_Text02), SysString.GetReward(reward.type, reward.num, reward.option_id));
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Mi_Po(UIDialog.Icon.Reward, Text(Words.Tl_Dialog_Title03), text, SysString.Close, _ => dialog.Out(),
            song ? Text(Words.ToJukebox) : SysString.GetCommon(FixedStringAppStringCmn.ID.ToPresent), _ => dialog.Out(_ => m_dialog.Out(_ =>
                MenuTitleListMain.Instance.Leave(song ? ScreenType.Menu_Jukebox : ScreenType.Mypage_Pressent_List))), App.UI.Fore,
                    AppSceneMenuTitleList.TagName);
        dialog.InOnce();
    }

    static string Text(Words id) => SysString.GetTitleList(id) ?? "";
}
