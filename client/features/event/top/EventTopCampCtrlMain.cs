/*
 * Adds the trained card to the normal event column. Init ties the card button to the event, and
 * Show fills the icon and name, then either the progress panel while the camp is open or the
 * closing text afterwards.
 */
using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>Also shows how far the camp's card is, and after the end whether it has stayed.</summary>
public sealed class EventTopCampCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopCampCtrlCardIcon m_linkIcon = null!;
    [Authored] Label m_labelCardName = null!;
    [Authored] EventTopCampCtrlCardInfoOnOpen m_ctrlCardInfoOnOpen = null!;
    [Authored] EventTopCampLabelCardInfoOnClose m_labelCardInfoOnClose = null!;
    [Authored] EventTopCampButtonConfirmRewardCard m_btnCard = null!;

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_btnCard.Init(row.event_id);
    }

    public override void Show(bool open)
    {
        base.Show(open);
        int id = m_mEvent.event_id;
        // Without a training record for this event, only the base column is updated and the card's
        // parts keep their state.
        if (SysUser.GetEventTrainingCardObject(id) is not { } trained) return;
        m_linkIcon.Init(id, open);
        // A card that is missing from the master data is looked up as character 0.
        m_labelCardName.Text = SysString.GetCharaFirstName(SysMaster.GetCardObject(trained.card_id)?.chara_id ?? 0);
        if (open) m_ctrlCardInfoOnOpen.Init(id, trained);
        else m_labelCardInfoOnClose.Init(trained.get_flag == 1);
    }
}
