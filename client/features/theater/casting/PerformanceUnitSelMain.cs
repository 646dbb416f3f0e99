using System.Collections;
using Quorel.Features.Cards;
using Quorel.Features.Mission;
using Quorel.Ui.List;
using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater;

/// <summary>Six mirrors, one for each role, and the ticket that starts the play.</summary>
public sealed class PerformanceUnitSelMain : Component
{
    [Authored, Plays("In", "Out")] Animator m_top = null!, m_center = null!, m_bottom = null!;
    [Authored, Plays("On", "Rise")] Animator m_wake = null!;
    [Authored] Label m_title = null!, m_formal = null!, m_ticketNum = null!, m_cost = null!;
    [Authored] Sprite m_classIcon = null!, m_ticket = null!, m_costTicket = null!;
    [Authored] SceneObject m_allFormal = null!;
    [Authored] PerformanceUnitSelMainSelectIcon[] m_mirrors = [];
    [Authored] CommonButton m_btnCast = null!, m_btnSynopsis = null!, m_btnOricast = null!, m_btnStart = null!;

    UIDialogSelectActorPerformance? m_member;
    UIDialog? m_cast, m_synopsis;

    /// <summary>The mirror that was tapped last.</summary>
    int m_selectIdx;

    static AppScenePerformanceUnitSel Page => AppScenePerformanceUnitSel.Instance!;
    static PerformanceUnitSelManager Play => PerformanceUnitSelManager.Instance!;
    static string Tag => AppScenePerformanceUnitSel.TagName;

    public void Create()
    {
        m_title.Text = Play.Title;
        m_classIcon.Name = $"Icon_Class{Math.Clamp(Play.TeamType, 1, 5):00}";
        m_ticket.Name = m_costTicket.Name = $"Sw_Ticket{(int)Play.ticketSpriteType:00}";
        m_cost.Text = $"−{Play.ConsumeTicketNum}";
        createTicket();
        var cards = PerformanceUnitSelManager.UserDeck.CardIds;
        for (int i = 0; i < m_mirrors.Length; i++)
        {
            int idx = i;
            // The notes call the role by its name in their last line.
            m_mirrors[i].Create(Play.castingPlateList[i], Play.Cast.ElementAtOrDefault(i)?.title.Split('\n')[^1] ?? "", () => memberSelect(idx));
            m_mirrors[i].Change(cards[i], Play.IsFormal(i, cards[i]));
        }
        ShowFormal();
        m_btnStart.SetDelegate(_ => AskStart());
        m_btnCast.SetDelegate(_ => Open(ref m_cast, Words.Sh_Dialog_Title02, AppScenePerformanceUnitSel.CastPath, Play.Cast));
        m_btnSynopsis.SetDelegate(_ => Open(ref m_synopsis, Words.Sh_Dialog_Title03, AppScenePerformanceUnitSel.SynopsisPath, [Play.Synopsis]));
        m_btnOricast.SetDelegate(_ => TakeFormal());
    }

    /// <param name="guide">Shows the help of the first visit, and goes on after it.</param>
    public void OnStart(Action<Action> guide)
    {
        checkBtnStart();
        m_top.Play("In");
        m_bottom.Play("In");
        foreach (var mirror in m_mirrors) mirror.Move("Sway");
        m_center.Restart("In", () =>
        {
            AppUICollider.Off();
            guide(ShowFirstReward);
        });
    }

    public void UIOut(Action finish)
    {
        m_top.Play("Out");
        m_bottom.Play("Out");
        m_center.Restart("Out", finish);
    }

    /// <summary>The first evening of a play has brought something.</summary>
    void ShowFirstReward()
    {
        if (Page.SceneData.response?.theater_first_clear?.item_event_info is { Length: > 0 } rewards) Run(Knock());

        IEnumerator Knock()
        {
            var sounds = SysSound.GetPeformanceSe(1);
            AppCueSheetManager.Instance?.getCueSheet(sounds.cueSheetName)?.playSe("knock");
            yield return Wait.Seconds(0.7f);
            yield return UIDialogManager.ShowRewards(PerformanceUnitSelManager.Text(Words.Sh_Dialog_Title04), rewards.Take(1), App.UI.Front, Tag);
        }
    }

    void createTicket() => m_ticketNum.Text = $"{Play.TicketNum}";

    void ShowFormal()
    {
        int count = Play.GetOriCastCnt(), there = m_mirrors.Where((mirror, i) => Play.IsFormal(i, mirror.CardId)).Count();
        m_formal.Object.Active = count > 0;
        m_formal.Text = string.Format(PerformanceUnitSelManager.Text(Words.Sh_FormalCount), there, count);
        bool all = Play.IsAllFormal([.. m_mirrors.Select(static mirror => mirror.CardId)]);
        if (all == m_allFormal.Active) return;
        m_allFormal.Active = all;
        foreach (var mirror in m_mirrors) mirror.Move(all ? "Breathe" : "On");
    }

    void checkBtnStart()
    {
        if (Play.TicketNum >= Math.Max(1, Play.ConsumeTicketNum) && m_mirrors.All(static mirror => mirror.CardId > 0)) m_btnStart.Enable();
        else m_btnStart.Disable();
    }

