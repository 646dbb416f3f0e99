using System.Numerics;
using Quorel.Content.Templates;
using Quorel.Content.Templates.Start;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene.Acting;
using Quorel.Ui.Core;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Staging;

/// <summary>Puts light, curtain and row A on a stage, with the states that scenes ask for.</summary>
static class StageRigs
{
    /// <summary>The depths of light, curtain and row A, all in front of the stage. Row A is the nearest.</summary>
    const float LightDepth = -0.02f, CurtainDepth = -0.05f, RowDepth = -0.06f;

    /// <summary>
    /// The depths of the rows behind row A, which are nearer to the viewer, and of the carpet, which lies behind all
    /// rows.
    /// </summary>
    const float RowsBehindDepth = RowDepth - 0.0005f, CarpetDepth = RowDepth + 0.001f;

    /// <summary>Where the lamps of the two beams hang.</summary>
    const float LampX = 470, LampY = 380;

    /// <summary>The width of each half of the curtain.</summary>
    const float HalfWidth = 760;

    /// <summary>How far each half of the curtain moves aside.</summary>
    const float CurtainOpenX = 800;

    /// <summary>The seconds in which the curtain opens and falls.</summary>
    const float OpenSeconds = 0.45f, FallSeconds = 0.35f;

    /// <summary>The upper edge and the size of the carpet behind row A. It is as wide as the widest window.</summary>
    const float CarpetTop = -346, CarpetWidth = 2400, CarpetHeight = 1400;

    /// <summary>The colour of the lamps' cables, which are seen before any sky.</summary>
    static readonly Colour s_cableColour = Colour.Parse("6A5DB0");
    static readonly Colour s_nightColour = Colour.Parse("2A2352");

    static readonly StateSet s_lightStates = new("Light", "follow",
    [
        // The lights that leave the stage in its own colours.
        .. new[] { "follow", "all", "only", "warm" }
            .Select(static name => CreateLightColour(name, Colour.White.WithAlpha(0))),
        CreateLightColour("dusk", Colour.Parse("B8538A").WithAlpha(0.2f)),
        CreateLightColour("night", s_nightColour.WithAlpha(0.22f)),
        CreateLightColour("dark", s_nightColour.WithAlpha(0.45f)),
        CreateLightColour("hush", s_nightColour.WithAlpha(0.6f)),
    ]);

    static readonly StateSet s_curtainStates = new("Curtain", "open",
    [
        CreateCurtainMove("title", seconds: 0, startX: 0, endX: 0),
        CreateCurtainMove("open", seconds: 0, startX: CurtainOpenX, endX: CurtainOpenX),
        CreateCurtainMove("opens", OpenSeconds, startX: 0, endX: CurtainOpenX),
        CreateCurtainMove("falls", FallSeconds, startX: CurtainOpenX, endX: 0),
    ]);

    /// <summary>The pictures of the audience in row A, from the left.</summary>
    static readonly string[] s_rowPictures = ["Row_Bowler", "Row_Wool", "Row_Cap", "Row_Bowler", "Seal_0", "Row_Wool",
        "Row_Bowler", "Row_Cap", "Row_Wool", "Row_Bowler"];
    const float SeatWidth = 132;

    /// <summary>The height of row A, and that of the group with the rows behind row A.</summary>
    const float RowY = -338, RowsBehindY = -96;

    /// <summary>The colours of the rows behind row A: the nearer to the viewer, the darker.</summary>
    static readonly Colour[] s_rowColours =
        [.. new[] { "8F86B8", "7A719F", "665E88", "534C71", "423C5C" }.Select(static colour => Colour.Parse(colour))];
    static readonly string[] s_spectatorHats = ["Row_Cap", "Row_Wool", "Row_Bowler"];
    const int SeatCount = 9;

    /// <summary>
    /// How far below the middle of a spectator's picture the backrest begins, which hides where the picture ends. That
    /// of row A is higher, as the people there stand up.
    /// </summary>
    const float BackrestY = -48, RowABackrestY = -36;

    /// <summary>The name of the backrests of row A.</summary>
    const string RowABackrests = "Backrests";

    /// <summary>
    /// How far row A moves down with its seats while the curtain is open: below wide windows, where it would hide feet.
    /// High windows go on showing it.
    /// </summary>
    const float LowRowY = -90;

    /// <summary>How much further the stage reaches in scenes in which people come up to its edge.</summary>
    public const float StageExtension = 84;

