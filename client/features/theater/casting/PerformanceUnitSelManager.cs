using StartAnswer = Comm.Core.Api.Theater.Start.Response.Main;

namespace Quorel.Features.Theater.Casting;

/// <summary>What there is to know about a play while it is cast, and its start.</summary>
public sealed class PerformanceUnitSelManager : SingletonComponent<PerformanceUnitSelManager>
{
    /// <summary>The ticket that a play costs. Plays of events cost the ticket of their season.</summary>
    public enum TicketSpriteType { Normal, Spring, Summer, Autumn, Winter, Mix }

    /// <param name="idx">The kind of role: lead, supporting or walk-on, from 1.</param>
    public sealed record CastPlate(int idx, string spriteName, string labelName);

    /// <param name="title">The person for whom the role was written, and in a second line the role.</param>
    public sealed record CastScrollViewItemData(string title, string body);
    public sealed record SynopsisScrollViewItemData(string title, string body);

    /// <summary>The ordinals of supporting roles and walk-ons. Any further role gets a number.</summary>
    static readonly FixedStringAppStringShowUnitSel.ID[] s_ordinals = [Sh_1, Sh_2, Sh_3, Sh_4, Sh_5];

    /// <summary>
    /// For each role, all cards of the actors who played it on the first night; a role may have none.
    /// </summary>
    int[][] m_cardsOfOriginalActors = [];
    List<MEventBoostCardObject> m_favouredCards = [];
    MProgramTheaterObject m_playRow = null!;

    public IReadOnlyList<CastPlate> castingPlateList { get; private set; } = [];
    public IReadOnlyList<CastScrollViewItemData> Cast { get; private set; } = [];

    /// <summary>The name of a role, such as "the Bench": the last line of the notes about the role.</summary>
    public string RoleOf(int idx) => Cast.ElementAtOrDefault(idx)?.title.Split('\n')[^1] ?? "";
    public SynopsisScrollViewItemData Synopsis { get; private set; } = new("", "");
    public TicketSpriteType ticketSpriteType { get; private set; }
    public int TeamType { get; private set; }
    public int TicketNum => SysUser.GetItemObject(m_playRow.ticket_item_id)?.num ?? 0;
    public int ConsumeTicketNum => m_playRow.ticket_consume_num;
    public List<MEventBoostCardObject> Boosts => m_favouredCards;

    /// <summary>The event that the play counts for; null when it is over, and no cards are favoured any more.</summary>
    public static MEventObject? EventOf(int programId) =>
        SysMaster.GetEventObject(programId) is { } eventRow && !SysMaster.HasEnded(eventRow) ? eventRow : null;

    public static TicketSpriteType GetTicketSpriteType(MProgramObject? program)
    {
        if (program?.program_type != (int)Sys.ProgramType.Event) return TicketSpriteType.Normal;
        return program.team_type == (int)Sys.ProgramTeamType.Mix
            ? TicketSpriteType.Mix
            : (TicketSpriteType)program.team_type;
    }

    public static string TicketSpriteOf(TicketSpriteType ticket) => $"Sw_Ticket{(int)ticket:00}";

    public void CreateMasterData(int programId, int theaterId)
    {
        m_playRow = SysMaster.GetProgramTheaterObject_02(theaterId)
            ?? throw new InvalidOperationException($"There is no play {theaterId}");
        var program = SysMaster.GetProgramObject(programId);
        TeamType = program?.team_type ?? 0;
        ticketSpriteType = GetTicketSpriteType(program);
        m_favouredCards = EventOf(programId)?.event_boost_id is > 0 and int id
            ? SysMaster.GetBoostCardObjectList(id)
            : [];
        int[] types = m_playRow.cast_types ?? [];
        castingPlateList = [.. types.Select((type, i) => new CastPlate(type, $"Sw_Cast{type:00}",
            getCastingName(type, types.Take(i + 1).Count(other => other == type))))];
        Cast = [.. (m_playRow.cast_detail_ids ?? [])
            .Select(static row => new CastScrollViewItemData(SysString.GetD_CastTitle(row.cast_detail_title) ?? "",
                SysString.GetD_CastText(row.cast_detail_body) ?? ""))];
        Synopsis = new(((FixedStringAppStringD_Theater.ID)m_playRow.synopsis_title_id).Text(),
            ((FixedStringAppStringD_TheaterTitle.ID)m_playRow.synopsis_body_id).Text());
        var originalCast = m_playRow.cast_formal_card_ids ?? [];
        int lastRole = originalCast.Select(static row => row.position).DefaultIfEmpty().Max();
        m_cardsOfOriginalActors = [.. Enumerable.Range(1, lastRole)
            .Select(position => originalCast.Where(row => row.position == position)
                .SelectMany(static row => FindAllCardsOfActor(row.card_id)).ToArray())];
    }

