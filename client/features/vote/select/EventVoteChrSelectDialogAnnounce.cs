namespace Quorel.Features.Vote.Select;

/// <summary>Tells when the first count will be announced.</summary>
public static class EventVoteChrSelectDialogAnnounce
{
    public static void In(string resultDate) =>
        UIDialogManager.Tell(UIDialog.Icon.Info, Ev_Vo_Btn01.Text(),
            Ev_Dialog_Text12.Text(resultDate), AppSceneEventVoteChrSelect.TagName);
}
