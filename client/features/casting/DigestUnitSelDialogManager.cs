/*
 * Builds the dialogs through UIDialogManager or UIDialogManagerEvent and fills them from the data
 * of the current AppSceneDigest. Dialogs made here carry that screen's tag. Plain messages go
 * through Tell and two-button questions through Ask, so icon, tag and button order are settled in
 * one place. The methods that use Data need a live AppSceneDigest instance.
 */
using Quorel.Features.Event;
using Quorel.Features.Outing;
using SkillParamator = Quorel.Data.SysUser.SkillParamator;

namespace Quorel.Features.Casting;

/// <summary>Opens the dialogs of the casting screen.</summary>
public static class DigestUnitSelDialogManager
{
    static Tag TagName => AppSceneDigest.TagName;

    /// <summary>
    /// Looked up at each access rather than stored, so a dialog shows the data of the screen that
    /// is current when it opens.
    /// </summary>
    static DigestData.Info Data => AppSceneDigest.Instance!.data;

    public static void InLinkSkill(List<SkillParamator> linkSkills)
    {
        var dialog = UIDialogManager.CreateLinkSkill(finishDel: null, App.UI.Front, TagName);
        // The handler is attached before In, so the dialog's object is discarded however soon
        // FinishOut is raised.
        dialog.FinishOut += dialog.Object.Discard;
        dialog.In(linkSkills);
    }

    public static void InAppDialogRewardStatus()
    {
        var dialog = UIDialogManagerEvent.CreateDialogRewardStatus(App.UI.Fore, TagName);
        dialog.FinishOut += dialog.Object.Discard;
        // The event id is filled in by DigestUnitSelUtil.SetEventData, which runs only for
        // programs with an event row, so this dialog belongs to event shows.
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
        // The enclosing dialog is looked up when a guest is chosen, not now; the list only gets
        // its dialog from the Tell call below.
        list.OnAwake(guest => UIDialog.Of(list).Out(_ => onChosen(guest)));
        UIDialogManager.Tell(UIDialog.Icon.Edit, Dg_Dialog_Title03.Text(), list);
    }

    /// <summary>Shows a message and runs <paramref name="onRead"/> when the player has closed it.</summary>
    public static void Tell(string? title, string? text, Action? onRead = null) =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, title, text, TagName, onRead, App.UI.Fore);

    public static void TellCardsAreMissing() => Tell(Dg_Dialog_Title04.Text(), Dg_Dialog_Text02.Text());

    /// <summary>
    /// Cancel has no action of its own, so only onYes has a consequence.
    /// </summary>
    public static void InEventStop(string title, string text, Action onYes) =>
        Ask(title, text, SysString.Cancel, onNo: null, SysString.Yes, onYes);

    /// <summary>
    /// Asks whether to play at the finished spot <paramref name="finishedSpot"/> although
    /// <paramref name="unfinishedSpot"/> is unfinished.
    /// </summary>
    public static void InCheckStartAct(int finishedSpot, int unfinishedSpot, Action onRetire, Action onStart) =>
        Ask(Dg_Dialog_Title10.Text(),
            Dg_Dialog_Text10.Text(OutingMapUtil.NameInProgram(Data.BasicInfo.programId, finishedSpot),
                OutingMapUtil.NameInProgram(Data.BasicInfo.programId, unfinishedSpot)), Dg_ActRetire.Text(), onRetire,
            Dg_ActStart.Text(), onStart);

    /// <summary>
    /// The first button isn't always a plain refusal: InCheckStartAct puts onRetire there, with an
    /// action of its own.
    /// </summary>
    static void Ask(string? title, string? text, string? noText, Action? onNo, string? yesText, Action onYes) =>
        UIDialogManager.Ask(UIDialog.Icon.Caution, title, text, new(noText, onNo), new(yesText, onYes), TagName);
}
