/*
 * Shows the favourites' cards, with buttons that a double tap shows or hides. Init creates the
 * cards while touches are blocked; UpdateStart then adds the buttons, lets touches through again
 * and connects both, so it needs m_main from Init.
 */
using Paths = Quorel.Assets.SysPath.Prefab.UI.Member;

namespace Quorel.Features.Member;

/// <summary>The screen with the player's six favourites side by side, which the player can enlarge.</summary>
[ScreenOf(AppSceneType.SceneType.MemberConnectCard)]
public sealed class AppSceneMemberConnectCard() : AppScene<AppSceneMemberConnectCard>(TagName, Texts.Member)
{
    static readonly Tag TagName = new("MemberConnectCard");

    MemberConnectCardMain m_main = null!;

    /// <summary>
    /// Read anew on each use. Without a favourite unit it gives an array of CardCount nulls, so
    /// callers always get an array, but must accept null entries for empty places.
    /// </summary>
    static long?[] Cards => SysUser.GetUnitArray(Sys.UnitType.Favorite, deckNo: 1)
        ?? new long?[MemberConnectCardMain.CardCount];

    public static void Open() => AppSceneManager.Next(ScreenType.Member_Viewer);

    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(TagName, Paths.Path_Member_Zoom,
            Paths.Path_Member_Zoom_Item, Paths.Path_Member_Zoom_UI);
        SysDownload.Download(Cards.Select(MemberConnectCardItem.PathOf), TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    public override IEnumerator Init()
    {
        AppUICollider.BlockTouches();
        m_main = AppUIManager.CreateInstance<MemberConnectCardMain>(Paths.Path_Member_Zoom, App.UI.Main, TagName);
        m_main.OnStart(Cards, TagName);
        yield return null;
    }

    public override void UpdateStart()
    {
        var buttons = AppUIManager.CreateInstance<MemberConnectCardUI>(Paths.Path_Member_Zoom_UI,
            App.UI.Footer, TagName);
        AppUICollider.UnblockTouches();
        buttons.Toggle(); // they are hidden at first
        // Set only now, because the buttons do not exist before this step.
        m_main.DoubleTap = buttons.Toggle;
        AppAndroidBackManager.SetDelegate(buttons.Back);
    }
}
