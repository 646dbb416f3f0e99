using Quorel.Features.Event;

namespace Quorel.Features.Outing;

/// <summary>Opens the dialogs of the outing map. A dialog is discarded when it closes.</summary>
public static class OutingMapDialogManager
{
    static Tag Tag => AppSceneOutingMap.TagName;

    /// <summary>Shows which actors wait at a spot to rehearse.</summary>
    public static void InLessonPartnerDialog(int program_id, int lesson_id)
    {
        var dialog = UIDialogManager.CreateLessonPartner(App.UI.Front, Tag, outFinishDel: null);
        dialog.FinishOut += dialog.Object.Discard;
        dialog.In(program_id, lesson_id);
    }

    /// <summary>Shows the rewards for points at a spot.</summary>
    public static void InRewardListDialog(OutingMapEventData data, Sys.OutingSpot spot)
    {
        var dialog = UIDialogManagerEvent.CreateGetEventRewardList(data.EventId, outFinishDel: null, App.UI.Front, Tag);
        dialog.SetTitleText(OutingMapUtil.NameOf(data.OutingMapId, (int)spot));
        dialog.FinishOut += dialog.Object.Discard;
        dialog.InOutingMap(spot);
    }

    /// <summary>Shows the rewards for opening a spot.</summary>
    public static IEnumerator InRewardItemDialog(IEnumerable<ItemEventInfoObject?>? items) =>
        UIDialogManager.ShowRewards(Ev_Dialog_Title18.Text(), items, App.UI.Front, Tag);
}
