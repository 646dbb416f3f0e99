using Quorel.Ui.List;
using Tab = Quorel.Features.Exchange.AppSceneExchange.TabType_Ex;
using Words = Quorel.Text.FixedStringAppStringExchange.ID;

namespace Quorel.Features.Exchange;

/// <summary>The page of the exchange: a list for each kind of thing, and above it what the player can pay with.</summary>
public sealed class ExchangeMain : SingletonComponent<ExchangeMain>
{
    public const string Path = "Prefab/UI/Menu/Menu_Exchange";

    static readonly Enum[] s_all = [Sys.Filter.Year.All, Sys.Filter.Class.All, Sys.Filter.ObtainState.All];

    [Authored] GuidedPage m_page = null!;
    [Authored] CommonTab m_tab = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_blank = null!;
    [Authored] ExchangeHeader m_header = null!;

    Tab m_current;
    List<Offer> m_offers = [];
    List<Enum> m_filter = [.. s_all];
    bool m_reversed;

    public Offer At(int place) => m_offers[place];

    public void Init(Tab tab)
    {
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Ec_Title01), Text(Words.Ec_Title01_FlowText01), Text(Words.Ec_Title01_FlowText02),
            Text(Words.Ec_Title01_FlowText03));
        m_page.Show(Text(Words.Ec_Navi001));
        foreach (var one in Enum.GetValues<Tab>()) if (Offer.All(one).Count == 0) m_tab.SetGreyedOut((int)one - 1, true);
        SelectTab(tab);
    }

    public void Start()
    {
        foreach (var tab in Enum.GetValues<Tab>())
        {
            m_tab.SetDelegate((int)tab - 1, state =>
            {
                if (state == CommonTabButton.State.GreyedOut) ExchangeDialogManager.InCloseLimited(null);
                else Show(tab);
            });
        }
        m_sort.SetDelegateMain(() => ExchangeDialogManager.InFilterDialog(m_filter, chosen =>
        {
            m_filter = chosen;
            Fill(fromTop: true);
        }));
        m_sort.SetDelegateSub(arrow =>
        {
            m_reversed = arrow == CommonSortButtonSet.ArrowType.Down;
            Fill(fromTop: true);
        });
        m_page.In(() =>
        {
            // Whoever was sent to an empty shelf is led to the cards.
            if (m_tab.Button[(int)m_current - 1].CurrentState == CommonTabButton.State.GreyedOut
                && m_current != Tab.Card) ExchangeDialogManager.InCloseLimited(() => SelectTab(Tab.Card));
        });
    }

    public void Leave(ScreenType screen, params (string Key, object? Value)[] args) => m_page.Leave(screen, args);

    void SelectTab(Tab tab)
    {
        m_tab.SelectOneButton((int)tab - 1);
        Show(tab);
    }

    /// <summary>Offers that have ended go, and counts are those of now.</summary>
    public void Refresh() => Fill(fromTop: false);

    void Show(Tab tab)
    {
        if (tab == m_current) return;
        m_current = tab;
        m_sort.Object.Active = tab == Tab.Voice;
        m_header.ShowCoins(tab != Tab.Voice);
        m_sort.SetArrow(m_reversed ? CommonSortButtonSet.ArrowType.Down : CommonSortButtonSet.ArrowType.Up);
        Fill(fromTop: true);
    }

    void Fill(bool fromTop)
    {
        int before = m_offers.Count;
        m_offers = Offer.All(m_current);
        if (m_current == Tab.Voice) m_offers.RemoveAll(offer => !Passes(offer));
        if (m_current == Tab.Voice && m_reversed) m_offers.Reverse();
        // What the player has had as often as he may stands last.
        m_offers = [.. m_offers.OrderBy(static offer => offer.Left == 0)];
        if (fromTop || m_offers.Count != before) m_list.OnStart(ExchangeScrollViewItem.Path, [.. Enumerable.Range(0, m_offers.Count)],
            AppSceneExchange.TagName);
        else m_list.OnRefresh();
        m_blank.Text = m_offers.Count == 0 ? Text(Words.Ec_BlankText01) : "";
        m_sort.SetLabel((s_all.All(m_filter.Contains) ? SysString.All : SysString.Mix) ?? "");
        m_header.Refresh();
    }

    /// <summary>Several years or troupes widen the choice; the kinds of choices narrow each other.</summary>
    bool Passes(Offer offer)
    {
        if (offer.Reward is not { type: (int)Sys.ItemType.VoiceSet, option_id: { } set }) return true;
        int year = SysMaster.GetVoiceObjectList(set) is [{ op_date: { } date }, ..] ? SysRequest.StringToDate(date).Year : 0;
        var troupe = (Sys.Filter.Class)((SysMaster.GetVoicePackageObject(set)?.team_type ?? 0) % (int)Sys.TeamType.Others);
        bool isNew = SysUser.GetExchangeObject(offer.Row.exchange_id) is not { get_count: > 0 };
        return Has(Sys.Filter.Year.All, (Sys.Filter.Year)year) && Has(Sys.Filter.Class.All, troupe)
            && (m_filter.Contains(Sys.Filter.ObtainState.All) || isNew);

        bool Has(Enum all, Enum one) => m_filter.Contains(all) || m_filter.Contains(one);
    }

    static string Text(Words id) => SysString.GetExchange(id) ?? "";
}

/// <summary>What the player can pay with.</summary>
public sealed class ExchangeHeader : Component
{
    [Authored] Label m_letter = null!, m_letterS = null!, m_coin = null!;
    [Authored] SceneObject m_coinPlate = null!;

    public void Refresh()
    {
        Rolling.Of(m_letter).To(SysUser.ScoutLetterCount);
        Rolling.Of(m_letterS).To(SysUser.ScoutLetterS_Count);
        Rolling.Of(m_coin).To(SysUser.CoinCount);
    }

    public void ShowCoins(bool shown) => m_coinPlate.Active = shown;
}
