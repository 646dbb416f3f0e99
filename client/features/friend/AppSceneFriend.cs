namespace Quorel.Features.Friend;

/// <summary>
/// The screen of other players: friends, friend requests in both directions, and strangers to make friends with.
/// </summary>
[ScreenOf(AppSceneType.SceneType.Friend)]
public sealed partial class AppSceneFriend()
    : AppScene<AppSceneFriend>(FriendData.TagName, SysString.Category_AppSceneFriend)
{
    public enum ItemType { Friend, Ask, Wait, Search }

    /// <summary>What follows a message: the lists are shown anew, or fetched anew.</summary>
    public enum EventType { Renew, RequestList }
    public enum RequestType { Delete, Cancel, Deny, Agree, Request }

    /// <summary>
    /// The most unanswered friend requests that a player can have sent, as on the server.
    /// </summary>
    public const int AskMax = 99;

    /// <summary>The most friend requests that can wait for the player's answer, as on the server.</summary>
    public const int WaitMax = 99;

    /// <summary>The seconds before the player can ask for other strangers again.</summary>
    public const float SearchWaitSec = 2;
    const string SceneryName = "street";

    readonly FriendDataManager m_dataManager = new();
    FriendMain m_main = null!;
    ItemType m_type;
    bool m_isChat;

    public static FriendDataManager DataManager => Instance!.m_dataManager;

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) => FromJump(screen);

    public override void FromJump(ScreenType screen)
    {
        m_isChat = screen == ScreenType.Mypage_Friend_Chat;
        m_type = screen switch
        {
            ScreenType.Mypage_Friend_Search => ItemType.Search,
            ScreenType.Mypage_Friend_Request => ItemType.Ask,
            ScreenType.Mypage_Friend_Approval => ItemType.Wait,
            _ => ItemType.Friend,
        };
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(FriendData.TagName, FriendMain.Path, FriendScrollItem.Path, FriendDialogInfo.Path,
            FriendDegreeItem.Path, FriendDialogConfirm.Path, FriendDialogInput.Path);
        SysDownload.userSkillAsset(FriendData.TagName);
        Scenery.Download(SceneryName, FriendData.TagName);
        // The screen opens whatever the server answers. After a refusal, SysRequest.OnSuccess leads back to the title.
        enStatusCode? answerStatus = null;
        SysRequestInfo.Friend(allLists: 1, status => answerStatus = status);
        while (answerStatus == null) yield return null;
        if (answerStatus != enStatusCode.OK) SysRequest.OnSuccess(onSuccess: null)(answerStatus.Value);
    }

    public override IEnumerator Init()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        m_main = ScreenPage.Open<FriendMain>(FriendMain.Path, SceneryName, FriendData.TagName, ScreenType.Mypage_Top);
        m_dataManager.RenewAll();
        m_main.Setup(m_type);
        yield break;
    }

    public override void UpdateStart()
    {
        CommunityManager.Instance?.UpdateCommunityIcon(); // for an outside chat service, which no edition has
        CommunityManager.Instance?.UpdateFriendsList();
        m_main.In(m_isChat ? OpenChat : null);
    }

    public static void OpenChat() => CommunityManager.Instance?.OpenChat();
}
