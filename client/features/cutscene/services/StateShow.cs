using System.Collections;

namespace Quorel.Features.Cutscene.Services;

/// <summary>
/// Keeps the states of an animator in step with a cut-scene: whatever its speed, a state stands where the cut-scene's time says. The last state
/// plays by itself, when the cut-scene has no more time for it.
/// </summary>
sealed class StateShow
{
    Animator? m_anime;
    string m_state = "", m_next = "";
    float m_since;

    /// <param name="next">Follows when the state has run through.</param>
    public void Play(Animator anime, string state, string next = "")
    {
        (m_anime, m_state, m_next, m_since) = (anime, state, next, 0);
        anime.Play(state, 0);
    }

    /// <param name="seconds">Since the event or clip began.</param>
    public void Sync(float seconds)
    {
        if (!m_anime.IsLive() || m_anime.State != m_state) return;
        if (m_next.Length > 0 && seconds - m_since >= m_anime.Length)
        {
            m_since += m_anime.Length;
            (m_state, m_next) = (m_next, "");
            m_anime.Play(m_state, 0);
        }
        if (m_anime.Length > 0) m_anime.Play(m_state, (seconds - m_since) / m_anime.Length);
    }

    /// <summary>Plays a state to its end, and then gives the object back.</summary>
    /// <param name="on">Lives longer than the event: its sequence may be switched off in the same frame.</param>
    public void End(string state, Component on, Action<SceneObject> finish, SceneObject shown)
    {
        var anime = m_anime;
        m_anime = null;
        if (!anime.IsLive() || !anime.Play(state, 0) || !on.IsActive) finish(shown);
        else on.Run(Wait(anime, finish, shown));
    }

    public void Drop() => m_anime = null;

    static IEnumerator Wait(Animator anime, Action<SceneObject> finish, SceneObject shown)
    {
        do yield return null;
        while (anime.IsLive() && anime.Object.ActiveInScene && anime.Progress < 1);
        finish(shown);
    }
}
