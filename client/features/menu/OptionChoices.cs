namespace Quorel.Features.Menu;

/// <summary>Choices side by side, which tell of their presses and are lit by their owner.</summary>
public sealed class OptionChoices : Component
{
    [Authored] CommonSortButton[] m_choice = [];

    /// <summary>Hears the place of the pressed one, from 0.</summary>
    public Action<int>? Chosen { get; set; }

    /// <param name="bits">Bit 0 lights the first one.</param>
    public void Light(int bits)
    {
        for (int i = 0; i < m_choice.Length; i++) m_choice[i].EnableButtonColor((bits >> i & 1) == 1);
    }

    protected override void Made()
    {
        for (int i = 0; i < m_choice.Length; i++)
        {
            int place = i;
            m_choice[i].SetDelegate(_ => Chosen?.Invoke(place));
        }
    }
}
