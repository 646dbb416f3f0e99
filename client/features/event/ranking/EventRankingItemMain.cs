/*
 * Draws one player of the loaded ranking page. The scroll view passes an index, and
 * EventRankingItemManager turns it into a row of the current page and supplies the event's unit
 * name. Each call sets or hides every part of the row, so nothing remains from a player shown
 * before.
 */
namespace Quorel.Features.Event.Ranking;

/// <summary>A row of the ranking. The player's own row is lit.</summary>
public sealed class EventRankingItemMain : CommonCamScrollViewItem
{
    const int LastCrownedPlace = 3;

    /// <summary>The height of the place's number, alone and below a crown.</summary>
    const float PlaceY = 1, CrownedPlaceY = -18;

    /// <summary>The height of the player's title, alone and above a second title.</summary>
    const float SingleTitleY = 1, UpperTitleY = 20;

    [Authored] SceneObject m_linkIcon = null!;
    [Authored] Picture m_titleMain = null!, m_titleSub = null!;
    [Authored]
    Label m_name = null!, m_rankNum = null!, m_profile = null!, m_place = null!, m_point = null!, m_pointTitle = null!;
    [Authored] Sprite m_frameBase = null!, m_crown = null!;

    UICardIcon? m_icon;

    public override void InsideCallBack(int index)
    {
        var tag = AppSceneEventRanking.TagName;
        var row = EventRankingItemManager.Instance!.GetRow(index);
        // Created on the first call and kept, so that further calls only change the card it shows.
        m_icon ??= AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, m_linkIcon, tag);
        if (row.leader == 0) m_icon.DisableAll();
        else m_icon.Show(row.leader, tag);
        m_name.Text = Label.EscapeColourCodes(row.name);
        m_rankNum.Text = Sys.GetFixedString(m_rankNum, row.rank) ?? "";
        m_profile.Text = Label.EscapeColourCodes(row.profile.Replace('\n', ' '));
        m_profile.ShortenToFit();
        m_titleMain.Texture = AppResourceManager.Load<Texture>(SysPath.GetTitle(row.title), tag);
        m_titleSub.Texture = row.title2 is { } secondTitle
            ? AppResourceManager.Load<Texture>(SysPath.GetTitle(secondTitle), tag)
            : null;
        // A single title stands at 1; with a second title it moves up to 20 to make room.
        float titleY = row.title2 == null ? SingleTitleY : UpperTitleY;
        m_titleMain.Object.Position = m_titleMain.Object.Position with { Y = titleY };
        m_frameBase.Name = row.myself ? SpriteNames.LitRow : SpriteNames.PlainRow;
        // Place 3 shows the sprite Place_3 with its number lowered to -18; place 4 has no crown
        // and its number stands at 1.
        bool hasCrown = row.ranking <= LastCrownedPlace;
        m_crown.Object.Active = hasCrown;
        if (hasCrown) m_crown.Name = $"Place_{row.ranking}";
        m_place.Object.Position = m_place.Object.Position with { Y = hasCrown ? CrownedPlaceY : PlaceY };
        // Place 12,345,678 is shown as 9,999,999.
        m_place.Text = $"{Math.Min(row.ranking, AppSceneEventRanking.MaxRanking):#,0}";
        m_point.Text = $"{row.point:#,0}";
        m_pointTitle.Text = EventRankingItemManager.Instance!.EventTexts.GetUnitName(row.point);
    }
}
