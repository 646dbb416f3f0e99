using Quorel.Engine.Timelines;

namespace Quorel.Features.Cutscene.Clips;

/// <summary>From one value to another. Clips that overlap, or come and go gradually, are blended.</summary>
public abstract class CustomTweenBehaviour : CustomBaseClipBehaviour
{
    public Vector3 from { get; set; }
    public Vector3 to { get; set; }
    public EasingType tweenType { get; set; }

    /// <param name="currentTime">Seconds since the clip's start.</param>
    public Vector3 GetValue(double currentTime)
    {
        float t = (float)(currentTime / clip.Duration);
        return new(tweenType.Tween(from.X, to.X, t), tweenType.Tween(from.Y, to.Y, t), tweenType.Tween(from.Z, to.Z, t));
    }

    protected abstract void Put(SceneObject thing, Vector3 value);

    protected override void onFinish()
    {
        if (clip.EaseOut == 0 && owner.IsLive()) Put(owner, to);
    }
}

public abstract class TweenMixer : CustomBaseMixerBehaviour
{
    protected override void ProcessFrame(SceneObject? bound)
    {
        base.ProcessFrame(bound);
        if (bound != null) Blend(bound);
    }

    protected abstract void Blend(SceneObject bound);

    /// <summary>What all clips make of the value now. After the last one its end stays.</summary>
    protected Vector3 Sum(Vector3 now)
    {
        var (sum, total, last) = (Vector3.Zero, 0f, (CustomTweenBehaviour?)null);
        foreach (var behaviour in m_behaviours)
        {
            var tween = (CustomTweenBehaviour)behaviour;
            if (director.Time > tween.clip.End) last = tween;
            float weight = tween.clip.WeightAt(director.Time);
            if (weight == 0) continue;
            sum += tween.GetValue(director.Time - tween.clip.Start) * weight;
            total += weight;
        }
        return total > 0 ? sum + now * (1 - total) : last?.to ?? now;
    }
}

public sealed class CustomTweenPositionBehaviour : CustomTweenBehaviour
{
    protected override void Put(SceneObject thing, Vector3 value) => thing.Place = value;
}

public sealed class CustomTweenPositionMixerBehaviour : TweenMixer
{
    protected override void Blend(SceneObject bound) => bound.Place = Sum(bound.Place);
}

public sealed class CustomTweenPositionAsset : CustomBaseAsset<CustomTweenPositionBehaviour>;
public sealed class CustomTweenPositionTrack : CustomBaseTrack<CustomTweenPositionAsset, CustomTweenPositionBehaviour, CustomTweenPositionMixerBehaviour>;

public sealed class CustomTweenScaleBehaviour : CustomTweenBehaviour
{
    protected override void Put(SceneObject thing, Vector3 value) => thing.Size = value;
}

public sealed class CustomTweenScaleMixerBehaviour : TweenMixer
{
    protected override void Blend(SceneObject bound) => bound.Size = Sum(bound.Size);
}

public sealed class CustomTweenScaleAsset : CustomBaseAsset<CustomTweenScaleBehaviour>;
public sealed class CustomTweenScaleTrack : CustomBaseTrack<CustomTweenScaleAsset, CustomTweenScaleBehaviour, CustomTweenScaleMixerBehaviour>;

/// <summary>Angles in degrees.</summary>
public sealed class CustomTweenRotationBehaviour : CustomTweenBehaviour
{
    protected override void Put(SceneObject thing, Vector3 value) => thing.TurnDegrees = value;
}

public sealed class CustomTweenRotationMixerBehaviour : TweenMixer
{
    protected override void Blend(SceneObject bound)
    {
        var (sum, total) = (default(Quaternion), 0f);
        foreach (var behaviour in m_behaviours)
        {
            float weight = behaviour.clip.WeightAt(director.Time);
            if (weight == 0) continue;
            var turn = Angles.FromDegrees(((CustomTweenBehaviour)behaviour).GetValue(director.Time - behaviour.clip.Start));
            // The nearer of the two that mean the same.
            sum += (Quaternion.Dot(sum, turn) < 0 ? -turn : turn) * weight;
            total += weight;
        }
        if (total > 0) bound.Turn = Quaternion.Normalize(sum + (Quaternion.Dot(sum, bound.Turn) < 0 ? -bound.Turn : bound.Turn) * (1 - total));
    }
}

public sealed class CustomTweenRotationAsset : CustomBaseAsset<CustomTweenRotationBehaviour>;
public sealed class CustomTweenRotationTrack : CustomBaseTrack<CustomTweenRotationAsset, CustomTweenRotationBehaviour, CustomTweenRotationMixerBehaviour>;
