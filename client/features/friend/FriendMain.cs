/*
 * Shows one of four FriendItem objects at a time in a shared list, with a counter, a hint, numbers
 * on the tabs and two buttons. Setup must run first, because SetItem, ShowButtons and FillList
 * depend on m_items or Item. A change of tab goes through SetItem, which swaps the current item
 * and calls ResetAll; sorting and answers from the server come back through ResetAll or
 * RefreshItem. Both end in FillList, which puts the sorted players into m_shownFriends, from where
 * each row reads its player by index.
 */
using ItemType = Quorel.Features.Friend.AppSceneFriend.ItemType;
using Words = Quorel.Text.FixedStringAppStringFriend.ID;

namespace Quorel.Features.Friend;

/// <summary>The page of the friends: four tabs that share one list and the two buttons below it.</summary>
public sealed class FriendMain : ScreenPage
{
    public const string Path = "Prefab/UI/Friend/Friend";

    [Authored] CommonTab m_tab = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_count = null!, m_hint = null!, m_blank = null!;
    [Authored] CommonButton m_btn1 = null!, m_btn2 = null!;

    FriendItem[] m_items = [];
    /// <summary>
    /// The players in the order on the screen. FillList replaces the whole list, so an index is
    /// valid only for the list it was made for.
    /// </summary>
    List<FriendData> m_shownFriends = [];

    public static FriendMain Instance => GetOpenPage<FriendMain>();

    public FriendItem Item { get; private set; } = null!;

    public FriendData FriendAt(int index) => m_shownFriends[index];

    public void Setup(ItemType firstTab)
    {
        // The place of each object must equal the number of its ItemType, because SetItem uses
        // that number as the index.
        m_items = [new FriendFriend(this), new FriendAsk(this), new FriendWait(this), new FriendSearch(this)];
        StaticMenu.Instance?.SetTitleBarText(Fr_Title01.Text(), Fr_Title01_FlowText01.Text(),
            Fr_Title01_FlowText02.Text(), Fr_Title01_FlowText03.Text());
        m_tab.SetDelegate(tab => SetItem((ItemType)tab));
        m_sort.SetDelegateMain(() => FriendDialogSort.CreateIn(Item.Type, ResetAll));
        m_sort.SetDelegateSub(arrow =>
        {
            FriendDialogSort.SetScendingType(arrow == CommonSortButtonSet.ArrowType.Up
                ? FriendDialogSort.ScendingType.Ascending
                : FriendDialogSort.ScendingType.Descending);
            ResetAll();
        });
        m_tab.SelectOneButton((int)firstTab);
        // If selecting the button has already called the delegate, this call finds the same item
        // and returns at once.
        SetItem(firstTab);
    }

    public void SetItem(ItemType type)
    {
        var item = m_items[(int)type];
        if (item == Item) return;
        // Item is still null on the first call. Hide must come before ResetAll: it can mark
        // players as seen, and FillList then counts 0 new ones for the tab that was left.
        Item?.Hide();
        Item = item;
        FriendDialogSort.SetSortType(type);
        item.Show();
        ResetAll();
    }

    /// <summary>Shows the list anew, from its top.</summary>
    public void ResetAll() => FillList(fromTop: true);

    /// <summary>Shows the list anew and keeps its scroll position.</summary>
    public void RefreshItem() => FillList(fromTop: false);

    /// <summary>Updates the two buttons below the list.</summary>
    public void ShowButtons()
    {
        // The small button is hidden first because a tab may set only the large one, as FriendAsk
        // does. SetButton shows it again for the others.
        m_btn1.Object.Active = false;
        Item.refresh();
    }

    /// <param name="isLarge">True for the large button, false for the small one.</param>
    public void SetButton(bool isLarge, Words caption, bool isEnabled, Action onPress, bool isGreyedOut = false)
    {
        var (smallButton, largeButton) = (m_btn1, m_btn2);
        var button = isLarge ? largeButton : smallButton;
        button.Object.Active = true;
        button.SetLabel(caption.Text());
        // The order of the cases matters: Fr_AllCancel stands on the large button but becomes
        // Negative, since its case comes before the test of isLarge.
        button.m_type = caption switch
        {
            Fr_AllCancel or Fr_AllDenial => CommonButton.Type.Negative,
            _ when isLarge => CommonButton.Type.Positive,
            _ => CommonButton.Type.Middle,
        };
        if (isEnabled) button.Enable();
        else button.Disable();
        if (isEnabled && isGreyedOut) button.SetGreyedOut(true);
        button.SetDelegate(_ => onPress());
    }

    void FillList(bool fromTop)
    {
        int oldFriendCount = m_shownFriends.Count;
        m_shownFriends = FriendDialogSort.Sort(Item.GetFriendData);
        int[] friendIndices = [.. Enumerable.Range(0, m_shownFriends.Count)];
        // Titles and faces of players who are new in the list have to be downloaded first.
        var pictures = m_shownFriends.SelectMany(FindPictures).Where(static path => path != "").Distinct();
        // Missing pictures don't hold the rows back: both outcomes call ShowRows.
        SysDownload.DownloadThen(this, FriendData.TagName, pictures, onLoaded: ShowRows, onMissing: ShowRows);
        m_sort.SetLabel(FriendDialogSort.SortName);
        bool isAscending = FriendDialogSort.GetScendingType() == FriendDialogSort.ScendingType.Ascending;
        m_sort.SetArrow(isAscending ? CommonSortButtonSet.ArrowType.Up : CommonSortButtonSet.ArrowType.Down);
        m_blank.Text = m_shownFriends.Count > 0 ? "" : Item.Blank.Text();
        m_count.Text = Item.Counter is var (caption, maxCount)
            ? $"{caption.Text()} {m_shownFriends.Count}/{maxCount}"
            : "";
        m_hint.Text = Item.Hint.Text();
        foreach (var page in m_items)
        {
            int newCount = page.NewCount;
            m_tab.PopSetActive((int)page.Type, newCount > 0);
            m_tab.PopSetNum((int)page.Type, newCount);
        }
        ShowButtons();

        static string[] FindPictures(FriendData friend) =>
        [
            SysPath.GetTitle(friend.titleId),
            friend.titleId2 is { } secondTitle ? SysPath.GetTitle(secondTitle) : "",
            SysPath.GetCardIcon(friend.CardLeader?.id ?? 0),
        ];

        void ShowRows()
        {
            // The download may end after a later call has replaced the list. With 20 indices and
            // only 19 players left, index 19 would be out of range in FriendAt, so outdated rows
            // are dropped.
            if (friendIndices.Length != m_shownFriends.Count) return;
            if (fromTop) m_list.Fill(FriendScrollItem.Path, friendIndices, FriendData.TagName);
            else if (oldFriendCount == friendIndices.Length) m_list.OnRefresh();
            else m_list.OnChange(friendIndices);
        }
    }
}
