namespace Quorel.Features.Menu;

/// <summary>The dialogs of the page of the titles.</summary>
public static class MenuTitleListDialogManager
{
    static Tag Tag => AppSceneMenuTitleList.TagName;

    /// <summary>Opens the dialog about a title, and with it what can be done with the title.</summary>
    public static void Confirm(MenuTitleListData title)
    {
        var content = UIDialogManager.CreateContent<MenuTitleListConfirmMain>(MenuTitleListConfirmMain.Path, Tag);
        content.Init(title);
        UIDialogManager.Tell(UIDialog.Icon.None, Tl_Heading02.Text(), content);
    }

    /// <summary>Tells that the title is worn now.</summary>
    public static void Set(MenuTitleListData title) =>
        UIDialogManager.Tell(UIDialog.Icon.None, Tl_Dialog_Title02.Text(),
            Tl_Dialog_Text01.Text(title.Name), Tag, ui: App.UI.Fore);

    /// <summary>
    /// Tells what the player has received for a title: songs are in the jukebox now, anything else is among the
    /// presents.
    /// </summary>
    /// <param name="titleDialog">The dialog behind, which also closes when the player goes to the jukebox or the
    /// presents.</param>
    public static void Reward(ItemEventInfoObject reward, UIDialog titleDialog)
    {
        bool isSong = reward.type == (int)Sys.ItemType.Music;
        string text = isSong
            ? Tl_Dialog_Text03.Text(SysString.GetRewardItem(reward.type, reward.option_id,
                SysString.CardNameType.Default, SysString.TitleNameType.TwoLine))
            : Tl_Dialog_Text02.Text(SysString.GetReward(reward.type, reward.num, reward.option_id));
        UIDialogManager.OfferChoice(UIDialog.Icon.Reward, Tl_Dialog_Title03.Text(), text, new(SysString.Close),
            new(isSong ? ToJukebox.Text() : Common.ToPresent.Text(),
                () => titleDialog.Out(_ => MenuTitleListMain.Instance.Leave(isSong
                    ? ScreenType.Menu_Jukebox
                    : ScreenType.Mypage_Pressent_List))), Tag, App.UI.Fore);
    }
}
