namespace Quorel.Ui.Widgets;

/// <summary>Closes the view onto a point.</summary>
public sealed class PostEffect_CircleExit() : PostEffectCircle(false);
