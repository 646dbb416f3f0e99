namespace Quorel.Features.Digest;

/// <summary>Something that comes after the show, and goes again.</summary>
public abstract class DigestMainAnimator : Component
{
    [Authored, Plays("In", "Out")] Animator m_animator = null!;

    protected IEnumerator In() => Play("In");

    /// <summary>It doesn't come back.</summary>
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
