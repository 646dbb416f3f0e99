namespace Quorel.Ui.Core;

/// <summary>Shows that something is being made ready.</summary>
public sealed class AppLoading() : WaitingOverlay<AppLoading>("Prefab/UI/Dialog/Loading");
