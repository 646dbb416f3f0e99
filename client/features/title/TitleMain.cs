using Words = Quorel.Text.FixedStringAppStringTitle.ID;

namespace Quorel.Features.Title;

/// <summary>What a player does on the title: the account, the terms, the name, and the way into the game.</summary>
public sealed partial class TitleMain : LoadingRequestObject
{
    /// <summary>
    /// The key for the last login service, in the edition with login buttons. The value is QqLogin, WxLogin or NoLogin.
    /// </summary>
    public const string kLastLoginType = "YYBLastLoginType";

    /// <summary>The numbers of the login services, and the one for none.</summary>
    const int QqLogin = 1, WxLogin = 2, NoLogin = -1;

    [Authored, Plays("In", "On")] Animator m_animeMain = null!;
    [Authored]
    TouchArea m_btnScreen = null!, m_btnMenu = null!, m_btnHandover = null!, m_btnQQLogin = null!, m_btnWXLogin = null!;
    [Authored] Label m_labelVersion = null!, m_labelID = null!, m_labelStart = null!;

    AnimatorHelper m_anime = null!;
    WkCallbackListerner? m_sdk;
    TitleMenuMain? m_dialogMenu;
    TitleUserNameInputMain? m_dialogUserName;
    TitleDialogPrologueSkip? m_dialogPrologue;

    /// <summary>Whether the account's data has come. After a change of accounts the data is asked for anew.</summary>
    bool getBasic;
    bool m_isRequestingInfo, mYybAutoLogin;

    /// <summary>The text shown at the moment, which asks the player to tap or to wait.</summary>
    Words m_shownPrompt;

    /// <summary>Whether the player is about to see the first show. The title then has its own text.</summary>
    bool m_isFirstShowDue;

    /// <summary>Whether the player has tapped to enter, and the game goes on as soon as the data is there.</summary>
    bool m_hasTapped;

    /// <summary>
    /// Whether the player is on the way into the game. Another tap would ask the server again, and take away the answer
    /// that the next screen reads.
    /// </summary>
    bool m_isEntering;

    QxSdkState State => m_sdk?.QxSdkLoginState ?? QxSdkState.OffLine;
    static StaticMenu? Menu => StaticMenu.Instance;

    /// <summary>The version as players see it. A patch replaces this property to add its letter.</summary>
    public static string ShownVersion => App.Version;

    public void OnAwake()
    {
        Proc.Func = waitProc;
        AppSceneTitle.Instance!.NextScene = beforNextTutorialRequest; // saves the tutorial's step, then opens it
        m_anime = AnimatorHelper.Get(m_animeMain);
        AppClickSoundEventOk.Get(m_btnScreen.Object).Click += _ => OnScreen();
        AppClickSoundEventClick.Get(m_btnMenu.Object).Click += _ => OnMenu();
        AppClickSoundEventClick.Get(m_btnHandover.Object).Click += _ => OnHandover();
        AppClickSoundEventClick.Get(m_btnQQLogin.Object).Click += _ => LoginBy(QqLogin);
        AppClickSoundEventClick.Get(m_btnWXLogin.Object).Click += _ => LoginBy(WxLogin);
        m_sdk = WkCallbackListerner.Instance;
        m_labelVersion.Text = Sys.GetFixedString(m_labelVersion, ShownVersion) ?? ShownVersion;
        m_labelID.Object.Active = false;
        AppGlobalManager.SetInt(AppSceneTitle.KEY_IsTutorialMovie, AppSceneTitle.FilmWithoutPrologue);
        Menu?.FooterBadgeCheckActing();
        ShowButtons();
        if (State == QxSdkState.OnLine && !getBasic) infoBasic();
        // In the edition with login buttons the player chooses the service.
        if (!App.isAndroidDARUV) m_sdk?.Object.Get<IPublisherSdk>()?.OnTitleShown();
    }

    public void OnStart()
    {
        setAppKill(); // the back key offers to end the game
        m_anime.Play("In", _ => EndIntro(), update: null);
        AppSceneTitle.PlayVoice();
    }

    protected override void Tick(float step)
    {
        base.Tick(step);
        ShowButtons();
        if (!App.isAndroidDARUV || State == QxSdkState.OffLine || mYybAutoLogin || m_sdk == null) return;
        int lastLoginType = AppSaveDataManager.GetInt(kLastLoginType, NoLogin);
        if (lastLoginType == NoLogin) return;
        mYybAutoLogin = true; // the store's login runs once by itself
        OnScreen();
        App.Log($"YYB 自动登录: {lastLoginType}");
    }

