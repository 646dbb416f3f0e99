namespace Quorel.Features.Member;

/// <summary>A row of buttons, of which one is lit.</summary>
public sealed class ChoiceRow : Component
{
    [Authored] CommonSortButton[] m_choice = [];

    /// <summary>The index of the lit button, from 0.</summary>
    public int ChosenIndex
    {
        get;
        set
        {
            field = value;
            for (int i = 0; i < m_choice.Length; i++) m_choice[i].EnableButtonColor(i == value);
        }
    }

    protected override void Made()
    {
        for (int i = 0; i < m_choice.Length; i++)
        {
            int index = i;
            m_choice[i].SetDelegate(_ => ChosenIndex = index);
        }
    }
}
