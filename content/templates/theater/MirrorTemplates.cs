/*
 * Builds the page on which a play is cast, and the rows of the two lists in its dialogs. Write
 * files each layout under a path: the page comes from WritePage, while both kinds of row come from
 * WriteRow by way of AddRow and differ in component, texts and height. The parts inside the top,
 * centre and bottom groups go through AddPart, which takes one place for wide windows and one for
 * upright ones, so moving a part usually means changing both. Pieces are also tied together by
 * name: the entrance of the mirrors and the FindChild calls reach children by their names, so a
 * renamed child must be renamed there too.
 */
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Theater.Casting;
using Quorel.Features.Theater.Casting.Dialogs;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Content.Templates.Theater;

/// <summary>The dressing room before a play: six mirrors for the cast above, and the buttons below them.</summary>
public sealed class MirrorTemplates : ITemplates
{
    /// <summary>A mirror swings on the nail from which it hangs.</summary>
    static readonly StateSet s_frameStates = new("Frame", "On",
    [
        Clip("On", duration: 0),
        Swing("Sway", duration: 0.5f, angles: [2, -1]),
        Swing("No", duration: 0.5f, angles: [3, -3, 3, -3]),
        Loop("Breathe", 2.4f,
            ChangeBy(Self, "Scale",
                At(0, 0), At(1.2f, new System.Numerics.Vector3(0.02f), Ease.InOut), At(2.4f, 0, Ease.InOut))),
    ]);

    /// <summary>
    /// The start button hops once: Position.Y rises by 6 within 0.12 seconds and is back at 0.3.
    /// The last key is a change of 0, so the button ends where it began.
    /// </summary>
    static readonly StateSet s_startButtonRise = new("Wake", "On",
    [
        Clip("On", duration: 0),
        Clip("Rise", 0.3f, ChangeBy(Self, "Position.Y", At(0, 0), At(0.12f, 6, Ease.Out), At(0.3f, 0, Ease.InOut))),
    ]);

    /// <summary>
    /// With mirrors 184 apart, a row of six spans 920 from first centre to last, and a row of three
    /// spans 368. A list row of 94 holds a usual sheet of 86, which leaves 4 above and 4 below.
    /// </summary>
    const float MirrorDistance = 184, RowWidth = 736, RowHeight = 94;

    /// <summary>How much smaller the small tickets are in upright windows, where all three stand in a row.</summary>
    const float SmallTicketScale = 0.92f;

