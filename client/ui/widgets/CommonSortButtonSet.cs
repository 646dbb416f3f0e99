namespace Quorel.Ui.Widgets;

/// <summary>
/// The two buttons that sort a list: one names what it is sorted by and opens the choice, the other turns the order
/// round.
/// </summary>
public sealed class CommonSortButtonSet : CommonAnimatorObject
{
    public enum ArrowType { Up, Down }

    const string SpriteNameDown = "SortBtn_Dw", SpriteNameUp = "SortBtn_Up";

    [Authored] CommonButton? m_buttonMain, m_buttonSub;
    ArrowType m_currentArrow = ArrowType.Down;

    public void SetLabel(string text) => m_buttonMain?.SetLabel(text);

    public void SetDelegateMain(Action? action) => m_buttonMain?.SetDelegate(state =>
    {
        if (state != CommonButton.State.GreyedOut) action?.Invoke();
    });

    /// <param name="action">Called with the new order.</param>
    public void SetDelegateSub(Action<ArrowType>? action) => m_buttonSub?.SetDelegate(state =>
    {
        if (state == CommonButton.State.GreyedOut) return;
        SetArrow(m_currentArrow == ArrowType.Up ? ArrowType.Down : ArrowType.Up);
        action?.Invoke(m_currentArrow);
    });

    public void SetArrow(ArrowType type)
    {
        m_currentArrow = type;
        m_buttonSub?.SetSprite(type == ArrowType.Up ? SpriteNameUp : SpriteNameDown);
    }

    protected override void Reset()
    {
        base.Reset();
        setHierarchy(out m_buttonMain, "Btn_Main");
        setHierarchy(out m_buttonSub, "Btn_Sub");
    }
}
