namespace Quorel.Features.Menu;

/// <summary>The page of the profile, with two tabs: about the player, and what he has done so far.</summary>
public sealed class MenuProfileMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu_Profile";
    const int FavouriteCount = 6;

    [Authored] CommonTab m_tab = null!;
    [Authored] MenuProfileUserInfo m_userInfo = null!;
    [Authored] MenuProfilePlayData m_playData = null!;

    /// <summary>The six favourites, the lead first; null for a free place.</summary>
    public static long?[] LineUp =>
        (SysUser.Instance.u_deck_favorite is [{ } lineUp, ..]
            ? SysUser.GetUnitArray(Sys.UnitType.Favorite, lineUp.deck_no)
            : null) ?? new long?[FavouriteCount];

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Pf_Title01.Text(), Pf_Title01_FlowText01.Text(),
            Pf_Title01_FlowText02.Text(), Pf_Title01_FlowText03.Text());
        m_tab.SetDelegate(ShowTab);
        m_tab.SelectOneButton(tabIndex: 0);
        ShowTab(tabIndex: 0);
        m_userInfo.Init();
        m_playData.Init();
    }

    void ShowTab(int tabIndex) => EnableSetting(showsUserInfo: tabIndex == 0);

    void EnableSetting(bool showsUserInfo)
    {
        m_userInfo.Object.Active = showsUserInfo;
        m_playData.Object.Active = !showsUserInfo;
    }
}
