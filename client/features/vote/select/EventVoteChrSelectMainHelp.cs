using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Vote.Select;

/// <summary>Tells where cheers come from, as long as they are of use.</summary>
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
