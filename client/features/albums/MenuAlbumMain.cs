using Quorel.Features.Cards;
using Quorel.Ui.List;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using SortType = Quorel.Features.Cards.SortFilterCommon.SortType;
using Words = Quorel.Text.FixedStringAppStringAlbum.ID;

namespace Quorel.Features.Albums;

/// <summary>The album's pages. A card and its bloom share one place.</summary>
public sealed class MenuAlbumMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu_Album";
    const int Obtained = 1;

    /// <summary>Kept while the program runs.</summary>
    const string SortKey = "MenuAlbum_SortIndex", OrderKey = "MenuAlbum_OrderIndex";

    static readonly (SortType Key, Common Name)[] s_keys =
        [(SortType.TeamType, Common.Class), (SortType.Rarity, Common.Rarity), (SortType.AttrType, Common.Attribute)];

    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonButton m_owned = null!;
    [Authored] Sprite m_tick = null!;
    [Authored] Label m_count = null!;
    [Authored] CommonCamScrollView m_list = null!;

    bool m_ownedOnly;

    static SortType Key => s_keys.Any(static one => (int)one.Key == AppGlobalManager.GetInt(SortKey, 0)) ? (SortType)AppGlobalManager.GetInt(SortKey, 0)
        : SortType.TeamType;
    static bool IsAscending => AppGlobalManager.GetInt(OrderKey, 1) == 1;

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Al_Title01), Text(Words.Al_Title01_FlowText01), Text(Words.Al_Title01_FlowText02),
            Text(Words.Al_Title01_FlowText03));
        m_sort.SetDelegateMain(AskSort);
        m_sort.SetDelegateSub(arrow =>
        {
            AppGlobalManager.SetInt(OrderKey, arrow == CommonSortButtonSet.ArrowType.Up ? 1 : 0);
            Fill();
        });
        m_owned.SetDelegate(_ =>
        {
            m_ownedOnly = !m_ownedOnly;
            m_tick.Name = m_ownedOnly ? "Check_1" : "Check_0";
            Fill();
        });
        Before = Report;
        Fill();
    }

    public static bool IsObtained(int card) => SysUser.GetCardAlbumObject(card)?.get_type == Obtained;

    void Fill()
    {
        var cards = AlbumSortFilterManager.MemberAlbumSortFilter(Key, AlbumSortFilterManager.GetCardData.Master, null, null, false);
        m_count.Text = $"{cards.Count(IsObtained)} / {cards.Count}";
        if (m_ownedOnly) cards.RemoveAll(static card => !IsObtained(card));
        if (!IsAscending) cards.Reverse();
        m_sort.SetLabel(AlbumSortFilterManager.SortFilterLabel(Key));
        m_sort.SetArrow(IsAscending ? CommonSortButtonSet.ArrowType.Up : CommonSortButtonSet.ArrowType.Down);
        m_list.OnStart(MenuAlbumCardSet.Path, cards, AppSceneMenuAlbum.TagName);
    }

    void AskSort()
    {
        var keys = new UIDialogFilterScroll.State.Item(SysString.GetCommon(Common.DispPriority) ?? "", 1, false, false,
            [.. s_keys.Select(static one => new UIDialogFilterScroll.State.Item.Button(one.Key, SysString.GetCommon(one.Name) ?? "", false))]);
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, Text(Words.Al_Dialog_Title01), new(keys), chosen =>
        {
            AppGlobalManager.SetInt(SortKey, (int)chosen.OfType<SortType>().FirstOrDefault(Key));
            Fill();
        }, App.UI.Front, AppSceneMenuAlbum.TagName);
        dialog.SetEnumList([Key]);
        dialog.InOnce();
    }

    /// <summary>What is new counts as seen when the album closes.</summary>
    static void Report(Action then)
    {
        int[] seen = [.. (SysUser.Instance.u_card_album ?? []).Where(static row => row.new_flag == 1).Select(static row => row.card_id)];
        if (seen.Length == 0) then();
        else SysRequestCardAlbum.CardAlbumRead(seen, SysRequest.Then(then));
    }

    static string Text(Words id) => SysString.GetAlbum(id) ?? "";
}

/// <summary>A place in the album, with its card or with the name of whoever is missing.</summary>
public sealed class MenuAlbumCardSet : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_Album_Item";
    const int OnlyKnown = 2;

    [Authored] CommonLinkIcon m_link = null!;
    [Authored] SceneObject m_missing = null!;
    [Authored] Label m_name = null!;
    [Authored] TouchArea m_pocket = null!;

    public override void InsideCallBack(int card)
    {
        var row = SysUser.GetCardAlbumObject(card);
        bool known = row is { get_type: > 0 };
        m_link.Object.Active = known;
        m_missing.Active = !known;
        m_name.Text = known ? "" : SysString.GetCharaFirstName(SysMaster.GetCardObject(card)?.chara_id ?? 0);
        TouchEvents.Of(m_pocket).Click = MenuAlbumMain.IsObtained(card) ? _ => Look(card) : null;
        if (!known) return;
        var icon = m_link.GetIcon(AppSceneMenuAlbum.TagName);
        icon.Show(card, AppSceneMenuAlbum.TagName);
        icon.EnableFilter(row!.get_type == OnlyKnown);
        icon.EnableNew(row.new_flag == 1);
        icon.col.Enabled = false;
    }

    public override void OutsideCallBack(int card) { }

    /// <summary>The large pictures are fetched when somebody wants to see them.</summary>
    void Look(int card) => SysDownload.Then(this, AppSceneMenuAlbum.TagName, [SysPath.GetCard02(card), SysPath.GetCard03(card), SysPath.GetSdChr(card)],
        () => StaticDialog.CardDetail_InAlbumCard(card));
}
