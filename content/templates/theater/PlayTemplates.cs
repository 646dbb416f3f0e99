/*
 * Lays out what a play needs while it runs: the theatre with its view, a page for the render
 * texture, the bar of time and buttons, and the board with the result. Write files one builder per
 * path and leaves the stage machinery to StageRigs. In WritePoster the two halves of the bar hang
 * from opposite top corners, and AddButton fills the right half. The valance, both halves and the
 * tap hint share UprightBarScale, so they grow alike in upright windows.
 */
using Quorel.Content.Staging;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Theater.Show;
using Quorel.Text;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using TesselLib;
using Words = Quorel.Text.FixedStringAppStringShowMain.ID;

namespace Quorel.Content.Templates.Theater;

/// <summary>
/// The stage that all plays share, the bar that hangs in its valance, and the points on its closed curtain.
/// </summary>
public sealed class PlayTemplates : ITemplates
{
    /// <summary>The scale of the bar and its valance in upright windows.</summary>
    const float UprightBarScale = 1.5f;

    public void Write(TemplateBook templates)
    {
        templates.Add(PerformanceData.PathAll, WriteTheatre);
        templates.Add(PlayManifest.MachineryTemplate, static t => StageRigs.AddMachinery(t));
        templates.Add(PerformanceData.PathRenderTex,
            static t => t.Add<PerformanceRenderTexMain>().Group("panelRenderTexObj").Add<Panel>());
        templates.Add(PerformanceData.PathMain, WritePoster);
        templates.Add(PerformanceData.PathResult, WriteResult);
    }

    static void WriteTheatre(TemplateMaker t)
    {
        t.Add<PerformanceStageAllMain>().Add<Panel>(static panel => panel.FarToNear = true);
        // The view takes its name from a constant of SequenceTemplates, so a change of name
        // belongs there. Its two link groups are made empty.
        var view = t.Group(SequenceTemplates.ViewName);
        view.Group("linkSdChrObj");
        view.Group("linkObj");
    }

    static void WritePoster(TemplateMaker t)
    {
        t.Add<PerformanceMain>();
        // This touch area spreads over the page at depth 0, while the panels of the bar are given
        // depth 20.
        t.Group("Anywhere").AddTouchArea(w: 4000, h: 4000, depth: 0);
        t.Edge(UIAnchor.Side.Top).GrowUpright(UprightBarScale).Sprite("Valance", "Valance", 0, -34, w: 4096)
            .Set<Sprite>(static sprite => sprite.Kind = SpriteKind.Tiled);
        t.Group("LinkBalloon").Add<Panel>();
        // Places count from the corner, so x grows into the window and y is negative. The motion
        // plays on the group inside the anchored, scaled one, which leaves the anchor and the
        // scale alone.
        var leftBar = t.Edge(UIAnchor.Side.TopLeft).GrowUpright(UprightBarScale).Group("LeftPartOfBar")
            .Add<CommonAnimatorObject>().Animate(Moves.FromLeft).Add<Panel>(static bar => bar.Depth = 20);
        leftBar.Sprite("TimePlate", "Plate_Paper", 134, -28, w: 236, h: 40);
        leftBar.Sprite("Clock", "Cn_Clock", 40, -27, w: 32, h: 32);
        leftBar.Label("TimeWord", "Time left", Letters.Secondary, 62, -27, align: TextAlign.Left)
            .Says(FixedStringAppStringCmn.ID.Another);
        leftBar.Label("Time", "01:58", Letters.Name, 238, -27, align: TextAlign.Right);
        // Here x is negative, because the buttons lie to the left of the right corner. They stand
        // 76 apart and their touch areas are 72 wide, so 4 remains between neighbours.
        var rightBar = t.Edge(UIAnchor.Side.TopRight).GrowUpright(UprightBarScale).Group("RightPartOfBar")
            .Add<CommonAnimatorObject>().Animate(Moves.FromRight).Add<Panel>(static bar => bar.Depth = 20);
        AddButton(rightBar, "Skip", "Sg_Skip", x: -286, Words.Shm_Btn_Skip);
        AddButton(rightBar, "Pause", sign: null, x: -210, Words.Shm_Btn_Stop, "BtnAudio_0");
        AddButton(rightBar, "Disp", "Sg_Hide", x: -134, Words.Shm_Btn_Disp);
        AddButton(rightBar, "Speed", sign: null, x: -58, Words.Shm_Btn_Fast, "BtnDouble_0");
        // The hint begins switched off and has to be switched on when it is wanted.
        var hint = t.GrowUpright(UprightBarScale).Sprite("TapHint", "Plate_Night", 0, -150, w: 220, h: 42).Off();
        hint.Label("TapWord", "Tap to go on", Letters.Body.WithColour(Paint.PaperWhite), 0, 1)
            .Says(FixedStringAppStringDialog.ID.Di_Tap);
    }

    static void WriteResult(TemplateMaker t)
    {
        t.Add<PerformanceResultMain>().Animate(Moves.FromTop).Add<Panel>();
        var paper = t.GrowUpright(1.6f).Board("Paper", w: 520, h: 210);
        // The board is 210 high, so its upper edge is at 105 and the title plate at 104 sits
        // astride it.
        paper.TitlePlate("Title", "Scoops", y: 104, w: 320).BringForward(2);
        paper.Points("Point", digits: 6, y: -28, pivot: Pivot.Centre).BringForward(2);
        paper.Label("Bonus", "Event cards: +2", Letters.Body, 0, -82).BringForward(2);
    }

    /// <param name="buttonSprite">The picture of the whole button, which code changes with what the button does. Null
    /// for a round button with a <paramref name="sign"/>.</param>
    static TemplateMaker AddButton(TemplateMaker t, string name, string? sign, float x,
        Words word, string? buttonSprite = null)
    {
        // A null sign falls back to the pause sign, so the round button can be built in either
        // case. For Pause and Speed that sign is then hidden under the button's own picture.
        var button = t.RoundButton(name, sign ?? "Sg_Pause", RoundLook.Night, x, -38);
        // The usual sign and base are switched off so that they do not show around the picture,
        // which is named after the button, such as SpeedLook.
        if (buttonSprite != null)
        {
            var buttonFace = button.FindChild("Ctrl_Btn");
            buttonFace.FindChild("Sign").Off();
            buttonFace.FindChild("Base").Off();
            buttonFace.Sprite(name + "Look", buttonSprite);
        }
        // The word below the button can be pressed, too.
        button.Set<TouchArea>(static area => (area.Centre, area.Extent) = (new(0, -12, 0), new(72, 88, 1)));
        // The touch area reaches from 32 down to -56 and so takes in this word at -42. The colours
        // go by position: the first is the normal one, and the second depends on the name being
        // exactly "Speed", so renaming that button would cost it its lit colour.
        button.Label(name + "Word", "", Letters.NoteBold.WithColour(Paint.PaperWhite).Outlined(Paint.Night), 0, -42)
            .Says(word)
            // The word of the speed button can light up; those of the other buttons can only look disabled.
            .Add<UILabelColorContainer>(looks => looks.UILabelColor =
            [
                TemplateMaker.TextColours(Paint.PaperWhite, effectColour: Paint.Night),
                TemplateMaker.TextColours(name == "Speed" ? Paint.Lamp : s_idleColour, effectColour: Paint.Night),
            ]);
        return button;
    }

    /// <summary>
    /// Second text colour of the buttons other than Speed.
    /// </summary>
    static readonly Colour s_idleColour = Colour.Parse("8F86B8");
}
