/*
 * Builds the layers of the tutorial: the guide with her sentence, the mask, the darkened screen
 * with its spot of light, the pointing hand, and the dialog with pages of help. Write registers a
 * builder for each. The spot and the hand belong together: both use s_darkAreas, one to draw the
 * dark and the other to block touches, and both play states that LightAndHand makes for the steps
 * of the tutorial. Those clips reach the hand by path, so the names of its parent groups matter.
 */
using System.Numerics;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Tutorial;
using Quorel.Text;
using Quorel.Ui.Core;
using TesselLib;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Title;

/// <summary>The guide with her sentences, the light in the dark, the hand that points, and the pages of help.</summary>
public sealed class TutorialTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Tutorial/";
    /// <summary>
    /// The areas above and below are centred at (160 + 6000) / 2 = 3080, so their inner edges lie
    /// at 80, half the hole. Those at the sides are as tall as the hole, so the four meet without
    /// overlapping.
    /// </summary>
    const float HoleSize = 160, MaskSize = 6000;

    /// <summary>
    /// The scale of the light and the hand in upright windows, like that of the buttons to which they point.
    /// </summary>
    const float UprightCursorScale = 1.5f;

    /// <summary>The four dark areas around the hole through which the guide's light falls.</summary>
    static readonly (string Name, float X, float Y, float W, float H)[] s_darkAreas =
    [
        ("DarkAbove", 0, (HoleSize + MaskSize) / 2, 2 * MaskSize, MaskSize),
        ("DarkBelow", 0, -(HoleSize + MaskSize) / 2, 2 * MaskSize, MaskSize),
        ("DarkLeft", -(HoleSize + MaskSize) / 2, 0, MaskSize, HoleSize),
        ("DarkRight", (HoleSize + MaskSize) / 2, 0, MaskSize, HoleSize),
    ];

    /// <summary>The light around what the player should tap opens.</summary>
    static readonly StateSet s_lightOpening = Moves.CreateInOut("Light",
        enterDuration: 0.24f, leaveDuration: 0.12f, scale: -0.6f);

    /// <summary>The hand comes down on its string.</summary>
    static readonly StateSet s_handDrop =
        Moves.CreateInOut("String", enterDuration: 0.3f, leaveDuration: 0.16f, y: 160);

    public void Write(TemplateBook templates)
    {
        templates.Add(Folder + "Tutorial_Navi", WriteGuide);

        templates.Add(Folder + "Tutorial_Mask", WriteMask);
        templates.Add(Folder + "RenderTexUI/UIRoot_RenderTexUI", WriteSpotCamera);

        templates.Add(Folder + "RenderTexUI/BaseSpot", WriteSpot);

        templates.Add(Folder + "Tutorial_Cursor", WriteCursor);

        templates.Add(Folder + "TutorialDialog", WriteHelp);
    }

    static void WriteGuide(TemplateMaker t)
    {
        // The panel depths rise from 10 for the darkened screen over 20 for the mask and 30 for
        // the guide to 40 for the help, so a new layer needs a number that fits this order.
        t.Add<TutorialNavi>().Animate(Moves.FromTop).Add<Panel>(panel => panel.Depth = 30);
        // The touch area covers the whole screen, so the player needn't hit the guide's window.
        t.Group("Button").AddTouchArea(w: 4000, h: 4000);
        var sheet = t.Group("Sheet").Add<NaviFit>();
        sheet.Sprite("Window", "Window", 0, 82, w: 896, h: 160);
        sheet.Sprite("Face", "White", -338, 118, w: 196, h: 196).BringForward(4);
        sheet.NamePlate("Speaker", "Hester", Paint.Night, -154, 161, w: 122).BringForward(3);
        sheet.Label("Label", "Attention, please.",
            Letters.Question.WithColour(Paint.Ink), -212, 78, w: 620, h: 110, TextAlign.Left).BringForward(3);
        sheet.Sprite("Page", "Story_Page", 408, 32, tint: Paint.Curtain).Animate(Moves.Nod).BringForward(3);
    }

    static void WriteMask(TemplateMaker t)
    {
        t.Add<TutorialMask>().Add<Panel>(panel => panel.Depth = 20);
        t.Group("Col").AddTouchArea(w: 4000, h: 4000);
        AddAnchors(t);
    }

    static void WriteSpotCamera(TemplateMaker t)
    {
        t.Add<TutorialUIRoot>().Add<Panel>(panel => panel.Depth = 10);
        t.Group("Filter").Add<TutorialAnimator>().Animate(Moves.Fade)
            .Sprite("Dark", "White", w: 2 * MaskSize, h: 2 * MaskSize, tint: Paint.Dim);
        AddAnchors(t);
    }

    static void WriteSpot(TemplateMaker t)
    {
        t.Add<TutorialSpot>();
        // Two animators sit on nested groups: the outer has a state for each tutorial step, the
        // inner opens and closes the light. Neither replaces the other's state.
        var light = t.GrowUpright(UprightCursorScale).Group("AnimeCursor").Animate(LightAndHand.Lights).Group("Anime")
            .Animate(s_lightOpening);
        light.Sprite("Hole", "Tutorial_Hole", w: HoleSize, h: HoleSize);
        foreach (var (name, x, y, w, h) in s_darkAreas) light.Sprite(name, "White", x, y, w, h, Paint.Dim);
        // The ring sways in a group of its own, so the hole and the dark areas keep their size and
        // still match the touch blocks. ScaleXY_Off changes nothing, which leaves the ring at
        // rest.
        light.Group("AnimScaleLoop").Animate(new("Breath", "ScaleXY_Off",
        [
            Sway("Value", duration: 1.2f, distance: -0.4f, name: "ScaleXY_Loop"),
            Clip("ScaleXY_Off", duration: 0),
        ]))
            .Sprite("Ring", "Tutorial_Spot", w: HoleSize, h: HoleSize).BringForward(2);
    }

    static void WriteCursor(TemplateMaker t)
    {
        t.Add<TutorialCursor>();
        // The scale must equal that in WriteSpot. Upright, the hole is 160 * 1.5 = 240 wide both
        // in the drawn dark and in the touch blocks.
        var cursor = t.GrowUpright(UprightCursorScale).Group("AnimeCursor");
        // The clips in LightAndHand.Hands look for "Base/Anime/Edge/Hand" below this cursor, so
        // these names and their nesting have to stay. The drop on the string moves "Anime" and the
        // gestures move "Hand", so both can play at once.
        cursor.Group("Base").Group("Anime").Animate(s_handDrop).Group("Edge")
            // The hand stands a little to the right, so that its finger points at the middle of the light.
            .Sprite("Hand", "Tutorial_Cursor", x: 7);
        // The four dark areas also keep fingers away from everything but the hole between them.
        var touchBlocks = cursor.Group("CtrlCol");
        foreach (var (name, x, y, w, h) in s_darkAreas) touchBlocks.Group(name, x, y).AddTouchArea(w, h);
        cursor.Animate(LightAndHand.Hands);
    }

    static void WriteHelp(TemplateMaker t)
    {
        t.Add<TutorialDialog>().Add<Panel>(panel => panel.Depth = 40);
        var darkCover = t.Group("Dark").Animate(Moves.Fade);
        darkCover.Sprite("Sheet", "White", w: 2 * MaskSize, h: 2 * MaskSize, tint: Paint.Dim);
        // The touch area lies over the whole screen, in the same group as the dark sheet.
        darkCover.AddTouchArea(w: 4000, h: 4000);
        var pages = t.GrowUpright(1.5f, y: -290);
        var upperPart = pages.Group("Above", 0, 120).Animate(Moves.FromTop);
        var picture = upperPart.FramedPicture("Texture", w: 568, h: 208);
        var lowerPart = pages.Group("Under", 0, -110).Animate(Moves.FromBottom);
        lowerPart.Sprite("Window", "Window", w: 720, h: 220).AddTouchArea();
        var textLabel = lowerPart.Label("Text", "This is home.", Letters.Question, 0, 44, w: 640, h: 90);
        var pageLabel = lowerPart.Label("Page", "1/3", Letters.Secondary, 0, -14);
        var backButton = lowerPart.Ticket("Back", "Back", TicketLook.Negative, -220, -57, isSmall: true)
            .Says(FixedStringAppStringCmn.ID.Btn_Previous);
        var nextButton = lowerPart.Ticket("Next", "Next", TicketLook.Positive, 220, -57, isSmall: true)
            .Says(FixedStringAppStringCmn.ID.Btn_Next);
        var closeButton = lowerPart.Ticket("Close", "Close", TicketLook.Middle, 0, -57, isSmall: true)
            .Says(FixedStringAppStringCmn.ID.Btn_Close);
        // The layer is one above the dialog's panel depth of 40 and has to rise with it.
        t.Layer("LinkAnchor", 41);
        // The component was added first but is filled last, because its members refer to widgets
        // created in between.
        t.Set<TutorialDialog>(dialog =>
        {
            dialog.m_filter = new() { m_anime = darkCover.Object.Get<Animator>()! };
            dialog.m_upper = new() // the part with the picture
            {
                m_anime = upperPart.Object.Get<Animator>()!, m_texture = picture.Object.Get<Picture>()!
            };
            dialog.m_lower = new() // the part with the text and the buttons
            {
                m_anime = lowerPart.Object.Get<Animator>()!, m_close = closeButton.Object.Get<TouchArea>()!,
                m_text = textLabel.Object.Get<Label>()!,
                m_page = pageLabel.Object.Get<Label>()!,
                m_next = ColoursOf(nextButton), m_back = ColoursOf(backButton),
            };
        });

        // The touch area is on the ticket's own object, while the colour containers are searched
        // for with FindFirst. Next and Back need them; for Close the dialog keeps the touch area
        // alone.
        static TutorialDialog.ButtonColor ColoursOf(TemplateMaker button) => new()
        {
            m_collider = button.Object.Get<TouchArea>()!,
            m_spriteColor = button.Object.FindFirst<WidgetColorContainer>(),
            m_labelColor = button.Object.FindFirst<UILabelColorContainer>(),
        };
    }

    static void AddAnchors(TemplateMaker t)
    {
        // The last letters T, C and B match the AnchorType values from which LightAndHand chooses:
        // B for the footer, T when the hand comes from below, and otherwise C.
        foreach (var (name, side) in ((string, UIAnchor.Side)[])[("AnchorT", UIAnchor.Side.Top),
            ("AnchorC", UIAnchor.Side.Center), ("AnchorB", UIAnchor.Side.Bottom)])
            t.Group(name).Add<UIAnchor>(anchor => anchor.side = side);
    }
}
