/*
 * Writes two windows for the levels of an encore: one where each of the four shows gets its level,
 * and one that lists the chosen levels again as a question. Write registers a method for each
 * window under the path that the window's own component names. WriteLevelChoice adds the component
 * first and then calls AddShow once per show. AddShow builds the picture, three buttons, the wheel
 * and the labels, then stores references to them in the component's m_show array, so the component
 * needs no search by name for these parts.
 */
using Quorel.Content.Templates.Dialogs;
using Quorel.Content.Templates.Title;
using Quorel.Engine.Widgets;
using Quorel.Features.Event.Top;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Content.Templates.Event;

/// <summary>An encore's four shows side by side, each with the level at which it begins.</summary>
public sealed class EncoreTemplates : ITemplates
{
    const int ShowCount = 4;

    /// <summary>How many levels a wheel shows at once.</summary>
    const int VisibleLevels = 3;
    /// <summary>
    /// Ten less than ShowDistance, which leaves a gap of 10 between neighbours in a wide window.
    /// </summary>
    const float ShowWidth = 236;

    /// <summary>The distance from one show to the next.</summary>
    const float ShowDistance = 246;

    public void Write(TemplateBook templates)
    {
        templates.Add(EventTopRevivalCtrlLvSelect.Path, WriteLevelChoice);
        templates.Add(EventTopRevivalCtrlLvConfirm.Path, WriteLevelQuestion);
    }

    static void WriteLevelChoice(TemplateMaker t)
    {
        // The component has to be on the window before the loop below, which gets it from t.Object
        // and hands it to AddShow.
        t.Add<EventTopRevivalCtrlLvSelect>().UprightWindow(height: 900);
        t.Label("Text", "A higher level asks more of the cast and pays more points.",
            Letters.Secondary with { LineHeight = 22 }, 100, 196, w: 700, h: 46).UprightAt(94, 366, w: 380)
            .Says(Words.Ev_Dialog_Text28);
        t.Ticket("BtnChange", "Use Wheels", TicketLook.Middle, -396, 192, isSmall: true).UprightAt(-196, 364)
            .Add<EventTopRevivalButtonChangeInputType>(); // wheels or buttons
        // In wide windows the shows stand in one row, at x -369, -123, 123 and 369. In upright
        // windows they form two lines of two: i % 2 picks x -136 or 136, and the whole-number
        // division i / 2 picks y 172 or -152. So show 2 lies at -136, -152.
        for (int i = 0; i < ShowCount; i++)
            AddShow(t.Sprite($"Show{i + 1}", "Row_0", (i - 1.5f) * ShowDistance, 12, ShowWidth, h: 300)
                .UprightAt((i % 2 - 0.5f) * 272, 172 - i / 2 * 324), t.Object.Get<EventTopRevivalCtrlLvSelect>()!,
                showIndex: i);
    }

    static void WriteLevelQuestion(TemplateMaker t)
    {
        t.Add<EventTopRevivalCtrlLvConfirm>().UprightWindow(height: 570);
        t.Label("Text", "These levels hold for this encore only.", Letters.Body, 0, 190, w: 700, h: 62)
            .UprightSize(w: 568).Says(Words.Ev_Dialog_Text30);
        // The rows are 60 high and 70 apart, at y 112, 42, -28 and -98. Another show would need a
        // higher window as well as a larger ShowCount.
        for (int i = 0; i < ShowCount; i++)
        {
            var row = t.Sprite($"Row{i + 1}", "Inset", 0, 112 - i * 70, w: 640, h: 60).UprightSize(w: 568);
            row.Label($"LabelName{i + 1}", "Somebody's Towel", Letters.BodyBold, -296, 1, align: TextAlign.Left)
                .UprightAt(-262, 1);
            row.Label($"LabelLv{i + 1}", "Level 5", Letters.Name, 296, 1, align: TextAlign.Right).UprightAt(262, 1)
                .Add<EventTopLabelLvNum>();
        }
    }

