namespace Quorel.Ui.Widgets;

/// <summary>
/// A titled row of choices, of which one or several are lit. The choice isn't stored anywhere but in the buttons'
/// looks.
/// </summary>
public sealed class CommonFilterButtons : AutoHierarchy
{
    [Authored] CommonLabelObject? m_label;
    [Authored] CommonFilterButton[] m_button = [];
    bool m_isMultiPress, m_isDoublePress;
    int m_countButton;
    ref int VisibleButtonCount => ref m_countButton;

    /// <summary>The button for all values, which is lit while no other one is; null in rows without it.</summary>
    public CommonFilterButton? AllButton { get; private set; }

    /// <summary>The button that was lit last.</summary>
    public CommonFilterButton? SelectedButton { get; private set; }
    public IReadOnlyList<CommonFilterButton> Button => m_button;

    /// <summary>The number of places for choices.</summary>
    public int Count => m_button.Length;

    public void SetTitle(string text) => m_label?.SetLabel(text);

    /// <summary>Sets whether several choices may be lit at once.</summary>
    public void SetMultiPress(bool isMultiPress) => m_isMultiPress = isMultiPress;

    /// <summary>Sets whether a second press on the only lit choice leads back to the button for all values.</summary>
    public void SetDoublePress(bool isDoublePress) => m_isDoublePress = isDoublePress;

    /// <summary>Replaces what a press on a choice does, including the choosing itself.</summary>
    public void SetDelegate(int index, Action<CommonSortButton.State>? onPress) =>
        FindButton(index)?.SetDelegate(onPress);

    public void SetActive(int index, bool isActive)
    {
        if (FindButton(index) is not { } button) return;
        button.SetActive(isActive);
        if (isActive) VisibleButtonCount++;
        Object.Get<ChoiceLines>()?.Arrange();
    }

    [ForPatches] public void SetGreyedOut(int index, bool isGreyedOut) => FindButton(index)?.SetGreyedOut(isGreyedOut);
    [ForPatches] public void EnableCollider(int index, bool isEnabled) => FindButton(index)?.EnableCollider(isEnabled);
    public void SetButtonLabel(int index, string text) => FindButton(index)?.SetLabel(text);

    [ForPatches] public void EnableColor(int index, bool isLit)
    {
        if (FindButton(index) is { } button) SetLit(button, isLit);
    }

    public void SetAllFlag(int index)
    {
        if (FindButton(index) is not { } button) return;
        AllButton = button;
        button.IsAll = true;
    }

    public void SetEnum(int index, Enum value)
    {
        if (FindButton(index) is { } button) button.EnumType = value;
    }

    /// <summary>The values of the lit choices.</summary>
    public List<Enum> GetEnumList() =>
        [.. m_button.Where(static button => button.IsLit).Select(static button => button.EnumType).OfType<Enum>()];

    /// <summary>Lights exactly the choices that stand for one of these values.</summary>
    public void SetEnumList(IReadOnlyCollection<Enum> chosenFilters)
    {
        foreach (var button in m_button)
            button.EnableButtonColor(button.EnumType is { } value && chosenFilters.Contains(value));
    }

    public bool IsAllLit => AllButton is { IsLit: true };

    /// <summary>The numbers for which the lit choices stand, without the button for all values.</summary>
    public IEnumerable<int> LitValues =>
        m_button.Where(button => button.IsLit && button != AllButton).Select(static button => button.Value);

    /// <summary>
    /// Lights the choices whose numbers fit, or the button for all values when all of them fit or none.
    /// </summary>
    public void LightButtonsWhere(Predicate<int> isChosen)
    {
        var singleButtons = m_button.Where(button => button != AllButton && button.Object.Active).ToList();
        int chosenCount = singleButtons.Count(button => isChosen(button.Value));
        ClearAll();
        bool areAllOrNoneChosen = chosenCount == 0 || chosenCount == singleButtons.Count;
        if (areAllOrNoneChosen) AllButton?.EnableButtonColor(true);
        else foreach (var button in singleButtons) button.EnableButtonColor(isChosen(button.Value));
    }

    public void SelectOneButton(int index)
    {
        if (FindButton(index) is not { CurrentState: not CommonSortButton.State.GreyedOut } pressedButton) return;
        // A second press on a lit button lights the button for all values again.
        bool returnsToAll = m_isDoublePress && pressedButton.IsLit;
        ClearAll();
        if (!returnsToAll) SetLit(pressedButton, isLit: true);
        else if (AllButton != null) SetLit(AllButton, isLit: true);
    }

    public void SelectButton(int buttonIndex)
    {
        if (FindButton(buttonIndex) is not { CurrentState: not CommonSortButton.State.GreyedOut } pressedButton) return;
        bool shouldLight = !pressedButton.IsLit || pressedButton == AllButton;
        if (pressedButton == AllButton) ClearAll();
        AllButton?.EnableButtonColor(false);
        SetLit(pressedButton, shouldLight);

        // When all single choices are lit, or none, the button for all values stands for them.
        int litCount = m_button.Count(static button => button.IsLit);
        bool areAllSinglesLit = litCount + 1 >= VisibleButtonCount;
        if (areAllSinglesLit) ClearAll();
        else if (litCount > 0) return;
        if (AllButton != null) SetLit(AllButton, isLit: true);
    }

    protected override void Reset()
    {
        base.Reset();
        setHierarchy(out m_label);
        setHierarchyArray(out m_button);
    }

    protected override void Made()
    {
        for (int i = 0; i < m_button.Length; i++)
        {
            int buttonIndex = i;
            SetDelegate(i, _ =>
            {
                if (m_isMultiPress) SelectButton(buttonIndex);
                else SelectOneButton(buttonIndex);
            });
        }
    }

    void SetLit(CommonFilterButton button, bool isLit)
    {
        button.EnableButtonColor(isLit);
        if (isLit) SelectedButton = button;
    }

    void ClearAll()
    {
        foreach (var button in m_button) button.EnableButtonColor(false);
    }

    CommonFilterButton? FindButton(int index)
    {
        if ((uint)index < m_button.Length) return m_button[index];
        App.Assert("[CommonTab] ヒエラルキーにボタンがセットされていない,もしくは,指定されたindexが不適切.");
        return null;
    }
}
