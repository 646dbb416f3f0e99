using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Cards;
using Quorel.Features.Mission;
using Quorel.Features.Shop;
using Quorel.Ui.List;
using System.Collections;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using FilterRow = Quorel.Ui.Dialog.UIDialogFilterScroll.State.Item;
using Tab = Quorel.Features.Exchange.AppSceneExchange.TabType_Ex;
using Words = Quorel.Text.FixedStringAppStringExchange.ID;

namespace Quorel.Features.Exchange;

/// <summary>The page of the exchange: a list for each kind of thing, and above it what the player can pay with.</summary>
public sealed class ExchangeMain : SingletonComponent<ExchangeMain>
{
    public const string Path = "Prefab/UI/Menu/Menu_Exchange";
    const int Letter = 41, SealedLetter = 42;

    static readonly Enum[] s_all = [Sys.Filter.Year.All, Sys.Filter.Class.All, Sys.Filter.ObtainState.All];

    [Authored] GuidedPage m_page = null!;
    [Authored] CommonTab m_tab = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_letter = null!, m_sealed = null!, m_coin = null!, m_blank = null!;

    Tab m_current;
    List<Offer> m_offers = [];
    List<Enum> m_filter = [.. s_all];
    bool m_reversed;

    public Offer At(int place) => m_offers[place];

