namespace Quorel.Engine.Timelines;

/// <summary>Tracks that play side by side. Each drives one object, which the director binds to it.</summary>
public class TimelineAsset
{
    public string Name { get; set; } = "";
    public TimelineTrack[] Tracks { get; set; } = [];

    /// <summary>The length in seconds.</summary>
    public double Duration { get; set; }

    /// <summary>Called when the mixers of all tracks have been made.</summary>
    protected internal virtual void OnBuilt() { }
}
