using System.Numerics;
using Quorel.Content.Templates.Start;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using TesselLib;
using static Quorel.Content.Templates.ClipMaker;
using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;
using Type = Quorel.Ui.Widgets.CommonButton.Type;

namespace Quorel.Content.Templates.Dialogs;

/// <summary>The parts of which the game makes its dialogs: windows, titles, texts and bars of buttons.</summary>
public sealed class DialogTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Dialog/";
    const float EnterSeconds = 0.2f;

    /// <summary>
    /// A dialog comes in: the stage darkens, the window grows to its size, and the title drops into place.
    /// </summary>
    static readonly StateSet s_windowStates = new("Dialog", "Off",
    [
        Clip("In", EnterSeconds,
            Fade("filter", At(0, Hidden), At(EnterSeconds, Shown)),
            Fade("Window", At(0, Hidden), At(EnterSeconds * 0.6f, Shown, Ease.Out)),
            ChangeBy("Window", "Scale", At(0, new Vector3(-0.08f)), At(EnterSeconds, 0, Ease.Swing)),
            ChangeBy("Window/Upper/linkTitle", "Position.Y",
                At(0, 12), At(EnterSeconds * 0.4f, 12), At(EnterSeconds, 0, Ease.Out))),
        // A dialog that follows another takes over the other's paper. Nothing moves here, because code moves the paper.
        Clip("Next", EnterSeconds),
        // The dialog leaves after one frame, of which a picture is taken that fades in its place.
        Clip("Out", 0.001f),
        Clip("On", duration: 0),
        Clip("Off", duration: 0, Hide("filter"), Hide("Window")),
    ]);

    public void Write(TemplateBook templates)
    {
        AddWindow(templates, "L", w: 820, h: 570);
        AddWindow(templates, "LL", w: 940, h: 570);
        AddWindow(templates, "M", w: 680, h: 404);
        AddWindow(templates, "S", w: 560, h: 320);
        AddWindow(templates, "W", w: 1060, h: 520);
        AddWindow(templates, "S_Error", w: 744, h: 400, contentX: 123, textWidth: 448);

        // The component tints the sheet itself, so the group around the sheet does the fading.
        templates.Add(DialogShade.Path,
            t => t.Add<DialogShade>().Add<Panel>().Group("Shade").Add<Opacity>()
                .Sprite("Sheet", "White", 0, 0, w: 4000, h: 4000, Paint.Dim));

        templates.Add(LeavingDialog.Path, WriteLeavingDialog);

        templates.Add(Folder + "DialogTitle", t => WriteTitle(t, icon: null));
        templates.Add(Folder + "DialogTitle_Icon", t => WriteTitle(t, "Icon_Info"));

        AddText(templates, "S", w: 470, h: 130, y: 34);
        AddText(templates, "M", w: 590, h: 210, y: 36);
        AddText(templates, "L", w: 720, h: 360, y: 30, uprightHeight: 620);

        foreach (var bar in Enum.GetValues<UIDialog.Button>()) // each value is a set of buttons
            templates.Add($"{Folder}DialogBtn{bar}", t => AddButtonBar(t, bar.ToString()));

        templates.Add(Folder + "Belt", WriteBelt);
        templates.Add(Folder + "Tutorial", WriteTutorial);
        templates.Add(Folder + "ServerUnavailable", WriteServerUnavailable);
    }

    static void WriteLeavingDialog(TemplateMaker t)
    {
        t.Add<LeavingDialog>();
        // The picture of a dialog that leaves lies before all others, and keeps fingers from the page until it is gone.
        t.Group("Cover").Add<Panel>(static panel => panel.Depth = 1000).AddTouchArea(w: 4000, h: 4000).Group("Fade")
            .Add<Opacity>().Picture("Picture", w: 100, h: 100);
    }

    static void WriteBelt(TemplateMaker t)
    {
        t.Add<UIDialogBelt>().Animate(s_beltStates).Add<Panel>();
        var strip = t.Sprite("Strip", "Belt", 0, 40, w: 2600, h: 76).UprightBy(0, -17, scale: 1.45f)
            .UprightSize(w: 0, h: 92).AddTouchArea();
        strip.Label("Label", "Up we go!", Letters.Title with { LineHeight = 31 }, 0, 2, w: 1080, h: 68)
            .UprightSize(w: 620);
    }

    void WriteTutorial(TemplateMaker t)
    {
        t.Add<UIDialogTutorial>().Animate(Moves.Fade).Add<Panel>();
        t.Sprite("Shade", "White", 0, 0, w: 4000, h: 4000, Paint.Dim).AddTouchArea(w: 4000, h: 4000);
        var window = t.Sprite("Window", "Window", 0, 0, w: 820, h: 570);
        window.FramedPicture("m_texture", w: 640, h: 320, x: 0, y: 84);
        window.Label("m_labelMain", "", Letters.Body, 0, -128, w: 680, h: 72);
        window.Label("m_labelPage", "1/1", Letters.Secondary, 0, -178);
        window.RoundButton("m_colClose", "Sg_Close", RoundLook.Paper, 372, 246);
        AddPageTurner("Next", -80, degrees: 180);
        AddPageTurner("Back", 80, degrees: 0);

        void AddPageTurner(string name, float x, float degrees)
        {
            var button = window.RoundButton($"m_col{name}", "Sg_Skip", RoundLook.Paper, x, -222);
            button.Object.FindFirst<WidgetColorContainer>()!.Object.Name = $"m_widgetContainer{name}";
            button.Object.FindNamed("Sign")!.RotationDegrees = new(0, 0, degrees);
        }
    }

    static void WriteServerUnavailable(TemplateMaker t)
    {
        t.Add<UIServerUnavailableEx>().Add<Panel>(panel => panel.Depth = 120);
        OverlayTemplates.AddCurtainHalf(t.Group("Curtain").Add<FillHeight>(), width: 1700);
        // The seal sleeps in front of the dialog about the outage, so that a tap can wake it.
        t.Edge(UIAnchor.Side.BottomRight, -120, 84).Sprite("Tap", "Seal_0").AddTouchArea()
            .Add<Panel>(panel => panel.Depth = 160);
    }

    /// <summary>The strip slides through the screen, and waits in its middle for a moment.</summary>
    static readonly StateSet s_beltStates = new("Belt", "Off",
    [
        Clip("In", 0.24f, ChangeBy("Strip", "Position.X", At(0, -1800), At(0.24f, 0, Ease.Out))),
        Clip("On", 1.4f),
        Clip("Out", 0.16f, ChangeBy("Strip", "Position.X", At(0, 0), At(0.16f, 1800, Ease.In))),
        Clip("Off", 0.12f, Fade("Strip", At(0, Shown), At(0.12f, Hidden))),
    ]);

    static void AddWindow(TemplateBook templates, string size, float w, float h,
        float contentX = 0, float textWidth = 0) =>
        templates.Add($"{Folder}DialogBase_{size}", t => WriteWindow(t, textWidth, w, h, size, contentX));

    static void WriteWindow(TemplateMaker t, float textWidth, float w, float h, string size, float contentX)
    {
        // Each part has a panel of its own, so that contents needn't know how deep the window lies.
        t.Add<UIDialogWindow>(part => part.textWidth = textWidth).Add<DialogFit>().Animate(s_windowStates).Add<Panel>();
        t.Group("backCollider").AddTouchArea(w: 4000, h: 4000).Set<TouchArea>(area => area.Enabled = false);
        t.Sprite("filter", "White", 0, 0, w: 4000, h: 4000, Paint.Dim);
        var window = t.Group("Window");
        var paper = window.Sprite("frontCollider", "Window", 0, 0, w, h).AddTouchArea();
        if (size == "S_Error") AddTelephone(paper);
        window.Group("linkUI", contentX).Add<Panel>();
        window.Group("Lower").Group("linkButton", 0, -h / 2 + 64).Add<Panel>();
        window.Group("Upper").Group("linkTitle", 0, h / 2 - 4).Add<Panel>();
        window.Group("circleLoading").Off().Add<LateSign>().Sprite("Sign", "Load_Wheel")
            .Animate(states: new("Helm", "Loop", [Loop("Loop", 4, Rotate(Self, At(0, 0), At(4, -360)))]));
    }

    /// <summary>Adds the picture for a server that doesn't answer: a telephone and the sleeping seal.</summary>
    static void AddTelephone(TemplateMaker paper)
    {
        paper.Sprite("Inset", "Inset", -234, 46, w: 196, h: 196);
        paper.Sprite("Telephone", "Ic_Voice", -242, 58, w: 134, h: 134);
        paper.Sprite("Seal", "Seal_0", -172, -18, w: 128, h: 80);
    }

    static void WriteTitle(TemplateMaker t, string? icon)
    {
        t.Add<UIDialogTitle>();
        t.TitlePlate("Plate", "Title", icon, w: 320);
    }

    /// <param name="uprightHeight">The window's height in upright windows, if it is too wide for them.</param>
    static void AddText(TemplateBook templates, string size, float w, float h, float y, float uprightHeight = 0) =>
        templates.Add($"{Folder}DialogCont{size}_Text", t => WriteText(t, y, w, h, uprightHeight));

    static void WriteText(TemplateMaker t, float y, float w, float h, float uprightHeight)
    {
        var text = t.Add<UIDialogText>().Label("Label", "Nothing is lost.", Letters.Question, 0, y, w, h);
        if (uprightHeight == 0) return;
        t.UprightWindow(uprightHeight);
        const float roomForTitleAndButtons = 160;
        text.UprightAt(0, y, w: UprightDialogs.RowWidth - 16, h: uprightHeight - roomForTitleAndButtons);
    }

    /// <param name="name">The size and the buttons from left to right: "S_Mi_Po".</param>
    static void AddButtonBar(TemplateMaker t, string name)
    {
        t.Add<UIDialogButton>();
        string[] buttonKinds = name.Split('_')[1..];
        bool isSmall = name[0] == 'S';
        Position[] positions = buttonKinds.Length switch
        {
            1 => [Position.Center],
            2 => [Position.Left, Position.Right],
            _ => [Position.Left, Position.Center, Position.Right]
        };
        // Three small buttons, or two large ones, just fit into the smallest window.
        var (width, gap) = (isSmall, buttonCount: buttonKinds.Length) switch
        {
            (isSmall: true, buttonCount: 3) => (width: 160, gap: 12),
            (isSmall: true, _) => (width: 176, gap: 20),
            (isSmall: false, buttonCount: 2) => (width: 232, gap: 16),
            (isSmall: false, _) => (width: 264, gap: 16),
        };
        for (int i = 0; i < buttonKinds.Length; i++)
        {
            // A middle button is dark where a negative one stands beside it, else it looks like a negative one.
            var (buttonType, look) = buttonKinds[i] switch
            {
                "Po" => (Type.Positive, TicketLook.Positive),
                "Ne" => (Type.Negative, TicketLook.Negative),
                _ => (Type.Middle, buttonKinds.Contains("Ne") ? TicketLook.Middle : TicketLook.Negative),
            };
            var position = positions[i];
            string text = buttonKinds[i] == "Po" ? "OK" : "Close";
            float x = (i - (buttonKinds.Length - 1) / 2f) * (width + gap);
            t.Ticket(position.ToString(), text, look, x, isSmall ? 0 : 8, isSmall, w: width)
                .Add<CommonDialogButton>(button => (button.m_type, button.m_position) = (buttonType, position))
                // The back key takes a thicker touch area for one further in front.
                .Set<TouchArea>(area => area.Extent = area.Extent with { Z = 10 });
        }
    }
}
