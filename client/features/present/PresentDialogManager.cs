using Words = Quorel.Text.FixedStringAppStringPresent.ID;

namespace Quorel.Features.Present;

/// <summary>
/// The dialogs after receiving presents: what came, what found no room and why, and what had expired.
/// </summary>
public static class PresentDialogManager
{
    static Tag Tag => AppScenePresent.TagName;

    public static ItemEventInfoObject[] Rewards(BoxItemListObject[] list) =>
        [.. list.Select(static one => new ItemEventInfoObject
        {
            type = one.type, num = one.num, option_id = one.option_id
        })];

    public static UIDialog RewardGet(ItemEventInfoObject reward) =>
        UIDialogManager.CreateReward(Pr_Dialog_Title01.Text(), reward.type, reward.num, reward.option_id, null,
            App.UI.Front, Tag).InOnce();

    public static UIDialog RewardAll(ItemEventInfoObject[] rewards) =>
        Listed(UIDialog.Icon.Reward, Pr_Dialog_Title01, Pr_Dialog_Text02, rewards);

    public static UIDialog Expired(BoxItemListObject[] list) =>
        Listed(UIDialog.Icon.Caution, Pr_Dialog_Title06, Pr_Dialog_Text8, Rewards(list));

    static UIDialog Listed(UIDialog.Icon icon, Words title, Words text, ItemEventInfoObject[] things)
    {
        var content = UIDialogManager.Content<UIDialogReceiveMany>(UIDialogReceiveMany.Path, Tag);
        content.Setup(things, text.Text(), Tag, PresentString.GetRewardAll(things));
        return UIDialogManager.Tell(icon, title.Text(), content);
    }

    /// <summary>Says why a present found no room, and offers the screen where the player can make room.</summary>
    /// <param name="one">The present; null for several at once.</param>
    /// <param name="move">Opens a screen, after the dialog has closed.</param>
    public static UIDialog Limit(BoxItemListObject? one, Action<ScreenType> move) => (Sys.ItemType?)one?.type switch
    {
        Sys.ItemType.FreeDiamond => LimitDiamond(move),
        Sys.ItemType.FriendPoint => LimitFriendPoint(move),
        Sys.ItemType.Card or Sys.ItemType.TrainingCard =>
            (Sys.CharaType?)SysMaster.GetCharaObjectFromCardID(one!.option_id ?? 0)?.chara_type
                is Sys.CharaType.ExpOthers or Sys.CharaType.SkillOthers
            ? LimitCardStock(move)
            : LimitCard(move),
        _ => LimitAll(),
    };

    static UIDialog LimitAll() =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, Pr_Dialog_Title05.Text(), Pr_Dialog_Text7.Text(), Tag);

    static UIDialog LimitDiamond(Action<ScreenType> move) =>
        Limit(Pr_Dialog_Title04, Pr_Dialog_Text6, Pr_Scout.Text(), ScreenType.Scout_Top, move);

    static UIDialog LimitFriendPoint(Action<ScreenType> move) =>
        Limit(Pr_Dialog_Title03, Pr_Dialog_Text5, Pr_Scout.Text(), ScreenType.Scout_Friend, move);

    /// <summary>For cards that only serve to train others.</summary>
    static UIDialog LimitCardStock(Action<ScreenType> move) =>
        Limit(Pr_Dialog_Title02, Pr_Dialog_Text10, Common.ToMember.Text(), ScreenType.Member_Top, move);

    /// <summary>For actors' cards. More room can be bought until the most possible is reached.</summary>
    static UIDialog LimitCard(Action<ScreenType> move)
    {
        string? title = Pr_Dialog_Title02.Text();
        Press members = new(Common.ToMember.Text(), () => move(ScreenType.Member_Top));
        if (SysUser.CardCountMax >= Sys.CardListCountMax)
            return UIDialogManager.Offer(UIDialog.Icon.Caution, title, Notice.Di_Dialog_Get_Text_NoMore.Text(),
                new(SysString.Close), members, Tag);
        return UIDialogManager.Open(UIDialog.Icon.Caution, title, Pr_Dialog_Text4.Text(),
            UIDialog.Button.S_Mi_Po_Po,
            [new(SysString.Close), members, new(Common.ToExtend.Text(), () => move(ScreenType.Menu_Shop_Top))], Tag);
    }

    static UIDialog Limit(Words title, Words text, string? way, ScreenType place, Action<ScreenType> move) =>
        UIDialogManager.Offer(UIDialog.Icon.Caution, title.Text(), text.Text(), new(SysString.Close),
            new(way, () => move(place)), Tag);
}
