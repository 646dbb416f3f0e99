/*
 * Draws another player's card on an icon and, for a whole player, adds name, rank and the time
 * since the last login. FriendCard makes the icon at the first Show and uses it again, so later
 * calls must replace what an earlier card left. FriendCardInfo hands the leading card, which may
 * be null, to that Show.
 */
using Quorel.Features.Cards;
using Words = Quorel.Text.FixedStringAppStringFriend.ID;

namespace Quorel.Features.Friend;

/// <summary>A card of another player. Held, it tells all about itself.</summary>
public class FriendCard : Component
{
    [Authored] SceneObject m_linkIcon = null!;
    UICardIcon? m_icon;

    /// <param name="leads">The first of a line-up.</param>
    public void Show(FriendData.Card? card, string tagName, bool level = true, bool leads = false)
    {
        m_icon ??= AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, m_linkIcon, tagName).First<UICardIcon>()!;
        // For an empty place, null replaces the handler of an earlier card, which a long tap would
        // otherwise still open.
        LongTapHelper.Get(m_icon.col.Object).OnLongTap = card == null ? null : () => Open(card);
        if (card == null)
        {
            m_icon.DisableAll();
            m_icon.SetTexture(-1, false, tagName);
            return;
        }
        m_icon.Show(card.id, tagName);
        if (level) m_icon.ShowLevel(card.lv, SysMaster.GetCardMaxLevel(card.id));
        m_icon.ShowRibbon(leads ? UICardIcon.Ribbon.Lead : UICardIcon.Ribbon.None);
    }

    public static void Open(FriendData.Card card) =>
        StaticDialog.CardDetail_InOtherCard(card.id, card.lv, card.intimacy, card.training, card.skillLvStar, card.skillLvAdlib, null, null, null, null);
}

/// <summary>Somebody: their first card, name and rank, and when they were last here.</summary>
public sealed class FriendCardInfo : FriendCard
{
    /// <summary>Nobody counts further back.</summary>
    const int MostDays = 30;

    [Authored] Label m_name = null!, m_rank = null!, m_time = null!;

    public void Show(FriendData friend, string tagName)
    {
        Show(friend.CardLeader, tagName);
        (m_name.Text, m_rank.Text, m_time.Text) =
            (Label.AsWritten(friend.name), $"{SysString.GetCommon(FixedStringAppStringCmn.ID.Rank)} {friend.rank}", TimeSince(friend.dateLogin));
    }

    /// <summary>"3 d ago", "5 h ago", "12 min ago".</summary>
    public static string TimeSince(DateTime date)
    {
        var span = AppUser.Date - date;
        // The largest unit above zero wins and the rest is dropped: 1 day 5 hours gives 1 day, 40
        // seconds give 0 minutes. From 30 days on the count stays 30. A date in the future gives 0
        // minutes.
        var (count, unit) = span.Days >= MostDays ? (MostDays, Words.DayOver) : span.Days > 0 ? (span.Days, Words.DayBefore) : span.Hours > 0
            ? (span.Hours, Words.HourBefore)
            : (Math.Max(span.Minutes, 0), Words.MinuteBefore);
        return $"{count}{SysString.GetFriend(unit)}";
    }
}
