/*
 * Builds the pages that the login answer calls for and runs them in order: the rookie or the
 * normal page, a dialog for a large gift over it if one is due, the limited bonuses one by one,
 * then Mypage_Top. OnAwake must run before PlayAnime, since it creates the pages and wires their
 * callbacks. From then on the pages drive the sequence by calling back when they wait for a tap or
 * have closed, while CurrentState decides which page receives a tap.
 */
namespace Quorel.Features.LoginBonus;

/// <summary>Leads from one login bonus to the next, and hands every tap to the page that is shown.</summary>
public sealed class LoginBonusTapArea : Component
{
    public enum State { Rookie, Normal, Special, None }

    [Authored] TouchArea m_collider = null!;
    TouchScreen m_touchScreen = null!;
    /// <summary>
    /// OnAwake sets either m_rookie or m_normal. m_total and m_special stay null when the answer
    /// holds no such bonus, and later steps branch on that.
    /// </summary>
    LoginBonusRookie? m_rookie;
    LoginBonusNormal? m_normal;
    LoginBonusTotal? m_total;
    LoginBonusSpecial? m_special;

    /// <summary>The background of a new player's first days, and of the limited bonuses.</summary>
    SceneObject? m_bg01;

    /// <summary>The background of ordinary days.</summary>
    SceneObject? m_bg02;

    SceneObject? SpecialDayBackground { get => m_bg01; set => m_bg01 = value; }
    SceneObject? OrdinaryDayBackground { get => m_bg02; set => m_bg02 = value; }

    public State CurrentState { get; private set; } = State.None;

    public void OnAwake()
    {
        var answer = AppSceneLoginBonus.Response;
        m_touchScreen = CreateObject(AppSceneLoginBonus.PathTouchScreen, App.UI.Front).FindFirst<TouchScreen>()!;
        // The touch screen only shows that a tap is due; the taps themselves go to this component.
        if (m_touchScreen.Collider is { } collider) collider.Enabled = false;
        enableTouchScreen(false);

        // The count is tested along with the object, so a rookie entry without a login_count also
        // leads to the normal page.
        if (answer.u_loginbonus_rookie?.login_count != null)
        {
            SpecialDayBackground = CreateObject(AppSceneLoginBonus.PathBg01, App.UI.D3D);
            m_rookie = CreatePage<LoginBonusRookie>(AppSceneLoginBonus.PathRookie);
            m_rookie.NextSceneCallBack = () => CloseFirstPage(SpecialDayBackground, m_rookie);
            m_rookie.OnCallBack = OnPageWaiting;
            m_rookie.Init();
        }
        else
        {
            OrdinaryDayBackground = CreateObject(AppSceneLoginBonus.PathBg02, App.UI.D3D);
            m_normal = CreatePage<LoginBonusNormal>(AppSceneLoginBonus.PathNormal);
            m_normal.NextSceneCallBack = () => CloseFirstPage(OrdinaryDayBackground, m_normal);
            m_normal.OnCallBack = OnPageWaiting;
            m_normal.Init();
        }
        // The dialog is only filled here and stays hidden until OnPageWaiting brings it in.
        if (answer.u_loginbonus_just?.login_count != null)
        {
            m_total = CreatePage<LoginBonusTotal>(AppSceneLoginBonus.PathDialog);
            m_total.Init();
        }
        if (answer.u_loginbonus_limited is { Length: > 0 })
        {
            // After a rookie page the background exists already and is on show, so it is shared.
            // On ordinary days it is made hidden, or it would appear together with the ordinary
            // one before startSpecial.
            if (SpecialDayBackground == null)
            {
                SpecialDayBackground = CreateObject(AppSceneLoginBonus.PathBg01, App.UI.D3D);
                SpecialDayBackground.Active = false;
            }
            m_special = CreatePage<LoginBonusSpecial>(AppSceneLoginBonus.PathSpecial);
            m_special.NextSceneCallBack = afterSpecial;
            m_special.Init(() => enableTouchScreen(true));
        }
        // A tap in State.None does nothing. The other states are set only once their page exists,
        // which is what the null-forgiving calls rely on.
        TouchEvents.Of(m_collider).Click += _ =>
        {
            if (CurrentState == State.Rookie) m_rookie!.Tap();
            else if (CurrentState == State.Normal) m_normal!.Tap();
            else if (CurrentState == State.Special) m_special!.Tap();
        };
    }

    public void PlayAnime()
    {
        CurrentState = m_rookie != null ? State.Rookie : State.Normal;
        LoginBonusPage firstPage = m_rookie != null ? m_rookie : m_normal!;
        firstPage.Object.Active = true;
        firstPage.In();
    }

    /// <summary>
    /// Called when the first page waits for its tap. A large gift is celebrated before the tap counts.
    /// </summary>
    void OnPageWaiting()
    {
        // With a dialog, the sign that a tap is due comes only after the dialog has played its way
        // out, because LoginBonusTotal calls this action at the end of "Out".
        if (m_total == null) enableTouchScreen(true);
        else m_total.In(() =>
        {
            enableTouchScreen(true);
            m_normal?.Refresh();
        });
    }

    void CloseFirstPage(SceneObject background, LoginBonusPage page)
    {
        enableTouchScreen(false);
        page.Object.Active = false;
        bool hasLimitedBonus = m_special != null;
        if (!hasLimitedBonus)
        {
            // The background of the page stays visible until the next screen covers it.
            next();
            return;
        }
        // This must come before startSpecial. After a rookie page both use the same background,
        // which startSpecial switches on again; the other way round it would end up hidden.
        background.Active = false;
        startSpecial();
    }

    void startSpecial()
    {
        SpecialDayBackground!.Active = m_special!.Object.Active = true;
        CurrentState = State.Special;
        m_special.In();
    }

    void afterSpecial()
    {
        enableTouchScreen(false);
        var screen = AppSceneLoginBonus.Instance!;
        // The index is raised before Init, which reads the bonus at that index. With two bonuses,
        // the first end makes it 1 and the same page is refilled and played again; the second
        // makes it 2, which equals the length, and the next screen opens.
        screen.CurrentSpecialArrayNum++;
        if (screen.CurrentSpecialArrayNum >= AppSceneLoginBonus.Response.u_loginbonus_limited!.Length)
        {
            next();
            return;
        }
        m_special!.Init(() => enableTouchScreen(true));
        startSpecial();
    }

    static void next() => AppSceneManager.Next(ScreenType.Mypage_Top);

    void enableTouchScreen(bool isEnabled)
    {
        if (isEnabled) m_touchScreen.In();
        else m_touchScreen.Off();
    }

    static SceneObject CreateObject(string path, App.UI layer) =>
        AppUIManager.CreateInstance(path, layer, AppSceneLoginBonus.TagName);

    static T CreatePage<T>(string path) where T : Component
    {
        var page = CreateObject(path, App.UI.Main);
        page.Active = false;
        return page.FindFirst<T>()!;
    }
}
