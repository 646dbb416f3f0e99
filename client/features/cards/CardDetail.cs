/*
 * Fills one side of a card comparison: the icon, the gauges, three values with arrows, and the
 * lines for the lead and adlib skills. Setup has to run before Draw, because it makes the icon and
 * stores the tag that Draw uses. Draw keeps its results in m_cardValues and reads the same field
 * of the other CardDetail to choose colours and arrows. The card to compare with must therefore be
 * drawn first, or its older values are used.
 */
using Words = Quorel.Text.FixedStringAppStringCard_Info.ID;

namespace Quorel.Features.Cards;

/// <summary>Shows one of two cards that are compared.</summary>
public sealed class CardDetail : Component
{
    /// <summary>How a value of a card differs from the same value of the card that it is compared with.</summary>
    enum ChangeType { Keep, Up, Down }

    [Authored] SceneObject m_linkItem = null!;
    [Authored] CommonCardGauges m_closeness = null!, m_evolution = null!, m_training = null!;
    [Authored]
    Label m_labelCo = null!, m_labelAc = null!, m_labelSr = null!, m_leadLevel = null!, m_leadText = null!,
        m_adlibLevel = null!, m_adlibText = null!;
    [Authored] Sprite m_arrowCo = null!, m_arrowAc = null!, m_arrowSr = null!;

    UICardIcon m_cardIcon = null!;
    /// <summary>
    /// The whole card drawn last, not a number. The long tap reads it at the moment of the tap, so
    /// the handler set once in Setup follows later draws.
    /// </summary>
    UCardObject? m_current_card_num;
    Tag m_tagName;
    /// <summary>
    /// In the order comedy, action, serious, which the arrays of labels and arrows in Draw must
    /// share.
    /// </summary>
    int[] m_cardValues = [0, 0, 0];

    /// <summary>Makes the icon. Called once, when the dialog has been made.</summary>
    public void Setup(Tag tagName, Action<UCardObject> longTap)
    {
        m_tagName = tagName;
        m_cardIcon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, m_linkItem, tagName);
        LongTapHelper.Get(m_cardIcon.Object).OnLongTap = () =>
        {
            if (m_current_card_num != null) longTap(m_current_card_num);
        };
    }

    /// <param name="card">The card, or null for an empty place.</param>
    /// <param name="comparedCard">The card to compare with; null to compare with none.</param>
    public void Draw(UCardObject? card, List<MEventBoostCardObject>? boostList,
        bool isBoostParam, CardDetail? comparedCard = null)
    {
        m_current_card_num = card;
        var masterCard = card == null ? null : SysMaster.GetCardObject(card.card_id);
        m_cardIcon.Show(card, m_tagName);
        m_cardIcon.col.Enabled = card != null;
        m_closeness.SetIntimacy(card == null ? 0 : SysUser.GetIntimacy(card.card_id),
            card == null ? 0 : SysMaster.GetIntimacyMax_01(card.card_id));
        // An empty place gets 0 for both the value and the maximum, here as in the other two
        // gauges.
        m_evolution.Set(masterCard?.bloom ?? 0, card == null ? 0 : Sys.BloomCountMax, valuePerGauge: 1);
        m_training.Set(card?.specialtraining ?? 0, card == null ? 0 : Sys.SpecialtrainingMax, valuePerGauge: 1);

        var cardValues = card == null
            ? new(comedy: 0, action: 0, serious: 0)
            : SysMaster.GetCardParamator(card.card_id, card.card_level, card.specialtraining,
                isBoostParam
                    ? SysMaster.GetBoostCoefficient(SysMaster.GetBoostCardObject(boostList, card.card_id))
                    : null);
        m_cardValues = [cardValues.comedy, cardValues.action, cardValues.serious];
        Label[] labels = [m_labelCo, m_labelAc, m_labelSr];
        Sprite[] arrows = [m_arrowCo, m_arrowAc, m_arrowSr];
        for (int i = 0; i < labels.Length; i++)
        {
            // With 1200 against 1000 the result is above 0 and gives Up; without a card or a
            // partner it is 0, so the value counts as unchanged.
            int change = card == null || comparedCard == null ? 0
                : m_cardValues[i].CompareTo(comparedCard.m_cardValues[i]);
            var changeType = change switch
            {
                > 0 => ChangeType.Up,
                < 0 => ChangeType.Down,
                _ => ChangeType.Keep, // the values are the same
            };
            labels[i].Text = SysString.CreateSeparatedString(m_cardValues[i]);
            // The enum's number serves as the colour index (Keep 0, Up 1, Down 2), so reordering
            // ChangeType changes the colours.
            labels[i].Object.Get<UILabelColorContainer>()!.ApplyColorIndex = (int)changeType;
            arrows[i].Name = changeType switch { ChangeType.Up => "ArrowUp", ChangeType.Down => "ArrowDw", _ => "" };
        }

        int adlibLevel = SysUser.GetAdlibSkillLevel(card?.specialtraining ?? 0);
        // masterCard is only looked up for a card that isn't null, which is why card!.star_level
        // can't fail here.
        string leadEffect = masterCard?.skill_star_id == null
            ? ""
            : SysMaster.GetStarSkillEffectString(masterCard.card_id, card!.star_level, m_tagName);
        string adlibEffect = masterCard?.skill_adlib_id == null
            ? ""
            : SysMaster.GetAdlibSkillEffectString(masterCard.card_id, adlibLevel, m_tagName);
        Skill(m_leadLevel, m_leadText, Ci_Skill_Lead, card?.star_level, leadEffect);
        // adlibLevel is worked out even for an empty place, so null is passed explicitly to blank
        // the level label.
        Skill(m_adlibLevel, m_adlibText, Ci_Skill_Adlib, card == null ? null : adlibLevel, adlibEffect);
    }

    static void Skill(Label levelLabel, Label effectLabel, Words kind, int? skillLevel, string effect)
    {
        levelLabel.Text = skillLevel == null ? "" : $"{SysString.GetCard_Info(kind)} {SysString.Level} {skillLevel}";
        effectLabel.Text = effect;
    }
}
