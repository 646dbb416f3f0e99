namespace Quorel.Features.Menu;

/// <summary>What the page of the titles asks and tells.</summary>
public static class MenuTitleListDialogManager
{
    static Tag Tag => AppSceneMenuTitleList.TagName;

    /// <summary>All about a title, and what can be done with it.</summary>
    public static void Confirm(MenuTitleListData title)
    {
        var content = UIDialogManager.Content<MenuTitleListConfirmMain>(MenuTitleListConfirmMain.Path, Tag);
        content.Init(title);
        UIDialogManager.Tell(UIDialog.Icon.None, Tl_Heading02.Text(), content);
    }

    /// <summary>It is worn now.</summary>
    public static void Set(MenuTitleListData title) =>
        UIDialogManager.Tell(UIDialog.Icon.None, Tl_Dialog_Title02.Text(),
            Tl_Dialog_Text01.Text(title.Name), Tag, ui: App.UI.Fore);

    /// <summary>Songs are at the jukebox now, all else among the presents.</summary>
    /// <param name="confirm">Closes, too, when the player goes there.</param>
    public static void Reward(ItemEventInfoObject reward, UIDialog confirm)
    {
        bool song = reward.type == (int)Sys.ItemType.Music;
        string text = song
            ? Tl_Dialog_Text03.Text(SysString.GetRewardItem(reward.type, reward.option_id,
                SysString.CardNameType.Default, SysString.TitleNameType.TwoLine))
            : Tl_Dialog_Text02.Text(SysString.GetReward(reward.type, reward.num, reward.option_id));
        UIDialogManager.Offer(UIDialog.Icon.Reward, Tl_Dialog_Title03.Text(), text, new(SysString.Close),
            new(song ? ToJukebox.Text() : Common.ToPresent.Text(),
                () => confirm.Out(_ => MenuTitleListMain.Instance.Leave(song
                    ? ScreenType.Menu_Jukebox
                    : ScreenType.Mypage_Pressent_List))), Tag, App.UI.Fore);
    }
}
