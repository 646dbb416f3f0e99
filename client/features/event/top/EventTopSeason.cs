namespace Quorel.Features.Event.Top;

/// <summary>The page of a season event, in which the player finds things.</summary>
public sealed class EventTopSeasonMain : EventTopMainBase
{
    protected override string?[] GetTitle(bool isOpen) =>
        isOpen
            ? [Ev_Title03.Text(), Ev_Title04_FlowText01.Text(ProgramName),
                Ev_Title04_FlowText02.Text(PointName), Ev_Title04_FlowText03.Text()]
            : [Ev_Title03.Text(), Ev_Title03_FlowText01.Text(ProgramName),
                Ev_Title03_FlowText02.Text(), Ev_Title03_FlowText03.Text()];
}

/// <summary>The number of things that the player has found for the event, beside a picture of such a thing.</summary>
public sealed class EventTopSeasonCtrlEvPoint : AutoHierarchy
{
    [Authored] EventTopSeasonImgEvItem m_imgEvItem = null!;
    [Authored] EventTopSeasonLabelEvPoint m_labelEvItemNum = null!;

    public void Init(int event_id, int? unit_name_id, int item_icon_id)
    {
        m_labelEvItemNum.Init(event_id, unit_name_id);
        m_imgEvItem.Init(item_icon_id);
    }
}

/// <summary>A button about the next reward of a season event, which counts the things that are found.</summary>
public sealed class EventTopSeasonButtonNextReward : EventTopButtonNextReward
{
    protected override void showNextReward(MEventObject row, long points, ItemEventInfoObject item) =>
        Dialogs.InNextRewardDialogSeason(points, row.unit_name_id, item);

    protected override void showAllRewardGot(MEventObject row, int pointsForLastReward, int pointsPerFurtherReward) =>
        Dialogs.InAllRewardGotDialogSeason(pointsForLastReward, pointsPerFurtherReward, row.unit_name_id);
}

/// <summary>Says how many things the player has found for the event, with a unit for things that have one.</summary>
public sealed class EventTopSeasonLabelEvPoint : CommonLabelObject
{
    public void Init(int event_id, int? unit_name_id) =>
        SetLabel(SysString.CreateSeparatedStringOrhyphen(SysUser.GetEventPoint(event_id))
            + SysString.GetEventUnitName(unit_name_id));
}

/// <summary>Tells which episode opens next in a season event, and how much is still to be found.</summary>
public sealed class EventTopSeasonLabelEvStory : EventTopLabelEvStory
{
    protected override string GetMissingText(MEventObject row, string episode, string points) =>
        FormatStoryText(row, episode, points);

    public static string FormatStoryText(MEventObject row, string episode, string count) =>
        Ev_Badge01_01.Text(episode, count, SysString.GetEventUnitName(row.unit_name_id));
}

/// <summary>The picture of the things that an event counts.</summary>
public sealed class EventTopSeasonImgEvItem : CommonTextureObject
{
    public void Init(int item_icon_id) => SetTexture(SysPath.GetEventItem(item_icon_id), AppSceneEventTop.TagName);
}
