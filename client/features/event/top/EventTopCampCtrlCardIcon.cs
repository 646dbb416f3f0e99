using Quorel.Features.Mission;

namespace Quorel.Features.Event.Top;

/// <summary>The card of a camp. It turns grey when it has gone home with the others.</summary>
public sealed class EventTopCampCtrlCardIcon : EventCardPlace
{
    public void Init(int event_id, bool open)
    {
        if (Show(event_id, AppSceneEventTop.TagName, !open) is { } trained)
            GetIcon(AppSceneEventTop.TagName).EnableFilter(!open && trained.get_flag != 1);
    }
}
