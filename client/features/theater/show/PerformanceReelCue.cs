using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Theater.Show;

/// <summary>Effects and music of plays, duels and outings.</summary>
public sealed class PerformanceReelCueSound : ReelCueSoundBase;

/// <summary>The voices in plays, duels and outings.</summary>
public sealed class PerformanceReelCueVoice : ReelCueSoundBase;
