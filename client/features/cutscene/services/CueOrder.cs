namespace Quorel.Features.Cutscene.Services;

/// <summary>How an event or a clip wants its cue.</summary>
/// <param name="Start">Seconds into the cue.</param>
/// <param name="FadeIn">In seconds, as the next.</param>
readonly record struct CueOrder(int Id, float Volume, float Start, float FadeIn, float FadeOut);
