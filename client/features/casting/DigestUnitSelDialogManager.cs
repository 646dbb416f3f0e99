using Quorel.Features.Event;
using Quorel.Features.Outing;
using SkillParamator = Quorel.Data.SysUser.SkillParamator;

namespace Quorel.Features.Casting;

/// <summary>Opens the dialogs of the casting screen.</summary>
public static class DigestUnitSelDialogManager
{
    static Tag TagName => AppSceneDigest.TagName;

    static DigestData.Info Data => AppSceneDigest.Instance!.data;

    public static void InLinkSkill(List<SkillParamator> links)
    {
        var dialog = UIDialogManager.CreateLinkSkill(null, App.UI.Front, TagName);
        dialog.FinishOut += dialog.Object.Discard;
        dialog.In(links);
    }

    public static void InAppDialogRewardStatus()
    {
        var dialog = UIDialogManagerEvent.CreateDialogRewardStatus(App.UI.Fore, TagName);
        dialog.FinishOut += dialog.Object.Discard;
        dialog.In(Data.EventInfo.eventId, Data.BasicInfo.attrType);
    }

    public static void InSupport(List<long> cards)
    {
        var list = UIDialogManager.CreateContent<DialogContLSupportMemberMain>(AppSceneDigest.SupportPath, TagName);
        list.Init(cards);
        UIDialogManager.Tell(UIDialog.Icon.Info, Dg_Dialog_Title02.Text(), list);
    }

    /// <param name="onChosen">Gets the chosen guest once the list has closed.</param>
    public static void InAppDialogGuest(Action<GuestInfo> onChosen)
    {
        var list = UIDialogManager.CreateContent<DigestUnitSelCtrlGuestSelect>(AppSceneDigest.GuestsPath, TagName);
        list.OnAwake(guest => UIDialog.Of(list).Out(_ => onChosen(guest)));
        UIDialogManager.Tell(UIDialog.Icon.Edit, Dg_Dialog_Title03.Text(), list);
    }

    /// <summary>Shows a message and runs <paramref name="onRead"/> when the player has closed it.</summary>
    public static void Tell(string? title, string? text, Action? onRead = null) =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, title, text, TagName, onRead, App.UI.Fore);

    public static void TellMissing() => Tell(Dg_Dialog_Title04.Text(), Dg_Dialog_Text02.Text());

    public static void InEventStop(string title, string text, Action yes) =>
        Ask(title, text, SysString.Cancel, null, SysString.Yes, yes);

    /// <summary>
    /// Asks whether to play at the finished spot <paramref name="current"/> although <paramref name="next"/> is
    /// unfinished.
    /// </summary>
    public static void InCheckStartAct(int current, int next, Action retire, Action start) =>
        Ask(Dg_Dialog_Title10.Text(),
            Dg_Dialog_Text10.Text(OutingMapUtil.NameInProgram(Data.BasicInfo.programId, current),
                OutingMapUtil.NameInProgram(Data.BasicInfo.programId, next)), Dg_ActRetire.Text(), retire,
            Dg_ActStart.Text(), start);

    static void Ask(string? title, string? text, string? left, Action? no, string? right, Action yes) =>
        UIDialogManager.Ask(UIDialog.Icon.Caution, title, text, new(left, no), new(right, yes), TagName);
}
