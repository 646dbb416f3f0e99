/*
 * Lists the album's places and counts the player's own cards among them. Init hands CardSet to the
 * buttons and then calls it once itself; each later change of order or filter runs it again from a
 * newly built list. Leaving the page goes through ReportSeenCards, which has to pass on the
 * callback that it is given.
 */
using AlbumType = Quorel.Core.Sys.AlbumType;

namespace Quorel.Features.Albums;

/// <summary>The page of the album. A card and its bloom share one place.</summary>
public sealed class MenuAlbumMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu_Album";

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

    public static bool IsObtained(int card) =>
        SysUser.GetCardAlbumObject(card)?.get_type == (int)AlbumType.OwnCard;

    void CardSet()
    {
        var cards = AlbumSortFilterManager.MemberAlbumSortFilter(MenuAlbumBtn.SortType,
            AlbumSortFilterManager.GetCardData.Master, cardIdList: null, boostList: null, isBoostParam: false);
        // Counted before the filter removes anything, so 3 own cards among 10 places read 3/10
        // with the filter on or off.
        m_count.Text = $"{cards.Count(IsObtained)}/{cards.Count}";
        if (m_btn.PossessionOnly) cards.RemoveAll(static card => !IsObtained(card));
        // Reversing the finished list turns round every sort key at once, down to the card id that
        // breaks ties.
        if (!MenuAlbumBtn.IsAscending) cards.Reverse();
        m_list.Fill(MenuAlbumCardSet.Path, cards, AppSceneMenuAlbum.TagName);
    }

    /// <summary>Tells the server that the new cards were seen. Called when the album closes.</summary>
    static void ReportSeenCards(Action onReported)
    {
        int[] seenCardIds = [.. (SysUser.Instance.u_card_album ?? []).Where(static row => row.new_flag == 1)
            .Select(static row => row.card_id)];
        if (seenCardIds.Length == 0) onReported();
        else SysRequestCardAlbum.CardAlbumRead(seenCardIds, SysRequest.OnSuccess(onReported));
    }
}
