/*
 * Registers building steps under prefab paths for tap and flick particles, the screen that waits
 * for a tap, and two sizes of typing plate. Write only hands delegates to the TemplateBook; the
 * parts are made when such a delegate runs with a TemplateMaker. Both plates share WriteInput,
 * which gets their sizes through the lambda in AddPlate. The clips in s_windowStates find
 * BackCollider and Window by the names given there, so a new name must change in both places.
 */
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Dialogs;

/// <summary>What is seen below fingers, the wait for a tap, and the plates on which the player types.</summary>
public sealed class InputTemplates : ITemplates
{
    /// <summary>How far above its place a plate begins to come down.</summary>
    const float DropDistance = 28;

    public void Write(TemplateBook templates)
    {
        templates.Add("Prefab/Effect/Cmn/Eff_Tap", WriteTapEffect);
        templates.Add("Prefab/Effect/Cmn/Eff_Flick", WriteFlickEffect);
        templates.Add("Prefab/UI/Dialog/TouchScreen", WriteTouchScreen);
        AddPlate(templates, "InputPlate_10", w: 560, fieldWidth: 380, h: 52);
        // This plate is wider than the 620 units that WriteInput allows in upright windows, so it
        // gets the narrower layout there; the one of 560 keeps its widths.
        AddPlate(templates, "InputPlate_60", w: 860, fieldWidth: 780, h: 52);
    }

    static void WriteTapEffect(TemplateMaker t)
    {
        t.Add<AppParticleTap>().Add<Panel>(panel => panel.Depth = 200);
        t.Particles("m_particleCircle", maxCount: 1, ring =>
        {
            ring.Life = new(0.4f);
            ring.Speed = default;
            ring.Growth = new(0.4f, 1);
        }, "Tap_Ring");
        t.Particles("m_particleSakura", maxCount: 2, SetUpFalling, "Tap_Petal");
        t.Particles("m_particleStar", maxCount: 1, SetUpFalling, "Tap_Star");
        t.Particles("m_particleTwinkle", maxCount: 2, SetUpFalling, "Tap_Strip", "Tap_Note");
    }

    static void WriteFlickEffect(TemplateMaker t)
    {
        t.Add<AppParticleDrag>().Add<Panel>(panel => panel.Depth = 200);
        t.Particles("m_particle", maxCount: 24, sparks =>
        {
            // At 40 sparks a second that live at most 0.5 s, about 20 exist at once, which stays
            // below the maxCount of 24.
            sparks.Rate = 40;
            sparks.Life = Between(0.3f, 0.5f);
            sparks.Speed = Between(10, 40);
            sparks.Growth = new(1, 0.4f);
            sparks.Pull = new(0, -60);
        }, "Drag_Spark", "Drag_Dot");
    }

    static void WriteTouchScreen(TemplateMaker t)
    {
        t.Add<TouchScreen>().AddTouchArea(w: 4000, h: 4000).Animate(Moves.Fade).Add<Panel>();
        var hint = t.Edge(UIAnchor.Side.BottomRight, -72, 56).Group("Hint").Animate(Moves.Nod);
        hint.Sprite("Ring", "Tap_Ring");
        hint.Sprite("Arrow", "Arrow_R");
    }

    /// <summary>
    /// Petals, star and strips share these values. The pull turns the rise into a fall within the
    /// short life: a piece thrown straight up at 190 stops rising after 190 / 520, or about 0.37 s,
    /// and one at 90 after 0.17 s.
    /// </summary>
    static void SetUpFalling(Particles paper)
    {
        paper.Life = Between(0.35f, 0.45f);
        paper.Speed = Between(90, 190);
        paper.Direction = Between(20, 160);
        paper.Pull = new(0, -520);
        paper.Spin = Between(-360, 360);
    }

