/*
 * Fills one row of the ranking list in a single Init call. The caller passes the reward row, the
 * best place of that row and the current point borders; the icons and names come from the shared
 * helpers. Init keeps none of this in fields, so calling it again with other data is enough to
 * reuse the row.
 */
namespace Quorel.Features.Mission;

/// <summary>
/// A row with the rewards for some places of a ranking, and the points that these places ask for now.
/// </summary>
public sealed class UIDialogRewardListItem02 : UIScrollViewItem
{
    /// <summary>The number of rows, from the first one, that have a medal.</summary>
    const int MedalCount = 3;

    [Authored] Label m_rankingLabel = null!, m_borderPoint = null!;
    [Authored] Sprite m_medal = null!;
    [Authored] Slot[] m_slot = [];

    [Authored]
    public sealed class Slot
    {
        public SceneObject m_panel = null!;
        public Picture m_reward = null!;
        public Label m_item = null!;
    }

    /// <param name="max_event_ranking_prev">The best place of the row.</param>
    public void Init(MEventRankingRewardObject eventObject, int max_event_ranking_prev,
        RankingBorderInfoObject[]? rankingBorderInfoObject, Tag tagName)
    {
        int firstPlace = max_event_ranking_prev;
        int lastPlace = eventObject.max_event_ranking;
        // A row for places 4 to 10 reads "4–10", while a row for place 1 alone reads just "1".
        string places = firstPlace == lastPlace ? $"{lastPlace}" : $"{firstPlace}–{lastPlace}";
        m_medal.Object.Active = eventObject.event_ranking_reward_id <= MedalCount;
        // The clamp keeps the sprite name between Place_1 and Place_3. Row 7 gets Place_3, which
        // doesn't show because its medal is switched off above.
        m_medal.Name = $"Place_{Math.Clamp(eventObject.event_ranking_reward_id, 1, MedalCount)}";
        m_rankingLabel.Text = Sys.GetFixedString(m_rankingLabel, places) ?? "";
        // Both ids must match. Without a list or a matching entry this stays null, and the label
        // below shows a dash instead of points.
        long? borderPoints = rankingBorderInfoObject?.FirstOrDefault(border =>
            (border.event_id, border.event_ranking_reward_id)
            == (eventObject.event_id, eventObject.event_ranking_reward_id))?.event_point;
        int? pointNameId = SysMaster.GetEventObjectPassEventId(eventObject.event_id)?.event_point_name_id;
        m_borderPoint.Text = borderPoints is { } points
            ? Ev_InfoSet19.Text($"{points:#,0} {SysString.GetEventPointName(pointNameId, points)}")
            : "–";
        var rewards = eventObject.reward?.item_event_info ?? [];
        for (int i = 0; i < m_slot.Length; i++)
        {
            // The loop runs over the slots, not the rewards, so that slots left over from a row
            // with more rewards are hidden.
            m_slot[i].m_panel.Active = i < rewards.Length;
            if (i >= rewards.Length) continue;
            var reward = rewards[i];
            m_slot[i].m_reward.Texture = AppResourceManager.Load<Texture>(
                SysPath.GetIcon(reward.type, reward.option_id), tagName);
            m_slot[i].m_item.Text = SysString.GetRewardItem(reward.type, reward.option_id,
                SysString.CardNameType.CardName_CharaName_twoLine, SysString.TitleNameType.OneLine) + "\n"
                    + SysString.GetRewardCount(reward.type, reward.num, reward.option_id);
        }
    }
}
