using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Scout.Staging;

/// <summary>What an arrival sounds like.</summary>
sealed class ScoutCueSound : ReelCueSoundBase;
