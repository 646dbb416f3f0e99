/*
 * Runs the screen of a shift from loading to clean-up. FromNext settles the area and the two
 * cards, DownloadResource builds the shift's data from them and fetches its files, and Init
 * creates the map, figures, sound and interface. UpdateStart then lets the player touch the screen
 * and starts Main. The managers added in onAwake are reached through their Instance, so they must
 * exist before the later steps, and the other classes find the created parts through this scene's
 * properties.
 */
namespace Quorel.Features.Work;

/// <summary>The screen of a shift: two actors walk over a small round town, talk, and work for half a minute.</summary>
[ScreenOf(AppSceneType.SceneType.Arbeit)]
public sealed partial class AppSceneArbeit()
    : AppScene<AppSceneArbeit>(TagName, Texts.Dialog, Texts.ArbeitMain, Texts.D_ArbeitSpot, Texts.D_Item)
{
    public static readonly Tag TagName = new("Arbeit");

    /// <param name="cardNums">The numbers of the two cards that work, the left one first.</param>
    public sealed record SceneData(int areaId, long[] cardNums);

    SceneData m_sceneData = null!;

    public ArbeitBeltMain BeltStart { get; private set; } = null!;
    public ArbeitBeltMain BeltFinish { get; private set; } = null!;
    public TouchScreen TouchScreen { get; private set; } = null!;
    public ArbeitResultMain Result { get; private set; } = null!;
    public ArbeitMain Main { get; private set; } = null!;
    public ArbeitMapMain Map { get; private set; } = null!;
    public ArbeitInGame InGame { get; private set; } = null!;

    /// <summary>
    /// The two keys must match those that FromNext reads. With a misspelt key it would quietly use
    /// its fallback values.
    /// </summary>
    public static void Open(int areaId, long[] cardNumbers) =>
        AppSceneManager.Next(ScreenType.Arbeit_Game, ("areaId", areaId), ("cardUnitNoList", cardNumbers));

    protected override void onAwake()
    {
        Object.Add<ArbeitManager>();
        Object.Add<ArbeitDataManager>();
        Object.Add<ArbeitSoundManager>();
        Object.Add<ArbeitReelManager>();
        Object.Add<TouchManager>();
        TouchSystem.Instance.AllowsManyFingers = true;
    }

    /// <summary>
    /// The tutorial ignores the arguments and uses its own area and cards. Otherwise a value that
    /// is missing or of another type is replaced: the area by ArbeitUnitSelMain.AreaId, the cards
    /// by the tutorial's.
    /// </summary>
    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        m_sceneData = ArbeitTutorialMain.IsTutorial()
            ? new(ArbeitTutorialMain.AreaId, ArbeitTutorialMain.GetCardNums())
            : new(args?.GetValueOrDefault("areaId") as int? ?? ArbeitUnitSelMain.AreaId,
                args?.GetValueOrDefault("cardUnitNoList") as long[] ?? ArbeitTutorialMain.GetCardNums());

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download([.. Path.Paths, .. ArbeitReelManager.TablePaths], TagName);
        AppBgmManager.Instance?.MusicDownload();
        // Waits at least one frame, then until no download is running, before the shift's data is
        // created.
        do yield return null;
        while (AppResourceManager.IsDownload);
        var shiftData = ArbeitDataManager.Instance!;
        shiftData.Create(m_sceneData);
        // Steps through DownloadPaths by hand, one step a frame, and drops the values it yields.
        // The character ids for the sound download are read only when it has finished.
        for (var steps = shiftData.DownloadPaths(static paths => SysDownload.Download(paths, TagName));
            steps.MoveNext();)
            yield return null;
        ArbeitSoundManager.Instance!.Download(shiftData.Chara.CharaIds, TagName);
    }

    public override IEnumerator Init()
    {
        // Touches stay blocked over the frames that Init takes, until UpdateStart unblocks them.
        AppUICollider.BlockTouches();
        StaticMenu.Instance?.BgOff();
        Result = CreateHidden<ArbeitResultMain>(Path.MainResult);
        BeltStart = CreateHidden<ArbeitBeltMain>(Path.MainStart);
        BeltFinish = CreateHidden<ArbeitBeltMain>(Path.MainFinish);
        TouchScreen = UIDialogManager.CreateTouchScreen(App.UI.Front, TagName);
        TouchScreen.Object.Active = false;
        // The arrow that asks for a tap usually stands in a corner. Here a speech balloon is shown there, so the arrow
        // moves to the middle of the lower edge.
        var arrow = TouchScreen.Object.FindFirst<UIAnchor>()!;
        arrow.side = UIAnchor.Side.Bottom;
        arrow.Object.FindChild("Place")!.Position = new(0, 56, 0);
        yield return null;
        var shiftData = ArbeitDataManager.Instance!;
        Map = AppUIManager.CreateInstance<ArbeitMapMain>(Path.Map, App.UI.D3D, TagName);
        // The map is built before the figures, and each of these loops must end before the next
        // one starts, since Init goes on only when the inner steps have run out.
        for (var steps = Map.CreateAreaMap(shiftData.AreaId, shiftData.Spot.SpotList, TagName); steps.MoveNext();)
            yield return null;
        for (var steps = Map.Charactor.Setting(shiftData.Chara, TagName); steps.MoveNext();) yield return null;
        for (var steps = ArbeitSoundManager.Instance!.Regist(); steps.MoveNext();) yield return null;
        ArbeitSoundManager.Instance.BGM.PlayBGM();
        Main = CreateHidden<ArbeitMain>(Path.Main);
        Main.Object.Active = true;
        // Needs both Main and Map, so it comes after their creation.
        InGame = new(shiftData.AreaId, Main, Map.LinkObj, TagName);
        Main.onAwake(Map);
        AppAndroidBackManager.SetDelegate(Main.LeaveTown);

        static T CreateHidden<T>(string path) where T : Component
        {
            var instance = AppUIManager.CreateInstance(path, App.UI.Main, TagName);
            instance.Active = false;
            return instance.Get<T>()!;
        }
    }

    public override void UpdateStart()
    {
        AppUICollider.UnblockTouches();
        Main.onStart();
    }

    /// <summary>
    /// Takes back what onAwake and Init changed outside this scene: touches with many fingers and
    /// the menu's background. The sounds are removed before the base class unloads.
    /// </summary>
    public override void UnloadResource()
    {
        TouchSystem.Instance.AllowsManyFingers = false;
        StaticMenu.Instance?.BgOn();
        ArbeitSoundManager.Instance?.Remove();
        base.UnloadResource();
    }
}
