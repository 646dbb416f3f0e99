using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusLimited;
using Comm.Core.Api.Mypage.Mypage.Response.ULoginbonusLimited;

namespace Quorel.Server.Answers;

/// <summary>Answers the call of the home page, with the gifts for the first visit of a day.</summary>
static class HomeCalls
{
    /// <summary>
    /// After the tutorial a sign-in within this time counts as the same visit, and brings no gifts yet.
    /// </summary>
    static readonly TimeSpan s_stillPlayingTime = TimeSpan.FromHours(1);

    /// <summary>The time before presents expire from which on the home page reminds of them.</summary>
    static readonly TimeSpan s_expiryWarningTime = TimeSpan.FromDays(3);

    public static void AddTo(CallTable calls) => calls.Handle(Calls.MypageMypage, GetHomePage);

    static Answer<Api.Mypage.Mypage.Response.Main> GetHomePage(Visit visit)
    {
        var (worldData, notes) = (visit.World.Data, visit.Player.Notes);
        visit.FinishEvents(); // one may have ended since the player came in
        bool ExpiresSoon(UBoxObject present)
        {
            if (present.limit_date is not { } limit) return false;
            var timeLeft = ServerDate.Read(limit) - visit.Now;
            return timeLeft > TimeSpan.Zero && timeLeft <= s_expiryWarningTime;
        }
        var answer = new Api.Mypage.Mypage.Response.Main
        {
            m_loginbonus = worldData.m_loginbonus, m_loginbonus_rookie = worldData.m_loginbonus_rookie,
            m_loginbonus_just = worldData.m_loginbonus_just,
            m_loginbonus_limited = [.. worldData.m_loginbonus_limited!.Where(row => visit.HasCome(row.op_date)
                && !visit.IsPast(row.ed_date))],
            u_loginbonus = new(), u_loginbonus_rookie = new(), u_loginbonus_just = new(), u_loginbonus_limited = [],
            box_alert_flag = visit.User.u_box?.Any(ExpiresSoon) == true ? 1 : 0,
            product_hide = string.Join(',', ShopCalls.SoldOutProducts(visit)),
            product_alreadyBuy = string.Join(',', visit.User.u_product?.Select(row => row.product_id) ?? []),
            pay_type_sdk_report = 1, // comes back with orders of pearls
        };
        if (notes.bonus_day != visit.Day && !HasJustEndedTutorial(visit)) GiveBonuses(visit, answer);
        // Titles for a visit at night are given at once. They can't wait for the day's gifts, which most players have
        // had long before.
        bool isNight = visit.Now.TimeOfDay < visit.World.DayStart;
        if (isNight) visit.EarnTitles("hour", hour => visit.Now.Hour >= int.Parse(hour!));
        ShopCalls.SendPurchaseTables(visit);
        // An event may have ended in a call whose answer can't carry the announcements for the home page.
        visit.Player.SendTable(nameof(visit.User.u_mypage_announce));
        return answer;
    }

    /// <summary>
    /// Whether the player has only just ended the tutorial, which leads back to the title. Whoever signs in again at
    /// once was never away, so the greeting and the first log-in gift wait until the next day.
    /// </summary>
    static bool HasJustEndedTutorial(Visit visit)
    {
        if (visit.Player.Notes is not { TutorialEnd: { } tutorialEnd, LastSignIn: { } signInDate }) return false;
        var tutorialEndTime = ServerDate.Read(tutorialEnd);
        var signInTime = ServerDate.Read(signInDate);
        return signInTime - tutorialEndTime < s_stillPlayingTime
            && visit.DayOf(signInTime) == visit.DayOf(tutorialEndTime);
    }

