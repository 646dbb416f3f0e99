/*
 * Runs one movement at a time on the object that it belongs to. Init turns the parsed names and
 * values into a dictionary and must come before Play, which reads the movement's kind and
 * arguments from it. Play works out the final place first and then hands the arguments to
 * ObjectTween, so that others can read afterTransform while the object is still on its way.
 * tweenOnComplete clears this state and reports to the callback given to Init.
 */
using Quorel.Features.Story.Stage;

namespace Quorel.Features.Story;

/// <summary>Moves one object on the stage and knows where it will stand in the end.</summary>
public sealed class StoryTweenPlayer : Component
{
    /// <summary>Where a thing is after its movement, relative to its parent; the rotation is in degrees.</summary>
    public sealed class AfterTransform
    {
        public float localpositionX, localpositionY, localpositionZ, localRotationX, localRotationY, localRotationZ,
            localScaleX, localScaleY, localScaleZ;

        internal Vector3 Position => new(localpositionX, localpositionY, localpositionZ);
        internal Vector3 Rotation => new(localRotationX, localRotationY, localRotationZ);
        internal Vector3 Scale => new(localScaleX, localScaleY, localScaleZ);

        /// <summary>
        /// Copies the numbers, so the result doesn't follow the object when it moves on.
        /// </summary>
        public static AfterTransform Of(SceneObject movedObject)
        {
            var position = movedObject.Position;
            var rotation = movedObject.RotationDegrees;
            var scale = movedObject.Scale;
            return new()
            {
                localpositionX = position.X, localpositionY = position.Y, localpositionZ = position.Z,
                localRotationX = rotation.X, localRotationY = rotation.Y, localRotationZ = rotation.Z,
                localScaleX = scale.X, localScaleY = scale.Y, localScaleZ = scale.Z,
            };
        }
    }

    Dictionary<string, object> m_hashTbl = [];

    /// <summary>The values of the movement by their names, such as "x" and "time".</summary>
    Dictionary<string, object> Arguments { get => m_hashTbl; set => m_hashTbl = value; }
    StoryTweenData m_tweenData = null!;
    Action<StoryTweenPlayer>? m_callbackComplete;

    public string waitType { get; private set; } = "";
    public bool isPlaying { get; private set; }
    /// <summary>
    /// Filled by Play. Before the first Play and after a completed movement it holds only zeros,
    /// even for the scale, so it doesn't tell then where the object stands.
    /// </summary>
    public AfterTransform afterTransform { get; private set; } = new();

    public void Init(StoryTweenData tween, string waitType, Action<StoryTweenPlayer> onComplete)
    {
        m_tweenData = tween;
        this.waitType = waitType;
        m_callbackComplete = onComplete;
        Arguments = [];
        // Names stand at even places, each followed by its value. A name that comes twice keeps
        // its last value: "x=1 x=2" gives 2.
        for (int i = 0; i + 1 < tween.NamesAndValues.Count; i += 2)
        {
            string argumentName = (string)tween.NamesAndValues[i];
            Arguments[argumentName] = tween.NamesAndValues[i + 1];
        }
        if (Object.FindFirst<StoryChrMain>() is not { } figure) return;
        figure.SetGreyedOut(isGreyedOut: false, isForBareStage: false);
        // The cast holds because StoryTweenData keeps a z only when it could be read as a float.
        if (Arguments.TryGetValue(StoryTweenData.Z, out var depth)) figure.ZWhileGreyedOut = (float)depth;
    }

    public void Play()
    {
        afterTransform = AfterTransform.Of(Object);
        // Set before the tween starts, so that a completion during the call to ObjectTween.Play
        // isn't overwritten. A kind without a TweenKind of the same name clears it again below,
        // without calling the callback.
        isPlaying = true;
        // This is the same object as afterTransform, not a copy, so the writes below change the
        // property. Kinds without a case keep the present place as their end.
        var finalTransform = afterTransform;
        switch (m_tweenData.Type)
        {
            case StoryTweenType.MoveTo:
                ReadTarget(ref finalTransform.localpositionX,
                    ref finalTransform.localpositionY, ref finalTransform.localpositionZ);
                // A path overrides x, y and z, and its last point is the end:
                // "path=[0,0,0][50,20,0]" ends at 50, 20, 0. That point exists, because
                // ParsePoints gives null instead of an empty array.
                if (Arguments.TryGetValue(StoryTweenData.Path, out var path) && path is Vector3[] points)
                {
                    finalTransform.localpositionX = points[^1].X;
                    finalTransform.localpositionY = points[^1].Y;
                    finalTransform.localpositionZ = points[^1].Z;
                }
                break;
            case StoryTweenType.RotateTo:
                ReadTarget(ref finalTransform.localRotationX,
                    ref finalTransform.localRotationY, ref finalTransform.localRotationZ);
                break;
            case StoryTweenType.ScaleTo:
                ReadTarget(ref finalTransform.localScaleX,
                    ref finalTransform.localScaleY, ref finalTransform.localScaleZ);
                break;
        }
        // Movements that add to the present place aren't supported by ObjectTween, and no script uses them.
        if (Enum.TryParse(m_tweenData.Type.ToString(), out TweenKind tweenKind))
            ObjectTween.Play(Object, tweenKind, Arguments, tweenOnComplete);
        else isPlaying = false;

        // An axis that the script leaves out keeps its present value: from 10, 20, 0, "x=100"
        // leads to 100, 20, 0.
        void ReadTarget(ref float x, ref float y, ref float z)
        {
            if (Arguments.TryGetValue(StoryTweenData.X, out var newX)) x = (float)newX;
            if (Arguments.TryGetValue(StoryTweenData.Y, out var newY)) y = (float)newY;
            if (Arguments.TryGetValue(StoryTweenData.Z, out var newZ)) z = (float)newZ;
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
        // Cleared before the callback runs, so that the callback finds the player at rest and may
        // start it again.
        isPlaying = false;
        afterTransform = new();
        m_callbackComplete?.Invoke(this);
    }
}
