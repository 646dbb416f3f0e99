using System.Numerics;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;

namespace Quorel.Content.Templates;

/// <summary>
/// The words in which animations are written: clips, the tracks of their parts, the keys of a track, and the ranges of
/// particles. A part is named by its path below the animated object, which itself is called <see cref="Self"/>.
/// </summary>
public static class ClipMaker
{
    /// <summary>The path of the animated object itself, for tracks that don't move one of its parts.</summary>
    public const string Self = "";

    /// <summary>The value of <see cref="Fade"/> at which a part looks as it does without animation.</summary>
    public const float Shown = 0;

    /// <summary>The value of <see cref="Fade"/> at which a part can't be seen.</summary>
    public const float Hidden = -1;

    /// <summary>Returns the range from which each particle takes a value, such as its speed.</summary>
    public static Vector2 Between(float lowest, float highest) => new(lowest, highest);

    /// <summary>Makes a clip that plays once.</summary>
    public static MotionClip Clip(string name, float duration, params ClipTrack[] tracks) =>
        new(name, duration, Loops: false, tracks);

    /// <summary>Makes a clip that plays again and again.</summary>
    public static MotionClip Loop(string name, float duration, params ClipTrack[] tracks) =>
        new(name, duration, Loops: true, tracks);

    /// <summary>Makes a clip that moves a member of a part there and back for ever.</summary>
    public static MotionClip Sway(string member, float duration, ClipValue distance,
        string part = Self, string name = "Loop") => Loop(name, duration,
            ChangeBy(part, member, At(0, 0), At(duration / 2, distance, Ease.InOut), At(duration, 0, Ease.InOut)));

    /// <summary>Makes a track whose values are added to what the part's member is without animation.</summary>
    public static ClipTrack ChangeBy(string part, string member, params ClipKey[] keys) =>
        new(part, member, IsAdditive: true, keys);

    /// <summary>Makes a track whose values take the place of the member's own.</summary>
    public static ClipTrack SetTo(string part, string member, params ClipKey[] keys) =>
        new(part, member, IsAdditive: false, keys);

    /// <summary>Makes a track that turns a part by degrees, against the clock.</summary>
    public static ClipTrack Rotate(string part, params ClipKey[] keys) =>
        ChangeBy(part, "Rotation", [.. keys.Select(static key => key with { Value = new(0, 0, key.Value.Numbers.X) })]);

    /// <summary>
    /// Makes a track that changes how opaque a part is, with keys between <see cref="Hidden"/> and <see cref="Shown"/>.
    /// </summary>
    public static ClipTrack Fade(string part, params ClipKey[] keys) => ChangeBy(part, nameof(Opacity.Value), keys);

    /// <summary>Makes a track that hides a part, whatever it looks like without animation.</summary>
    public static ClipTrack Hide(string part = Self) => Fade(part, At(0, Hidden));

    /// <summary>Makes a key: the value at a second, and how it is reached from the key before.</summary>
    public static ClipKey At(float time, ClipValue value, Ease ease = Ease.Linear) => new(time, value, ease);
}
