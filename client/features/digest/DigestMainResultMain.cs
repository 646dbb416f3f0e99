using System.Collections;
using Quorel.Features.Casting;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Words = Quorel.Text.FixedStringAppStringDigestMain.ID;

namespace Quorel.Features.Digest;

/// <summary>The paper that row A slides up: points that run into their total, who has helped, and what was in the chests.</summary>
public sealed class DigestMainResultMain : Component
{
    const float Rest = 0.5f, Counting = 1.5f, Between = 0.2f;

    [Authored, Plays("In")] Animator m_result = null!;
    [Authored] DigestMainResultItem[] m_drop = [];

    /// <summary>Coins or points, and the votes of an event that has them.</summary>
    [Authored] DigestMainResultPoint m_total = null!, m_votes = null!;
    [Authored] Label[] m_info = [];
    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_full = null!;
    int m_found;

    /// <summary>What can be given to somebody in a vote.</summary>
    public static string Vote => SysPath.GetIcon((int)Sys.ItemType.VotePoint, null);

    /// <param name="points">It has brought points for an event; otherwise coins are counted.</param>
    public void Init(ShowResult result, DigestData.Info info, DigestData.GuestInfo guest, bool points, string tagName)
    {
        var one = info.EventInfo;
        m_gauge.Filled = result.Gauge.To;
        m_full.Text = $"{(int)(result.Gauge.To * 100)} %";
        if (points) m_total.Init(info.BasicInfo.IsEventCamp ? SysString.GetCommon(Common.CampPt) : info.BasicInfo.IsEventOuting
            ? SysString.GetCommon(Common.OutingPt) : SysString.GetEvent(FixedStringAppStringEvent.ID.Ev_EventPt), one.item_icon_id is { } icon
            ? SysPath.GetEventItem(icon) : info.BasicInfo.IsEventVote ? Vote : "", one.eventPointBefore, one.eventPointGet, one.eventPointAfter, tagName);
        else m_total.Init(SysString.GetCommon(Common.Coin), null, info.CurrentCoin, result.Coins, SysUser.User.u_status?.coin ?? 0, tagName);
        m_votes.Object.Active = info.BasicInfo.IsEventVote;
        if (info.BasicInfo.IsEventVote) m_votes.Init(SysString.GetDigestMain(Words.Dgm_Votes), Vote, info.Vote.eventVoteBefore, info.Vote.eventVoteGet,
            info.Vote.eventVoteAfter, tagName);

        string[] lines = [.. Lines().Take(info.BasicInfo.IsEventVote ? 0 : m_info.Length)];
        for (int i = 0; i < m_info.Length; i++) m_info[i].Text = lines.ElementAtOrDefault(i) ?? "";
        m_found = result.Finds.Count;
        for (int i = 0; i < m_drop.Length; i++) m_drop[i].Init(result.Finds.ElementAtOrDefault(i), tagName);

        // Where the points come from, the dearest first.
        IEnumerable<string> Lines()
        {
            string unit = SysString.GetEventUnitName(one.unit_name_id);
            if (points)
            {
                long cards = (one.seasonCharBonus ?? 0) + (one.boostSetPoint ?? 0);
                if (cards > 0) yield return string.Format(SysString.GetCommon(one.boostSetPoint > 0 ? Common.ResultBoost_3 : Common.ResultBoost) ?? "", cards,
                    unit);
                if (one.eventLinkSkillPoint > 0) yield return string.Format(SysString.GetCommon(Common.ResultBoost_5) ?? "", one.eventLinkSkillPoint, unit);
            }
            else if (SysMaster.GetCampaignInfoDigest().FirstOrDefault() is { } campaign)
                yield return string.Format(SysString.GetCommon(Common.Campaign012) ?? "", campaign.campaign_effect);
            if (guest is { addFriendPoint: > 0 and var posies,
                playerName: var name }) yield return string.Format(SysString.GetDigestMain(Words.Dgm_Guest) ?? "", name, posies);
        }
    }

    public IEnumerator Show()
    {
        m_result.Restart("In");
        while (m_result.Progress < 1) yield return null;
        yield return Wait.Seconds(Rest);
        if (m_total.Runs || m_votes.Object.Active && m_votes.Runs)
        {
            AppSceneDigestMain.Sound(SysSound.GeResultSe(), "1");
            m_total.Run(Counting);
            if (m_votes.Object.Active) m_votes.Run(Counting);
            yield return Wait.Seconds(Counting);
            AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName)?.forceStop("1");
        }
        yield return Wait.Seconds(Between);
        for (int i = 0; i < m_found; i++)
        {
            m_drop[i].Open();
            yield return Wait.Seconds(m_drop[i].Length);
        }
    }

    /// <summary>The last picture, for whoever doesn't wait for it.</summary>
    public void Finish()
    {
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName)?.forceStop("1");
        m_total.Finish();
        if (m_votes.Object.Active) m_votes.Finish();
        for (int i = 0; i < m_found; i++) m_drop[i].Opened();
    }
}
