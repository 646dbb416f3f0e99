using System.Collections;
using ItemType = Quorel.Features.Friend.FriendDataManager.ItemType;

namespace Quorel.Features.Friend;

/// <summary>Keepers of other harbours: friends, requests in both directions, and strangers who happen to be about.</summary>
[ScreenOf(AppSceneType.SceneType.Friend)]
public sealed class AppSceneFriend() : AppScene<AppSceneFriend>(FriendData.TagName, SysString.Category_AppSceneFriend)
{
    const string Place = "bridge";

    FriendMain m_main = null!;
    ItemType m_first;

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) => FromJump(screen);

    public override void FromJump(ScreenType screen) => m_first = screen switch
    {
        ScreenType.Mypage_Friend_Search => ItemType.Search,
        ScreenType.Mypage_Friend_Request => ItemType.Ask,
        ScreenType.Mypage_Friend_Approval => ItemType.Wait,
        _ => ItemType.Friend,
    };

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(FriendData.TagName, FriendMain.Path, FriendScrollItem.Path, FriendDialogInfo.Path, FriendDegreeItem.Path,
            FriendDialogConfirm.Path, FriendDialogInput.Path);
        SysDownload.userSkillAsset(FriendData.TagName);
        Scenery.Download(Place, FriendData.TagName);
        // Whatever the answer is, the change of screens goes on; a refusal leads back to the title by itself.
        enStatusCode? answer = null;
        SysRequestInfo.Friend(1, status => answer = status);
        while (answer == null) yield return null;
        if (answer != enStatusCode.OK) SysRequest.Then(null)(answer.Value);
    }

    public override IEnumerator Init()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
        m_main = ScreenPage.Open<FriendMain>(FriendMain.Path, Place, FriendData.TagName, ScreenType.Mypage_Top);
        m_main.Init(m_first);
        yield break;
    }

    public override void UpdateStart() => m_main.In();
}
