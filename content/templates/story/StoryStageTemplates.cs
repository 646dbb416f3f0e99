using System.Numerics;
using Quorel.Core;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Story.Stage;
using Quorel.Ui.Core;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Story;

/// <summary>
/// What stands on the story's stage. The depth of the stage is real: an actor who speaks comes a little nearer.
/// </summary>
public sealed class StoryStageTemplates : ITemplates
{
    const string Folder = "Prefab/3D/StoryMain/";

    /// <summary>
    /// The scale that shows a figure at 0.9 times its usual size, since its picture is drawn at 1.5 times that size.
    /// </summary>
    public const float FigureSize = 0.9f / 1.5f;

    const float UprightZoom = StoryStageRoom.UprightScale, TextWindowUprightRise = StoryTemplates.TextWindowUprightRise;

    const float BackgroundY = StoryStageFit.BackgroundHeight / 2 - StoryStageFit.BackgroundBelowMiddle;

    /// <summary>The width and the height of a prop's picture.</summary>
    const int PropSize = 250;

    public void Write(TemplateBook templates)
    {
        templates.Add(Folder + "Story3DMain", WriteStage);
        templates.Add(Folder + "Story_Chr", WritePerson);
        foreach (string name in (string[])["Story_Bg01", "Story_Bg02"])
            templates.Add(Folder + name, t => AddFlaps(t.Add<StoryBgMain>()
                .Picture("spriteRenderer", StoryStageFit.BackgroundWidth, StoryStageFit.BackgroundHeight,
                    y: BackgroundY)));
        foreach (string name in (string[])["Story_Obj01", "Story_Obj02"])
            templates.Add(Folder + name, t => StoryTemplates.AddGrowingGroup(t.Add<StoryObjMain>(),
                UprightZoom, TextWindowUprightRise + PropSize / 2f * (UprightZoom - 1))
                .Picture("spriteRenderer", PropSize, PropSize)
                .Add<SpriteTexture>(static texture => texture.SetSize(PropSize, PropSize)));
        templates.Add(Folder + "Story_Illust", WriteStill);
        templates.Add(Folder + "Story_HallBoard", WriteDeparturesBoard);
        foreach (int signNumber in Enumerable.Range(1, 12))
            templates.Add($"{Folder}Story_Emo{signNumber:00}", t => WriteMoodSign(t, signNumber));
        templates.Add(Folder + "CornerFilter", WriteCornerFilter);
        templates.Add(Folder + "SpeedLine", WriteSpeedLine);
        WriteWeather(templates, "Rain", AddRain);
        WriteWeather(templates, "Snow", AddSnow);
        WriteWeather(templates, "Fog", AddFog);
    }

    static void AddRain(TemplateMaker t) =>
        t.Particles("Drops", maxCount: 420, static drops =>
        {
            drops.Rate = 520;
            drops.Life = Between(0.5f, 0.7f);
            drops.Speed = Between(1300, 1700);
            drops.Direction = Between(262, 264);
            drops.Spread = new(2000, 700);
            drops.FirstTint = Colour.White;
            drops.LastTint = Colour.White.WithAlpha(0.4f);
        }, "Rain_Drop").Object.Position = new(120, 420, 0);

    static void AddSnow(TemplateMaker t) =>
        t.Particles("Flakes", maxCount: 200, static flakes =>
        {
            flakes.Rate = 18;
            flakes.Life = Between(9, 12);
            flakes.Speed = Between(55, 100);
            flakes.Direction = Between(248, 286);
            flakes.Spread = new(1900, 260);
            flakes.Growth = new(0.5f, 1);
            flakes.LastTint = Colour.White.WithAlpha(0.8f);
        }, "Snow_1", "Snow_2", "Snow_3").Object.Position = new(0, 470, 0);

    static void AddFog(TemplateMaker t) =>
        t.Particles("Banks", maxCount: 40, static particles =>
        {
            particles.Rate = 1.6f;
            particles.Life = Between(14, 20);
            particles.Speed = Between(12, 34);
            particles.Direction = Between(-4, 4);
            particles.Spread = new(2000, 560);
            particles.Growth = new(1.6f, 2.4f);
            particles.FirstTint = Colour.White;
            particles.LastTint = Colour.Clear;
        }, "Fog_Bank").UprightBy(0, -70).Object.Position = new(-160, -40, 0);

