namespace Quorel.Features.Vote.Select;

/// <summary>Opens the help pages again. They count as seen already.</summary>
public sealed class EventVoteChrSelectMainHowto : EventVoteChrSelectMainBase
{
    [Authored] CommonButton m_btn = null!;

    public override void SetUp(EventVoteChrSelectData data)
    {
        base.SetUp(data);
        SetActive(!IsOver);
        m_btn.SetDelegate(static _ => AppSceneEventVoteChrSelect.Instance!.TutorialSub.In(null, false));
    }
}
