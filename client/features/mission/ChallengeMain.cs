using Quorel.Ui.List;
using System.Globalization;
using ChallengeType = Quorel.Features.Mission.AppSceneChallenge.ChallengeType;
using Words = Quorel.Text.FixedStringAppStringChallenge.ID;

namespace Quorel.Features.Mission;

/// <summary>The page of the missions: what can be received comes first, then what is open.</summary>
public sealed class ChallengeMain : Component
{
    public const string Path = "Prefab/UI/Challenge/Challenge";

    /// <summary>What Hester says on this page.</summary>
    const int Cue = 1;

    [Authored] GuidedPage m_page = null!;
    [Authored] CommonTab m_tab = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_done = null!, m_bottom = null!, m_limit = null!;
    [Authored] CommonButton m_receive = null!;

    ChallengeType m_kind;
    List<ChallengeTask> m_tasks = [];

    public GuidedPage Page => m_page;
    public ChallengeTask Task(int place) => m_tasks[place];

    /// <summary>Who brings the limited missions, with the number of a line; null when it's nobody in particular.</summary>
    public static (int Chara, int Look, int Line)? Guest =>
        SysMaster.Instance.m_task_limited_term is { pre_filename: { } who, post_filename: { } look, task_serif_id: { } line } ? (who, look, line) : null;

    public void Select(ChallengeType kind)
    {
        m_kind = kind;
        m_tab.SelectOneButton((int)kind);
        Refresh(fromTop: true);
        var (bottom, title) = kind switch
        {
            ChallengeType.Weekly => (Words.Ch_Text01_2, (Words[])[Words.Ch_Title02, Words.Ch_Title02_FlowText01, Words.Ch_Title02_FlowText02, Words.Ch_Title02_FlowText03]),
            ChallengeType.Limited => (Words.Ch_Text01_4, [Words.Ch_Title03, Words.Ch_Title03_FlowText01, Words.Ch_Title03_FlowText02]),
            _ => (Words.Ch_Text01_1, [Words.Ch_Title01, Words.Ch_Title01_FlowText01, Words.Ch_Title01_FlowText02, Words.Ch_Title01_FlowText03]),
        };
        m_bottom.Text = SysString.GetChallenge(bottom) ?? "";
        string?[] texts = [.. title.Select(static id => SysString.GetChallenge(id))];
        StaticMenu.Instance?.SetTitleBarText(texts[0] ?? "", texts[1], texts[2], texts.ElementAtOrDefault(3));
        if (kind == ChallengeType.Limited && Guest is { } guest) m_page.Show(SysString.GetChallenge(guest.Line), guest.Chara, guest.Look);
        else m_page.Show(SysString.GetChallenge(Words.Ch_ManagerText));
        string? end = kind == ChallengeType.Limited ? SysMaster.Instance.m_task_limited_term?.ed_date : null;
        m_limit.Object.Parent!.Active = !string.IsNullOrEmpty(end);
        if (!string.IsNullOrEmpty(end)) m_limit.Text = string.Format(SysString.GetChallenge(Words.Ch_InfoSet01) ?? "{0}", SysRequest.StringToDate(end).ToString("dd/MM HH:mm", CultureInfo.InvariantCulture));
    }

    public void Start()
    {
        for (var kind = ChallengeType.Daily; kind < ChallengeType.Max; kind++)
        {
            var pressed = kind;
            m_tab.Button[(int)kind].SetDelegate(state => Press(pressed, state));
        }
        m_receive.SetDelegate(_ => ChallengeUtil.RequestReceive(m_tasks.FindAll(static task => task.IsReady)));
        m_page.In(() =>
        {
            Speak();
            if (AppSceneChallenge.Instance!.SubTutorial is { } help) help.In(Tell, true);
            else Tell();
        });

        static void Tell() => ChallengeUtil.InClearTask(null, null, null, App.UI.Front, AppSceneChallenge.TagName);
    }

    /// <summary>After something was received.</summary>
    public void Refresh(bool fromTop = false)
    {
        m_tasks = [.. ChallengeTask.All(m_kind).OrderBy(static task => task.IsReady ? 0 : task.IsClear ? 2 : 1)];
        if (fromTop) m_list.OnStart(ChallengeItemMain.Path, [.. Enumerable.Range(0, m_tasks.Count)], AppSceneChallenge.TagName);
        else m_list.OnRefresh();
        m_done.Text = $"{SysString.GetChallenge(Words.Ch_Number)} {m_tasks.Count(static task => task.IsClear)} / {m_tasks.Count}";
        if (m_tasks.Exists(static task => task.IsReady)) m_receive.Enable();
        else m_receive.Disable();
        for (var kind = ChallengeType.Daily; kind < ChallengeType.Max; kind++)
        {
            int ready = ChallengeTask.All(kind).Count(static task => task.IsReady);
            m_tab.PopSetActive((int)kind, ready > 0);
            m_tab.PopSetNum((int)kind, ready);
        }
        m_tab.SetGreyedOut((int)ChallengeType.Limited, SysMaster.Instance.m_task_limited is not { Length: > 0 });
    }

    void Press(ChallengeType kind, CommonTabButton.State state)
    {
        if (state == CommonTabButton.State.GreyedOut) ChallengeDialogManager.InCloseLimit();
        else if (kind != m_kind)
        {
            Select(kind);
            Speak();
        }
    }

    void Speak()
    {
        if (m_kind == ChallengeType.Limited && Guest is { } guest && guest.Chara != GuidedPage.Hester) m_page.Say(SysSound.GetChallengeVoice(guest.Chara), 0);
        else m_page.Say(Cue);
    }
}
