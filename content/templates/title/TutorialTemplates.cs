using System.Numerics;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Tutorial;
using Quorel.Text;
using Quorel.Ui.Core;
using TesselLib;
using Cursor = Quorel.Features.Tutorial.TutorialMainDef.CursorType;

namespace Quorel.Content.Templates.Title;

/// <summary>The guide with her sentences, the light in the dark, the hand that points, and the pages of help.</summary>
public sealed class TutorialTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Tutorial/";
    const float Hole = 160, Far = 3000;

    /// <summary>Where the things lie that are pointed at, from the middle of the screen or of its lower edge, and how large they are.</summary>
    static readonly (Cursor Type, float X, float Y, float Size)[] s_places =
    [
        (Cursor.StoryList, 0, 40, 2), (Cursor.Scout, 295, 24, 1.6f), (Cursor.ScoutResult, 0, -196, 1.2f), (Cursor.ActingActList, 0, -10, 2.2f), (Cursor.ActingLessonList, -256, 160, 1.6f),
        (Cursor.LessonStart, 384, -130, 1.3f), (Cursor.FooterArbeit, 152, 44, 1), (Cursor.ArbeitStart, 400, -230, 1.3f), (Cursor.Arbeit, 0, 0, 1.6f), (Cursor.FooterActing, 0, 44, 1),
        (Cursor.ActingLessonPrep, -180, -200, 1.2f), (Cursor.ActingShowPrep, 0, -200, 1.2f), (Cursor.ActingDigestPrep, 180, -200, 1.2f), (Cursor.ArbeitMember, -200, 0, 1.4f), (Cursor.OutingLesson, 0, -200, 1.4f),
    ];

    public void Write(TemplateBook book)
    {
        book.Add(Folder + "Tutorial_Navi", t =>
        {
            t.Add<TutorialNavi>().Moves(Moves.FromTop).Add<Panel>(panel => panel.Depth = 30);
            t.Group("Button").Touch(4000, 4000);
            t.Sprite("Window", "Window", 0, 82, 896, 160);
            t.Sprite("Face", "White", -338, 118, 196, 196).Front(4);
            t.NamePlate("Speaker", "Hester", Paint.Night, -154, 161, 122).Front(3);
            t.Label("Label", "Attention, please.", Letters.Question.In(Paint.Ink), -212, 78, 620, 110, TextAlign.Left).Front(3);
        });

        book.Add(Folder + "Tutorial_Mask", t =>
        {
            t.Add<TutorialMask>().Add<Panel>(panel => panel.Depth = 20);
            t.Group("Col").Touch(4000, 4000);
            Anchors(t);
        });
        book.Add(Folder + "RenderTexUI/UIRoot_RenderTexUI", t =>
        {
            t.Add<TutorialUIRoot>().Add<Panel>(panel => panel.Depth = 10);
            t.Group("Filter").Add<TutorialAnimator>().Moves(Moves.Fade).Sprite("Dark", "White", 0, 0, 2 * Far, 2 * Far, Paint.Dim);
            Anchors(t);
        });

        book.Add(Folder + "RenderTexUI/BaseSpot", t =>
        {
            t.Add<TutorialSpot>();
            var light = t.Group("Anime").Moves(Moves.Fade).Group("AnimeCursor").Moves(Places("Spots", (x, y, size) => [("", "Place", new(x, y)), ("", "Size", new Vector3(size))]));
            light.Sprite("Hole", "Tutorial_Hole", 0, 0, Hole, Hole);
            foreach (var (name, x, y, w, h) in ((string, float, float, float, float)[])
                [("Above", 0, 1, 2 * Far, Far), ("Below", 0, -1, 2 * Far, Far), ("Before", -1, 0, Far, Hole), ("Behind", 1, 0, Far, Hole)])
                light.Sprite(name, "White", x * (Hole + Far) / 2, y * (Hole + Far) / 2, w, h, Paint.Dim);
            light.Sprite("AnimScaleLoop", "Tutorial_Spot").Front(2).Moves(new("Breath", "ScaleXY_Off",
                [Templates.Moves.Loop("Size", 1.2f, new Vector3(0.04f), name: "ScaleXY_Loop"), new("ScaleXY_Off", 0, false, [])]));
        });

        book.Add(Folder + "Tutorial_Cursor", t =>
        {
            t.Add<TutorialCursor>();
            var at = t.Group("Anime").Moves(Moves.Fade).Group("AnimeCursor").Moves(Places("Hands", (x, y, size) => [("", "Place", new(x, y)), ("CtrlCol", "Size", new Vector3(size))]));
            at.Group("Dip").Moves(new("Dip", "Loop", [Templates.Moves.Loop("Place", 1.2f, new(0, -10))])).Sprite("Hand", "Tutorial_Cursor", 0, 110);
            // Fingers reach only what lies between these four.
            var around = at.Group("CtrlCol");
            foreach (var (name, x, y, w, h) in ((string, float, float, float, float)[])
                [("Above", 0, 1, 2 * Far, Far), ("Below", 0, -1, 2 * Far, Far), ("Before", -1, 0, Far, Hole), ("Behind", 1, 0, Far, Hole)])
                around.Group(name, x * (Hole + Far) / 2, y * (Hole + Far) / 2).Touch(w, h);
        });

        book.Add(Folder + "TutorialDialog", Help);
    }

    static void Help(TemplateMaker t)
    {
        t.Add<TutorialDialog>().Add<Panel>(panel => panel.Depth = 40);
        var dark = t.Group("Dark").Moves(Moves.Fade);
        dark.Sprite("Sheet", "White", 0, 0, 2 * Far, 2 * Far, Paint.Dim);
        dark.Touch(4000, 4000);
        var upper = t.Group("Above", 0, 120).Moves(Moves.FromTop);
        var picture = upper.Framed("Texture", 568, 208);
        var lower = t.Group("Under", 0, -110).Moves(Moves.FromBottom);
        lower.Sprite("Window", "Window", 0, 0, 720, 220).Touch();
        var text = lower.Label("Text", "This is home.", Letters.Question, 0, 42, 640, 90);
        var page = lower.Label("Page", "1/3", Letters.Second, 0, -18);
        var back = lower.Ticket("Back", "Back", TicketLook.Negative, -220, -66, small: true).Says(FixedStringAppStringCmn.ID.Btn_Previous);
        var next = lower.Ticket("Next", "Next", TicketLook.Positive, 220, -66, small: true).Says(FixedStringAppStringCmn.ID.Btn_Next);
        var close = lower.Ticket("Close", "Close", TicketLook.Middle, 0, -66, small: true).Says(FixedStringAppStringCmn.ID.Btn_Close);
        t.Group("LinkAnchor");
        t.Set<TutorialDialog>(dialog =>
        {
            dialog.m_filter = new() { m_anime = dark.Object.Get<Animator>()! };
            dialog.m_upper = new() { m_anime = upper.Object.Get<Animator>()!, m_texture = picture.Object.Get<Picture>()! };
            dialog.m_lower = new()
            {
                m_anime = lower.Object.Get<Animator>()!, m_close = close.Object.Get<TouchArea>()!, m_text = text.Object.Get<Label>()!, m_page = page.Object.Get<Label>()!,
                m_next = Colours(next), m_back = Colours(back),
            };
        });

        static TutorialDialog.ButtonColor Colours(TemplateMaker button) => new()
        {
            m_collider = button.Object.Get<TouchArea>()!, m_spriteColor = button.Object.First<WidgetColorContainer>(), m_labelColor = button.Object.First<UILabelColorContainer>(),
        };
    }

    static void Anchors(TemplateMaker t)
    {
        foreach (var (name, side) in ((string, UIAnchor.Side)[])[("AnchorT", UIAnchor.Side.Top), ("AnchorC", UIAnchor.Side.Center), ("AnchorB", UIAnchor.Side.Bottom)])
            t.Group(name).Add<UIAnchor>(anchor => anchor.side = side);
    }

    /// <summary>A state for each thing that can be pointed at.</summary>
    static StateSet Places(string name, Func<float, float, float, (string Target, string Member, ClipValue Value)[]> at) => new(name, s_places[0].Type.ToString(),
        [.. s_places.Select(place => new MotionClip(place.Type.ToString(), 0, false, [.. at(place.X, place.Y, place.Size).Select(one => new ClipTrack(one.Target, one.Member, false, [new(0, one.Value)]))]))]);
}
