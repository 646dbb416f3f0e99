namespace Quorel.Features.Member;

/// <summary>Names the campaigns that help the company, one after the other.</summary>
public sealed class CampaignPop : Component
{
    const float TextDuration = 4;

    [Authored] Label m_labelInfo = null!;
    string[] m_campaignNames = [];
    int m_shownCampaignIndex;
    float m_shownCampaignTime;

    /// <summary>Finds the campaigns that run now. Without one the label is hidden.</summary>
    public void Init()
    {
        m_campaignNames = [.. (SysMaster.Instance.m_campaign ?? [])
            .Where(static row => row.campaign_target == (int)Sys.CampaignTarget.Member)
            .Select(static row => row.campaign_name_id is { } name ? SysString.GetCommon(name) : null)
            .OfType<string>()];
        Object.Active = m_campaignNames.Length > 0;
        m_shownCampaignTime = 0;
        if (m_campaignNames.Length > 0) m_labelInfo.Text = m_campaignNames[0];
    }

    /// <summary>Returns how much faster star skills learn because of a campaign; 1 without one.</summary>
    public static double GetStarSkillFactor()
    {
        var campaign = (SysMaster.Instance.m_campaign ?? [])
            .LastOrDefault(static row => row.campaign_target == (int)Sys.CampaignTarget.Member
                && row.campaign_id == (int)Sys.CampaignTypeMember.SkillUp);
        return campaign?.campaign_effect is { } effect ? CardTraining.ParseNumber(effect) : 1;
    }

    protected override void Tick(float step)
    {
        if (m_campaignNames.Length < 2 || (m_shownCampaignTime += step) < TextDuration) return;
        m_shownCampaignTime = 0;
        m_shownCampaignIndex = (m_shownCampaignIndex + 1) % m_campaignNames.Length;
        m_labelInfo.Text = m_campaignNames[m_shownCampaignIndex];
    }
}
