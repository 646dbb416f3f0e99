namespace Quorel.Features.Scout;

/// <summary>Cards to choose from, the rarest first. Tabs part them, if there is more than one rarity.</summary>
public sealed class DialogContWScoutScroll : Component
{
    /// <summary>The height of the tabs, by which the list grows when there are none.</summary>
    const int TabHeight = 46;

    static readonly Sys.Rarity[] s_rarities = [Sys.Rarity.SSR, Sys.Rarity.SR, Sys.Rarity.R];

    [Authored] CommonDialogTabButton[] m_tab = [];
    [Authored] UIScrollViewCamera m_view = null!;
    [Authored] Widget m_window = null!;

    MScoutObject m_scout = null!;
    int[] m_allCards = [], m_shownCards = [];

    /// <summary>The rarity on each tab, from the left.</summary>
    Sys.Rarity[] m_tabRarities = [];

    public void Show(MScoutObject scout, int[] cards)
    {
        // In revival draws a card can be chosen once; cards that were chosen already stand at the end.
        bool allowsEachCardOnce = scout.scout_type == (int)Sys.ScoutType.Revival;
        m_scout = scout;
        m_allCards = [.. cards.OrderBy(card => allowsEachCardOnce && DialogContWScoutItem.IsTaken(card))
            .ThenBy(static card => SysMaster.GetCardObject(card)!.chara_id)];
        m_tabRarities = Array.FindAll(s_rarities, rarity => FindCards(rarity).Length > 0);
        for (int i = 0; i < m_tab.Length; i++)
        {
            m_tab[i].SetActive(m_tabRarities.Length > 1 && i < m_tabRarities.Length);
            if (i >= m_tabRarities.Length) continue;
            var rarity = m_tabRarities[i];
            m_tab[i].SetTabLabel(
                rarity == Sys.Rarity.R ? Common.Rarity_UnderR.Text() : SysString.GetRarityName((int)rarity));
            m_tab[i].SetDelegate(_ => ShowRarity(rarity));
        }
        if (m_tabRarities.Length < 2)
        {
            m_window.Height += TabHeight;
            m_window.Object.Position += new Vector3(0, TabHeight / 2f, 0);
        }
        m_shownCards = m_tabRarities.Length > 0 ? FindCards(m_tabRarities[0]) : [];
        m_view.OnStart(ScoutChoice.RowPath, m_shownCards.Length, AppSceneScout.TagName, (cardIndex, row) =>
        {
            var cardItem = row.Get<DialogContWScoutItem>()!;
            if (allowsEachCardOnce) cardItem.CardSettingRivaival(m_scout, m_shownCards[cardIndex]);
            else cardItem.CardSettingChoice(m_scout, m_shownCards[cardIndex]);
        }, outsideCallBack: null);
        HighlightTab(m_tabRarities.FirstOrDefault());
    }

    int[] FindCards(Sys.Rarity rarity) => Array.FindAll(m_allCards, card => TabRarityOf(card) == rarity);

    /// <summary>
    /// The tab of a card. The last tab has all common cards, and cards that only train others, however rare they are.
    /// </summary>
    static Sys.Rarity TabRarityOf(int id)
    {
        const Sys.Rarity lowestTabRarity = Sys.Rarity.R;
        var card = SysMaster.GetCardObject(id)!;
        bool onlyTrainsOthers = SysMaster.GetCharaObject(card)?.chara_type == (int)Sys.CharaType.SkillOthers;
        return onlyTrainsOthers ? lowestTabRarity : (Sys.Rarity)Math.Max(card.rarity, (int)lowestTabRarity);
    }

    void ShowRarity(Sys.Rarity rarity)
    {
        m_shownCards = FindCards(rarity);
        m_view.OnFilter(m_shownCards.Length, returnsToTop: true);
        HighlightTab(rarity);
    }

    void HighlightTab(Sys.Rarity rarity)
    {
        for (int i = 0; i < m_tabRarities.Length; i++) m_tab[i].EnableTabColor(m_tabRarities[i] == rarity);
    }
}
