using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using System.Collections;
using Category = Quorel.Text.FixedStringAppCategory.ID;
using Consume = Quorel.Core.Sys.ScoutConsumeType;

namespace Quorel.Features.Scout.Staging;

/// <summary>Those who were drawn arrive, and then stand in a list. A draw from the list plays here again.</summary>
[ScreenOf(AppSceneType.SceneType.ScoutMain)]
public sealed class AppSceneScoutMain() : AppScene<AppSceneScoutMain>(TagName, Category.Scout, Category.ScoutMain, Category.D_ScmText)
{
    public const string TagName = "ScoutMain";
    const string Scout = "scoutId", ConsumeType = "scoutConsumeType", Cards = "itemEventInfo";

    public MScoutObject ScoutRow { get; private set; } = null!;

    /// <summary>How the draw was paid.</summary>
    public Consume Way { get; private set; }
    public ItemEventInfoRootObject Drawn { get; private set; } = null!;
    public IReadOnlyList<ItemEventInfoObject> Arrivals => Drawn.item_event_info!;

    /// <summary>The screen keeps its place while a new draw arrives on it.</summary>
    public static void Open(int scout, Consume way, ItemEventInfoRootObject drawn) =>
        AppSceneManager.Next(ScreenType.Scout_Game, (Scout, scout), (ConsumeType, way), (Cards, drawn));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        ScoutRow = SysMaster.GetScoutObject((int)args![Scout]!)!;
        (Way, Drawn) = ((Consume)args[ConsumeType]!, (ItemEventInfoRootObject)args[Cards]!);
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(TagName, ScoutResult.Path + ".prefab", ScoutManager.ConfirmPath + ".prefab", SysPath.Card.Prefab.Icon);
        SysDownload.UserItems(TagName);
        return SysDownload.Gained(Arrivals, TagName);
    }

    public override IEnumerator Init()
    {
        yield return null;
    }

    public override void UpdateStart() => ScoutResult.Open();

    /// <summary>The same boat comes once more.</summary>
    public void Again(Consume way) => ScoutManager.Play(ScoutRow, way, TagName, drawn => Open(ScoutRow.scout_id, way, drawn));
}
