/*
 * Checks rules that get their result from their arguments alone: searching rows, counting years,
 * mapping teams, screens and editions, and the growth of stamina. Most tests are tables of input
 * and expected output, with rows chosen at the borders where the result changes. No scene is set
 * up, so they don't belong to the "scene" collection.
 */
using Quorel.Core;
using Quorel.Rules;
using static Quorel.Core.AppScreen;

namespace Quorel.Tests.Core;

/// <summary>Look-ups and counts that need no running game.</summary>
public sealed class RuleTests
{
    /// <summary>
    /// The rows are strings here, and long.Parse reads the key out of each. They must be in
    /// ascending order of their keys; a key that is missing, or an empty list, gives null.
    /// </summary>
    [Theory]
    [InlineData(new long[] { 1, 3, 5, 7 }, 5, 5L)]
    [InlineData(new long[] { 1, 3, 5, 7 }, 1, 1L)]
    [InlineData(new long[] { 1, 3, 5, 7 }, 7, 7L)]
    [InlineData(new long[] { 1, 3, 5, 7 }, 4, null)]
    [InlineData(new long[] { 1, 3, 5, 7 }, 0, null)]
    [InlineData(new long[] { 9 }, 9, 9L)]
    [InlineData(new long[] { 9 }, 8, null)]
    [InlineData(new long[] { }, 1, null)]
    public void A_row_is_found_by_binary_search(long[] ids, long key, long? foundId) =>
        Assert.Equal(foundId?.ToString(), Sys.GetBinarySearch(key, ids.Length, i => ids[i].ToString(), long.Parse));

    /// <summary>
    /// The count is 1 from 30 August 2018 and grows on each 30 August, not at New Year: 31 January
    /// 2020 is still in year 2.
    /// </summary>
    [Theory]
    [InlineData("2018-08-30", 1)]
    [InlineData("2018-08-29", 0)]
    [InlineData("2019-08-29", 1)]
    [InlineData("2019-08-30", 2)]
    [InlineData("2019-09-01", 2)]
    [InlineData("2020-01-31", 2)]
    public void Years_are_counted_from_the_first_day(string date, int year) =>
        Assert.Equal(year, Sys.GetYearCount(DateTime.Parse(date)));

    [Theory]
    [InlineData(Sys.TeamType.SummerEnsemble, Sys.TeamType.Summer)]
    [InlineData(Sys.TeamType.Others, Sys.TeamType.Others)]
    [InlineData((Sys.TeamType)0, Sys.TeamType.Spring)]
    public void An_ensemble_belongs_to_a_troupe(Sys.TeamType team, Sys.TeamType troupe) =>
        Assert.Equal(troupe, Sys.ConvertTeam(team));

    /// <summary>
    /// A number may name an area without naming a screen, as 11 does. IDs are ulong, and 2159029261
    /// wouldn't fit into an int.
    /// </summary>
    [Theory]
    [InlineData(1029, ScreenType.Title_Top, AreaType.Title)]
    [InlineData(2159029261, ScreenType.Menu_Shop_Payment_Use, AreaType.Menu)]
    [InlineData(1059846, ScreenType.Mypage_Friend_List, AreaType.Mypage)]
    [InlineData(0, ScreenType.Free, AreaType.Free)]
    [InlineData(11, ScreenType.Free, AreaType.Friend)]
    [InlineData(14, ScreenType.Free, AreaType.Free)]
    public void A_number_names_a_screen(ulong id, ScreenType screen, AreaType area) =>
        Assert.Equal((screen, area), (GetScreen(id), GetArea(id)));

    /// <summary>
    /// ScreenIds must follow the order of the enum's values, so a new screen needs its number at
    /// the matching place.
    /// </summary>
    [Fact]
    public void Every_number_names_one_screen() =>
        Assert.Equal(Enum.GetValues<ScreenType>(), ScreenIds.Select(GetScreen));

    /// <summary>
    /// The first point comes after firstWait, each further one after secondsPerPoint: 460 = 100 + 2
    /// * 180 seconds make 3 points. From 10 to 60 it takes 100 + 49 * 180 = 8920 seconds, of which
    /// 8821 are left after 99.
    /// </summary>
    [Theory]
    [InlineData(10, 100, 180, 60, 99, 10, 1, 8821)]
    [InlineData(10, 100, 180, 60, 100, 11, 180, 8820)]
    [InlineData(10, 100, 180, 60, 460, 13, 180, 8460)]
    [InlineData(10, 100, 180, 60, 10900, 60, 180, 0)]
    [InlineData(65, 100, 180, 60, 50, 65, 50, 0)]
    [InlineData(3, 30, 1200, 5, 1230, 5, 1200, 0)]
    [InlineData(10, 50, 180, 60, 0, 10, 50, 8870)]
    public void Stamina_grows_with_time(
        int startPoints, int firstWait, int secondsPerPoint, int maxPoints, double secondsPassed, int expectedPoints,
        int expectedWait, int expectedSecondsToFull)
    {
        var stamina = new Stamina(startPoints, firstWait, secondsPerPoint);
        // The maximum stops the growth but takes nothing away: 65 points stay 65 with a maximum of
        // 60.
        Assert.Equal(expectedPoints, stamina.ComputePoints(secondsPassed, maxPoints));
        // The wait doesn't know the maximum, so it keeps running in rounds even when the points
        // are full.
        Assert.Equal(expectedWait, stamina.SecondsToNextPoint(secondsPassed));
        Assert.Equal(expectedSecondsToFull, stamina.SecondsToFull(secondsPassed, maxPoints));
    }

    [Theory]
    [InlineData(0, false, false, "")]
    [InlineData(1, true, false, "nim")]
    [InlineData(101, true, false, "tw")]
    [InlineData(102, false, false, "")]
    [InlineData(103, false, false, "")]
    [InlineData(1000, false, true, "nim")]
    [InlineData(2001, false, true, "uo")]
    [InlineData(3001, false, true, "cps")]
    [InlineData(4010, false, true, "tw google")]
    [InlineData(4015, false, true, "google")]
    [InlineData(4020, false, true, "tw mycard")]
    [InlineData(4021, false, false, "")]
    public void An_edition_is_known_by_its_number(int channelNumber, bool isIos, bool isAndroid, string kinds)
    {
        // C# casts any number to an enum, so numbers that are no known edition get here too, and
        // each check must then answer no.
        var edition = (OvoChannel)channelNumber;
        // An edition is made for a store or a country, whose short names stand here; "nim" and "uo" are stores.
        (bool IsOfKind, string Kind)[] kindChecks =
        [
            (edition.isIOSNim() || edition.isAndroidNim(), "nim"), (edition.isAndroidUo(), "uo"),
            (edition.isAndroidCps(), "cps"),
            (edition.isIOSTw() || edition.isAndroidTw(), "tw"), (edition.isAndroidTWGp(), "google"),
            (edition.isAndroidTWMc(), "mycard"),
        ];
        Assert.Equal(isIos, edition.isIOS());
        Assert.Equal(isAndroid, edition.isAndroid());
        // The kinds are joined in the order of kindChecks, so "tw google" depends on the place of
        // its entries.
        Assert.Equal(kinds, string.Join(' ', kindChecks.Where(check => check.IsOfKind).Select(check => check.Kind)));
    }
}
