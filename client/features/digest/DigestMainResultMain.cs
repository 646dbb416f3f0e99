/*
 * Fills in and animates what a show has earned. Init must come first, since it stores the totals
 * from before and after that the count runs between. ResultDialogIn then brings the paper in,
 * rolls all Points together and opens the chests. OnSkip puts the same parts into their final
 * state, and ShowResultPaper calls it after the animation in any case. Subclasses add further
 * totals by extending Init and Points.
 */
using Quorel.Features.Casting;

namespace Quorel.Features.Digest;

/// <summary>
/// The paper with a show's results: the coins or points that are added to their total, the bonuses, and the chests.
/// </summary>
public class DigestMainResultMain : Component
{
    const float CountDelay = 0.5f, CountDuration = 1.5f, ChestDelay = 0.2f;

    [Authored, Plays("In")] Animator m_result = null!;
    [Authored] DigestMainResultItem m_items = null!;
    [Authored] DigestMainResultPoint m_total = null!;
    [Authored] Label[] m_info = [];
    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_gaugePercent = null!;

    /// <summary>The numbers on the paper that are counted up, all at the same time.</summary>
    protected virtual DigestMainResultPoint[] Points => [m_total];

    public virtual void Init(ShowResult showResult, DigestData.Info info, DigestData.GuestInfo guest, Tag tagName)
    {
        var basicInfo = info.BasicInfo;
        var eventInfo = info.EventInfo;
        m_gauge.Filled = showResult.Gauge.After;
        // The cast cuts the fraction off, so 0.756 is shown as 75% and a gauge just short of full
        // never reads 100%.
        m_gaugePercent.Text = $"{(int)(showResult.Gauge.After * 100)}%";
        // A picture wins over the icon in DigestMainResultPoint.Init, so the icon named here is
        // seen only when the event has no item_icon_id.
        if (basicInfo.IsEvent)
            m_total.Init(SysString.GetEventPointTitle(eventInfo.event_point_name_id),
                basicInfo.IsEventCamp ? "IconPt2" : "IconPt",
                eventInfo.item_icon_id is { } iconId ? SysPath.GetEventItem(iconId) : null,
                new(eventInfo.eventPointBefore, eventInfo.eventPointGet, eventInfo.eventPointAfter), tagName);
        else
            m_total.Init(Common.Coin.Text(), icon: null, picture: null,
                new(info.CurrentCoin, showResult.Coins, SysUser.CoinCount), tagName);
        // The order is fixed: cards, link skill, guest, campaign. Lines beyond the number of
        // labels are dropped from the end, and labels without a line are emptied.
        string[] lines = [.. BonusReasons()];
        for (int i = 0; i < m_info.Length; i++)
        {
            m_info[i].Text = lines.ElementAtOrDefault(i) ?? "";
            m_info[i].ShrinkToFit();
        }
        m_items.Init(showResult.RewardsOnPaper, tagName);

        // Says for each bonus why the player gets it, such as for certain cards, and begins with the largest.
        IEnumerable<string> BonusReasons()
        {
            string unit = SysString.GetEventUnitName(eventInfo.unit_name_id);
            if (basicInfo.IsEvent)
            {
                // A missing bonus counts as 0. With 20 and null the line says 20 in the plain
                // text; with 20 and 10 it says 30 in the text for a full set.
                long cardBonus = (eventInfo.seasonCharBonus ?? 0) + (eventInfo.boostSetPoint ?? 0);
                bool hasFullSetOfCards = eventInfo.boostSetPoint > 0;
                var cardBonusText = hasFullSetOfCards ? Common.ResultBoost_3 : Common.ResultBoost;
                if (cardBonus > 0) yield return cardBonusText.Text(cardBonus, unit);
                if (eventInfo.eventLinkSkillPoint > 0)
                    yield return Common.ResultBoost_5.Text(eventInfo.eventLinkSkillPoint, unit);
            }
            if (guest is { addFriendPoint: > 0 and var posies, playerName: var name })
                yield return Dgm_Guest.Text(Label.EscapeColourCodes(name), posies);
            if (!basicInfo.IsEvent && SysMaster.GetCampaignInfoDigest().FirstOrDefault() is { } campaign)
                yield return Common.Campaign012.Text(campaign.campaign_effect);
        }
    }

    public IEnumerator ResultDialogIn()
    {
        m_result.Restart("In");
        while (m_result.Progress < 1) yield return null;
        yield return Wait.Seconds(CountDelay);
        // One changed total is enough to start the count for all. If none has changed, as at an
        // upper limit, sound and count are left out and the chests follow after ChestDelay.
        if (Array.Exists(Points, static points => points.HavePointsGrown))
        {
            AppSceneDigestMain.PlaySound(SysSound.GeResultSe(), AppSceneDigestMain.CountCue);
            foreach (var points in Points) points.OnStart(CountDuration);
            yield return Wait.Seconds(CountDuration);
            StopCounting();
        }
        yield return Wait.Seconds(ChestDelay);
        yield return m_items.OnStart();
    }

    /// <summary>Shows the final state at once, for a player who taps.</summary>
    public void OnSkip()
    {
        // A tap may cut ResultDialogIn off before it stops the sound itself, so the sound is
        // stopped here too.
        StopCounting();
        foreach (var points in Points) points.OnSkip();
        m_items.OnSkip();
    }

    static void StopCounting() =>
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName)
            ?.forceStop(AppSceneDigestMain.CountCue);
}
