using Quorel.Features.Story.Stage;

namespace Quorel.Features.Story;

/// <summary>Moves one thing of the stage and knows where it will stand in the end.</summary>
public sealed class StoryTweenPlayer : Component
{
    /// <summary>Where a thing is after its movement, relative to its parent; the rotation is in degrees.</summary>
    public sealed class AfterTransform
    {
        public float localpositionX, localpositionY, localpositionZ, localRotationX, localRotationY, localRotationZ,
            localScaleX, localScaleY, localScaleZ;

        public static AfterTransform Of(SceneObject thing)
        {
            var (place, turn, size) = (thing.Position, thing.RotationDegrees, thing.Scale);
            return new()
            {
                localpositionX = place.X, localpositionY = place.Y, localpositionZ = place.Z,
                localRotationX = turn.X, localRotationY = turn.Y, localRotationZ = turn.Z,
                localScaleX = size.X, localScaleY = size.Y, localScaleZ = size.Z,
            };
        }
    }

    Dictionary<string, object> m_hashTbl = [];
    StoryTweenData m_tweenData = null!;
    Action<StoryTweenPlayer>? m_callbackComplete;

    public string waitType { get; private set; } = "";
    public bool isPlaying { get; private set; }
    public AfterTransform afterTransform { get; private set; } = new();

    public void Init(StoryTweenData data, string waitType, Action<StoryTweenPlayer> onComplete)
    {
        (m_tweenData, this.waitType, m_callbackComplete, m_hashTbl) = (data, waitType, onComplete, []);
        for (int i = 0; i + 1 < data.HashObjects.Count; i += 2)
            m_hashTbl[(string)data.HashObjects[i]] = data.HashObjects[i + 1];
        if (Object.FindFirst<StoryChrMain>() is not { } figure) return;
        figure.SetGreyedOut(false, isSave: true);
        if (m_hashTbl.TryGetValue(StoryTweenData.Z, out var z)) figure.default_z = (float)z;
    }

    public void Play()
    {
        afterTransform = AfterTransform.Of(Object);
        isPlaying = true;
        var after = afterTransform;
        switch (m_tweenData.Type)
        {
            case StoryTweenType.MoveTo:
                ReadTarget(ref after.localpositionX, ref after.localpositionY, ref after.localpositionZ);
                if (m_hashTbl.TryGetValue(StoryTweenData.Path, out var path) && path is Vector3[] points)
                    (after.localpositionX, after.localpositionY, after.localpositionZ) =
                        (points[^1].X, points[^1].Y, points[^1].Z);
                break;
            case StoryTweenType.RotateTo:
                ReadTarget(ref after.localRotationX, ref after.localRotationY, ref after.localRotationZ);
                break;
            case StoryTweenType.ScaleTo:
                ReadTarget(ref after.localScaleX, ref after.localScaleY, ref after.localScaleZ);
                break;
        }
        // The kinds that add to the present place have no tween, and no script uses them.
        if (Enum.TryParse(m_tweenData.Type.ToString(), out TweenKind kind))
            ObjectTween.Play(Object, kind, m_hashTbl, tweenOnComplete);
        else isPlaying = false;

        void ReadTarget(ref float x, ref float y, ref float z)
        {
            if (m_hashTbl.TryGetValue(StoryTweenData.X, out var one)) x = (float)one;
            if (m_hashTbl.TryGetValue(StoryTweenData.Y, out var two)) y = (float)two;
            if (m_hashTbl.TryGetValue(StoryTweenData.Z, out var three)) z = (float)three;
        }
    }

    /// <summary>Stops all movements of the object, where it stands.</summary>
    public void ForceEndTween()
    {
        isPlaying = false;
        ObjectTween.StopAll(Object);
    }

    void tweenOnComplete()
    {
        isPlaying = false;
        afterTransform = new();
        m_callbackComplete?.Invoke(this);
    }
}
