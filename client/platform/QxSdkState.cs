namespace Quorel.Platform;

/// <summary>Where the publisher's login stands.</summary>
public enum QxSdkState { OffLine = 0, LoginLoading = 2, OnLine = 4, LogoutLoading = 8 }
