using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Mission;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Words = Quorel.Text.FixedStringAppStringPresent.ID;

namespace Quorel.Features.Present;

/// <summary>What came, what found no room and why, and what had expired.</summary>
public static class PresentDialogManager
{
    public static ItemEventInfoObject[] Rewards(BoxItemListObject[] list) =>
        [.. list.Select(static one => new ItemEventInfoObject { type = one.type, num = one.num, option_id = one.option_id })];

    public static UIDialog RewardAll(ItemEventInfoObject[] rewards) => Listed(UIDialog.Icon.Reward, Words.Pr_Dialog_Title01, Words.Pr_Dialog_Text02, rewards);

    public static UIDialog Expired(BoxItemListObject[] list) => Listed(UIDialog.Icon.Caution, Words.Pr_Dialog_Title06, Words.Pr_Dialog_Text8, Rewards(list));

    static UIDialog Listed(UIDialog.Icon icon, Words title, Words text, ItemEventInfoObject[] things)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, icon, Text(title), UIDialogReceiveMany.Path, UIDialog.Button.S_Mi, SysString.Close, _ =>
            dialog.Out(), App.UI.Front, AppScenePresent.TagName);
        dialog.ui!.First<UIDialogReceiveMany>()!.Setup(things, Text(text), AppScenePresent.TagName);
        return dialog;
    }

    /// <summary>Says why something stayed, and leads to where room can be made.</summary>
    /// <param name="one">Null for several at once.</param>
    /// <param name="move">Leaves for a screen, after the dialog has closed.</param>
    public static UIDialog Limit(BoxItemListObject? one, Action<ScreenType> move)
    {
        var kind = one == null ? default : SysMaster.GetCharaObjectFromCardID(one.option_id ?? 0)?.chara_type is { } chara ? (Sys.CharaType)chara : default;
        var (title, text, way, caption) = (Sys.ItemType?)one?.type switch
        {
            Sys.ItemType.FreeDiamond => (Words.Pr_Dialog_Title04, Words.Pr_Dialog_Text6, ScreenType.Scout_Top, Text(Words.Pr_Scout)),
            Sys.ItemType.FriendPoint => (Words.Pr_Dialog_Title03, Words.Pr_Dialog_Text5, ScreenType.Scout_Friend, Text(Words.Pr_Scout)),
            Sys.ItemType.Card or Sys.ItemType.TrainingCard =>
                (Words.Pr_Dialog_Title02, kind is Sys.CharaType.ExpOthers or Sys.CharaType.SkillOthers ? Words.Pr_Dialog_Text10 : Words.Pr_Dialog_Text4,
                ScreenType.Member_Top, SysString.GetCommon(Common.ToMember)),
            _ => (Words.Pr_Dialog_Title05, Words.Pr_Dialog_Text7, default(ScreenType?), (string?)null),
        };
        bool chairs = text == Words.Pr_Dialog_Text4 && SysUser.CardCountMax < Sys.CardListCountMax;
        UIDialogSimple dialog = null!;
        ObjectDelegate close = _ => dialog.Out();
        ObjectDelegate To(ScreenType screen) => _ => dialog.Out(_ => move(screen));
        if (way is not { } place) return dialog =
            UIDialogManager.CreateSimple_Close(UIDialog.Icon.Caution, Text(title), Text(text), close, App.UI.Front, AppScenePresent.TagName);
        if (!chairs) return dialog =
            UIDialogManager.CreateSimple_Mi_Po(UIDialog.Icon.Caution, Text(title), Text(text), SysString.Close, close, caption, To(place), App.UI.Front,
                AppScenePresent.TagName);
        return dialog = UIDialogManager.CreateSimple_Mi_Po_Po(UIDialog.Icon.Caution, Text(title), Text(text), SysString.Close, close, caption, To(place),
            SysString.GetCommon(Common.ToExtend), To(ScreenType.Menu_Shop_Top), App.UI.Front, AppScenePresent.TagName);
    }

    static string Text(Words id) => SysString.GetPresent(id) ?? "";
}
