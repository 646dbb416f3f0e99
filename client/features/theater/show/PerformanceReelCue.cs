using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Theater.Show;

/// <summary>Effects and music of plays, duels and outings.</summary>
public sealed class PerformanceReelCueSound : ReelCueSoundBase;

/// <summary>What their casts say.</summary>
public sealed class PerformanceReelCueVoice : ReelCueSoundBase;
