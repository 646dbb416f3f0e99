namespace Quorel.Ui.Chrome;

/// <summary>Plays an animation state each time its object is switched on.</summary>
public sealed class FooterAnimation : Component
{
    string? m_state;

    public static FooterAnimation Get(SceneObject animatedObject) => animatedObject.GetOrAdd<FooterAnimation>();

    public void PlayReserve(string stateName)
    {
        m_state = stateName;
        if (IsActive) Replay();
    }

    /// <summary>Plays a state once, from its beginning.</summary>
    public void Play(string stateName) => Object.Get<Animator>()?.Play(stateName, startProgress: 0);

    public void Replay()
    {
        if (m_state != null) Play(m_state);
    }

    protected override void Shown() => Replay();
}
