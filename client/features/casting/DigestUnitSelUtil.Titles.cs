/*
 * Chooses a title and its flow texts by the kind of show, once for the list of guests and once for
 * the units, and hands them to ShowTitles. That method inserts the name of the points and passes
 * the lines to StaticMenu. The first text of each array is the title. EmergencyFlag reads the data
 * of the current AppSceneDigest and not the argument, so both setters need that screen to exist
 * and to hold the same show.
 */
using Words = Quorel.Text.FixedStringAppStringDigestUnitSel.ID;

namespace Quorel.Features.Casting;

// What the title bar says while a show is cast.
public static partial class DigestUnitSelUtil
{
    /// <summary>
    /// Arms are tried from top to bottom, so a guarded arm must stand before the unguarded one of
    /// its kind. Duels have no arm here and reach the last one, whose Dg_Title06_FlowText01 then
    /// speaks of claps.
    /// </summary>
    public static void SetTitleBarText_Guest(DigestData.Info showInfo) => ShowTitles(showInfo, showInfo.BasicInfo switch
    {
        { IsEvent: false } => [Dg_Title02, Dg_Title02_FlowText01, Dg_Title02_FlowText02, Dg_Title02_FlowText03],
        { IsEventOuting: true } when IsOutingAfterEvent(showInfo) =>
            [Dg_Title02, Dg_Title02_FlowText01, Dg_Title05_FlowText02, Dg_Title02_FlowText02],
        { IsEventOuting: true } =>
            [Dg_Title02, Dg_Title10_FlowText09, Dg_Title05_FlowText02, Dg_Title02_FlowText01],
        { IsEventCamp: true } when EmergencyFlag => [Dg_Title02, Dg_Title09_FlowText01, Dg_Title09_FlowText03],
        { IsEventCamp: true } => [Dg_Title02, Dg_Title09_FlowText01, Dg_Title09_FlowText03, Dg_Title09_FlowText02],
        _ => [Dg_Title02, Dg_Title06_FlowText01, Dg_Title05_FlowText02, Dg_Title05_FlowText03],
    });

    /// <summary>
    /// An outing of type VeryHard fails the first outing arm, passes EmergencyFlag and gets
    /// Dg_Title07; an ordinary outing falls through to Dg_Title06. The duel arm stands before the
    /// general EmergencyFlag arm, so duels keep their own title.
    /// </summary>
    public static void SetTitleBarText(DigestData.Info showInfo) => ShowTitles(showInfo, showInfo.BasicInfo switch
    {
        { IsEvent: false } => [Dg_Title01, Dg_Title01_FlowText01, Dg_Title01_FlowText02, Dg_Title01_FlowText03],
        { IsEventOuting: true } when IsOutingAfterEvent(showInfo) =>
            [Dg_Title06, Dg_Title10_FlowText07, Dg_Title10_FlowText08],
        { IsEventOuting: true } when EmergencyFlag =>
            [Dg_Title07, Dg_Title10_FlowText04, Dg_Title10_FlowText05, Dg_Title10_FlowText06],
        { IsEventOuting: true } =>
            [Dg_Title06, Dg_Title10_FlowText01, Dg_Title10_FlowText02, Dg_Title10_FlowText03],
        { IsEventCamp: true } when EmergencyFlag =>
            [Dg_Title04, Dg_Title04_FlowText01, Dg_Title04_FlowText04, Dg_Title04_FlowText05],
        { IsEventCamp: true } => [Dg_Title03, Dg_Title03_FlowText01, Dg_Title03_FlowText04, Dg_Title03_FlowText05],
        { IsEventEtude: true } => [Dg_Title05, Dg_Title08_FlowText01, Dg_Title08_FlowText02, Dg_Title06_FlowText01],
        _ when EmergencyFlag => [Dg_Title04, Dg_Title04_FlowText01, Dg_Title07_FlowText02, Dg_Title07_FlowText03],
        _ => [Dg_Title03, Dg_Title03_FlowText01, Dg_Title06_FlowText02, Dg_Title06_FlowText03],
    });

    /// <summary>Whether the show is the outing that stays open after its event.</summary>
    public static bool IsOutingAfterEvent(DigestData.Info data) => data.Digest.type == (int)Sys.OutingType.Close;

    /// <summary>Sets the title bar. Some texts name what is won: the event's points, or claps in a duel.</summary>
    static void ShowTitles(DigestData.Info data, Words[] texts)
    {
        string? clapsName = SysString.OhineriPt;
        string pointsName = SysString.GetEventPointName(data.EventInfo.event_point_name_id);
        string?[] lines = [.. texts.Select(text => text.Text(GetPointsName(text)))];
        // The first two lines are indexed directly, so each array needs at least two texts. The
        // others may be missing: an array of three texts passes null as the last line.
        StaticMenu.Instance?.SetTitleBarText(lines[0]!, lines[1],
            lines.ElementAtOrDefault(2), lines.ElementAtOrDefault(3));

        // The text alone doesn't decide, because other event shows use Dg_Title06_FlowText01 too
        // and need the event's points there.
        string? GetPointsName(Words text) =>
            data.BasicInfo.IsEventEtude && text == Dg_Title06_FlowText01 ? clapsName : pointsName;
    }
}
