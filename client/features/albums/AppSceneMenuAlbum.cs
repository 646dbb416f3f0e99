namespace Quorel.Features.Albums;

/// <summary>Every card there is: those that the player has had, and room for the others.</summary>
[ScreenOf(AppSceneType.SceneType.MenuAlbum)]
public sealed class AppSceneMenuAlbum() : AppScene<AppSceneMenuAlbum>(TagName, Texts.Album)
{
    public const string TagName = "Album";

    MenuAlbumMain m_main = null!;

    public override IEnumerator DownloadResource()
    {
        SysDownload.Several(TagName, MenuAlbumMain.Path, MenuAlbumCardSet.Path);
        SysDownload.userSkillAsset(TagName);
        SysDownload.Download((SysUser.Instance.u_card_album ?? [])
            .Select(static row => SysPath.GetCardIcon(row.card_id)), TagName);
        yield break;
    }

    public override IEnumerator Init()
    {
        m_main = ScreenPage.Open<MenuAlbumMain>(MenuAlbumMain.Path, "", TagName, ScreenType.Menu_Top);
        m_main.Init();
        yield break;
    }

    public override void UpdateStart() => m_main.In();
}
