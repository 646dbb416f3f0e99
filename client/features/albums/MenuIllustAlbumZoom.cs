/*
 * Opens a picture above the page and removes it again on a tap or the back key, both through the
 * same local Close. The picture's file has to be downloaded before Open loads it, which
 * ShowLargePicture sees to.
 */
namespace Quorel.Features.Albums;

/// <summary>One picture over the whole screen, until it is tapped.</summary>
public sealed class MenuIllustAlbumZoom : CommonAnimatorObject
{
    public const string Path = "Prefab/UI/Menu/Menu_Illust_Zoom";

    [Authored] Picture m_img = null!;
    [Authored] TouchArea m_wholeScreen = null!;

    public static void Open(string picture)
    {
        var zoom = AppUIManager.CreateInstance<MenuIllustAlbumZoom>(Path, App.UI.Fore, AppSceneMenuIllustAlbum.TagName);
        zoom.m_img.Texture = AppResourceManager.Load<Texture>(picture, AppSceneMenuIllustAlbum.TagName);
        AppClickSoundEventClick.Get(zoom.m_wholeScreen.Object).Click += _ => Close();
        AppAndroidBackManager.HandleKeysWhileActive(zoom.Object, onBack: Close);
        zoom.In(finishDel: null, thenAllowsTouches: true);

        // Discards the object in the callback of Out, so that it still exists while it animates
        // away.
        void Close() => zoom.Out(() => zoom.Object.Discard(), thenAllowsTouches: true);
    }
}
