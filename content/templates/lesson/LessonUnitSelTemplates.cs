using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Lesson;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringLessonUnitSel.ID;

namespace Quorel.Content.Templates.Lesson;

/// <summary>A lesson before it is played: whoever teaches at the left, the notebook at the right, the cast below.</summary>
public sealed class LessonUnitSelTemplates : ITemplates
{
    const float Figure = 0.66f, UnitWidth = 744, UnitHeight = 198, CardStep = 128;

    public void Write(TemplateBook book)
    {
        book.Add(AppSceneLessonUnitSel.PagePath, t =>
        {
            t.Add<LessonUnitSelMain>();
            Stage(t.Group("CtrlStageAnimation").Moves(Moves.FromRight, "Off"));
            Cast(t.Group("CtrlUnitAnimation", -176, -99).Moves(Moves.FromLeft, "Off").Add<Panel>());
        });
        book.Add(AppSceneLessonUnitSel.UnitPath, t =>
        {
            t.Add<LessonUnitSelUnitItem>();
            t.Label("LabelUnitName", "Biscuits Included", Letters.Press, -314, 71, align: TextAlign.Left).Front(24);
            t.Sprite("CtrlMainPlate", "Name_Plate", -62, 71, 120, 0, Paint.Night).Front(24).Label("Text", "Main cast", Letters.Note.In(Paint.PaperWhite), 0, 1).Says(Words.Ls_Main);
            t.Ticket("BtnMain", "Make it the main cast", TicketLook.Middle, 24, 71, small: true, w: 236).Says(Words.Ls_MakeMain).Front(24);
            for (int i = 0; i < 5; i++)
            {
                float x = (i - 2) * CardStep;
                t.Group($"Chr{i + 1}", x, -9).Front(24);
                t.Sprite($"Heart{i + 1}", "Cn_Heart", x - 50, -82, 20, 20).Front(24);
                t.Gauge($"CloseBack{i + 1}", GaugeOf.Heart, 92, 0.5f, x + 11, -82, true).Front(24).Object.Child("Fill")!.Name = $"Close{i + 1}";
            }
        });
        book.Add(AppSceneLessonUnitSel.RewardPath, t =>
        {
            t.Add<LessonSweepReward>();
            t.Label("Text", "Done in one breath.", Letters.Question, 0, 130, 700, 180);
            LessonTemplates.Drops(t, 0, -40, 84);
        });
    }

    static void Stage(TemplateMaker t)
    {
        t.Clip("FigureWindow", 560, 380, -374, 130).Picture("ImgChr", 800 * Figure, 1000 * Figure, 0, -124).Front(2);
        t = t.Group("Front").Add<Panel>();
        t.Sprite("NamePlate", "Name_Plate", -470, 28, 156, 0, Paint.Curtain).Front(12).Label("PartnerName", "Nell Abara", Letters.Press.In(Paint.PaperWhite), 0, 1);
        t.Sprite("ClosePlate", "Plate_Night", -298, 28, 186, 44).Front(11);
        for (int i = 1; i <= 3; i++) t.Sprite($"PartnerIcon{i}", "Lamp_Master_0", -412 + i * 41, 28, 36, 38).Front(12);
        t.Label("PartnerClose", "42%", Letters.Press.In(Paint.PaperWhite), -214, 28, align: TextAlign.Right).Front(12);

        var book = t.Group("Book", 176, 126);
        LessonTemplates.Notebook(book, 744, 238, 14);
        book.Label("Title", "Knocking", Letters.Name.In(Paint.Curtain), -332, 66, align: TextAlign.Left).Front(14);
        book.Round("BtnInfo", "Sg_Log", RoundLook.Paper, 314, 64, 48).Front(14);
        for (int i = 1; i <= 3; i++)
        {
            float y = 64 - i * 45;
            book.Sprite($"MissionIcon{i}", "Lamp_Mission_0", -314, y, 34, 36).Front(14);
            book.Label($"MissionTitle{i}", "Full Steam", Letters.Press, -286, y, 180, align: TextAlign.Left).Front(14);
            book.Label($"MissionText{i}", "Reach it, then finish the lesson.", Letters.Second, -96, y, 386, align: TextAlign.Left).Front(14);
            book.Label($"MissionDone{i}", "Done", Letters.Press.In(Paint.Good), 336, y, align: TextAlign.Right).Says(Words.Ls_Done).Front(14);
            if (i < 3) book.Sprite($"Rule{i}", "White", 0, y - 22, 676, 2, Colour.Parse("D9CFE8")).Front(13);
        }

        Start(t, "BtnStart", "StartLp", TicketLook.Positive, Words.LessonStart, -130, false);
        Start(t, "BtnStart2", "Start2Lp", TicketLook.Positive, Words.LessonStart, -92, false);
        Start(t, "BtnSweep", "SweepLp", TicketLook.Negative, Words.LessonSweep, -160, true);
    }

    static void Start(TemplateMaker t, string name, string cost, TicketLook look, Words word, float y, bool small)
    {
        var ticket = t.Ticket(name, "Start", look, 384, y, small, 328).Says(word).Front(16);
        var face = ticket.Inside("Ctrl_Btn");
        face.Sprite("Lp", "Cn_Lp", 76, 3, 34, 34).Front(20);
        face.Label(cost, "−6", Letters.Press, 114, 3).Front(20);
    }

    static void Cast(TemplateMaker t)
    {
        t.Board("Paper", UnitWidth, UnitHeight).Front(18);
        t.Group("UnitArea").Touch(UnitWidth, UnitHeight, 0);
        t.Clip("Window", UnitWidth - 40, UnitHeight - 4).Group("Units").Add<Carousel>().Front(20);
        t.Group("Marks", 300, 71).Sprite("PageMark", "Dot_1").Front(26);
        t.Sprite("ArrowL", "Arrow_L", -358, -8, 44, 62).Front(28).Touch(70, 120);
        t.Sprite("ArrowR", "Arrow_R", 358, -8, 44, 62).Front(28).Touch(70, 120);
    }
}
