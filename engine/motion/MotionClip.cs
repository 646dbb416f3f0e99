using System.Text.Json.Serialization;

namespace Quorel.Engine.Motion;

/// <summary>The motion of one value.</summary>
/// <param name="Target">The object by its path below the one that is animated; empty for that one itself.</param>
/// <param name="Member">Position, Rotation (degrees), Scale or Active of the object, or an authored member of one of
/// its components; one number of it with an ending: "Position.Y", "Tint.A".</param>
/// <param name="IsAdditive">Whether the keys are added to what the value is without clips.</param>
public sealed record ClipTrack(string Target, string Member,
    [property: JsonPropertyName("added")] bool IsAdditive, ClipKey[] Keys)
{
    public ClipValue ValueAt(float time)
    {
        var keys = Keys;
        int nextIndex = 0;
        while (nextIndex < keys.Length && keys[nextIndex].Time <= time) nextIndex++;
        if (nextIndex == 0) return keys[0].Value;
        if (nextIndex == keys.Length) return keys[^1].Value;
        ref readonly var previousKey = ref keys[nextIndex - 1];
        ref readonly var nextKey = ref keys[nextIndex];
        float share = nextKey.Ease.At((time - previousKey.Time) / (nextKey.Time - previousKey.Time));
        var change = nextKey.Value.Numbers - previousKey.Value.Numbers;
        return new(previousKey.Value.Numbers + change * share, previousKey.Value.Text);
    }
}

/// <summary>
/// Calls a method of the animated object's components, with a number, a text or nothing, when its time is played
/// through.
/// </summary>
public sealed record ClipEvent(float Time, string Method, float? Number = null, string? Text = null)
{
    /// <summary>The text or the number; a whole number as an int, since methods may take one.</summary>
    internal object? Argument
    {
        get
        {
            if (Text != null) return Text;
            if (Number is not { } number) return null;
            bool isWhole = number == MathF.Round(number);
            return isWhole ? (int)number : (object)number;
        }
    }
}

/// <summary>Values that move over a time in seconds. As a state of an animator it is called by its name.</summary>
public sealed record MotionClip(string Name, float Length, bool Loops, ClipTrack[] Tracks, ClipEvent[]? Events = null)
{
    /// <summary>Puts the tree under an object into the pose that the clip has at a second, without playing.</summary>
    public void Pose(SceneObject animated, float seconds)
    {
        foreach (var track in Tracks) new ClipTarget(track).Write(animated, track, seconds);
    }
}