    public void Write(TemplateBook templates)
    {
        templates.Add(AppScenePerformanceUnitSel.PagePath, WritePage);
        AddRow<DialogCastItemMain>(templates, AppScenePerformanceUnitSel.CastPath, "Name",
            "Written for Nell, the Woman in a Hurry", "Takes an umbrella. Not hers.", RowHeight - 8);
        // The heading label is called Title here but Name in the cast row, so the name is passed
        // in. A height of 132 leaves a text box of 88, enough for three lines of 26.
        AddRow<DialogSynopsisItemMain>(templates, AppScenePerformanceUnitSel.SynopsisPath, "Title",
            "The Wrong Umbrella",
            "Two strangers swap umbrellas in the ferry hall.\nFor one day, they also swap lives.", height: 132);
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<PerformanceUnitSelMain>().Add<PerformanceUnitSelMainSelect>();
        t.Sprite("Dusk", "White", w: 4000, h: 4000, tint: Paint.Night.WithAlpha(0.5f));
        // Top, Center and Bottom each have a motion of their own and begin in the state Off, so
        // they can come and go separately.
        var topPart = t.Group("Top").Animate(Moves.FromTop, firstState: "Off");
        var playTitle = AddPart(topPart, "Play", -518, 214, uprightX: -256, uprightY: 413);
        playTitle.Sprite("ClassIcon", "Icon_Class01", w: 44, h: 48);
        playTitle.Label("Title", "Spring\nThe Wrong Umbrella",
            Letters.BodyBold.WithColour(Paint.PaperWhite).Outlined(Paint.Night) with { LineHeight = 24 },
            x: 34, y: 0, align: TextAlign.Left);
        AddPart(topPart, "FormalPart", 384, 214, uprightX: 274, uprightY: 363)
            .Label("OriginalActorCount", "Original cast: 5 of 6",
                Letters.BodyBold.WithColour(Paint.Lamp).Outlined(Paint.Night), align: TextAlign.Right);
        // The chain ends at the sprite, so ticketPlate is the plate and not the part around it.
        // The ticket and its number are therefore placed relative to the plate.
        var ticketPlate = AddPart(topPart, "Tickets", 478, 214, uprightX: 206, uprightY: 413)
            .Sprite("TicketPlate", "Plate_Night", w: 140, h: 46);
        ticketPlate.Sprite("Ticket", "Sw_Ticket00", -40, 1);
        ticketPlate.Label("TicketNum", "14", Letters.Name.WithColour(Paint.PaperWhite), 22, 1);

        // The mirrors come in one after another.
        string[] roleMirrorPaths = [.. Enumerable.Range(1, 6).Select(static i => $"Part{i}/Mirrors{i}")];
        // The listed paths must match the groups made in the loop below, Part1/Mirrors1 to
        // Part6/Mirrors6. The motion is aimed at the inner groups, so the outer ones keep the
        // places that AddPart gives them.
        var mirrorsPart = t.Group("Center")
            .Animate(Moves.CreateInOut("Mirrors", enterDuration: 0.24f, leaveDuration: 0.16f, x: -60,
                parts: roleMirrorPaths), firstState: "Off");
        for (int i = 0; i < roleMirrorPaths.Length; i++)
        {
            // Wide windows show one row, where i - 2.5 centres the six on 0, from -460 to 460.
            // Upright windows show two rows of three, where i % 3 - 1 gives -1, 0 or 1: the fifth
            // mirror (i = 4) stands at x 0 in the lower row, at y -81.
            float uprightX = (i % 3 - 1) * MirrorDistance;
            var part = AddPart(mirrorsPart, $"Part{i + 1}", (i - 2.5f) * MirrorDistance, 72,
                uprightX, uprightY: i < 3 ? 225 : -81);
            AddRoleMirror(part.Group($"Mirrors{i + 1}"));
        }
        // The sign shares the mirrors' group but is not among roleMirrorPaths, so their staggered
        // motion does not name it. It comes forward by 8 because the pieces of a mirror go up to
        // 6.
        var originalCastSign = AddPart(mirrorsPart, "AllPart", 0, 214, uprightX: -146, uprightY: 363)
            .Sprite("OriginalCastSign", "Name_Plate", w: 260, tint: Paint.Curtain).BringForward(8);
        originalCastSign.Label("Text", "Original Cast", Letters.BodyBold.WithColour(Paint.PaperWhite), 0, 1)
            .Says(Words.Sh_OriginalCast);

        var bottomPart = t.Group("Bottom").Animate(Moves.FromBottom, firstState: "Off");
        AddPart(bottomPart, "Table", 0, -166, uprightX: 0, uprightY: -352).Add<DressingTableFit>()
            .Board("Paper", DressingTableFit.Width, DressingTableFit.Height).AddTouchArea();
        // In upright windows the scale keeps the three tickets apart. At 0.92 the widths 150, 196
        // and 196 become 138, 180 and 180, which leaves about 14 between neighbours around -194,
        // -21 and 173; at full size the first two would touch and the last two overlap by 2.
        AddPart(bottomPart, "Part1", -448, -159, uprightX: -194, uprightY: -311, SmallTicketScale)
            .Ticket("BtnCast", "Roles", TicketLook.Negative, isSmall: true, w: 150).Says(Words.Sh_Roles);
        AddPart(bottomPart, "Part2", -260, -159, uprightX: -21, uprightY: -311, SmallTicketScale)
            .Ticket("BtnSynopsis", "What happens", TicketLook.Negative, isSmall: true, w: 196)
            .Says(Words.Sh_Dialog_Title03);
        AddPart(bottomPart, "Part3", -50, -159, uprightX: 173, uprightY: -311, SmallTicketScale)
            .Ticket("BtnOricast", "Original Cast", TicketLook.Negative, isSmall: true, w: 196)
            .Says(Words.Sh_OriginalCast);
        // StartTicketRise lies between the part and the ticket, so the hop does not disturb the
        // place set on Part4. The chain ends at Ctrl_Btn, so the price added below becomes a child
        // of that inner button.
        var startButton = AddPart(bottomPart, "Part4", 354, -159, uprightX: 0, uprightY: -383)
            .Group("StartTicketRise").Animate(s_startButtonRise)
            .Ticket("BtnStart", "Start", TicketLook.Positive, w: 332).Says(Words.ShowStart).FindChild("Ctrl_Btn");
        const float roomForPrice = 40;
        // The label moves 40 to the left of wherever Ticket put it, which makes room for the icon
        // at 52 and the price at 92. The shift is relative, so running it twice would move the
        // label by 80.
        startButton.FindChild("Label").Object.Position -= new System.Numerics.Vector3(roomForPrice, 0, 0);
        startButton.Sprite("CostTicket", "Sw_Ticket00", 52, 3).BringForward(2);
        startButton.Label("Cost", "−1", Letters.Name, 92, 3).BringForward(2);
    }

    /// <summary>Adds a part of the page with its place in wide windows, and in the column of upright ones.</summary>
    static TemplateMaker AddPart(TemplateMaker t, string name, float x, float y, float uprightX, float uprightY,
        float uprightScale = 1) =>
        t.Group(name, x, y).UprightInColumn(uprightX, uprightY, uprightScale);

    /// <summary>Makes a clip that swings a mirror to and fro by so many degrees, and back to rest.</summary>
    static MotionClip Swing(string name, float duration, params float[] angles) => Clip(name, duration,
        ChangeBy(Self, "Rotation",
        [
            At(0, 0),
            .. angles.Select((angle, i) =>
                At(duration * (i + 1) / (angles.Length + 1), new System.Numerics.Vector3(0, 0, angle), Ease.InOut)),
            At(duration, 0, Ease.InOut),
        ]));

