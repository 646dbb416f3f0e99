namespace Quorel.Features.Home;

// The part of the home page with the label at the small banners, which says whether their event still runs.
public sealed partial class MypageMain
{
    [Authored, Plays("In", "Out", "Off")] Animator m_popInfoAnimation = null!;
    [Authored] Label m_popLabelInfo = null!;
    [Authored] WidgetColorContainer? m_popLabelBase;
    bool m_isPopShown;

    public void subBannerPopState()
    {
        // Null while the banner in front isn't about an event.
        bool? isRunning = m_mypageSubBanner.GetPopType() == MypageSubBanner.RevivalPopType ? true : null;
        if (SysMaster.GetEventObjectPassEventId(m_mypageSubBanner.GetBannerEventId()) is { } eventRow)
            isRunning = !SysMaster.HasEnded(eventRow);
        if (isRunning is not { } isOpen)
        {
            HidePop();
            return;
        }
        m_popLabelInfo.Text = SysString.GetCommon(isOpen ? Common.InSession : Common.Finish) ?? "";
        if (m_popLabelBase != null) m_popLabelBase.ApplyColorIndex = isOpen ? OpenColour : ClosedColour;
        if (!m_isPopShown) m_popInfoAnimation.Restart("In", onEnd: null);
        m_isPopShown = true;
    }

    void HidePop()
    {
        if (m_isPopShown) m_popInfoAnimation.Restart("Out", onEnd: null);
        m_isPopShown = false;
    }
}
