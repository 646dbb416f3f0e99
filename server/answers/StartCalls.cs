/*
 * Registers the handlers for a client's start-up calls and builds each answer from the visit.
 * Calls marked needsNoPlayer are answered from the server's address and content version, or with a
 * bare OK for a crash report. The others draw on visit.World: GetBasicInfo tells the client
 * whether its revisions match the world's, while GetGameRules and GetEventInfo deliver rules and
 * tables stamped with that same World.Revision. GetBasicInfo is the one that enters the player and
 * sends the user's data.
 */
namespace Quorel.Server.Answers;

/// <summary>Answers the calls that a client makes before its first screen.</summary>
static class StartCalls
{
    const int TermsRevision = 1;

    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.NetworkConfig,
            visit => GetServerAddresses(visit.Server.Address.ToString()), needsNoPlayer: true);
        calls.Handle(Calls.InfoConfig, visit => GetConfig(visit.Server.Address.ToString()), needsNoPlayer: true);
        calls.Handle(Calls.VersionResource, GetResourceVersion, needsNoPlayer: true);
        calls.Handle(Calls.ReportCrashreport, (_, _) => enStatusCode.OK, needsNoPlayer: true);
        calls.Handle(Calls.GmtoolMakemaster, (visit, request) => GetBasicInfoAt(visit, request.make_master_time));
        calls.Handle(Calls.InfoBasic, GetBasicInfo);
        calls.Handle(Calls.InfoLow, GetGameRules);
        calls.Handle(Calls.InfoEvent, GetEventInfo);
    }

    /// <summary>
    /// The one address serves both as game server and as source of resources, each as a list with a
    /// single entry; ip does not depend on it.
    /// </summary>
    static Answer<Api.Network.Config.Response.Main> GetServerAddresses(string address) =>
        new Api.Network.Config.Response.Main { server = [address], resource = [address], ip = "127.0.0.1" };

    static Answer<Api.Version.Resource.Response.Main> GetResourceVersion(Visit visit,
        Api.Version.Resource.Request.Main request)
    {
        // This check comes first, so a replaced server refuses the client without reading any
        // content.
        if (visit.Server.IsReplaced) return enStatusCode.RequiredNewestVersion;
        // Must run before ResourceVersion is read, so that the answer names the version of the
        // content as it stands after this reading.
        visit.Server.ReadContent();
        return new Api.Version.Resource.Response.Main { version = visit.Server.ResourceVersion };
    }

    /// <summary>
    /// Pictures for banners lie in the folder "image" of the packed content, the game's own pages in "page".
    /// </summary>
    static Answer<Api.Info.Config.Response.Main> GetConfig(string address)
    {
        // Adds no slash between address and "page", so the address has to end with one: "A/" and
        // "store" give "A/page/store.html", but "A" would give "Apage/store.html".
        string Page(string name) => $"{address}page/{name}.html";
        return new Api.Info.Config.Response.Main
        {
            terms_revision = TermsRevision,
            base_url_resource = address,
            base_url_image = address,
            base_url_apple_review = "",
            url_store = Page("store"),
            url_mainte = Page("mainte"),
            url_news_all = Page("news"),
            url_news_event = Page("news-event"),
            url_news_trouble = Page("news-trouble"),
            url_scout = Page("scout"),
            url_specified = Page("specified"), // who runs the shop
            url_settlement = Page("settlement"), // how pearls are paid for
            url_before_inquiry = Page("inquiry"),
            url_terms = Page("terms"),
            url_privacypolicy = Page("privacy"),
            url_right = Page("rights"), // who made what
            url_help = Page("help"),
            url_actors_help = Page("help-actors"),
            url_transfer_twitter = Page("transfer"),
            url_backup_twitter = Page("backup"),
            url_daily_lesson = Page("daily-lesson"),
            url_cheer_result = Page("cheer-result"),
            url_cheer_point_description = Page("cheer-points"),
        };
    }

    static Answer<Api.Info.Basic.Response.Main> GetBasicInfo(Visit visit)
    {
        // Enter comes before anything is read for the answer, so whatever it changes in the user
        // or the world is already in what the client receives.
        visit.Enter();
        var master = visit.World.TablesAt(visit.Now);
        // The flags compare revisions as text: with World.Revision 7, a caller that sends "7" gets
        // 0, while "6" or no value at all gives 1. The number to match is the one sent as
        // low_revision by GetGameRules and as event_revision by GetEventInfo, so the three methods
        // must keep using the same source.
        master.low_revision_flag = visit.Caller.RevisionLow == visit.World.Revision.ToString() ? 0 : 1;
        master.event_revision_flag = visit.Caller.RevisionEvent == visit.World.Revision.ToString() ? 0 : 1;
        return new Api.Info.Basic.Response.Main
        {
            basic_revision = visit.World.Revision, master = master, user = visit.User
        };
    }

    /// <summary>
    /// Builds the tables for a date the request names instead of visit.Now. A time that ServerDate
    /// cannot read ends in BadRequest before any table is built. Unlike GetBasicInfo, it neither
    /// enters the player nor sets user or the revision flags.
    /// </summary>
    static Answer<Api.Info.Basic.Response.Main> GetBasicInfoAt(Visit visit, string? time)
    {
        if (!ServerDate.TryRead(time, out var date)) return enStatusCode.BadRequest;
        return new Api.Info.Basic.Response.Main
        {
            basic_revision = visit.World.Revision, master = visit.World.TablesAt(date)
        };
    }

    static Answer<Api.Info.Low.Response.Main> GetGameRules(Visit visit)
    {
        // Takes World.Master, not TablesAt, so the choice of rows here does not depend on the time
        // of the visit. The answer gets a new master object holding just the tables named below; a
        // further table reaches the client through this call only once it is added to that list.
        var (rules, master) = (visit.World.GameRules, visit.World.Master);
        return new Api.Info.Low.Response.Main
        {
            low_revision = visit.World.Revision,
            card = rules.card, story = rules.story, performance = rules.performance, user = rules.user,
            master = new()
            {
                m_product = master.m_product, m_chara = master.m_chara, m_chara_profile = master.m_chara_profile,
                m_skill_link = master.m_skill_link,
                m_illust_album = master.m_illust_album, m_workspot = master.m_workspot, m_item = master.m_item,
                m_title = master.m_title,
                m_music = master.m_music, m_task_rookie = master.m_task_rookie, m_player_rank = master.m_player_rank,
                m_story_act = master.m_story_act,
                m_story_episode = master.m_story_episode, m_etude_emotion = master.m_etude_emotion,
                m_voice = master.m_voice,
                m_voice_package = master.m_voice_package, m_emergency_flag = master.m_emergency_flag,
            },
        };
    }

    /// <summary>
    /// Works like GetGameRules, but for the event tables: they come from World.Master without
    /// regard to visit.Now, and tables left out of the new master object are not filled in.
    /// </summary>
    static Answer<Api.Info.Event.Response.Main> GetEventInfo(Visit visit)
    {
        var master = visit.World.Master;
        return new Api.Info.Event.Response.Main
        {
            event_revision = visit.World.Revision,
            master = new()
            {
                m_event_card_star = master.m_event_card_star, m_event_card_level = master.m_event_card_level,
                m_event_card_specialtraining = master.m_event_card_specialtraining,
                m_event_point_reward = master.m_event_point_reward,
                m_event_point_loop_reward = master.m_event_point_loop_reward,
                m_event_ranking_reward = master.m_event_ranking_reward,
                m_event_pebbpon = master.m_event_pebbpon, m_event_pebbpon_sheet = master.m_event_pebbpon_sheet,
                m_event_cheer_place = master.m_event_cheer_place, m_event_sd_talk = master.m_event_sd_talk,
                m_event_outing_spot = master.m_event_outing_spot,
            },
        };
    }
}
