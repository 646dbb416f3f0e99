using Quorel.Ui.List;
using ItemType = Quorel.Features.Friend.FriendDataManager.ItemType;
using RequestType = Quorel.Features.Friend.FriendDialogConfirm.RequestType;
using Words = Quorel.Text.FixedStringAppStringFriend.ID;

namespace Quorel.Features.Friend;

/// <summary>Somebody in a list. The list says what can be done.</summary>
public sealed class FriendScrollItem : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Friend/Friend_List_Item";

    /// <summary>So much of what they say about themselves is seen here.</summary>
    const int ProfileWordMax = 32;

    [Authored] FriendCardInfo m_card = null!;
    [Authored] Picture m_title1 = null!, m_title2 = null!;
    [Authored] Label m_profile = null!;
    [Authored] CommonButton m_detail = null!, m_first = null!, m_second = null!, m_end = null!;
    [Authored] SceneObject m_new = null!;

    public override void InsideCallBack(int place)
    {
        var (main, friend) = (FriendMain.Instance, FriendMain.Instance.At(place));
        var list = main.Open;
        m_card.Show(friend, FriendData.TagName);
        m_title1.Texture = Plate(friend.titleId);
        m_title2.Texture = friend.titleId2 is { } second ? Plate(second) : null;
        string words = friend.profile.Replace('\n', ' ');
        m_profile.Text = words.Length > ProfileWordMax ? words[..ProfileWordMax] + "…" : words;
        m_profile.Shrink();
        m_new.Active = friend.isNew;
        m_detail.SetDelegate(_ => FriendDialogInfo.Open(friend, list));
        m_end.Object.Active = list == ItemType.Friend;
        m_end.SetDelegate(_ => main.Act(RequestType.Delete, friend));
        m_first.Object.Active = list == ItemType.Wait;
        m_first.SetDelegate(_ => main.Act(RequestType.Deny, friend));
        m_second.SetLabel(FriendMain.Text(list switch
        {
            ItemType.Friend => friend.hadFlowers ? Words.Fr_Tomorrow : Words.Fr_Flowers,
            ItemType.Ask => Words.CancelApp,
            ItemType.Wait => Words.Approval,
            _ => Words.Application,
        }));
        if (list == ItemType.Friend && friend.hadFlowers) m_second.Disable();
        else m_second.Enable();
        m_second.SetDelegate(_ =>
        {
            if (list == ItemType.Friend) main.Flowers([friend]);
            else main.Act(list switch { ItemType.Ask => RequestType.Cancel, ItemType.Wait => RequestType.Agree, _ => RequestType.Request }, friend);
        });
    }

    public override void OutsideCallBack(int place) { }

    public static Texture? Plate(int title) => AppResourceManager.Load<Texture>(SysPath.GetTitle(title), FriendData.TagName);
}
