namespace Quorel.Data;

/// <summary>A reward of an event, and how lists show it.</summary>
public sealed class MEventPointRewardObjectExtension : MEventPointRewardObject
{
    /// <summary>Whether this is the last reward of its spot.</summary>
    public bool IsRewardEnd { get; private set; }

    /// <summary>Whether the list shows only one spot, so that its rows needn't name the spot.</summary>
    public bool IsSpotEnable { get; private set; }

    /// <summary>Whether lists also say how many points are missing for this reward.</summary>
    public bool IsloopReardPt { get; private set; }

    /// <summary>How the player came by the reward when the event first ran; null when he didn't.</summary>
    public int? RevivalStringType { get; private set; }

    public MEventPointRewardObjectExtension Set(MEventPointRewardObject row, bool isLastOfSpot)
    {
        event_id = row.event_id;
        spot_id = row.spot_id;
        event_point_reward_id = row.event_point_reward_id;
        min_event_point = row.min_event_point;
        reward = row.reward;
        IsRewardEnd = isLastOfSpot;
        return this;
    }

    public void SetEndFrag(bool isLastOfSpot) => IsRewardEnd = isLastOfSpot;
    public void SetSpotEnable(bool listShowsOneSpot) => IsSpotEnable = listShowsOneSpot;
    public void SetLoopRewardPtFrag(bool showsMissingPoints) => IsloopReardPt = showsMissingPoints;
    public void SetRevivalStringType(int? howItWasWon) => RevivalStringType = howItWasWon;
}
