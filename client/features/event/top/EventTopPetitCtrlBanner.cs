/*
 * Fills the banner's picture and button from one row, and hides itself without one.
 */
using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>Hangs there while there is something to announce.</summary>
public sealed class EventTopPetitCtrlBanner : AutoHierarchy
{
    [Authored] EventTopPetitBanner m_banner = null!;
    [Authored] EventTopPetitButtonBanner m_btnBanner = null!;

    public void Init(MEventBannerObject? mBanner)
    {
        SetActive(mBanner != null);
        if (mBanner == null) return;
        // A missing address becomes an empty string, since the picture's Init takes no null.
        m_banner.Init(mBanner.banner_url ?? "");
        m_btnBanner.Init(m_banner, mBanner);
    }
}
