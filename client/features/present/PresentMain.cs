using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Mission;
using Quorel.Ui.List;
using System.Collections;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Kind = Quorel.Features.Present.PresentData.Kind;
using Term = Quorel.Features.Present.PresentData.Term;
using Words = Quorel.Text.FixedStringAppStringPresent.ID;

namespace Quorel.Features.Present;

/// <summary>The page of the presents. The box and the history each keep their own filter and order while the page stands.</summary>
public sealed class PresentMain : SingletonComponent<PresentMain>
{
    public const string Path = "Prefab/UI/Present/Present";

    /// <summary>What Hester says on this page.</summary>
    const int Cue = 2;

    /// <summary>Presents that are received at once, and those that there is room for.</summary>
    const int AtOnce = 100, Room = 500;

    sealed class Choice
    {
        public Term Term;
        public Kind Kind;
        public bool OldestFirst;
    }

    static readonly Common[] s_kinds = [Common.All, Common.Diamond, Common.Card, Common.FriendPt, Common.Coin, Common.Item, Common.Other];

    [Authored] GuidedPage m_page = null!;
    [Authored] CommonTab m_tab = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_count = null!, m_text = null!, m_blank = null!;
    [Authored] CommonButton m_btnAll = null!;

    readonly Choice[] m_choices = [new(), new()];
    List<PresentData> m_box = [], m_shown = [];
    List<PresentData>? m_history;
    bool m_isHistory;

