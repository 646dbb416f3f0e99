using Quorel.Features.Casting;
using Quorel.Features.Digest;

namespace Quorel.Features.Outing;

/// <summary>
/// The results while the event runs: stamps fly into the spot's album, then the total of all spots appears.
/// </summary>
public sealed class OutingCtrlResult : OutingCtrlBase
{
    [Authored] OutingMainPoint m_spotPt = null!;
    [Authored] Label m_spotTotalLabel = null!, m_eventTotalPt = null!, m_label = null!, m_unit = null!;

    /// <summary>The stamps of this outing, which fly from the result into the player's album.</summary>
    [Authored, Plays("On", "Fly")] Animator m_stampsForAlbum = null!;

    [Authored, Plays("Off", "In", "On")] Animator m_ctrlTotal = null!;

    public void Init(ShowResult result, DigestData.Info info, DigestData.GuestInfo guest)
    {
        var points = info.EventInfo;
        m_spotPt.SetNumPt(points.eventPointGet, points.eventPointBefore, points.eventPointAfter);
        m_spotTotalLabel.Text = Otm_SharpNumTotal.Text(
            OutingMapUtil.NameInProgram(info.BasicInfo.programId, info.Digest.spot_id));
        m_eventTotalPt.Text = $"{SysUser.GetEventPoint(points.eventId):#,0}";
        m_unit.Text = SysString.GetEventPointTitle(points.event_point_name_id);
        m_label.Text = string.Join("\n", DescribeHelp());
        ShowChests(result.RewardsOnPaper);

        // A line for each kind of help that has added to the result.
        IEnumerable<string> DescribeHelp()
        {
            const Common fullSetHelpedText = Common.ResultBoost_3, eventCardsHelpedText = Common.ResultBoost;
            long boost = (points.eventLinkSkillPoint ?? 0) + (points.seasonCharBonus ?? 0)
                + (points.boostSetPoint ?? 0);
            if (boost > 0)
                yield return (points.boostSetPoint > 0 ? fullSetHelpedText : eventCardsHelpedText)
                    .Text($"{boost:#,0}", Common.UnitPt.Text());
            if (guest is { addFriendPoint: > 0 and var posies, playerName: var name })
                yield return Dgm_Guest.Text(Label.EscapeColourCodes(name ?? ""), posies);
        }
    }

    protected override IEnumerator CountUp()
    {
        m_stampsForAlbum.Restart("Fly");
        yield return m_spotPt.PointEffect(); // the number runs up
        m_ctrlTotal.Restart("In");
        yield return Wait.Seconds(m_ctrlTotal.Length);
    }

    protected override void ShowFinalNumbers()
    {
        m_spotPt.SetPoint(); // the whole number at once
        m_stampsForAlbum.Restart("On");
        m_ctrlTotal.Restart("On");
    }
}
