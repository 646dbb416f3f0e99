using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Lesson;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;

namespace Quorel.Content.Templates.Lesson;

/// <summary>A lesson: whoever rehearses at the left, the notebook at the right, steam and gauges above.</summary>
public sealed class LessonTemplates : ITemplates
{
    const float Figure = 0.86f;

    static readonly StateSet s_walk = Moves.Panel("Rehearse", 0.3f, 0.14f, x: -110);
    static readonly StateSet s_banner = Moves.Panel("Banner", 0.26f, 0.16f, x: -900);

    /// <summary>The page lifts, and a new one lies there.</summary>
    static readonly StateSet s_page = new("Page", "Base",
        [new("Base", 0, false, []), new("Turn", 0.24f, false, [new("", "Size.Y", true, [new(0, 0), new(0.12f, -0.06f, Ease.Out), new(0.24f, 0, Ease.Swing)])])]);

    static readonly StateSet s_steam = new("FullSteam", "Color_Base",
        [new("Color_Base", 0, false, []), Moves.Loop("Size", 0.5f, new Vector3(0.08f), name: "Color_Loop")]);

    static readonly StateSet s_cutin = new("Cutin", "Off",
    [
        new("Off", 0, false, [new("", "Value", true, [new(0, -1)])]),
        new("Cutin_InOut", 1.5f, false,
        [
            new("", "Place.X", true, [new(0, -2000), new(0.25f, 0, Ease.Out), new(1.25f, 0), new(1.5f, 2000, Ease.In)]),
            new("", "Turn", true, [new(0, new Vector3(0, 0, -3)), new(1.5f, new Vector3(0, 0, -3))]),
        ]),
    ]);

    public void Write(TemplateBook book)
    {
        book.Add(AppSceneLesson.PlacePath, t =>
        {
            t.Add<Scenery>();
            for (int i = 1; i <= 5; i++) t.Picture($"Sheet{i}", 1720, 900);
        });
        book.Add(AppSceneLesson.PagePath, Play);
        book.Add("Prefab/UI/LessonMain/DialogContM_Menu", t =>
        {
            t.Add<LessonMenu>();
            t.Sprite("IconItem", "It_Chest", -200, 70, 56, 56);
            t.Label("CtrlGetLabelItemNum", "0", Letters.Name, -150, 70, align: TextAlign.Left);
            t.Sprite("IconCard", "Ic_Member", 60, 70, 56, 56);
            t.Label("CtrlGetLabelCardNum", "0", Letters.Name, 110, 70, align: TextAlign.Left);
            t.Ticket("BtnLog", "Lesson log", TicketLook.Middle, -140, -10).Says(Words.Lsm_Dialog_Title04);
            t.Ticket("BtnMission", "Missions", TicketLook.Middle, 140, -10).Says(FixedStringAppStringLessonUnitSel.ID.StageInfo);
        });
        book.Add("Prefab/UI/LessonMain/DialogContL_Log_Item", t => t.Add<LessonLogText>().Label("Label", "Turn 1", Letters.Body, -350, 30, 700, 400, TextAlign.Left));
        book.Add(LessonDialogMissionInfo.Path, t =>
        {
            t.Add<LessonDialogMissionInfo>();
            for (int i = 1; i <= 3; i++)
            {
                float y = 190 - i * 90;
                t.Sprite($"CtrlMissionIcon{i}", "Lamp_Mission_0", -330, y);
                t.Label($"CtrlMissionLabelTitle{i}", "Full Steam", Letters.Press, -290, y + 16, align: TextAlign.Left);
                t.Label($"CtrlMissionLabelText{i}", "Reach it, then finish the lesson.", Letters.Second, -290, y - 14, align: TextAlign.Left);
            }
        });
        book.Add(AppSceneLesson.ResultPath, t =>
        {
            t.Add<LessonResult>();
            t.Group("TapArea").Touch(4000, 4000, 60);
            Cast(t.Group("CtrlChrBeltSetAnimation").Moves(Moves.FromTop));
            var finds = t.Group("CtrlInfoBeltSetAnimation").Moves(Moves.FromRight);
            Finds(finds);
            // In front of what the partner says.
            finds.Front(30);
            var hint = t.Sprite("TapHint", "Plate_Night", 0, -293, 220, 42).Off().Front(58);
            hint.Label("Text", "Tap to go on", Letters.Body.In(Paint.PaperWhite), 0, 1).Says(Words.Lsm_Tap);
        });
    }

