using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Vote.Select;

/// <summary>A count has a page once it has been read out. Before that there is only its day.</summary>
public sealed class EventVoteChrSelectMainAnnounce : EventVoteChrSelectMainBase
{
    [Authored] CommonButton m_btn = null!;

    Words Name => m_data.ResultFinal ? Words.Ev_Vo_Btn03 : Words.Ev_Vo_Btn01;

    public override void SetUp(EventVoteChrSelectData data)
    {
        base.SetUp(data);
        m_btn.SetLabel(EventVoteText.Of(Name));
        m_btn.SetDelegate(_ =>
        {
            if (data.ResultInterval) ShowPage(AppWebViewManager.Instance?.cheerResultURL, Name);
            else Announce(data.MiddleResultDate is { } date ? EventVoteText.DayAndHour(date) : "");
        });
    }

    static void Announce(string resultDate)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, EventVoteText.Of(Words.Ev_Vo_Btn01),
            EventVoteText.Of(Words.Ev_Dialog_Text12, resultDate), _ => dialog.Out(),
            App.UI.Front, AppSceneEventVoteChrSelect.TagName);
        dialog.InOnce();
    }
}
