using Quorel.Features.Casting;

namespace Quorel.Features.Digest;

/// <summary>The paper after a show of a vote, which brings points and cheers.</summary>
public sealed class DigestMainResultYell : DigestMainResultMain
{
    [Authored] DigestMainResultPoint m_votes = null!;

    /// <summary>The picture of the cheers that players give to actors in a vote.</summary>
    public static string Picture => SysPath.GetIcon((int)Sys.ItemType.VotePoint, option_id: null);

    protected override DigestMainResultPoint[] Points => [.. base.Points, m_votes];

    public override void Init(ShowResult result, DigestData.Info info, DigestData.GuestInfo guest, Tag tagName)
    {
        base.Init(result, info, guest, tagName);
        m_votes.Init(Dgm_Votes.Text(), icon: null, Picture,
            new(info.Vote.eventVoteBefore, info.Vote.eventVoteGet, info.Vote.eventVoteAfter), tagName);
    }
}
