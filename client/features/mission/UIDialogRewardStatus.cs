/*
 * Fills and opens the dialog about the card trained in an event. In has the Main component write
 * all its labels first and then opens the dialog. Setup starts from the player's own copy of the
 * card, which EventCardPlace returns while showing it, and adds the master data for the name, the
 * limits and the star skill. Progress values and their texts come from SysUser.
 */
namespace Quorel.Features.Mission;

/// <summary>
/// The dialog that tells how far the card is that the player trains during an event, and when it will be his.
/// </summary>
public sealed class UIDialogRewardStatus : UIDialog
{
    /// <param name="atty_type">The attribute of a show, for which the dialog tells what the star skill does; null
    /// leaves that out.</param>
    public void In(int event_id, Sys.AttrType? atty_type, ObjectDelegate? finishDel = null)
    {
        ui!.FindFirst<UIDialogRewardStatusMain>()!.Setup(event_id, atty_type, TagName);
        // This is the inherited overload, since the one declared here also needs an event and an
        // attribute.
        In(finishDel);
    }
}

public sealed class UIDialogRewardStatusMain : Component
{
    /// <summary>
    /// Only the right-hand number of the training label, as in "2/3". The gauges get their progress
    /// separately.
    /// </summary>
    const int LastStage = 3;

    [Authored] EventCardPlace m_card = null!;
    [Authored] Sprite m_nameType = null!, m_levelGauge = null!;
    [Authored] Label m_nameAct = null!, m_name = null!, m_nameCaution = null!;
    [Authored]
    Label m_getNum = null!, m_getText = null!, m_levelNum = null!, m_levelText = null!, m_trainingNum = null!,
        m_trainingText = null!;
    [Authored] CommonCardGauges m_trainingGauges = null!;
    [Authored] Label m_skillLv = null!, m_skillName = null!, m_skillText = null!;

    public void Setup(int event_id, Sys.AttrType? atty_type, Tag tagName)
    {
        // Without the player's card or its master row, Setup stops here and the labels below keep
        // what they had.
        if (m_card.Show(event_id, tagName) is not { } trainedCard
            || SysMaster.GetCardObject(trainedCard.card_id) is not { } card)
            return;
        m_nameType.Name = $"Icon_Type0{card.attr_type}";
        m_nameAct.Text = Sys.GetFixedString(m_nameAct, card.section_id) ?? "";
        m_name.Text = SysString.GetCardNameFull_oneLine(card.card_id);
        var joinedText = trainedCard.get_flag == 1 ? Notice.Di_JoinedText01 : Notice.Di_JoinedText02;
        m_nameCaution.Text = SysString.GetDialog(joinedText) ?? "";

        long neededPoints = SysMaster.GetEventObjectPassEventId(event_id)?.training_card_reward_point ?? 0;
        // Capped so that the label never shows more than is needed: 12,500 points of 10,000 read
        // "10,000/10,000", and the text about missing points is empty. With 2,500 points, that
        // text gets 7,500.
        long ownPoints = Math.Min(neededPoints, SysUser.GetEventPoint(event_id));
        m_getNum.Text = $"{ownPoints:#,0}/{neededPoints:#,0}";
        m_getText.Text = ownPoints < neededPoints
            ? Notice.Di_GainText01.Text(SysString.CreateSeparatedString(neededPoints - ownPoints))
            : "";

        int maxLevel = SysMaster.GetEventCardMaxLevel(event_id);
        m_levelNum.Text = $"{trainedCard.card_level}/{maxLevel}";
        // At the highest level the gauge is simply full; progress to a next level is asked for
        // only below it.
        m_levelGauge.Filled = trainedCard.card_level >= maxLevel
            ? 1
            : SysUser.CampCardLevelProgress(trainedCard.card_level, maxLevel, event_id, trainedCard);
        m_levelText.Text = SysUser.CampCardLevelText(trainedCard.card_level, maxLevel, event_id, trainedCard);

        m_trainingNum.Text = $"{trainedCard.specialtraining}/{LastStage}";
        m_trainingGauges.SetTraining(trainedCard.specialtraining, SysUser.CampCardTrainingProgress(trainedCard));
        m_trainingText.Text = SysUser.CampCardTrainingText(trainedCard);

        m_skillLv.Text = Sys.GetFixedString(m_skillLv, SysString.Level, trainedCard.star_level) ?? "";
        var skill = SysMaster.GetSkillStarObject(card.skill_star_id ?? 0);
        // The effect goes on a second line under the skill's name, and only if the caller gave an
        // attribute. A star level of 0 is described with the effect of level 1, while the level
        // label above still shows the 0.
        string effect = skill == null || atty_type is not { } attribute
            ? ""
            : "\n" + SysMaster.GetStarSkillEffectString((int)attribute,
                card.card_id, Math.Max(1, trainedCard.star_level), tagName);
        m_skillName.Text = skill == null ? "" : SysString.GetD_LeadSkill(skill.skill_star_name_id) + effect;
        m_skillText.Text = skill == null ? "" : SysUser.CampCardSkillText(trainedCard);
    }
}
