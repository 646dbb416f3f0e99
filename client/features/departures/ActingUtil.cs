using ArrowType = Quorel.Ui.Widgets.CommonSortButtonSet.ArrowType;

namespace Quorel.Features.Departures;

/// <summary>
/// Answers questions about plays for the departures board, where the player picks one: on which tab they are, whether
/// they are open, and which shows and lessons they have.
/// </summary>
public static partial class ActingUtil
{
    public enum TabType { Main, Week, Event }

    /// <summary>The state of a play's show, duel or outing, as the play's sign tells it.</summary>
    public enum PopType
    {
        OpenDigest = 1, OpenEventDigest, OpenEmergencyDigest, DigestByClearLesson, DigestByRandomLesson, OpenBattle,
        OpenOutingAct, CloseOutingAct, Hide,
    }

    /// <summary>The beginners' mission whose reward unlocks events: it asks for the first nine missions.</summary>
    public const int TaskRookieClearId = 10;

    public const string KEY_FILTER_STATE = "ACTING_KEY_FILTER_STATE", KEY_SORT_STATE = "ACTING_KEY_SORT_STATE";
    const int PACKING_VALUE = 1000;

    public static Sys.ProgramType TypeOf(int program_id) =>
        (Sys.ProgramType)(SysMaster.GetProgramObject(program_id)?.program_type ?? (int)Sys.ProgramType.None);

    public static TabType GetTabType(Sys.ProgramType type) => type switch
    {
        Sys.ProgramType.Normal => TabType.Main,
        Sys.ProgramType.Week => TabType.Week,
        _ => TabType.Event,
    };

    public static TabType GetTabType(ScreenType screen) => screen switch
    {
        ScreenType.Acting_Week => TabType.Week,
        ScreenType.Acting_Event => TabType.Event,
        _ => TabType.Main,
    };

    /// <summary>The player's plays on a page of the board, in their order.</summary>
    public static List<int> GetProgramIds(TabType tab) =>
        [.. (SysUser.Instance.u_program ?? []).Select(static row => row.program_id)
            .Where(id => SysMaster.GetProgramObject(id) is { show_flag: not 0 } play
                && GetTabType((Sys.ProgramType)play.program_type) == tab)];

    public static bool IsEventClosed => GetProgramIds(TabType.Event).Count == 0;

    /// <summary>Whether the player is still too new for events.</summary>
    public static bool IsRookie => SysUser.GetTaskRookieObject(TaskRookieClearId) is not { receipt_flag: 1 };

    /// <summary>Whether the play is open on this weekday.</summary>
    public static bool IsProgram(int program_id) =>
        SysMaster.GetProgramObject(program_id) is not { program_type: (int)Sys.ProgramType.Week } play
            || ShowRules.IsOnToday(play.week_bit, AppUser.Date);
    public static bool IsOpenToday(int program_id) => IsProgram(program_id);

    /// <summary>
    /// Whether the player can enter the play: it is open on this weekday, and its event is neither over nor still
    /// locked for a new player.
    /// </summary>
    public static bool CanEnter(int program_id) =>
        SysMaster.GetProgramObject(program_id) is { show_flag: not 0 } play && IsOpenToday(program_id)
            && (GetTabType((Sys.ProgramType)play.program_type) != TabType.Event || !IsRookie && !IsOver(program_id));

    /// <summary>Whether the play is new: the player can enter it, but hasn't looked at it yet.</summary>
    public static bool IsNew(int program_id) =>
        SysUser.GetProgramObject(program_id) is { new_flag: not 0 } && CanEnter(program_id);

    /// <summary>Returns the plays that belong to one of the chosen acts and to one of the chosen troupes.</summary>
    public static List<int> Get_program_ids(IReadOnlyCollection<Enum> filters)
    {
        return [.. (SysMaster.Instance.m_program ?? []).Where(PassesFilters).Select(static play => play.program_id)];

        bool PassesFilters(MProgramObject play) =>
            filters.Any(filter => filter is Sys.Filter.Act act
                && (act == Sys.Filter.Act.All || (int)act == play.section_id))
                && filters.Any(filter => filter is Sys.Filter.Class troupe
                    && (troupe == Sys.Filter.Class.All || (int)troupe == play.team_type));
    }

    public static List<int> GetProgramIds_inMainWindow() => Get_program_ids(GetFilterEnumList());

    // The filter and the order of the plays, which are kept until the player goes back to the title.
    public static List<Enum> GetFilterEnumList() =>
        AppGlobalManager.GetObject(KEY_FILTER_STATE, defaultValue: null) as List<Enum>
            ?? [Sys.Filter.Act.All, Sys.Filter.Class.All];
    public static void SetFilterEnumList(List<Enum> filters) => AppGlobalManager.SetObject(KEY_FILTER_STATE, filters);
    public static ArrowType GetArrowType() => (ArrowType)AppGlobalManager.GetInt(KEY_SORT_STATE, (int)ArrowType.Down);
    public static void SetArrowType(ArrowType arrow) => AppGlobalManager.SetInt(KEY_SORT_STATE, (int)arrow);

