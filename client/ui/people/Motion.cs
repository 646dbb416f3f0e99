using System.Text.Json.Serialization;

namespace Quorel.Ui.People;

/// <summary>A move that figures on the screen can do. Small and large figures follow the same rules.</summary>
/// <typeparam name="TJoint">The parts of a figure that can move.</typeparam>
public class Motion<TJoint> where TJoint : struct, Enum
{
    public enum Kind
    {
        /// <summary>The move ends, and the figure goes on as before.</summary>
        Once,

        /// <summary>The move is repeated until another one is played.</summary>
        Loops,

        /// <summary>The figure keeps the last pose of the move.</summary>
        Stays,
    }

    /// <summary>
    /// A joint's value at a second. The joint leaves each value slowly and reaches the next one slowly.
    /// </summary>
    public readonly record struct Key(float At, float Value);

    /// <summary>All that a move does with one joint.</summary>
    public sealed record Track(TJoint Joint, Key[] Keys)
    {
        /// <param name="startValue">The joint's value before the move, from which a track starts whose first key is
        /// later than 0.</param>
        /// <param name="jumps">Whether the joint jumps from one value to the next, with nothing between them.</param>
        public float GetValue(float seconds, float startValue = 0, bool jumps = false)
        {
            const float roundingError = 1e-5f;
            int nextIndex = 0;
            while (nextIndex < Keys.Length && Keys[nextIndex].At <= seconds + roundingError) nextIndex++;
            if (nextIndex == Keys.Length) return Keys[^1].Value;
            var previousKey = nextIndex == 0 ? new(0, startValue) : Keys[nextIndex - 1];
            if (jumps) return previousKey.Value;
            float progress = (seconds - previousKey.At) / (Keys[nextIndex].At - previousKey.At);
            float valueChange = Keys[nextIndex].Value - previousKey.Value;
            float slowdown = 3 - 2 * progress;
            return previousKey.Value + valueChange * progress * progress * slowdown;
        }
    }

    /// <summary>
    /// A change of the face at a second: of the eyes, the brows, the mouth or the whole face. Small figures know only
    /// whole faces.
    /// </summary>
    public readonly record struct Look(float At, string Part, string Name);

    /// <summary>Seconds in which the pose of one move changes into that of the next one.</summary>
    public const float TransitionDuration = 0.1f;

    public string Name { get; set; } = "";
    public float Seconds { get; set; }
    [JsonPropertyName("way")]
    public Kind PlayMode { get; set; }
    public Track[] Tracks { get; set; } = [];
    public Look[] Looks { get; set; } = [];

    /// <summary>
    /// Returns which second of the move is shown some seconds after the move began. A loop begins again at its end, and
    /// other moves stay there.
    /// </summary>
    public float GetMoveTime(float seconds) => PlayMode == Kind.Loops ? seconds % Seconds : Math.Min(seconds, Seconds);
}
