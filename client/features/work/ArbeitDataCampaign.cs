namespace Quorel.Features.Work;

/// <summary>The texts about today's extra coins and finds. Empty when there are none.</summary>
public sealed class ArbeitDataCampaign
{
    public enum CampaignType { CoinUp = 1, ItemUp }

    public string GetStringBonusCoin() => Find(CampaignType.CoinUp) is { } row
        ? Common.Campaign012.Text(row.campaign_effect) : "";
    public string GetStringBonusItem() =>
        Find(CampaignType.ItemUp) != null ? Arm_Campaign01.Text() : "";

    static Comm.Core.Api.GenericObjects.Master.MCampaignObject? Find(CampaignType type) =>
        SysMaster.GetCampaignInfoArbeit().Find(row => row.campaign_type == (int)type);
}
