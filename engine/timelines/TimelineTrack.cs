using System.Text.Json.Serialization;

namespace Quorel.Engine.Timelines;

[JsonConverter(typeof(TypeNames<TimelineTrack>))]
public abstract class TimelineTrack
{
    public string Name { get; set; } = "";

    /// <summary>Makes the mixer, which decides in every frame which clips play.</summary>
    public abstract TrackMixer CreateMixer(TimelineDirector director, SceneObject? boundObject);
}
