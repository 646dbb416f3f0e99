namespace Quorel.Features.Duel.Widgets;

/// <summary>The word for each star. Its end can't be seen, so nobody takes it away.</summary>
public sealed class EtudeMainBonus : Component
{
    [Authored, Plays("InOut")] Animator m_animator = null!;

    public void In() => m_animator.Restart("InOut");
}
