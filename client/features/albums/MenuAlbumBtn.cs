/*
 * Drives the album's sort and ownership controls and redraws the list through the callback that
 * Init receives. The sort key and direction are static and kept in AppGlobalManager, so they
 * outlast the page, while PossessionOnly belongs to this instance. Each handler stores its new
 * choice before it runs the callback, because MenuAlbumMain.CardSet reads these properties back
 * instead of taking arguments.
 */
namespace Quorel.Features.Albums;

/// <summary>
/// The album's buttons: for the order, which is remembered while the program runs, and for leaving out missing cards.
/// </summary>
public sealed class MenuAlbumBtn : Component
{
    const string SortKey = "MenuAlbum_SortIndex", OrderKey = "MenuAlbum_OrderIndex";

    /// <summary>
    /// A position here is also the button's index in the sort dialog, both for the labels and for
    /// reading LitIndex back. The first entry is the fallback of SortType, and
    /// MemberAlbumSortFilter throws for a key other than these three.
    /// </summary>
    static readonly (SortFilterCommon.SortType Key, Common Name)[] s_keys =
    [
        (SortFilterCommon.SortType.TeamType, Common.Class), (SortFilterCommon.SortType.Rarity, Common.Rarity),
        (SortFilterCommon.SortType.AttrType, Common.Attribute),
    ];

    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonButton m_owned = null!;
    [Authored] Sprite m_tick = null!;

    Action m_showCards = null!;

    public bool PossessionOnly { get; private set; }

    public static SortFilterCommon.SortType SortType
    {
        // A stored number that matches none of the keys gives TeamType, so the sorter gets a key
        // that it accepts.
        get =>
            s_keys.Select(static one => one.Key)
                .FirstOrDefault(static key => (int)key == AppGlobalManager.GetInt(SortKey, 0), s_keys[0].Key);
        private set => AppGlobalManager.SetInt(SortKey, (int)value);
    }

    public static bool IsAscending
    {
        get => AppGlobalManager.GetInt(OrderKey, 1) == 1;
        private set => AppGlobalManager.SetInt(OrderKey, value ? 1 : 0);
    }

    /// <param name="showCards">Called to show the cards anew.</param>
    public void Init(Action showCards)
    {
        m_showCards = showCards;
        m_sort.SetDelegateMain(AlbumSortOpen);
        m_sort.SetDelegateSub(arrow =>
        {
            IsAscending = arrow == CommonSortButtonSet.ArrowType.Up;
            showCards();
        });
        m_owned.SetDelegate(_ =>
        {
            PossessionOnly = !PossessionOnly;
            m_tick.Name = PossessionOnly ? SpriteNames.TickedBox : SpriteNames.EmptyBox;
            showCards();
        });
        m_sort.SetLabel(AlbumSortFilterManager.SortFilterLabel(SortType));
        m_sort.SetArrow(IsAscending ? CommonSortButtonSet.ArrowType.Up : CommonSortButtonSet.ArrowType.Down);
    }

    void AlbumSortOpen()
    {
        var sortKeyButtons = UIDialogManager.CreateContent<UIDialogSortBtn6Item>(
            UIDialogManagerBase.UI_DIALOG_PREFAB_PATH + "DialogContM_FilterBtn6", AppSceneMenuAlbum.TagName);
        sortKeyButtons.Init(Common.DispPriority.Text(), Array.FindIndex(s_keys, static one => one.Key == SortType),
            [.. s_keys.Select(static one => SysString.GetCommon(one.Name))]);
        UIDialogManager.Open(UIDialog.Icon.None, Al_Dialog_Title01.Text(), sortKeyButtons, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, () =>
            {
                // Runs on OK alone, so Cancel leaves key, label and list as they were. The key is
                // stored first because the label and the redraw both read SortType.
                SortType = s_keys[sortKeyButtons.LitIndex].Key;
                m_sort.SetLabel(AlbumSortFilterManager.SortFilterLabel(SortType));
                m_showCards();
            })]);
    }
}
