namespace Quorel.Features.Friend;

// Cards of other players. They need nothing of the screen, so shows ask after their guests with them.
public sealed partial class AppSceneFriend
{
    /// <summary>Nobody counts further back, in days.</summary>
    const int LonginDayOver = 30;

    /// <summary>A card of another player. Held, it tells all about itself.</summary>
    public class CardIcon : Component
    {
        [Authored] SceneObject m_linkIcon = null!;
        UICardIcon? m_icon;

        /// <param name="leads">The first of a line-up.</param>
        public void Setup(FriendData.Card? card, Tag tagName, bool isLv = true, bool leads = false)
        {
            m_icon ??= AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, m_linkIcon, tagName);
            // A free place would ask for a card, and nobody adds any to other players' line-ups.
            m_icon.Object.Active = card != null;
            if (card == null) return;
            LongTapHelper.Get(m_icon.col.Object).OnLongTap = () => OpenDialogProfile(card);
            m_icon.Show(card.id, tagName);
            if (isLv) m_icon.ShowLevel(card.lv, SysMaster.GetCardMaxLevel(card.id));
            m_icon.ShowRibbon(leads ? UICardIcon.Ribbon.Lead : UICardIcon.Ribbon.None);
        }
    }

    /// <summary>Somebody: their first card, name and rank, and when they were last here.</summary>
    public sealed class CardInfo : CardIcon
    {
        [Authored] Label m_name = null!, m_rank = null!, m_time = null!;

        public void Setup(FriendData friend, Tag tagName)
        {
            Setup(friend.CardLeader, tagName);
            (m_name.Text, m_rank.Text) = (Label.AsWritten(friend.name), $"{Common.Rank.Text()} {friend.rank}");
            SetLoginTimeLabel(m_time, friend.dateLogin);
        }
    }

    public static void OpenDialogProfile(FriendData.Card card) =>
        StaticDialog.CardDetail_InOtherCard(card.id, card.lv, card.intimacy, card.training, card.skillLvStar,
            card.skillLvAdlib, null, null, null, null);

    /// <summary>"3 d ago", "5 h ago", "12 min ago", in the label's own sentence if it has one.</summary>
    public static void SetLoginTimeLabel(Label label, DateTime date)
    {
        var span = AppUser.Date - date;
        var (count, unit) = span.Days >= LonginDayOver
            ? (LonginDayOver, DayOver)
            : span.Days > 0 ? (span.Days, DayBefore)
            : span.Hours > 0 ? (span.Hours, HourBefore)
            : (Math.Max(span.Minutes, 0), MinuteBefore);
        label.Text = Sys.GetFixedString(label, count, unit.Text()) ?? $"{count}{unit.Text()}";
    }
}
