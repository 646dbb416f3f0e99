/*
 * Drives one track's clips by the director's clock. OnGraphStart takes over the behaviours from
 * CreatedBehaviours and inits them; after that, ProcessFrame compares the time with each clip's
 * bounds and calls the matching method on it.
 */
using Quorel.Engine.Timelines;

namespace Quorel.Features.Cutscene.Clips;

/// <summary>Tells each clip of its track where the time stands.</summary>
public abstract class CustomBaseMixerBehaviour : TrackMixer
{
    /// <summary>
    /// Starts at -1 so that a first frame at time 0 doesn't count as a pause.
    /// </summary>
    double m_prevTime = -1;
    protected List<CustomBaseClipBehaviour> m_behaviours = [];

    public TimelineDirector director { get; internal set; } = null!;

    /// <summary>The speed of the director's helper.</summary>
    public double Speed { get; internal set; }
    internal List<CustomBaseClipBehaviour> CreatedBehaviours { private get; set; } = [];

    protected override void OnGraphStart()
    {
        m_behaviours = CreatedBehaviours;
        foreach (var behaviour in m_behaviours) behaviour.init();
    }

    protected override void ProcessFrame(SceneObject? boundObject)
    {
        if (m_behaviours.Count == 0) return;
        double time = director.Time;
        for (int i = 0; i < m_behaviours.Count; i++)
        {
            var behaviour = m_behaviours[i];
            // The start belongs to the clip and the end doesn't: with Start 2 and End 5, time 5
            // already goes to OnAfterClip.
            if (time < behaviour.clip.Start) behaviour.OnBeforeClip();
            else if (time < behaviour.clip.End) behaviour.OnClip(time, time == m_prevTime);
            else behaviour.OnAfterClip();
        }
        m_prevTime = time;
    }

    public virtual void OnSetSpeed(double speed)
    {
        Speed = speed;
        foreach (var behaviour in m_behaviours) behaviour.OnSetSpeed(speed);
    }
}
