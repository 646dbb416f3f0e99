using Comm.Core.Api.GenericObjects.Others;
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
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Pr_Title01), Text(Words.Pr_Title01_FlowText01), Text(Words.Pr_Title01_FlowText02),
            Text(Words.Pr_Title01_FlowText03));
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
            if (ApiCommManager.Instance!.DataStoreReader.BoxList?.body?.expired_list is { Length: > 0 } gone) PresentDialogManager.Expired(gone).InOnce();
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
                SysDownload.Then(this, AppScenePresent.TagName,
                    m_history.Select(static one => SysPath.GetIcon(one.Type, one.Id)).Where(static path => path != "").Distinct(), Show, Show);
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
            .Select(term => new UIDialogFilterScroll.State.Item.Button(term, term == Term.All ? SysString.All ?? ""
                : Text(term == Term.Limit ? Words.Limit_On : Words.Limit_Off), term == Term.All))]);
        var kinds = new UIDialogFilterScroll.State.Item(Text(Words.Pr_Filter_Type), 2, false, true, [.. Enum.GetValues<Kind>()
            .Select(static kind => new UIDialogFilterScroll.State.Item.Button(kind, SysString.GetCommon(s_kinds[(int)kind]) ?? "", kind == Kind.All))]);
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, Text(Words.Pr_Dialog_Title07), m_isHistory ? new(kinds)
            : new(terms, kinds), chosen =>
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
            var rewards = PresentDialogManager.Rewards(got);
            yield return SysDownload.Gained(rewards, AppScenePresent.TagName);
            yield return PresentDialogManager.RewardAll(rewards).InOnce();
        }
        bool leaves = false;
        if (refused.Length > 0) yield return PresentDialogManager.Limit(single ? refused[0] : null, place =>
        {
            leaves = true;
            m_page.Leave(place);
        }).InOnce();
        // Whoever goes to make room reads no more here.
        if (gone.Length > 0 && !leaves) yield return PresentDialogManager.Expired(gone).InOnce();
    }

    static string Text(Words id) => SysString.GetPresent(id) ?? "";
}
