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
    const double MaxSoundDrift = 0.05;

    readonly SoundGroup m_soundGroup = new();
    MovieFile? m_movie;
    Task<bool>? m_readTask;
    byte[] m_nextPixels = [];
    Playback m_sound;
    int m_shownPictureIndex = -1, m_requestedPictureIndex = -1;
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
        set => m_soundGroup.Volume = m_volume = value;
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
        // Another thread may still be reading a picture into these bytes, so the movie begins anew with others.
        if (m_readTask is { IsCompleted: false }) m_nextPixels = [];
        m_readTask = null;
        Pause(pause: false);
        State = MovieState.Playing;
        m_time = 0;
        m_shownPictureIndex = -1;
        m_requestedPictureIndex = -1;
        m_sound.Stop(fade: false);
        m_sound = default;
        if (SoundSystem.Current is not { } soundSystem) return;
        var cue = new Cue("movie", CueKind.Effect, StreamNumber: 0, SoundIndex: 0);
        m_sound = new(soundSystem.Mixer.Start(cue, m_movie.Sound, new(Loop: false, Priority: 100), m_soundGroup));
    }

    public void Pause(bool pause) => m_soundGroup.Paused = IsPaused = pause;

    public void Close()
    {
        m_sound.Stop(fade: false);
        m_movie?.Dispose();
        m_movie = null;
        m_readTask = null;
        m_nextPixels = [];
        State = MovieState.Stopped;
        if (Frame == null) return;
        Frame.Dispose();
        Frame = null;
        OnFrameChanged();
    }

    /// <summary>Moves the movie on by a frame of the game.</summary>
    public void AdvanceFilm()
    {
        if (m_movie == null || State != MovieState.Playing) return;
        if (!IsPaused) m_time = ComputeTime();
        int duePictureIndex = (int)(m_time * m_movie.Rate);
        if (duePictureIndex >= m_movie.Count)
        {
            if (Loops) Start();
            else State = MovieState.Ended;
            return;
        }
        if (m_readTask is { IsCompleted: true } && m_requestedPictureIndex <= duePictureIndex)
        {
            bool wasReadWell = m_readTask.IsCompletedSuccessfully && m_readTask.GetAwaiter().GetResult();
            ShowPicture(wasReadWell);
            m_readTask = null;
        }
        int nextPictureIndex = Math.Max(duePictureIndex, m_shownPictureIndex + 1);
        if (m_readTask != null || nextPictureIndex >= m_movie.Count) return;
        if (m_nextPixels.Length == 0) m_nextPixels = new byte[m_movie.Width * m_movie.Height * 4];
        var (movie, pixels) = (m_movie, m_nextPixels);
        m_requestedPictureIndex = nextPictureIndex;
        m_readTask = Task.Run(() => ReadPicture(movie, nextPictureIndex, pixels));
    }

    /// <summary>
    /// Returns the movie's time. The sound tells its own in steps of some frames, between which the movie goes on
    /// evenly.
    /// </summary>
    double ComputeTime()
    {
        double expectedTime = m_time + Time.RealStep;
        bool isTooFarFromSound = m_sound.IsPlaying && Math.Abs(expectedTime - m_sound.Time) > MaxSoundDrift;
        return isTooFarFromSound ? m_sound.Time : expectedTime;
    }

    void ShowPicture(bool wasReadWell)
    {
        m_shownPictureIndex = m_requestedPictureIndex;
        if (!wasReadWell || m_movie == null) return;
        bool isFirstPicture = Frame == null;
        Frame ??= new(m_movie.Width, m_movie.Height, new byte[m_nextPixels.Length], "movie") { IsChangeable = true };
        m_nextPixels.CopyTo(Frame.Pixels!, 0);
        Frame.MarkChanged(firstRow: 0, Frame.Height);
        if (isFirstPicture) OnFrameChanged();
    }

    static unsafe bool ReadPicture(MovieFile movie, int number, byte[] pixels)
    {
        using var data = SKData.CreateCopy(movie.ReadPicture(number));
        using var codec = SKCodec.Create(data);
        if (codec == null || codec.Info.Width != movie.Width || codec.Info.Height != movie.Height) return false;
        var info = new SKImageInfo(movie.Width, movie.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        fixed (byte* target = pixels) return codec.GetPixels(info, (nint)target) == SKCodecResult.Success;
    }

    protected override void Gone() => Close();
}
