namespace Quorel.Engine.Timelines;

/// <summary>Tracks that play side by side. Each drives one object, which the director binds to it.</summary>
public class TimelineAsset
{
    public string Name { get; set; } = "";
    public TimelineTrack[] Tracks { get; set; } = [];

    /// <summary>In seconds, as all times here.</summary>
    public double Duration { get; set; }

    /// <summary>The tracks have become mixers and clips.</summary>
    protected internal virtual void OnBuilt() { }
}
