namespace Quorel.Ui.Core;

/// <summary>
/// Keeps touches away while panels move. A screen that leaves keeps its holds, which the next one drops.
/// </summary>
public sealed class AppUICollider : TouchHolds<AppUICollider>;
