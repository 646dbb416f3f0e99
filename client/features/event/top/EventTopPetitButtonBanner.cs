/*
 * Hands the row's transition data to the banner on a tap; the scene instance is looked up only
 * then, not in Init.
 */
using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

public sealed class EventTopPetitButtonBanner : CommonButton
{
    public void Init(EventTopPetitBanner banner, MEventBannerObject mBanner) => SetDelegate(_ =>
        banner.TapBannerSceneNext((BannerDownloadBase.TransitionType)mBanner.transition_type, mBanner.transition_link, mBanner.url ?? "",
            AppSceneEventTop.Instance!.OnEndScene, 0, null, ""));
}
