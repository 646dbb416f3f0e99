using Quorel.Features.Casting;

namespace Quorel.Features.Digest;

/// <summary>How a show ends, known before it begins.</summary>
public sealed class ShowResult
{
    /// <summary>The number of chests on stage, and of places for rewards on the paper with the results.</summary>
    public const int MaxChests = 5;

    public ShowResult(DigestData.Info info, ItemEventInfoRootObject? clearReward,
        ItemEventInfoRootObject? firstClearReward)
    {
        Score = info.SatisfyPoint;
        PointsBefore = info.Digest.gave; // the points of earlier tries
        NeededPoints = info.Digest.need;
        IsCleared = PointsBefore + Score >= NeededPoints;
        ClosingTime = info.EventInfo.eventCloseDate;
        var pointsByBoost = info.Digest.DeckPoint[info.PlayInfo.SelectedDeckNo];
        double[] actorPoints = pointsByBoost[info.PlayInfo.SelectedBoostNo];
        Scores = [.. actorPoints.Select(static points => (long)points)];
        HaveItemsGoneToPresents = clearReward?.over_flag == 1 || firstClearReward?.over_flag == 1;
        foreach (var reward in (clearReward?.item_event_info ?? []).OfType<ItemEventInfoObject>())
            if (reward.type == (int)Sys.ItemType.Coin) Coins = reward.num;
            else if (IsCleared && ChestRewards.Count < MaxChests) ChestRewards.Add(reward);
        FirstClearRewards = [.. (firstClearReward?.item_event_info ?? []).OfType<ItemEventInfoObject>()];
        // In an event the paper counts event points, so the coins are among the rewards.
        RewardsOnPaper = info.BasicInfo.IsEvent && Coins > 0 && ChestRewards.Count < MaxChests
            ? [.. ChestRewards, new() { type = (int)Sys.ItemType.Coin, num = Coins }]
            : ChestRewards;
    }

    public long Score { get; }

    /// <summary>The points that the player had in this show before, from earlier tries to clear it.</summary>
    public long PointsBefore { get; }

    /// <summary>The points that clear the show.</summary>
    public long NeededPoints { get; }
    public bool IsCleared { get; }

    /// <summary>The time until which another try can clear the show; null when the show stays open.</summary>
    public DateTime? ClosingTime { get; }

    /// <summary>The points that each of the five actors has earned.</summary>
    public long[] Scores { get; }
    public int Coins { get; }

    /// <summary>What lies in the chests.</summary>
    public List<ItemEventInfoObject> ChestRewards { get; } = [];
    public IReadOnlyList<ItemEventInfoObject> RewardsOnPaper { get; }
    public ItemEventInfoObject[] FirstClearRewards { get; }

    /// <summary>Whether a reward had no room and waits among the presents.</summary>
    public bool HaveItemsGoneToPresents { get; }

    /// <summary>How full the gauge is at most while the show isn't cleared.</summary>
    const float MaxUnclearedShare = 0.995f;

    /// <summary>How full the gauge is before and after the show. It is at 1 only when the show is cleared.</summary>
    public (float Before, float After) Gauge
    {
        get
        {
            float shareAfter = IsCleared ? 1 : Math.Min(GetShare(PointsBefore + Score), MaxUnclearedShare);
            return (GetShare(PointsBefore), shareAfter);
        }
    }

    float GetShare(long points) => NeededPoints == 0 ? 1 : Math.Clamp((float)points / NeededPoints, 0, 1);
}