    /// <summary>Gives the gifts for the first visit of a day, and names them in the answer.</summary>
    static void GiveBonuses(Visit visit, Api.Mypage.Mypage.Response.Main answer)
    {
        var worldData = visit.World.Data;
        var notes = visit.Player.Notes;
        var limitedBonuses = answer.m_loginbonus_limited!;
        notes.DaysInARow = notes.bonus_day == visit.DayBefore ? notes.DaysInARow + 1 : 1;
        notes.bonus_day = visit.Day;
        notes.bonus_days = notes.bonus_days + 1;
        visit.CountDeed(Deed.Days);
        // Of titles that were earned together only the last was announced. The others follow, one a day.
        visit.Announcements.last_get_title_id ??= visit.User.u_title?.LastOrDefault(title => title.receipt_flag == 0
            && notes.told_titles?.Any(announcedTitle => announcedTitle.id == title.title_id) != true)?.title_id;
        (answer.friend_flower_count, answer.friend_support_count, int posies) = visit.ReceiveFriendsGifts();
        answer.total_friend_point = (uint)posies;
        visit.RecordHighest(Deed.DaysRunning, notes.DaysInARow);

        if (notes.rookie_days < worldData.m_loginbonus_rookie!.Length)
        {
            var todaysGift = worldData.m_loginbonus_rookie[notes.rookie_days++];
            GiveGift(visit, "login", todaysGift.type, todaysGift.num, todaysGift.option_id);
            answer.u_loginbonus_rookie!.login_count = todaysGift.login_normal_count;
        }
        else
        {
            int daysAfterRookieGifts = notes.bonus_days - worldData.m_loginbonus_rookie.Length;
            var todaysGift = worldData.m_loginbonus![(daysAfterRookieGifts - 1) % worldData.m_loginbonus.Length];
            GiveGift(visit, "login", todaysGift.type, todaysGift.num, todaysGift.option_id);
            answer.u_loginbonus!.login_count = todaysGift.login_normal_count;
        }
        // The client counts the days since the player registered. Gifts of days on which he was away come afterwards.
        int daysSinceStart = (visit.Now - ServerDate.Read(visit.User.in_date!).Date).Days + 1;
        var milestones = worldData.m_loginbonus_just!
            .Where(row => row.just_num is var days && days > notes.LastGiftDay && days <= daysSinceStart)
            .ToList();
        answer.u_loginbonus_just!.login_count = milestones.LastOrDefault()?.just_num; // the number of days
        // The greeting shows only the last gift. Those before it come as presents, which say what they are for.
        foreach (var milestone in milestones)
        {
            bool isShown = milestone == milestones[^1];
            GiveGift(visit, "login_days", milestone.type, milestone.num,
                milestone.option_id, days: milestone.just_num, asPresent: !isShown);
        }
        notes.LastGiftDay = daysSinceStart;
        foreach (int id in limitedBonuses.Select(row => row.loginbonus_limited_id).Distinct())
        {
            var bonusNote = Rows.GetOrAdd(ref notes.limited_bonus, row => row.id == id, () => new() { id = id });
            var todaysGift = limitedBonuses.FirstOrDefault(row =>
                row.loginbonus_limited_id == id && row.login_limited_count == bonusNote.count + 1);
            if (todaysGift is null) continue;
            GiveGift(visit, "login_limited", todaysGift.type, todaysGift.num, todaysGift.option_id);
            Rows.Add(ref answer.u_loginbonus_limited,
                new ULoginbonusLimitedObject { loginbonus_limited_id = id, login_count = ++bonusNote.count });
        }
        answer.m_loginbonus_limited = [.. limitedBonuses.Select(row => WithShownDates(row, visit.Now))];
    }

    /// <summary>Copies a bonus, with its dates written as the client shows them.</summary>
    static MLoginbonusLimitedObject WithShownDates(MLoginbonusLimitedObject row, DateTime now)
    {
        var shownRow = Wire.Copy(row);
        shownRow.op_date = ShownDay(row.op_date!);
        shownRow.ed_date = ShownDay(row.ed_date!);
        return shownRow;

        string ShownDay(string date) => DisplayText.Day(ServerDate.Read(date), now);
    }

    static void GiveGift(Visit visit, string from, int type, int count, int? id,
        int days = 0, bool asPresent = false) =>
            visit.Give([new() { type = type, num = count, option_id = id }], visit.PresentText(from, days), asPresent);
}