    Choice Current => m_choices[m_isHistory ? 1 : 0];
    public PresentData At(int place) => m_shown[place];

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Pr_Title01), Text(Words.Pr_Title01_FlowText01), Text(Words.Pr_Title01_FlowText02), Text(Words.Pr_Title01_FlowText03));
        m_page.Show(Text(Words.Pr_ManagerText));
        m_box = PresentData.Box();
        m_tab.SelectOneButton(0);
        Refresh(fromTop: true);
    }

    public void Start()
    {
        m_tab.Button[0].SetDelegate(_ => Open(history: false));
        m_tab.Button[1].SetDelegate(_ => Open(history: true));
        m_sort.SetDelegateMain(Filter);
        m_sort.SetDelegateSub(arrow =>
        {
            Current.OldestFirst = arrow == CommonSortButtonSet.ArrowType.Up;
            Refresh(fromTop: true);
        });
        m_btnAll.SetDelegate(_ => Receive([.. m_shown.Take(AtOnce)]));
        m_page.In(() =>
        {
            m_page.Say(Cue);
            if (ApiCommManager.Instance!.DataStoreReader.BoxList?.body?.expired_list is { Length: > 0 } gone) Expired(gone).InOnce();
        });
    }

    /// <summary>The history is asked for anew only after something was received.</summary>
    void Open(bool history)
    {
        if (history == m_isHistory) return;
        if (history && m_history == null)
            SysRequestBox.History(SysRequest.Then(() =>
            {
                m_history = PresentData.History();
                SysDownload.Then(this, AppScenePresent.TagName, m_history.Select(static one => SysPath.GetIcon(one.Type, one.Id)).Where(static path => path != "").Distinct(), Show, Show);
            }));
        else Show();

        void Show()
        {
            m_isHistory = history;
            Refresh(fromTop: true);
        }
    }

    void Refresh(bool fromTop = false)
    {
        m_shown = (m_isHistory ? m_history! : m_box).FindAll(one => one.Passes(Current.Term, Current.Kind));
        if (Current.OldestFirst) m_shown.Reverse();
        if (fromTop) m_list.OnStart(PresentItemMain.Path, [.. Enumerable.Range(0, m_shown.Count)], AppScenePresent.TagName);
        else m_list.OnFilter(m_shown.Count, false);
        bool narrowed = Current is not { Term: Term.All, Kind: Kind.All };
        m_blank.Text = m_shown.Count > 0 ? "" : Text((m_isHistory, narrowed) switch
        {
            (false, false) => Words.Pr_BlankText01,
            (true, false) => Words.Pr_BlankText02,
            (false, true) => Words.Pr_BlankText03,
            _ => Words.Pr_BlankText04,
        });
        m_count.Text = m_isHistory ? $"{m_shown.Count}" : $"{m_shown.Count} / {Room}";
        m_text.Text = Text(m_isHistory ? Words.Pr_Text02 : Words.Pr_Text01);
        m_sort.SetLabel((narrowed ? SysString.Mix : SysString.All) ?? "");
        m_sort.SetArrow(Current.OldestFirst ? CommonSortButtonSet.ArrowType.Up : CommonSortButtonSet.ArrowType.Down);
        m_tab.PopSetActive(0, m_box.Count > 0);
        m_tab.PopSetNum(0, Math.Min(m_box.Count, 99));
        m_btnAll.Object.Active = !m_isHistory;
        if (m_shown.Count > 0) m_btnAll.Enable();
        else m_btnAll.Disable();
    }

    void Filter()
    {
        var terms = new UIDialogFilterScroll.State.Item(Text(Words.ItemDeadline), 1, false, true, [.. Enum.GetValues<Term>()
            .Select(term => new UIDialogFilterScroll.State.Item.Button(term, term == Term.All ? SysString.All ?? "" : Text(term == Term.Limit ? Words.Limit_On : Words.Limit_Off), term == Term.All))]);
        var kinds = new UIDialogFilterScroll.State.Item(Text(Words.Pr_Filter_Type), 2, false, true, [.. Enum.GetValues<Kind>()
            .Select(static kind => new UIDialogFilterScroll.State.Item.Button(kind, SysString.GetCommon(s_kinds[(int)kind]) ?? "", kind == Kind.All))]);
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, Text(Words.Pr_Dialog_Title07), m_isHistory ? new(kinds) : new(terms, kinds), chosen =>
        {
            (Current.Term, Current.Kind) = (chosen.OfType<Term>().FirstOrDefault(), chosen.OfType<Kind>().FirstOrDefault());
            Refresh(fromTop: true);
        }, App.UI.Front, AppScenePresent.TagName);
        dialog.SetEnumList(m_isHistory ? [Current.Kind] : [Current.Term, Current.Kind]);
        dialog.InOnce();
    }

    public void Receive(IReadOnlyList<PresentData> presents)
    {
        if (presents.Count > 0) SysRequestBox.Get([.. presents.Select(static one => one.No)], SysRequest.Then(() => Run(Received(presents.Count == 1))));
    }

    /// <summary>What came, what found no room, and what had expired, one after another. What was refused stays.</summary>
    IEnumerator Received(bool single)
    {
        var answer = ApiCommManager.Instance!.DataStoreReader.BoxGet?.body;
        BoxItemListObject[] got = answer?.get_list ?? [], refused = answer?.failure_list ?? [], gone = answer?.expired_list ?? [];
        var leaving = got.Concat(gone).Select(static one => one.box_no).ToHashSet();
        m_box.RemoveAll(one => leaving.Contains(one.No));
        if (got.Length > 0) m_history = null;
        Refresh();
        if (got.Length > 0)
        {
            var rewards = Rewards(got);
            yield return SysDownload.Gained(rewards, AppScenePresent.TagName);
            yield return Listed(UIDialog.Icon.Reward, Words.Pr_Dialog_Title01, Words.Pr_Dialog_Text02, rewards).InOnce();
        }
        if (refused.Length > 0) yield return NoRoom(single ? refused[0] : null).InOnce();
        if (gone.Length > 0) yield return Expired(gone).InOnce();
    }

    static ItemEventInfoObject[] Rewards(BoxItemListObject[] list) => [.. list.Select(static one => new ItemEventInfoObject { type = one.type, num = one.num, option_id = one.option_id })];

    static UIDialog Expired(BoxItemListObject[] list) => Listed(UIDialog.Icon.Caution, Words.Pr_Dialog_Title06, Words.Pr_Dialog_Text8, Rewards(list));

    static UIDialog Listed(UIDialog.Icon icon, Words title, Words text, ItemEventInfoObject[] things)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, icon, Text(title), UIDialogReceiveMany.Path, UIDialog.Button.S_Mi, SysString.Close, _ => dialog.Out(), App.UI.Front, AppScenePresent.TagName);
        dialog.ui!.First<UIDialogReceiveMany>()!.Setup(things, Text(text), AppScenePresent.TagName);
        return dialog;
    }

    /// <summary>Says why something stayed, and leads to where room can be made.</summary>
    /// <param name="one">Null for several at once.</param>
    UIDialog NoRoom(BoxItemListObject? one)
    {
        var kind = one == null ? default : SysMaster.GetCharaObjectFromCardID(one.option_id ?? 0)?.chara_type is { } chara ? (Sys.CharaType)chara : default;
        var (title, text, way, caption) = (Sys.ItemType?)one?.type switch
        {
            Sys.ItemType.FreeDiamond => (Words.Pr_Dialog_Title04, Words.Pr_Dialog_Text6, ScreenType.Scout_Top, Text(Words.Pr_Scout)),
            Sys.ItemType.FriendPoint => (Words.Pr_Dialog_Title03, Words.Pr_Dialog_Text5, ScreenType.Scout_Friend, Text(Words.Pr_Scout)),
            Sys.ItemType.Card or Sys.ItemType.TrainingCard => (Words.Pr_Dialog_Title02, kind is Sys.CharaType.ExpOthers or Sys.CharaType.SkillOthers ? Words.Pr_Dialog_Text10 : Words.Pr_Dialog_Text4,
                ScreenType.Member_Top, SysString.GetCommon(Common.ToMember)),
            _ => (Words.Pr_Dialog_Title05, Words.Pr_Dialog_Text7, default(ScreenType?), (string?)null),
        };
        bool chairs = text == Words.Pr_Dialog_Text4 && SysUser.CardCountMax < Sys.CardListCountMax;
        UIDialogSimple dialog = null!;
        ObjectDelegate close = _ => dialog.Out();
        ObjectDelegate To(ScreenType screen) => _ => dialog.Out(_ => m_page.Leave(screen));
        if (way is not { } place) return dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Caution, Text(title), Text(text), close, App.UI.Front, AppScenePresent.TagName);
        if (!chairs) return dialog = UIDialogManager.CreateSimple_Mi_Po(UIDialog.Icon.Caution, Text(title), Text(text), SysString.Close, close, caption, To(place), App.UI.Front, AppScenePresent.TagName);
        return dialog = UIDialogManager.CreateSimple_Mi_Po_Po(UIDialog.Icon.Caution, Text(title), Text(text), SysString.Close, close, caption, To(place),
            SysString.GetCommon(Common.ToExtend), To(ScreenType.Menu_Shop_Top), App.UI.Front, AppScenePresent.TagName);
    }

    static string Text(Words id) => SysString.GetPresent(id) ?? "";
}
