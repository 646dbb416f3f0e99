namespace Quorel.Ui.Core;

/// <summary>
/// Blocks touches while panels move. Holds that a screen leaves behind are dropped by the next screen.
/// </summary>
public sealed class AppUICollider : TouchHolds<AppUICollider>;
