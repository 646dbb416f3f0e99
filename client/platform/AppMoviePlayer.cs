using Quorel.Engine.Movies;

namespace Quorel.Platform;

/// <summary>Shows a movie on the picture of its object. The owner calls the setup and each update.</summary>
public sealed class AppMoviePlayer : MoviePlayer
{
    /// <summary>
    /// Whether the picture keeps its own texture while there is no movie. A picture without this is hidden.
    /// </summary>
    [Authored] bool m_useOriginalMaterial;

    Picture? m_render;
    SpriteTexture? m_spriteTexture;
    Texture? m_originalMaterial;

    public float Volume => SoundVolume;

    public void onAwake()
    {
        Close();
        SetVolume(1);
        SetLoop(false);
    }

    /// <param name="mode">Without effect, as movies are only read from files.</param>
    public void SetMoviePath(string path, int mode = 0) => Open(path);

    public void onStart()
    {
        m_spriteTexture = Object.Get<SpriteTexture>();
        m_render ??= Object.Get<Picture>();
        if (m_render == null && m_spriteTexture == null) Discard();
        else m_originalMaterial = m_render?.Texture;
    }

    public void onUpdate() => AdvanceFilm();

    /// <param name="callback">Called once, when the movie has ended by itself.</param>
    public void Play(Action? callback = null)
    {
        Start();
        if (callback != null) Run(CheckEnd(callback));
    }

    IEnumerator CheckEnd(Action callback)
    {
        yield return null;
        do yield return Wait.FrameEnd;
        while (State != MovieState.Ended);
        callback();
    }

    [ForPatches] public void Pause()
    {
        if (!IsPaused) Pause(pause: true);
    }

    [ForPatches] public void Resume()
    {
        if (IsPaused) Pause(pause: false);
    }

    [ForPatches] public bool IsPause() => IsPaused || State == MovieState.Stopped;
    [ForPatches] public MovieState Status() => State;
    public void SetLoop(bool loop) => Loops = loop;
    public void SetVolume(float volume) => SoundVolume = volume;

    public void onDestroy()
    {
        Close();
        if (m_render.IsLive())
        {
            m_render.Texture = m_originalMaterial;
            m_render.Enabled = m_useOriginalMaterial;
        }
        m_originalMaterial = null;
    }

    protected override void OnFrameChanged()
    {
        if (m_spriteTexture.IsLive() && Frame != null) m_spriteTexture.Texture = Frame;
        else
            if (m_render.IsLive())
            {
                m_render.Texture = Frame ?? m_originalMaterial;
                m_render.Enabled = Frame != null || m_useOriginalMaterial;
            }
    }
}