    static void WriteStage(TemplateMaker t)
    {
        t.Add<Story3DMain>().Add<StoryStageRoom>().Add<Panel>(static panel => panel.FarToNear = true);
        foreach (string name in (string[])["Bg", "Chr", "Obj", "Effect"])
            t.Group("storyContainer" + name).Add<StoryStageFit>(part => part.m_fillsWindow = name is "Bg" or "Effect");
        t.Object.SetLayerOfAll(AppUIManager.GetLayer(App.UI.D3D));
    }

    static void WritePerson(TemplateMaker t)
    {
        t.Add<StoryChrMain>();
        var body = StoryTemplates.AddGrowingGroup(t, UprightZoom, TextWindowUprightRise).Group("Anime")
            .Animate(StoryMoves.Person);
        var figure = body.Picture("Figure", w: 1200, h: 1500).Add<SpriteDecal>();
        figure.Object.Scale = new(FigureSize, FigureSize, 1);
        // The signs of an actor's mood stay beside the face, wherever the picture has it.
        var moodSignPlace = body.Group("linkEmo");
        figure.Set<SpriteDecal>(decal => decal.SpriteLink = moodSignPlace.Object);
    }

    static void WriteMoodSign(TemplateMaker t, int number)
    {
        t.Add<StoryEmoMain>(); // a sign of a mood
        t.Group("animator", 118, 92).Animate(StoryMoves.Mark).Group("crlPos")
            .Sprite("Mark", $"EmoIcon{number:00}", w: 76, h: 76);
    }

    static void WriteCornerFilter(TemplateMaker t)
    {
        UIAnchor.Side[] corners =
            [UIAnchor.Side.TopLeft, UIAnchor.Side.TopRight, UIAnchor.Side.BottomRight, UIAnchor.Side.BottomLeft];
        for (int i = 0; i < corners.Length; i++)
        {
            bool isLeft = i is 0 or 3, isUpper = i < 2;
            t.Edge(corners[i])
                .Sprite("Soft", "Corner_Soft", isLeft ? 190 : -190, isUpper ? -190 : 190, w: 380, h: 380)
                .Rotate(-90 * i);
        }
    }

    static void WriteSpeedLine(TemplateMaker t)
    {
        t.Add<StoryEmoMain>(); // a sign of a mood
        var lines = t.Group("animator").Animate(s_speedLinesRush);
        for (int lineIndex = 0; lineIndex < 14; lineIndex++)
        {
            // The lines are spread over the screen, and differ in length and thickness.
            float x = (TemplateMaker.PseudoRandom(lineIndex, step: 397, range: 1500) - 750) * 1.3f,
                y = 330 - lineIndex * 50;
            int length = 420 + TemplateMaker.PseudoRandom(lineIndex, step: 83, range: 260),
                thickness = 8 + TemplateMaker.PseudoRandom(lineIndex, step: 5, range: 10);
            lines.Sprite($"Line{lineIndex}", "Rush_Line", x, y, w: length, h: thickness);
        }
    }

    /// <summary>Three letters of the board in the ferry hall: column and row, and when they turn.</summary>
    static readonly (int Column, int Row, float[] Times)[] s_turningLetters =
        [(3, 0, [5, 5.5f, 19]), (11, 1, [5.2f, 12]), (7, 2, [12.3f, 12.8f])];

    /// <summary>What is added to the height of a flap, which is seen only while its letter turns.</summary>
    const float HiddenFlap = -1, ShownFlap = 0;

    static readonly StateSet s_boardStates = new("StoryHall", "Loop",
    [
        Loop("Loop", 23,
            [.. s_turningLetters.Select(static (flap, i) =>
                ChangeBy($"Flap{i + 1}", "Scale.Y",
                [
                    At(0, HiddenFlap),
                    .. flap.Times.SelectMany(static time => (ClipKey[])
                    [
                        At(time, HiddenFlap),
                        At(time, ShownFlap),
                        At(time + 0.1f, HiddenFlap),
                        At(time + 0.2f, ShownFlap),
                        At(time + 0.3f, HiddenFlap),
                    ]),
                ]))]),
    ]);

    /// <summary>Where the first letter of the hall's board is, and how far its columns and rows are apart.</summary>
    const float BoardLeft = -199.5f, BoardTop = 179, ColumnDistance = 21.5f, RowDistance = 30;

