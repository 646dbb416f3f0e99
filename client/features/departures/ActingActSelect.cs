using TabType = Quorel.Features.Departures.ActingUtil.TabType;

namespace Quorel.Features.Departures;

/// <summary>The plays, in a wheel for each tab.</summary>
public sealed class ActingActSelect : CommonAnimatorObject
{
    /// <summary>The wheels, in the order of the tabs.</summary>
    [Authored] ActingActSelectWindow[] m_window = [];

    public TabType CurrentTab { get; set; }

    /// <param name="onMiddlePosterChanged">Called with the play in the middle, or with null when there is none.</param>
    public void OnAwake(Action<int?> onMiddlePosterChanged, Action<int> onClickItem)
    {
        foreach (var window in m_window) window.OnAwake(onMiddlePosterChanged, onClickItem);
        Object.Active = false;
    }

    /// <summary>Creates the posters of a tab when they are first needed.</summary>
    public void CreateItem(TabType tab) => GetWindow(tab).CreateItem(tab);

    public void In(TabType tab, Action? onFinish)
    {
        CurrentTab = tab;
        Object.Active = true;
        SwitchWindow(tab);
        On(onFinish, thenAllowsTouches: true);
    }

    public void SwitchWindow(TabType tab)
    {
        CurrentTab = tab;
        for (int i = 0; i < m_window.Length; i++) m_window[i].Object.Active = i == (int)tab;
        GetWindow(tab).ReportMiddlePlay();
    }

    public void OnFilter(List<Enum> filters) => GetWindow(TabType.Main).OnFilter(filters);
    public void ShowNewestPlay() => GetWindow(TabType.Main).ShowNewestPlay();
    public void Reverse(TabType tab) => GetWindow(tab).Reverse();

    /// <summary>Turns the wheel to the play.</summary>
    public void ResetPos(int program_id) =>
        GetWindow(ActingUtil.GetTabType(ActingUtil.TypeOf(program_id))).TurnToPlay(program_id);

    public void DisableScrollView()
    {
        foreach (var window in m_window) window.DisableScrollView();
    }

    ActingActSelectWindow GetWindow(TabType tab) => m_window[(int)tab];
}
