/*
 * Marks the tab of the active kind, passes clicks on with their kind, and shows on each tab how
 * many rewards wait. OnAwake ends in Refresh, which reads the missions anew and can be called
 * alone when they change.
 */
namespace Quorel.Features.Mission;

/// <summary>The tabs of the missions: one for each kind, with the number of rewards that wait.</summary>
public sealed class ChallengeTab : CommonTab
{
    public void OnAwake(ChallengeType activeType, Action<ChallengeType, CommonTabButton.State> onTabClick)
    {
        SelectOneButton((int)activeType);
        for (var type = ChallengeType.Daily; type < ChallengeType.Max; type++)
        {
            // The lambda needs its own copy: a for loop has a single variable, so every later
            // click would otherwise report Max, the value at which the loop stops.
            var tabType = type;
            SetDelegate((int)type, state => onTabClick(tabType, state));
        }
        Refresh();
    }

    public void Refresh()
    {
        SetGreyedOut((int)ChallengeType.Limited, SysMaster.LimitedTasks.Length == 0);
        for (var type = ChallengeType.Daily; type < ChallengeType.Max; type++)
        {
            int waitingRewardCount = ChallengeUtil.GetNonReceiveIdList(type).Count;
            PopSetActive((int)type, waitingRewardCount > 0);
            PopSetNum((int)type, waitingRewardCount);
        }
    }
}
