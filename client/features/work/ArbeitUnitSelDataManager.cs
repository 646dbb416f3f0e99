namespace Quorel.Features.Work;

/// <summary>Loads and holds the data of the page on which a pair is sent to work.</summary>
public sealed class ArbeitUnitSelDataManager : SingletonComponent<ArbeitUnitSelDataManager>
{
    /// <summary>The card id whose picture is shown while no card is chosen.</summary>
    const int NoCard = 0;

    static Tag Tag => AppSceneArbeitUnitSel.TagName;

    public ArbeitUnitSelData Data { get; private set; } = null!;

    public static IEnumerable<string> DownloadList() =>
    [
        .. ArbeitUnitSelData.Paths, .. ArbeitUnitSelData.GetPathItemIcons(),
        .. ArbeitUnitSelData.GetPathTalkCompIcons(),
        .. SysUser.GetMainList().Select(static card => card.card_id).Append(NoCard).Distinct()
            .Select(static id => SysPath.GetCard05(id)),
    ];

    public void Create() => Data = new(Tag);
}
