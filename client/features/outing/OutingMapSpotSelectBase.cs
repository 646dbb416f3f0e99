namespace Quorel.Features.Outing;

/// <summary>The content of the panel beside the map: describes a spot, and opens its lesson or outing.</summary>
public abstract class OutingMapSpotSelectBase : Component
{
    protected OutingMapSpotData CurrentSpotData { get; set; } = null!;

    public abstract void Init(OutingMapEventData data);
    public abstract void SetSpotData(OutingMapSpotData spot);

    protected static AppSceneOutingMap MapScene => AppSceneOutingMap.Instance!;
}
