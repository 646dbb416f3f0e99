using System.Numerics;
using Quorel.Engine.Motion;

namespace Quorel.Content.Templates.Figures;

/// <summary>What small figures do. Joints turn in degrees, to the left when positive.</summary>
public static class FigureMoves
{
    const string Hips = "ctrlPelvis", Head = Hips + "/Head", ArmFar = Hips + "/ArmFar", ArmNear = Hips + "/ArmNear";
    static readonly string[] s_faces = ["Calm", "Wry", "Closed", "Smile", "Laugh", "Surprised", "Worried", "Pained", "Cross", "Sad"];

    /// <summary>One state for each face.</summary>
    public static readonly StateSet Faces = new("Faces", "Calm",
        [.. s_faces.Select((face, i) => new MotionClip(face, 0, false, [new("", "Name", false, [new(0, new ClipValue(default, $"face.{i + 1:00}"))])]))]);

    static readonly MotionClip s_breathe = new("Breathe", 2.4f, true,
        [Turn(ArmNear, (0, -6), (1.2f, -9), (2.4f, -6)), Turn(ArmFar, (0, 6), (1.2f, 9), (2.4f, 6)), Move(Hips, (0, 0), (1.2f, 3), (2.4f, 0)),
            Turn(Head, (0, 0), (1.2f, 1.5f), (2.4f, 0))]);

    static readonly MotionClip s_look = new("Look", 3.6f, true,
        [Turn(Head, (0, 0), (0.5f, 9), (1.5f, 9), (2, -8), (3, -8), (3.6f, 0)), Turn(ArmNear, (0, -6), (1.8f, -3), (3.6f, -6)),
            Turn(ArmFar, (0, 6), (1.8f, 10), (3.6f, 6))]);

    static readonly MotionClip s_wave = new("Wave", 1.6f, false,
        [Turn(ArmFar, (0, 6), (0.25f, 128), (0.5f, 104), (0.75f, 130), (1, 104), (1.25f, 130), (1.6f, 6)), Turn(ArmNear, (0, -6), (1.6f, -6)),
            Turn(Head, (0, 0), (0.3f, 6), (1.3f, 6), (1.6f, 0))]);

    static readonly MotionClip s_jump = new("Jump", 0.9f, false,
        [Move("", (0, 0), (0.12f, -6), (0.4f, 58), (0.7f, 0), (0.8f, -5), (0.9f, 0)), Turn(ArmFar, (0, 6), (0.35f, 112), (0.9f, 6)),
            Turn(ArmNear, (0, -6), (0.35f, -112), (0.9f, -6)),
         Turn("LegFar", (0, 0), (0.35f, 22), (0.7f, 0)), Turn("LegNear", (0, 0), (0.35f, -22), (0.7f, 0))]);

    static readonly MotionClip s_start = new("Start", 0.8f, false,
        [Move("", (0, 0), (0.1f, 22), (0.25f, 0), (0.8f, 0)), Turn(Hips, (0, 0), (0.1f, 7), (0.8f, 0)), Turn(ArmFar, (0, 6), (0.1f, 60), (0.8f, 6)),
            Turn(ArmNear, (0, -6), (0.1f, -60), (0.8f, -6))]);

    static readonly MotionClip s_doze = new("Doze", 3, false,
        [Turn(Head, (0, -14), (1.5f, -20), (3, -14)), Turn(Hips, (0, -3), (1.5f, -5), (3, -3)), Turn(ArmNear, (0, -3), (3, -3)), Turn(ArmFar, (0, 3), (3, 3)),
            Move(Hips, (0, -2), (1.5f, 2), (3, -2))]);

    public static readonly StateSet Person = new("Person", "Breathe", [s_breathe, s_look, s_wave, s_jump, s_start, s_doze]);

    /// <summary>What somebody does beside the profile.</summary>
    public static readonly StateSet Profile = Person with { Name = "Profile" };

    public static readonly StateSet Seal = new("Seal", "Act_Pebblo_Wait_001",
    [
        new("Act_Pebblo_Wait_001", 3, true, [Move(Hips, (0, 0), (1.5f, 4), (3, 0)), Turn(Hips + "/Tail", (0, 0), (1.5f, 8), (3, 0))]),
        new("Act_Pebblo_Emotion_001", 1.4f, false,
            [Turn("", (0, 0), (0.3f, 8), (0.6f, -8), (0.9f, 8), (1.4f, 0)), Turn(ArmFar, (0, 0), (0.3f, 40), (0.6f, 0), (0.9f, 40), (1.4f, 0)),
                Turn(ArmNear, (0, 0), (0.3f, -40), (0.6f, 0), (0.9f, -40), (1.4f, 0))]),
    ]);

    public static readonly StateSet Crab = new("Crab", "Act_Zigga_Wait_001",
    [
        new("Act_Zigga_Wait_001", 2, true, [Turn(ArmNear, (0, 0), (1, -8), (2, 0)), Turn(ArmFar, (0, 0), (1, 8), (2, 0)), Move(Hips, (0, 0), (1, 3), (2, 0))]),
        new("Act_Zigga_Emotion_001", 0.8f, false, [Side((0, 0), (0.2f, 26), (0.6f, -26), (0.8f, 0)),
            Turn("LegFar", (0, 0), (0.2f, 14), (0.4f, -14), (0.6f, 14), (0.8f, 0)), Turn("LegNear", (0, 0), (0.2f, -14), (0.4f, 14), (0.6f, -14), (0.8f, 0))]),
        new("Act_Zigga_Emotion_002", 0.9f, false,
            [Turn(ArmNear, (0, 0), (0.3f, -70), (0.6f, -50), (0.9f, 0)), Turn(ArmFar, (0, 0), (0.3f, 70), (0.6f, 50), (0.9f, 0))]),
    ]);

    /// <summary>A sign pops up, stays and goes.</summary>
    public static StateSet Sign(string name) => new(name, name + "_Off",
    [
        new(name + "_In", 0.25f, false,
            [new("Sign", "Size", true, [new(0, new Vector3(-0.9f)), new(0.25f, default, Ease.Swing)]), new("Sign", "Value", true, [new(0, -1), new(0.1f, 0)])]),
        new(name + "_On", 1.2f, true, [new("Sign", "Place.Y", true, [new(0, 0), new(0.6f, 5, Ease.InOut), new(1.2f, 0, Ease.InOut)])]),
        new(name + "_Off", 0.15f, false, [new("Sign", "Value", true, [new(0, 0), new(0.15f, -1)])]),
    ]);

    static ClipTrack Turn(string joint, params (float Time, float Degrees)[] keys) =>
        new(joint, "Turn", true, [.. keys.Select(static key => new ClipKey(key.Time, new Vector3(0, 0, key.Degrees), Ease.InOut))]);

    static ClipTrack Move(string joint, params (float Time, float Up)[] keys) =>
        new(joint, "Place.Y", true, [.. keys.Select(static key => new ClipKey(key.Time, key.Up, Ease.InOut))]);
    static ClipTrack Side(params (float Time, float Right)[] keys) =>
        new("", "Place.X", true, [.. keys.Select(static key => new ClipKey(key.Time, key.Right, Ease.InOut))]);
}
