using System.Globalization;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Rules.World;
using Consume = Quorel.Core.Sys.ScoutConsumeType;
using Scout = Quorel.Core.Sys.ScoutType;

namespace Quorel.Rules;

/// <summary>When a draw is open to a player, how many cards it brings, and which.</summary>
public static class ScoutRules
{
    /// <summary>
    /// What a player has used up of a draw: today's turn, an offer that comes once, the whole draw, a free day, or a
    /// card that can be chosen once.
    /// </summary>
    public enum UsedUp { TodaysDraw = 1, OneTimeOffer, WholeDraw, FreeDay, ChosenCard }

    /// <summary>The free draw of the tutorial, which never comes again.</summary>
    public const int TutorialPremiumId = 1;

    const int LastDayOfStartDash = 7;

    /// <summary>The number of cards that a draw brings; 0 for a way to pay that doesn't exist.</summary>
    public static int CardCount(Scout type, Consume payment) => payment switch
    {
        Consume.DiamondPurchase => type == Scout.Premium ? 1 : 10,
        Consume.DiamondSingle => 1,
        Consume.DiamondContinuous or Consume.FreeContinuous => 10,
        Consume.Item => type == Scout.FreeMedal ? 10 : 1,
        _ => 0,
    };

    /// <summary>Whether one of the ten cards is sure to be a good one.</summary>
    public static bool HasSureCard(Scout type, Consume payment) =>
        CardCount(type, payment) == 10 && payment != Consume.Item && type != Scout.Friend;

    /// <summary>The bonus that comes with the cards. Free draws have none.</summary>
    public static ItemEventInfoRootObject? Bonus(MScoutObject scout, Consume payment) => payment switch
    {
        Consume.DiamondSingle => scout.bonus_once,
        Consume.DiamondContinuous => scout.bonus_continuously,
        // This kind of draw brings ten cards, but its bonus is in the field that other draws have for a single card.
        Consume.DiamondPurchase when scout.scout_type == (int)Scout.Compensation => scout.bonus_once,
        _ => null,
    };

    public static bool HasUsedUp(UScoutLimitedObject[]? rows, int scout, UsedUp what) =>
        rows?.Any(row => (row.scout_id, row.limited_period_type) == (scout, (int)what)) == true;

    /// <summary>
    /// The number of free days that are still to come, with today unless it was used. Free days for which there is no
    /// time before the draw ends are lost.
    /// </summary>
    public static int FreeDays(MScoutObject scout, UScoutLimitedObject[]? rows, DateTime now)
    {
        int freeDaysLeft = (scout.free_continuously_times ?? 0) - (rows ?? []).Count(row => IsFreeDay(row, scout));
        if (freeDaysLeft <= 0) return 0;
        if (scout.ed_date == null) return freeDaysLeft;
        var endDate = ParseDate(scout.ed_date);
        if (now > endDate) return 0;
        int daysLeft = (endDate.Date - now.Date).Days + (IsFreeDayUsed(scout, rows, now) ? 0 : 1);
        return Math.Min(freeDaysLeft, daysLeft);
    }

    public static bool IsFree(MScoutObject scout, UScoutLimitedObject[]? rows, DateTime now) =>
        FreeDays(scout, rows, now) > 0 && !IsFreeDayUsed(scout, rows, now);

    /// <summary>
    /// Whether a draw that is open once a day was used on this day of the calendar, whichever draw it was.
    /// </summary>
    public static bool IsUsedToday(UScoutLimitedObject[]? rows, DateTime now) =>
        rows?.Any(row => row.limited_period_type == (int)UsedUp.TodaysDraw
            && ParseDate(row.scout_date!).Date == now.Date) == true;

    /// <summary>The last moment at which the beginners' draw is open.</summary>
    public static DateTime GetStarDashTermDate(string registrationDate) =>
        ParseDate(registrationDate).Date.AddDays(LastDayOfStartDash + 1).AddSeconds(-1);

    /// <summary>Whether the player hasn't used up the draw, and it hasn't ended. Its beginning isn't checked.</summary>
    public static bool IsOpen(MScoutObject scout, UserObject user, DateTime now)
    {
        if (scout.ed_date is { } end && now > ParseDate(end)) return false;
        return (Scout)scout.scout_type switch
        {
            Scout.StartDush => CheckStartDashActive(scout, user, now),
            Scout.Choice => !HasUsedUp(user.u_scout_limited, scout.scout_id, UsedUp.WholeDraw),
            Scout.RevivalBD => !HasUsedUp(user.u_scout_limited, scout.scout_id, UsedUp.WholeDraw)
                && IsInTime(scout, user, now),
            Scout.FreeMedal => !HasUsedUp(user.u_scout_limited, scout.scout_id, UsedUp.OneTimeOffer)
                && IsInTime(scout, user, now),
            _ => true,
        };
    }

    /// <summary>Whether the beginners' draw is still open.</summary>
    public static bool CheckStartDashActive(MScoutObject scout, UserObject user, DateTime now)
    {
        bool isBeginner = now <= GetStarDashTermDate(user.in_date!);
        return isBeginner && !HasUsedUp(user.u_scout_limited, scout.scout_id, UsedUp.WholeDraw);
    }

    /// <summary>How likely a draw is to give a card.</summary>
    public readonly record struct Chance(int Card, int Rarity, double Percent);

    /// <summary>The chances of a draw's cards, by which the server draws. The page with details shows them.</summary>
    /// <param name="isSureCard">Whether to give the chances of the good card that is sure among ten.</param>
    public static List<Chance> ComputeOdds(WorldData world, int scout, bool isSureCard = false)
    {
        var rows = world.s_scout!.Where(row => row.scout_id == scout && row.what == "draw").ToList();
        int minRarityOfSureCard = int.Parse(world.s_rule!.First(static rule => rule.name == "draw_tenth").value!,
            CultureInfo.InvariantCulture);
        if (isSureCard && rows.Exists(row => row.rarity >= minRarityOfSureCard))
            rows.RemoveAll(row => row.rarity < minRarityOfSureCard);
        double percentSum = rows.Sum(ReadPercent);
        // A card that is named twice comes twice as often.
        return [.. rows.SelectMany(row => row.cards!.GroupBy(static card => card)
            .Select(card => new Chance(card.Key, row.rarity ?? 0,
                100 * ReadPercent(row) / percentSum * card.Count() / row.cards!.Length)))];

        static double ReadPercent(ScoutRow row) => double.Parse(row.percent!, CultureInfo.InvariantCulture);
    }

    static bool IsFreeDay(UScoutLimitedObject row, MScoutObject scout) =>
        (row.scout_id, row.limited_period_type) == (scout.scout_id, (int)UsedUp.FreeDay);

    static bool IsFreeDayUsed(MScoutObject scout, UScoutLimitedObject[]? rows, DateTime now) =>
        rows?.Any(row => IsFreeDay(row, scout) && ParseDate(row.scout_date!).Date == now.Date) == true;

    static bool IsInTime(MScoutObject scout, UserObject user, DateTime now) =>
        scout.early_ed_date == null || now <= ParseDate(scout.early_ed_date)
            || user.u_scout_extend?.Any(row => row.scout_id == scout.scout_id) == true;

    static DateTime ParseDate(string text) => DateTime.Parse(text, CultureInfo.InvariantCulture);
}
