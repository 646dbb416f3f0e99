using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>An event of a season names what is still to be found.</summary>
public sealed class EventTopSeasonLabelEvStory : EventTopLabelEvStory
{
    protected override string Missing(MEventObject row, string episode, string points) => Found(row, episode, points);

    public static string Found(MEventObject row, string episode, string count) =>
        Words.Ev_Badge01_01.Text(episode, count, SysString.GetEventUnitName(row.unit_name_id));
}
