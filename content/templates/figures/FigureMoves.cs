using System.Numerics;
using Quorel.Content.Staging;
using Quorel.Content.Tool;
using Quorel.Engine.Motion;
using Quorel.Features.Cutscene.Acting;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Figures;

/// <summary>The states of small figures: moves, faces, and the signs over their heads.</summary>
public static class FigureMoves
{
    /// <summary>One state for each face, also under the names that shows have for them.</summary>
    public static readonly StateSet Faces = new("Faces", "Calm", [.. FaceNames().SelectMany(static (names, i) =>
        names.Split(' ').Select(name =>
            Clip(name, duration: 0,
                SetTo(Self, "Name", At(0, new ClipValue(Numbers: default, $"face.{i + 1:00}"))))))]);

    /// <summary>
    /// The moves of people, some of which have several names. A state only says how long a move takes; the pose comes
    /// from the figure's puppet.
    /// </summary>
    public static readonly StateSet Person = CreateMoves("Person", "Breathe");
    public static readonly StateSet Profile = Person with { Name = "Profile" };
    public static readonly StateSet Seal = CreateMoves("Seal", "Act_Pebblo_Wait_001");
    public static readonly StateSet Crab = CreateMoves("Crab", "Act_Zigga_Wait_001");

    static StateSet CreateMoves(string name, string firstState) => new(name, firstState,
    [
        .. from move in MoveFile.ReadMoveBook(ProjectFolder.Content).Moves
           from moveName in move.OtherNames.Prepend(move.Name).Distinct()
           group move by moveName into movesOfName
           let stateName = movesOfName.Key
           let move = movesOfName.First()
           select new MotionClip(stateName, move.Seconds, move.PlayMode == Move.Kind.Loops,
           [
               SetTo(Self, nameof(Puppet.Move), At(0, stateName)),
               SetTo(Self, nameof(Puppet.Second), // the second of the move that the puppet shows
                   At(0, 0), At(move.Seconds, move.Seconds)),
           ]),
    ]);

    static string[] FaceNames() =>
    [
        "Calm Face_Base", "Wry Face_Base2", "Closed Face_Close Face_Close2 Face_Arbeit_A_2 Face_Support_Ui04",
        "Smile Face_Smile Face_Arbeit_A_1 Face_Support_Cut02 Face_Support_Ui01 Face_Support_Ui03",
        "Laugh Face_Smile2 Face_HappyCry Face_HappyCry2 Face_Support_Cut01 Face_Support_Ui02",
        "Surprised Face_Surprise Face_Surprise2 Face_Arbeit_A_3 Face_Support_Cut00",
        "Worried Face_Confusion Face_Confusion2", "Pained Face_Pain Face_Pain2",
        "Cross Face_Anger Face_Anger2 Face_AngerSmile1 Face_AngerSmile2", "Sad Face_Cry Face_Cry2",
    ];

    /// <summary>Returns the states of a sign over a head: it pops up, stays and goes.</summary>
    public static StateSet CreateSignStates(string name) => new(name, name + "_Off",
    [
        Clip(name + "_In", 0.25f,
            ChangeBy("Sign", "Scale", At(0, new Vector3(-0.9f)), At(0.25f, 0, Ease.Swing)),
            Fade("Sign", At(0, Hidden), At(0.1f, Shown))),
        Loop(name + "_On", 1.2f,
            ChangeBy("Sign", "Position.Y", At(0, 0), At(0.6f, 5, Ease.InOut), At(1.2f, 0, Ease.InOut))),
        Clip(name + "_Off", 0.15f, Fade("Sign", At(0, Shown), At(0.15f, Hidden))),
    ]);
}
