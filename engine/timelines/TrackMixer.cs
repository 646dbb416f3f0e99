namespace Quorel.Engine.Timelines;

/// <summary>Plays the clips of one track for a director.</summary>
public abstract class TrackMixer
{
    /// <summary>Called once, before the first frame.</summary>
    protected internal virtual void OnGraphStart() { }

    /// <summary>Called whenever the director is evaluated.</summary>
    protected internal abstract void ProcessFrame(SceneObject? boundObject);
}
