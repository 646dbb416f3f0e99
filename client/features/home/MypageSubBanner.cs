/*
 * Fills the small strip and answers what its front banner leads to. Initialize keeps the master
 * rows of the strip's display type, asks FindScreenIds which screens matter now, and adds the
 * matching banners that pass checkEventOpen. FindScreenIds also sets m_revivalEventOpen, which
 * checkEventOpen reads, so it has to run first. GetPopType and GetBannerEventId look only at
 * banners without a transition_link, and the home page's label builds on their answers.
 */
namespace Quorel.Features.Home;

/// <summary>The small strip of banners: the beginners' tasks for a new player, later the event that runs.</summary>
public sealed class MypageSubBanner : MypageBannerBase
{
    /// <summary>The display type of banners in the small strip.</summary>
    public const int SubStrip = 2;
    const ulong EventScreen = AppScreen.ScreenId_Mypage_EventTop,
        RevivalScreen = AppScreen.ScreenId_Mypage_RevivalEventSelect,
        HelpScreen = AppScreen.ScreenId_Menu_Help, RookieScreen = AppScreen.ScreenId_Mypage_Mission_Rookie;

    MMypageBannerObject[] m_bannerCacheList = [];
    /// <summary>
    /// Set only once FindScreenIds gets as far as the events. The help and beginner lists return
    /// earlier, but their banners skip the check that reads this.
    /// </summary>
    bool m_revivalEventOpen;

    public override void Initialize(Action tapBannerAction, Action changeBannerAction)
    {
        base.Initialize(tapBannerAction, changeBannerAction);
        m_bannerCacheList =
            [.. (SysMaster.Instance.m_mypage_banner ?? []).Where(static banner => banner.display_type == SubStrip)];
        // The order of the screens is the order in the strip: with [RevivalScreen, EventScreen],
        // the banners for choosing an old event precede those of events, whatever their order in
        // the master data.
        foreach (ulong screenId in FindScreenIds())
            bannerObjList.AddRange(m_bannerCacheList.Where(banner => ScreenIdOf(banner) == screenId
                && (screenId is HelpScreen or RookieScreen || checkEventOpen(banner))));
        CreateBannerItem(Item2Path, "subBanner", BannerWidth);
    }

    /// <summary>The value of <see cref="GetPopType"/> for a banner that leads to the choice of old events.</summary>
    public const int RevivalPopType = 1;

    /// <summary>Returns 1 when the banner in front leads to the choice of old events, else 0.</summary>
    public int GetPopType() =>
        FrontBanner is { transition_link: null } banner && ScreenIdOf(banner) == RevivalScreen ? RevivalPopType : 0;

    /// <summary>The event that the banner in front leads to, or 0.</summary>
    public int GetBannerEventId() =>
        FrontBanner is { transition_link: null } banner && TypeOf(banner) is "event" or "eventRevival"
            && int.TryParse(ParamOf(FrontBanner!), out int id)
            ? id
            : 0;

    IEnumerable<ulong> FindScreenIds()
    {
        if (!AppSceneMypage.TaskRookieAllClear()) return [RookieScreen];
        if (SysMaster.Instance.m_event is not { Length: > 0 } events) return [HelpScreen];
        // The first revival row alone decides, and its event must be found with an end flag of 0.
        m_revivalEventOpen = SysMaster.Instance.m_event_revival is [var revival, ..]
            && SysMaster.GetEventObjectPassEventId(revival.event_id) is { event_ed_flag: 0 };
        bool hasChosenEncore = SysUser.Instance.u_event_revival_select is { event_id: > 0 };
        if (!m_revivalEventOpen || hasChosenEncore) return [EventScreen];
        // An event can be flagged as ended before its ed_date has passed. Until then its banner
        // stays, behind the revival choice.
        bool hasJustEnded = events.Any(static row => !Sys.IsRevivalEvent(row.event_type)
            && row is { event_ed_flag: 1, ed_date: { } endDate } && SysRequest.StringToDate(endDate) >= AppUser.Date);
        return hasJustEnded ? [RevivalScreen, EventScreen] : [RevivalScreen];
    }

    bool checkEventOpen(MMypageBannerObject banner)
    {
        if (banner.transition_type == (int)TransitionType.NextScene) return false;
        if (TypeOf(banner) != "eventRevival") return true;
        if (!int.TryParse(ParamOf(banner), out int eventOrRevivalId)) return false;
        int chosenEventId = SysUser.Instance.u_event_revival_select?.event_id ?? 0;
        // Here the parameter is an event_revival_id, while below it is compared with an event_id.
        // The list can't be null, as m_revivalEventOpen is true only if it has a first row.
        if (ScreenIdOf(banner) == RevivalScreen)
            return chosenEventId == 0 && m_revivalEventOpen
                && SysMaster.Instance.m_event_revival!.Any(row => row.event_revival_id == eventOrRevivalId);
        return chosenEventId == eventOrRevivalId
            && SysMaster.GetEventObjectPassEventId(eventOrRevivalId) is { ed_date: { } endDate }
            && SysRequest.StringToDate(endDate) >= AppUser.Date;
    }

    static ulong ScreenIdOf(MMypageBannerObject banner)
    {
        // A transition_link wins over the url. Without one, a missing or unreadable screen number
        // gives 0.
        if (banner.transition_link is { } screenId) return (ulong)screenId;
        return ulong.TryParse(FindValue(banner.url ?? "", Search.ScreenId), out ulong screen) ? screen : 0;
    }

    static string? TypeOf(MMypageBannerObject banner) => ValueOf(banner.url ?? "", Search.Type); // from its link
    static string? ParamOf(MMypageBannerObject banner) => ValueOf(banner.url ?? "", Search.Param);
}
