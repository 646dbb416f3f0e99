namespace Quorel.Ui.People;

/// <summary>Something that people on screen can do. Small and large figures follow the same rules.</summary>
/// <typeparam name="TJoint">What moves on them.</typeparam>
public class Motion<TJoint> where TJoint : struct, Enum
{
    public enum Kind
    {
        /// <summary>Ends, and what was before goes on.</summary>
        Once,

        /// <summary>Begins again and again.</summary>
        Loops,

        /// <summary>Keeps its last pose.</summary>
        Stays,
    }

    /// <summary>A value at a second; it is reached slowly from the one before and left slowly.</summary>
    public readonly record struct Key(float At, float Value);

    /// <summary>All that a move does with one joint.</summary>
    public sealed record Track(TJoint Joint, Key[] Keys)
    {
        /// <param name="before">Where it was: what is named later than at 0 starts from there.</param>
        /// <param name="jumps">From one value to the next, without a way between them.</param>
        public float At(float seconds, float before = 0, bool jumps = false)
        {
            int next = 0;
            while (next < Keys.Length && Keys[next].At <= seconds + 1e-5f) next++;
            if (next == Keys.Length) return Keys[^1].Value;
            var from = next == 0 ? new(0, before) : Keys[next - 1];
            if (jumps) return from.Value;
            float part = (seconds - from.At) / (Keys[next].At - from.At);
            return from.Value + (Keys[next].Value - from.Value) * part * part * (3 - 2 * part);
        }
    }

    /// <summary>
    /// A part of the face that changes at a second: eyes, brows, mouth, or all of it. Small figures know only the last.
    /// </summary>
    public readonly record struct Look(float At, string Part, string Name);

    /// <summary>Seconds from the pose of one move into the next one's.</summary>
    public const float Fade = 0.1f;

    public string Name { get; set; } = "";
    public float Seconds { get; set; }
    public Kind Way { get; set; }
    public Track[] Tracks { get; set; } = [];
    public Look[] Looks { get; set; } = [];

    /// <summary>The second of the move, so long after it began.</summary>
    public float InRound(float seconds) => Way == Kind.Loops ? seconds % Seconds : Math.Min(seconds, Seconds);
}
