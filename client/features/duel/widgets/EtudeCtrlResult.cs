using System.Collections;

namespace Quorel.Features.Duel.Widgets;

/// <summary>The paper on which the points are counted.</summary>
public sealed class EtudeCtrlResult : Component
{
    [Authored, Plays("Off", "In")] Animator m_animator = null!;

    /// <summary>Until it lies there.</summary>
    public IEnumerator In()
    {
        m_animator.Restart("In");
        yield return Wait.Seconds(m_animator.Length);
    }
}
