using Quorel.Engine.Sound;
using SkiaSharp;

namespace Quorel.Engine.Movies;

public enum MovieState { Stopped, Playing, Ended, Failed }

/// <summary>
/// Plays a movie into a texture, at the pace of its sound. The owner calls <see cref="Advance"/> once a frame. Another
/// thread reads the next picture ahead; when that comes late, the pictures that were due meanwhile are left out.
/// </summary>
public class MoviePlayer : Component
{
    /// <summary>The most seconds between picture and sound, fewer than anybody sees.</summary>
    const double FarthestFromSound = 0.05;

    readonly SoundGroup m_group = new();
    MovieFile? m_movie;
    Task<bool>? m_coming;
    byte[] m_next = [];
    Playback m_sound;
    int m_shown = -1, m_asked = -1;
    double m_time;
    float m_volume = 1;

    public MovieState State { get; private set; }

    /// <summary>The picture that is shown now; null before the first.</summary>
    public Texture? Frame { get; private set; }
    public bool Loops { get; set; }
    public bool IsPaused { get; private set; }

    /// <summary>The volume of the sound, from 0 to 1.</summary>
    protected float SoundVolume
    {
        get => m_volume;
        set => m_group.Volume = m_volume = value;
    }

    /// <summary>Called when <see cref="Frame"/> has got its texture, or has lost it.</summary>
    protected virtual void OnFrameChanged() { }

    /// <summary>
    /// Opens a movie, in place of the last one. A file that can't be played leaves the state
    /// <see cref="MovieState.Failed"/>.
    /// </summary>
    public void Open(string path)
    {
        Close();
        try { m_movie = MovieFile.Open(path); }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            State = MovieState.Failed;
        }
    }

    public void Start()
    {
        if (m_movie == null) return;
        // A picture that is still being read keeps its own place in memory.
        if (m_coming is { IsCompleted: false }) m_next = [];
        m_coming = null;
        Pause(false);
        (State, m_time, m_shown, m_asked) = (MovieState.Playing, 0, -1, -1);
        m_sound.Stop(false);
        var cue = new Cue("movie", CueKind.Effect, 0, 0);
        m_sound = SoundServer.Current is { } server
            ? new(server.Mixer.Start(cue, m_movie.Sound, new(Loop: false, Priority: 100), m_group))
            : default;
    }

    public void Pause(bool pause) => m_group.Paused = IsPaused = pause;

    public void Close()
    {
        m_sound.Stop(false);
        m_movie?.Dispose();
        (m_movie, m_coming, m_next) = (null, null, []);
        State = MovieState.Stopped;
        if (Frame == null) return;
        Frame.Dispose();
        Frame = null;
        OnFrameChanged();
    }

    /// <summary>Moves the movie on by a frame of the game.</summary>
    public void Advance()
    {
        if (m_movie == null || State != MovieState.Playing) return;
        if (!IsPaused) m_time = Now();
        int due = (int)(m_time * m_movie.Rate);
        if (due >= m_movie.Count)
        {
            if (Loops) Start();
            else State = MovieState.Ended;
            return;
        }
        if (m_coming is { IsCompleted: true } && m_asked <= due)
        {
            Show(m_coming.IsCompletedSuccessfully && m_coming.GetAwaiter().GetResult());
            m_coming = null;
        }
        int next = Math.Max(due, m_shown + 1);
        if (m_coming != null || next >= m_movie.Count) return;
        if (m_next.Length == 0) m_next = new byte[m_movie.Width * m_movie.Height * 4];
        var (movie, into) = (m_movie, m_next);
        m_asked = next;
        m_coming = Task.Run(() => Read(movie, next, into));
    }

    /// <summary>
    /// Returns the movie's time. The sound tells its own in steps of some frames, between which the movie goes on
    /// evenly.
    /// </summary>
    double Now()
    {
        double even = m_time + Time.RealStep;
        return m_sound.IsPlaying && Math.Abs(even - m_sound.Time) > FarthestFromSound ? m_sound.Time : even;
    }

    void Show(bool isRead)
    {
        m_shown = m_asked;
        if (!isRead || m_movie == null) return;
        bool first = Frame == null;
        Frame ??= new(m_movie.Width, m_movie.Height, new byte[m_next.Length], "movie") { Changes = true };
        m_next.CopyTo(Frame.Pixels!, 0);
        Frame.Touch(0, Frame.Height);
        if (first) OnFrameChanged();
    }

    static unsafe bool Read(MovieFile movie, int number, byte[] pixels)
    {
        using var data = SKData.CreateCopy(movie.Picture(number));
        using var codec = SKCodec.Create(data);
        if (codec == null || codec.Info.Width != movie.Width || codec.Info.Height != movie.Height) return false;
        var form = new SKImageInfo(movie.Width, movie.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        fixed (byte* into = pixels) return codec.GetPixels(form, (nint)into) == SKCodecResult.Success;
    }

    protected override void Gone() => Close();
}
