namespace Quorel.Features.Vote.Chara;

public sealed partial class AppSceneEventVoteChrMain
{
    /// <summary>A candidate's place in the vote, and what the player has done for the candidate.</summary>
    public sealed class EventData
    {
        public enum EnumEventStatus { VoteBefore, VoteAfter, VoteEndVoted, VoteEndNoVote }

        readonly MEventObject m_event;
        readonly MEventCheerPlaceObject m_candidate;

        public EventData(MEventObject vote, MEventCheerPlaceObject candidate)
        {
            m_event = vote;
            m_candidate = candidate;
            ChangeEventStatus(EnumEventStatus.VoteBefore);
            IsEventVoteFavorite = VoteSection == Sys.VoteSection.End
                && SysUser.GetEventVoteFavorite(vote.event_id)?.chara_id == candidate.chara_id;
        }

        public EnumEventStatus EventStatus { get; private set; }

        /// <summary>Whether the player has voted since the page was opened, and the vote goes on.</summary>
        public bool HasJustVoted => EventStatus == EnumEventStatus.VoteAfter;

        /// <summary>Whether the vote is over and the player has given no other candidate more cheers.</summary>
        public bool IsEventVoteFavorite { get; }

        /// <summary>How often the player has voted for the candidate since the page was opened.</summary>
        public int Ballots { get; set; }

        public Sys.VoteSection VoteSection => SysMaster.GetEventVoteSection(m_event.event_id);
        public long HaveCheerPoint => SysUser.GetVoteEventPoint(m_event.event_id);
        public long CheerPoint => SysUser.GetEventVoteChara(m_event.event_id, m_candidate.chara_id)?.cheer_point ?? 0;

        /// <summary>Whether no title is left to earn. The player may also have it from an earlier vote.</summary>
        public bool TitleAlreadyGet => m_event.title_border_point is not { } borderPoints || CheerPoint >= borderPoints
            || SysUser.GetTitleObject(m_candidate.title_id) != null;
        public string UpToTitleEarn => CheersMissingForTitle;
        public string CheersMissingForTitle =>
            TitleAlreadyGet ? "-" : $"{m_event.title_border_point - CheerPoint:#,0}";

        /// <summary>How far the player's cheers have come towards the title, from 0 to 1.</summary>
        public float ProgressToTitle => TitleAlreadyGet ? 1 : (float)CheerPoint / m_event.title_border_point!.Value;

        /// <summary>The candidate's place at the last count, or 0 before the first count.</summary>
        public long YellRanking
        {
            get
            {
                long? ranking = HasJustVoted
                    ? Answers.CheerVote?.body?.ranking_info?
                        .FirstOrDefault(row => row.chara_id == m_candidate.chara_id)?.ranking
                    : Answers.MypageEventcheer?.body?.ranking_info?
                        .FirstOrDefault(row => row.chara_id == m_candidate.chara_id)?.ranking;
                return ranking ?? 0;
            }
        }

        public DateTime? RankingDate
        {
            get
            {
                string? date = HasJustVoted
                    ? Answers.CheerVote?.body?.self_ranking_date
                    : Answers.MypageEventcheer?.body?.self_ranking_date;
                return date != null ? SysRequest.StringToDate(date) : null;
            }
        }

        static DataStore Answers => ApiCommManager.Instance!.DataStoreReader;

        // The names of the small figure's animations on this page.
        public const string EventAnimeNameAngle = "Angle_Base", EventAnimeNameShadow = "Shadow_On";
        public string EventAnimeNameAct => $"Act_801_Support_Ui_{(int)EventStatus + 1:00}";
        public string EventAnimeNameFace => $"Face_Support_Ui{(int)EventStatus + 1:00}";

        /// <summary>Sets the page's state. After the vote the state only says whether the player has voted.</summary>
        public void ChangeEventStatus(EnumEventStatus status)
        {
            var finalStatus = CheerPoint < 1 ? EnumEventStatus.VoteEndNoVote : EnumEventStatus.VoteEndVoted;
            EventStatus = VoteSection == Sys.VoteSection.End ? finalStatus : status;
        }
    }
}
