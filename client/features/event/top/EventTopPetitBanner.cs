/*
 * Starts the download of a banner picture into m_texture, and passes the path of a blank picture
 * along with the banner's own address.
 */
namespace Quorel.Features.Event.Top;

/// <summary>The picture of the banner, which comes from the server.</summary>
public sealed class EventTopPetitBanner : BannerDownloadBase
{
    const string PathBannerBlank = "Img/Banner01/Banner01_00_000.png", BannerID = "eventBanner";

    [Authored] Picture m_texture = null!;

    /// <summary>
    /// Fetches the blank picture under the same tag that Init uses.
    /// </summary>
    public static void DownloadBlankBanner() => SysDownload.Download(PathBannerBlank, AppSceneEventTop.TagName);

    public void Init(string banner_url) => Run(BannerResorceDownload(m_texture, null, BannerID, PathBannerBlank, banner_url, AppSceneEventTop.TagName));
}
