/*
 * Sends cheer points for one character of an event and brings back a ranking.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Cheer.Vote.Request
{
    [Message] public partial class Main { public int event_id, chara_id; public uint cheer_point; }
}

namespace Comm.Core.Api.Cheer.Vote.Response
{
    [Message]
    public partial class Main
    {
        public string? vote_ranking_date, self_ranking_date; // when the votes were last counted
        /// <summary>
        /// An entry may have no chara_id, so check for null before looking the character up;
        /// ranking and up_flag are plain numbers.
        /// </summary>
        public RankingInfo.RankingInfoObject[]? ranking_info;
        public ItemSaveInfoObject? item_save_info;
    }
}

namespace Comm.Core.Api.Cheer.Vote.Response.RankingInfo
{
    [Message] public partial class RankingInfoObject { public int? chara_id; public int up_flag; public uint ranking; }
}
