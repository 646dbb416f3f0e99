using Quorel.Features.Casting;

namespace Quorel.Features.Digest;

/// <summary>How a show ends, known before it begins.</summary>
public sealed class ShowResult
{
    /// <summary>Chests on stage, and places on the paper.</summary>
    public const int MostFinds = 5;

    public ShowResult(DigestData.Info info, ItemEventInfoRootObject? clear, ItemEventInfoRootObject? firstClear)
    {
        Score = info.SatisfyPoint;
        (Before, Need) = (info.Digest.gave, info.Digest.need);
        IsCleared = Before + Score >= Need;
        Closes = info.EventInfo.eventCloseDate;
        Scores = [.. info.Digest.DeckPoint[info.PlayInfo.SelectedDeckNo][info.PlayInfo.SelectedBoostNo].Select(
            static points => (long)points)];
        ItemOverFlag = clear?.over_flag == 1 || firstClear?.over_flag == 1;
        foreach (var one in (clear?.item_event_info ?? []).OfType<ItemEventInfoObject>())
            if (one.type == (int)Sys.ItemType.Coin) Coins = one.num;
            else if (IsCleared && Finds.Count < MostFinds) Finds.Add(one);
        FirstFinds = [.. (firstClear?.item_event_info ?? []).OfType<ItemEventInfoObject>()];
        // The paper of an event counts its points, so the coins lie among the finds.
        OnPaper = info.BasicInfo.IsEvent && Coins > 0 && Finds.Count < MostFinds
            ? [.. Finds, new() { type = (int)Sys.ItemType.Coin, num = Coins }]
            : Finds;
    }

    public long Score { get; }

    /// <summary>Points from earlier tries, and those that clear it.</summary>
    public long Before { get; }
    public long Need { get; }
    public bool IsCleared { get; }

    /// <summary>Until then another try can clear it; null when it waits.</summary>
    public DateTime? Closes { get; }

    /// <summary>What each of the five has earned.</summary>
    public long[] Scores { get; }
    public int Coins { get; }

    /// <summary>What lies in the chests.</summary>
    public List<ItemEventInfoObject> Finds { get; } = [];
    public IReadOnlyList<ItemEventInfoObject> OnPaper { get; }
    public ItemEventInfoObject[] FirstFinds { get; }

    /// <summary>Something had no room and waits among the presents.</summary>
    public bool ItemOverFlag { get; }

    /// <summary>How full the gauge is before the show and after it; at 1 it is cleared, and never before.</summary>
    public (float From, float To) Gauge => (Share(Before), IsCleared ? 1 : Math.Min(Share(Before + Score), 0.995f));

    float Share(long points) => Need == 0 ? 1 : Math.Clamp((float)points / Need, 0, 1);
}
