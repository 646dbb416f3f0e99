/*
 * Turns a requested ScreenType into one of the company's pages and switches between those pages
 * without leaving the screen. The static Jump methods ask AppSceneManager for a screen, some with
 * a card number, and FromNext translates that into a start page, a unit category and a card. Init
 * adds the managers and calls JumpScene, which creates the start page but only stores its Init for
 * UpdateStart to run. Later calls of JumpScene initialise their page at once. CurrentJumpType,
 * listType and CurrentTabListType are static and shared with the code that draws and sorts cards.
 */
using Help = Quorel.Features.Tutorial.TutorialSubDef.ScreenType;
using Paths = Quorel.Assets.SysPath.Prefab.UI.Member;

namespace Quorel.Features.Member;

/// <summary>
/// The company: one screen for all pages on which the player looks after the cards. Each page is made when it is first
/// opened.
/// </summary>
[ScreenOf(AppSceneType.SceneType.Member)]
public sealed partial class AppSceneMember() : AppScene<AppSceneMember>(MemberManager.TagName, Texts.Member)
{
    /// <summary>
    /// BaseCardNumKey is the argument name under which the Jump methods pass a card number and
    /// FromNext looks it up, so both sides must use this constant.
    /// </summary>
    const string BaseCardNumKey = "baseCardNum", SceneryName = "dressing-room";

    static readonly Help[] s_pagesWithHelp = [Help.Member_Top, Help.Practice, Help.Training, Help.Evolution];

    /// <summary>
    /// Pages stay in here once made, so opening one again reuses the object and only runs its Init
    /// again.
    /// </summary>
    readonly Dictionary<Jump, MemberCommonBase> m_pages = [];
    /// <summary>
    /// Holds only the help pages that were still unseen when DownloadResource ran.
    /// </summary>
    readonly Dictionary<Help, TutorialSubManager> m_tutorialSub = [];

    /// <summary>Shows the first page when the screen starts. It is null until that page has been chosen.</summary>
    Action? m_onStartDel;

    /// <summary>The page that is shown first.</summary>
    public Jump StartSceneJumpType { get; private set; } = Jump.Top;

    /// <summary>The card with which the screen was opened, until a page has taken it.</summary>
    public UCardObject? GetBaseUcardObj { get; set; }
    internal UCardObject? CardOpenedWith { get => GetBaseUcardObj; set => GetBaseUcardObj = value; }

    /// <summary>The kind of unit with which the page of the units opens.</summary>
    public UnitTabCategory JumpUnitCategory { get; set; }

    static string PathOf(Jump page) => page switch
    {
        Jump.Unit => Paths.Path_Member_Unit,
        Jump.LevelUp => Paths.Path_Member_LevelUp,
        Jump.ParamUp => Paths.Path_Member_ParamUp,
        Jump.Evolution => Paths.Path_Member_Evolution,
        Jump.List => Paths.Path_Member_List,
        Jump.TabList => Paths.Path_Member_List2,
        Jump.Sale => Paths.Path_Member_Sale,
        Jump.Storage => Paths.Path_Member_Storage,
        _ => Paths.Path_Member,
    };

    // JumpTop and the methods after it open the company's pages from other screens.

