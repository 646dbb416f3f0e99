/*
 * Fills one row of the list of places for the index that the scroll view passes in. The area and
 * the pair come from ArbeitUnitSelItemManager and the place from the page's data, so both must be
 * ready before a row is filled. A place whose enableTime is still ahead is drawn as resting, and
 * the end of its countdown turns this row to ready without refilling the list.
 */
namespace Quorel.Features.Work;

/// <summary>A place to work: whether it is ready, or when it will be, and what may be found there.</summary>
public sealed class ArbeitUnitSelItemMain : CommonCamScrollViewItem
{
    [Authored] Sprite m_row = null!, m_icon = null!;
    [Authored] Label m_spotName = null!, m_unlockTime = null!;
    [Authored] SceneObject m_spotNew = null!, m_spotClear = null!, m_readySign = null!, m_restingSign = null!;

    /// <summary>The pictures of the finds. Each picture lies on a plate that can be tapped.</summary>
    [Authored] Picture[] m_dropItem = [];

    public override void InsideCallBack(int index)
    {
        var itemManager = ArbeitUnitSelItemManager.Instance!;
        if (ArbeitUnitSelDataManager.Instance!.Data.GetSpotDataFromIdx(itemManager.CurrentAreaId, index)
            is not { } spot)
            return;
        m_icon.Name = ArbeitUnitSelData.PlaceIcon + spot.spotId;
        m_spotName.Text = spot.spotName;
        m_spotNew.Active = !spot.clearFlg;
        // The mark above follows the place's own flag, but this one depends on the chosen pair, so
        // a change of pair has to refill the rows.
        m_spotClear.Active = ArbeitUnitSelData.IsClearPair(spot.areaId,
            spot.spotId, itemManager.CharaIds[0], itemManager.CharaIds[1]);
        ShowWhetherResting(spot.enableTime > AppUser.Date);
        TimeLeft.Show(m_unlockTime, spot.enableTime, TimeLeft.HoursAndMinutes,
            () => ShowWhetherResting(isResting: false));
        // A row can be filled more than once, so every plate is set anew: with 5 plates and 3
        // finds, plates 0 to 2 are shown and 3 and 4 hidden.
        for (int i = 0; i < m_dropItem.Length; i++)
        {
            var plate = m_dropItem[i].Object.Parent!;
            plate.Active = i < spot.itemList.Length;
            if (!plate.Active) continue;
            var dropItem = spot.itemList[i];
            m_dropItem[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(dropItem.type, dropItem.option_id),
                AppSceneArbeitUnitSel.TagName);
            TouchEvents.Of(plate).Click = _ => ExplainItem(dropItem);
        }
    }

    void ShowWhetherResting(bool isResting)
    {
        (m_readySign.Active, m_restingSign.Active) = (!isResting, isResting);
        m_row.Name = isResting ? SpriteNames.GreyRow : SpriteNames.PlainRow;
        m_icon.Alpha = isResting ? 0.55f : 1;
    }

    static void ExplainItem(ItemEventInfoObject item)
    {
        AppBasicCueSheet.ClickPlay();
        UIDialogManager.ShowItemInfo(item, AppSceneArbeitUnitSel.TagName);
    }
}
