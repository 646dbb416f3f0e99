namespace Quorel.Ui.People;

/// <summary>
/// What moves on a large figure. X, Y, the face's ways and the chest are in units of its picture, turns in degrees, to
/// the left when positive; size counts from 0.
/// </summary>
public enum Limb { X, Y, Turn, Size, Head, HeadY, FaceX, FaceY, Chest, Far, Near }

/// <summary>Something that large figures can do. Several go on at once: what they do with a limb adds up.</summary>
public sealed class LivingMove
{
    public const int Limbs = (int)Limb.Near + 1;

    public readonly record struct Key(float At, float Value);
    public sealed record Track(Limb Limb, Key[] Keys);

    /// <summary>
    /// A part of the face that changes at a second: eyes, brows, mouth, or all of it, "own" being that of the line.
    /// </summary>
    public readonly record struct Look(float At, string Part, string Name);

    public string Name { get; init; } = "";
    public float Seconds { get; init; }
    public Track[] Tracks { get; init; } = [];
    public Look[] Looks { get; init; } = [];

    public bool Moves(Limb limb) => Array.Exists(Tracks, track => track.Limb == limb);

    public void AddTo(Span<float> pose, float seconds, float strength = 1)
    {
        foreach (var track in Tracks) pose[(int)track.Limb] += strength * At(track.Keys, seconds);
    }

    static float At(Key[] keys, float seconds)
    {
        int next = 0;
        while (next < keys.Length && keys[next].At <= seconds) next++;
        if (next == keys.Length) return keys[^1].Value;
        var from = next == 0 ? default : keys[next - 1];
        float part = (seconds - from.At) / (keys[next].At - from.At);
        return from.Value + (keys[next].Value - from.Value) * part * part * (3 - 2 * part);
    }
}