    static void AddShow(TemplateMaker t, EventTopRevivalCtrlLvSelect levelChoice, int showIndex)
    {
        var picture = t.FramedPicture("Picture", w: 220, h: 92, x: 0, y: 94);
        // The person's picture is 160 high but the stage only 84, so the clipping group cuts off
        // what reaches beyond it above and below.
        var person = picture.ClippedGroup("Stage", w: 212, h: 84).Picture("Person", w: 206, h: 160, x: 0, y: -10);
        picture.FindChild("Frame").BringForward(4);
        t.Label("Name", "Somebody's Towel", Letters.BodyBold, 0, 30, w: 216);
        var buttons = t.Group("BtnSet", 0, -16).Add<EventTopRevivalCtrlLvSelectButtonGroup>();
        // Btn01 to Btn03 lie at x -74, 0 and 74, with 2 between them.
        for (int i = 0; i < 3; i++) buttons.Choice<CommonSortButton>($"Btn0{i + 1}", "Lv 10", (i - 1) * 74, 0, w: 72);
        float wheelScale = 0.68f;
        float wheelHeight = VisibleLevels * BirthdayTemplates.WheelNumberHeight * wheelScale;
        // The wheels need a panel of their own to lie before the person, who is on one, too.
        var wheels = t.Group("DrumSet", 0, -16).Add<EventTopRevivalDrumrollLvSelect>().Add<Panel>();
        var wheel = wheels.Sprite("Drum", "Inset", 50, 110, w: 104, h: wheelHeight - 4).AddTouchArea();
        wheel.Sprite("Lit", "Row_1", 0, 0, w: 94, h: BirthdayTemplates.WheelNumberHeight * wheelScale);
        // The window is scaled down as a whole, so its width is divided by the scale first: it
        // measures 104 again once scaled. Its height is left unscaled here and shrinks to
        // wheelHeight.
        var window = wheel.ClippedGroup("Window", w: 104 / wheelScale,
            h: VisibleLevels * BirthdayTemplates.WheelNumberHeight, softness: 10);
        window.Object.Scale = new(wheelScale);
        wheels.Label("Turn", "Turn the wheel", Letters.Secondary, 0, 0).Says(Words.Ev_Turn);
        t.Label("Goal", "Goal", Letters.Secondary, -104, -72, align: TextAlign.Left).Says(Words.Ev_Goal);
        t.Label("Border", "10,000", Letters.BodyBold, 104, -72, align: TextAlign.Right)
            .Add<EventTopRevivalLabelBorderNum>();
        t.Label("Points", "Points", Letters.Secondary, -104, -104, align: TextAlign.Left).Says(Words.Ev_EventPt);
        t.Label("Worth", "×1.4", Letters.BodyBold.WithColour(Paint.Good), 104, -104, align: TextAlign.Right);
        // The array is made by the first call and kept by the next three. A new one on each call
        // would lose the shows stored before.
        if (levelChoice.m_show.Length == 0) levelChoice.m_show = new EventTopRevivalCtrlLvSelect.Show[ShowCount];
        levelChoice.m_show[showIndex] = new()
        {
            m_picture = FindPart<Picture>("Picture"), m_person = person.Object.Get<Picture>()!,
            m_name = FindPart<Label>("Name"),
            m_border = FindPart<EventTopRevivalLabelBorderNum>("Border"), // the points that are needed
            m_worth = FindPart<Label>("Worth"), // by how much the encore multiplies points
            m_btnSet = buttons.Object.Get<EventTopRevivalCtrlLvSelectButtonGroup>()!,
            m_drumSet = wheels.Object.Get<EventTopRevivalDrumrollLvSelect>()!,
        };
        // This has to follow the assignment above, because it reaches the wheel's component
        // through m_drumSet, which is set there.
        levelChoice.m_show[showIndex].m_drumSet.m_levelWheel = new()
        {
            m_col = wheel.Object.Get<Quorel.Engine.Touching.TouchArea>()!, m_gridMain = window.Group("Numbers").Object
        };

        // The search starts at this show's own object, so the four shows can use the same names
        // for their parts. A path has to match the name given above; the compiler does not notice
        // when one of them changes.
        T FindPart<T>(string path) where T : Quorel.Engine.Scenes.Component => t.Object.FindChild(path)!.Get<T>()!;
    }
}
