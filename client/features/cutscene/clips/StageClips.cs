using System.Text.Json.Serialization;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Clips;

/// <summary>Marks the part of a timeline that counts as the performance, and tells how much of it has passed.</summary>
public sealed class CustomPerformanceTimeBehaviour : CustomBaseClipBehaviour
{
    public sealed record PerformanceTimeData(float LengthTime, float StartTime, float EndTime)
        : FPerformanceTimeData(LengthTime, StartTime, EndTime);

    protected override void onPlay() =>
        TimelineManager.Instance?.SetPerformanceTime( // starts the clock that shows what is left of the play
            new PerformanceTimeData((float)clip.Duration, (float)clip.Start, (float)clip.End));
    protected override void onProcess(double time) => TimelineManager.Instance?.UpdatePerformanceTime((float)time);
    protected override void onFinish() => TimelineManager.Instance?.UpdatePerformanceTime((float)clip.Duration);
}

public sealed class CustomPerformanceTimeAsset : CustomBaseAsset<CustomPerformanceTimeBehaviour>;
public sealed class CustomPerformanceTimeMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomPerformanceTimeTrack
    : CustomBaseTrack<CustomPerformanceTimeAsset, CustomPerformanceTimeBehaviour, CustomPerformanceTimeMixerBehaviour>;

/// <summary>Puts the track's object under another parent until the next clip begins.</summary>
public sealed class CustomParentBehaviour : CustomBaseClipBehaviour
{
    public string parentPath { get; set; } = "";
    public bool isKeep { get; set; }
    public Data data { get; set; } = new();

    /// <summary>Where an object stands under its new parent: at a given place, or otherwise in the middle.</summary>
    public sealed class Data
    {
        public bool isSetPos;
        public Vector3 setPos;
    }

    [JsonIgnore] public SceneObject? parent { get; set; }

    /// <summary>The path wins when both path and parent are set and differ.</summary>
    protected override void onInit() => parent = Scene.Current.Find(parentPath) ?? parent;

    /// <summary>Takes the path from the parent, since only the path is saved.</summary>
    [ForPatches] public void UpdateParentPath()
    {
        if (parent.IsLive()) parentPath = parent.GetTransformPath();
    }

    /// <summary>Puts the clip's object under its new parent.</summary>
    /// <returns>The previous parent, or null when nothing moved.</returns>
    public SceneObject? SetParent()
    {
        if (!owner.IsLive()) return null;
        parent = parent.LiveOrNull() ?? Scene.Current.Find(parentPath);
        if (parent != null) return SetParent(parent);
        App.Assert("Pathの設定が正しくありません " + owner.Name);
        return null;
    }

    public SceneObject? SetParent(SceneObject newParent)
    {
        if (!owner.IsLive() || owner.Parent == newParent) return null;
        var previousParent = owner.Parent;
        ParentService.PutUnderAndAlign(owner, newParent);
        TimelineManager.Instance?.Parent.Change(owner, isKeep);
        if (data.isSetPos) owner.Position = data.setPos;
        return previousParent;
    }
}

public sealed class CustomParentAsset : CustomBaseAsset<CustomParentBehaviour>;

public sealed class CustomParentMixerBehaviour : CustomBaseMixerBehaviour
{
    protected override void ProcessFrame(SceneObject? boundObject)
    {
        base.ProcessFrame(boundObject);
        CustomParentBehaviour? currentBehaviour = null;
        foreach (var behaviour in m_behaviours)
        {
            if (behaviour.clip.Start > director.Time) break;
            currentBehaviour = (CustomParentBehaviour)behaviour;
        }
        currentBehaviour?.SetParent();
    }
}

public sealed class CustomParentTrack
    : CustomBaseTrack<CustomParentAsset, CustomParentBehaviour, CustomParentMixerBehaviour>;

/// <summary>Plays a role on the figure or thing of the track.</summary>
public sealed class CustomRoleBehaviour : CustomBaseClipBehaviour
{
    public Role role { get; set; } = new();

    RolePlayer? m_player;

    protected override void onInit()
    {
        m_player = new(role, FindOwner);
        m_player.Begin(owner);
    }

    protected override void onProcess(double time) => m_player!.Show((float)time);

    SceneObject? FindOwner(string track)
    {
        if (helper?.Director is not { Asset: { } asset } director) return null;
        int trackIndex = Array.FindIndex(asset.Tracks, one => one.Name == track);
        return trackIndex < 0 ? null : director.Binding(trackIndex);
    }
}

public sealed class CustomRoleAsset : CustomBaseAsset<CustomRoleBehaviour>;
public sealed class CustomRoleMixerBehaviour : CustomBaseMixerBehaviour;
public sealed class CustomRoleTrack : CustomBaseTrack<CustomRoleAsset, CustomRoleBehaviour, CustomRoleMixerBehaviour>;
