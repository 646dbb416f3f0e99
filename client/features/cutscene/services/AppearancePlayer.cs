namespace Quorel.Features.Cutscene.Services;

/// <summary>
/// Shows a lent object from its first animator state to its last, in step with a cut-scene of any speed. Only the last
/// state plays in its own time, since the event or clip is over by then. A returned object is forgotten, since it may
/// be lent again.
/// </summary>
sealed class AppearancePlayer
{
    Appearance? m_appearance;
    string m_currentClipName = "";
    float m_prevStartTime;

    public void Begin(Appearance? appearance)
    {
        EndAtOnce();
        m_appearance = appearance;
        if (appearance is { } one) animePlay(one.Animator, one.EnterState, 0);
    }

    /// <param name="seconds">The seconds since the event or clip began.</param>
    public void playSync(float seconds)
    {
        if (m_appearance is not { Animator: var anime, StayState: var stays } || !anime.IsLive()
            || anime.State != m_currentClipName)
            return;
        if (stays.Length > 0 && m_currentClipName != stays
            && seconds - m_prevStartTime >= anime.Length) animePlay(anime, stays, m_prevStartTime + anime.Length);
        if (anime.Length > 0) anime.Play(m_currentClipName, (seconds - m_prevStartTime) / anime.Length);
    }

    /// <summary>Stops the animation until the cut-scene goes on.</summary>
    public void Pause()
    {
        if (m_appearance is { Animator: var anime } && anime.IsLive()) anime.Weight = 0;
    }

    /// <summary>Plays the last state to its end, and then gives the object back.</summary>
    public void End()
    {
        if (m_appearance is not { } one) return;
        m_appearance = null;
        // The lender waits for the end, since the event's sequence may be switched off in the same frame.
        if (!one.Animator.IsLive() || !one.Animator.Play(one.LeaveState, 0) || !one.Lender.IsActive)
            one.Lender.Remove(one.Thing);
        else one.Lender.Run(animationEndCall(one));
    }

    public void EndAtOnce()
    {
        if (m_appearance is { } one) one.Lender.Remove(one.Thing);
        m_appearance = null;
    }

    void animePlay(Animator anime, string state, float time)
    {
        (m_currentClipName, m_prevStartTime) = (state, time);
        anime.Play(state, 0);
    }

    static IEnumerator animationEndCall(Appearance one)
    {
        do yield return null;
        while (one.Animator.IsLive() && one.Thing.ActiveInScene && one.Animator.Progress < 1);
        one.Lender.Remove(one.Thing);
    }
}
