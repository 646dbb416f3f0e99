namespace Quorel.Features.Cutscene;

/// <summary>When a performance begins and ends, in seconds of its cut-scene.</summary>
public record FPerformanceTimeData(float LengthTime, float StartTime, float EndTime);