    /// <summary>The letters in a row of a board of departures, and how many of them are its time.</summary>
    const int LettersPerRow = 19, TimeLetterCount = 5;

    /// <summary>Adds the turning flaps of the departures board, which only the ferry hall's background shows.</summary>
    static void AddFlaps(TemplateMaker background)
    {
        var flaps = background.Group("flaps", BoardLeft, BoardTop).Animate(s_boardStates);
        flaps.Object.Position += new Vector3(0, 0, -0.1f);
        foreach (var (i, (column, row, _)) in s_turningLetters.Index())
            flaps.Sprite($"Flap{i + 1}", "White", column * ColumnDistance, row * -RowDistance,
                w: 20, h: 26, Paint.NightPale.WithAlpha(0.45f));
    }

    /// <summary>Writes the text on the hall's board, as it is seen from the seats.</summary>
    static void WriteDeparturesBoard(TemplateMaker t)
    {
        const float gapAfterTimeLetters = 12.5f;
        var board = t.Group("board", BoardLeft, BoardTop).Add<Opacity>().Add<StoryBoard>();
        board.Object.Position += new Vector3(0, 0, -0.2f);
        for (int i = 0; i < 3 * LettersPerRow; i++)
        {
            int column = i % LettersPerRow;
            float x = column * ColumnDistance + (column < TimeLetterCount ? 0 : gapAfterTimeLetters);
            AddBoardLetter(board, i, size: 20, x, i / LettersPerRow * -RowDistance);
        }
    }

    /// <summary>Adds a letter to a board of departures, whose rows begin with a time in another colour.</summary>
    static void AddBoardLetter(TemplateMaker board, int index, float size, float x, float y)
    {
        var letters = Letters.Title with
        {
            Size = size,
            Effect = TextEffect.None,
            Colour = index % LettersPerRow < TimeLetterCount ? Paint.Lamp : Paint.Paper,
        };
        string letter = index < TimeLetterCount ? $"{"20:00"[index]}" : " ";
        board.Label($"Letter{index + 1}", letter, letters, x, y);
    }

    /// <summary>Writes a kind of weather that looks from the start as if it had lasted for a while.</summary>
    static void WriteWeather(TemplateBook templates, string name, Action<TemplateMaker> addParticles) =>
        templates.Add($"{Folder}Effect/Eff_{name}", t => WriteEffect(t, addParticles));

    static void WriteEffect(TemplateMaker t, Action<TemplateMaker> addParticles)
    {
        t.Add<StoryEffectMain>();
        addParticles(t.Group("animator").Animate(StoryMoves.Effect)
            .StartsParticles(headStart: 12));
    }

    static readonly StateSet s_speedLinesRush = new("StoryRush", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Loop("Loop", 0.24f,
            ChangeBy(Self, "Position.X", At(0, 260), At(0.24f, -260)),
            Fade(Self, At(0, -0.45f), At(0.12f, -0.25f), At(0.24f, -0.45f))),
    ]);

    static void WriteStill(TemplateMaker t)
    {
        t.Add<StoryIllustMain>();
        // The picture stays in the middle of high windows, although its parent moves with their lower edge.
        const float takesBackParentsMove = -1;
        t = t.Group("Middle").Add<StoryStageFit>(static picture => picture.m_shareOfEdgeMove = takesBackParentsMove);
        t.Sprite("spriteRendererFilter", "White", w: 4000, h: 4000, tint: Colour.Black).Object.Position = new(0, 0, 1);
        t.Picture("spriteRenderer", UiRoot.DesignWidth, UiRoot.DesignHeight)
            .Add<SpriteTexture>(static texture => texture.SetSize((int)UiRoot.DesignWidth, (int)UiRoot.DesignHeight));
        var board = t.Group("board").Add<StoryBoard>();
        board.Object.Position = new(0, 0, -1);
        // Where the letters of the departures board are, in a picture that shows the board.
        const float timeX = -489.5f, textX = -261.5f, firstRowY = 149, columnDistance = 40, rowDistance = 76;
        for (int i = 0; i < 6 * LettersPerRow; i++)
        {
            int column = i % LettersPerRow;
            float x = column < TimeLetterCount
                ? timeX + column * columnDistance
                : textX + (column - TimeLetterCount) * columnDistance;
            AddBoardLetter(board, i, size: 40, x, firstRowY - i / LettersPerRow * rowDistance);
        }
    }
}
