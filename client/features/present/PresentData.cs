namespace Quorel.Features.Present;

/// <summary>
/// The presents that wait, and those that were received: both as the server has them, the latest first.
/// </summary>
public sealed class PresentData
{
    /// <param name="presentId">The present's number; 0 for a received one.</param>
    /// <param name="remainDate">When the present expires; null for never.</param>
    public sealed record ItemData(long presentId, int itemType, int? optionId, int num, string message,
        DateTime getDate, DateTime? remainDate, bool newFlg);

    public List<ItemData> Box { get; private set; } = [];

    /// <summary>The presents that expired before the player received them.</summary>
    public BoxItemListObject[] Expired { get; private set; } = [];

    /// <summary>
    /// The received presents. Null until the player opens their list, and again after something was received.
    /// </summary>
    public List<ItemData>? History { get; private set; }
    public bool IsHistoryOutdated => History == null;

    /// <summary>Asks the server for the presents that wait, and downloads their pictures.</summary>
    public IEnumerator UpdateBox()
    {
        Api.Box.List.Response.Main? boxAnswer = null;
        SysRequestBox.List(SysRequest.OnSuccess(Calls.BoxList, answer => boxAnswer = answer));
        while (boxAnswer == null) yield return null;
        Expired = boxAnswer.expired_list ?? [];
        Box = [.. (boxAnswer.u_box ?? [])
            .Select(static row => new ItemData(row.box_no, row.type, row.option_id, row.num, row.message ?? "",
                ParseDate(row.in_date) ?? default, ParseDate(row.limit_date), row.new_flag > 0))];
        SysDownload.Download(GetPicturePaths(Box)
            .Concat(Expired.Select(static expiredPresent =>
                SysPath.GetIcon(expiredPresent.type, expiredPresent.option_id))),
            AppScenePresent.TagName);
    }

    /// <param name="onLoaded">Called when the history is known and its pictures are there, as far as they can be
    /// downloaded.</param>
    public void UpdateHistory(Component owner, Action onLoaded)
    {
        if (History != null) onLoaded();
        else SysRequestBox.History(SysRequest.OnSuccess(Calls.BoxHistory, answer =>
        {
            History = [.. (answer.u_box_history ?? [])
                .Select(static row => new ItemData(presentId: 0, row.type, row.option_id, row.num, row.message ?? "",
                    ParseDate(row.in_date) ?? default, remainDate: null, newFlg: false))];
            SysDownload.DownloadThen(owner, AppScenePresent.TagName, GetPicturePaths(History), onLoaded, onLoaded);
        }));
    }

    /// <summary>Removes presents that were received or have expired.</summary>
    public void RemoveBox(IReadOnlySet<long> idList)
    {
        Box.RemoveAll(present => idList.Contains(present.presentId));
        History = null;
    }

    /// <summary>Corrects the number of presents of which only a part found room.</summary>
    public void UpdateCountsOfPartlyReceived(IEnumerable<BoxItemListObject> remaining)
    {
        foreach (var remainingPresent in remaining)
            if (Box.FindIndex(present => present.presentId == remainingPresent.box_no) is var index and >= 0)
                Box[index] = Box[index] with { num = remainingPresent.num };
    }

    static IEnumerable<string> GetPicturePaths(List<ItemData> presents) =>
        presents.Select(static present => SysPath.GetIcon(present.itemType, present.optionId))
            .Where(static path => path != "").Distinct();

    static DateTime? ParseDate(string? date) =>
        DateTime.TryParse(date, CultureInfo.InvariantCulture, out var time) ? time : null;
}
