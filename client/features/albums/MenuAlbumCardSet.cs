/*
 * Fills one place of the album from the player's album row for a card id. With a get_type above 0
 * it shows the card's icon; with no row or a lower value it shows the actor's first name and stops
 * before the icon is touched.
 */
using AlbumType = Quorel.Core.Sys.AlbumType;

namespace Quorel.Features.Albums;

/// <summary>A place in the album, with its card or with the name of the missing actor.</summary>
public sealed class MenuAlbumCardSet : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_Album_Item";

    [Authored] CommonLinkIcon m_link = null!;
    [Authored] SceneObject m_missing = null!;
    [Authored] Label m_name = null!;
    [Authored] TouchArea m_pocket = null!;

    public override void InsideCallBack(int card)
    {
        var row = SysUser.GetCardAlbumObject(card);
        bool isKnown = row is { get_type: > 0 };
        m_link.Object.Active = isKnown; // the place of the card's icon
        m_missing.Active = !isKnown;
        m_name.Text = isKnown ? "" : SysString.GetCharaFirstName(SysMaster.GetCardObject(card)?.chara_id ?? 0);
        // Stricter than isKnown: a card of type OthersCard has its icon, with the filter on, but
        // no tap action.
        TouchEvents.Of(m_pocket).Click = MenuAlbumMain.IsObtained(card)
            ? _ => StaticDialog.CardDetail_InAlbumCard(card)
            : null;
        if (!isKnown) return;
        var icon = m_link.GetIcon(AppSceneMenuAlbum.TagName);
        icon.Show(card, AppSceneMenuAlbum.TagName);
        icon.EnableFilter(row!.get_type == (int)AlbumType.OthersCard);
        icon.EnableNew(row.new_flag == 1);
        icon.col.Enabled = false;
    }
}
