using ItemType = Quorel.Features.Friend.AppSceneFriend.ItemType;

namespace Quorel.Features.Friend;

/// <summary>A player in a list of the friends' page. The tab decides what the buttons do.</summary>
public sealed class FriendScrollItem : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Friend/Friend_List_Item";

    [Authored] AppSceneFriend.CardInfo m_card = null!;
    [Authored] Picture m_title1 = null!, m_title2 = null!;
    [Authored] Label m_profile = null!, m_labelPoint = null!;
    [Authored] CommonButton m_detail = null!, m_first = null!, m_second = null!, m_end = null!;
    [Authored] SceneObject m_new = null!;
    [Authored, Plays("InOut", "Off")] Animator m_animePoint = null!;
    uint m_playerId;

    public override void InsideCallBack(int index)
    {
        var tab = FriendMain.Instance.Item;
        var friend = FriendMain.Instance.FriendAt(index);
        m_card.Setup(friend, FriendData.TagName);
        m_title1.Texture = LoadTitlePicture(friend.titleId);
        m_title2.Texture = friend.titleId2 is { } secondTitle ? LoadTitlePicture(secondTitle) : null;
        m_profile.Text = Label.EscapeColourCodes(friend.profile.Replace('\n', ' '));
        m_profile.ShortenToFit();
        m_new.Active = friend.isNew;
        if (m_playerId != friend.playerId) m_animePoint.Play("Off");
        m_playerId = friend.playerId;
        m_detail.SetDelegate(_ => tab.onItemDetail(friend));

        // The player gives friends flowers every day, but seldom ends a friendship. So the large button gives flowers,
        // and a small one ends the friendship.
        bool isFriendTab = tab.Type == ItemType.Friend;
        var (largeButton, refuseButton, endFriendshipButton) = (m_second, m_first, m_end);
        var (mainButton, subButton) = isFriendTab ? (endFriendshipButton, largeButton) : (largeButton, refuseButton);
        endFriendshipButton.Object.Active = isFriendTab;
        refuseButton.Object.Active = tab.Type == ItemType.Wait;
        largeButton.m_type = tab.Type switch
        {
            ItemType.Friend => CommonButton.Type.Middle,
            ItemType.Ask => CommonButton.Type.Negative,
            _ => CommonButton.Type.Positive
        };
        mainButton.SetDelegate(_ => tab.onItemMain(friend, this));
        subButton.SetDelegate(_ => tab.onItemSub(friend, this));
        var flowersCaption = friend.hadFlowers ? Fr_Tomorrow : Fr_Flowers;
        largeButton.SetLabel((isFriendTab ? flowersCaption : tab.MainText).Text());
        if (isFriendTab && friend.hadFlowers) largeButton.Disable();
        else largeButton.Enable();
    }

    /// <summary>Shows for a moment how many posies the player has received for giving flowers to this friend.</summary>
    public void SetPoint(int point)
    {
        m_labelPoint.Text = Fr_Posies.Text(point);
        m_animePoint.Restart("InOut");
    }

    public static Texture? LoadTitlePicture(int titleId) =>
        AppResourceManager.Load<Texture>(SysPath.GetTitle(titleId), FriendData.TagName);
}
