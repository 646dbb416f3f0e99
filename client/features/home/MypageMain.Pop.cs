namespace Quorel.Features.Home;

// The label at the small banners: whether their event still runs.
public sealed partial class MypageMain
{
    [Authored, Plays("In", "Out", "Off")] Animator m_popInfoAnimation = null!;
    [Authored] Label m_popLabelInfo = null!;
    [Authored] WidgetColorContainer? m_popLabelBase;
    bool m_popShown;

    public void subBannerPopState()
    {
        bool? runs = m_mypageSubBanner.GetPopType() == 1 ? true : null;
        if (SysMaster.GetEventObjectPassEventId(m_mypageSubBanner.GetBannerEventId()) is { } shown)
            runs = !SysMaster.HasEnded(shown);
        if (runs is not { } running)
        {
            HidePop();
            return;
        }
        m_popLabelInfo.Text = SysString.GetCommon(running ? Common.InSession : Common.Finish) ?? "";
        if (m_popLabelBase != null) m_popLabelBase.ApplyColorIndex = running ? 0 : 1;
        if (!m_popShown) m_popInfoAnimation.Restart("In", null);
        m_popShown = true;
    }

    void HidePop()
    {
        if (m_popShown) m_popInfoAnimation.Restart("Out", null);
        m_popShown = false;
    }
}
