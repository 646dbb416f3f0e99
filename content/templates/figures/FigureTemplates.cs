/*
 * Registers templates for the puppet figures, the twelve mood signs and two glitter effects. Write
 * pairs a path with a function that builds the template; the figures share AddFigure and differ
 * only in joint table, state set, height and scale. AddFigure turns the joint table into a tree of
 * groups under ctrlActObj, hangs the sprites on it and then hands the scripts the parts they need.
 * Scripts and the clips in FigureMoves reach their targets by name, so the names in both places
 * have to agree.
 */
using Quorel.Core;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene.Acting;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Figures;

/// <summary>
/// The small figures: people, the seal and the crab. All are put together from the pieces of the puppet sheet, each
/// around the joint on which it turns, and stand with their feet at the origin.
/// </summary>
public sealed class FigureTemplates : ITemplates
{
    const string Folder = "Prefab/3D/ShowMain/SdChr/";

    /// <param name="Parent">The joint that moves this one along; null for the figure itself.</param>
    sealed record Joint(string Name, string? Parent, float X, float Y, params string[] Pieces);

    /// <summary>
    /// The position in this list gives the depth, 100 plus 10 for each step: hair.back gets 100,
    /// face 190 and hair.over 200. A piece missing here has index -1 and would land at 90, behind
    /// the others, without an error.
    /// </summary>
    static readonly string[] s_backToFront =
        ["hair.back", "tails", "leg", "body", "item", "arm.far", "arm.near", "worn", "head", "face", "hair.over"];

    /// <summary>
    /// A parent has to stand before its children, since AddFigure looks it up among the joints
    /// already made; a deeper one is given as a path, such as ctrlPelvis/ArmFar. Positions count
    /// from the parent, which is why the head subtracts the height of the hips. The legs have no
    /// parent, so they do not follow the pelvis.
    /// </summary>
    static readonly Joint[] s_personJoints =
    [
        new("LegFar", Parent: null, 19, FigureMeasures.HipsHeight, "leg"),
        new("LegNear", Parent: null, -19, FigureMeasures.HipsHeight, "leg"),
        new("ctrlPelvis", Parent: null, 0, FigureMeasures.HipsHeight, "body", "worn"),
        new("Tail", "ctrlPelvis", 0, 0, "tails"),
        new("ArmFar", "ctrlPelvis", FigureMeasures.ArmOffset.X, FigureMeasures.ArmOffset.Y, "arm.far"),
        new("Item", "ctrlPelvis/ArmFar", FigureMeasures.HandOffset.X, FigureMeasures.HandOffset.Y, "item"),
        new("ArmNear", "ctrlPelvis", -FigureMeasures.ArmOffset.X, FigureMeasures.ArmOffset.Y, "arm.near"),
        new("Head", "ctrlPelvis", 0, FigureMeasures.NeckHeight - FigureMeasures.HipsHeight,
            "hair.back", "head", "face", "hair.over"),
    ];

    static readonly Joint[] s_sealJoints =
    [
        new("ctrlPelvis", Parent: null, 0, 0, "body"), new("Tail", "ctrlPelvis", 60, 10, "tails"),
        new("ArmFar", "ctrlPelvis", 104, 150, "arm.far"),
        new("ArmNear", "ctrlPelvis", -100, 150, "arm.near"), new("Head", "ctrlPelvis", 14, 230, "face"),
    ];

    /// <summary>
    /// Offsets add up along the parents: while nothing is turned, the item lies at 4 + 70 + 0 = 74
    /// across and 80 + 102 - 96 = 86 up.
    /// </summary>
    static readonly Joint[] s_crabJoints =
    [
        new("LegFar", Parent: null, 26, 88, "leg"), new("LegNear", Parent: null, -20, 88, "leg"),
        new("ctrlPelvis", Parent: null, 4, 80, "body"),
        new("ArmFar", "ctrlPelvis", 70, 102, "arm.far"), new("Item", "ctrlPelvis/ArmFar", 0, -96, "item"),
        new("ArmNear", "ctrlPelvis", -72, 102, "arm.near"),
        new("Head", "ctrlPelvis", 0, 130, "head", "face"),
    ];