    static readonly StateSet s_rowAStates = new("Row", "sits",
    [
        // One person in row A always moves: leans over to a neighbour, or looks for a better view.
        Loop("sits", 7,
        [
            .. MoveRowA((0, 0, Ease.Linear)),
            .. Enumerable.Range(0, s_rowPictures.Length).SelectMany(CreateLeaningTracks),
        ]),
        Clip("stands", 0.3f, MoveRowA((0, 0, Ease.Linear), (0.3f, 24, Ease.InOut))),
        MoveRowAWithSeats("away", seconds: 0.6f, startY: 0, endY: LowRowY),
        MoveRowAWithSeats("back", seconds: 0.5f, startY: LowRowY, endY: 0),
        Loop("waves", 0.8f, MoveRowA((0, 0, Ease.Linear), (0.4f, 18, Ease.Out), (0.8f, 0, Ease.In))),
    ]);

    public static void AddMachinery(TemplateMaker stage, float stageExtension = 0)
    {
        var row = stage.Group(SequenceTemplates.RigPrefix + "rowA");
        row.Object.Position = new(0, 0, RowDepth);
        row.Animate(s_rowAStates);
        for (int i = 0; i < s_rowPictures.Length; i++)
        {
            float x = (i - (s_rowPictures.Length - 1) / 2f) * SeatWidth;
            row.Sprite($"Seat{i + 1}", s_rowPictures[i], x, RowY + i * 7 % 12);
        }
        AddBackrests(row.Group(RowABackrests), "Seats", RowY + RowABackrestY, Paint.CurtainBright);
        AddAudienceArea(stage, stageExtension);
        var light = stage.Group(SequenceTemplates.RigPrefix + "light");
        light.Sprite("Colour", "White", 0, 0, CarpetWidth, 2 * CarpetHeight);
        light.Animate(s_lightStates).Object.Position = new(0, 0, LightDepth);
        light.Add<FollowSpots>();
        foreach (int side in (int[])[-1, 1])
            light.Sprite(side < 0 ? "Beam1" : "Beam2", "FollowBeam",
                side * LampX, LampY, tint: Colour.White.WithAlpha(0))
                .Set<Sprite>(static beam => beam.Pivot = Pivot.Top)
                .Object.Position += new Vector3(0, 0, Depth.BehindPeople - LightDepth);
        // High windows also show the lamps from which the beams come, and the cables on which the lamps hang.
        const float lampMiddleY = LampY + 16, cableBottom = 30, cableWidth = 4, cableLength = CarpetHeight;
        foreach (int side in (int[])[-1, 1])
            light.Sprite(side < 0 ? "Lamp1" : "Lamp2", "FollowLamp", side * LampX, lampMiddleY)
                .Sprite("Cable", "White", 0, cableBottom + cableLength / 2, cableWidth, cableLength, s_cableColour);
        AddCurtain(stage, SequenceTemplates.RigPrefix + "curtain", 0).Animate(s_curtainStates);
    }

    /// <summary>Adds the carpet and the rows behind row A, which high windows show.</summary>
    /// <param name="stageExtension">How much further the stage reaches.</param>
    static void AddAudienceArea(TemplateMaker stage, float stageExtension)
    {
        float carpetY = CarpetTop - stageExtension - CarpetHeight / 2;
        stage.Sprite("Carpet", "White", 0, carpetY, CarpetWidth, CarpetHeight, Paint.CurtainDeep)
            .Object.Position += new Vector3(0, 0, CarpetDepth);
        var rowsBehind = stage.Group("House"); // as theatres call where the audience sits
        AddAudienceRows(rowsBehind, Paint.CurtainBright);
        rowsBehind.Object.Position = new(0, RowsBehindY, RowsBehindDepth);
    }

    /// <summary>Returns the picture of a spectator's hat. Neighbours have different ones.</summary>
    public static string ChooseSpectatorHat(int seat, int row = 0) =>
        s_spectatorHats[(seat * 5 + row) % s_spectatorHats.Length];

    /// <summary>
    /// Adds the audience behind row A, which only high windows show. Each row leans against its seats, which hide where
    /// the pictures of the spectators end.
    /// </summary>
    /// <param name="seatColour">The colour of the seats in full light.</param>
    public static void AddAudienceRows(TemplateMaker t, Colour seatColour)
    {
        const int seatSpacing = 150, rowSpacing = 118, frontY = -318;
        for (int row = 1; row <= s_rowColours.Length; row++)
        {
            float y = frontY - row * rowSpacing;
            for (int i = 0; i < SeatCount; i++)
            {
                string hat = ChooseSpectatorHat(seat: i, row);
                // Every other row is shifted by half a seat.
                int rowShift = row % 2 * seatSpacing / 2, x = (i - SeatCount / 2) * seatSpacing + rowShift;
                t.Sprite($"Hat{row}_{i}", hat, x, y, tint: s_rowColours[row - 1]);
            }
            AddBackrests(t, $"Seats{row}", y + BackrestY, seatColour * s_rowColours[row - 1]);
        }
    }

