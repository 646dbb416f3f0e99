/*
 * Fills a list row from the index it is given: the row data comes from EventGachaMain, the number
 * left from the event screen, and both decide the texts, the picture and the used-up look.
 */
namespace Quorel.Features.Event.Gacha;

/// <summary>A row for one thing in a slot, and how many of it are left.</summary>
public sealed class EventGachaItem : CommonCamScrollViewItem
{
    [Authored] Picture m_img = null!;
    [Authored] Label m_name = null!, m_quantity = null!, m_stock = null!;
    [Authored] SceneObject m_mark = null!;
    [Authored] Sprite m_base = null!;

    public override void InsideCallBack(int index)
    {
        var row = EventGachaMain.Instance.GetRow(index);
        // Only the first reward of a row is shown. A row without one returns here and keeps its
        // previous look.
        if (row.reward?.item_event_info is not [{ } reward, ..]) return;
        int leftCount = AppSceneEventGacha.Instance!.CountLeft(row);
        m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(reward.type, reward.option_id),
            AppSceneEventGacha.TagName);
        m_quantity.Text = SysString.FormatCount(reward.num);
        m_name.Text = SysString.GetRewardItem(reward.type, reward.option_id,
            SysString.CardNameType.CardName_CharaName_oneLine, SysString.TitleNameType.OneLine);
        m_name.ShrinkToFit();
        // With 1,204 of 5,000 left this reads "1,204/5,000".
        m_stock.Text = $"{leftCount:#,0}/{row.max_count:#,0}";
        bool isUsedUp = leftCount < 1;
        m_mark.Active = isUsedUp;
        m_base.Name = isUsedUp ? SpriteNames.GreyRow : SpriteNames.PlainRow;
    }
}
