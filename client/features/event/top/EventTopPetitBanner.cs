using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

public sealed class EventTopPetitBanner : BannerDownloadBase
{
    [Authored] Picture m_texture = null!;
    [Authored] CommonButton m_btn = null!;

    public void Init(MEventBannerObject banner)
    {
        Run(BannerResorceDownload(m_texture, null, "eventBanner", EventTopPetitMain.PathBannerBlank, banner.banner_url ?? "", AppSceneEventTop.TagName));
        m_btn.SetDelegate(_ => TapBannerSceneNext((TransitionType)banner.transition_type, banner.transition_link, banner.url ?? "",
            AppSceneEventTop.Instance!.OnEndScene, 0, null, ""));
    }
}
