using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>An encore of a season also names what is still to be found.</summary>
public sealed class EventTopRevivalSeasonLabelEvStory : EventTopRevivalLabelEvStory
{
    protected override string Missing(MEventObject row, string episode, string points) => EventTopSeasonLabelEvStory.Found(row, episode, points);
}