    static void Play(TemplateMaker t)
    {
        t.Add<LessonMain>();
        var chr = t.Group("LessonChr", -214, -104).Moves(s_walk, "Off");
        chr.Picture("ImgChr", 800 * Figure, 1000 * Figure).Front(2);
        t.Group("TapArea").Touch(4000, 4000, 0);

        var info = t.Edge(UIAnchor.Side.Top).Group("CtrlInfoAnimation").Moves(Moves.FromTop, "Off");
        info.Sprite("Valance", "Valance", 0, -34, 2560).Set<Sprite>(sprite => sprite.Kind = SpriteKind.Tiled).Front(20);
        Counter(info, "Exp", GaugeOf.Exp, "Cn_Exp", -456);
        Counter(info, "Close", GaugeOf.Heart, "Cn_Heart", -248);
        info.Label("Steam", "Steam", Letters.Press.In(Paint.PaperWhite), -90, -28).Front(24);
        var lamps = info.Group("CtrlInfoCtrlTensionAnimation", 68, -28).Moves(s_steam);
        for (int i = 1; i <= 5; i++) lamps.Sprite($"SteamLamps{i}", "Dot_0", (i - 3) * 42, 0, 30, 30).Front(24);
        var auto = info.Ticket("CtrlInfoBtnAuto", "Auto", TicketLook.Negative, 322, -30, small: true, w: 146).Says(Words.Lsm_Auto).Front(24);
        auto.Object.First<Sprite>("Base")!.Object.Name = "CtrlInfoBtnAutoBase";
        info.Ticket("CtrlInfoBtnMenu", "Menu", TicketLook.Negative, 480, -30, small: true, w: 146).Says(Words.Lsm_Menu).Front(24);

        var memo = t.Group("CtrlMemoAnimation", 282, -6).Moves(Moves.FromRight, "Off").Group("CtrlMemoTurnAnimation").Moves(s_page);
        Notebook(memo, 508, 468, 9);
        memo.Label("MemoTurn", "Turn 1", Letters.Name.In(Paint.Curtain), -210, 174, align: TextAlign.Left).Front(14);
        memo.Label("MemoRest", "10 left", Letters.Second, 214, 172, align: TextAlign.Right).Front(14);
        for (int i = 1; i <= 6; i++)
        {
            float y = 162 - i * 50;
            memo.Label($"CtrlMemoLabelText{i}", "", Letters.Body, -206, y, align: TextAlign.Left).Front(14);
            memo.Sprite($"Rule{i}", "White", 0, y - 18, 430, 2, Colour.Parse("D9CFE8")).Front(13);
        }

        var balloon = t.Group("CtrlBallonAnimation", -293, -179).Moves(Moves.Panel("Word", 0.2f, 0.12f, size: -0.12f), "Off").Balloon("Paper", "", 470, 96, "Nell", Paint.Curtain, tail: false).Front(26);
        balloon.Object.Child("Text")!.Name = "CtrlBallonLabelText";
        balloon.Object.Child("Speaker")!.Child("Label")!.Name = "CtrlBallonLabelName";

        t.Group("CtrlDrop", 28, 150).Moves(Moves.Panel("Drop", 0.3f, 0.15f, y: 120), "Off").Sprite("Chest", "It_Chest", 0, 0, 72, 72).Front(30);
        var hint = t.Sprite("TapHint", "Plate_Night", 282, -285, 280, 42).Off().Front(28);
        hint.Label("Text", "Tap for the next turn", Letters.Body.In(Paint.PaperWhite), 0, 1).Says(Words.Lsm_Tap);

        var start = t.Group("CtrlStartAnimation").Moves(s_banner, "Off").Sprite("Strip", "Belt", 0, 0, 2000, 120).Front(40);
        start.Label("CtrlStartLabelTitle", "All Aboard", Letters.Title with { Size = 44 }, 0, 16).Front(2);
        start.Label("CtrlStartLabelName", "Knocking", Letters.Press.In(Paint.LampPale), 0, -30).Front(2);
        t.Group("CtrlCutinAnimation").Moves(s_cutin).Sprite("Strip", "Belt", 0, 0, 2400, 130).Front(42).Label("Text", "Full Steam!", Letters.Title with { Size = 64 }, 0, 4).Says(Words.Lsm_FullSteam);
    }

    static void Counter(TemplateMaker t, string name, GaugeOf what, string icon, float x)
    {
        var plate = t.Sprite($"{name}Plate", "Plate_Value", x, -28, 192, 40).Front(22);
        plate.Sprite("Icon", icon, -80, 0, 40, 40).Front(2);
        plate.Gauge("Back", what, 76, 0, -16, 0, true).Front(2).Object.Child("Fill")!.Name = $"{name}Gauge";
        plate.Label($"{name}Text", "42%", Letters.Name, 88, 0, align: TextAlign.Right).Front(2);
    }

