namespace Quorel.Features.Albums;

/// <summary>The pictures of the stories that the player has read; the others wait under their cloths.</summary>
[ScreenOf(AppSceneType.SceneType.MenuIllustAlbum)]
public sealed class AppSceneMenuIllustAlbum()
    : AppScene<AppSceneMenuIllustAlbum>(TagName, Texts.D_StoryIllust, Texts.Illust)
{
    public const string TagName = "IllustAlbum";

    MenuIllustAlbumMain m_main = null!;

    public override IEnumerator DownloadResource()
    {
        SysDownload.Several(TagName, MenuIllustAlbumMain.Path, MenuIllustAlbumItemMain.Path, MenuIllustAlbumZoom.Path);
        SysDownload.Download((SysUser.Instance.u_illust_album ?? [])
            .Select(static row => MenuIllustAlbumMain.PictureOf(row.illust_album_id, large: false)), TagName);
        yield break;
    }

    public override IEnumerator Init()
    {
        m_main = ScreenPage.Open<MenuIllustAlbumMain>(MenuIllustAlbumMain.Path, "", TagName, ScreenType.Menu_Top);
        m_main.Init();
        yield break;
    }

    public override void UpdateStart() => m_main.In();
}
