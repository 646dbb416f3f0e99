/*
 * Init writes one card into the authored labels, gauges and marks. Level, closeness, training and
 * skill levels come from the CardView, while the maxima, the bloom and the skill ids come from
 * SysMaster and Sys. ShowValue writes each of the three values with its colour, and ShowSkill
 * serves both skills, hiding the part whose name is null.
 */
namespace Quorel.Features.Cards;

/// <summary>Shows a card's level, values, closeness, bloom, training and skills.</summary>
public sealed class UIDialogCardDetailStatus : Component
{
    /// <summary>
    /// The factor of a card that no event favours. With a higher factor, the card's values have another colour.
    /// </summary>
    const double NoFavour = 1;

    [Authored]
    public sealed class Level
    {
        public Label labelNum = null!;
        public Sprite spriteGauge = null!;
        public SceneObject objGauge = null!, objMax = null!;
    }

    [Authored]
    public sealed class Param
    {
        public Label labelCo = null!, labelAc = null!, labelSr = null!;
    }

    [Authored]
    public sealed class Closness
    {
        public Label label = null!;
        public Sprite gauge01 = null!, gauge02 = null!, gauge03 = null!, gaugeBase01 = null!, gaugeBase02 = null!,
            gaugeBase03 = null!;
    }

    /// <summary>
    /// Training uses as many marks as its array holds, but Init reads evolution.mark[0] and
    /// evolution.mark[1] directly, so evolution needs at least two.
    /// </summary>
    [Authored]
    public sealed class Marks
    {
        public Label label = null!;
        public Sprite[] mark = [];
    }

    [Authored]
    public sealed class Skill
    {
        public SceneObject parentMain = null!;
        public Label labelLv = null!, labelName = null!, labelText = null!;
    }

    [Authored] public Level level = null!;
    [Authored] public Param param = null!;
    [Authored] public Closness closness = null!;
    [Authored] public Marks evolution = null!, training = null!;
    [Authored] public Skill adlibSkill = null!, centerSkill = null!;

    internal void Init(CardView view, Tag tagName)
    {
        var card = SysMaster.GetCardObject(view.cardID)!;
        int maxLevel = SysMaster.GetCardMaxLevel(view.cardID);
        level.labelNum.Text = $"{view.cardLevel}/{maxLevel}";
        level.objGauge.Active = view.HasExp;
        bool isMaxLevel = view.cardLevel >= maxLevel;
        level.objMax.Active = isMaxLevel;
        // Progress is worked out from the user's card record. Without one the gauge stays empty,
        // unless the level has reached its maximum, which fills it.
        float levelProgress = view.u_card is { } ownCard
            ? SysUser.CardNextLevelGauge(ownCard, addLevel: 0, addTotalExp: 0)
            : 0;
        level.spriteGauge.Filled = isMaxLevel ? 1 : levelProgress;

        // Only a factor above 1 counts: 1.2 gives colour index 1, while exactly 1 gives index 0.
        bool isFavoured = view.parameter_coefficient > NoFavour;
        ShowValue(param.labelCo, view.numCo);
        ShowValue(param.labelAc, view.numAc);
        ShowValue(param.labelSr, view.numSr);

        int maxIntimacy = SysMaster.GetIntimacyMax_01(view.cardID);
        SysUser.SetIntimacy(view.numIntimacy, maxIntimacy, closness.gauge01, closness.gauge02, closness.gauge03,
            closness.gaugeBase01, closness.gaugeBase02, closness.gaugeBase03, showsOnlyNeededGauges: true);
        closness.label.Text = $"{view.numIntimacy}/{maxIntimacy}";

        training.label.Text = $"{view.numSpecialTraining}/{Sys.SpecialtrainingMax}";
        // With 2 trainings, marks 0 and 1 are enabled and the rest disabled, which also clears
        // marks left by a card shown before.
        for (int i = 0; i < training.mark.Length; i++) training.mark[i].Enabled = i < view.numSpecialTraining;
        evolution.label.Text = $"{card.bloom}/{Sys.BloomCountMax}";
        SysUser.SetBloom(card.bloom, card.bloom_group_id, evolution.mark[0], evolution.mark[1], view.isMyCard);

        // A missing id and an id without a master record both end as null. The null name then
        // hides the part, so the level 1 and the empty text are mere fillers.
        var adlib = card.skill_adlib_id is { } adlibId ? SysMaster.GetSkillAdlibObject(adlibId) : null;
        ShowSkill(adlibSkill, adlib == null ? 1 : view.numAdlibSkillLevel,
            adlib == null ? null : SysString.GetD_AdlibSkill(adlib.skill_adlib_name_id),
            adlib == null ? "" : SysMaster.GetAdlibSkillEffectString(view.cardID, view.numAdlibSkillLevel, tagName));
        var star = card.skill_star_id is { } starId ? SysMaster.GetSkillStarObject(starId) : null;
        ShowSkill(centerSkill, star == null ? 1 : view.numStarSkillLevel,
            star == null ? null : SysString.GetD_LeadSkill(star.skill_star_name_id),
            star == null ? "" : SysMaster.GetStarSkillEffectString(view.cardID, view.numStarSkillLevel, tagName));

        // A label without a UILabelColorContainer gets its text but keeps its colour.
        void ShowValue(Label label, int value)
        {
            label.Text = SysString.CreateSeparatedString(value);
            if (label.Object.Get<UILabelColorContainer>() is { } colours) colours.ApplyColorIndex = isFavoured ? 1 : 0;
        }
    }

    /// <summary>
    /// The name alone decides visibility: null hides the part, an empty string doesn't. The labels
    /// are written either way.
    /// </summary>
    static void ShowSkill(Skill skill, int level, string? name, string effectText)
    {
        // The chorus, coaches and cards that can only be sold have no skills, so the part about a skill is hidden.
        skill.parentMain.Active = name != null;
        skill.labelLv.Text = Sys.GetFixedString(skill.labelLv, SysString.Level, level) ?? "";
        skill.labelName.Text = name ?? "";
        skill.labelText.Text = effectText;
    }
}
