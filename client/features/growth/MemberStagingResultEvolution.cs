using Quorel.Features.Member;

namespace Quorel.Features.Growth;

/// <summary>
/// The content of the dialog after a bloom: the card before and after it, and between the two a mark that turns from
/// the old rarity to the new one.
/// </summary>
public sealed class MemberStagingResultEvolution : Component
{
    const string Before = "Before", Turn = "Turn";

    [Authored] UICard m_before = null!, m_after = null!;
    [Authored] Label m_labelName = null!, m_labelEvolutionNum = null!, m_labelLevel = null!;

    [Authored, Plays(Before, Turn)] Animator m_mark = null!;
    Animator RarityMark => m_mark;

    /// <summary>
    /// On both sides of a mark that turns over: the plate with the card's rarity, and a flower for each bloom.
    /// </summary>
    [Authored] Sprite[] m_rarity = [], m_flowerBefore = [], m_flowerAfter = [];

    /// <param name="cardIdBeforeBloom">The id of the card before its bloom.</param>
    public void OnStart(UCardObject card, int cardIdBeforeBloom)
    {
        m_before.Init(new UCardObject
        {
            card_no = card.card_no, card_id = cardIdBeforeBloom, card_level = card.card_level,
            specialtraining = card.specialtraining
        }, AppSceneMemberStaging.TagName);
        m_after.Init(card, AppSceneMemberStaging.TagName);
        m_labelName.Text = SysString.GetCardNameFull_oneLine(card.card_id);
        var masterCard = SysMaster.GetCardObject(card.card_id)!;
        m_labelEvolutionNum.Text = $"{masterCard.bloom - 1} → {MemberColour.Changed}{masterCard.bloom}";
        m_labelLevel.Text = $"{SysMaster.GetCardMaxLevel(cardIdBeforeBloom)} → "
            + $"{MemberColour.Changed}{SysMaster.GetCardMaxLevel(card.card_id)}";
        rarityTextureSet(masterCard.rarity, masterCard.bloom);
    }

    void rarityTextureSet(int rarity, int bloom)
    {
        const float flowerSpacing = 40;
        foreach (var plate in m_rarity) plate.Name = $"Rarity_{(Sys.Rarity)rarity}";
        ShowFlowers(m_flowerBefore, bloom - 1);
        ShowFlowers(m_flowerAfter, bloom);

        void ShowFlowers(Sprite[] flowers, int bloomCount)
        {
            for (int i = 0; i < flowers.Length; i++)
            {
                var flower = flowers[i].Object;
                flower.Active = i < bloomCount;
                flower.Position = flower.Position with { X = (i - (bloomCount - 1) / 2f) * flowerSpacing };
                flowers[i].Name = $"Plus02_Rarity0{rarity}";
            }
        }
    }

    /// <summary>Turns the mark from the old rarity to the new one, when the dialog has opened.</summary>
    public void OnInFInish()
    {
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetCardSe().cueSheetName)?.playSe(GrowthStaging.TurnCue);
        RarityMark.Restart(Turn);
    }
}
