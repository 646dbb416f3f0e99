/*
 * Collect gathers master data and the player's own rows into a new DigestData.Info, choosing one
 * of three Set methods by the kind of program; each ends in the shared check of the closing time,
 * and event data is added last. Collect works only on the info it builds, so it can run before the
 * casting screen exists. The properties and card lookups at the end read the info held by the
 * current AppSceneDigest instead, so they need that screen.
 */
using SeasonBadge = Quorel.Ui.Cards.UICardIcon.SeasonBadge;

namespace Quorel.Features.Casting;

/// <summary>
/// Collects what casting must know about a show, a duel or an outing, and answers questions about the one that is being
/// cast.
/// </summary>
public static partial class DigestUnitSelUtil
{
    /// <param name="id">The id of the show, duel or outing, depending on the program's type.</param>
    /// <param name="spot_id">The spot of an outing, otherwise 0.</param>
    /// <returns>Null when the show can't be played because it has closed.</returns>
    public static DigestData.Info? Collect(int program_id, int id, int spot_id = 0)
    {
        if (SysMaster.GetProgramObject(program_id) is not { } program) return null;
        // Null for a program without an event; the event type then becomes 0 and SetEventData is
        // skipped.
        var eventRow = SysUser.EventOf(program_id);
        var info = new DigestData.Info { CurrentCoin = SysUser.CoinCount };
        var basicInfo = info.BasicInfo;
        basicInfo.programId = program_id;
        basicInfo.programType = (Sys.ProgramType)program.program_type;
        basicInfo.id = id;
        basicInfo.eventType = (Sys.EventType)(eventRow?.event_type ?? 0);
        // The kind is tested on a fresh basicInfo, so the fields it rests on must be assigned
        // above. Duels and outings read eventRow and count on the program having one. A program of
        // none of these kinds yields false, and so null for the caller.
        bool isOpen = basicInfo switch
        {
            { IsDigest: true } => SetDigestData(info),
            { IsEventEtude: true } => SetEtudeData(info, eventRow!),
            { IsEventOuting: true } => SetOutingData(info, eventRow!, spot_id),
            _ => false,
        };
        if (!isOpen) return null;
        // The page begins with the unit that has the same number as the show's attribute.
        info.PlayInfo.SelectedDeckNo = (int)basicInfo.attrType;
        // Must follow the switch: for outings SetEventData looks up the points by the spot_id that
        // SetOutingData has stored.
        if (eventRow != null) SetEventData(info, eventRow);
        return info;
    }

    /// <summary>
    /// The master row gives what is the same for everyone, such as name and highest level; the
    /// player's row gives the current level, attribute and progress.
    /// </summary>
    static bool SetDigestData(DigestData.Info info)
    {
        var basicInfo = info.BasicInfo;
        if (SysMaster.GetProgramPerformanceObject(basicInfo.programId, basicInfo.id) is not { } show) return false;
        // The pattern rejects both a missing row and one whose showing_flag isn't 1.
        if (SysUser.GetProgramPerformanceObject(basicInfo.programId, basicInfo.id) is not { showing_flag: 1 } ownShow)
            return false;
        basicInfo.nameId = show.performance_name_id;
        basicInfo.maxLevel = show.max_performance_level;
        basicInfo.attrType = (Sys.AttrType)ownShow.attr_type;
        basicInfo.level = ownShow.performance_level;
        info.Digest.cardId = show.card_id; // on the poster
        info.Digest.type = show.performance_type;
        info.Digest.teamType = show.team_type;
        info.Digest.need = ownShow.need_satisfy_point;
        info.Digest.gave = ownShow.performed_satisfy_point; // the points of earlier tries
        return TrySetClosingTimeAndLevels(info, ownShow.performance_limited_date,
            levelsAddedByEvent: show.add_performance_level);
    }