    /// <summary>Adds the backrests of a row's seats. They go on to below the window.</summary>
    static void AddBackrests(TemplateMaker t, string name, float topY, Colour colour)
    {
        const float edgeHeight = 6, shade = 0.25f;
        t.Sprite(name, "White", 0, topY - CarpetHeight / 2, CarpetWidth, CarpetHeight,
            Colour.Lerp(colour, Paint.Shadow, shade));
        t.Sprite(name + "Edge", "White", 0, topY - edgeHeight / 2, CarpetWidth, edgeHeight, colour);
    }

    /// <summary>
    /// Adds what surrounds a stage without machinery: the open curtain, which very wide windows show, and the audience,
    /// which high ones show.
    /// </summary>
    public static void AddSurroundings(TemplateMaker stage, float stageExtension)
    {
        AddCurtain(stage, "Wings", CurtainOpenX);
        AddAudienceArea(stage, stageExtension);
    }

    static TemplateMaker AddCurtain(TemplateMaker stage, string name, float openX)
    {
        var curtain = stage.Group(name);
        // The curtain is as high as the window, while the title on the curtain keeps its size.
        var cloth = curtain.Group("Cloth").Add<FillHeight>();
        OverlayTemplates.AddCurtainHalf(cloth.Group("Left", -HalfWidth / 2 - openX),
            HalfWidth, edgeSide: 1, hasValance: false);
        OverlayTemplates.AddCurtainHalf(cloth.Group("Right", HalfWidth / 2 + openX),
            HalfWidth, edgeSide: -1, hasValance: false);
        curtain.Object.Position = new(0, 0, CurtainDepth);
        return curtain;
    }

    static MotionClip CreateLightColour(string stateName, Colour colour) =>
        Clip(stateName, 0, SetTo("Colour", "Tint", At(0, colour)));

    static ClipTrack[] CreateLeaningTracks(int seat)
    {
        // Each person leans over at another moment, stays there a little, and leans back.
        float leanStart = 0.4f + seat * 3.7f % 5.2f;
        float leanEnd = leanStart + 0.4f, returnStart = leanStart + 0.9f, returnEnd = leanStart + 1.4f;
        float leanX = seat % 2 == 0 ? 7 : -7, leanY = seat % 3 * 3;
        return
        [
            ChangeBy($"Seat{seat + 1}", "Position.X", At(0, 0), At(leanStart, 0), At(leanEnd, leanX, Ease.InOut),
                At(returnStart, leanX), At(returnEnd, 0, Ease.InOut)),
            ChangeBy($"Seat{seat + 1}", "Position.Y", At(0, 0), At(leanStart, 0), At(leanEnd, leanY, Ease.InOut),
                At(returnEnd, 0, Ease.InOut)),
        ];
    }

    static MotionClip MoveRowAWithSeats(string name, float seconds, float startY, float endY) =>
        Clip(name, seconds, ChangeBy(Self, "Position.Y", At(0, startY), At(seconds, endY, Ease.InOut)),
            ChangeBy(RowABackrests, "Position.Y", At(0, 0)));

    /// <summary>Moves the people in row A up and down behind their seats, which stay where they are.</summary>
    static ClipTrack[] MoveRowA(params (float Time, float Y, Ease Ease)[] moves) =>
    [
        ChangeBy(Self, "Position.Y", [.. moves.Select(static move => At(move.Time, move.Y, move.Ease))]),
        ChangeBy(RowABackrests, "Position.Y", [.. moves.Select(static move => At(move.Time, -move.Y, move.Ease))]),
    ];

    static MotionClip CreateCurtainMove(string name, float seconds, float startX, float endX)
    {
        return Clip(name, seconds, CreateHalfTrack("Cloth/Left", side: -1), CreateHalfTrack("Cloth/Right", side: 1));

        ClipTrack CreateHalfTrack(string path, int side) => ChangeBy(path, "Position.X",
            seconds == 0 ? [At(0, side * endX)] : [At(0, side * startX), At(seconds, side * endX, Ease.InOut)]);
    }
}
