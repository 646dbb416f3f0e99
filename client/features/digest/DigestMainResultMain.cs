using Quorel.Features.Casting;

namespace Quorel.Features.Digest;

/// <summary>
/// The paper with a show's results: the coins or points that are added to their total, the bonuses, and the chests.
/// </summary>
public class DigestMainResultMain : Component
{
    const float Rest = 0.5f, Counting = 1.5f, Between = 0.2f;

    [Authored, Plays("In")] Animator m_result = null!;
    [Authored] DigestMainResultItem m_items = null!;
    [Authored] DigestMainResultPoint m_total = null!;
    [Authored] Label[] m_info = [];
    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_full = null!;

    /// <summary>The totals that are counted at the same time.</summary>
    protected virtual DigestMainResultPoint[] Points => [m_total];

    public virtual void Init(ShowResult result, DigestData.Info info, DigestData.GuestInfo guest, Tag tagName)
    {
        var (basic, one) = (info.BasicInfo, info.EventInfo);
        m_gauge.Filled = result.Gauge.To;
        m_full.Text = $"{(int)(result.Gauge.To * 100)}%";
        if (basic.IsEvent)
            m_total.Init(SysString.GetEventPointTitle(one.event_point_name_id),
                basic.IsEventCamp ? "IconPt2" : "IconPt",
                one.item_icon_id is { } item ? SysPath.GetEventItem(item) : null,
                new(one.eventPointBefore, one.eventPointGet, one.eventPointAfter), tagName);
        else
            m_total.Init(Common.Coin.Text(), null, null, new(info.CurrentCoin, result.Coins, SysUser.CoinCount),
                tagName);
        string[] lines = [.. Lines()];
        for (int i = 0; i < m_info.Length; i++)
        {
            m_info[i].Text = lines.ElementAtOrDefault(i) ?? "";
            m_info[i].Shrink();
        }
        m_items.Init(result.OnPaper, tagName);

        // The reasons for bonuses, the most valuable first.
        IEnumerable<string> Lines()
        {
            string unit = SysString.GetEventUnitName(one.unit_name_id);
            if (basic.IsEvent)
            {
                long cards = (one.seasonCharBonus ?? 0) + (one.boostSetPoint ?? 0);
                if (cards > 0)
                    yield return (one.boostSetPoint > 0 ? Common.ResultBoost_3 : Common.ResultBoost).Text(cards, unit);
                if (one.eventLinkSkillPoint > 0) yield return Common.ResultBoost_5.Text(one.eventLinkSkillPoint, unit);
            }
            if (guest is { addFriendPoint: > 0 and var posies, playerName: var name })
                yield return Dgm_Guest.Text(Label.AsWritten(name), posies);
            if (!basic.IsEvent && SysMaster.GetCampaignInfoDigest().FirstOrDefault() is { } campaign)
                yield return Common.Campaign012.Text(campaign.campaign_effect);
        }
    }

    public IEnumerator ResultDialogIn()
    {
        m_result.Restart("In");
        while (m_result.Progress < 1) yield return null;
        yield return Wait.Seconds(Rest);
        if (Array.Exists(Points, static points => points.Runs))
        {
            AppSceneDigestMain.Sound(SysSound.GeResultSe(), "1");
            foreach (var points in Points) points.OnStart(Counting);
            yield return Wait.Seconds(Counting);
            StopCounting();
        }
        yield return Wait.Seconds(Between);
        yield return m_items.OnStart();
    }

    /// <summary>Shows the final state at once, for a player who taps.</summary>
    public void OnSkip()
    {
        StopCounting();
        foreach (var points in Points) points.OnSkip();
        m_items.OnSkip();
    }

    static void StopCounting() =>
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName)?.forceStop("1");
}
