/*
 * Gathers what the login bonus pages show and play, then creates the tap area and starts its
 * animation. DownloadResource first picks the greeting cards from the data assets, then collects
 * the paths of prefabs, pictures and voices in loadList and hands them over in one go. Init and
 * UpdateStart come after it, in this order, since UpdateStart needs the tap area that Init
 * creates. The pages read the card ids and the server's answer from here. UnloadResource takes
 * away the sounds that the scene and its pages have added.
 */
using Comm.Core.Api.Mypage.Mypage.Response;
using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusLimited;

namespace Quorel.Features.LoginBonus;

/// <summary>
/// The screen of the daily login bonuses. It asks the server for nothing: the answer that brings the home page has
/// granted all of them.
/// </summary>
[ScreenOf(AppSceneType.SceneType.LoginBonus)]
public sealed class AppSceneLoginBonus() : AppScene<AppSceneLoginBonus>(TagName, Texts.LoginBonus)
{
    public static readonly Tag TagName = new("LoginBonus");
    /// <summary>
    /// The first constant is no path but the key under which the number of the next greeting pair
    /// is saved. The format {0:000} pads with zeros, so that resource number 7 gives
    /// LoginBns01_007.png.
    /// </summary>
    public const string PathNormalExcelNo = "LoginBonusNormalExcelNo",
        PathNormalAsset = "DataAsset/LoginBonus/Normal/Normal.asset",
        PathRookieAsset = "DataAsset/LoginBonus/Rookie/Rookie.asset", PathItem = "Prefab/UI/LoginBonus/LoginBonus_Item",
        PathTapArea = "Prefab/UI/LoginBonus/LoginBonus_TapArea", PathTouchScreen = "Prefab/UI/Dialog/TouchScreen",
        PathBg01 = "Prefab/3D/LoginBonus/LoginBonus_Bg01", PathBg02 = "Prefab/3D/LoginBonus/LoginBonus_Bg02",
        PathRookie = "Prefab/UI/LoginBonus/LoginBonus_Rookie", PathNormal = "Prefab/UI/LoginBonus/LoginBonus_Normal",
        PathSpecial = "Prefab/UI/LoginBonus/LoginBonus_Special", PathDialog = "Prefab/UI/LoginBonus/LoginBonus_Dialog",
        PathResource01 = "Img/LoginBns01/LoginBns01_{0:000}.png",
        PathResourse02 = "Img/LoginBns02/LoginBns02_{0:000}.png";

    readonly List<string> loadList = [];
    LoginBonusTapArea m_tapArea = null!;

    /// <summary>
    /// Usable only once the home page's answer is in the data store; the ! marks check nothing at
    /// run time.
    /// </summary>
    public static Main Response => ApiCommManager.Instance!.DataStoreReader.MypageMypage!.body!;

    /// <summary>The index of the limited bonus that is shown, among those of today.</summary>
    public int CurrentSpecialArrayNum { get; set; }

    /// <summary>The left one of the two cards that greet the player on an ordinary day; 0 for none.</summary>
    public int normalCardID_L { get; private set; }
    public int normalCardID_R { get; private set; }
    public int normalCharaID_L { get; private set; }
    public int normalCharaID_R { get; private set; }

    /// <summary>The card that greets a new player on one of the first days; 0 for none.</summary>
    public int rookieCardID { get; private set; }
    public int rookieCharaID { get; private set; }
    /// <summary>
    /// Stays empty when the day has no greeting; the rookie page then hides its speech balloon.
    /// </summary>
    public string rookieMessage { get; private set; } = "";

    public override IEnumerator DownloadResource()
    {
        for (var loading = SysString.LoadCategory([Texts.LoginBonus]); loading.MoveNext();)
            yield return null;
        AppBgmManager.Instance?.MusicDownload();
        Add(SysSound.GetLoginSe());
        loadList.AddRange([PathItem, PathTapArea, PathTouchScreen]);

        var answer = Response;
        if (answer.u_loginbonus?.login_count != null)
        {
            // A null handle ends the wait and passes the check below as well. A reported error
            // skips the import, which leaves the card ids at 0 and the saved pair number as it
            // was.
            var asset = AppResourceManager.Download(PathNormalAsset, TagName);
            while (asset is { IsDone: false }) yield return null;
            if (asset is not { IsError: true }) importExcelNormal();
        }
        if (answer.u_loginbonus_rookie?.login_count is { } day)
        {
            var asset = AppResourceManager.Download(PathRookieAsset, TagName);
            while (asset is { IsDone: false }) yield return null;
            if (asset is not { IsError: true }) importExcelRookie(day);
        }
        // Comes after both imports, since it reads the card and character ids that they set.
        downloadFirst(answer);
        if (answer.u_loginbonus_limited != null) downloadSpecial(answer);
        if (answer.u_loginbonus_just?.login_count is { } dayCount) downloadTotal(dayCount);
        // Empty paths may go into the list and are dropped here. Repeated ones are passed on, such
        // as PathBg01 when a rookie bonus and a limited one fall together.
        SysDownload.Download(loadList.Where(static path => path != ""), TagName);
    }