    void memberSelect(int idx)
    {
        m_selectIdx = idx;
        m_member ??= UIDialogManager.CreateSelectActorPerformance(card =>
        {
            bool open = m_mirrors.Any(static mirror => mirror.CardId <= 0);
            setIcon(m_selectIdx, card);
            checkBtnStart();
            if (open && m_mirrors.All(static mirror => mirror.CardId > 0)) Run(AllAreCast());
        }, null, App.UI.Front, Tag);
        m_member.In(Play.Boosts);
    }

    /// <param name="wait">Seconds until the face changes.</param>
    void setIcon(int idx, int cardId, float wait = 0)
    {
        PerformanceUnitSelManager.UserDeck.Change(idx, cardId);
        m_mirrors[idx].Change(cardId, Play.IsFormal(idx, cardId), wait);
        ShowFormal();
    }

    /// <summary>All bulbs go out, come on together, and the ticket wakes up.</summary>
    IEnumerator AllAreCast()
    {
        yield return Wait.Seconds(0.5f);
        foreach (var mirror in m_mirrors) mirror.Light(false);
        yield return Wait.Seconds(0.15f);
        foreach (var mirror in m_mirrors) mirror.Light(true);
        m_wake.Restart("Rise");
    }

    /// <summary>Everybody who can plays what they played on the first night; the others stay.</summary>
    void TakeFormal()
    {
        if (AppUICollider.IsOn) return;
        var cards = Play.GetOriCastUserCardIdList();
        for (int i = 0; i < Math.Min(cards.Count, m_mirrors.Length); i++)
            if (cards[i] > 0) setIcon(i, cards[i], i * 0.08f);
        checkBtnStart();
        bool any = cards.Exists(static card => card > 0);
        if (!any) foreach (var mirror in m_mirrors) mirror.Move("No");
        UIDialogSimple dialog = null!;
        dialog = UIDialogManager.CreateSimple(UIDialog.Window.Small, any ? UIDialog.Icon.Info : UIDialog.Icon.Caution,
            PerformanceUnitSelManager.Text(any ? Words.Sh_Dialog_Title05 : Words.Sh_Dialog_Title06),
            PerformanceUnitSelManager.Text(any ? Words.Sh_Dialog_Text02 : Words.Sh_Dialog_Text03), UIDialog.Button.L_Mi, null, null, SysString.Close, _ =>
                dialog.Out(), null, null,
            App.UI.Front, Tag);
        dialog.InOnce();
    }

    static void Open(ref UIDialog? kept, Words title, string rowPath, IReadOnlyList<PerformanceUnitSelManager.Note> notes)
    {
        if (kept == null)
        {
            UIDialog dialog = null!;
            kept = dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Info, PerformanceUnitSelManager.Text(title),
                SysPath.Dialog.Prefab.DialogContL_Scroll_V, UIDialog.Button.S_Po,
                SysString.OK, _ => dialog.Out(), App.UI.Front, Tag);
            var list = dialog.ui!.First<UIDialogScrollView>()!;
            list.SetBlankText("");
            list.scrollViewCamera!.OnStart(rowPath, notes.Count, Tag, (index, row) => row.Get<CastNoteRow>()!.Show(notes[index]), null);
        }
        kept.In();
        kept.ui!.First<UIDialogScrollView>()!.scrollViewCamera!.OnFilter(notes.Count, true);
    }

    void AskStart()
    {
        UIDialogSimple dialog = null!;
        dialog = UIDialogManager.CreateSimple_NoYes(UIDialog.Icon.Caution, PerformanceUnitSelManager.Text(Words.Sh_Dialog_Title01),
            Play.GetPlayConfirmString(), _ => dialog.Out(),
            _ => performanceStart(next => dialog.Out(_ => next())), App.UI.Front, Tag);
        dialog.InOnce();
    }

    /// <summary>Fetches the play, then pays for it: nobody pays for an evening that can't begin.</summary>
    /// <param name="finish">Closes the question and goes on.</param>
    void performanceStart(Action<Action> finish)
    {
        var (scene, cards) = (Page.SceneData, PerformanceUnitSelManager.UserDeck.CardIds);
        Run(new PerformanceDownloadManager(new(scene.theaterId, cards, Tag), Tag).All(() =>
        {
            long before = SysMaster.GetEventObject(scene.programId) is { } one ? SysUser.GetEventPoint(one.event_id) : 0;
            PerformanceUnitSelManager.ConnectPerformanceStart(scene.programId, scene.theaterId, cards, response =>
            {
                createTicket();
                finish(() => AppScenePerformance.Open(scene.programId, scene.theaterId, cards, response, before));
            });
        }));
    }
}

/// <summary>What is said about a role, or about the whole play.</summary>
public sealed class CastNoteRow : UIScrollViewItem
{
    [Authored] Label m_name = null!, m_text = null!;

    public void Show(PerformanceUnitSelManager.Note note) => (m_name.Text, m_text.Text) = (note.title.ReplaceLineEndings(", "), note.body);
}