    public void Init(Tab tab)
    {
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Ec_Title01), Text(Words.Ec_Title01_FlowText01), Text(Words.Ec_Title01_FlowText02), Text(Words.Ec_Title01_FlowText03));
        m_page.Show(Text(Words.Ec_Navi001));
        m_tab.SelectOneButton((int)tab - 1);
        Show(tab);
    }

    public void Start()
    {
        foreach (var tab in Enum.GetValues<Tab>()) m_tab.Button[(int)tab - 1].SetDelegate(_ => Show(tab));
        m_sort.SetDelegateMain(Filter);
        m_sort.SetDelegateSub(arrow =>
        {
            m_reversed = arrow == CommonSortButtonSet.ArrowType.Down;
            Fill(fromTop: true);
        });
        m_page.In();
    }

    /// <summary>Offers that have ended go, and counts are those of now.</summary>
    public void Refresh() => Fill(fromTop: false);

    void Show(Tab tab)
    {
        if (tab == m_current) return;
        m_current = tab;
        m_sort.Object.Active = tab == Tab.Voice;
        m_sort.SetArrow(m_reversed ? CommonSortButtonSet.ArrowType.Down : CommonSortButtonSet.ArrowType.Up);
        Fill(fromTop: true);
    }

    void Fill(bool fromTop)
    {
        int before = m_offers.Count;
        m_offers = Offer.All(m_current);
        if (m_current == Tab.Voice) m_offers.RemoveAll(offer => !Passes(offer));
        if (m_current == Tab.Voice && m_reversed) m_offers.Reverse();
        if (fromTop || m_offers.Count != before) m_list.OnStart(ExchangeScrollViewItem.Path, [.. Enumerable.Range(0, m_offers.Count)], AppSceneExchange.TagName);
        else m_list.OnRefresh();
        m_blank.Text = m_offers.Count == 0 ? Text(Words.Ec_Dialog_Text04) : "";
        m_sort.SetLabel((s_all.All(m_filter.Contains) ? SysString.All : SysString.Mix) ?? "");
        Rolling.Of(m_letter).To(SysUser.ScoutLetterCount);
        Rolling.Of(m_sealed).To(SysUser.ScoutLetterS_Count);
        Rolling.Of(m_coin).To(SysUser.CoinCount);
    }

    /// <summary>Several years or troupes widen the choice; the kinds of choices narrow each other.</summary>
    bool Passes(Offer offer)
    {
        if (offer.Reward is not { type: (int)Sys.ItemType.VoiceSet, option_id: { } set }) return true;
        int year = SysMaster.GetVoiceObjectList(set) is [{ op_date: { } date }, ..] ? SysRequest.StringToDate(date).Year : 0;
        var troupe = (Sys.Filter.Class)((SysMaster.GetVoicePackageObject(set)?.team_type ?? 0) % (int)Sys.TeamType.Others);
        bool isNew = SysUser.GetExchangeObject(offer.Row.exchange_id) is not { get_count: > 0 };
        return Has(Sys.Filter.Year.All, (Sys.Filter.Year)year) && Has(Sys.Filter.Class.All, troupe) && (m_filter.Contains(Sys.Filter.ObtainState.All) || isNew);

        bool Has(Enum all, Enum one) => m_filter.Contains(all) || m_filter.Contains(one);
    }

    void Filter()
    {
        FilterRow.Button All(Enum value) => new(value, SysString.All ?? "", true);
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Wide, Text(Words.Ec_Dialog_Title08), new(
            new FilterRow(SysString.ReleaseYear ?? "", 1, true, true, All(s_all[0]), new(Sys.Filter.Year.y2018, SysString.Year2018 ?? ""), new(Sys.Filter.Year.y2019, SysString.Year2019 ?? "")),
            new FilterRow(SysString.ClassType ?? "", 1, true, true, All(s_all[1]), new(Sys.Filter.Class.Spring, SysString.ClassSpring ?? ""), new(Sys.Filter.Class.Summer, SysString.ClassSummer ?? ""),
                new(Sys.Filter.Class.Autumn, SysString.ClassAutumn ?? ""), new(Sys.Filter.Class.Winter, SysString.ClassWinter ?? "")),
            new FilterRow(SysString.GetSituation ?? "", 1, false, true, All(s_all[2]), new(Sys.Filter.ObtainState.Yet, SysString.NotGet ?? ""))), chosen =>
        {
            m_filter = chosen;
            Fill(fromTop: true);
        }, App.UI.Front, AppSceneExchange.TagName);
        dialog.SetEnumList(m_filter);
        dialog.InOnce();
    }

    /// <summary>All about what is on offer.</summary>
    public void Explain(ItemEventInfoObject thing)
    {
        AppBasicCueSheet.ClickPlay();
        switch ((Sys.ItemType)thing.type)
        {
            case Sys.ItemType.Card:
                StaticDialog.CardDetail_InScoutCard(thing.option_id ?? 0, seasonBadges: SysMaster.GetSeasonBadgeList([.. SysMaster.Instance.m_event_boost_card ?? []], thing.option_id ?? 0));
                break;
            case Sys.ItemType.VoiceSet: Voices(thing.option_id ?? 0); break;
            default: UIDialogManager.CreateDialogContM_ItemInfo(null, App.UI.Front, AppSceneExchange.TagName).In(thing); break;
        }
    }

    void Voices(int set)
    {
        var voices = SysMaster.GetVoiceObjectList(set) ?? [];
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Info, Text(Words.Ec_Dialog_Title06), UIDialogManagerBase.UI_DIALOG_PREFAB_PATH + "DialogContL_Scroll_V", UIDialog.Button.S_Mi,
            SysString.Close, _ => dialog.Out(), App.UI.Front, AppSceneExchange.TagName);
        var list = dialog.ui!.First<UIDialogScrollView>()!;
        list.EnableBlankText(false);
        list.scrollViewCamera!.OnStart(ExchangeVoices.Path, voices.Count, AppSceneExchange.TagName, (index, row) => row.Get<ExchangeVoices>()!.Show(voices[index].chara_id, voices[index].serif), null);
        dialog.InOnce();
    }

    /// <summary>Asks how many, and shows what all of them cost, before anything is given away.</summary>
    public void Choose(Offer offer)
    {
        if (offer.LacksPearls)
        {
            ShopDialogs.LackPearls(AppSceneExchange.TagName);
            return;
        }
        UIDialog dialog = null!;
        Menu_DialogContM_CountExchange count = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Edit, Text(Words.Ec_Dialog_Title07), Menu_DialogContM_CountExchange.Path, UIDialog.Button.L_Ne_Po,
            SysString.Cancel, _ => dialog.Out(), Text(Words.Ec_Btn01), _ => SysRequestExchange.Exchange(offer.Row.exchange_id, count.Count, status =>
            {
                if (status == enStatusCode.Closed) dialog.Out(_ => Ended());
                else SysRequest.Then(() => dialog.Out(_ => Run(Done(offer.Reward, count.Count))))(status);
            }), App.UI.Front, AppSceneExchange.TagName);
        count = dialog.ui!.First<Menu_DialogContM_CountExchange>()!;
        count.Init(offer);
        dialog.InOnce();
    }

    IEnumerator Done(ItemEventInfoObject reward, int count)
    {
        var thing = new ItemEventInfoObject { type = reward.type, option_id = reward.option_id, num = reward.num * count };
        yield return SysDownload.Gained([thing], AppSceneExchange.TagName);
        Refresh();
        bool inPresents = ApiCommManager.Instance!.DataStoreReader.ExchangeChange?.body?.exchange_reward?.over_flag == 1;
        var text = inPresents ? Words.Ec_Dialog_Text03 : (Sys.ItemType)reward.type switch
        {
            Sys.ItemType.VotePoint => Words.Ec_Dialog_Text06,
            Sys.ItemType.VoiceSet => Words.Ec_Dialog_Text07,
            _ => Words.Ec_Dialog_Text02,
        };
        string body = string.Format(Text(text), SysString.GetReward(thing.type, thing.num, thing.option_id));
        UIDialogSimple dialog = null!;
        // New voices want to be heard, and what found no room wants to be found.
        ScreenType? way = inPresents ? ScreenType.Mypage_Pressent_List : (Sys.ItemType)reward.type == Sys.ItemType.VoiceSet ? ScreenType.Menu_Voice_Chara : null;
        dialog = way is not { } place ? UIDialogManager.CreateSimple_Close(UIDialog.Icon.Reward, Text(Words.Ec_Dialog_Title03), body, _ => dialog.Out(), App.UI.Front, AppSceneExchange.TagName)
            : UIDialogManager.CreateSimple_Mi_Po(UIDialog.Icon.Reward, Text(Words.Ec_Dialog_Title03), body, SysString.Close, _ => dialog.Out(),
                inPresents ? SysString.GetCommon(Common.ToPresent) : Text(Words.Ec_ToVoice), _ => dialog.Out(_ => m_page.Leave(place, inPresents ? [] : [("chara_id", -1)])), App.UI.Front, AppSceneExchange.TagName);
        dialog.InOnce();
    }

    void Ended()
    {
        Refresh();
        UIDialogSimple dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Caution, Text(Words.Ec_Dialog_Title05), Text(Words.Ec_Dialog_Text05), _ => dialog.Out(), App.UI.Front, AppSceneExchange.TagName);
        dialog.InOnce();
    }

    static string Text(Words id) => SysString.GetExchange(id) ?? "";
}