    [ForPatches] public static void JumpTop() => AppSceneManager.Next(ScreenType.Member_Top);
    [ForPatches] public static void JumpUnitLessonScreen() => AppSceneManager.Next(ScreenType.Member_Unit_Lesson);
    /// <summary>
    /// The screen names differ from the categories: FromNext maps Digest to Performance and Fan to
    /// Favorite.
    /// </summary>
    [ForPatches] public static void JumpUnitPerformanceScreen() => AppSceneManager.Next(ScreenType.Member_Unit_Digest);
    public static void JumpUnitFavoriteScreen() => AppSceneManager.Next(ScreenType.Member_Unit_Fan);
    public static void JumpLevelUpBaseScreen() => AppSceneManager.Next(ScreenType.Member_Practice);
    /// <summary>
    /// The number must be passed as a long. FromNext tests the boxed value with "is long", so an
    /// int would count as no card at all.
    /// </summary>
    public static void JumpLevelUpPartnerScreen(long cardNo) =>
        AppSceneManager.Next(ScreenType.Member_Practice, (BaseCardNumKey, cardNo));
    public static void JumpParamUpScreen() => AppSceneManager.Next(ScreenType.Member_Training);
    public static void JumpParamUpScreen(long cardNo) =>
        AppSceneManager.Next(ScreenType.Member_Training, (BaseCardNumKey, cardNo));
    public static void JumpEvolutionBaseScreen() => AppSceneManager.Next(ScreenType.Member_Evolution);
    public static void JumpEvolutionPartnerScreen(long cardNo) =>
        AppSceneManager.Next(ScreenType.Member_Evolution, (BaseCardNumKey, cardNo));
    [ForPatches] public static void JumpListScreen() => AppSceneManager.Next(ScreenType.Member_MemberList);
    [ForPatches] public static void JumpSaleScreen() => AppSceneManager.Next(ScreenType.Member_Leave);
    [ForPatches] public static void JumpStorageScreen() => AppSceneManager.Next(ScreenType.Member_Storage);

