using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Vote.Select;

/// <summary>The button for the latest results. Before the first ones it only tells their date.</summary>
public sealed class EventVoteChrSelectMainAnnounce : EventVoteChrSelectMainBase
{
    [Authored] CommonButton m_btn = null!;

    Words Name => m_data.ResultFinal ? Ev_Vo_Btn03 : Ev_Vo_Btn01;

    public override void SetUp(EventVoteChrSelectData data)
    {
        base.SetUp(data);
        m_btn.SetLabel(Name.Text());
        m_btn.SetDelegate(_ =>
        {
            if (data.ResultInterval) ShowPage(AppWebViewManager.Instance?.cheerResultURL, Name);
            else EventVoteChrSelectDialogAnnounce.In(
                data.MiddleResultDate is { } date ? SysString.FormatDayAndTime(date) : "");
        });
    }
}
