namespace Quorel.Ui.Widgets;

/// <summary>
/// Keeps one of its object's children by chance, each as likely as its weight, and discards the others, so that things
/// made from one template differ.
/// </summary>
public sealed class RandomChild : Component
{
    [Authored] public int[] m_weights = [];

    /// <summary>Whether there will be further choices, so that the other children are only hidden.</summary>
    [Authored] public bool m_isAnew;

    public void Choose(Random random)
    {
        var children = Object.Children.ToArray();
        int draw = random.Next(m_weights.Sum()), keptIndex = 0;
        while ((draw -= m_weights[keptIndex]) >= 0) keptIndex++;
        for (int i = 0; i < children.Length; i++)
            if (m_isAnew) children[i].Active = i == keptIndex;
            else if (i != keptIndex) children[i].DiscardNow();
    }
}
