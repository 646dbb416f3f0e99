namespace Quorel.Ui.Core;

/// <summary>Shows that the server is being asked.</summary>
public sealed class AppConnecting() : WaitingOverlay<AppConnecting>("Prefab/UI/Dialog/Connecting");
