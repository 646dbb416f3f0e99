/*
 * Picks the first reward whose mark lies above the player's points and fills the icon, name,
 * missing points, gauge and button from it, or switches to the done state when there is none. Init
 * gathers the rows, points and title and hands them to Show, which does the work. Subclasses
 * change the outcome through IsHad, After and AllRewardGot, or call Show with values of their own.
 */
using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>What the next points bring, and how many are missing. A press tells more.</summary>
public class EventTopCtrlNextReward : AutoHierarchy
{
    [Authored] EventTopButtonNextReward m_btnConfirm = null!;
    [Authored] Picture m_icon = null!;
    [Authored] SceneObject m_done = null!;
    [Authored] Label m_labelTitle = null!, m_labelName = null!;
    [Authored] EventTopLabelNextRewardPoint m_labelNum = null!;
    [Authored] Sprite m_gauge = null!;

    public virtual void Init(MEventObject row) => Show(row, RewardsOf(row), SysUser.GetEventPoint(row.event_id), Words.Ev_NextReward.Text());

    protected static List<MEventPointRewardObject> RewardsOf(MEventObject row) => SysMaster.GetEventPointRewardObjectList(row.event_id) ?? [];

    protected void Show(MEventObject row, List<MEventPointRewardObject> rows, long points, string title)
    {
        // Relies on rows in ascending order of min_event_point, as do the search for from and
        // rows[^1] below. A mark equal to the points counts as reached.
        var next = rows.Find(one => one.min_event_point > points && !IsHad(row, one));
        var reward = next?.reward?.item_event_info?.FirstOrDefault();
        m_icon.Object.Active = m_gauge.Object.Parent!.Active = reward != null;
        m_done.Active = reward == null;
        m_labelTitle.Text = title;
        if (reward == null)
        {
            m_labelName.Text = Words.Ev_AllRewards.Text();
            m_labelNum.SetLabel(After(row));
            AllRewardGot(m_btnConfirm, row, rows.Count == 0 ? 0 : rows[^1].min_event_point);
            return;
        }
        // The gauge starts at the mark of the row before next, or at 0 for the first row. With
        // marks 100 and 300 and 150 points, missing is 150, from is 100 and the gauge shows 50 /
        // 200 = 0.25.
        long missing = next!.min_event_point - points, from = rows.TakeWhile(one => one != next).LastOrDefault()?.min_event_point ?? 0;
        m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(reward.type, reward.option_id), AppSceneEventTop.TagName);
        string count = SysString.GetRewardNum(reward.type, reward.num, reward.option_id);
        m_labelName.Text = SysString.GetRewardItem(reward.type, reward.option_id, SysString.CardNameType.CharaNameOnly,
            SysString.TitleNameType.OneLine) + (count is "" or "1" ? "" : $" {SysString.Times(reward.num)}");
        m_labelNum.Init(missing, NameOfPoints(row, missing));
        // If IsHad skips a row above the player's points, from can exceed points; the clamp then
        // holds the gauge at 0, and Max rules out a division by zero.
        m_gauge.Filled = Math.Clamp((float)(points - from) / Math.Max(1, next.min_event_point - from), 0, 1);
        m_btnConfirm.SetShowNextReward(row, missing, reward);
    }

    /// <summary>The player got it at an earlier time.</summary>
    protected virtual bool IsHad(MEventObject row, MEventPointRewardObject reward) => false;

    /// <summary>What comes when all marks are reached: the last rewards go round.</summary>
    protected virtual string After(MEventObject row) =>
        row.loop_interval_point is > 0 and var loop ? Words.Ev_Loop.Text($"{loop:#,0} {NameOfPoints(row)}") : "";

    /// <param name="maxPoint">Where the last reward with a mark of its own lies.</param>
    protected virtual void AllRewardGot(EventTopButtonNextReward button, MEventObject row, int maxPoint) => button.SetShowAllRewardGot(row, maxPoint);

    /// <summary>What the event counts.</summary>
    public static string NameOfPoints(MEventObject row, long count = 0) =>
        SysString.GetEventPointName(row.event_point_name_id, count);
}
