namespace Quorel.Features.Story;

/// <summary>Starts the fades of the stage, and tells commands whether they must still wait for one.</summary>
public sealed class StoryFadeManager : Component
{
    readonly List<StoryFadePlayer> m_currentFades = [];

    /// <param name="waitType">Commands wait only for fades whose wait type is empty.</param>
    public void Fade(string waitType, StoryFadePlayer.FadeType fadeType,
        Widget component, float fadeTime, Action? onFinish = null)
    {
        var player = StoryFadePlayer.Get(component.Object);
        m_currentFades.Add(player);
        player.Fade(waitType, fadeType, component, fadeTime, () =>
        {
            m_currentFades.Remove(player);
            onFinish?.Invoke();
        });
    }

    /// <param name="waitType">Not read: each fade knows whether it is waited for.</param>
    [ForPatches] public bool WaitAllWaitFade(string waitType) => MustWaitForFade();

    /// <summary>Returns whether commands must still wait for a fade, and drops the finished ones.</summary>
    public bool MustWaitForFade()
    {
        for (int i = m_currentFades.Count - 1; i >= 0; i--)
        {
            if (m_currentFades[i].waitType != StorySetting.WaitType.Wait) continue;
            if (m_currentFades[i].isPlaying) return true;
            m_currentFades.RemoveAt(i);
        }
        return false;
    }

    public void ForceStopAll()
    {
        foreach (var player in m_currentFades.ToArray()) player.ForceEndFade();
        m_currentFades.Clear();
    }
}
