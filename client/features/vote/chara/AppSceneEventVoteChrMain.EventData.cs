namespace Quorel.Features.Vote.Chara;

public sealed partial class AppSceneEventVoteChrMain
{
    /// <summary>How the candidate stands, and what the player has done for it.</summary>
    public sealed class EventData
    {
        public enum EnumEventStatus { VoteBefore, VoteAfter, VoteEndVoted, VoteEndNoVote }

        readonly MEventObject m_event;
        readonly MEventCheerPlaceObject m_candidate;

        public EventData(MEventObject vote, MEventCheerPlaceObject candidate)
        {
            (m_event, m_candidate) = (vote, candidate);
            ChangeEventStatus(EnumEventStatus.VoteBefore);
            IsEventVoteFavorite = VoteSection == Sys.VoteSection.End
                && SysUser.GetEventVoteFavorite(vote.event_id)?.chara_id == candidate.chara_id;
        }

        public EnumEventStatus EventStatus { get; private set; }

        /// <summary>The vote is over, and the player has given nobody more.</summary>
        public bool IsEventVoteFavorite { get; }

        /// <summary>How often the player has voted here since he came in.</summary>
        public int Ballots { get; set; }

        public Sys.VoteSection VoteSection => SysMaster.GetEventVoteSection(m_event.event_id);
        public long HaveCheerPoint => SysUser.GetVoteEventPoint(m_event.event_id);
        public long CheerPoint => SysUser.GetEventVoteChara(m_event.event_id, m_candidate.chara_id)?.cheer_point ?? 0;

        /// <summary>Another candidate or an earlier vote may have brought the same one.</summary>
        public bool TitleAlreadyGet => m_event.title_border_point is not { } border || CheerPoint >= border
            || SysUser.GetTitleObject(m_candidate.title_id) != null;
        public string UpToTitleEarn => TitleAlreadyGet ? "-" : $"{m_event.title_border_point - CheerPoint:#,0}";

        /// <summary>0 to 1.</summary>
        public float WayToTitle => TitleAlreadyGet ? 1 : (float)CheerPoint / m_event.title_border_point!.Value;

        /// <summary>The candidate's place at the last count; 0 when nobody has counted.</summary>
        public long YellRanking =>
            EventStatus == EnumEventStatus.VoteAfter
                ? Answers.CheerVote?.body?.ranking_info?
                    .FirstOrDefault(one => one.chara_id == m_candidate.chara_id)?.ranking ?? 0
                : Answers.MypageEventcheer?.body?.ranking_info?
                    .FirstOrDefault(one => one.chara_id == m_candidate.chara_id)?.ranking ?? 0;

        public DateTime? RankingDate =>
            (EventStatus == EnumEventStatus.VoteAfter ? Answers.CheerVote?.body?.self_ranking_date
                : Answers.MypageEventcheer?.body?.self_ranking_date) is { } date ? SysRequest.StringToDate(date) : null;

        static DataStore Answers => ApiCommManager.Instance!.DataStoreReader;

        // What the small figure does on the page, how it looks and how it stands.
        public const string EventAnimeNameAngle = "Angle_Base", EventAnimeNameShadow = "Shadow_On";
        public string EventAnimeNameAct => $"Act_801_Support_Ui_{(int)EventStatus + 1:00}";
        public string EventAnimeNameFace => $"Face_Support_Ui{(int)EventStatus + 1:00}";

        /// <summary>After the end the player has voted, or he hasn't; nothing else counts then.</summary>
        public void ChangeEventStatus(EnumEventStatus status) =>
            EventStatus = VoteSection != Sys.VoteSection.End
                ? status
                : CheerPoint < 1 ? EnumEventStatus.VoteEndNoVote
                : EnumEventStatus.VoteEndVoted;
    }
}
