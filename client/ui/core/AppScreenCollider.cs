namespace Quorel.Ui.Core;

/// <summary>Keeps all touches away while the program is busy.</summary>
public sealed class AppScreenCollider : TouchHolds<AppScreenCollider>;
