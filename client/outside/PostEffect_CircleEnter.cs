namespace Quorel.Outside;

/// <summary>Uncovers the screen through a round hole that grows.</summary>
public sealed class PostEffect_CircleEnter() : PostEffectCircle(true);
