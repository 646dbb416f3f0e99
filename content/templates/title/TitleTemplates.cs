/*
 * Builds the variants of the title screen, which share everything but the scene on the stage.
 * Write gives WriteTitle a callback that fills the stage, and WriteTitle then adds the touch area,
 * curtains, logo, start sign and corner buttons around it. AddTroupe and AddActor place the
 * scenery and the breathing actors. The clips in s_titleStates find their objects by path below
 * the "AnimeMain" group, so names and nesting there must agree with those paths.
 */
using Quorel.Content.Templates.Start;
using Quorel.Core;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Title;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Title;

/// <summary>
/// The looks of the title: the company on a stage, between curtains that open, in one of the places of the game.
/// </summary>
public sealed class TitleTemplates : ITemplates
{
    /// <summary>
    /// The index is the number of the troupe less one, so the order matters: troupe 3 gets
    /// "autumn".
    /// </summary>
    static readonly string[] s_seasons = ["spring", "summer", "autumn", "winter"];
    /// <summary>
    /// The clip "In" is timed from CurtainDuration: the curtains are open at 1.1 seconds, the logo
    /// lands at 1.2 and the sign is lit at 1.5, within a clip of 1.6. Below 0.4 the logo's last key
    /// would come before its key at 0.5.
    /// </summary>
    const float CurtainDuration = 1.1f, ActorWidth = 220, ActorHeight = 260;

    /// <summary>
    /// The path of the sign that asks for a tap. It stands on the stage, which keeps to the lower edge.
    /// </summary>
    const string StartPath = "AnchorCB/Place/Start";

    /// <summary>
    /// The curtain goes up, the name of the game drops in and swings, and the sign that asks for a tap lights up.
    /// </summary>
    static readonly StateSet s_titleStates = new("Title", "Off",
    [
        Clip("Off", duration: 0, ChangeBy("Logo", "Position.Y", At(0, 420)), Hide(StartPath)),
        Clip("In", CurtainDuration + 0.5f,
            ChangeBy("Curtain/Left", "Position.X", At(0, 0), At(0.2f, 0), At(CurtainDuration, -1100, Ease.InOut)),
            ChangeBy("Curtain/Right", "Position.X", At(0, 0), At(0.2f, 0), At(CurtainDuration, 1100, Ease.InOut)),
            ChangeBy("Logo", "Position.Y", At(0, 420), At(0.5f, 420), At(CurtainDuration + 0.1f, 0, Ease.Swing)),
            Fade(StartPath, At(0, Hidden), At(CurtainDuration, Hidden), At(CurtainDuration + 0.4f, Shown))),
        Clip("On", duration: 0,
            ChangeBy("Curtain/Left", "Position.X", At(0, -1100)),
            ChangeBy("Curtain/Right", "Position.X", At(0, 1100))),
    ]);

    public void Write(TemplateBook templates)
    {
        templates.Add("Prefab/UI/Title/Title001", t => WriteTitle(t, static stage =>
        {
            AddScenery(stage, "last-ferry");
            AddActor(stage, "Nell", x: -300, footY: -310, ActorWidth, ActorHeight);
            AddActor(stage, "Jonas", x: -382, footY: -316, ActorWidth, ActorHeight);
            AddActor(stage, "Sefa", x: 294, footY: -310, ActorWidth, ActorHeight);
            AddActor(stage, "Callum", x: 380, footY: -316, ActorWidth, ActorHeight);
            AddActor(stage, "Seal", x: -206, footY: -304, w: 180, h: 110);
        }));
        templates.Add("Prefab/UI/Title/Title002",
            t => WriteTitle(t, stage => AddTroupe(stage, troupe: 2, "home-summer-noon")));
        templates.Add("Prefab/UI/Title/Title003",
            t => WriteTitle(t, stage => AddTroupe(stage, troupe: 4, "home-winter-evening")));
        templates.Add("Prefab/UI/Title/Title005", WriteBackdrop);
    }

    static void WriteBackdrop(TemplateMaker t)
    {
        // WriteTitle runs the callback at once, so the four groups exist by the time Title005 is
        // added below.
        WriteTitle(t, stage =>
        {
            // The upper bound must not exceed the length of s_seasons, or the index below would
            // fail.
            for (int troupe = 1; troupe <= 4; troupe++)
            {
                // The troupe's number is also its TeamType value, and C# doesn't check such a cast
                // against the enum's members.
                var troupeType = (Sys.TeamType)troupe;
                // Each troupe gets its own group with its own scenery. Troupe 3 becomes Ctrl_Bg03
                // with "home-autumn-evening" and the actors Person_011 to Person_015.
                AddTroupe(stage.Group($"Ctrl_Bg0{troupe}").Add<Title005Item>(item => item.m_teamType = troupeType),
                    troupe, $"home-{s_seasons[troupe - 1]}-evening");
            }
        });
        t.Add<Title005>(backdrop => backdrop.m_scroll_per_seconds = 8);
    }

