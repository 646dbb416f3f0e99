using static Quorel.Text.FixedStringAppCategory;

namespace Quorel.Features.Event.Gacha;

/// <summary>
/// The screen of the Pebble Machine, which sells capsules for an event's points. Its three slots get emptier with each
/// draw.
/// </summary>
[ScreenOf(AppSceneType.SceneType.EventGacha)]
public sealed class AppSceneEventGacha() : AppScene<AppSceneEventGacha>(TagName, ID.Event, ID.D_Event, ID.D_Music)
{
    public static readonly Tag TagName = new("EventGacha");
    public const string GACHA_MAIN_PATH = "Prefab/UI/Event/Event_Gacha",
        GACHA_ITEM_PATH = "Prefab/UI/Event/Event_Gacha_Item",
        GACHA_RESULT_DIALOG_PATH = "Prefab/UI/Event/DialogContW_GachaResult",
        GACHA_CAPSULE_PATH = "Prefab/3D/Gacha/Gacha_Capsule",
        GACHA_CAPSULE_SET_PATH = "Prefab/3D/Gacha/Gacha_CapsuleSet",
        GACHA_CAPSULE_FILTER_PATH = "Prefab/3D/Gacha/Gacha_Filter", EventIdKey = "event_id";

    /// <summary>The most presents that can wait for the player.</summary>
    public const int PRESENTBOX_LIMIT = 500;

    /// <summary>The fewest capsules that the button for a draw of several brings.</summary>
    public const int MinDrawCount = 2;

    /// <summary>The most capsules that a single draw brings.</summary>
    public const int MaxDrawCount = 10;

    const string PebbloFace = "Img/SdChr/SdChr_047_001.png";

    /// <summary>The sounds of the machine and its capsules.</summary>
    internal const string TurnCue = "se_Pebbpon01", RollCue = "se_Pebbpon02", OpenCue = "se_Pebbpon03",
        HumCue = "se_Pebbpon05", HighHumCue = "se_Pebbpon06", HiccupCue = "se_Pebbpon09",
        FootstepsCue = "se_Pebbpon10", CoughCue = "se_Pebbpon11", CardRCue = "se_Pebbpon07", CardSRCue = "se_Pebbpon08",
        CardSSRCue = "se_Pebbpon04";

    public enum PlayType { Singular = 1, Multiple }

    public int eventId { get; private set; }
    public EventGachaFilter capsuleFilter { get; private set; } = null!;
    public EventGachaCapsuleSingle capsuleSingle { get; private set; } = null!;
    public EventGachaCapsuleMulti capsuleMulti { get; private set; } = null!;

    /// <summary>
    /// Whether all slots have just been filled again and the player hasn't been told yet. Until then the slots look
    /// empty.
    /// </summary>
    public bool boxAllCompleteFlag { get; set; }

