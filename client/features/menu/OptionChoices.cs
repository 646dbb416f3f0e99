namespace Quorel.Features.Menu;

/// <summary>
/// A row of buttons for an option. The owner hears which button is pressed, and decides which of them are lit.
/// </summary>
public sealed class OptionChoices : Component
{
    [Authored] CommonSortButton[] m_choice = [];

    /// <summary>Called with the index of the pressed button, from 0.</summary>
    public Action<int>? Pressed { get; set; }

    /// <param name="bits">The buttons to light. Bit 0 is the first one.</param>
    public void LightButtons(int bits)
    {
        for (int i = 0; i < m_choice.Length; i++) m_choice[i].EnableButtonColor((bits >> i & 1) == 1);
    }

    protected override void Made()
    {
        for (int i = 0; i < m_choice.Length; i++)
        {
            int index = i;
            m_choice[i].SetDelegate(_ => Pressed?.Invoke(index));
        }
    }
}