    public void Write(TemplateBook templates)
    {
        for (int figureNumber = 0; figureNumber <= 10; figureNumber++)
            templates.Add($"{Folder}SdChr{figureNumber:00}",
                t => AddFigure(t, s_personJoints, FigureMoves.Person, height: 430));
        templates.Add(Folder + "SdChr_Pebblo",
            t => AddFigure(t, s_sealJoints, FigureMoves.Seal, height: 400, scale: 0.82f));
        templates.Add(Folder + "SdChr_Zigg",
            t => AddFigure(t, s_crabJoints, FigureMoves.Crab, height: 400, scale: 0.9f));
        templates.Add("Prefab/3D/Dialog/Dialog_Profile_SdChr01",
            t => AddFigure(t, s_personJoints, FigureMoves.Profile, height: 430));
        AddGlitter(templates, "Silver", "DDE6F2");
        AddGlitter(templates, "Gold", "FFC94D");
        for (int emotionNumber = 1; emotionNumber <= 12; emotionNumber++)
        {
            // Both names are declared inside the loop so that each function keeps its own pair. A
            // function that read emotionNumber itself would share one variable with the others,
            // which is 13 once the loop has ended.
            string name = $"Emo{emotionNumber:00}", icon = $"EmoIcon{emotionNumber:00}";
            templates.Add($"Prefab/3D/ShowMain/EmoIcon/{icon}", t => WriteMoodSign(t, name, icon));
        }
    }

    static void WriteMoodSign(TemplateMaker t, string name, string icon)
    {
        t.Add<EmoIconScript>();
        t.Group("ctrlFukiBaseObj").Animate(FigureMoves.CreateSignStates(name)).Sprite("Sign", icon)
            .BringForward(220);
    }

    static void AddGlitter(TemplateBook templates, string metal, string colour) =>
        templates.Add("Prefab/3D/ScoutMain/Stage/Eff_Pebb" + metal, t => t.Particles("Glitter", maxCount: 14, sparks =>
        {
            sparks.Rate = 9;
            sparks.Life = Between(0.6f, 1.1f);
            sparks.Speed = Between(60, 240);
            sparks.Direction = Between(40, 140);
            sparks.Growth = new(1.6f, 0.2f);
            (sparks.FirstTint, sparks.LastTint) = (Colour.Parse(colour), Colour.Parse(colour).WithAlpha(0));
            sparks.Depth = 300;
        }, "Drag_Spark"));

    static void AddFigure(TemplateMaker t, Joint[] joints, StateSet states, float height, float scale = 1)
    {
        t.Add<CharactorSdScript>().Add<DrawGroup>(); // its pieces are drawn together
        var scaledPart = t.Group("ctrlAngleObj").Group("ctrlTopObj");
        // The scale sits above ctrlActObj, so moves, pieces and link points shrink together.
        scaledPart.Object.Scale = new(scale, scale, 1);
        var movingPart = scaledPart.Group("ctrlActObj").Animate(states);
        foreach (var joint in joints)
        {
            var parent = joint.Parent == null ? movingPart : movingPart.FindChild(joint.Parent);
            var jointGroup = parent.Group(joint.Name, joint.X, joint.Y);
            foreach (string piece in joint.Pieces)
            {
                // The white edges of the pieces lie behind all pieces, so that the figure looks cut out as a whole.
                int depth = 100 + 10 * Array.IndexOf(s_backToFront, piece);
                bool isFace = piece == "face";
                if (!isFace) jointGroup.Sprite("Rim." + piece, "rim." + piece);
                var picture = jointGroup.Sprite(isFace ? "Face" : piece, isFace ? "face.01" : piece)
                    .BringForward(depth);
                // The face has an animator of its own, apart from that of the moves, so that
                // either can change alone. The mouth lies at 195, over the face and under
                // hair.over. The check below compares the array itself, so a copy of the person's
                // table would get no mouth.
                if (!isFace) continue;
                picture.Animate(FigureMoves.Faces);
                // The open mouth of a figure that speaks, over the mouth that is drawn on the face.
                if (joints == s_personJoints)
                    // The open mouth is only seen while the figure speaks.
                    jointGroup.Sprite("Mouth", "Word_Mouth", 19, 1).BringForward(depth + 5).Off();
            }
        }
        // This has to follow the loop, which makes Item and its sprites. The seal has no such
        // joint and gets an empty array.
        var usualThingsInHand = movingPart.Object.FindNamed("Item")?.Children.ToArray() ?? [];
        movingPart.Add<Puppet>(puppet => puppet.m_usual = usualThingsInHand);
        t.Set<CharactorSdScript>(script =>
        {
            script.ctrlActAnimator = movingPart.Object.Get<Animator>();
            script.ctrlFaceAnimator = movingPart.Object.FindNamed("Face")!.Get<Animator>();
        });
        // The height counts before scaling: the seal's 400 puts this link at 400 * 0.82 = 328.
        movingPart.Group("linkEmoObj", 90, height);
        movingPart.Group("linkEff01Obj", 0, height / 2);
        movingPart.Group("linkEff02Obj");
    }
}