    /// <summary>
    /// Adds a plate on which the player types. It stands in the upper half, as the keyboard of a telephone takes the
    /// lower one.
    /// </summary>
    static void AddPlate(TemplateBook templates, string name, float w, float fieldWidth, float h) =>
        templates.Add("Prefab/UI/Dialog/" + name, t => WriteInput(t, w, fieldWidth, h));

    static void WriteInput(TemplateMaker t, float w, float fieldWidth, float h)
    {
        t.Add<UIDialogUIInput>().Animate(s_windowStates).Add<Panel>();
        t.Sprite("BackCollider", "White", 0, 0, w: 4000, h: 4000, Paint.Dim).AddTouchArea(w: 4000, h: 4000, depth: 20);
        var window = t.Group("Window", 0, 120).UprightScale(1.7f);
        // Touch areas further in front are thicker, and all are thicker than the buttons of a dialog behind the
        // plate.
        window.Sprite("FrontCollider", "Window", 0, 10, w, h: 216).AddTouchArea(w, 216, depth: 30);
        const int noLimit = 0; // the dialog that asks sets one
        var field = window.Input("UiInput", "", w: fieldWidth, maxLength: noLimit, x: 0, y: 30, h)
            .AddTouchArea(fieldWidth, h, depth: 40).Set<InputField>(input => input.ManyLines = false);
        var title = window.Label("For", "",
            Letters.BodyBold.WithColour(Paint.Curtain), -fieldWidth / 2, 78, align: TextAlign.Left).BringForward();
        var countLabel = window.Label("Count", "0/10", Letters.Secondary, fieldWidth / 2, 78, align: TextAlign.Right)
            .BringForward();
        // While the plate still comes down, OK can already be pressed at the place where it will stand.
        window.Ticket("Ok", "OK", TicketLook.Positive, 0, -46, isSmall: true)
            .Set<TouchArea>(area =>
            {
                // OK starts 28 units too high together with the window. A centre 14 lower and a
                // height 28 larger keep the upper edge of the area and lower the bottom edge by
                // 28, so it covers the final place from the start. Z = 40 puts it in front of the
                // window's own area of 30.
                area.Centre = new(0, -DropDistance / 2, 0);
                area.Extent = area.Extent with { Y = area.Extent.Y + DropDistance, Z = 40 };
            });
        // The edge lies 620 / 2 - 40 = 270 from the middle, so the field becomes 540 wide, and
        // title and count move to -270 and 270 to stay flush with it.
        const float uprightWidth = 620, uprightEdgeX = uprightWidth / 2 - 40, fieldUprightWidth = 2 * uprightEdgeX;
        if (w <= uprightWidth) return;
        window.FindChild("FrontCollider").UprightSize(uprightWidth);
        field.UprightSize(fieldUprightWidth).FindChild("Label")
            .UprightAt(16 - uprightEdgeX, 0, w: fieldUprightWidth - 32);
        title.UprightAt(-uprightEdgeX, 78);
        countLabel.UprightAt(uprightEdgeX, 78);
    }

    /// <summary>
    /// ChangeBy adds to the place set in WriteInput, so In ends at an offset of 0 and the window
    /// may be moved there without touching the clips. Off is the first state and hides both parts
    /// until In plays.
    /// </summary>
    static readonly StateSet s_windowStates = new("Plate", "Off",
    [
        Clip("In", 0.2f,
            Fade("BackCollider", At(0, Hidden), At(0.2f, Shown)),
            Fade("Window", At(0, Hidden), At(0.2f, Shown)),
            ChangeBy("Window", "Position.Y", At(0, DropDistance), At(0.2f, 0, Ease.Out))),
        Clip("Out", 0.12f,
            Fade("BackCollider", At(0, Shown), At(0.12f, Hidden)),
            Fade("Window", At(0, Shown), At(0.12f, Hidden)),
            ChangeBy("Window", "Position.Y", At(0, 0), At(0.12f, DropDistance, Ease.In))),
        Clip("Off", duration: 0, Hide("BackCollider"), Hide("Window")),
    ]);
}
