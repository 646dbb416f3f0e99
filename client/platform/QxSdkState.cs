namespace Quorel.Platform;

/// <summary>The state of the login with the publisher.</summary>
public enum QxSdkState { OffLine = 0, LoginLoading = 2, OnLine = 4, LogoutLoading = 8 }