    public static void DeleteGlobalData()
    {
        AppGlobalManager.DeleteObject(KEY_FILTER_STATE);
        AppGlobalManager.DeleteInt(KEY_SORT_STATE);
    }

    /// <summary>A play and perhaps a lesson of it as one number, for lists and for the way back.</summary>
    public static int Packing_ids(int program_id, int? lesson_id) => program_id * PACKING_VALUE + (lesson_id ?? 0);
    public static (int Program, int Lesson) UnPacking_ids(int packedIds) =>
        (packedIds / PACKING_VALUE, packedIds % PACKING_VALUE);

    /// <summary>
    /// The number of an event's open spots, and of all spots. After the event's end all are open to every player.
    /// </summary>
    public static (int OpenSpots, int AllSpots) GetSpotReleaseRateNumPair(int event_id)
    {
        int spotCount = Enum.GetValues<Sys.OutingSpot>().Length;
        bool isOver = SysMaster.GetEventObjectPassEventId(event_id) is { } row && SysMaster.HasEnded(row);
        return (isOver ? spotCount : SysUser.GetEventOutingSpotList(event_id).Count, spotCount);
    }

    /// <summary>
    /// Whether the play's event has ended, and with it the lessons and shows. Outings stay until the play isn't shown
    /// any more.
    /// </summary>
    public static bool IsOver(int program_id) =>
        SysMaster.GetProgramObject(program_id) is { show_flag: 0 }
            || TypeOf(program_id) != Sys.ProgramType.EventOuting && SysMaster.GetEventObject(program_id) is { } eventRow
                && SysMaster.HasEnded(eventRow);

    static bool IsEncoreUnderWay =>
        SysUser.Instance.u_event_revival_select is { start_level_flag: not 0, clear_flag: not 1 };

    public static PopType GetPopType(int program_id)
    {
        switch (TypeOf(program_id))
        {
            case Sys.ProgramType.Normal:
                return SysUser.GetProgramPerformanceObjectNormal(program_id) is { showing_flag: 1 }
                    ? PopType.OpenDigest
                    : PopType.DigestByClearLesson;
            case > Sys.ProgramType.Week when IsOver(program_id): return PopType.Hide; // the play of an event
            case Sys.ProgramType.EventRevival when !IsEncoreUnderWay: return PopType.Hide;
            case Sys.ProgramType.Event or Sys.ProgramType.EventSeason or Sys.ProgramType.EventVote
                or Sys.ProgramType.EventCamp or Sys.ProgramType.EventRevival:
                if (SysUser.GetEventProgramObject(program_id) is not { } openShow) return PopType.DigestByRandomLesson;
                var show = SysMaster.GetProgramPerformanceObject(program_id, openShow.performance_id);
                return (Sys.DigestType?)show?.performance_type switch
                {
                    Sys.DigestType.Event => PopType.OpenEventDigest,
                    Sys.DigestType.Emergency => PopType.OpenEmergencyDigest,
                    _ => PopType.DigestByClearLesson,
                };
            case Sys.ProgramType.Etude:
                return SysUser.GetEventEtudeProgramObject(program_id) != null
                    ? PopType.OpenBattle
                    : PopType.DigestByRandomLesson;
            case Sys.ProgramType.EventOuting:
                bool hasEnded = SysMaster.GetEventObject(program_id) is { event_ed_flag: 1 };
                return SysUser.GetProgramOutingObject(program_id, hasEnded) != null
                    ? PopType.OpenOutingAct
                    : PopType.CloseOutingAct;
            default:
                return PopType.DigestByClearLesson;
        }
    }

    /// <summary>Whether the show, duel or outing can be played now.</summary>
    public static bool IsOpen(PopType pop) =>
        pop
            is PopType.OpenDigest or PopType.OpenEventDigest or PopType.OpenEmergencyDigest or PopType.OpenBattle
                or PopType.OpenOutingAct;

    /// <summary>
    /// The name of a troupe's icon. Ensembles have the icon of their season, mixed troupes have a star.
    /// </summary>
    public static string IconOf(int team_type)
    {
        // Ensembles have the numbers behind the last troupe, in the order of the seasons.
        const int lastTroupe = (int)Sys.TeamType.Others;
        bool isEnsemble = team_type > lastTroupe;
        int iconNumber = isEnsemble ? team_type - lastTroupe : team_type;
        return $"Icon_Class0{iconNumber}";
    }
}
