namespace Quorel.Ui.Chrome;

/// <summary>
/// The frame around the screens: header, footer, title bar and background. Screens reach all of it here.
/// </summary>
public sealed class StaticMenu : SingletonComponent<StaticMenu>, IPersistentUi, IRequestHook
{
    public static readonly Tag TagName = new("StaticMenu");
    const string PathCommonHeader = "Prefab/UI/Footer/CommonHeader",
        PathCommonHeaderMypage = "Prefab/UI/Footer/CommonHeaderMypage",
        PathCommonFooter = "Prefab/UI/Footer/CommonFooter", PathCommonTitleBar = "Prefab/UI/Footer/CommonTitleBar";

    CommonHeaderManager m_header = null!;
    CommonHeaderMypageManager m_headerMypage = null!;
    CommonFooterManager m_footer = null!;
    CommonTitleBarManager m_titleBar = null!;
    CommonBgManager m_bg = null!;
    int m_userCardNum, m_userMaterialCardNum, m_beforeDiamondCount, m_beforeTicketCount, m_beforeCoinCount;

    /// <summary>
    /// Called when the player leaves the open screen by a button of the frame. The screen then calls
    /// <see cref="Finish"/>.
    /// </summary>
    public Action? NextSceneCallBack { get; private set; }

    public static void Download()
    {
        CommonBgManager.Download(TagName);
        foreach (string path in (string[])[PathCommonFooter, PathCommonHeader, PathCommonHeaderMypage,
            PathCommonTitleBar, PageCover.Path])
            AppResourceManager.Download(path, TagName);
    }

    /// <summary>Makes the frame once; it stays until the player goes back to the start.</summary>
    public static void Create()
    {
        if (Instance != null) return;
        var holder = new SceneObject("StaticMenu", AppUIManager.Instance!.Object);
        AppTagManager.Attach(holder, TagName);
        holder.Add<StaticMenu>();
    }

    protected override void onAwake()
    {
        m_header = CreatePart<CommonHeaderManager>(PathCommonHeader);
        m_header.Init();
        m_headerMypage = CreatePart<CommonHeaderMypageManager>(PathCommonHeaderMypage);
        m_headerMypage.Init();
        m_footer = CreatePart<CommonFooterManager>(PathCommonFooter);
        m_footer.Init();
        m_titleBar = CreatePart<CommonTitleBarManager>(PathCommonTitleBar);
        m_titleBar.Init();
        AppUIManager.CreateInstance(PageCover.Path, App.UI.Front, TagName);
        m_bg = new SceneObject("CommonBg", AppUIManager.GetPanel(App.UI.Back).Object).Add<CommonBgManager>();
        m_bg.Init();
        ApiCommManager.Instance!.Hooks[RequestHook.StaticMenu] = this;
        AppSceneManager.AddPersistentUi(this);

        static T CreatePart<T>(string path) where T : Component =>
            AppUIManager.CreateInstance<T>(path, App.UI.Footer, TagName);
    }

    public void UnloadResource()
    {
        AppTagManager.ReleaseTags(TagName);
        ApiCommManager.Instance?.Hooks.Remove(RequestHook.StaticMenu);
        m_bg.Object.Discard();
        Object.Discard();
    }

    protected override void Tick(float step)
    {
        m_header.OnUpdate();
        m_headerMypage.OnUpdate();
    }

    protected override void FixedTick(float step) => m_titleBar.OnFixedUpdate();

    static int MaterialCount => SysUser.User.u_card_material?.Sum(static row => row?.num ?? 0) ?? 0;

    public void BeforeRequest(enApiType apiType)
    {
        bool onlyMovesCards = apiType == enApiType.CardstorageMove;
        m_userCardNum = onlyMovesCards ? 0 : SysUser.CardCount;
        m_userMaterialCardNum = onlyMovesCards ? 0 : MaterialCount;
        m_beforeDiamondCount = SysUser.DiamondCount;
        m_beforeTicketCount = SysUser.TicketCount;
        m_beforeCoinCount = SysUser.CoinCount;
    }

    /// <summary>
    /// Marks the company's button when the call brought cards, and refreshes the header when it changed other amounts.
    /// </summary>
    public void AfterRequest(enApiType apiType)
    {
        // CardstorageMove only moves cards, and InfoBasic brings everything that the player already has.
        if (apiType is not (enApiType.CardstorageMove or enApiType.InfoBasic))
        {
            bool hasNewCards = m_userCardNum < SysUser.CardCount;
            if (hasNewCards || m_userMaterialCardNum < MaterialCount)
                FooterBadgeSetup(CommonFooterManager.ButtonType.Member, enable: true, badgeNum: 1);
            if (hasNewCards) FooterBadgeCheckStory(forceBadge: false);
        }
        if (SysUser.User.u_status == null) return;
        var shownCounts = (m_beforeDiamondCount, m_beforeTicketCount, m_beforeCoinCount);
        if (shownCounts != (SysUser.DiamondCount, SysUser.TicketCount, SysUser.CoinCount)) Refresh();
    }

