namespace Quorel.Features.Mission;

/// <summary>A tab for each kind of missions, with how many can be received.</summary>
public sealed class ChallengeTab : CommonTab
{
    public void OnAwake(ChallengeType activeType, Action<ChallengeType, CommonTabButton.State> onTabClick)
    {
        SelectOneButton((int)activeType);
        for (var type = ChallengeType.Daily; type < ChallengeType.Max; type++)
        {
            var pressed = type;
            SetDelegate((int)type, state => onTabClick(pressed, state));
        }
        Refresh();
    }

    public void Refresh()
    {
        SetGreyedOut((int)ChallengeType.Limited, SysMaster.LimitedTasks.Length == 0);
        for (var type = ChallengeType.Daily; type < ChallengeType.Max; type++)
        {
            int readyCount = ChallengeUtil.GetNonReceiveIdList(type).Count;
            PopSetActive((int)type, readyCount > 0);
            PopSetNum((int)type, readyCount);
        }
    }
}
