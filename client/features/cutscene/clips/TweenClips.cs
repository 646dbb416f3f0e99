namespace Quorel.Features.Cutscene.Clips;

/// <summary>
/// Moves a value of an object from one vector to another. Clips that overlap, or come and go gradually, are blended.
/// </summary>
public abstract class CustomTweenBehaviour : CustomBaseClipBehaviour
{
    /// <summary>The way between two values, over a time from 0 to 1.</summary>
    public readonly record struct TweenVector3(Vector3 From, Vector3 To, EasingType Easing)
    {
        public Vector3 GetValue(float t) =>
            new(Easing.Tween(From.X, To.X, t), Easing.Tween(From.Y, To.Y, t), Easing.Tween(From.Z, To.Z, t));
    }

    public Vector3 from { get; set; }
    public Vector3 to { get; set; }
    public EasingType tweenType { get; set; }

    float m_inverseDuration;
    TweenVector3 m_tween;

    /// <summary>The value that the clip changes, such as the object's place.</summary>
    internal abstract Vector3 ReadValue(SceneObject thing);
    internal abstract void WriteValue(SceneObject thing, Vector3 value);

    /// <param name="currentTime">Seconds since the clip's start.</param>
    public Vector3 GetValue(double currentTime) => m_tween.GetValue((float)currentTime * m_inverseDuration);

    protected override void onInit() =>
        (m_inverseDuration, m_tween) = (1 / (float)clip.Duration, new(from, to, tweenType));

    protected override void onFinish()
    {
        if (clip.EaseOut == 0 && owner.IsLive()) WriteValue(owner, to);
    }
}

public abstract class TweenMixer : CustomBaseMixerBehaviour
{
    /// <summary>Where two clips overlap, one goes as the other comes.</summary>
    protected override void OnGraphStart()
    {
        base.OnGraphStart();
        for (int i = 1; i < m_behaviours.Count; i++)
        {
            var (previous, next) = (m_behaviours[i - 1].clip, m_behaviours[i].clip);
            if (previous.End > next.Start) previous.EaseOut = next.EaseIn = previous.End - next.Start;
        }
    }

    protected override void ProcessFrame(SceneObject? bound)
    {
        base.ProcessFrame(bound);
        if (bound != null && m_behaviours.Count > 0) Blend(bound);
    }

    /// <summary>Sets the blend of all clips at the current time. After the last clip its end value stays.</summary>
    protected virtual void Blend(SceneObject bound)
    {
        var (sum, totalWeight, last) = (Vector3.Zero, 0f, (CustomTweenBehaviour?)null);
        foreach (var behaviour in m_behaviours)
        {
            var tween = (CustomTweenBehaviour)behaviour;
            if (director.Time > tween.clip.End) last = tween;
            float weight = tween.clip.WeightAt(director.Time);
            if (weight == 0) continue;
            sum += tween.GetValue(director.Time - tween.clip.Start) * weight;
            totalWeight += weight;
        }
        var any = (CustomTweenBehaviour)m_behaviours[0];
        if (totalWeight > 0) any.WriteValue(bound, sum + any.ReadValue(bound) * (1 - totalWeight));
        else if (last != null) any.WriteValue(bound, last.to);
    }
}

public sealed class CustomTweenPositionBehaviour : CustomTweenBehaviour
{
    internal override Vector3 ReadValue(SceneObject thing) => thing.Position;
    internal override void WriteValue(SceneObject thing, Vector3 value) => thing.Position = value;
}

public sealed class CustomTweenPositionMixerBehaviour : TweenMixer;
public sealed class CustomTweenPositionAsset : CustomBaseAsset<CustomTweenPositionBehaviour>;
public sealed class CustomTweenPositionTrack
    : CustomBaseTrack<CustomTweenPositionAsset, CustomTweenPositionBehaviour, CustomTweenPositionMixerBehaviour>;

public sealed class CustomTweenScaleBehaviour : CustomTweenBehaviour
{
    internal override Vector3 ReadValue(SceneObject thing) => thing.Scale;
    internal override void WriteValue(SceneObject thing, Vector3 value) => thing.Scale = value;
}

public sealed class CustomTweenScaleMixerBehaviour : TweenMixer;
public sealed class CustomTweenScaleAsset : CustomBaseAsset<CustomTweenScaleBehaviour>;
public sealed class CustomTweenScaleTrack
    : CustomBaseTrack<CustomTweenScaleAsset, CustomTweenScaleBehaviour, CustomTweenScaleMixerBehaviour>;

/// <summary>Turns an object; the values are angles in degrees.</summary>
public sealed class CustomTweenRotationBehaviour : CustomTweenBehaviour
{
    internal override Vector3 ReadValue(SceneObject thing) => thing.RotationDegrees;
    internal override void WriteValue(SceneObject thing, Vector3 value) => thing.RotationDegrees = value;
}

public sealed class CustomTweenRotationMixerBehaviour : TweenMixer
{
    protected override void Blend(SceneObject bound)
    {
        var (sum, totalWeight) = (default(Quaternion), 0f);
        foreach (var behaviour in m_behaviours)
        {
            float weight = behaviour.clip.WeightAt(director.Time);
            if (weight == 0) continue;
            var turn = Angles.FromDegrees(((CustomTweenBehaviour)behaviour)
                .GetValue(director.Time - behaviour.clip.Start));
            // Two quaternions mean the same rotation; this takes the nearer one.
            sum += (Quaternion.Dot(sum, turn) < 0 ? -turn : turn) * weight;
            totalWeight += weight;
        }
        if (totalWeight > 0)
            bound.Rotation = Quaternion.Normalize(sum
                + (Quaternion.Dot(sum, bound.Rotation) < 0 ? -bound.Rotation : bound.Rotation) * (1 - totalWeight));
    }
}

public sealed class CustomTweenRotationAsset : CustomBaseAsset<CustomTweenRotationBehaviour>;
public sealed class CustomTweenRotationTrack
    : CustomBaseTrack<CustomTweenRotationAsset, CustomTweenRotationBehaviour, CustomTweenRotationMixerBehaviour>;
