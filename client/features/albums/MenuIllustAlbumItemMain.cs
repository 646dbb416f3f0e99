/*
 * Fills one frame of the picture list for an illustration id, taking ownership and the new mark
 * from MenuIllustAlbumMain, whose page has to be open because Instance is used here.
 */
namespace Quorel.Features.Albums;

/// <summary>A framed picture with its name. A cloth hides a picture that the player doesn't have.</summary>
public sealed class MenuIllustAlbumItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_Illust_Item";

    [Authored] Picture m_img = null!;
    [Authored] SceneObject m_cloth = null!, m_new = null!;
    [Authored] Label m_title = null!;
    [Authored] TouchArea m_frame = null!;

    public override void InsideCallBack(int id)
    {
        bool isOwned = MenuIllustAlbumMain.IsOwned(id);
        m_cloth.Active = !isOwned; // hangs over the frame
        m_new.Active = MenuIllustAlbumMain.Instance.IsNew(id);
        m_title.Text = SysString.GetD_StoryIllust(SysMaster.GetIllustAlbumObject(id)?.illust_title_id ?? 0) ?? "";
        m_title.ShrinkToFit();
        // Loads the small file only for an owned picture, since the scene downloads those files
        // just for the rows of u_illust_album.
        m_img.FillWith(isOwned
            ? AppResourceManager.Load<Texture>(MenuIllustAlbumMain.PictureOf(id, large: false),
                AppSceneMenuIllustAlbum.TagName)
            : null);
        TouchEvents.Of(m_frame).Click = isOwned ? _ => MenuIllustAlbumMain.Instance.ShowLargePicture(id) : null;
    }
}
