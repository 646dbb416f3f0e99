using System.Globalization;

namespace Quorel.Features.Present;

/// <summary>A present that waits, or one that was received.</summary>
/// <param name="No">0 when it was received.</param>
/// <param name="End">When it expires; null for never.</param>
public sealed record PresentData(long No, int Type, int? Id, int Num, string Message, DateTime Date, DateTime? End, bool IsNew)
{
    /// <summary>What a list of presents can be narrowed to.</summary>
    public enum Term { All, Limit, Infinite }

    public enum Kind { All, Diamond, Card, FriendPoint, Coin, Item, Other }

    /// <summary>Each present is of exactly one kind.</summary>
    public Kind KindOf => (Sys.ItemType)Type switch
    {
        Sys.ItemType.FreeDiamond => Kind.Diamond,
        Sys.ItemType.Card or Sys.ItemType.TrainingCard => Kind.Card,
        Sys.ItemType.FriendPoint => Kind.FriendPoint,
        Sys.ItemType.Coin => Kind.Coin,
        Sys.ItemType.VotePoint => Kind.Other,
        _ => Kind.Item,
    };

    public bool Passes(Term term, Kind kind) => (term == Term.All || term == Term.Limit == (End != null)) && (kind == Kind.All || kind == KindOf);

    /// <summary>As the server has them: the latest first.</summary>
    public static List<PresentData> Box() => [.. (ApiCommManager.Instance!.DataStoreReader.BoxList?.body?.u_box ?? [])
        .Select(static row => new PresentData(row.box_no, row.type, row.option_id, row.num, row.message ?? "", Read(row.in_date) ?? default,
            Read(row.limit_date), row.new_flag > 0))];

    public static List<PresentData> History() => [.. (ApiCommManager.Instance!.DataStoreReader.BoxHistory?.body?.u_box_history ?? [])
        .Select(static row => new PresentData(0, row.type, row.option_id, row.num, row.message ?? "", Read(row.in_date) ?? default, null, false))];

    static DateTime? Read(string? date) => DateTime.TryParse(date, CultureInfo.InvariantCulture, out var time) ? time : null;
}
