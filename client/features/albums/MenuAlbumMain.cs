namespace Quorel.Features.Albums;

/// <summary>The page of the album. A card and its bloom share one place.</summary>
public sealed class MenuAlbumMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu_Album";
    const int Obtained = 1;

    [Authored] MenuAlbumBtn m_btn = null!;
    [Authored] Label m_count = null!;
    [Authored] CommonCamScrollView m_list = null!;

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Al_Title01.Text(), Al_Title01_FlowText01.Text(),
            Al_Title01_FlowText02.Text(), Al_Title01_FlowText03.Text());
        BeforeLeave = ReportSeenCards;
        m_btn.Init(CardSet);
        CardSet();
    }

    public static bool IsObtained(int card) => SysUser.GetCardAlbumObject(card)?.get_type == Obtained;

    void CardSet()
    {
        var cards = AlbumSortFilterManager.MemberAlbumSortFilter(MenuAlbumBtn.SortType,
            AlbumSortFilterManager.GetCardData.Master, null, null, false);
        m_count.Text = $"{cards.Count(IsObtained)}/{cards.Count}";
        if (m_btn.PossessionOnly) cards.RemoveAll(static card => !IsObtained(card));
        if (!MenuAlbumBtn.IsAscending) cards.Reverse();
        m_list.OnStart(MenuAlbumCardSet.Path, cards, AppSceneMenuAlbum.TagName);
    }

    /// <summary>Tells the server that the new cards were seen. Called when the album closes.</summary>
    static void ReportSeenCards(Action then)
    {
        int[] seen = [.. (SysUser.Instance.u_card_album ?? []).Where(static row => row.new_flag == 1)
            .Select(static row => row.card_id)];
        if (seen.Length == 0) then();
        else SysRequestCardAlbum.CardAlbumRead(seen, SysRequest.Then(then));
    }
}

/// <summary>A place in the album, with its card or with the name of the missing actor.</summary>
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
        TouchEvents.Of(m_pocket).Click = MenuAlbumMain.IsObtained(card)
            ? _ => StaticDialog.CardDetail_InAlbumCard(card)
            : null;
        if (!known) return;
        var icon = m_link.GetIcon(AppSceneMenuAlbum.TagName);
        icon.Show(card, AppSceneMenuAlbum.TagName);
        icon.EnableFilter(row!.get_type == OnlyKnown);
        icon.EnableNew(row.new_flag == 1);
        icon.col.Enabled = false;
    }
}
