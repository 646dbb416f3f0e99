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

    SceneObject? m_arrival;

    public MScoutObject ScoutRow { get; private set; } = null!;

    /// <summary>How the draw was paid.</summary>
    public Consume Way { get; private set; }
    public ItemEventInfoRootObject Drawn { get; private set; } = null!;
    public IReadOnlyList<ItemEventInfoObject> Arrivals => Drawn.item_event_info!;

    public static void Open(int scout, Consume way, ItemEventInfoRootObject drawn) =>
        AppSceneManager.Next(ScreenType.Scout_Game, (Scout, scout), (ConsumeType, way), (Cards, drawn));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        ScoutRow = SysMaster.GetScoutObject((int)args![Scout]!)!;
        (Way, Drawn) = ((Consume)args[ConsumeType]!, (ItemEventInfoRootObject)args[Cards]!);
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(TagName, ScoutResult.Path, ScoutBelt.Path, ScoutManager.ConfirmPath, SysPath.Card.Prefab.Icon);
        SysDownload.UserItems(TagName);
        return Fetch();
    }

    IEnumerator Fetch()
    {
        ScoutMainManager.Download(Arrivals);
        if (Promised is { } card) SysDownload.Card01(card, TagName);
        return SysDownload.Gained(Arrivals, TagName);
    }

    public override IEnumerator Init()
    {
        StaticMenu.Instance?.BgOff();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue6);
        SetStage();
        yield return null;
    }

    public override void UpdateStart() => this.Run(Show());

    /// <summary>The card that the next ten-draw brings for certain.</summary>
    int? Promised => SysMaster.GetScoutDecisionObjectList(ScoutRow.scout_id)?
        .Find(row => row.decision_count == (SysUser.GetScoutDecisionObject(row.scout_id)?.decision_count ?? 0) + 1)?.card_id;

    /// <summary>The same boat comes once more, behind the curtain that hides this screen for a moment.</summary>
    public void Again(Consume way) => ScoutManager.Play(ScoutRow, way, TagName, drawn =>
    {
        (Way, Drawn) = (way, drawn);
        this.Run(Replay());
    });

    IEnumerator Replay()
    {
        AppFade.FadeIn();
        while (!AppFade.IsDone) yield return null;
        AppLoading.On();
        yield return Fetch();
        SetStage();
        AppLoading.Off();
        AppFade.FadeOut();
        yield return Show();
    }

    void SetStage()
    {
        m_arrival?.Discard();
        m_arrival = new("Arrival", Object);
        m_arrival.Add<ScoutMainManager>();
        ScoutMainManager.Instance!.Prepare(ScoutRow, Arrivals);
    }

    static IEnumerator Show()
    {
        yield return ScoutMainManager.Instance!.Play();
        if (Instance!.Promised is { } card) yield return ScoutBelt.Show(card);
        ScoutResult.Open();
    }
}
