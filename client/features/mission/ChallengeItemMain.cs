using Comm.Core.Api.GenericObjects.Others;
using Quorel.Ui.List;

namespace Quorel.Features.Mission;

/// <summary>What a mission asks for, how far it is, and what it brings.</summary>
[Authored] public sealed class ChallengeFace
{
    public Label m_text = null!, m_count = null!;
    public Sprite m_fill = null!;
    public ChallengeReward[] m_reward = [];

    public void Show(ChallengeTask task, string tagName)
    {
        m_text.Text = task.Text;
        m_count.Text = $"{task.Count} / {task.Most}";
        m_fill.Filled = task.Most is > 0 and var most ? Math.Min(1, task.Count / (float)most) : 0;
        for (int i = 0; i < m_reward.Length; i++) m_reward[i].Show(task.Rewards.ElementAtOrDefault(i), tagName);
    }
}

/// <summary>A thing with its number below.</summary>
[Authored] public sealed class ChallengeReward
{
    public SceneObject m_place = null!;
    public Picture m_picture = null!;
    public Label m_num = null!;

    public void Show(ItemEventInfoObject? reward, string tagName)
    {
        m_place.Active = reward != null;
        if (reward == null) return;
        m_picture.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(reward.type, reward.option_id), tagName);
        m_num.Text = SysString.GetRewardCount(reward.type, reward.num, reward.option_id);
    }
}

/// <summary>A mission in the list: received, to be received, or with a way to where it is done.</summary>
public sealed class ChallengeItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Challenge/Challenge_Item";

    [Authored] ChallengeFace m_face = null!;
    [Authored] CommonButton m_info = null!, m_receive = null!;
    [Authored] SceneObject m_stamp = null!;

    public override void InsideCallBack(int index)
    {
        var task = AppSceneChallenge.Instance!.Main.Task(index);
        m_face.Show(task, AppSceneChallenge.TagName);
        m_stamp.Active = task is { IsClear: true, IsReceived: true };
        m_receive.Object.Active = task.IsReady;
        m_info.Object.Active = !task.IsClear;
        m_info.SetDelegate(_ => ChallengeDialogManager.DialogInfoCreateIn(task));
        m_receive.SetDelegate(_ => ChallengeUtil.RequestReceive([task]));
    }

    public override void OutsideCallBack(int index) { }
}

/// <summary>A dialog's content with all about one mission.</summary>
public sealed class ChallengeDialogInfo : Component
{
    public const string Path = "Prefab/UI/Challenge/DialogContM_ChallengeInfo";

    [Authored] ChallengeFace m_face = null!;

    public void Setup(ChallengeTask task) => m_face.Show(task, AppSceneChallenge.TagName);
}
