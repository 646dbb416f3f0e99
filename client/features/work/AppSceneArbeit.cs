using System.Collections;

namespace Quorel.Features.Work;

/// <summary>Two walk over a small round town, talk, and work for half a minute.</summary>
[ScreenOf(AppSceneType.SceneType.Arbeit)]
public sealed class AppSceneArbeit() : AppScene<AppSceneArbeit>(TagName, FixedStringAppCategory.ID.Dialog, FixedStringAppCategory.ID.ArbeitMain, FixedStringAppCategory.ID.D_ArbeitSpot,
    FixedStringAppCategory.ID.D_Item)
{
    public const string TagName = "Arbeit";

    int m_areaId = ArbeitUnitSelMain.AreaId;
    long[]? m_cards;
    ArbeitDataAsset m_level = new();
    ArbeitDataChara m_pair = null!;
    ArbeitMain m_main = null!;

    public ArbeitBeltMain BeltStart { get; private set; } = null!;
    public ArbeitBeltMain BeltFinish { get; private set; } = null!;
    public ArbeitResultMain Result { get; private set; } = null!;
    public TouchScreen TouchScreen { get; private set; } = null!;

    static string GetArea(int areaId) => $"DataAsset/Arbeit/Area/area_{areaId:000}.asset";

    /// <param name="cardNos">Who works, the left one first.</param>
    public static void Open(int areaId, long[] cardNos) => AppSceneManager.Next(ScreenType.Arbeit_Game, ("areaId", areaId), ("cardUnitNoList", cardNos));

    protected override void onAwake()
    {
        Object.Add<ArbeitSoundManager>();
        Object.Add<ArbeitReelManager>();
        Object.Add<TouchManager>();
    }

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        m_areaId = args?.GetValueOrDefault("areaId") as int? ?? ArbeitUnitSelMain.AreaId;
        m_cards = args?.GetValueOrDefault("cardUnitNoList") as long[];
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(ArbeitMapMain.Paths(m_areaId), TagName);
        SysDownload.Download(TagName, ArbeitMain.Path, ArbeitBeltMain.PathStart, ArbeitBeltMain.PathFinish, ArbeitResultMain.Path,
            ArbeitTarget.Path, ArbeitHit.PathCoin, ArbeitHit.PathFind, ArbeitMasterDataAsset.AssetPath);
        foreach (var place in ArbeitDataSpot.Places(m_areaId)) SysDownload.Download(ArbeitUnitSelData.FindsOf(place), TagName);
        SysDownload.Download(TagName, ArbeitTalkMasterDataAsset.AssetPath, ArbeitDataChara.GetTalkArea(m_areaId), GetArea(m_areaId));
        AppBgmManager.Instance?.MusicDownload();
        do yield return null;
        while (AppResourceManager.IsDownload);
        m_level = AppResourceManager.Load<ArbeitDataAsset>(GetArea(m_areaId), TagName) ?? new();
        m_pair = new(m_cards ?? [.. (SysUser.getWorkDeck() ?? []).Select(static card => card ?? 0)], m_areaId, TagName);
        SysDownload.Download(ArbeitReelManager.Paths(m_level), TagName);
        SysDownload.Download(ArbeitMapMainCharactor.Paths(m_pair.CardIds), TagName);
        ArbeitSoundManager.Download(m_pair.CharaIds, TagName);
    }

    public override IEnumerator Init()
    {
        AppUICollider.On();
        StaticMenu.Instance?.BgOff();
        var places = new ArbeitDataSpot(m_areaId);
        var map = AppUIManager.CreateInstance(ArbeitMapMain.Path, App.UI.D3D, TagName).Get<ArbeitMapMain>()!;
        for (var town = map.CreateAreaMap(m_areaId, places.SpotList, TagName); town.MoveNext();) yield return null;
        map.Charactor.Setting(m_pair, TagName);
        yield return null;
        ArbeitSoundManager.Instance!.Regist(m_pair.CharaIds);
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue1);
        yield return null;
        m_main = Made<ArbeitMain>(ArbeitMain.Path, true);
        Result = Made<ArbeitResultMain>(ArbeitResultMain.Path);
        BeltStart = Made<ArbeitBeltMain>(ArbeitBeltMain.PathStart);
        BeltFinish = Made<ArbeitBeltMain>(ArbeitBeltMain.PathFinish);
        TouchScreen = UIDialogManager.CreateTouchScreen(App.UI.Front, TagName);
        TouchScreen.Object.Active = false;
        float gameTime = (AppResourceManager.Load<ArbeitMasterDataAsset>(ArbeitMasterDataAsset.AssetPath, TagName) ?? new()).GameTime;
        m_main.OnAwake(map, m_areaId, places, m_pair, m_level, gameTime);
        AppAndroidBackManager.SetDelegate(m_main.Back);

        static T Made<T>(string path, bool active = false) where T : Component
        {
            var made = AppUIManager.CreateInstance(path, App.UI.Main, TagName);
            made.Active = active;
            return made.Get<T>()!;
        }
    }

    public override void UpdateStart()
    {
        AppUICollider.Off();
        m_main.OnStart();
    }

    public override void UnloadResource()
    {
        TouchSystem.Instance.ManyFingers = false;
        StaticMenu.Instance?.BgOn();
        base.UnloadResource();
    }
}
