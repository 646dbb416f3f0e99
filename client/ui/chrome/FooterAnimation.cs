namespace Quorel.Ui.Chrome;

/// <summary>Plays a state each time its object comes on.</summary>
public sealed class FooterAnimation : Component
{
    string? m_state;

    public static FooterAnimation Get(SceneObject thing) => thing.GetOrAdd<FooterAnimation>();

    public void PlayReserve(string stateName)
    {
        m_state = stateName;
        if (IsActive) Play(stateName);
    }

    public void Play(string stateName) => Object.Get<Animator>()?.Play(stateName);

    protected override void Shown()
    {
        if (m_state != null) Play(m_state);
    }
}
