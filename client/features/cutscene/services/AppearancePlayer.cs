namespace Quorel.Features.Cutscene.Services;

/// <summary>
/// Shows an object of a pool from its first animator state to its last, in step with a cut-scene of any speed. Only the
/// last state plays in its own time, since the event or clip is over by then. A returned object is forgotten, since it
/// may be used again.
/// </summary>
sealed class AppearancePlayer
{
    Appearance? m_appearance;
    string m_currentClipName = "";
    float m_prevStartTime;

    public void Begin(Appearance? newAppearance)
    {
        EndAtOnce();
        m_appearance = newAppearance;
        if (newAppearance is { } appearance) animePlay(appearance.Animator, appearance.EnterState, time: 0);
    }

    /// <param name="seconds">The seconds since the event or clip began.</param>
    public void playSync(float seconds)
    {
        if (m_appearance is not { Animator: var animator, StayState: var stayState } || !animator.IsLive()
            || animator.State != m_currentClipName)
            return;
        bool hasEntered = seconds - m_prevStartTime >= animator.Length;
        if (stayState.Length > 0 && m_currentClipName != stayState && hasEntered)
            animePlay(animator, stayState, m_prevStartTime + animator.Length);
        if (animator.Length > 0) animator.Play(m_currentClipName, (seconds - m_prevStartTime) / animator.Length);
    }

    /// <summary>Stops the animation until the cut-scene goes on.</summary>
    public void Pause()
    {
        if (m_appearance is { Animator: var animator } && animator.IsLive()) animator.Weight = 0;
    }

    /// <summary>Plays the last state to its end, and then gives the object back.</summary>
    public void End()
    {
        if (m_appearance is not { } appearance) return;
        m_appearance = null;
        // The lender waits for the end, since the event's sequence may be switched off in the same frame.
        if (appearance.Animator.IsLive() && appearance.Animator.Play(appearance.LeaveState, startProgress: 0)
            && appearance.Service.IsActive)
            appearance.Service.Run(animationEndCall(appearance));
        else appearance.Service.Remove(appearance.Thing);
    }

    public void EndAtOnce()
    {
        if (m_appearance is { } appearance) appearance.Service.Remove(appearance.Thing);
        m_appearance = null;
    }

    void animePlay(Animator animator, string state, float time)
    {
        m_currentClipName = state;
        m_prevStartTime = time;
        animator.Play(state, startProgress: 0);
    }

    static IEnumerator animationEndCall(Appearance appearance)
    {
        do yield return null;
        while (appearance.Animator.IsLive() && appearance.Thing.ActiveInScene && appearance.Animator.Progress < 1);
        appearance.Service.Remove(appearance.Thing);
    }
}
