using MaterialCardData = Quorel.Features.Member.MemberCardDataManager.MaterialCardData;

namespace Quorel.Features.Member;

/// <summary>
/// The cards that the player has chosen to use up for a level-up: cards of the company, and coaches, which the code
/// calls material. The page hears of each change at once.
/// </summary>
/// <param name="showGain">Shows what the choice would bring, and returns which limits it reaches.</param>
/// <param name="showCounts">Called with the numbers of cards and coaches that are chosen.</param>
/// <param name="enableButton">Called with whether the level-up can begin.</param>
/// <param name="showUsefulCards">Called with which of the other cards are still of use.</param>
public sealed class LevelUpSelectData(Func<IReadOnlyList<LevelUpSelectData.SelectCardData>,
    LevelUpSelectData.GrayedOutFlagCategory> showGain,
    Action<int, int> showCounts, Action<bool> enableButton, Action<LevelUpSelectData.UsefulCards> showUsefulCards)
{
    public const int MaxSelect = 20;

    /// <param name="uCardObj">The player's card; null for a coach.</param>
    public sealed record SelectCardData(UCardObject? uCardObj, int cardId);

    /// <param name="coin">Whether the player is short of coins.</param>
    public readonly record struct GrayedOutFlagCategory(bool levelMax, bool skillMax, bool coin)
    {
        public bool StatusMax => levelMax && skillMax;
    }

    /// <summary>
    /// Which cards are still of use: all that the page allows, only those that also help the star skill, or none.
    /// </summary>
    public enum UsefulCards { All, ForSkill, Nothing }

    readonly List<SelectCardData> m_selectedCards = [];

    public IReadOnlyList<SelectCardData> selectCardDataList => m_selectedCards;
    public IEnumerable<UCardObject> mamberSelectUCardObjList =>
        m_selectedCards.Select(static selectedCard => selectedCard.uCardObj).OfType<UCardObject>();
    public int memberSelectCount => mamberSelectUCardObjList.Count();
    public int warehouseSelectCount => m_selectedCards.Count - memberSelectCount;

    /// <summary>The card ids of the player's coaches, one for each kind.</summary>
    public List<int> materialCardIdList =>
        MemberCardDataManager.Instance?.materialCardDataList.ConvertAll(static material => material.CardId) ?? [];
    public bool IsMaxSelect => m_selectedCards.Count >= MaxSelect;
    public bool IsLevelMax { get; private set; }
    public bool IsStatusMax { get; private set; }

    static MaterialCardData? FindMaterial(int cardId) =>
        MemberCardDataManager.Instance?.materialCardDataList.Find(material => material.CardId == cardId);

    public void AddSelectCardData(UCardObject card)
    {
        m_selectedCards.Add(new(card, card.card_id));
        ReportChoice();
    }

    public void AddSelectCardData(int cardId)
    {
        if (FindMaterial(cardId) is { } material) material.SelectNum++;
        m_selectedCards.Add(new(uCardObj: null, cardId));
        ReportChoice();
    }

    public void RemoveSelectCardData(UCardObject card)
    {
        m_selectedCards.RemoveAll(selectedCard => selectedCard.uCardObj?.card_no == card.card_no);
        ReportChoice();
    }

    public void RemoveSelectCardData(int cardId)
    {
        int lastIndex = m_selectedCards.FindLastIndex(selectedCard => selectedCard.uCardObj == null
            && selectedCard.cardId == cardId);
        if (lastIndex < 0) return;
        m_selectedCards.RemoveAt(lastIndex);
        if (FindMaterial(cardId) is { } material) material.SelectNum--;
        ReportChoice();
    }

    public void ClearSelectCardData() => SetSelectCardData([]);

    /// <summary>Replaces all that was chosen before.</summary>
    public void SetSelectCardData(IEnumerable<SelectCardData> chosenCards)
    {
        m_selectedCards.Clear();
        MemberCardDataManager.Instance?.ResetSelectNum();
        m_selectedCards.AddRange(chosenCards);
        foreach (var chosenCard in m_selectedCards)
            if (chosenCard.uCardObj == null && FindMaterial(chosenCard.cardId) is { } material) material.SelectNum++;
        ReportChoice();
    }

    /// <summary>Tells the page what the choice would bring now.</summary>
    public void ReportChoice() => ChangeSelectCardCount();

    public void ChangeSelectCardCount()
    {
        var reachedLimits = showGain(m_selectedCards);
        IsLevelMax = reachedLimits.levelMax;
        IsStatusMax = reachedLimits.StatusMax;
        showCounts(memberSelectCount, warehouseSelectCount);
        bool lacksCoins = reachedLimits.coin;
        enableButton(m_selectedCards.Count > 0 && !lacksCoins);
        if (IsMaxSelect || reachedLimits.StatusMax) showUsefulCards(UsefulCards.Nothing);
        else showUsefulCards(reachedLimits.levelMax ? UsefulCards.ForSkill : UsefulCards.All);
    }
}