    /// <summary>
    /// Fills info.Etude where the other two kinds fill info.Digest, so Digest.type keeps its
    /// default for a duel.
    /// </summary>
    static bool SetEtudeData(DigestData.Info info, MEventObject eventRow)
    {
        var basicInfo = info.BasicInfo;
        if (SysMaster.GetMProgramEtudeObject(basicInfo.programId, basicInfo.id) is not { } duel) return false;
        if (SysUser.GetProgramEtudeObject(basicInfo.programId, basicInfo.id) is not { showing_flag: 1 } ownDuel)
            return false;
        basicInfo.nameId = duel.etude_name_id;
        basicInfo.maxLevel = duel.max_etude_level;
        basicInfo.attrType = (Sys.AttrType)ownDuel.attr_type;
        basicInfo.level = ownDuel.etude_level;
        info.Etude.rivalLeader = duel.boss_resource_string ?? "";
        info.Etude.rivalMob = duel.sdchara_resource_list ?? [];
        info.Etude.need = ownDuel.need_clear_point;
        info.Etude.max = ownDuel.gauge_max_point;
        info.Etude.m_rivalNameId = eventRow.rival_name_id;
        info.Etude.remainingPoint = SysUser.GetRemainingEventPoint(eventRow.event_id);
        return TrySetClosingTimeAndLevels(info, ownDuel.etude_limited_date, levelsAddedByEvent: null);
    }

    static bool SetOutingData(DigestData.Info info, MEventObject eventRow, int spot_id)
    {
        var basicInfo = info.BasicInfo;
        // Both rows must exist. A showing_flag other than 1 is accepted only for type Close, since
        // && binds tighter than ||: flag 0 with type Close goes on, flag 0 with another type
        // returns false.
        if (SysMaster.GetProgramOutingObject(basicInfo.programId, basicInfo.id) is not { } outing
            || SysUser.GetProgramOutingObject(basicInfo.programId, basicInfo.id) is not { } ownOuting
            || ownOuting.showing_flag != 1 && outing.outing_type != (int)Sys.OutingType.Close) return false;
        basicInfo.nameId = outing.outing_name_id;
        basicInfo.maxLevel = outing.max_outing_level;
        basicInfo.attrType = (Sys.AttrType)ownOuting.attr_type;
        basicInfo.level = ownOuting.outing_level;
        info.Digest.cardId = outing.card_id; // on the poster
        // Has to be set before TrySetClosingTimeAndLevels, which asks IsOutingAfterEvent and so
        // reads this type.
        info.Digest.type = outing.outing_type;
        info.Digest.teamType = outing.team_type;
        info.Digest.spot_id = spot_id;
        info.Digest.need = ownOuting.need_satisfy_point;
        info.Digest.gave = ownOuting.outed_satisfy_point; // the points of earlier tries
        // The end of the event is kept apart from the closing time, which comes from the player's
        // own outing row below.
        if (!string.IsNullOrWhiteSpace(eventRow.ed_date))
            info.EventInfo.eventEndDate = SysRequest.StringToDate(eventRow.ed_date);
        return TrySetClosingTimeAndLevels(info, ownOuting.outing_limited_date,
            levelsAddedByEvent: outing.add_outing_level);
    }

    /// <param name="levelsAddedByEvent">Levels above the last one that an event may grant.</param>
    static bool TrySetClosingTimeAndLevels(DigestData.Info info, string? date, int? levelsAddedByEvent)
    {
        var basicInfo = info.BasicInfo;
        // Without an event or a date eventCloseDate isn't set here, which counts below as having
        // no closing time.
        if (basicInfo.IsEvent && !string.IsNullOrWhiteSpace(date))
            info.EventInfo.eventCloseDate = SysRequest.StringToDate(date);
        int eventId = SysMaster.GetEventObject(basicInfo.programId)?.event_id ?? 0;
        bool grantsMoreLevels = SysUser.GetEventObject(eventId) is { add_performance_level_flag: 1 };
        // Extra levels need the flag on the player's event row and a camp or an outing. If the
        // flag is 1 and the master row adds 5 levels, a camp show gets 5; a duel passes null and
        // is left out by its kind anyway.
        if (grantsMoreLevels && (basicInfo.IsEventCamp || basicInfo.IsEventOuting))
            basicInfo.addPerformanceLevel = levelsAddedByEvent ?? 0;
        bool staysOpen = info.EventInfo.eventCloseDate == null || IsOutingAfterEvent(info);
        // A missing date compares as false, so staysOpen has to cover it. The comparison is
        // strict: a show whose closing time equals AppUser.Date is already closed.
        return staysOpen || info.EventInfo.eventCloseDate > AppUser.Date;
    }

