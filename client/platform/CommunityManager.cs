namespace Quorel.Platform;

/// <summary>
/// The place to tell an outside chat service the players' names and pictures. No edition has one: only the state of the
/// picture is kept, and a player who opens the chat is told so.
/// </summary>
public sealed class CommunityManager : SingletonComponent<CommunityManager>
{
    public const string KEYUPDATECOMMUNITYICON = "KEYUPDATECOMMUNITYICON",
        KEYUPDATECOMMUNITYNAME = "KEYUPDATECOMMUNITYNAME";

    [ForPatches] public void SignIn() { }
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
