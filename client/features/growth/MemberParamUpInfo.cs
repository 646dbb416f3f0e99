/*
 * Draws the panel for a card's next special training and tells the caller whether the player can
 * pay for it. SetInfo looks up the items for the current training count plus one, fills the item
 * slots, then works out the coins and the before-and-after texts. If no items are found, because
 * no card is chosen or there is no further training, the price is 0, no rise is shown and the
 * result is false. The card is kept in a field for the long tap.
 */
using Quorel.Features.Member;

namespace Quorel.Features.Growth;

/// <summary>Shows what the card's next training brings and costs.</summary>
public sealed class MemberParamUpInfo : Component
{
    /// <summary>An item that the training costs: its picture, and how many the player has and needs.</summary>
    [Authored]
    public sealed class Thing
    {
        public Picture m_img = null!;
        public Label m_num = null!;
        public TouchArea m_touch = null!;
    }

    [Authored] UICard m_card = null!;
    [Authored]
    Label m_labelName = null!, m_labelIconNum = null!, m_labelAdlibNum = null!, m_labelParam = null!,
        m_labelCoinNum = null!, m_labelRestCoin = null!;
    [Authored] Thing[] m_thing = [];

    UCardObject? m_ownCard;

    /// <summary>
    /// Registered once; it reads the field when the tap comes, and does nothing while no card is
    /// chosen.
    /// </summary>
    protected override void Made() => LongTapHelper.Get(m_card.Object).OnLongTap = () =>
    {
        if (m_ownCard != null) MemberDialogManager.Instance!.ProfileDialogOpen(m_ownCard);
    };

    /// <returns>Whether the player has all items and coins that the training takes.</returns>
    public bool SetInfo(UCardObject? ownCard)
    {
        m_ownCard = ownCard;
        m_card.Init(ownCard, MemberManager.TagName);
        // Without a chosen card this looks up id 0; the code below handles a null result.
        var card = SysMaster.GetCardObject(ownCard?.card_id ?? 0);
        int trainingCount = ownCard?.specialtraining ?? 0;
        int coins = MemberManager.Instance!.PossessionCoin;
        var neededItems = card == null ? null : CardGrowth.TrainingItems(card, trainingCount + 1)?.item_event_info;
        // Starts as false when there is no training to pay for, and nothing below can turn it true
        // again.
        bool hasItems = neededItems != null;
        for (int i = 0; i < m_thing.Length; i++)
        {
            var itemView = m_thing[i];
            var neededItem = neededItems?.ElementAtOrDefault(i);
            // Slots beyond the needed items are hidden: with 2 items, the third slot and those
            // after it go.
            itemView.m_touch.Object.Active = neededItem != null;
            if (neededItem == null) continue;
            int itemId = neededItem.option_id ?? 0;
            // An item the player has no record of counts as 0.
            int ownedCount = SysUser.GetItemObject(itemId)?.num ?? 0;
            bool lacksItem = ownedCount < neededItem.num;
            // One lacking item, such as 3 owned of 5 needed, keeps this false whatever the later
            // slots hold.
            hasItems &= !lacksItem;
            itemView.m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(itemId), MemberManager.TagName);
            itemView.m_num.Text =
                $"{MemberColour.ForAmount(isTooSmall: lacksItem)}{ownedCount}{MemberColour.Plain}/{neededItem.num}";
            // itemId is declared inside the loop, so each slot's handler keeps its own item.
            TouchEvents.Of(itemView.m_touch).Click = _ =>
            {
                AppBasicCueSheet.ClickPlay();
                MemberDialogManager.Instance!.ParamUpItemDialogOpen(itemId);
            };
        }
        // card can't be null here, since neededItems is only looked up for an existing card.
        int price = neededItems == null ? 0 : CardGrowth.TrainingPrice(SysMaster.CardRules, card!, trainingCount + 1);
        // May fall below zero: 500 coins at a price of 800 show as -300 in the colour for too
        // little, and the result is false.
        int coinsLeft = coins - price;
        m_labelName.Text = ownCard == null ? "" : SysString.GetCardNameFull_oneLine(ownCard.card_id);
        m_labelIconNum.Text = FormatChange(trainingCount, Sys.SpecialtrainingMax);
        // A null card doesn't match this pattern; it goes on to FormatChange, which returns an
        // empty text when no card is chosen.
        m_labelAdlibNum.Text = card is { skill_adlib_id: null } ? "–"
            : FormatChange(SysUser.GetAdlibSkillLevel(trainingCount), Sys.SpecialtrainingMax + 1);
        m_labelParam.Text = card == null
            ? ""
            : $"{MemberColour.Changed}+{SysMaster.CardRules.specialtraining!.add_parameter![card.rarity]}";
        m_labelCoinNum.Text = $"{price:N0}";
        m_labelRestCoin.Text = $"{MemberColour.ForAmount(isTooSmall: coinsLeft < 0)}{coinsLeft:N0}";
        return hasItems && coinsLeft >= 0;

        // For value 2 and max 4 this gives "2 → 3/4", or "2/4" when no further training was found.
        string FormatChange(int value, int max)
        {
            if (ownCard == null) return "";
            return neededItems == null
                ? $"{value}/{max}"
                : $"{value} → {MemberColour.Changed}{value + 1}{MemberColour.Plain}/{max}";
        }
    }
}
