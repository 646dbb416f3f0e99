using Tab = Quorel.Features.Exchange.AppSceneExchange.TabType_Ex;

namespace Quorel.Features.Exchange;

/// <summary>
/// The page of the exchange: a list for each kind of thing, and above it what the player can pay with.
/// </summary>
public sealed class ExchangeMain : GuidedPage
{
    public const string Path = "Prefab/UI/Menu/Menu_Exchange";

    [Authored] CommonTab m_tab = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] ExchangeList m_list = null!;
    [Authored] Label m_blank = null!;
    [Authored] ExchangeHeader m_header = null!, m_headerVoices = null!;

    public static ExchangeMain Instance => GetOpenPage<ExchangeMain>();

    public void Init(Tab tab)
    {
        StaticMenu.Instance?.SetTitleBarText(Ec_Title01.Text(), Ec_Title01_FlowText01.Text(),
            Ec_Title01_FlowText02.Text(), Ec_Title01_FlowText03.Text());
        Show(Ec_Navi001.Text());
        foreach (var tabType in Enum.GetValues<Tab>())
            if (Offer.All(tabType).Count == 0) m_tab.SetGreyedOut((int)tabType - 1, isGreyedOut: true);
        SelectTab(tab);
    }

    public void Start()
    {
        foreach (var tab in Enum.GetValues<Tab>())
        {
            m_tab.SetDelegate((int)tab - 1, state =>
            {
                bool hasNoOffers = state == CommonTabButton.State.GreyedOut;
                if (hasNoOffers) ExchangeDialogManager.InCloseLimited(onClosed: null);
                else if (tab != m_list.CurrentTabType) ShowTab(tab);
            });
        }
        m_sort.SetDelegateMain(() => ExchangeDialogManager.InFilterDialog(m_list.VoiceFilter, filters =>
        {
            m_list.OnFilter(filters);
            UpdateLabels();
        }));
        m_sort.SetDelegateSub(arrow => m_list.Reverse(arrow == CommonSortButtonSet.ArrowType.Down));
        In(() =>
        {
            // A player who was sent to a tab without offers is led to the cards.
            if (m_tab.Button[(int)m_list.CurrentTabType - 1].CurrentState == CommonTabButton.State.GreyedOut
                && m_list.CurrentTabType != Tab.Card) ExchangeDialogManager.InCloseLimited(() => SelectTab(Tab.Card));
        });
    }

    void SelectTab(Tab tab)
    {
        m_tab.SelectOneButton((int)tab - 1);
        ShowTab(tab);
    }

    /// <summary>Updates the page after an exchange, or when an offer has ended.</summary>
    public void RefreshList()
    {
        m_list.RefreshScrollView(returnsToTop: false);
        UpdateLabels();
    }

    void ShowTab(Tab tab)
    {
        m_list.SetActive(tab);
        // A filter that leaves no voices is lifted when the player comes back to their tab.
        if (m_list is { CurrentTabType: Tab.Voice, IsBlank: true, IsFiltered: true }) m_list.ResetFilter();
        m_sort.Object.Active = tab == Tab.Voice;
        m_header.Object.Active = tab != Tab.Voice;
        m_headerVoices.Object.Active = tab == Tab.Voice;
        m_sort.SetArrow(m_list.IsOrderReversed ? CommonSortButtonSet.ArrowType.Down : CommonSortButtonSet.ArrowType.Up);
        UpdateLabels();
    }

    void UpdateLabels()
    {
        var blankText = m_list is { CurrentTabType: Tab.Voice, IsFiltered: true } ? Ec_BlankText02 : Ec_BlankText01;
        m_blank.Text = m_list.IsBlank ? blankText.Text() : "";
        m_sort.SetLabel((m_list.IsFiltered ? SysString.Mix : SysString.All) ?? "");
        m_header.Refresh();
        m_headerVoices.Refresh();
    }
}

/// <summary>
/// Shows the letters and coins that the player can pay with. The header over the voices has no label for sealed
/// letters, because no voice costs them.
/// </summary>
public sealed class ExchangeHeader : Component
{
    [Authored] Label m_letter = null!, m_coin = null!;
    [Authored] Label? m_letterS;
    Label? SealedLetters => m_letterS;

    public void Refresh()
    {
        RollNumber(m_letter, SysUser.ScoutLetterCount);
        if (SealedLetters != null) RollNumber(SealedLetters, SysUser.ScoutLetterS_Count);
        RollNumber(m_coin, SysUser.CoinCount);
    }

    /// <summary>Rolls the label to a new number, in letters small enough for the number to fit.</summary>
    static void RollNumber(Label label, long count)
    {
        label.Text = SysString.CreateSeparatedString(count);
        label.ShrinkToFit();
        var rolling = Rolling.Of(label);
        rolling.Set(rolling.Value); // shows the old number again
        rolling.RunTo(count);
    }
}
