using Words = Quorel.Text.FixedStringAppStringPresent.ID;

namespace Quorel.Features.Present;

/// <summary>
/// The dialogs after receiving presents: what came, what found no room and why, and what had expired.
/// </summary>
public static class PresentDialogManager
{
    static Tag Tag => AppScenePresent.TagName;

    public static ItemEventInfoObject[] ToRewards(BoxItemListObject[] list) =>
        [.. list.Select(static present => new ItemEventInfoObject
        {
            type = present.type, num = present.num, option_id = present.option_id
        })];

    public static UIDialog RewardGet(ItemEventInfoObject reward) =>
        UIDialogManager.CreateReward(Pr_Dialog_Title01.Text(), reward.type, reward.num,
            reward.option_id, finishDel: null, App.UI.Front, Tag).InOnce();

    public static UIDialog RewardAll(ItemEventInfoObject[] rewards) =>
        ShowList(UIDialog.Icon.Reward, Pr_Dialog_Title01, Pr_Dialog_Text02, rewards);

    public static UIDialog Expired(BoxItemListObject[] list) =>
        ShowList(UIDialog.Icon.Caution, Pr_Dialog_Title06, Pr_Dialog_Text8, ToRewards(list));

    static UIDialog ShowList(UIDialog.Icon icon, Words title, Words text, ItemEventInfoObject[] rewards)
    {
        var content = UIDialogManager.CreateContent<UIDialogReceiveMany>(UIDialogReceiveMany.Path, Tag);
        content.Setup(rewards, text.Text(), Tag, PresentString.GetRewardAll(rewards));
        return UIDialogManager.Tell(icon, title.Text(), content);
    }

    /// <summary>Says why a present found no room, and offers the screen where the player can make room.</summary>
    /// <param name="present">The present; null for several at once.</param>
    /// <param name="openScreen">Opens a screen, after the dialog has closed.</param>
    public static UIDialog ExplainNoRoom(BoxItemListObject? present, Action<ScreenType> openScreen) =>
        (Sys.ItemType?)present?.type switch
        {
            Sys.ItemType.FreeDiamond => LimitDiamond(openScreen),
            Sys.ItemType.FriendPoint => LimitFriendPoint(openScreen),
            Sys.ItemType.Card or Sys.ItemType.TrainingCard when TrainsOthers(present!.option_id ?? 0) =>
                LimitCardStock(openScreen),
            Sys.ItemType.Card or Sys.ItemType.TrainingCard => LimitCard(openScreen),
            _ => LimitAll(),
        };

    /// <summary>Whether a card only serves to train other cards.</summary>
    static bool TrainsOthers(int cardId) =>
        (Sys.CharaType?)SysMaster.GetCharaObjectFromCardID(cardId)?.chara_type
            is Sys.CharaType.ExpOthers or Sys.CharaType.SkillOthers;

    static UIDialog LimitAll() =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, Pr_Dialog_Title05.Text(), Pr_Dialog_Text7.Text(), Tag);

    static UIDialog LimitDiamond(Action<ScreenType> openScreen) =>
        OfferScreen(Pr_Dialog_Title04, Pr_Dialog_Text6, Pr_Scout.Text(), ScreenType.Scout_Top, openScreen);

    static UIDialog LimitFriendPoint(Action<ScreenType> openScreen) =>
        OfferScreen(Pr_Dialog_Title03, Pr_Dialog_Text5, Pr_Scout.Text(), ScreenType.Scout_Friend, openScreen);

    /// <summary>Tells that there is no room for a card that only serves to train others.</summary>
    static UIDialog LimitCardStock(Action<ScreenType> openScreen) =>
        OfferScreen(Pr_Dialog_Title02, Pr_Dialog_Text10, Common.ToMember.Text(), ScreenType.Member_Top, openScreen);

    /// <summary>
    /// Tells that there is no room for an actor's card. The player can buy more room until there is the most possible.
    /// </summary>
    static UIDialog LimitCard(Action<ScreenType> openScreen)
    {
        string? title = Pr_Dialog_Title02.Text();
        DialogButton membersButton = new(Common.ToMember.Text(), () => openScreen(ScreenType.Member_Top));
        int ownRoom = SysUser.CardCountMax, mostRoomPossible = Sys.CardListCountMax;
        if (ownRoom >= mostRoomPossible)
            return UIDialogManager.OfferChoice(UIDialog.Icon.Caution, title, Notice.Di_Dialog_Get_Text_NoMore.Text(),
                new(SysString.Close), membersButton, Tag);
        return UIDialogManager.Open(UIDialog.Icon.Caution, title, Pr_Dialog_Text4.Text(),
            UIDialog.Button.S_Mi_Po_Po,
            [new(SysString.Close), membersButton,
                new(Common.ToExtend.Text(), () => openScreen(ScreenType.Menu_Shop_Top))],
            Tag);
    }

    static UIDialog OfferScreen(Words title, Words text, string? buttonText,
        ScreenType screen, Action<ScreenType> openScreen) =>
        UIDialogManager.OfferChoice(UIDialog.Icon.Caution, title.Text(), text.Text(), new(SysString.Close),
            new(buttonText, () => openScreen(screen)), Tag);
}
