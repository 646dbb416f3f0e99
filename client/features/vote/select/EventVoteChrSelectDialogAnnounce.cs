using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Vote.Select;

/// <summary>Tells when the first count is read out.</summary>
public static class EventVoteChrSelectDialogAnnounce
{
    public static void In(string resultDate) =>
        UIDialogManager.Tell(UIDialog.Icon.Info, Words.Ev_Vo_Btn01.Text(), Words.Ev_Dialog_Text12.Text(resultDate),
            AppSceneEventVoteChrSelect.TagName);
}
