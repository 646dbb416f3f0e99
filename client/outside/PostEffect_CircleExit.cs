namespace Quorel.Outside;

/// <summary>Covers the screen around a round hole that shrinks.</summary>
public sealed class PostEffect_CircleExit() : PostEffectCircle(false);