    internal static void Notebook(TemplateMaker t, float w, float h, int rings)
    {
        t.Sprite("Book", "Memo_Base", 0, 0, w, h).Front(10);
        float step = (w - 100) / (rings - 1);
        for (int i = 0; i < rings; i++) t.Sprite($"Ring{i}", "Memo_Ring", 50 - w / 2 + i * step, h / 2 - 6).Front(12);
    }

    static void Cast(TemplateMaker t)
    {
        for (int i = 0; i < 5; i++)
        {
            var belt = t.Group($"CtrlCheBelt{i + 1}", (i - 2) * 218, 36).Add<LessonBelt>();
            belt.Sprite("Base", "Che_Belt_1", 0, 0, 212, 470).Front(44);
            belt.Clip("Window", 184, 186, 0, 124).Picture("ImgChr", 360, 450, 0, -76).Front(46);
            belt.Sprite("Paper", "Panel", 0, -56, 184, 176).Front(48);
            belt.Label("Name", "Nell", Letters.Name, 0, 10).Front(50);
            belt.Sprite("Star", "Cn_Exp", -78, -24, 26, 26).Front(50);
            belt.Label("Level", "Lv 22", Letters.Second.In(Paint.Ink), -60, -24, align: TextAlign.Left).Front(50);
            belt.Label("Exp", "+6", Letters.Press.In(Paint.Good), 82, -24, align: TextAlign.Right).Front(50);
            belt.Gauge("LevelBack", GaugeOf.Exp, 160, 0, 0, -46, true).Front(50).Object.Child("Fill")!.Name = "LevelGauge";
            belt.Sprite("Heart", "Cn_Heart", -78, -78, 26, 26).Front(50);
            belt.Label("Closeness", "63", Letters.Second.In(Paint.Ink), -60, -78, align: TextAlign.Left).Front(50);
            belt.Label("Gain", "+3", Letters.Press.In(Paint.Good), 82, -78, align: TextAlign.Right).Front(50);
            belt.Gauge("CloseBack", GaugeOf.Heart, 160, 0, 0, -100, true).Front(50).Object.Child("Fill")!.Name = "CloseGauge";
            belt.Sprite("LevelUp", "Name_Plate", 0, 54, 200, 0, Paint.Curtain).Front(54).Label("Text", "Level up", Letters.Press.In(Paint.PaperWhite), 0, 1).Says(Words.Lsm_LevelUp);
        }
        t.Sprite("Valance", "Valance", 0, 286, 2560).Set<Sprite>(sprite => sprite.Kind = SpriteKind.Tiled).Front(56);
        t.TitlePlate("Plate", "All Ashore", x: 0, y: 290, w: 290).Front(58).Says(Words.Lsm_Finish);
    }

    static void Finds(TemplateMaker t)
    {
        var book = t.Group("Book", 198, -6);
        Notebook(book, 692, 468, 13);
        book.Label("Title", "Knocking", Letters.Name.In(Paint.Curtain), -306, 176, align: TextAlign.Left).Front(14);
        book.Label("Close", "Closeness", Letters.Body, -306, 128, align: TextAlign.Left).Front(14).Says(Words.Lsm_Closeness);
        for (int i = 1; i <= 3; i++) book.Sprite($"Lamp{i}", "Lamp_Master_0", -206 + i * 42, 128, 38, 40).Front(14);
        book.Label("CloseBefore", "42%", Letters.Second, 206, 128, align: TextAlign.Right).Front(14);
        book.Sprite("Arrow", "Arrow_R", 232, 128, 18, 20).Front(14);
        book.Label("CloseAfter", "50%", Letters.Name.In(Paint.Good), 310, 128, align: TextAlign.Right).Front(14);
        for (int i = 1; i <= 3; i++)
        {
            float y = 124 - i * 48;
            book.Sprite($"Mission{i}", "Lamp_Mission_0", -288, y, 38, 40).Front(14);
            book.Label($"MissionName{i}", "Full Steam", Letters.Body, -256, y, align: TextAlign.Left).Front(14);
        }
        book.Label("Found", "Found", Letters.Press, -306, -78, align: TextAlign.Left).Front(14).Says(Words.Lsm_Found);
        Drops(book, 1, -146, 78);
    }

    /// <summary>Eight places for what was found.</summary>
    internal static void Drops(TemplateMaker t, float x, float y, float step)
    {
        for (int i = 1; i <= 8; i++)
        {
            var drop = t.Sprite($"Drop{i}", "Inset", x + (i - 4.5f) * step, y, 72, 84).Add<LessonFind>().Front(14);
            drop.Picture("ImgDrop", 54, 54, 0, 8).Front(2);
            drop.Label("LabelNum", "×1", Letters.Note.In(Paint.Ink), 30, -28, align: TextAlign.Right).Front(3);
        }
    }
}
