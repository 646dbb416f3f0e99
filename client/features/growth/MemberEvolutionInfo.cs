using Quorel.Features.Member;

namespace Quorel.Features.Growth;

/// <summary>Shows a card as it is and as it would be in bloom, and what the bloom costs.</summary>
public sealed class MemberEvolutionInfo : Component
{
    [Authored] UICard m_before = null!, m_after = null!;
    [Authored]
    Label m_labelBefore = null!, m_labelAfter = null!, m_labelLevel = null!, m_labelIconNum = null!,
        m_labelText = null!, m_labelCoinNum = null!, m_labelRestCoin = null!;
    UCardObject m_baseUcardObj = null!;

    /// <summary>The card that is to bloom.</summary>
    UCardObject GrowingCard { get => m_baseUcardObj; set => m_baseUcardObj = value; }

    public void Init(UCardObject card)
    {
        BaseCardUpdate(card);
        LongTapHelper.Get(m_before.Object).OnLongTap = () => MemberDialogManager.Instance!.ProfileDialogOpen(
            GrowingCard);
    }

    public void BaseCardUpdate(UCardObject card)
    {
        GrowingCard = card;
        m_before.Init(card, MemberManager.TagName);
        m_labelBefore.Text = SysString.GetCardNameFull_oneLine(card.card_id);
    }

    /// <summary>
    /// Shows what a bloom with this partner would change. Without a partner the second picture stays empty.
    /// </summary>
    /// <returns>Whether the bloom is possible and the player can pay for it.</returns>
    public bool SetInfo(UCardObject? partner)
    {
        var rules = SysMaster.CardRules;
        var ownCard = GrowingCard;
        var card = SysMaster.GetCardObject(ownCard.card_id)!;
        var nextForm = partner == null ? null : SysMaster.GetNextBloom(card);
        m_after.Init(nextForm == null
            ? null
            : new UCardObject
            {
                card_no = ownCard.card_no, card_id = nextForm.card_id, card_level = ownCard.card_level,
                specialtraining = ownCard.specialtraining
            }, MemberManager.TagName);
        m_labelAfter.Text = nextForm == null ? "" : SysString.GetCardNameFull_oneLine(nextForm.card_id);
        m_labelText.Text = (nextForm is { bloom: 1 } ? Mb_Evo_Text01 : Mb_Evo_Text02).Text();
        var cardAfter = nextForm ?? card;
        m_labelLevel.Text = FormatChange(CardGrowth.MaxLevel(rules, card), CardGrowth.MaxLevel(rules, cardAfter));
        m_labelIconNum.Text = FormatChange(card.bloom, cardAfter.bloom);
        int price = nextForm == null ? 0 : CardGrowth.BloomPrice(rules, card, nextForm.bloom);
        int coinsLeft = MemberManager.Instance!.PossessionCoin - price;
        m_labelCoinNum.Text = $"{price:N0}";
        m_labelRestCoin.Text = $"{MemberColour.ForAmount(isTooSmall: coinsLeft < 0)}{coinsLeft:N0}";
        return nextForm != null && coinsLeft >= 0;

        static string FormatChange(int from, int to) =>
            from == to ? from.ToString() : $"{from} → {MemberColour.Changed}{to}";
    }
}
