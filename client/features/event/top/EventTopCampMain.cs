using Quorel.Features.Mission;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>A camp has a card that grows as the player plays. Train it well, and it stays.</summary>
public sealed class EventTopCampMain : EventTopMainBase
{
    [Authored] EventCardPlace m_linkIcon = null!;
    [Authored] EventTopCampButtonConfirmRewardCard m_btnCard = null!;
    [Authored] EventTopLabelCurrentAndMax m_labelLevelNum = null!, m_labelTrainingNum = null!;
    [Authored] Label m_labelName = null!, m_labelSkillNum = null!, m_labelCaution = null!;
    [Authored] Sprite m_level = null!, m_training = null!;

    protected override string?[] Title(bool open) => open
        ? [Text(Words.Ev_Title08), Text(Words.Ev_Title01_FlowText05), Text(Words.Ev_Title04_FlowText03), Text(Words.Ev_Title04_FlowText04)]
        : [Text(Words.Ev_Title08), Text(Words.Ev_Title03_FlowText02), Text(Words.Ev_Title03_FlowText03)];

    protected override void Init(bool open)
    {
        int id = m_mEvent.event_id;
        m_btnCard.Init(id);
        if (m_linkIcon.Show(id, AppSceneEventTop.TagName, !open) is not { } trained) return;
        bool own = trained.get_flag == 1;
        if (!open) m_linkIcon.GetIcon(AppSceneEventTop.TagName).EnableFilter(!own);
        int most = SysMaster.GetEventCardMaxLevel(id), stages = SysMaster.GetEventCardMaxSpecialtraining(id);
        m_labelName.Text = SysString.GetCharaFirstName(SysMaster.GetCardObject(trained.card_id)?.chara_id ?? 0);
        m_labelLevelNum.Init(trained.card_level, most);
        m_level.Filled = trained.card_level >= most ? 1 : SysUser.Get_TRA_Level_fillAmount(trained.card_level, most, id, trained);
        m_labelTrainingNum.Init(trained.specialtraining, stages);
        m_training.Filled = trained.specialtraining >= stages ? 1 : SysUser.Get_TRA_SpecialTra_fillAmount(trained);
        m_labelSkillNum.Text = SysString.Level + Math.Max(1, trained.star_level);
        m_labelCaution.Text = open ? Text(own ? Words.Ev_JoinedText02 : Words.Ev_JoinedText01) : Text(own ? Words.Ev_JoinedText03 : Words.Ev_JoinedText04);
    }
}
