/*
 * Connects the menu's buttons to what they do and animates a small seal. MenuMain.Init gives each
 * button its handler: some leave for a screen directly, some go through Next, which may have to
 * fetch data first, and the rest call the scene that was passed in. SleepingSeal works on its own:
 * a tap starts a countdown that Tick runs down until the seal sleeps again.
 */
namespace Quorel.Features.Menu;

/// <summary>The page of the menu, with buttons that lead to screens, and others that serve the system.</summary>
public sealed class MenuMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu";

    [Authored] CommonButton m_shop = null!, m_exchange = null!, m_profile = null!, m_things = null!, m_titles = null!,
        m_cardAlbum = null!, m_pictureAlbum = null!, m_voices = null!, m_jukebox = null!;
    [Authored] CommonButton m_loadAllFiles = null!, m_options = null!, m_support = null!, m_help = null!,
        m_deleteFiles = null!, m_openingFilm = null!, m_titleScreen = null!;

    public void Init(AppSceneMenu scene)
    {
        StaticMenu.Instance?.SetTitleBarText(Mn_Title01.Text(), Mn_Title01_FlowText01.Text(),
            Mn_Title01_FlowText02.Text(), Mn_Title01_FlowText03.Text());
        m_shop.SetDelegate(_ => Leave(ScreenType.Menu_Shop_Top));
        // The data is looked up at the press, not during Init, so data that has arrived in between
        // spares the request.
        m_exchange.SetDelegate(_ => Next(
            ScreenType.Menu_Exchange, SysUser.Instance.u_exchange, SysRequestExchange.Get));
        m_profile.SetDelegate(_ => Leave(ScreenType.Menu_Profile_User));
        m_things.SetDelegate(_ => Leave(ScreenType.Menu_Item_Param));
        m_titles.SetDelegate(_ => Next(ScreenType.Menu_Degree, SysUser.Instance.u_title, SysRequestTitle.Get));
        m_cardAlbum.SetDelegate(_ => Next(
            ScreenType.Menu_MemberAlbum, SysUser.Instance.u_card_album, SysRequestMember.CardAlbum));
        m_pictureAlbum.SetDelegate(_ => Next(
            ScreenType.Menu_IllustAlbum, SysUser.Instance.u_illust_album, SysRequestIllustAlbum.IllustAlbumGet));
        m_voices.SetDelegate(_ => Leave(ScreenType.Menu_Voice_Chara));
        m_jukebox.SetDelegate(_ => Next(ScreenType.Menu_Jukebox, SysUser.Instance.u_music, SysRequestMusic.Get));
        m_loadAllFiles.SetDelegate(_ => scene.InDownloadDataDialog());
        m_options.SetDelegate(_ => scene.InOption());
        m_support.SetDelegate(_ => scene.InSupport());
        m_help.SetDelegate(_ => scene.InHelpDialog());
        m_deleteFiles.SetDelegate(_ => scene.InCacheClearDialog());
        m_openingFilm.SetDelegate(_ => scene.InMovieDialog());
        // The jump is passed on as a callback, so the page isn't left until InTitleBack calls it.
        m_titleScreen.SetDelegate(_ => AppSceneMenu.InTitleBack(() => Leave(JumpTop)));
    }

    /// <summary>Opens a screen whose data must have been fetched once.</summary>
    void Next(ScreenType screen, Array? fetchedData, Action<Action<enStatusCode>> fetch)
    {
        // Only null means not fetched. An empty array is a valid answer and opens the screen
        // without a request; otherwise the page is left only after the fetch succeeds.
        if (fetchedData != null) Leave(screen);
        else fetch(SysRequest.OnSuccess(() => Leave(screen)));
    }

    static void JumpTop()
    {
        AppSceneManager.JumpTop();
        WkCallbackListerner.Instance?.SdkLogout();
    }
}

/// <summary>A seal that sleeps among the luggage. When it is tapped, it looks up for a moment.</summary>
public sealed class SleepingSeal : Component
{
    const string AwakeSeal = "Seal_1", AsleepSeal = "Seal_0";
    const float AwakeDuration = 2.4f;

    [Authored] Sprite m_seal = null!;
    [Authored] SceneObject m_snore = null!;
    float m_awakeTimeLeft;

    /// <summary>
    /// A tap while the seal is awake starts the full 2.4 seconds again.
    /// </summary>
    protected override void Made() => TouchEvents.Of(m_seal).Click = _ => StayAwake(AwakeDuration);

    protected override void Tick(float step)
    {
        // Leaving early while asleep means the sprite is switched back once, in the frame in which
        // the time runs out.
        if (m_awakeTimeLeft <= 0) return;
        m_awakeTimeLeft -= step;
        if (m_awakeTimeLeft <= 0) StayAwake(seconds: 0);
    }

    /// <summary>
    /// Zero seconds puts the seal to sleep. It also clears the overshoot: with 0.1 left and a step
    /// of 0.25 the timer falls to -0.15 and is set to 0 here.
    /// </summary>
    void StayAwake(float seconds)
    {
        m_awakeTimeLeft = seconds;
        bool isAwake = seconds > 0;
        m_seal.Name = isAwake ? AwakeSeal : AsleepSeal;
        m_snore.Active = !isAwake;
    }
}
