using ItemType = Quorel.Features.Friend.AppSceneFriend.ItemType;

namespace Quorel.Features.Friend;

/// <summary>
/// The order of all lists of players, and the dialog that changes it. The choice lasts while the program runs.
/// </summary>
public static class FriendDialogSort
{
    public enum SortType { LastLogin, Rank, Rarity, Lv, FriendTerm }
    public enum ScendingType { Descending, Ascending }

    const string SortTypeKey = "FriendDialogSort_SortType", ScendingTypeKey = "FriendDialogSort_ScendingType";

    public static string SortName => getSortName(GetSortType());

    public static SortType GetSortType() => (SortType)AppGlobalManager.GetInt(SortTypeKey, 0);
    public static ScendingType GetScendingType() => (ScendingType)AppGlobalManager.GetInt(ScendingTypeKey, 0);
    public static void SetScendingType(ScendingType type) => AppGlobalManager.SetInt(ScendingTypeKey, (int)type);

    /// <summary>
    /// Goes back to the order by last login in a list of players who aren't friends, because there is no length of a
    /// friendship to sort them by.
    /// </summary>
    public static void SetSortType(ItemType list)
    {
        if (list != ItemType.Friend && GetSortType() == SortType.FriendTerm)
            AppGlobalManager.SetInt(SortTypeKey, (int)SortType.LastLogin);
    }

    /// <param name="onChosen">Called when the player has accepted an order.</param>
    public static void CreateIn(ItemType listType, Action onChosen)
    {
        var content = UIDialogManager.CreateContent<UIDialogSortBtn6Item>(
            UIDialogManagerBase.UI_DIALOG_PREFAB_PATH + "DialogContM_FilterBtn6", FriendData.TagName);
        content.Init(Common.DispPriority.Text(), (int)GetSortType(),
            [.. Enum.GetValues<SortType>().Where(key => listType == ItemType.Friend || key != SortType.FriendTerm)
                .Select(getSortName)]);
        UIDialogManager.Open(UIDialog.Icon.None, Fr_Dialog_Sort_Title01.Text(), content, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, () =>
            {
                AppGlobalManager.SetInt(SortTypeKey, content.LitIndex);
                onChosen();
            })]);
    }

    public static string getSortName(SortType type) => type switch
    {
        SortType.LastLogin => Common.LastLogin.Text(),
        SortType.Rank => Common.Rank.Text(),
        SortType.Rarity => Common.Rarity.Text(),
        SortType.Lv => Common.Level.Text(),
        _ => Friend_Term.Text(),
    } ?? "";

    /// <summary>
    /// Sorts players by the chosen order. Equal players stand in the order of their numbers, so that no row changes
    /// places.
    /// </summary>
    public static List<FriendData> Sort(IEnumerable<FriendData> friends)
    {
        var sortType = GetSortType();
        List<FriendData> sortedFriends = [.. friends.OrderByDescending(SortKey)
            .ThenByDescending(static friend => friend.dateLogin).ThenByDescending(static friend => friend.rank)
            .ThenByDescending(Rarity).ThenByDescending(Level).ThenBy(static friend => friend.playerId)];
        if (GetScendingType() == ScendingType.Ascending) sortedFriends.Reverse();
        return sortedFriends;

        long SortKey(FriendData friend) => sortType switch
        {
            SortType.LastLogin => friend.dateLogin.Ticks,
            SortType.Rank => friend.rank,
            SortType.Rarity => Rarity(friend),
            SortType.Lv => Level(friend),
            _ => friend.dateFriend.Ticks,
        };
    }

    static int Rarity(FriendData friend) => SysMaster.GetCardObject(friend.CardLeader?.id ?? 0)?.rarity ?? 0;
    static int Level(FriendData friend) => friend.CardLeader?.lv ?? 0;
}
