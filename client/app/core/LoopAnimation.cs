namespace Quorel.Core;

/// <summary>Keeps the looping state of its object's animator in step with loops of other objects.</summary>
public sealed class LoopAnimation : Component
{
    LoopAnimationManager? m_manager;
    Animator? m_anime;

    public void Init(LoopAnimationManager? manager) => m_manager = manager;

    /// <summary>Moves a state, or the one that plays, to the time that all loops of its length share.</summary>
    public void Synchronism(string? name = null)
    {
        if (!m_manager.IsLive() || !Object.ActiveInScene
            || (m_anime ??= Object.Get<Animator>()) is not { Loops: true } anime)
            return;
        anime.Play(name ?? anime.State, m_manager.GetCurrentTime(anime.Length) / anime.Length);
    }

    protected override void AfterTick(float step) => Synchronism();
}
