namespace Quorel.Features.Scout.Staging;

/// <summary>
/// Shows the arrival of the drawn cards, then their list. A draw from that list plays on the same screen.
/// </summary>
[ScreenOf(AppSceneType.SceneType.ScoutMain)]
public sealed class AppSceneScoutMain()
    : AppScene<AppSceneScoutMain>(TagName, Texts.Scout, Texts.D_Scout, Texts.ScoutMain, Texts.D_ScmText)
{
    public static readonly Tag TagName = new("ScoutMain");

    /// <summary>The keys under which a draw is passed to the screen.</summary>
    const string Scout = "scoutId", PaymentKey = "scoutConsumeType", CardsKey = "itemEventInfo";

    SceneObject? m_arrivalObject;

    public MScoutObject ScoutRow { get; private set; } = null!;
    public int ScoutId => ScoutRow.scout_id;
    public Sys.ScoutType ScoutType => (Sys.ScoutType)ScoutRow.scout_type;

    /// <summary>How the draw was paid.</summary>
    public Consume ScoutConsumeType { get; private set; }
    public ItemEventInfoRootObject ItemEventInfo { get; private set; } = null!;

    /// <summary>The cards in the order of their arrival.</summary>
    public IReadOnlyList<ScoutResultCardClass> ScoutResultMCardObject { get; private set; } = [];
    public bool IsSingle => ScoutResultMCardObject.Count <= 1;

    /// <summary>The card that the next ten-draw brings for certain.</summary>
    public int? Disicion_card_id
    {
        get
        {
            int nextDraw = (SysUser.GetScoutDecisionObject(ScoutId)?.decision_count ?? 0) + 1;
            return SysMaster.GetScoutDecisionObjectList(ScoutId)?.Find(row => row.decision_count == nextDraw)?.card_id;
        }
    }

    public static void Open(int scoutId, Consume payment, ItemEventInfoRootObject drawnCards) =>
        AppSceneManager.Next(ScreenType.Scout_Game, (Scout, scoutId), (PaymentKey, payment), (CardsKey, drawnCards));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        ScoutRow = SysMaster.GetScoutObject((int)args![Scout]!)!;
        SetScoutInfo((Consume)args[PaymentKey]!, (ItemEventInfoRootObject)args[CardsKey]!);
    }

    void SetScoutInfo(Consume payment, ItemEventInfoRootObject drawnCards)
    {
        ScoutConsumeType = payment;
        ItemEventInfo = drawnCards;
        ScoutResultMCardObject = [.. drawnCards.item_event_info!.Select(ScoutResultCardClass.Of)];
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(TagName, ScoutResultDialog.Path, ScoutMainDecisionBeltMain.Path,
            ScoutManager.ConfirmPath, SysPath.Card.Prefab.Icon);
        SysDownload.UserItems(TagName);
        return DownloadCards();
    }

    IEnumerator DownloadCards()
    {
        ScoutMainManager.Download(ScoutResultMCardObject);
        if (Disicion_card_id is { } promisedCard) SysDownload.Card01(promisedCard, TagName);
        return SysDownload.DownloadGained(ItemEventInfo.item_event_info!, TagName);
    }

    public override IEnumerator Init()
    {
        StaticMenu.Instance?.BgOff();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.ArrivalMusic, ignoresJukebox: true);
        SetStage();
        yield return null;
    }

    public override void UpdateStart() => this.Run(ScoutMainManager.Instance!.ScoutStart());

    /// <summary>Draws again in the given way, and shows the arrival of the new cards.</summary>
    public void apiRequest(Consume payment) => ScoutManager.Play(ScoutRow, payment, TagName, drawnCards =>
    {
        SetScoutInfo(payment, drawnCards);
        this.Run(ReAwake());
    });

    /// <summary>Prepares and plays a new arrival. A curtain hides the screen meanwhile.</summary>
    IEnumerator ReAwake()
    {
        AppFade.FadeIn();
        while (!AppFade.IsDone) yield return null;
        AppLoading.On();
        try
        {
            yield return DownloadCards();
            SetStage();
        }
        finally { AppLoading.Off(); }
        AppFade.FadeOut(); // uncovers the stage
        yield return ScoutMainManager.Instance!.ScoutStart();
    }

    void SetStage()
    {
        m_arrivalObject?.Discard();
        m_arrivalObject = new("Arrival", Object);
        m_arrivalObject.Add<ScoutMainManager>().ScoutStandby(ScoutRow, ScoutResultMCardObject);
    }
}
