using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>The way to the map, and at which spot the player is.</summary>
public sealed class EventTopOutingCtrlOutingMap : AutoHierarchy
{
    const int OutingMapCount = 4;

    [Authored] EventTopOutingButtonOutingMap m_btnOutingMap = null!;
    [Authored] Label m_popInfo = null!;

    public void Init(int program, int event_id)
    {
        m_btnOutingMap.Init(program, event_id);
        m_popInfo.Text = Words.Ev_SpotsDone.Text(EventTopOutingCtrlMain.getCurrentRewardSpot(event_id) ?? OutingMapCount, OutingMapCount);
    }
}