    /// <summary>All cards of an actor. The tables name only one of them for a role.</summary>
    static IEnumerable<int> FindAllCardsOfActor(int cardId)
    {
        int? charaId = SysMaster.GetCardObject(cardId)?.chara_id;
        return (SysMaster.Instance.m_card ?? []).Where(card => card.chara_id == charaId)
            .Select(static card => card.card_id);
    }

    /// <summary>The types of roles, as numbered in <c>cast_types</c>.</summary>
    const int LeadRole = 1, SupportingRole = 2, WalkOnRole = 3;

    /// <param name="count">Which role of its type this is, from 1.</param>
    static string getCastingName(int type, int count)
    {
        return type switch
        {
            LeadRole => Sh_MainUnit.Text(),
            SupportingRole => Sh_SubUnit.Text(GetOrdinal()),
            WalkOnRole => Sh_ExUnit.Text(GetOrdinal()),
            _ => "",
        };

        object GetOrdinal() => count <= s_ordinals.Length ? s_ordinals[count - 1].Text() : count;
    }

    const Common TroupeAndPlay = Common.ComboWord01;
    public string Title => TroupeAndPlay.Text(
        TeamType == (int)Sys.ProgramTeamType.Mix ? Common.ClassMix.Text() : SysString.GetClassString(TeamType),
        Synopsis.title);

    /// <summary>The question before the play starts.</summary>
    public string GetPlayConfirmString() =>
        Sh_Dialog_Text01.Text(SysString.GetItemName(m_playRow.ticket_item_id), ConsumeTicketNum, Synopsis.title);

    /// <summary>The number of roles whose first actor is known.</summary>
    public int GetOriCastCnt() => m_cardsOfOriginalActors.Length;
    [ForPatches] public bool IsFormal(int idx, int cardId) => IsOriginalActor(idx, cardId);

    /// <summary>Whether the card's actor played the role on the first night.</summary>
    public bool IsOriginalActor(int roleIndex, int cardId) =>
        roleIndex < m_cardsOfOriginalActors.Length && m_cardsOfOriginalActors[roleIndex].Contains(cardId);
    public bool IsAllFormal(IReadOnlyList<int> cardIds) =>
        m_cardsOfOriginalActors.Length > 0 && cardIds.Count >= m_cardsOfOriginalActors.Length
            && Enumerable.Range(0, m_cardsOfOriginalActors.Length).All(role => IsOriginalActor(role, cardIds[role]));

    /// <summary>
    /// For each role the player's best card of the actor who played it first, or <see cref="UICardIcon.NoNumber"/>.
    /// </summary>
    public List<int> GetOriCastUserCardIdList() =>
        [.. m_cardsOfOriginalActors.Select(static cards => cards
            .Where(static card => SysUser.User.u_card_album?
                .Any(row => row.card_id == card && row.get_type == (int)Sys.AlbumType.OwnCard) == true)
            .Select(SysMaster.GetCardObject).OfType<MCardObject>().OrderByDescending(static card => card.rarity)
            .ThenByDescending(static card => card.bloom).Select(static card => card.card_id)
            .FirstOrDefault(UICardIcon.NoNumber))];

    public bool IsEventBoost(int cardId) => GetSeasonBadge(cardId) != UICardIcon.SeasonBadge.None;

    public UICardIcon.SeasonBadge GetSeasonBadge(int cardId) =>
        SysMaster.GetBoostCardObject(m_favouredCards, cardId) is { } boost
            ? (UICardIcon.SeasonBadge)boost.boost_type
            : UICardIcon.SeasonBadge.None;

    /// <summary>Pays for the play and starts it. A player who can't pay is told so, and can try again.</summary>
    public static void ConnectPerformanceStart(int program,
        int theater, List<int> cardIdList, Action<StartAnswer> onSuccess)
    {
        if (cardIdList.Count != PerformanceUnitSelMainSelect.UserDeck.RoleCount) return;
        AppUICollider.BlockTouches();
        SysRequestTheater.Start(program, theater, [.. cardIdList], status =>
        {
            if (status != enStatusCode.OK) AppUICollider.UnblockAllTouches();
            if (status == enStatusCode.NotEnoughItem) DialogNetworkError.OpenClose(status, onClosed: null);
            else SysRequest.OnSuccess(Calls.TheaterStart, onSuccess)(status);
        });
    }
}
