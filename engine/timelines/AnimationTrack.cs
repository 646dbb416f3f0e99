using Quorel.Engine.Motion;

namespace Quorel.Engine.Timelines;

/// <summary>Poses its object by motion clips.</summary>
public sealed class AnimationTrack : TimelineTrack
{
    public sealed class Clip : TimelineClip
    {
        public MotionClip Motion { get; set; } = null!;
    }

    sealed class Mixer(AnimationTrack track, TimelineDirector director) : TrackMixer
    {
        protected internal override void ProcessFrame(SceneObject? boundObject)
        {
            if (boundObject == null) return;
            // The last clip that has begun counts; after its end its last pose stays.
            var clip = Array.FindLast(track.Clips, clip => clip.Start <= director.Time);
            clip?.Motion.Pose(boundObject, (float)Math.Min(director.Time - clip.Start, clip.Duration));
        }
    }

    public Clip[] Clips { get; set; } = [];
    public override TrackMixer CreateMixer(TimelineDirector director, SceneObject? boundObject) =>
        new Mixer(this, director);
}
