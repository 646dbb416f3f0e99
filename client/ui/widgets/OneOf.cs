namespace Quorel.Ui.Widgets;

/// <summary>
/// Keeps one of its children, each as likely as its weight, and lets the others go. So nothing is twice the same.
/// </summary>
public sealed class OneOf : Component
{
    [Authored] public int[] m_weights = [];

    /// <summary>It's asked more than once, so the others stay, unseen.</summary>
    [Authored] public bool m_isAnew;

    public void Choose(Random random)
    {
        var children = Object.Children.ToArray();
        int draw = random.Next(m_weights.Sum()), kept = 0;
        while ((draw -= m_weights[kept]) >= 0) kept++;
        for (int i = 0; i < children.Length; i++)
            if (m_isAnew) children[i].Active = i == kept;
            else if (i != kept) children[i].DiscardNow();
    }
}
