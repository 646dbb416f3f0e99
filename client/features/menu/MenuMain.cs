namespace Quorel.Features.Menu;

/// <summary>The page of the menu. Nine buttons lead to screens, seven serve the system.</summary>
public sealed class MenuMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu";

    /// <summary>
    /// The buttons, in this order: shop, exchange, profile, items, titles, cards, pictures, voices, songs; all files,
    /// options, support, help, clear, title, film.
    /// </summary>
    [Authored] CommonButton[] m_button = [];

    public void Init(AppSceneMenu scene)
    {
        StaticMenu.Instance?.SetTitleBarText(Mn_Title01.Text(), Mn_Title01_FlowText01.Text(),
            Mn_Title01_FlowText02.Text(), Mn_Title01_FlowText03.Text());
        // The action of each button. Some screens open only after their data has come from the server.
        Action[] actions =
        [
            () => Leave(ScreenType.Menu_Shop_Top),
            () => Next(ScreenType.Menu_Exchange, SysUser.Instance.u_exchange, SysRequestExchange.Get),
            () => Leave(ScreenType.Menu_Profile_User),
            () => Leave(ScreenType.Menu_Item_Param),
            () => Next(ScreenType.Menu_Degree, SysUser.Instance.u_title, SysRequestTitle.Get),
            () => Next(ScreenType.Menu_MemberAlbum, SysUser.Instance.u_card_album, SysRequestMember.CardAlbum),
            () => Next(
                ScreenType.Menu_IllustAlbum, SysUser.Instance.u_illust_album, SysRequestIllustAlbum.IllustAlbumGet),
            () => Leave(ScreenType.Menu_Voice_Chara),
            () => Next(ScreenType.Menu_Jukebox, SysUser.Instance.u_music, SysRequestMusic.Get),
            scene.InDownloadDataDialog, scene.InOption, scene.InSupport, scene.InHelpDialog, scene.InCacheClearDialog,
            () => AppSceneMenu.InTitleBack(() => Leave(JumpTop)), scene.InMovieDialog,
        ];
        for (int i = 0; i < m_button.Length; i++)
        {
            var action = actions[i];
            m_button[i].SetDelegate(_ => action());
        }
    }

    /// <summary>Opens a screen whose data must have been fetched once.</summary>
    void Next(ScreenType screen, Array? fetchedData, Action<Action<enStatusCode>> fetch)
    {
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

    protected override void Made() => TouchEvents.Of(m_seal).Click = _ => StayAwake(AwakeDuration);

    protected override void Tick(float step)
    {
        if (m_awakeTimeLeft <= 0) return;
        m_awakeTimeLeft -= step;
        if (m_awakeTimeLeft <= 0) StayAwake(seconds: 0);
    }

    void StayAwake(float seconds)
    {
        m_awakeTimeLeft = seconds;
        bool isAwake = seconds > 0;
        m_seal.Name = isAwake ? AwakeSeal : AsleepSeal;
        m_snore.Active = !isAwake;
    }
}