    static void AddRoleMirror(TemplateMaker t)
    {
        t.Add<PerformanceUnitSelMainSelectIcon>();
        // From here on t is the frame, so one state of s_frameStates swings or scales the whole
        // mirror with its plates and texts, while the component stays on the group outside.
        // BringForward sets the layers: bulbs 1, portraits 2, question mark 3, badge and ribbon 4,
        // plate 5, texts 6.
        t = t.Group("Frame").Animate(s_frameStates);
        t.Sprite("Mirror", "Mirror_0").AddTouchArea(w: 168, h: 216).Add<RowPressMotion>();
        t.Sprite("Bulbs", "Mirror_1").BringForward(1).Set<Sprite>(static bulbs => bulbs.FillWay = FillWay.Up);
        // Two pictures allow one portrait to give way to another. The old one has its offset at
        // -34 and the new one at 34, so they move on opposite sides; only the old one is told to
        // begin in Off.
        t.Group("OldPortraitMove")
            .Animate(Moves.CreateInOut("Old", enterDuration: 0.1f, leaveDuration: 0.16f, x: -34), firstState: "Off")
            .Picture("OldPortrait", w: 134, h: 186).BringForward(2);
        t.Group("Face").Animate(Moves.CreateInOut("Face", enterDuration: 0.3f, leaveDuration: 0.1f, x: 34))
            .Picture("Portrait", w: 134, h: 186).BringForward(2);
        t.Label("Question", "?", Letters.Name.WithColour(Paint.PaperWhite) with { Size = 64 }, 0, 4).BringForward(3);
        t.Sprite("Badge", "Badge_Season", 52, 74).BringForward(4);
        t.Sprite("Ribbon", "Name_Plate", -44, 84, w: 66, tint: Paint.Curtain).BringForward(4)
            .Sprite("Star", "Star_1", 0, 1, w: 24, h: 24);
        t.Sprite("Plate", "Sw_Cast01", 0, -106, w: 152).BringForward(5);
        t.Label("PlateName", "Lead", Letters.BodyBold.WithColour(Paint.PaperWhite), 0, -105).BringForward(6);
        t.Label("Role", "the Woman in a Hurry",
            Letters.Body.WithColour(Paint.PaperWhite).Outlined(Paint.Night) with { LineHeight = 24 },
            x: 0, y: -154, w: 172, h: 52).BringForward(6);
    }

    /// <summary>
    /// The type argument picks the row component, and the lambda keeps the other values for the
    /// moment the layout is built.
    /// </summary>
    static void AddRow<T>(TemplateBook templates, string path, string labelName, string title, string text,
        float height)
        where T : UIScrollViewItem, new() =>
        templates.Add(path, t => WriteRow<T>(t, labelName, title, text, height));

    static void WriteRow<T>(TemplateMaker t, string labelName, string title, string text, float height)
        where T : UIScrollViewItem, new()
    {
        // The Widget has to be added first, because the row component then fetches it from the
        // same object.
        t.Add<Widget>(static cell => (cell.Width, cell.Height) = (RowWidth, RowHeight))
            .Add<T>(row => row.widget = t.Object.Get<Widget>());
        // A sheet that is taller than usual hangs down from the row's upper edge.
        var sheet = t.Sprite("Sheet", "Row_0", 0, (RowHeight - 8 - height) / 2, RowWidth - 6, height).AddTouchArea();
        const float uprightWidth = UprightDialogs.RowWidth;
        // The sheet is at least the row less 8, so the offset below is never positive and the
        // upper edge stays put. In wide windows, a height of 132 puts the centre at (94 - 8 - 132)
        // / 2 = -23 and the edge at -23 + 66 = 43, the same as for a sheet of 86.
        float uprightHeight = Math.Max(height + 30, UprightDialogs.LongListRowHeight - 8);
        t.UprightSize(uprightWidth, UprightDialogs.LongListRowHeight);
        sheet.UprightAt(0, (UprightDialogs.LongListRowHeight - 8 - uprightHeight) / 2, uprightWidth - 6, uprightHeight);
        // Places on the sheet count from its centre, so height / 2 - 26 keeps the heading 26 below
        // the upper edge whatever the height.
        sheet.Label(labelName, title, Letters.BodyBold, -RowWidth / 2 + 24, height / 2 - 26, align: TextAlign.Left)
            .UprightAt(-uprightWidth / 2 + 22, uprightHeight / 2 - 26);
        // The box is 44 lower in height than the sheet and sits 14 below its centre, which leaves
        // 36 above for the heading and 8 beneath. On a sheet of 132 it runs from 30 down to -58.
        sheet.Label("Text", text, Letters.Secondary with { LineHeight = 26 }, -RowWidth / 2 + 24, -14, RowWidth - 60,
            height - 44, TextAlign.Left).UprightAt(-uprightWidth / 2 + 22, -14, uprightWidth - 44, uprightHeight - 44);
    }
}
