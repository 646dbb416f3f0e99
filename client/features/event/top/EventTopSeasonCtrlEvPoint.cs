namespace Quorel.Features.Event.Top;

/// <summary>What the player has found so far, with a picture of it.</summary>
public sealed class EventTopSeasonCtrlEvPoint : AutoHierarchy
{
    [Authored] EventTopSeasonImgEvItem m_imgEvItem = null!;
    [Authored] EventTopSeasonLabelEvPoint m_labelEvItemNum = null!;

    public void Init(int event_id, int? unit_name_id, int item_icon_id)
    {
        m_labelEvItemNum.Init(event_id, unit_name_id);
        m_imgEvItem.Init(item_icon_id);
    }
}
