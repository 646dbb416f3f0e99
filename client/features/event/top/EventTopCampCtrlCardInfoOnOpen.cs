/*
 * Fills the labels and gauges of a camp's card by setting the player's record against the event's
 * limits for level and special training. EventTopCampCtrlMain calls Init only while the camp is
 * open.
 */
using Comm.Core.Api.GenericObjects.User;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Levels, special training and stars of a camp's card.</summary>
public sealed class EventTopCampCtrlCardInfoOnOpen : AutoHierarchy
{
    [Authored] EventTopLabelCurrentAndMax m_labelLevelNum = null!, m_labelTrainingNum = null!;
    [Authored] Label m_labelSkillNum = null!, m_labelCaution = null!;
    [Authored] Sprite m_level = null!, m_training = null!;

    public void Init(int event_id, UEventTrainingCardObject trained)
    {
        int most = SysMaster.GetEventCardMaxLevel(event_id), stages = SysMaster.GetEventCardMaxSpecialtraining(event_id);
        m_labelLevelNum.Init(trained.card_level, most);
        // A card at its limit gets a full gauge without asking SysUser: level 50 of 50 gives 1,
        // level 49 the computed amount.
        m_level.Filled = trained.card_level >= most ? 1 : SysUser.Get_TRA_Level_fillAmount(trained.card_level, most, event_id, trained);
        m_labelTrainingNum.Init(trained.specialtraining, stages);
        // With a limit of 0, stage 0 already counts as complete and fills the gauge.
        m_training.Filled = trained.specialtraining >= stages ? 1 : SysUser.Get_TRA_SpecialTra_fillAmount(trained);
        // A star level of 0 is shown as 1.
        m_labelSkillNum.Text = SysString.Level + Math.Max(1, trained.star_level);
        m_labelCaution.Text = SysString.GetEvent(trained.get_flag == 1 ? Words.Ev_JoinedText02 : Words.Ev_JoinedText01) ?? "";
    }
}