    [ForPatches] public static void SceneNext(int event_id) =>
        AppSceneManager.Next(ScreenType.Mypage_EventGacha, (EventIdKey, event_id));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        eventId = args?.GetValueOrDefault(EventIdKey) as int? ?? 0;
    public override void FromBack(int shownId) => eventId = shownId;

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(SysSound.GetPebbponSe(), TagName);
        foreach (string path in (string[])[GACHA_MAIN_PATH, GACHA_ITEM_PATH, GACHA_RESULT_DIALOG_PATH,
            GACHA_CAPSULE_PATH, GACHA_CAPSULE_SET_PATH, GACHA_CAPSULE_FILTER_PATH])
            SysDownload.Download(path, TagName);
        SysDownload.DownloadAll(TagName, SysPath.SdChr.Prefab.Pebblo, PebbloFace);
        foreach (string picture in (SysMaster.Instance.m_event_pebbpon_sheet ?? [])
            .Where(row => row.event_id == eventId).SelectMany(static row => row.reward?.item_event_info ?? [])
            .Select(static one => SysPath.GetIcon(one.type, one.option_id)).Where(static path => path != "").Distinct())
            SysDownload.Download(picture, TagName);
        yield return null;
    }

    public override IEnumerator Init()
    {
        var sound = SysSound.GetPebbponSe();
        AppCueSheetManager.Instance?.addCueSheetList(sound.cueSheetName,
            androidUseLowLatencyVoicePool: false, sound.cueSheetPath);
        var main = ScreenPage.Open<EventGachaMain>(GACHA_MAIN_PATH, "", TagName, ScreenType.Mypage_Top);
        StaticMenu.Instance?.AddBack(eventId);
        main.Object.Add<EventGachaDialogManager>();
        main.OnAwake();
        yield return null;
        capsuleFilter = Make<EventGachaFilter>(GACHA_CAPSULE_FILTER_PATH);
        capsuleMulti = Make<EventGachaCapsuleMulti>(GACHA_CAPSULE_SET_PATH);
        capsuleSingle = Make<EventGachaCapsuleSingle>(GACHA_CAPSULE_PATH);
        capsuleFilter.OnTap(() =>
        {
            capsuleMulti.Tap();
            capsuleSingle.Tap();
        });

        static T Make<T>(string path) where T : Component
        {
            var component = AppUIManager.CreateInstance<T>(path, App.UI.Front, TagName);
            component.Object.Active = false;
            return component;
        }
    }

    public override void UpdateStart()
    {
        EventGachaMain.Instance.In();
        EventGachaMain.Instance.LetPebbloIn();
    }

    public override void UnloadResource()
    {
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetPebbponSe().cueSheetName);
        base.UnloadResource();
    }

    public static void PlaySound(string cue)
    {
        if (AppCueSheetManager.Instance?.getCueSheet(SysSound.GetPebbponSe().cueSheetName) is { } sheet
            && sheet.IsCueName(cue))
            sheet.playSe(cue);
    }

    /// <summary>Creates the seal Pebblo, who lives beside the machine.</summary>
    internal static Cards.SdMascot CreatePebblo(SceneObject parent)
    {
        var pebblo = new Cards.SdMascot(SysPath.SdChr.Prefab.Pebblo, SdMascot.SealWaits, [SdMascot.SealClaps],
            parent, TagName);
        pebblo.SetTexture(AppResourceManager.Load<Texture>(PebbloFace, TagName));
        pebblo.SetActive(true);
        pebblo.AnimeWait();
        return pebblo;
    }

    /// <summary>The price of one capsule now.</summary>
    public long PriceOfOne(Sys.PebbponBox box) => Price(box, isSingle: true);

    /// <summary>The price of as many capsules as the player can have at once.</summary>
    public long PriceOfMany(Sys.PebbponBox box) => Price(box, isSingle: false);

    long Price(Sys.PebbponBox box, bool isSingle) =>
        SysMaster.GetEventPebbponObject(eventId, box) is not { } row
            ? 0
            : SysUser.GetEventPebbponConsumePoint(row,
                SysUser.GetEventPebbponObjectList(eventId, box), eventId, box, isSingle);

    /// <summary>How many capsules the player can draw at once.</summary>
    public int CountAtOnce(Sys.PebbponBox box) =>
        PriceOfOne(box) is > 0 and var singlePrice ? (int)(PriceOfMany(box) / singlePrice) : 0;

    /// <summary>Whether the player has enough points for a draw, and the slot enough capsules.</summary>
    public bool PlayGachaFlag(Sys.PebbponBox box, PlayType kind)
    {
        long price = kind == PlayType.Multiple ? PriceOfMany(box) : PriceOfOne(box);
        return price > 0 && !boxAllCompleteFlag
            && SysUser.GetPlayGachaCount(eventId, box) >= (kind == PlayType.Multiple ? MinDrawCount : 1)
            && SysUser.GetRemainingEventPoint(eventId) >= price;
    }

    /// <summary>Whether some of the capsules would find no room among the presents.</summary>
    public bool PresentBoxLimitedFlag(PlayType kind, Sys.PebbponBox box) =>
        (SysUser.User.u_mypage_announce?.box_count ?? 0)
            + (kind == PlayType.Multiple ? CountAtOnce(box) : 1) > PRESENTBOX_LIMIT;

    /// <summary>Returns how many pieces of one thing are still in its slot.</summary>
    public int CountLeft(MEventPebbponSheetObject row)
    {
        if (boxAllCompleteFlag) return 0;
        var drawn = (SysUser.User.u_event_pebbpon_sheet ?? []).FirstOrDefault(drawnRow =>
            drawnRow.event_id == row.event_id && drawnRow.pebbpon_type == row.pebbpon_type
                && drawnRow.pebbpon_id == row.pebbpon_id);
        return Math.Max(0, row.max_count - (drawn?.count ?? 0));
    }
}
