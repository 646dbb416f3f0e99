namespace Quorel.Features.Menu;

/// <summary>
/// A row of buttons for an option. The owner hears which button is pressed, and decides which of them are lit.
/// </summary>
public sealed class OptionChoices : Component
{
    [Authored] CommonSortButton[] m_choice = [];

    /// <summary>Called with the index of the pressed button, from 0.</summary>
    public Action<int>? Pressed { get; set; }

    /// <param name="index">The index of the only button that is lit, from 0.</param>
    public void LightButton(int index) => LightButtons(1 << index);

    /// <param name="bits">The buttons to light. Bit 0 is the first one.</param>
    public void LightButtons(int bits)
    {
        for (int i = 0; i < m_choice.Length; i++)
        {
            bool isLit = (bits >> i & 1) == 1;
            m_choice[i].EnableButtonColor(isLit);
        }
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