    static void WriteTitle(TemplateMaker t, Action<TemplateMaker> addScene)
    {
        t.Add<TitleMain>();
        // The stage keeps to the lower edge, because upright windows would show what lies below it.
        addScene(t.Edge(UIAnchor.Side.Bottom, 0, 320).Group("Stage").UprightBy(0, 28));
        // The area is far larger than the design, so that a tap beside the sign counts too.
        t.Group("BtnScreen").AddTouchArea(w: 4000, h: 4000, depth: 0);

        var frontLayer = t.Group("AnimeMain").Animate(s_titleStates);
        // The closed curtain, which goes up, and the gathered curtains that stay at both sides.
        OverlayTemplates.AddClosedCurtain(frontLayer.Group("Curtain"));
        // The closed curtain gets 46 and the gathered ones 44, so they stay hidden behind it until
        // it opens. The valance at 51 and the logo and sign at 52 stand in front of both.
        frontLayer.BringForward(46);
        foreach (var (name, side, x) in ((string, UIAnchor.Side, float)[])[("Left", UIAnchor.Side.Left, 90),
            ("Right", UIAnchor.Side.Right, -90)])
        {
            // An x of 90 is half the width of 180, which sets the picture's outer edge on the
            // window's edge.
            var gatheredCurtain = frontLayer.Edge(side)
                .Picture($"Gathered{name}", w: 180, h: 640, x, path: "Img/Title/Curtain.png").BringForward(44);
            gatheredCurtain.Add<FillHeight>();
            if (name == "Right") gatheredCurtain.Set<Picture>(picture => picture.Mirrored = true);
        }
        // The sprite is tiled, so its pattern repeats over the width of 2560 instead of being
        // stretched.
        frontLayer.Group("Frame").Add<FillHeight>().Sprite("Valance", "Valance", 0, 282, w: 2560, h: 76)
            .Set<Sprite>(valance => valance.Kind = SpriteKind.Tiled).BringForward(51);
        // The clips move the group "Logo", while the upright shift and scale apply to the picture
        // inside it, so the two don't disturb each other.
        frontLayer.Group("Logo", 0, 130).Picture("Name", 580, 380, path: "Img/Title/Logo.png")
            .UprightBy(0, 170, scale: 1.5f).BringForward(52);
        // StartPath leads here from frontLayer. If the sign gets another name, edge or parent, the
        // clips no longer find it.
        var startSign = frontLayer.Edge(UIAnchor.Side.Bottom, 0, 35).Sprite("Start", "Plate_Night", w: 300, h: 46)
            .UprightBy(0, 640, scale: 1.6f).BringForward(52);
        startSign.Label("LabelStart", "Tap to begin", Letters.Story.WithColour(Paint.LampPale), 0, 1)
            .Says(FixedStringAppStringTitle.ID.Ti_Tap);
        startSign.Object.FindFirst<Label>()!.Weight = Engine.Text.FontWeight.ExtraBold;
        // The touch area is invisible, so the press shows on the sign, which must exist by now.
        t.FindChild("BtnScreen").Add<PressMotion>(press => press.Face = startSign.Object);

        var cornerButtons = t.Edge(UIAnchor.Side.TopRight).GrowUpright(1.5f, y: -110);
        cornerButtons.RoundButton("BtnMenu", "Sg_Menu", x: -58, y: -104).BringForward(60);
        cornerButtons.RoundButton("BtnHandover", "Sg_Swap", x: -58, y: -170).BringForward(60);
        t.Edge(UIAnchor.Side.BottomRight)
            .Label("LabelVersion", "Version 1.0.0", Letters.Note.WithColour(Paint.Paper).Outlined(Paint.Night), -24, 20,
                align: TextAlign.Right).UprightScale(1.5f).BringForward(60).Says(FixedStringAppStringTitle.ID.Ti_Ver);
        t.Edge(UIAnchor.Side.BottomLeft).Label("LabelID", "",
            Letters.Note.WithColour(Paint.Paper).Outlined(Paint.Night), 24, 20, align: TextAlign.Left)
            .UprightScale(1.5f).BringForward(60);
        // In one edition the player signs in with one of two buttons, instead of a tap.
        t.Ticket("BtnQQLogin", "Email Account", TicketLook.Positive, -150, -190).BringForward(60)
            .Says(FixedStringAppStringTitle.ID.Ti_Btn_Google).Off();
        t.Ticket("BtnWXLogin", "Web Account", TicketLook.Middle, 150, -190).BringForward(60)
            .Says(FixedStringAppStringTitle.ID.Ti_Btn_Twitter).Off();
    }

    static void AddTroupe(TemplateMaker stage, int troupe, string sceneryName)
    {
        AddScenery(stage, sceneryName);
        float[] actorXs = [-386, -262, -140, 246, 372];
        for (int i = 0; i < actorXs.Length; i++)
        {
            // With five actors to a troupe, troupe 2 gets the numbers 6 to 10, so its pictures run
            // from Person_006 to Person_010.
            int actorNumber = (troupe - 1) * actorXs.Length + i + 1;
            // The second and fourth actors stand 8 higher than the others, at -298 instead of
            // -306.
            AddActor(stage, $"Person_{actorNumber:000}", actorXs[i], footY: -306 + i % 2 * 8,
                ActorWidth, ActorHeight);
        }
    }

    static void AddScenery(TemplateMaker stage, string name) =>
        stage.Group("Scenery").Add<Scenery>().SceneryLayers(name);

    /// <summary>Adds an actor who breathes at a pace of their own, while the feet stay where they are.</summary>
    static void AddActor(TemplateMaker stage, string name, float x, float footY, float w, float h)
    {
        // The remainder spreads the breaths between 2.2 and 2.92 seconds for whole numbers: x =
        // -300 gives 6 and so 2.92, x = 380 gives 2 and so 2.44. Places with the same remainder
        // share a pace.
        float paceDifference = Math.Abs(x) % 7, breathDuration = 2.2f + paceDifference * 0.12f;
        var actor = stage.Group(name, x, footY)
            .Animate(new($"Breath{breathDuration:0.00}", "Loop", [Sway("Scale.Y", breathDuration, distance: 0.014f)]));
        // Raised by half its height, the picture has its lower edge at the group's origin. The
        // group's vertical scale therefore moves the head and leaves the feet in place.
        actor.Picture("Picture", w, h, y: h / 2, path: $"Img/Title/{name}.png").BringForward(6);
    }
}