    protected override void onAwake()
    {
        // Static values outlive the screen object, so they are reset for each new one. FromNext
        // may then set listType to Evolution, a choice that would be lost if this ran after it.
        CurrentJumpType = Jump.None;
        listType = default;
        CurrentTabListType = default;
    }

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        // Missing arguments, a missing key and a number for which GetCardObject returns null all
        // end as null here, and so as "no card".
        CardOpenedWith = args?.GetValueOrDefault(BaseCardNumKey) is long cardNo ? SysUser.GetCardObject(cardNo) : null;
        // If the card has left the company, the player chooses another one first.
        bool hasCard = CardOpenedWith != null;
        // Practice needs no such line, because onAwake has reset listType to its default, LevelUp.
        if (screen == ScreenType.Member_Evolution && !hasCard) listType = ListType.Evolution;
        JumpUnitCategory = screen switch
        {
            ScreenType.Member_Unit_Digest => UnitTabCategory.Performance,
            ScreenType.Member_Unit_Fan => UnitTabCategory.Favorite,
            _ => UnitTabCategory.Lesson,
        };
        // The arms with "when hasCard" must stay above the List arm, which catches the same
        // screens without a card. Member_Evolution with a card found gives Jump.Evolution; without
        // one it gives Jump.List, with listType set to Evolution above.
        StartSceneJumpType = screen switch
        {
            ScreenType.Member_Unit_Lesson or ScreenType.Member_Unit_Digest or ScreenType.Member_Unit_Fan => Jump.Unit,
            ScreenType.Member_Practice when hasCard => Jump.LevelUp,
            ScreenType.Member_Evolution when hasCard => Jump.Evolution,
            ScreenType.Member_Practice or ScreenType.Member_Evolution or ScreenType.Member_MemberList => Jump.List,
            ScreenType.Member_Training => Jump.ParamUp,
            ScreenType.Member_Leave => Jump.Sale,
            ScreenType.Member_Storage => Jump.Storage,
            _ => Jump.Top,
        };
    }

    /// <summary>
    /// Without arguments there is no card, so Practice and Evolution opened this way begin with the
    /// list.
    /// </summary>
    public override void FromJump(ScreenType screen) => FromNext(screen, args: null);

    /// <summary>
    /// Has the files of the cards' pictures checked in the background, because the company's page shows all of them.
    /// </summary>
    public static void VerifyCardPicturesAhead()
    {
        string[] cardPicturePrefixes = ["Img/Card0", "Img/SdChr/"];
        foreach (string pathPrefix in cardPicturePrefixes)
            AppResourceManager.AssetManager?.VerifyAhead(pathPrefix);
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(Paths.Paths, MemberManager.TagName);
        SysDownload.DialogMemberChange(MemberManager.TagName);
        SysDownload.UserMaterialCards(MemberManager.TagName);
        // Distinct keeps several copies of a card from asking for the same picture twice: ids 5, 5
        // and 8 give 5, 8 and 0. A player without cards still gets the picture for 0.
        SysDownload.Download((SysUser.User.u_card ?? []).Select(static card => card.card_id).Append(0).Distinct()
            .Select(static id => SysPath.GetCard05(id)), MemberManager.TagName);
        SysDownload.Download((SysMaster.Instance.m_item ?? [])
            .Where(static item => item.item_category == (int)Sys.ItemCategory.Training)
            .Select(static item => SysPath.GetItem(item.item_id)).Append(SysPath.GetItem01_Default()),
            MemberManager.TagName);
        SysDownload.DownloadAll(MemberManager.TagName,
            "DataAsset/Skill/SkillLink.asset", "DataAsset/Skill/SkillEvent.asset");
        SysDownload.CreateInput(MemberManager.TagName);
        Scenery.Download(SceneryName, MemberManager.TagName);
        AppBgmManager.Instance?.MusicDownload();
        // Init and ShowHelp work only with the entries made here, so a help page left out now
        // cannot open later on this screen.
        foreach (var page in s_pagesWithHelp.Where(static page => SysRequestTutorial.IsHelpUnseen((int)page)))
        {
            m_tutorialSub[page] = new(page, MemberManager.TagName);
            m_tutorialSub[page].DownloadResource();
        }
        if (!AppResourceManager.IsDownload)
        {
            _ = Scenery.Preload(SceneryName, MemberManager.TagName);
            MemberTop.PreloadFavourites();
        }
        yield return null;
    }

    public override IEnumerator Init()
    {
        AppUICollider.BlockTouches();
        StaticMenu.Instance?.AddBack(); // the back button returns here
        foreach (var helpPage in m_tutorialSub.Values) helpPage.Init();
        // The managers come before JumpScene, which uses MemberManager.Instance without a null
        // check when the start page is LevelUp, Evolution or List.
        Object.Add<MemberCardDataManager>();
        Object.Add<MemberManager>();
        Object.Add<MemberDialogManager>();
        Object.Add<MemberAPIManager>();
        Object.Add<CardIconManager>();
        yield return null;
        JumpScene(StartSceneJumpType);
    }

    public override void UpdateStart()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        // The delegate is not cleared afterwards: its being set is how JumpScene knows that the
        // first page has been chosen.
        m_onStartDel?.Invoke();
    }

    public override void KeepUnsentChanges() => MemberAPIManager.Instance?.KeepUnsentChanges();

    /// <summary>Shows a page, when the page before has left. The first page waits until the screen starts.</summary>
    public void JumpScene(Jump jump)
    {
        // This also happens for Jump.None, which otherwise only resets the start page and leaves
        // the current page as it is.
        if (jump != Jump.Top)
            StaticMenu.Instance?.FooterBadgeSetup(CommonFooterManager.ButtonType.Member, enable: false, badgeNum: 1);
        StartSceneJumpType = Jump.Top;
        if (jump == Jump.None) return;
        CurrentJumpType = jump;
        if (!m_pages.TryGetValue(jump, out var page))
            m_pages[jump] = page = AppUIManager.CreateInstance<MemberCommonBase>(PathOf(jump),
                App.UI.Main, MemberManager.TagName);
        // Nothing here hides the previous page, so it must have left before this call.
        page.Object.Active = true;
        bool isFirstPage = m_onStartDel == null;
        if (!isFirstPage)
        {
            page.Init();
            return;
        }
        // From here on m_onStartDel is no longer null, so the next call takes the branch above and
        // initialises its page directly.
        m_onStartDel = page.Init;
        if (jump is not (Jump.LevelUp or Jump.Evolution or Jump.List)) return;
        // These pages take their card from MemberManager, so it is handed over once and then
        // dropped; the list may receive null. For other start pages, such as ParamUp,
        // CardOpenedWith keeps its card.
        MemberManager.Instance!.SaveCardNum(CardOpenedWith);
        CardOpenedWith = null;
    }

    /// <summary>Opens the help about a page when the player sees that page for the first time.</summary>
    public void ShowHelp(Help page)
    {
        // The unseen state is asked again because entries stay in m_tutorialSub after their help
        // has been shown.
        if (SysRequestTutorial.IsHelpUnseen((int)page) && m_tutorialSub.TryGetValue(
            page, out var helpPage)) helpPage.In(
            finishDel: null, reportsAsSeen: true);
    }
}
