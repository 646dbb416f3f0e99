namespace Quorel.Engine.Timelines;

/// <summary>A track while it plays.</summary>
public abstract class TrackMixer
{
    /// <summary>Once, before the first frame.</summary>
    protected internal virtual void OnGraphStart() { }

    /// <summary>Whenever the director is evaluated.</summary>
    protected internal abstract void ProcessFrame(SceneObject? bound);
}
