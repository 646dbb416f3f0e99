namespace Quorel.Features.Work;

/// <summary>What the result says about today's extra coins and finds; empty when there are none.</summary>
public sealed class ArbeitDataCampaign
{
    public enum CampaignType { CoinUp = 1, ItemUp }

    public string GetStringBonusCoin() => Find(CampaignType.CoinUp) is { } row
        ? FixedStringAppStringCmn.ID.Campaign012.Text(row.campaign_effect) : "";
    public string GetStringBonusItem() => Find(CampaignType.ItemUp) != null ? WorkText.Of(FixedStringAppStringArbeitMain.ID.Arm_Campaign01) : "";

    static Comm.Core.Api.GenericObjects.Master.MCampaignObject? Find(CampaignType type) => SysMaster.GetCampaignInfoArbeit()
        .Find(row => row.campaign_type == (int)type);
}
