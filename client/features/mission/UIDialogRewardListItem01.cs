using Quorel.Features.Outing;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Mission;

/// <summary>A reward of an event, and the points that it asks for.</summary>
public sealed class UIDialogRewardListItem01 : UIScrollViewItem
{
    /// <summary>
    /// The value of <c>string_show_type</c> for a reward that exists only once, and that the player received when the
    /// event first ran.
    /// </summary>
    const int ReceivedInFirstRun = 3;

    [Authored] Sprite m_base = null!, m_mark = null!;
    [Authored] Picture m_imgItem = null!;
    [Authored] EventCardPlace m_linkIcon = null!;
    [Authored] SpotMark m_spot = null!;
    [Authored]
    Label m_labelPt = null!, m_labelUnit = null!, m_labelItem = null!, m_labelNum = null!, m_labelAlone = null!,
        m_labelNote = null!;

    /// <param name="eventPoint">The event points that count for this row.</param>
    public void Init(int event_id, MEventPointRewardObjectExtension row, long eventPoint, Tag tagName)
    {
        if (row.reward?.item_event_info is not [var reward, ..]) return;
        bool isReached = eventPoint >= row.min_event_point;
        bool isCampCard = (Sys.ItemType)reward.type is Sys.ItemType.TrainingCardTicket or Sys.ItemType.TrainingCard;
        var eventRow = SysMaster.GetEventObjectPassEventId(event_id);
        bool hasItSinceFirstRun = row.RevivalStringType != null;
        if (!isReached && !hasItSinceFirstRun)
            reward = SysUser.GetActualReward(reward, eventRow, CountEpisodesBefore(row, eventPoint, event_id))!;
        bool hasEnded = eventRow != null && SysMaster.HasEnded(eventRow);
        bool showsSpotName = row is { IsSpotEnable: false, spot_id: > 0 };
        m_imgItem.Object.Active = !isCampCard;
        m_linkIcon.Object.Active = isCampCard;
        var campCard = isCampCard ? m_linkIcon.Show(event_id, tagName, hasEnded) : null;
        if (!isCampCard)
            m_imgItem.Texture = AppResourceManager.Load<Texture>(
                SysPath.GetIcon(reward.type, reward.option_id), tagName);
        int rewardType = campCard == null ? reward.type : (int)Sys.ItemType.Card;
        int? id = campCard == null ? reward.option_id : campCard.card_id;

        m_labelPt.Text = SysString.CreateSeparatedString(row.min_event_point);
        // The name of the spot stands where the unit of the points would be.
        m_labelUnit.Text = showsSpotName ? "" : SysString.GetEventPointName(
            eventRow?.event_point_name_id, row.min_event_point);
        m_labelItem.Text = SysString.GetRewardItem(rewardType, id,
            SysString.CardNameType.CardName_CharaName_oneLine, SysString.TitleNameType.OneLine);
        const Words episodeOpenSinceFirstRun = Ev_Text13, rewardOwnedSinceFirstRun = Ev_Text14,
            uniqueRewardOwned = Ev_Text15;
        m_labelNum.Text = row.RevivalStringType switch
        {
            null => SysString.GetRewardCount(rewardType, reward.num, id),
            _ when reward.type == (int)Sys.ItemType.EventStory => episodeOpenSinceFirstRun.Text(),
            ReceivedInFirstRun => uniqueRewardOwned.Text(),
            _ => rewardOwnedSinceFirstRun.Text(),
        };
        // A name without a number stands alone in the middle of the row.
        bool hasNumber = m_labelNum.Text != "";
        m_labelAlone.Text = hasNumber ? "" : m_labelItem.Text;
        if (!hasNumber) m_labelItem.Text = "";
        m_labelNote.Text = GetNote();
        m_spot.Object.Active = false;
        if (showsSpotName) m_spot.Show(event_id, row.spot_id);
        m_base.Name = isReached ? SpriteNames.GreyRow : SpriteNames.PlainRow;
        m_mark.Object.Active = isReached || hasItSinceFirstRun;

        string GetNote()
        {
            const Words cardOwnedSinceCamp = Ev_Text09;
            const Notice cardOwnedForGood = Notice.Di_Dialog_Result_Text05,
                cardNotYetOwned = Notice.Di_Dialog_Result_Text04;
            if (campCard != null && isReached)
                return hasEnded ? cardOwnedSinceCamp.Text() : cardOwnedForGood.Text();
            // After the event's end no reward can be reached any more, so nothing is said about the way there.
            if (hasEnded) return "";
            if (campCard != null) return cardNotYetOwned.Text();
            // A good outing may have opened the next spot already. Then this row doesn't announce it.
            bool opensNextSpot = row is { IsRewardEnd: true, spot_id: > 0 }
                && SysUser.GetEventOutingSpotObject(event_id, row.spot_id + 1) is not { open_flag: 1 };
            if (opensNextSpot)
            {
                string? nextSpot = OutingMapUtil.NameOf(eventRow?.outing_map_id ?? 0, row.spot_id + 1);
                return string.IsNullOrEmpty(nextSpot) ? "" : Common.SharpNumRelease.Text(nextSpot);
            }
            return row.IsloopReardPt
                ? Ev_Dialog_Text01.Text(SysString.CreateSeparatedString(row.min_event_point - eventPoint))
                : "";
        }
    }

    /// <summary>
    /// Counts the episodes of the event's story that the player will get at the same spot before this row's reward.
    /// </summary>
    static int CountEpisodesBefore(MEventPointRewardObjectExtension row, long eventPoint, int event_id) =>
        (SysMaster.GetEventPointRewardObjectList(event_id) ?? [])
            .Count(earlierRow => earlierRow.spot_id == row.spot_id
                && earlierRow.min_event_point > eventPoint && earlierRow.min_event_point < row.min_event_point
                && earlierRow.reward?.item_event_info is [{ type: (int)Sys.ItemType.EventStory }, ..]);
}
