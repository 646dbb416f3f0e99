using Quorel.Features.Lesson;
using Quorel.Features.Menu;

namespace Quorel.Features.Home;

/// <summary>The home page. It asks the server for nothing: all it shows came when the player entered.</summary>
[ScreenOf(AppSceneType.SceneType.Mypage)]
public sealed partial class AppSceneMypage() : AppScene<AppSceneMypage>(TagName, s_texts)
{
    public static readonly Tag TagName = new("Mypage");
    public const string SelectCharaKey = "MypageMain_SelectCharaNumber", PagePath = "Prefab/UI/Mypage/Mypage";

    /// <summary>The last of the beginners' tasks. Other missions open when its reward was received.</summary>
    const int LastRookieTask = 10;

    static readonly FixedStringAppCategory.ID[] s_texts = [Texts.Mypage, Texts.TitleList, Texts.D_Challenge,
        Texts.D_Event, Texts.Event];

    /// <summary>The place of the line-up that is shown, from 0.</summary>
    public int selectCharaNumber { get; set; }

    /// <summary>The card in each place of the line-up.</summary>
    public long?[] favoriteUnitArray { get; private set; } = [];

    /// <summary>The help that the player hasn't seen yet; null when there is none.</summary>
    public TutorialSubManager? subManager { get; private set; }
    public MypageMain m_mypageMain { get; private set; } = null!;

    static bool NeedsHelp =>
        !SysUser.TutorialClear || SysRequestTutorial.IsHelpUnseen((int)TutorialSubDef.ScreenType.MyPage);

    protected override void onAwake()
    {
        Object.Add<MypageVoiceManager>();
        Object.Add<MypageDialogManager>();
        Object.Add<MenuTitleAnnounceManager>();
        // A player who was away for months is shown around the game. When the player comes back to this page from
        // there, this turns the tour off.
        AppUser.Instance!.IsOnGuidedTour = SysUser.TutorialClear
            && SysUser.Instance.u_mypage_announce?.review_tutorial_flag == 1;
        // A new player who turns back before the first show isn't led there any more.
        FirstShow.Finish();
    }

    /// <summary>Whether the player is shown the way from here, on a tour or to the first show.</summary>
    public static bool IsPlayerGuided => AppUser.Instance!.IsOnGuidedTour || FirstShow.IsGuiding;

    static bool NeedsGuide => AppUser.Instance!.IsOnGuidedTour || FirstShow.IsGuidanceDue;

    public override IEnumerator DownloadResource()
    {
        CommonBgManager.Download(StaticMenu.TagName);
        if (NeedsGuide) TutorialMainManager.DownloadResource();
        if (!SysUser.TutorialClear) SysDownload.CreateBirthDay(TagName);
        if (NeedsHelp)
        {
            subManager = new(SysUser.TutorialClear
                ? TutorialSubDef.ScreenType.MyPage
                : TutorialSubDef.ScreenType.Main_Tutorial_MyPage, TagName);
            subManager.DownloadResource();
        }
        favoriteUnitArray = SysUser.Instance.u_deck_favorite is [var lineUp, ..]
            ? SysUser.GetUnitArray(Sys.UnitType.Favorite, lineUp.deck_no) ?? []
            : [];
        foreach (long card in favoriteUnitArray.OfType<long>())
            SysDownload.Download(SysPath.GetAnimatedFigure(SysUser.GetCardObject(card)?.card_id ?? 0), TagName);

        var voices = MypageVoiceManager.Instance!;
        voices.Initialize();
        MenuTitleAnnounceManager.Instance.Download(TagName);
        ChallengeUtil.DownloadClearItem(TagName); // the rewards of missions that were just done
        SysDownload.UserItems(TagName);
        SysDownload.CreateDialogResult_Petit(TagName);
        SysDownload.Download(LessonMainDataAsset.AssetPath, TagName);
        SysDownload.DownloadAll(TagName, PagePath, MypageBannerBase.ItemPath,
            MypageBannerBase.Item2Path, MypageBannerBase.DefaultPath);
        if (SysUser.TutorialClear) DownloadNotices();
        DownloadBlog();
        SysDownload.DialogLPSPEXP(TagName);
        SysDownload.CreateRankUp(TagName);
        foreach (var cueSheet in voices.CueSheets) SysDownload.Download(cueSheet, TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    public override IEnumerator Init()
    {
        AppUICollider.BlockTouches();
        if (NeedsGuide) TutorialMainManager.Init();
        subManager?.Init();
        StaticMenu.Instance?.AddBack();
        FixedStringAppCategory.ID[] neededTexts = subManager == null ? s_texts : [Texts.Tutorial, .. s_texts];
        for (var loading = SysString.LoadCategory(neededTexts); loading.MoveNext();) yield return null;
        for (var loading = MenuTitleAnnounceManager.Instance.LoadString(); loading.MoveNext();) yield return null;
        while (mypageBlogAssetLoad()) yield return null; // waits for the diary's pictures
        m_mypageMain = AppUIManager.CreateInstance<MypageMain>(PagePath, App.UI.Main, TagName);
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        MypageVoiceManager.Instance!.AddCueSheet();
    }

    public override void UpdateStart() => m_mypageMain.Initialize();

    public override void UnloadResource()
    {
        base.UnloadResource();
        MenuTitleAnnounceManager.Instance.UnLoadString();
        SysDownload.UnloadCreateRankUp();
    }

    public static bool TaskRookieAllClear() => SysUser.GetTaskRookieObject(LastRookieTask) is { receipt_flag: 1 };

    /// <summary>Returns the actor who is shown; null when the place in the line-up is empty.</summary>
    public MCharaObject? GetDeckFavoriteCharaObj() =>
        SysMaster.GetCardObject(GetDeckFavoriteCardId()) is { } card ? SysMaster.GetCharaObject(card.chara_id) : null;

    public int GetDeckFavoriteCardId() => CardIdAt(selectCharaNumber);

    /// <summary>The card in a place of the line-up, or 0.</summary>
    public int CardIdAt(int slot) =>
        (uint)slot < favoriteUnitArray.Length && favoriteUnitArray[slot] is { } card
            ? SysUser.GetCardObject(card)?.card_id ?? 0
            : 0;

    void DownloadNotices()
    {
        var notices = SysUser.Instance.u_mypage_announce;
        App.Assert(notices != null, "_mypageAnnounceがnull");
        if (notices == null) return;
        var exchangedLetter = notices.change_item?
            .FirstOrDefault(static item => item.change_type == ItemExchange.Monthly);
        if (exchangedLetter != null)
            SysDownload.DownloadAll(TagName, DialogChangeLetter.Path, SysPath.GetItem(exchangedLetter.item_id),
                SysPath.GetItem(exchangedLetter.change_item_id));
        if (notices.event_reward_receipt_flag != 1) return;
        if (MypageMain.RewardCardId() is { } card and not 0)
            SysDownload.Download(SysPath.GetIcon((int)Sys.ItemType.Card, card), TagName);
        SysDownload.Download(SysPath.Prefab.UI.Event.Path_DialogContS_NextReward, TagName);
    }
}
