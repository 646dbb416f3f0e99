using Words = Quorel.Text.FixedStringAppStringActing.ID;

namespace Quorel.Features.Departures;

// What the title bar, the header and the signs on plays say.
public static partial class ActingUtil
{
    /// <summary>Shows the tickets of a play in the header: events of a troupe have tickets of their own.</summary>
    public static void SetHeaderTicket(int? program_id)
    {
        var play = SysMaster.GetProgramObject(program_id ?? 0);
        StaticMenu.Instance?.ChangeTicket(play switch
        {
            not { program_type: (int)Sys.ProgramType.Event } => CommonHeaderManager.TicketType.Normal,
            { team_type: (int)Sys.ProgramTeamType.Mix } => CommonHeaderManager.TicketType.Mix,
            _ => (CommonHeaderManager.TicketType)play.team_type,
        });
    }

    public static void SetTitleActSelect(TabType tab) => SetTitle(tab switch
    {
        TabType.Main =>
            [Ac_Title01, Ac_Title01_FlowText01, Ac_Title01_FlowText02, Ac_Title01_FlowText03],
        TabType.Week =>
            [Ac_Title07, Ac_Title07_FlowText01, Ac_Title07_FlowText02, Ac_Title07_FlowText03],
        _ => [Ac_Title04, Ac_Title04_FlowText01, Ac_Title04_FlowText02, Ac_Title04_FlowText03],
    });

    public static void SetTitleModeSelect(int program_id)
    {
        const Words firstLine = Ac_Title05_FlowText01, secondLine = Ac_Title05_FlowText02;
        SetTitle(TypeOf(program_id) switch
        {
            _ when IsOver(program_id) => [Ac_Title05, Ac_Title06_FlowText01, Ac_Title06_FlowText03],
            Sys.ProgramType.Week => [Ac_Title08, Ac_Title08_FlowText01, Ac_Title08_FlowText02, Ac_Title08_FlowText03],
            Sys.ProgramType.Event => [Ac_Title05, firstLine, secondLine, Ac_Title05_FlowText03],
            Sys.ProgramType.EventSeason => [Ac_Title05, firstLine, secondLine, Ac_Title09_FlowText03],
            Sys.ProgramType.Etude => [Ac_Title05, Ac_Title10_FlowText01, Ac_Title10_FlowText02, Ac_Title10_FlowText03],
            Sys.ProgramType.EventVote => [Ac_Title05, firstLine, secondLine, Ac_Title05_FlowText04],
            Sys.ProgramType.EventCamp => [Ac_Title05, firstLine, secondLine, Ac_Title05_FlowText05],
            // Until the player has chosen the event of an encore, the title can't say what its lessons will bring.
            Sys.ProgramType.EventRevival when SysUser.EventOf(program_id) == null =>
                [Ac_Title05, Ac_Title04_FlowText01, Ac_Title04_FlowText03],
            Sys.ProgramType.EventRevival => [Ac_Title05, firstLine, secondLine],
            _ => [Ac_Title02, Ac_Title02_FlowText01, Ac_Title02_FlowText02, Ac_Title02_FlowText03],
        },
            (SysUser.EventOf(program_id) ?? SysMaster.GetEventObject(program_id))?.event_point_name_id is { } points
                ? SysString.GetEventPointName(points)
                : "");
    }

    /// <param name="points">The name of an event's points, which some of the texts contain.</param>
    static void SetTitle(Words[] texts, string points = "")
    {
        string?[] lines = [.. texts.Select(text => text.Text(points))];
        StaticMenu.Instance?.SetTitleBarText(lines[0]!, lines[1], lines[2], lines.ElementAtOrDefault(3));
    }

    /// <summary>
    /// The text about a play's show, duel or outing. An encore has no shows before the player has chosen the level of
    /// the first one. When the encore is finished, its lessons may still open a show.
    /// </summary>
    public static string GetPopText(int program_id)
    {
        var popType = GetPopType(program_id);
        if (TypeOf(program_id) != Sys.ProgramType.EventRevival || IsOver(program_id)) return GetPopText(popType);
        return SysUser.Instance.u_event_revival_select switch
        {
            { clear_flag: 1 } => Ac_InLesson.Text(), // its lessons may still open a show
            { start_level_flag: not 0 } => GetPopText(popType),
            _ => Ac_PopEncore.Text(),
        };
    }

    static string GetPopText(PopType pop) => SysString.GetActing(pop switch
    {
        PopType.OpenDigest => Ac_Pop02,
        PopType.OpenEventDigest => Ac_Pop04,
        PopType.OpenEmergencyDigest => Ac_Pop05,
        PopType.OpenBattle => Ac_PopDuel,
        PopType.DigestByClearLesson => Ac_AfterLesson,
        PopType.DigestByRandomLesson => Ac_InLesson,
        PopType.OpenOutingAct => Ac_PopOuting,
        PopType.CloseOutingAct => Ac_NoOuting,
        _ => Ac_Pop06,
    }) ?? "";
}
