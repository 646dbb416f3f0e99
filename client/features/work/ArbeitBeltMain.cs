namespace Quorel.Features.Work;

/// <summary>A belt over the whole screen, with which a shift begins and ends.</summary>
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
