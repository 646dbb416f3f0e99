namespace Quorel.Features.Mission;

/// <summary>
/// A panel on the board of the beginners' tasks: what to do, and when that is done, a piece of the board's picture.
/// </summary>
public sealed class ChallengeRookiePanelMain : Component
{
    public const string Path = "Prefab/UI/Challenge/Challenge_Rookie_SubPanel";

    /// <summary>What the tasks ask for, with the numbers of the tasks.</summary>
    public const int Performance = 1, FriendRequest = 2, FriendScout = 3, Practice = 4, Rank = 5, MainStory = 6,
        CardLevel = 7, Theater = 8, PassingCode = 9, FirstLogin = 11;

    /// <summary>The states of a panel that shows its task, that turns over, and that shows the picture.</summary>
    const string TaskState = "On", TurningState = "Turn", PictureState = "Off";

    [Authored, Plays(TaskState, TurningState, PictureState)] Animator m_anime = null!;
    [Authored] Label m_name = null!, m_labelDetail = null!, m_labelNum = null!, m_caption = null!;
    [Authored] Sprite m_spriteGauge = null!, m_spriteFront = null!;
    [Authored] RewardItemInfo m_reward = null!;
    [Authored] CommonButton m_go = null!;
    [Authored] TouchArea m_front = null!;
    [Authored] SceneObject m_count = null!;

    ItemEventInfoObject[] m_rewardItem = [];
    int m_clear_flag, m_receipt_flag;

    public bool IsClear => m_clear_flag == 1;

    /// <summary>Whether the panel shows its piece of the picture.</summary>
    public bool IsRevealed => m_clear_flag == 1 && m_receipt_flag == 1;
    public float TurnLength => m_anime.Length;

    /// <summary>Lets the board leave, then runs the given action, which opens the screen for the task.</summary>
    public Action<Action> BeforeJump { get; set; } = static jump => jump();

    public void Init(int task_rookie_id)
    {
        var row = SysMaster.GetTaskRookieObject_01(task_rookie_id);
        var progress = SysUser.GetTaskRookieObject(task_rookie_id);
        m_rewardItem = row?.reward?.item_event_info ?? [];
        m_clear_flag = progress?.clear_flag ?? 0;
        m_receipt_flag = progress?.receipt_flag ?? 0;
        int maxCount = row?.max_clear_count ?? 1, clearCount = progress?.clear_count ?? 0;
        // The server only counts the ranks that were gained, but the panel shows the player's rank.
        if (task_rookie_id == Rank)
            clearCount = Math.Clamp(SysUser.Instance.u_status?.player_rank ?? 0, clearCount, maxCount);
        string[] textLines = SysString.Fill(SysString.GetD_RookieText(row?.task_rookie_explanation_id ?? 0), maxCount)
            .Split('\n');
        m_caption.Text = m_name.Text = textLines[0].TrimEnd(':');
        m_labelDetail.Text = textLines.Length > 1 ? Capitalize(textLines[1]) : "";
        // A task that is done at once needs no count.
        m_count.Active = maxCount > 1;
        m_labelNum.Text = $"{clearCount}/{maxCount}";
        m_spriteGauge.Filled = Math.Min(1, clearCount / (float)maxCount);
        // The task of the first login has the picture of the one about the passing code, which isn't on the board.
        const int pictureOfFirstLogin = PassingCode;
        int pictureNumber = task_rookie_id == FirstLogin ? pictureOfFirstLogin : task_rookie_id;
        m_spriteFront.Name = $"Ch_RookPanel_0{pictureNumber}";
        m_reward.Setup(m_rewardItem.FirstOrDefault(), AppSceneChallengeRookie.TagName);
        m_go.SetLabel(ButtonCaption(task_rookie_id) ?? "");
        m_go.SetDelegate(_ => Jump());
        TouchEvents.Of(m_front).Click = IsRevealed ? null : _ => Jump();
        m_anime.Play(IsRevealed ? PictureState : TaskState);

        static string Capitalize(string sentence) => char.ToUpperInvariant(sentence[0]) + sentence[1..];

        void Jump()
        {
            if (row?.transition_link is { } link && AppScreen.IsScreen((ulong)link))
                BeforeJump(() => AppSceneManager.Next(AppScreen.GetScreen((ulong)link)));
        }
    }

    /// <summary>Returns the caption of the button that leads to where the task is done.</summary>
    static string? ButtonCaption(int task) => task switch
    {
        FriendRequest => Common.ToFriend.Text(),
        FriendScout => Common.ToScout.Text(),
        MainStory => Common.ToStory.Text(),
        CardLevel => Common.ToTraining.Text(),
        PassingCode => Common.ToMenu.Text(),
        FirstLogin => Rk_Go.Text(),
        _ => Common.ToActing.Text(),
    };

    /// <summary>Returns the rewards that the task brings during this visit.</summary>
    public ItemEventInfoObject[] GetRewardItem() => IsClear && !IsRevealed ? m_rewardItem : [];

    public void PlayTurn() => m_anime.Play(TurningState, startProgress: 0);

    public void Off()
    {
        m_receipt_flag = 1; // from now on the panel counts as revealed
        TouchEvents.Of(m_front).Click = null; // the task is done, so the panel leads nowhere
        m_anime.Play(PictureState);
    }
}
