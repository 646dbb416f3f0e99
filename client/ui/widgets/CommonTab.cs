namespace Quorel.Ui.Widgets;

/// <summary>
/// A strip of tabs, of which a press lights one. It moves in and out like any panel. Tabs count from 0, and calls with
/// a number that the strip doesn't have change nothing.
/// </summary>
public class CommonTab : CommonAnimatorObject
{
    [Authored] protected CommonTabButton[] m_button = [];
    [Authored] protected Grid? m_grid;

    public CommonTabButton[] Button => m_button;
    public Grid? Grid => m_grid;

    /// <summary>The lit tab; null until one was chosen.</summary>
    public CommonTabButton? CurrentSelectButton { get; set; }

    /// <summary>Adds a handler for presses of a tab, which runs after the tab was lit.</summary>
    public void SetDelegate(int index, Action<CommonTabButton.State>? onPress) => FindTab(index)?.SetDelegate(onPress);

    /// <summary>Adds a handler for presses of all tabs, which gets the number of the pressed one.</summary>
    public void SetDelegate(Action<int> onPress)
    {
        for (int i = 0; i < m_button.Length; i++)
        {
            int index = i;
            SetDelegate(index, _ => onPress(index));
        }
    }

    public void SetActive(int index, bool enabled) => FindTab(index)?.SetActive(enabled);

    /// <summary>Changes only the tab's look: a greyed-out tab can still be pressed, but not be chosen.</summary>
    public void SetGreyedOut(int index, bool isGreyedOut) => FindTab(index)?.SetGreyedOut(isGreyedOut);
    [ForPatches] public void EnableCollider(int index, bool enabled) => FindTab(index)?.EnableCollider(enabled);
    public void PopSetActive(int index, bool enabled) => FindTab(index)?.SetActivePop(enabled);
    public void PopSetNum(int index, int num) => FindTab(index)?.SetPopNum(num);

    /// <summary>Shows a tab lit or unlit, and leaves the other tabs as they are.</summary>
    [ForPatches] public void EnableColor(int index, bool enabled)
    {
        if (FindTab(index) is not { } tab) return;
        tab.EnableTabColor(enabled);
        if (enabled) CurrentSelectButton = tab;
    }

    public void SelectOneButton(int tabIndex)
    {
        if (FindTab(tabIndex) is not { CurrentState: not CommonTabButton.State.GreyedOut } tab) return;
        tab.EnableTabColor(true);
        if (CurrentSelectButton == null)
        {
            foreach (var otherTab in m_button) if (otherTab != tab) otherTab.EnableTabColor(false);
        }
        else if (CurrentSelectButton != tab) CurrentSelectButton.EnableTabColor(false);
        CurrentSelectButton = tab;
    }

    /// <summary>Closes the gaps of tabs that are hidden.</summary>
    public void Reposition()
    {
        if (m_grid != null) m_grid.ArrangeSoon();
        else App.Assert("[CommonTab] m_grid == null");
    }

    protected override void Reset()
    {
        base.Reset();
        setHierarchyArray(out m_button);
        setHierarchy(out m_grid);
    }

    protected override void Made() => onAwake();

    /// <summary>Adds the strip's own handler before all others, so that a pressed tab is lit when they run.</summary>
    protected virtual void onAwake() => SetDelegate(SelectOneButton);

    CommonTabButton? FindTab(int index)
    {
        if ((uint)index < (uint)m_button.Length) return m_button[index];
        App.Assert("[CommonTab] ヒエラルキーにボタンがセットされていない,もしくは,指定されたindexが不適切.");
        return null;
    }
}
