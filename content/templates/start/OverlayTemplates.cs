using System.Numerics;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Text;
using Quorel.Ui.Core;
using TesselLib;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Start;

/// <summary>What lies over all screens: the curtain between them, and the signs that something is under way.</summary>
public sealed class OverlayTemplates : ITemplates
{
    const float HalfWidth = 1248, CurtainHeight = UiRoot.DesignHeight;

    /// <summary>The halves of the curtain slide together before the stage, and apart again.</summary>
    static readonly StateSet s_curtainStates = new("Curtain", "Off",
    [
        Clip("In", 0.35f, SlideCurtainHalves(HalfWidth, endDistance: 0, Ease.Out, duration: 0.35f)),
        Clip("Out", 0.45f, SlideCurtainHalves(startDistance: 0, HalfWidth, Ease.In, duration: 0.45f)),
        Clip("On", duration: 0),
        Clip("Off", duration: 0, SlideCurtainHalves(HalfWidth, endDistance: HalfWidth, Ease.Linear, duration: 0)),
    ]);

    public void Write(TemplateBook templates)
    {
        templates.Add("Prefab/UI/Dialog/Fade", WriteFade);
        templates.Add("Prefab/UI/Dialog/Collider",
            t => t.Add<SmartPointerObject>().Add<Panel>(PutInFrontOfDialogs)
                .AddTouchArea(w: 4000, h: 4000, depth: 100));
        templates.Add("Prefab/UI/Dialog/Loading", WriteLoading);
        templates.Add("Prefab/UI/Dialog/Connecting", WriteConnecting);
    }

    static void WriteFade(TemplateMaker t)
    {
        t.Add<AppFade>().Animate(s_curtainStates);
        AddClosedCurtain(t.Group("Root"));
    }

    static void WriteLoading(TemplateMaker t)
    {
        t.Add<SmartPointerObject>().Add<Panel>(PutInFrontOfDialogs).Add<LateSign>();
        var plate = t.Group("Sign").UprightScale(1.6f).Sprite("Plate", "Load_Plate", 0, -10, w: 300, h: 60)
            .BringForward(40);
        plate.Label("Label", "Waking the seal...", Letters.BodyBold.WithColour(Paint.PaperWhite), 24, 2)
            .Says(FixedStringAppStringCmn.ID.Dl_Text03);
        plate.Sprite("Wheel", "Load_Wheel", -136, 0).BringForward(2)
            .Animate(new("Helm", "Loop", [Loop("Loop", 4, Rotate(Self, At(0, 0), At(4, -360)))]));
    }

    static void WriteConnecting(TemplateMaker t)
    {
        t.Add<SmartPointerObject>().Add<Panel>(PutInFrontOfDialogs).Add<LateSign>();
        var plate = t.Group("Sign").Group("Place").Add<UIAnchor>(anchor => anchor.side = UIAnchor.Side.TopRight)
            .Sprite("Plate", "Plate_Night", -88, -116, w: 136, h: 64).BringForward(40).Animate(s_lampsInTurn);
        for (int lampIndex = 0; lampIndex < 3; lampIndex++)
        {
            plate.Sprite($"Asleep{lampIndex + 1}", UnlitLamp, (lampIndex - 1) * 40, 2);
            plate.Sprite($"Lamp{lampIndex + 1}", "Connect_1", (lampIndex - 1) * 40, 2).BringForward();
        }
    }

    static void PutInFrontOfDialogs(Panel panel) => panel.Depth = 100;

    /// <summary>
    /// Adds the whole closed curtain, as "Left" and "Right", from the upper edge of the screen to the lower one.
    /// </summary>
    public static void AddClosedCurtain(TemplateMaker t)
    {
        t.Add<FillHeight>();
        AddCurtainHalf(t.Group("Left", -HalfWidth / 2), HalfWidth, edgeSide: 1);
        AddCurtainHalf(t.Group("Right", HalfWidth / 2), HalfWidth, edgeSide: -1);
    }

    /// <summary>Adds one half of the closed curtain, with the harbour on it.</summary>
    /// <param name="edgeSide">Where the golden edge is: 1 at the right, -1 at the left, 0 for none.</param>
    /// <param name="hasValance">Whether to add the valance. Stages have one of their own, which never moves.</param>
    public static void AddCurtainHalf(TemplateMaker t, float width, int edgeSide = 0, bool hasValance = true)
    {
        AddCloth("Folds", "Curtain_Fold", patternWidth: 56, y: 0, CurtainHeight);
        AddCloth("Frieze", "Curtain_Frieze", patternWidth: 568, y: -187, height: 190).BringForward();
        AddCloth("Hem", "Curtain_Hem", patternWidth: 56, y: -300, height: 40).BringForward(2);
        if (edgeSide != 0) AddTiledSprite(t, "Edge", "Curtain_Edge",
            edgeSide * (width / 2 - 4), 0, w: 18, CurtainHeight)
            .BringForward(3);
        if (hasValance) AddCloth("Valance", "Valance", patternWidth: 64, y: 282, height: 76).BringForward(4);

        // The cloth is a number of whole patterns wide, so that both halves of the curtain meet between two patterns.
        TemplateMaker AddCloth(string name, string sprite, float patternWidth, float y, float height)
        {
            float fullWidth = MathF.Ceiling(width / patternWidth) * patternWidth;
            float x = edgeSide * (width - fullWidth) / 2;
            return AddTiledSprite(t, name, sprite, x, y, fullWidth, height);
        }
    }

    static TemplateMaker AddTiledSprite(TemplateMaker t, string name, string sprite, float x, float y,
        float w, float h) =>
        t.Sprite(name, sprite, x, y, w, h).Set<Sprite>(tiles => tiles.Kind = SpriteKind.Tiled);

    /// <summary>Moves both halves of the curtain between two distances from where they close.</summary>
    static ClipTrack[] SlideCurtainHalves(float startDistance, float endDistance, Ease ease, float duration)
    {
        return [SlideCurtainHalf("Root/Left", side: -1), SlideCurtainHalf("Root/Right", side: 1)];

        ClipTrack SlideCurtainHalf(string halfPath, int side) => ChangeBy(halfPath, "Position.X",
            duration == 0 ? [At(0, side * endDistance)] : [At(0, side * startDistance),
                At(duration, side * endDistance, ease)]);
    }

    /// <summary>Three lamps, one lit after the other.</summary>
    internal const string UnlitLamp = "Connect_0";
    static readonly StateSet s_lampsInTurn = new("Chase", "Loop",
    [
        Loop("Loop", 0.9f, LightLamp(0), LightLamp(1), LightLamp(2)),
    ]);

    static ClipTrack LightLamp(int lampIndex) => SetTo($"Lamp{lampIndex + 1}", "Active",
        [.. Enumerable.Range(0, 3).Select(step => At(step * 0.3f, step == lampIndex, Ease.Hold))]);
}
