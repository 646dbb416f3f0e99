/*
 * Fills the rows of the item lists. Each InsideCallBack turns its id into names, counts and dates,
 * passes them to the shared setItem and then sets up the button. The ids differ in kind:
 * ItemListItem gets item ids, ItemListItem2 gets numbers of ItemParamCategory. Vote finds the
 * latest event by comparing end dates as plain text, so these must be written in a form whose text
 * order is also their time order.
 */
using Quorel.Features.Shop;

namespace Quorel.Features.Menu;

/// <summary>
/// A row about something that the player has: what it is, what it is for, how much of it there is and until when it
/// lasts.
/// </summary>
public abstract class ItemListItemBase : CommonCamScrollViewItem
{
    [Authored] Picture m_img = null!;
    [Authored] Label m_name = null!, m_text = null!, m_count = null!, m_limit = null!;
    [Authored] protected CommonButton m_btn = null!;

    protected void setItem(int pictureId, string? name, string? text, string countText, string? endDate)
    {
        // An item without a picture of its own gets the default one.
        m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(pictureId), AppSceneItemList.TagName)
            ?? AppResourceManager.Load<Texture>(SysPath.GetItem01_Default(), AppSceneItemList.TagName);
        m_name.Text = name ?? "";
        m_text.Text = text?.Replace('\n', ' ') ?? "";
        m_count.Text = countText;
        // A null or empty date leaves the label blank, so StringToDate gets only dates with text.
        m_limit.Text = string.IsNullOrEmpty(endDate)
            ? ""
            : Notice.Di_Recov_Until.Text(SysRequest.StringToDate(endDate));
    }
}

/// <summary>An item, with a button that uses it or leads to where it is of use.</summary>
public sealed class ItemListItem : ItemListItemBase
{
    public const string Path = "Prefab/UI/Menu/Menu_ItemList_Item";

    /// <summary>
    /// The category decides before the target screen does. The ranges rely on the order of
    /// ScreenType: a screen inserted between Scout_StartDash and Scout_Top would get the scout
    /// caption, too.
    /// </summary>
    static Common CaptionOf(Sys.ItemCategory category, ScreenType targetScreen) => category switch
    {
        Sys.ItemCategory.Consume => Common.Btn_Use,
        Sys.ItemCategory.Training => Common.ToParamUp,
        _ => targetScreen switch
        {
            >= ScreenType.Scout_StartDash and <= ScreenType.Scout_Top => Common.ToScout,
            >= ScreenType.Story_Main_Top and <= ScreenType.Story_Event_Story => Common.ToStory,
            ScreenType.Menu_Exchange => Common.ToExchange,
            ScreenType.Acting_Main => Common.ToActing,
            _ => Common.Confirm,
        },
    };

    public override void InsideCallBack(int id)
    {
        // For an id that the master data lacks, the row stays as it was.
        if (SysMaster.GetItemObject(id) is not { } item) return;
        // Null if the player has no such item; the count then starts with 0 and there is no date.
        var ownItem = SysUser.GetItemObject(id);
        setItem(id, SysString.GetItemName(id), SysString.GetItemDetail(id),
            $"{ownItem?.num ?? 0:#,0}/{item.num_max_limit:#,0}", item.limit_flag == 1 ? ownItem?.consume_date : null);
        var category = (Sys.ItemCategory)item.item_category;
        // A missing link, or one that is no screen, becomes None_Top, which hides the button below
        // unless the item can be consumed.
        var targetScreen = item.transition_link is { } link && AppScreen.IsScreen((ulong)link)
            ? AppScreen.GetScreen((ulong)link)
            : ScreenType.None_Top;
        m_btn.Object.Active = category == Sys.ItemCategory.Consume || targetScreen != ScreenType.None_Top;
        m_btn.SetLabel(SysString.GetCommon(CaptionOf(category, targetScreen)) ?? "");
        m_btn.SetDelegate(_ =>
        {
            if (category == Sys.ItemCategory.Consume) ItemListMain.Instance.Use(id);
            else ItemListMain.Instance.Leave(targetScreen);
        });
    }
}

/// <summary>A currency. The button of the pearls tells where they came from.</summary>
public sealed class ItemListItem2 : ItemListItemBase
{
    public const string Path = "Prefab/UI/Menu/Menu_ItemList_Item2";

    /// <summary>
    /// The vote for which the cheers count: the one that runs, or that ran last. Null before the first vote.
    /// </summary>
    public static MEventObject? Vote =>
        (SysMaster.Instance.m_event ?? []).Where(static row => row.event_type == (int)Sys.EventType.Vote)
            .MaxBy(static row => row.event_ed_date, StringComparer.Ordinal);

    public override void InsideCallBack(int id)
    {
        var category = (Sys.ItemParamCategory)id;
        // Votes are apart because their name and text are fixed strings and they alone have an end
        // date here. Without a vote the count is 0 and the date stays blank.
        if (category == Sys.ItemParamCategory.Vote)
            setItem(id, Common.YellPt_01.Text(), FixedStringAppStringD_ItemText.ID.ItemText060.Text(),
                FormatCount(Vote is { } vote ? SysUser.GetVoteEventPoint(vote.event_id) : 0), Vote?.event_ed_date);
        else setItem(id, SysString.GetItemName(id), SysString.GetItemDetail(id), FormatCount(category switch
        {
            Sys.ItemParamCategory.Diamond => SysUser.DiamondCount,
            Sys.ItemParamCategory.Coin => SysUser.CoinCount,
            _ => SysUser.FriendPt,
        }), endDate: null);
        // Caption and handler are set for each currency, but the button shows only for Diamond.
        m_btn.Object.Active = category == Sys.ItemParamCategory.Diamond;
        m_btn.SetLabel(Common.Confirm.Text());
        m_btn.SetDelegate(static _ => UIDialogManager.CreateConfirmJewel(App.UI.Front,
            AppSceneItemList.TagName, finishDel: null)
            .InOnce());

        static string FormatCount(long count) => SysString.CreateSeparatedString(count);
    }
}
