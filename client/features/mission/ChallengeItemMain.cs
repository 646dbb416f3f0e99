namespace Quorel.Features.Mission;

/// <summary>Shows what a mission asks for, how far the player is, and what it brings.</summary>
public abstract class ChallengeItemInfoBase : Component
{
    [Authored] Label m_labelMain = null!, m_gaugeLabel = null!;
    [Authored] Sprite m_gaugeSprite = null!;
    [Authored] protected RewardItemInfo[] m_reward = [];

    protected void setupBase(ChallengeTask task)
    {
        m_labelMain.Text = task.Text;
        setGauge(task.Count, task.MaxCount ?? 1);
        setReward(task);
    }

    void setGauge(int numCurrent, int numMax)
    {
        m_gaugeLabel.Text = $"{numCurrent:#,0}/{numMax:#,0}";
        m_gaugeSprite.Filled = Math.Min(1, numCurrent / (float)Math.Max(1, numMax));
    }

    protected virtual void setReward(ChallengeTask task)
    {
        for (int i = 0; i < m_reward.Length; i++) setReward(m_reward[i], task, task.Rewards.ElementAtOrDefault(i));
    }

    /// <summary>Shows a reward. A limited mission may bring items that expire when the limited missions end.</summary>
    protected static void setReward(RewardItemInfo slot, ChallengeTask task, ItemEventInfoObject? reward)
    {
        bool canExpire =
            reward is { type: (int)Sys.ItemType.ConsumeItem, option_id: { } item } && Sys.IsLimitItem(item);
        bool expires = canExpire && task.Kind == AppSceneChallenge.ChallengeType.Limited;
        slot.Setup(reward, AppSceneChallenge.TagName, expires ? AppSceneChallenge.Instance!.EndDate : null);
    }
}

/// <summary>
/// The picture of a reward with the amount below; in dialogs also the reward's name, and when it expires.
/// </summary>
[Authored]
public sealed class RewardItemInfo
{
    const string RedColourMark = "[B52B3D]";

    public SceneObject m_place = null!;
    public Picture m_texture = null!;
    public Label m_label = null!;
    public Label? m_name, m_limitLabel;

    /// <param name="endDate">When the item expires; null when it doesn't.</param>
    public void Setup(ItemEventInfoObject? reward, Tag tagName, DateTime? endDate = null)
    {
        m_place.Active = reward != null;
        if (reward == null) return;
        m_texture.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(reward.type, reward.option_id), tagName);
        m_label.Text = SysString.GetRewardCount(reward.type, reward.num, reward.option_id);
        if (m_name != null)
            m_name.Text = SysString.GetRewardItem(reward.type, reward.option_id,
                SysString.CardNameType.CharaNameOnly, SysString.TitleNameType.TwoLine);
        if (m_limitLabel == null)
        {
            // Where there is no room for a date, a red number warns.
            if (endDate != null) m_label.Text = RedColourMark + m_label.Text;
        }
        else
            m_limitLabel.Text = endDate is { } date ? Ch_InfoSet01.Text(date) : "";
    }
}

/// <summary>A mission in the list: received, to be received, or with a way to where it is done.</summary>
public sealed class ChallengeItemMain : ChallengeItemInfoBase
{
    public const string Path = "Prefab/UI/Challenge/Challenge_Item";

    [Authored] CommonButton m_btnInfo = null!, m_btnReceive = null!;
    [Authored] TouchArea m_row = null!;
    [Authored] SceneObject m_stamp = null!;

    public void Setup(ChallengeTask task)
    {
        setupBase(task);
        m_stamp.Active = task is { IsClear: true, IsReceived: true };
        m_btnReceive.Object.Active = task.HasWaitingReward;
        m_btnInfo.Object.Active = !task.IsClear;
        Action onPressed = task.HasWaitingReward
            ? () => ChallengeUtil.RequestReceive(task.Kind, task.Id)
            : () => ChallengeDialogManager.DialogInfoCreateIn(task);
        m_btnInfo.SetDelegate(_ => onPressed());
        m_btnReceive.SetDelegate(_ => onPressed());
        TouchEvents.Of(m_row).Click = m_stamp.Active ? null : _ => onPressed();
    }
}

/// <summary>A dialog's content with all about one mission.</summary>
public sealed class ChallengeDialogInfo : ChallengeItemInfoBase
{
    public const string Path = "Prefab/UI/Challenge/DialogContM_ChallengeInfo";

    [Authored] Grid m_grid = null!;

    public void Setup(ChallengeTask task) => setupBase(task);

    protected override void setReward(ChallengeTask task)
    {
        for (int i = 0; i < m_reward.Length; i++)
        {
            var reward = task.Rewards.ElementAtOrDefault(i);
            setReward(m_reward[i], task, reward);
            m_grid.Object.Children[i].Active = reward != null;
        }
        m_grid.Arrange();
    }
}
