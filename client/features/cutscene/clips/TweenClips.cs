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

    protected override void onInit()
    {
        m_inverseDuration = 1 / (float)clip.Duration;
        m_tween = new(from, to, tweenType);
    }

    protected override void onFinish()
    {
        if (clip.EaseOut == 0 && owner.IsLive()) WriteValue(owner, to);
    }
}

public abstract class TweenMixer : CustomBaseMixerBehaviour
{
    /// <summary>Where two clips overlap, lets the first one fade out while the second one fades in.</summary>
    protected override void OnGraphStart()
    {
        base.OnGraphStart();
        for (int i = 1; i < m_behaviours.Count; i++)
        {
            var previousClip = m_behaviours[i - 1].clip;
            var nextClip = m_behaviours[i].clip;
            double overlap = previousClip.End - nextClip.Start;
            if (overlap > 0) previousClip.EaseOut = nextClip.EaseIn = overlap;
        }
    }

    protected override void ProcessFrame(SceneObject? boundObject)
    {
        base.ProcessFrame(boundObject);
        if (boundObject != null && m_behaviours.Count > 0) Blend(boundObject);
    }

    /// <summary>
    /// Sets the object's value, blended from all clips at the current time. After the last clip its end value stays.
    /// </summary>
    protected virtual void Blend(SceneObject boundObject)
    {
        var sum = Vector3.Zero;
        float totalWeight = 0;
        CustomTweenBehaviour? lastEndedTween = null;
        foreach (var behaviour in m_behaviours)
        {
            var tween = (CustomTweenBehaviour)behaviour;
            if (director.Time > tween.clip.End) lastEndedTween = tween;
            float weight = tween.clip.WeightAt(director.Time);
            if (weight == 0) continue;
            sum += tween.GetValue(director.Time - tween.clip.Start) * weight;
            totalWeight += weight;
        }
        var firstTween = (CustomTweenBehaviour)m_behaviours[0];
        if (totalWeight > 0)
            firstTween.WriteValue(boundObject, sum + firstTween.ReadValue(boundObject) * (1 - totalWeight));
        else if (lastEndedTween != null) firstTween.WriteValue(boundObject, lastEndedTween.to);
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
    protected override void Blend(SceneObject boundObject)
    {
        var sum = default(Quaternion);
        float totalWeight = 0;
        foreach (var behaviour in m_behaviours)
        {
            float weight = behaviour.clip.WeightAt(director.Time);
            if (weight == 0) continue;
            var rotation = Angles.FromDegrees(((CustomTweenBehaviour)behaviour)
                .GetValue(director.Time - behaviour.clip.Start));
            sum += NearerForm(rotation, sum) * weight;
            totalWeight += weight;
        }
        if (totalWeight > 0)
            boundObject.Rotation = Quaternion.Normalize(
                sum + NearerForm(boundObject.Rotation, sum) * (1 - totalWeight));
    }

    /// <summary>Two quaternions mean the same rotation. Returns the one that is nearer to the other rotation.</summary>
    static Quaternion NearerForm(Quaternion rotation, Quaternion other) =>
        Quaternion.Dot(other, rotation) < 0 ? -rotation : rotation;
}

public sealed class CustomTweenRotationAsset : CustomBaseAsset<CustomTweenRotationBehaviour>;
public sealed class CustomTweenRotationTrack
    : CustomBaseTrack<CustomTweenRotationAsset, CustomTweenRotationBehaviour, CustomTweenRotationMixerBehaviour>;
