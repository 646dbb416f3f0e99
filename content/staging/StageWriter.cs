using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>Writes down what happens on a stage, at which seconds.</summary>
public abstract class StageWriter
{
    /// <summary>The number of frames in a second of a sequence.</summary>
    public const int FramesPerSecond = 30;

    public static int ToFrameNumber(double seconds) => (int)Math.Round(seconds * FramesPerSecond);

    /// <summary>Adds a timeline and names the object that it moves, by the end of the object's path.</summary>
    public abstract StageWriter AddTimeline(string name, string owner);

    /// <summary>Sets a state of the animator on a timeline's object.</summary>
    /// <param name="childName">The name of an object below the timeline's, if that one has the animator.</param>
    public abstract StageWriter AddState(string timelineName, double startTime, double endTime, string state,
        string childName = "");
    public abstract StageWriter AddRole(string figureOrThing, Role role);

    /// <param name="id">The number in the feature's table of sounds.</param>
    /// <param name="stopsAtEnd">Whether the sound stops at the end of its time. Otherwise it rings out.</param>
    /// <param name="soundStart">Where in the sound to begin, in seconds.</param>
    public abstract StageWriter AddSound(double startTime, double endTime, int id, bool stopsAtEnd,
        double soundStart = 0);

    /// <param name="id">The number in the feature's table of voices.</param>
    public abstract StageWriter AddVoice(double startTime, double endTime, int id);

    /// <param name="speakerNumber">The speaker's number among the roles of the sequence, from 1; 0 for
    /// <paramref name="otherSpeaker"/>.</param>
    /// <param name="balloonTip">Where the balloon ends, from the speaker's feet, in units of the interface.</param>
    /// <param name="otherSpeaker">The object that speaks, for speaker 0.</param>
    public abstract StageWriter AddMessage(double startTime, double endTime, int speakerNumber, int messageNumber,
        FMessageType type, Vector2 balloonTip, string otherSpeaker = "");

    /// <param name="iconNumber">The number of the mark over the head, from 1.</param>
    public abstract StageWriter AddEmotionIcon(double startTime, double endTime, int speakerNumber, int iconNumber);
    public abstract StageWriter AddNarration(double startTime, double endTime, int textNumber);

    /// <summary>Puts the beams of light on some figures.</summary>
    /// <param name="darkensOthers">Whether all other figures stay dark meanwhile.</param>
    public virtual void AddLightBeams(double startTime, double endTime, int[] figureNumbers, bool darkensOthers) { }

    /// <summary>Tells upright windows by which second they must show some figures.</summary>
    public virtual void KeepFiguresInView(double time, int[] figureNumbers) { }

    /// <summary>Shows a line of a song.</summary>
    public virtual void AddSongWords(double startTime, double endTime, int lineNumber) { }

    /// <summary>Sets the seconds at which the clock of the performance starts and stops.</summary>
    public virtual void AddClock(double startTime, double endTime) { }

    /// <param name="holderPath">The object on which the label hangs.</param>
    /// <param name="width">The width of the label, or 0 for that of its kind.</param>
    public abstract StageWriter AddLabel(double startTime, double endTime, int labelKind, int textNumber,
        string holderPath, int width = 0);
}
