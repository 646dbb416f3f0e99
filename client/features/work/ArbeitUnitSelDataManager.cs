namespace Quorel.Features.Work;

/// <summary>Brings and holds what the page of pairs is about.</summary>
public sealed class ArbeitUnitSelDataManager : SingletonComponent<ArbeitUnitSelDataManager>
{
    static Tag Tag => AppSceneArbeitUnitSel.TagName;

    public ArbeitUnitSelData Data { get; private set; } = null!;

    public static IEnumerable<string> DownloadList() =>
    [
        .. ArbeitUnitSelData.Paths, .. ArbeitUnitSelData.GetPathItemIcons(),
        .. ArbeitUnitSelData.GetPathTalkCompIcons(),
        .. SysUser.GetMainList().Select(static card => card.card_id).Append(0).Distinct()
            .Select(static id => SysPath.GetCard05(id)),
    ];

    public void Create() => Data = new(Tag);
}
