namespace Quorel.Outside;

/// <summary>Opens the view from a point.</summary>
public sealed class PostEffect_CircleEnter() : PostEffectCircle(true);
