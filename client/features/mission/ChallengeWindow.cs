/*
 * Shows the list of one kind of mission and hides the others. The window picks a list by its kind;
 * OnSelect has it built on the first visit, while OnFilter gives it newly sorted ids. A list holds
 * its tasks in the same order as those ids, so the index of a row also finds its task.
 */
namespace Quorel.Features.Mission;

/// <summary>The three lists of missions, of which one is visible. Each keeps its scroll position.</summary>
public sealed class ChallengeWindow : Component
{
    [Authored] ChallengeScrollView[] m_scrollViews = [];

    public void OnSelect(ChallengeType type)
    {
        foreach (var list in m_scrollViews) list.Object.Active = list.Type == type;
        getScrollView(type).OnStart();
    }

    public void OnFilter(ChallengeType type) => getScrollView(type).OnFilter();

    /// <summary>
    /// Throws when no list has this kind, so each kind that is selected or filtered needs a list
    /// here.
    /// </summary>
    ChallengeScrollView getScrollView(ChallengeType type) => m_scrollViews.First(list => list.Type == type);
}

/// <summary>Missions of one kind: what can be received comes first, then what is open.</summary>
public sealed class ChallengeScrollView : CommonCamScrollView
{
    [Authored] public ChallengeType m_type;

    List<ChallengeTask> m_tasks = [];
    bool m_isCreated;

    public ChallengeType Type => m_type;

    public void OnStart()
    {
        // A second visit changes nothing in the list; new progress comes in only through OnFilter.
        if (m_isCreated) return;
        m_isCreated = true;
        OnStart(ChallengeItemMain.Path, SortTasks(), AppSceneChallenge.TagName);
    }

    public void OnFilter() => OnChange(SortTasks());

    int[] SortTasks()
    {
        // OrderBy is stable, so missions of equal rank stay in the order of ChallengeTask.All.
        m_tasks = [.. ChallengeTask.All(m_type).OrderBy(GetListOrder)];
        return [.. m_tasks.Select(static task => task.Id)];
    }

    /// <summary>
    /// A finished mission whose reward was received matches neither of the first two cases and goes
    /// last with 2.
    /// </summary>
    static int GetListOrder(ChallengeTask task) => task switch
    {
        { HasWaitingReward: true } => 0,
        { IsClear: false } => 1,
        _ => 2,
    };

    protected override void insideCallBack(int index, SceneObject item) =>
        item.Get<ChallengeItemMain>()!.Setup(m_tasks[index]);
}
