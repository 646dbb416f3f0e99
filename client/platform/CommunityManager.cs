namespace Quorel.Platform;

/// <summary>
/// Where a service for chats between players hears of names and pictures. No edition has one: only its picture's state
/// is kept, and whoever wants to chat is told.
/// </summary>
public sealed class CommunityManager : SingletonComponent<CommunityManager>
{
    public const string KEYUPDATECOMMUNITYICON = "KEYUPDATECOMMUNITYICON",
        KEYUPDATECOMMUNITYNAME = "KEYUPDATECOMMUNITYNAME";

    public void SignIn() { }
    public void UpdateUserName() { }
    public void UpdateFriendsList() { }

    public void OpenChat() =>
        UIDialogManager.Tell(UIDialog.Icon.Info, Common.Chat_None_Title.Text(), Common.Chat_None_Text.Text(),
            AppTag.Static, ui: App.UI.Overlay);

    public void UpdateCommunityIcon()
    {
        if (AppSaveDataManager.GetInt(KEYUPDATECOMMUNITYICON, 0) != 0) return;
        AppSaveDataManager.SetInt(KEYUPDATECOMMUNITYICON, 1);
        AppSaveDataManager.Save();
    }
}
