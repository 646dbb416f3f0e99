using Comm.Core.Api.GenericObjects.Others;
using System.Collections;
using Words = Quorel.Text.FixedStringAppStringRookie.ID;

namespace Quorel.Features.Mission;

/// <summary>Nine panels. What the player has done since his last visit turns over by itself; with the ninth the whole board does.</summary>
public sealed class ChallengeRookieMain : Component
{
    public const string Path = "Prefab/UI/Challenge/Challenge_Rookie", Picture = "Img/ChallengeImg/ChallengeImg_001.png", Front = "Img/ChallengeImg/ChallengeImg_002.png";

    const string PanelCue = "se_Rookie01", BoardCue = "se_Rookie02";

    /// <summary>In the order of the board.</summary>
    static readonly int[] s_tasks = [1, 2, 3, 4, 5, 6, 7, 8, 11];

    [Authored] GuidedPage m_page = null!;
    [Authored] SceneObject[] m_linkItem = [];
    [Authored, Plays("On", "Turn", "Off")] Animator m_turn = null!;
    [Authored] Picture m_panel = null!;
    [Authored] Label m_done = null!;
    [Authored] TouchArea m_skip = null!;

    ChallengeRookiePanelMain[] m_panels = [];
    AppCueSheet? m_cueSheet;
    bool m_tapped;

    public void Init()
    {
        string?[] title = [.. ((Words[])[Words.Rk_Title01, Words.Rk_Title01_FlowText03, Words.Rk_Title01_FlowText01, Words.Rk_Title01_FlowText02]).Select(static id => SysString.GetRookie(id))];
        StaticMenu.Instance?.SetTitleBarText(title[0] ?? "", title[1], title[2], title[3]);
        m_page.Show(SysString.GetRookie(Words.Rk_ManagerText));
        m_panel.Texture = AppResourceManager.Load<Texture>(Picture, AppSceneChallengeRookie.TagName);
        var sheet = SysSound.GetChallengeRookieSe();
        m_cueSheet = AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName, false, sheet.cueSheetPath);
        m_panels = [.. s_tasks.Select((task, place) =>
        {
            var panel = AppUIManager.CreateInstance(ChallengeRookiePanelMain.Path, m_linkItem[place], AppSceneChallengeRookie.TagName).First<ChallengeRookiePanelMain>()!;
            panel.Init(task, m_page);
            return panel;
        })];
        m_turn.Play(Array.TrueForAll(m_panels, static panel => panel.IsOver) ? "Off" : "On");
        m_done.Text = Sys.GetFixedString(m_done, m_panels.Count(static panel => panel.IsClear)) ?? "";
        TouchEvents.Of(m_skip).Click = _ => m_tapped = true;
        m_skip.Object.Active = false;
    }

    /// <summary>The server pays for whatever is done; only then the board shows it.</summary>
    public void Request() => SysRequestChallengeRookie.InitRequest(SysRequest.Then(() => m_page.In(() =>
    {
        if (AppSceneChallengeRookie.Instance!.subTutorial is { } help) help.In(Look, true);
        else Look();
    })));

    void Look()
    {
        m_page.Say(0);
        Run(Reveal());
    }

    IEnumerator Reveal()
    {
        var turning = m_panels.Where(static panel => panel is { IsClear: true, IsOver: false }).ToList();
        var whole = ApiCommManager.Instance!.DataStoreReader.TaskRookie?.body?.task_rookie_all_achievement?.item_event_info ?? [];
        ItemEventInfoObject[] rewards = [.. turning.SelectMany(static panel => panel.Rewards), .. whole];
        if (rewards.Length == 0) yield break;
        m_skip.Object.Active = true;
        if (turning.Count > 0)
        {
            m_cueSheet?.playSe(PanelCue);
            foreach (var panel in turning) panel.Turn();
            yield return Time(turning[0].Length);
            foreach (var panel in turning) panel.Off();
        }
        if (whole.Length > 0)
        {
            m_turn.Play("Turn", 0);
            yield return Time(m_turn.Length);
            m_turn.Play("Off");
            m_cueSheet?.playSe(BoardCue);
        }
        m_skip.Object.Active = false;
        ChallengeDialogManager.Received(rewards, m_page, AppSceneChallengeRookie.TagName);
    }

    /// <summary>A tap shows the end of whatever turns.</summary>
    IEnumerator Time(float seconds)
    {
        m_tapped = false;
        for (float waited = 0; waited < seconds && !m_tapped; waited += AppTime.deltaTime) yield return null;
    }

    protected override void Gone() => AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetChallengeRookieSe().cueSheetName);
}
