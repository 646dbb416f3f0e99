using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Vote.Select;

/// <summary>Tells when the first count is read out.</summary>
public static class EventVoteChrSelectDialogAnnounce
{
    public static void In(string resultDate)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, Words.Ev_Vo_Btn01.Text(),
            EventVoteText.Of(Words.Ev_Dialog_Text12, resultDate), _ => dialog.Out(), App.UI.Front, AppSceneEventVoteChrSelect.TagName);
        dialog.InOnce();
    }
}
