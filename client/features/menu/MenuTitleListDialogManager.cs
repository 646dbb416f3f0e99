using Comm.Core.Api.GenericObjects.Others;
using Words = Quorel.Text.FixedStringAppStringTitleList.ID;

namespace Quorel.Features.Menu;

/// <summary>What the page of the titles asks and tells.</summary>
public static class MenuTitleListDialogManager
{
    const string Tag = AppSceneMenuTitleList.TagName;

    /// <summary>All about a title, and what can be done with it.</summary>
    public static void Confirm(MenuTitleListData title)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.None, Text(Words.Tl_Heading02), MenuTitleListConfirmMain.Path,
            UIDialog.Button.S_Mi, SysString.Close, _ => dialog.Out(), App.UI.Front, Tag);
        dialog.ui!.First<MenuTitleListConfirmMain>()!.Init(title, dialog);
        dialog.InOnce();
    }

    /// <summary>It is worn now.</summary>
    public static void Set(MenuTitleListData title)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.None, Text(Words.Tl_Dialog_Title02), string.Format(Text(Words.Tl_Dialog_Text01), title.Name),
            _ => dialog.Out(), App.UI.Fore, Tag);
        dialog.InOnce();
    }

    /// <summary>Songs are at the jukebox now, all else among the presents.</summary>
    /// <param name="confirm">Closes, too, when the player goes there.</param>
    public static void Reward(ItemEventInfoObject reward, UIDialog confirm)
    {
        bool song = reward.type == (int)Sys.ItemType.Music;
        string text = song ? string.Format(Text(Words.Tl_Dialog_Text03),
            SysString.GetRewardItem(reward.type, reward.option_id, SysString.CardNameType.Default, SysString.TitleNameType.TwoLine))
            : string.Format(Text(Words.Tl_Dialog_Text02), SysString.GetReward(reward.type, reward.num, reward.option_id));
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Mi_Po(UIDialog.Icon.Reward, Text(Words.Tl_Dialog_Title03), text, SysString.Close, _ => dialog.Out(),
            song ? Text(Words.ToJukebox) : SysString.GetCommon(FixedStringAppStringCmn.ID.ToPresent), _ => dialog.Out(_ => confirm.Out(_ =>
                MenuTitleListMain.Instance.Leave(song ? ScreenType.Menu_Jukebox : ScreenType.Mypage_Pressent_List))), App.UI.Fore, Tag);
        dialog.InOnce();
    }

    static string Text(Words id) => SysString.GetTitleList(id) ?? "";
}
