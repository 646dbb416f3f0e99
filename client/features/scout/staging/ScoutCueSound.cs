using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Scout.Staging;

/// <summary>The sounds of an arrival, by their numbers.</summary>
sealed class ScoutCueSound : ReelCueSoundBase;
