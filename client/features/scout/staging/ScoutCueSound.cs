using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Scout.Staging;

/// <summary>Plays the sounds of an arrival.</summary>
sealed class ScoutCueSound : ReelCueSoundBase;
