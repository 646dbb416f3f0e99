namespace Quorel.Features.Albums;

/// <summary>The screen with the pictures of the stories that the player has read. The others are covered.</summary>
[ScreenOf(AppSceneType.SceneType.MenuIllustAlbum)]
public sealed class AppSceneMenuIllustAlbum()
    : PageScene<AppSceneMenuIllustAlbum, MenuIllustAlbumMain>(MenuIllustAlbumMain.Path, "", ScreenType.Menu_Top,
        TagName, Texts.D_StoryIllust, Texts.Illust)
{
    public static readonly Tag TagName = new("IllustAlbum");

    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(
            TagName, MenuIllustAlbumMain.Path, MenuIllustAlbumItemMain.Path, MenuIllustAlbumZoom.Path);
        SysDownload.Download((SysUser.Instance.u_illust_album ?? [])
            .Select(static row => MenuIllustAlbumMain.PictureOf(row.illust_album_id, large: false)), TagName);
        yield break;
    }

    protected override void Fill() => Page.Init();
}
