using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Mission;

/// <summary>One of the nine: what to do; when that's done, it shows a piece of the picture behind the board.</summary>
public sealed class ChallengeRookiePanelMain : Component
{
    public const string Path = "Prefab/UI/Challenge/Challenge_Rookie_SubPanel";

    [Authored, Plays("On", "Turn", "Off")] Animator m_anime = null!;
    [Authored] Label m_name = null!, m_detail = null!, m_num = null!, m_caption = null!;
    [Authored] Sprite m_gauge = null!;
    [Authored] ChallengeReward m_reward = null!;
    [Authored] CommonButton m_go = null!;

    public ItemEventInfoObject[] Rewards { get; private set; } = [];
    public bool IsClear { get; private set; }

    /// <summary>The picture shows.</summary>
    public bool IsOver { get; private set; }
    public float Length => m_anime.Length;

    public void Init(int task, GuidedPage page)
    {
        var (row, own) = (SysMaster.GetTaskRookieObject_01(task), SysUser.GetTaskRookieObject(task));
        Rewards = row?.reward?.item_event_info ?? [];
        (IsClear, IsOver) = (own?.clear_flag == 1, own is { clear_flag: 1, receipt_flag: 1 });
        int most = row?.max_clear_count ?? 1;
        string[] words = string.Format(SysString.GetD_RookieText(row?.task_rookie_explanation_id ?? 0) ?? "", most).Split('\n');
        m_caption.Text = m_name.Text = words[0].TrimEnd(':');
        m_detail.Text = words.Length > 1 ? char.ToUpperInvariant(words[1][0]) + words[1][1..] : "";
        m_num.Text = $"{own?.clear_count ?? 0} / {most}";
        m_gauge.Filled = Math.Min(1, (own?.clear_count ?? 0) / (float)most);
        m_reward.Show(Rewards.FirstOrDefault(), AppSceneChallengeRookie.TagName);
        m_go.SetDelegate(_ =>
        {
            if (row?.transition_link is { } link && AppScreen.IsScreen((ulong)link)) page.Leave(AppScreen.GetScreen((ulong)link));
        });
        m_anime.Play(IsOver ? "Off" : "On");
    }

    public void Turn() => m_anime.Play("Turn", 0);

    public void Off()
    {
        IsOver = true;
        m_anime.Play("Off");
    }
}
