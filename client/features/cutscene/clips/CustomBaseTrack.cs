/*
 * Turns the authored clips of a track into a mixer that can play them. CreateMixer copies the
 * behaviours in clip order and ties them to the bound object; the mixer inits them when its graph
 * starts.
 */
using Quorel.Engine.Timelines;

namespace Quorel.Features.Cutscene.Clips;

/// <summary>A clip as it is authored, with what it does.</summary>
public abstract class CustomBaseAsset<T> : TimelineClip where T : CustomBaseClipBehaviour, new()
{
    public T behaviour { get; set; } = new();
}

/// <summary>A track of clips of one kind.</summary>
public abstract class CustomBaseTrack<Asset, PBehavior, Mixer> : TimelineTrack where Asset : CustomBaseAsset<PBehavior>
    where PBehavior : CustomBaseClipBehaviour, new() where Mixer : CustomBaseMixerBehaviour, new()
{
    public Asset[] Clips { get; set; } = [];

    public override TrackMixer CreateMixer(TimelineDirector director, SceneObject? boundObject)
    {
        var helper = director.Object.Get<DirectorHelper>();
        var mixer = new Mixer { director = director, CreatedBehaviours = [.. Clips.Select(CreateBehaviour)] };
        helper?.AddMixer(mixer);
        return mixer;

        CustomBaseClipBehaviour CreateBehaviour(Asset clip)
        {
            // The copy is shallow: plain values are separate, but an object such as a Data
            // instance stays shared with the authored clip.
            var behaviour = clip.behaviour.Copy();
            behaviour.owner = boundObject;
            behaviour.clip = clip;
            behaviour.helper = helper;
            return behaviour;
        }
    }
}