    public void ChangeScene()
    {
        // Lessons, shows and anything else that brings experience may have opened episodes.
        FooterBadgeCheckStory(forceBadge: false);
        FooterBadgeCheckArbeit();
        FooterBadgeCheckActing();
        m_footer.ChangeScene();
        m_header.ChangeScene();
        m_headerMypage.ChangeScene();
        m_titleBar.ChangeScene();
        m_bg.ChangeScene();
        NextSceneCallBack = m_footer.Next = m_titleBar.Next = null;
    }

    public void SetBeginDelegate(Action? nextSceneCallBack) => NextSceneCallBack = nextSceneCallBack;

    /// <summary>Starts the change of screens that has waited until the open screen is ready to leave.</summary>
    public void Finish()
    {
        m_titleBar.Next?.Invoke();
        m_footer.Next?.Invoke();
    }

    /// <summary>Sets what the lit button of the footer does.</summary>
    public void SetPageTop(Action? pageTopDelegate) => m_footer.JumpSceneTop = () =>
    {
        ClearDelegate();
        pageTopDelegate?.Invoke();
    };

    public string Title => m_titleBar.Title;

    public void SetTitleBarText(string titleText, string? infoText_1 = null, string? infoText_2 = null,
        string? infoText_3 = null) => m_titleBar.SetText(titleText, infoText_1, infoText_2, infoText_3);

    public void AddDelegate(Action areaBackDelegate) => m_titleBar.AddDelegate(areaBackDelegate);
    public void ClearDelegate() => m_titleBar.ClearDelegateList();
    public void AddBack(int shownId = 0, AppScreen.ScreenType? screenType = null) =>
        m_titleBar.AddBack(shownId, screenType);
    [ForPatches] public void SubBack() => m_titleBar.SubBack(); // forgets the newest screen of the way back
    public void ClearBack() => m_titleBar.ClearBack();
    public void Back() => m_titleBar.Back();
    public bool CanBack() => m_titleBar.CanBack();
    public CommonTitleBarManager.CurrentState GetBarState => m_titleBar.State;

    public void HeaderIn(AppScreen.HeaderType headerType, ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        if (headerType == AppScreen.HeaderType.Mypage) m_headerMypage.In(finishDel, updateDel);
        else m_header.In(headerType, finishDel, updateDel);
        m_titleBar.FitText();
    }

    [ForPatches] public void HeaderOff(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        m_header.Off(finishDel, updateDel);
        m_headerMypage.Off(finishDel, updateDel);
    }

    /// <summary>Refreshes the counters that only the server changes.</summary>
    public void Refresh()
    {
        m_header.OnUpdateOthers();
        m_headerMypage.OnUpdateOthers();
    }

    /// <summary>How much of the upper edge the counters take, from the right.</summary>
    public float HeaderWidth => m_header.Width;
    public void ChangeTicket(CommonHeaderManager.TicketType type) => m_header.ChangeTicket(type);

    public void MenuOff()
    {
        m_header.Off(finishDel: null, updateDel: null);
        m_footer.Off(finishDel: null, updateDel: null);
        m_titleBar.Off(finishDel: null, updateDel: null);
    }

    public void MenuOn()
    {
        m_header.On(finishDel: null, updateDel: null);
        m_footer.On(finishDel: null, updateDel: null);
        m_titleBar.On(finishDel: null, updateDel: null);
    }

    /// <summary>Lifts header and title bar above their places, while the page cover exchanges their content.</summary>
    public void LiftHeader(float height) =>
        m_header.Object.Position = m_headerMypage.Object.Position = m_titleBar.Object.Position = new(0, height, 0);

    /// <summary>Places header and title bar at the window's edges anew.</summary>
    public void PlaceHeader()
    {
        foreach (var headerPart in (SceneObject[])[m_header.Object, m_headerMypage.Object, m_titleBar.Object])
            foreach (var anchor in headerPart.FindAll<UIAnchor>()) if (anchor.Started) anchor.Place();
    }

    public void FooterBadgeSetup(CommonFooterManager.ButtonType type, bool enable, int badgeNum) =>
        m_footer.BadgeSetup(type, enable, badgeNum);
    public void FooterBadgeCheckStory(bool forceBadge) => m_footer.BadgeCheckStory(forceBadge);
    public void FooterBadgeCheckActing() => m_footer.BadgeCheckActing();
    public void FooterBadgeCheckArbeit() => m_footer.BadgeCheckArbeit();
    public void FooterBadgeCheckScout() => m_footer.BadgeCheckScout();
    public void FooterCampaignCheckMenu() => m_footer.CampaignCheckMenu();
    public CommonFooterManager.CurrentFooter FooterState => m_footer.CurrentState;
    public void InitPop() => m_footer.initPop();

    public void BgOn() => m_bg.BgOn();
    public void BgOff() => m_bg.BgOff();
    public void BgSetEvent(int event_id) => m_bg.BgSetEvent(event_id);
    public void BgChange(Sys.TeamType teamType, bool switchOn) => m_bg.BgChange(teamType, switchOn);
    public void BgHighQuality(int isHigh) => m_bg.SetBgQuality((CommonBgManager.BgQuality)isHigh);
}