    static void SetEventData(DigestData.Info info, MEventObject eventRow)
    {
        var basicInfo = info.BasicInfo;
        var eventInfo = info.EventInfo;
        eventInfo.eventId = eventRow.event_id;
        eventInfo.boostId = eventRow.event_boost_id;
        eventInfo.unit_name_id = eventRow.unit_name_id;
        eventInfo.item_icon_id = eventRow.item_icon_id;
        eventInfo.event_point_name_id = eventRow.event_point_name_id;
        // Narrowed to the boosts for UnitType.Performance. The badges and coefficients on the
        // casting screen are looked up in this list.
        eventInfo.boostCardList = SysMaster.GetUnitTypeBoostObjList(Sys.UnitType.Performance,
            SysMaster.GetBoostCardObjectList(eventRow.event_boost_id));
        // Outings count points for each spot, and a spot without a row starts at 0; other events
        // use the player's total. With 300 points at spot 2 and 1000 in the event, an outing to
        // spot 2 stores 300.
        eventInfo.eventPointBefore = basicInfo.IsEventOuting
            ? SysUser.GetEventOutingSpotObject(eventRow.event_id, info.Digest.spot_id)?.event_point ?? 0
            : SysUser.GetEventPoint(eventRow.event_id);
        if (basicInfo.IsEventVote) info.Vote.eventVoteBefore = SysUser.GetVoteEventPoint(eventRow.event_id);
        // The card is copied, because the player's data about the camp's card changes with the show.
        if (basicInfo.IsEventCamp && SysUser.GetEventTrainingCardObject(eventRow.event_id) is { } card)
            info.Digest.beforeCardObject = new()
            {
                event_id = card.event_id, card_id = card.card_id, card_level = card.card_level,
                unit_get_point = card.unit_get_point, // the points from which the card has learnt
                star_level = card.star_level,
                performance_clear_count = card.performance_clear_count, specialtraining = card.specialtraining,
                get_flag = card.get_flag,
            };
    }

    /// <summary>
    /// Requires a live AppSceneDigest. Code that runs during Collect must use the info passed to it
    /// instead, as IsOutingAfterEvent does.
    /// </summary>
    static DigestData.Info Data => AppSceneDigest.Instance!.data;

    public static bool IsEvent => Data.BasicInfo.IsEvent;
    public static bool IsEventEtude => Data.BasicInfo.IsEventEtude;
    public static bool IsEventOuting => Data.BasicInfo.IsEventOuting;
    public static bool IsEventCamp => Data.BasicInfo.IsEventCamp;

    /// <summary>Whether the show that is being cast is an extra show, which is open only for a short time.</summary>
    public static bool EmergencyFlag =>
        Data.Digest.type == (IsEventOuting ? (int)Sys.OutingType.VeryHard : (int)Sys.DigestType.Emergency);

    /// <summary>The event's bonus for a card; null when the event doesn't favour it.</summary>
    public static MEventBoostCardObject? GetBoostCardInfo(int cardId) =>
        SysMaster.GetBoostCardObject(Data.EventInfo.boostCardList, cardId);
    /// <summary>
    /// Not a plain number, because a card may have no bonus; callers must accept null.
    /// </summary>
    public static double? GetParameterCoefficient(int cardId) =>
        SysMaster.GetBoostCoefficient(GetBoostCardInfo(cardId));
    /// <summary>
    /// The number in boost_type is cast directly, so the values of SeasonBadge must match it; a
    /// card without a bonus gets 0.
    /// </summary>
    public static SeasonBadge GetSeasonBadgeType(int cardId) =>
        (SeasonBadge)(GetBoostCardInfo(cardId)?.boost_type ?? 0);
}
