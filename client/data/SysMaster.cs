using Comm.Core.Api.GenericObjects.Master;
using Quorel.Net;

namespace Quorel.Data;

/// <summary>The game's rules and catalogues.</summary>
public static partial class SysMaster
{
    public static MasterObject Instance => ApiCommManager.Instance!.DataStoreReader.masterData;

    public static MPlayerRankObject? GetPlayerRankObject(int rank) =>
        Instance.m_player_rank is { } rows ? Sys.GetBinarySearch(rank, rows.Length, index => rows[index], row => row.player_rank) : null;

    public static MCardObject? GetCardObject(int card_id) =>
        Instance.m_card is { } rows ? Sys.GetBinarySearch(card_id, rows.Length, index => rows[index], row => row.card_id) : null;
}