    void ShowButtons()
    {
        bool showsLoginButtons = App.isAndroidDARUV && State == QxSdkState.OffLine;
        m_btnQQLogin.Object.Active = m_btnWXLogin.Object.Active = showsLoginButtons;
        m_btnScreen.Object.Active = !showsLoginButtons;
        // A tap is answered at once, also when the server takes its time.
        bool isWaiting = m_hasTapped && (m_isRequestingInfo || m_isEntering || State == QxSdkState.LoginLoading);
        var tapPrompt = m_isFirstShowDue ? Ti_Enter : Ti_Tap;
        var prompt = isWaiting ? Ti_Wait : tapPrompt;
        if (prompt == m_shownPrompt) return;
        m_shownPrompt = prompt;
        m_labelStart.Text = prompt.Text(Label.EscapeColourCodes(SysUser.Instance.player_name ?? ""));
    }

    /// <summary>
    /// The title's procedure while the title comes in. Does nothing, but keeps the buttons from reacting.
    /// </summary>
    static void waitProc() { }

    void EndIntro()
    {
        Proc.Func = null;
        AppSceneTitle.Instance!.OnAnimeFinish();
    }

    static void setAppKill() => AppAndroidBackManager.SetDelegate(static () =>
    {
        if (AppAndroidBackManager.CanOpenDialog()) AppAndroidBackManager.InAppKillDialog();
    });

    void OnScreen()
    {
        m_hasTapped = true;
        if (State == QxSdkState.OnLine)
        {
            if (getBasic) onScreen();
            else infoBasic();
        }
        else if (State == QxSdkState.OffLine && !App.isAndroidDARUV) QxSdkLogin(type: null);
    }

    void OnMenu()
    {
        if (Proc.Func != null) return;
        if (m_dialogMenu != null) m_dialogMenu.Dialog!.In();
        else TitleMenuMain.CreateIn(dialog => m_dialogMenu = dialog, finish: null);
    }

    /// <summary>Logs out, so that the player can choose another account.</summary>
    void OnHandover()
    {
        if (Proc.Func != null) return;
        QxSdkLogout();
        if (!App.isAndroidDARUV) QxSdkLogin(type: null);
    }

    void LoginBy(int type)
    {
        QxSdkLogin(type);
        SetLastLogin(type);
    }

    void QxSdkLogin(int? type)
    {
        m_sdk?.SdkLogin(type);
        App.Log("<color=red>SdkOpenLoginView</color>");
    }

    void QxSdkLogout()
    {
        mYybAutoLogin = false;
        SetLastLogin(NoLogin);
        if (State == QxSdkState.OnLine)
        {
            getBasic = false;
            m_sdk!.SdkLogout();
        }
        else App.Log("Please login first");
    }

    static void SetLastLogin(int type)
    {
        AppSaveDataManager.SetInt(kLastLoginType, type);
        AppSaveDataManager.Save();
    }

    /// <summary>Ends the title's intro when all data is there, or enters the game if the player has tapped.</summary>
    void OnDataLoaded()
    {
        m_isFirstShowDue = FirstShow.IsGuidanceDue;
        if (m_hasTapped || Proc.Func == waitProc) onScreen();
    }

    /// <summary>
    /// Enters the game, or does what has to come first: the terms, the end of the intro, the name, the prologue. The
    /// next tap then goes on from there.
    /// </summary>
    void onScreen()
    {
        if (App.Instance!.NeedShowTerms)
        {
            TitleDialogTermsConfirm.CreateIn(this, AppSceneTitle.TagName, onCreated: null);
            return;
        }
        if (Proc.Func == waitProc)
        {
            m_anime.Stop();
            m_anime.Play("On", finish: null, update: null);
            EndIntro();
            return;
        }
        if (Proc.Func != null || m_isEntering) return;
        if (!AppSaveDataManager.CheckUUID())
        {
            AppSceneTitle.OpenDialogError(Common.Error.Text(), Error_066.Text(), finishDel: null);
            return;
        }
        if (AppUser.Instance!.IsRequiredPlayerInfo)
        {
            if (m_dialogUserName == null) TitleUserNameInputMain.CreateIn(
                dialog => m_dialogUserName = dialog, finish: null);
            else
            {
                m_dialogUserName.Setup();
                m_dialogUserName.Dialog!.In();
            }
        }
        else if (SysRequestTutorial.GetMainTutorialID() == TutorialStep.Start)
        {
            if (m_dialogPrologue != null) m_dialogPrologue.Dialog!.In();
            else TitleDialogPrologueSkip.CreateIn(dialog => m_dialogPrologue = dialog);
        }
        else if (SysUser.TutorialClear)
        {
            requestLonginBonus();
            AppSceneTitle.Instance!.OnScreen();
        }
        else AppSceneTitle.Instance!.NextScene?.Invoke();
    }
}
