namespace Quorel.Features.Digest;

/// <summary>A panel that appears after a show and goes away again.</summary>
public abstract class DigestMainAnimator : Component
{
    [Authored, Plays("In", "Out")] Animator m_animator = null!;

    protected IEnumerator In() => Play("In");

    /// <summary>Moves the panel out and discards it.</summary>
    public IEnumerator Out()
    {
        yield return Play("Out");
        Object.Discard();
    }

    IEnumerator Play(string state)
    {
        m_animator.Restart(state);
        while (m_animator.Progress < 1) yield return null;
    }
}
