namespace Quorel.Features.Event.Top;

/// <summary>Of an encore.</summary>
public class EventTopRevivalLabelEvStory : EventTopLabelEvStory;
