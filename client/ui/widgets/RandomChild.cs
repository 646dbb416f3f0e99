namespace Quorel.Ui.Widgets;

/// <summary>
/// Keeps one of its object's children by chance, each as likely as its weight, and discards the others, so that things
/// made from one template differ.
/// </summary>
public sealed class RandomChild : Component
{
    [Authored] public int[] m_weights = [];

    /// <summary>
    /// Whether another child may be chosen later, so that the other children are hidden instead of discarded.
    /// </summary>
    [Authored] public bool m_canChooseAgain;

    public void Choose(Random random)
    {
        var children = Object.Children.ToArray();
        // The drawn number lies in the share of one child: the shares follow each other, each as long as its weight.
        int drawnNumber = random.Next(m_weights.Sum()), keptIndex = 0;
        while (drawnNumber >= m_weights[keptIndex]) drawnNumber -= m_weights[keptIndex++];
        for (int i = 0; i < children.Length; i++)
            if (m_canChooseAgain) children[i].Active = i == keptIndex;
            else if (i != keptIndex) children[i].DiscardNow();
    }
}
