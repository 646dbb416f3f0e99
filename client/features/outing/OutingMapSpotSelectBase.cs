namespace Quorel.Features.Outing;

/// <summary>What the panel tells of a spot, and where it leads.</summary>
public abstract class OutingMapSpotSelectBase : Component
{
    protected OutingMapSpotData CurrentSpotData { get; set; } = null!;

    public abstract void Init(OutingMapEventData data);
    public abstract void SetSpotData(OutingMapSpotData spot);

    protected static AppSceneOutingMap Page => AppSceneOutingMap.Instance!;
}
