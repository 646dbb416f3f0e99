namespace Quorel.Features.Vote.Select;

/// <summary>The button that opens the help pages again, without recording them as seen.</summary>
public sealed class EventVoteChrSelectMainHowto : EventVoteChrSelectMainBase
{
    [Authored] CommonButton m_btn = null!;

    public override void SetUp(EventVoteChrSelectData data)
    {
        base.SetUp(data);
        SetActive(!IsOver);
        m_btn.SetDelegate(static _ => AppSceneEventVoteChrSelect.Instance!.TutorialSub.In(
            finish: null, isAutomatic: false));
    }
}
