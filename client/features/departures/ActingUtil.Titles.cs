using Words = Quorel.Text.FixedStringAppStringActing.ID;

namespace Quorel.Features.Departures;

// What the title bar, the header and the signs on plays say.
public static partial class ActingUtil
{
    /// <summary>Events of a troupe show the tickets of that troupe.</summary>
    public static void SetHeaderTicket(int? program_id) =>
        StaticMenu.Instance?.ChangeTicket(SysMaster.GetProgramObject(program_id ?? 0)
            is not { program_type: (int)Sys.ProgramType.Event } play
            ? CommonHeaderManager.TicketType.Normal
            : play.team_type == (int)Sys.ProgramTeamType.Mix ? CommonHeaderManager.TicketType.Mix
            : (CommonHeaderManager.TicketType)play.team_type);

    public static void SetTitleActSelect(TabType tab) => SetTitle(tab switch
    {
        TabType.Main =>
            [Words.Ac_Title01, Words.Ac_Title01_FlowText01, Words.Ac_Title01_FlowText02, Words.Ac_Title01_FlowText03],
        TabType.Week =>
            [Words.Ac_Title07, Words.Ac_Title07_FlowText01, Words.Ac_Title07_FlowText02, Words.Ac_Title07_FlowText03],
        _ => [Words.Ac_Title04, Words.Ac_Title04_FlowText01, Words.Ac_Title04_FlowText02, Words.Ac_Title04_FlowText03],
    });

    public static void SetTitleModeSelect(int program_id)
    {
        var (first, second) = (Words.Ac_Title05_FlowText01, Words.Ac_Title05_FlowText02);
        SetTitle(TypeOf(program_id) switch
        {
            Sys.ProgramType.Week => [Words.Ac_Title08, Words.Ac_Title08_FlowText01, Words.Ac_Title08_FlowText02,
                Words.Ac_Title08_FlowText03],
            Sys.ProgramType.Event => [Words.Ac_Title05, first, second, Words.Ac_Title05_FlowText03],
            Sys.ProgramType.EventSeason => [Words.Ac_Title05, first, second, Words.Ac_Title09_FlowText03],
            Sys.ProgramType.Etude => [Words.Ac_Title05, Words.Ac_Title10_FlowText01, Words.Ac_Title10_FlowText02,
                Words.Ac_Title10_FlowText03],
            Sys.ProgramType.EventVote => [Words.Ac_Title05, first, second, Words.Ac_Title05_FlowText04],
            Sys.ProgramType.EventCamp => [Words.Ac_Title05, first, second, Words.Ac_Title05_FlowText05],
            Sys.ProgramType.EventRevival => [Words.Ac_Title05, first, second],
            _ => [Words.Ac_Title02, Words.Ac_Title02_FlowText01, Words.Ac_Title02_FlowText02,
                Words.Ac_Title02_FlowText03],
        },
            SysMaster.GetEventObject(program_id)?.event_point_name_id is { } points
                ? SysString.GetEventPointName(points)
                : "");
    }

    /// <param name="points">The name of an event's points, which some texts tell.</param>
    static void SetTitle(Words[] texts, string points = "")
    {
        string?[] said = [.. texts.Select(text => text.Text(points))];
        StaticMenu.Instance?.SetTitleBarText(said[0]!, said[1], said[2], said.ElementAtOrDefault(3));
    }

    /// <summary>How a play's show, duel or outing stands.</summary>
    public static string Say(PopType pop) => SysString.GetActing(pop switch
    {
        PopType.OpenDigest => Words.Ac_Pop02,
        PopType.OpenEventDigest => Words.Ac_Pop04,
        PopType.OpenEmergencyDigest => Words.Ac_Pop05,
        PopType.OpenBattle => Words.Ac_PopDuel,
        PopType.DigestByClearLesson => Words.Ac_AfterLesson,
        PopType.DigestByRandomLesson => Words.Ac_InLesson,
        _ => Words.Ac_Pop06,
    }) ?? "";
}
