using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Vote.Select;

/// <summary>The button that tells where to get cheers. It is hidden after the end of the vote.</summary>
public sealed class EventVoteChrSelectMainHelp : EventVoteChrSelectMainBase
{
    [Authored] CommonButton m_btn = null!;

    public override void SetUp(EventVoteChrSelectData data)
    {
        const Words name = Ev_Vo_Btn02;
        base.SetUp(data);
        SetActive(!IsOver);
        m_btn.SetLabel(name.Text().Replace("\n", ""));
        m_btn.SetDelegate(_ => ShowPage(AppWebViewManager.Instance?.cheerPointDescriptionURL, name));
    }
}
