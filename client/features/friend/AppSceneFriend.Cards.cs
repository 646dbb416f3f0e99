namespace Quorel.Features.Friend;

// Cards of other players. Nothing here needs the friends' screen, so shows use it for their guests, too.
public sealed partial class AppSceneFriend
{
    /// <summary>The days after which every login is shown as equally long ago.</summary>
    const int LonginDayOver = 30;

    /// <summary>A card of another player. A long tap on it opens its details.</summary>
    public class CardIcon : Component
    {
        [Authored] SceneObject m_linkIcon = null!;
        UICardIcon? m_icon;

        /// <param name="isLeader">Whether the card is the first of a line-up.</param>
        public void Setup(FriendData.Card? card, Tag tagName, bool showsLevel = true, bool isLeader = false)
        {
            m_icon ??= AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, m_linkIcon, tagName);
            // An empty icon asks the player to add a card, which is impossible in another player's line-up.
            m_icon.Object.Active = card != null;
            if (card == null) return;
            LongTapHelper.Get(m_icon.col.Object).OnLongTap = () => OpenDialogProfile(card);
            m_icon.Show(card.id, tagName);
            if (showsLevel) m_icon.ShowLevel(card.lv, SysMaster.GetCardMaxLevel(card.id));
            m_icon.ShowRibbon(isLeader ? UICardIcon.Ribbon.Lead : UICardIcon.Ribbon.None);
        }
    }

    /// <summary>Another player: the first card of the line-up, the name, the rank and the last login.</summary>
    public sealed class CardInfo : CardIcon
    {
        [Authored] Label m_name = null!, m_rank = null!, m_time = null!;

        public void Setup(FriendData friend, Tag tagName)
        {
            Setup(friend.CardLeader, tagName);
            m_name.Text = Label.EscapeColourCodes(friend.name);
            m_rank.Text = $"{Common.Rank.Text()} {friend.rank}";
            SetLoginTimeLabel(m_time, friend.dateLogin);
        }
    }

    public static void OpenDialogProfile(FriendData.Card card) =>
        StaticDialog.CardDetail_InOtherCard(card.id, card.lv, card.intimacy, card.training, card.skillLvStar,
            card.skillLvAdlib, OnIn: null, OnOut: null, parameter_coefficient: null, seasonBadges: null);

    /// <summary>
    /// Shows how long ago a login was: "3 d ago", "5 h ago", "12 min ago"; in the label's own sentence if it has one.
    /// </summary>
    public static void SetLoginTimeLabel(Label label, DateTime date)
    {
        var timeSinceLogin = AppUser.Date - date;
        var (unitCount, unit) = timeSinceLogin switch
        {
            { Days: >= LonginDayOver } => (LonginDayOver, DayOver), // "30+ d ago"
            { Days: > 0 } => (timeSinceLogin.Days, DayBefore),
            { Hours: > 0 } => (timeSinceLogin.Hours, HourBefore),
            _ => (Math.Max(timeSinceLogin.Minutes, 0), MinuteBefore),
        };
        label.Text = Sys.GetFixedString(label, unitCount, unit.Text()) ?? $"{unitCount}{unit.Text()}";
    }
}
