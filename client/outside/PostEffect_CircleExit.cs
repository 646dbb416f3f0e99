namespace Quorel.Outside;

/// <summary>Closes the view onto a point.</summary>
public sealed class PostEffect_CircleExit() : PostEffectCircle(false);
