namespace Quorel.Features.Albums;

/// <summary>The album screen: every card that the player has had, and places for the others.</summary>
[ScreenOf(AppSceneType.SceneType.MenuAlbum)]
public sealed class AppSceneMenuAlbum()
    : PageScene<AppSceneMenuAlbum, MenuAlbumMain>(MenuAlbumMain.Path, "", ScreenType.Menu_Top, TagName, Texts.Album)
{
    public static readonly Tag TagName = new("Album");

    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(TagName, MenuAlbumMain.Path, MenuAlbumCardSet.Path);
        SysDownload.userSkillAsset(TagName);
        SysDownload.Download((SysUser.Instance.u_card_album ?? [])
            .Select(static row => SysPath.GetCardIcon(row.card_id)), TagName);
        yield break;
    }

    protected override void Fill() => Page.Init();
}