    public override IEnumerator Init()
    {
        var effectCueSheet = SysSound.GetLoginSe();
        AppCueSheetManager.Instance?.addCueSheetList(effectCueSheet.cueSheetName,
            androidUseLowLatencyVoicePool: false, effectCueSheet.cueSheetPath);
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic, ignoresJukebox: true);
        m_tapArea = AppUIManager.CreateInstancePanel(PathTapArea, TagName).FindFirst<LoginBonusTapArea>()!;
        m_tapArea.OnAwake();
        yield return null;
    }

    public override void UpdateStart() => m_tapArea.PlayAnime();

    public override void UnloadResource()
    {
        base.UnloadResource();
        // The pages add these voices through LoadVoice but do not remove them, so it is done here.
        // An id of 0 stands for nobody and has no voice.
        foreach (int charaId in (int[])[rookieCharaID, normalCharaID_L, normalCharaID_R])
            if (charaId != 0) AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetLoignVoice(charaId).cueSheetName);
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetLoginSe().cueSheetName);
    }

    /// <summary>Finds out which two cards greet the player: another pair each day, in turn.</summary>
    void importExcelNormal()
    {
        var greetingPairs = AppResourceManager.Load<LoginBonusNormalAsset>(PathNormalAsset, TagName)?.list ?? [];
        const string greetingPairKey = PathNormalExcelNo;
        int greetingPairNumber = AppSaveDataManager.GetInt(greetingPairKey, 1);
        // The turn relies on pair numbers that run from 1 without gaps. With 3 pairs, a saved 3
        // becomes 3 % 3 + 1 = 1. A saved 5 finds no pair, leaves both card ids at 0 and becomes 5
        // % 3 + 1 = 3.
        if (greetingPairs.Find(pair => pair.dayNum == greetingPairNumber) is { } greeting)
        {
            normalCardID_L = greeting.cardLeftID;
            normalCardID_R = greeting.cardRightID;
        }
        normalCharaID_L = CharaIdOf(normalCardID_L);
        normalCharaID_R = CharaIdOf(normalCardID_R);
        // After the last pair the first one greets again.
        int nextPairNumber = greetingPairs.Count == 0
            ? greetingPairNumber + 1
            : greetingPairNumber % greetingPairs.Count + 1;
        // The number moves on with each import, even when no pair was found.
        AppSaveDataManager.SetInt(greetingPairKey, nextPairNumber);
        AppSaveDataManager.Save();
    }

    void importExcelRookie(int loginCount)
    {
        var greeting = AppResourceManager.Load<LoginBonusRookieAsset>(PathRookieAsset, TagName)?.list
            .Find(one => one.dayNum == loginCount);
        if (greeting != null)
        {
            rookieCardID = greeting.cardID;
            rookieMessage = greeting.message;
        }
        rookieCharaID = CharaIdOf(rookieCardID);
    }

    /// <summary>
    /// Gives 0 for a card that is not in the master data; AddPerson and the pages take that as
    /// nobody.
    /// </summary>
    static int CharaIdOf(int cardId) => SysMaster.GetCardObject(cardId)?.chara_id ?? 0;

    void downloadFirst(Main answer)
    {
        // A rookie bonus takes the place of the ordinary one: the return keeps the ordinary page,
        // its background and its two actors out of the list.
        if (answer.u_loginbonus_rookie?.login_count != null)
        {
            loadList.AddRange([PathBg01, PathRookie]);
            AddPerson(rookieCharaID, SysPath.GetCard20(rookieCardID));
            foreach (var row in answer.m_loginbonus_rookie ?? []) AddIcon(row.type, row.option_id);
            return;
        }
        loadList.AddRange([PathBg02, PathNormal]);
        AddPerson(normalCharaID_L, SysPath.GetCard10(normalCardID_L));
        AddPerson(normalCharaID_R, SysPath.GetCard10(normalCardID_R));
        foreach (var row in answer.m_loginbonus ?? []) AddIcon(row.type, row.option_id);
        if (SysMaster.GetJustNearestMoreThan(SysUser.GetTotalLoginCount()) is { } nextGift)
            AddIcon(nextGift.type, nextGift.option_id);
    }

    /// <summary>The picture with the title of a limited bonus.</summary>
    public static string TitlePictureOf(MLoginbonusLimitedObject day) =>
        string.Format(PathResource01, day.loginbonus_limited_resource_no);

    /// <summary>The picture behind the days of a limited bonus.</summary>
    public static string TicketPictureOf(MLoginbonusLimitedObject day) =>
        string.Format(PathResourse02, day.loginbonus_limited_resource_no);

    void downloadSpecial(Main answer)
    {
        loadList.AddRange([PathBg01, PathSpecial]);
        foreach (var row in answer.m_loginbonus_limited ?? [])
        {
            AddIcon(row.type, row.option_id);
            loadList.AddRange([SysPath.GetCard20(row.pre_filename, row.post_filename),
                TitlePictureOf(row), TicketPictureOf(row)]);
        }
    }

    void downloadTotal(int dayCount)
    {
        loadList.Add(PathDialog);
        // The second lookup serves LoginBonusNormalTotal.Refresh, which asks again with the count
        // plus 1 when no days are left. With gifts on days 10 and 20 and a count of 10, the lookup
        // for 11 brings the icon of day 20.
        foreach (int days in (int[])[dayCount, dayCount + 1])
            if (SysMaster.GetJustNearestMoreThan(days) is { } nextMilestone)
                AddIcon(nextMilestone.type, nextMilestone.option_id);
    }

    void AddIcon(int type, int? option_id) => loadList.Add(SysPath.GetIcon(type, option_id));

    void AddPerson(int charaId, string picture)
    {
        if (charaId == 0) return;
        loadList.Add(picture);
        Add(SysSound.GetLoignVoice(charaId));
    }

    void Add(SysSound.CueSheetInfo cueSheet) =>
        loadList.AddRange([cueSheet.cueSheetBankDownloadPath, cueSheet.cueSheetStreamDownloadPath]);
}
