using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>What the next points bring, and how many are missing. A press tells more.</summary>
public sealed class EventTopCtrlNextReward : AutoHierarchy
{
    [Authored] EventTopButtonNextReward m_btnConfirm = null!;
    [Authored] Picture m_icon = null!;
    [Authored] SceneObject m_done = null!;
    [Authored] Label m_labelTitle = null!, m_labelName = null!;
    [Authored] EventTopLabelNextRewardPoint m_labelNum = null!;
    [Authored] Sprite m_gauge = null!;

    public void Init(MEventObject row)
    {
        int? spot = row.event_type == (int)Sys.EventType.Outing ? CurrentSpot(row.event_id) : null;
        var rows = (SysMaster.GetEventPointRewardObjectList(row.event_id) ?? []).FindAll(one => spot == null || one.spot_id == spot);
        long points = spot is { } at ? SysUser.GetEventOutingSpotObject(row.event_id, at)?.event_point ?? 0 : SysUser.GetEventPoint(row.event_id);
        bool allSpots = spot == null && row.event_type == (int)Sys.EventType.Outing;
        var next = allSpots ? null : Next(row, rows, points);
        var reward = next?.reward?.item_event_info?.FirstOrDefault();

        m_icon.Object.Active = m_gauge.Object.Parent!.Active = reward != null;
        m_done.Active = reward == null;
        m_labelTitle.Text = (spot is { } place ? string.Format(SysString.GetEvent(Words.Ev_NextReward2) ?? "", place)
            : SysString.GetEvent(Words.Ev_NextReward)) ?? "";
        if (reward == null)
        {
            m_labelName.Text = SysString.GetEvent(Words.Ev_AllRewards) ?? "";
            m_labelNum.SetLabel(row.loop_interval_point is > 0 and { } loop && !Sys.IsRevivalEvent(row.event_type)
                ? string.Format(SysString.GetEvent(Words.Ev_Loop) ?? "", $"{loop:#,0} {NameOfPoints(row)}") : "");
            m_btnConfirm.SetShowAllRewardGot(row, rows.Count == 0 ? 0 : rows[^1].min_event_point);
            return;
        }
        long missing = next!.min_event_point - points, from = rows.TakeWhile(one => one != next).LastOrDefault()?.min_event_point ?? 0;
        m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(reward.type, reward.option_id), AppSceneEventTop.TagName);
        string count = SysString.GetRewardNum(reward.type, reward.num, reward.option_id);
        m_labelName.Text = SysString.GetRewardItem(reward.type, reward.option_id, SysString.CardNameType.CharaNameOnly,
            SysString.TitleNameType.OneLine) + (count is "" or "1" ? "" : $" ×{reward.num:#,0}");
        m_labelNum.Init(missing, NameOfPoints(row));
        m_gauge.Filled = Math.Clamp((float)(points - from) / Math.Max(1, next.min_event_point - from), 0, 1);
        m_btnConfirm.SetShowNextReward(row, missing, reward, spot);
    }

    /// <summary>What the event counts. Experience has a name of its own.</summary>
    public static string NameOfPoints(MEventObject row) =>
        row.event_type == (int)Sys.EventType.Petit ? SysString.GetEvent(Words.Ev_EXP)?.ToLowerInvariant() ?? ""
        : SysString.GetEventPointName(row.event_point_name_id);

    /// <summary>The first reward above the points. An encore leaves out what the player got when it first ran.</summary>
    public static MEventPointRewardObject? Next(MEventObject row, List<MEventPointRewardObject> rows, long points)
    {
        var had = Sys.IsRevivalEvent(row.event_type) && SysMaster.GetEventRevivalObject(row.event_id) is { } encore
            ? SysUser.GetOriginalEventRewardList(encore.original_event_id) : [];
        return rows.Find(one => one.min_event_point > points && !had.Exists(old => old.event_point_reward_id == one.event_point_reward_id));
    }

    /// <summary>The spot of an outing that comes after the last finished one; null when all four are done.</summary>
    public static int? CurrentSpot(int event_id)
    {
        int done = SysUser.GetEventOutingSpotList(event_id).Where(static spot => spot.clear_flag == 1).Select(static spot =>
            spot.spot_id).DefaultIfEmpty(0).Max();
        return done >= (int)Sys.OutingSpot.Fourth ? null : done + 1;
    }
}
