namespace Quorel.Features.Work;

/// <summary>A band that runs across the whole screen when a shift begins or ends.</summary>
public sealed class ArbeitBeltMain : Component
{
    [Authored, Plays("InOut")] Animator m_anime = null!;

    public void InOut(Action? finish = null)
    {
        Object.Active = true;
        m_anime.Restart("InOut", () =>
        {
            Object.Active = false;
            finish?.Invoke();
        });
    }
}
