using Quorel.Engine.Movies;

namespace Quorel.Features.Movie;

/// <summary>Shows a film as large as the window allows, and advances the film with every frame.</summary>
public sealed class MediaPlayer : MoviePlayer
{
    Picture m_picture = null!;

    /// <summary>Whether the film has ended or can't be played.</summary>
    public bool IsFinished => State is MovieState.Ended or MovieState.Failed;

    /// <summary>The volume of the film's sound, from 0 to 1.</summary>
    public float Volume { set => SoundVolume = value; }

    protected override void Made()
    {
        m_picture = Object.GetOrAdd<Picture>();
        m_picture.Enabled = false; // until there is a frame
    }

    protected override void OnFrameChanged()
    {
        if (!m_picture.IsLive()) return;
        m_picture.Texture = Frame;
        m_picture.Enabled = Frame != null;
    }

    protected override void Tick(float step)
    {
        AdvanceFilm();
        if (Frame == null || Object.FindAbove<UiRoot>() is not { } root) return;
        float scale = Math.Min(root.ActiveWidth / Frame.Width, root.ActiveHeight / Frame.Height);
        m_picture.Width = (int)MathF.Round(Frame.Width * scale);
        m_picture.Height = (int)MathF.Round(Frame.Height * scale);
    }
}
