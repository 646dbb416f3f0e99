/*
 * Compares the engine's cost for a frame with a bare Raylib loop, and the cost of many resting
 * labels with that of one. Each Create method builds its content once and returns an action that
 * moves it. MeasureScene puts this action before the scene's frame, and MeasureFrames times the
 * pair, so building isn't counted. The window stays open through the enumeration, because the bare
 * loop and the first scene draw into it. The measures of StageFigures follow at the end, so that
 * group also runs as part of this one.
 */
using System.Numerics;
using Quorel.Desktop;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Raylib_cs;
using Color = Raylib_cs.Color;
using Texture = Quorel.Engine.Drawing.Texture;

namespace Quorel.Benchmarks;

/// <summary>
/// Measures the engine beside a bare loop of the window library that draws the same sprites. All sprites move in every
/// frame.
/// </summary>
static class EngineFigures
{
    const int SpriteCount = 10_000, LabelCount = 1_000;
    const int SpriteSide = 4;

    // Frames without a painter are so short that more of them are measured.
    const int WarmUpFrames = 120, Frames = 300, SilentFrames = 100_000;

    public static IEnumerable<Measure> All()
    {
        using var window = new Window("Quorel benchmarks");
        // The bare loop goes through the same MeasureFrames as the engine, with the same number of
        // frames, so the two results can be compared.
        var bareLoop = MeasureFrames(CreateBareSprites(), Frames);
        var sprites = MeasureScene(window.Painter, CreateMovingSprites, Frames);
        yield return new("10,000 moving sprites of one atlas, CPU", "ms",
            sprites.Milliseconds, bareLoop.Milliseconds, Limit: 1.3);
        yield return new("10,000 moving sprites, memory a frame", "bytes", sprites.Bytes, Rival: 0, Limit: 0);

        // Only the engine's own work for resting labels is measured, so nothing is painted.
        var singleLabel = MeasureScene(new SilentPainter(),
            root => CreateRestingLabels(root, labelCount: 1), SilentFrames);
        var manyLabels = MeasureScene(new SilentPainter(), root => CreateRestingLabels(root, LabelCount), SilentFrames);
        // Milliseconds times 1,000 are microseconds. The limit lets a thousand labels cost at most
        // half as much again as a single one.
        yield return new("1,000 resting labels beside a single one, CPU", "µs", manyLabels.Milliseconds * 1000,
            singleLabel.Milliseconds * 1000, Limit: 1.5);
        yield return new("1,000 resting labels, memory a frame", "bytes", manyLabels.Bytes, Rival: 0, Limit: 0);
        yield return new("a scrolling list, memory a frame", "bytes",
            MeasureScene(new SilentPainter(), CreateScrollingList, Frames).Bytes, Rival: 0, Limit: 0);
        foreach (var measure in StageFigures.All()) yield return measure;
    }

    static (double Milliseconds, double Bytes) MeasureScene(
        IPainter painter, Func<SceneObject, Action> createContent, int frames)
    {
        using var scene = new Scene(new SystemClock(), painter, new ManualTouches());
        var root = new SceneObject("UIRoot");
        root.Add<UiRoot>();
        root.Add<Panel>();
        new SceneObject("Camera").Add<Camera>();
        // The content is created under the root here, before any frame is measured.
        var moveContent = createContent(root);
        return MeasureFrames(() =>
        {
            moveContent();
            scene.RunFrame();
        }, frames);
    }

    /// <summary>
    /// Measures the main thread's time and memory for one frame. Without a graphics card other threads paint, for the
    /// engine and its rival alike.
    /// </summary>
    static (double Milliseconds, double Bytes) MeasureFrames(Action frame, int frames)
    {
        // The warm-up has the same length for all contents, whatever number of frames is measured
        // after it.
        for (int i = 0; i < WarmUpFrames; i++) frame();
        double time = ThreadClock.Seconds;
        // The runtime may allocate once for itself, in one half of the frames, so the half with fewer bytes counts.
        double bytesOfHalf = Math.Min(MeasureHalf(), MeasureHalf());
        time = ThreadClock.Seconds - time;
        // The time covers both halves, but the bytes only the better one, hence the doubling. With
        // 300 frames, halves of 300 and 900 bytes give 300 * 2 / 300 = 2 bytes a frame.
        return (time * 1000 / frames, bytesOfHalf * 2 / frames);

        long MeasureHalf()
        {
            long bytesBefore = GC.GetAllocatedBytesForCurrentThread();
            // The number of frames must be even: of 301 only 300 would run, while the results
            // would still be divided by 301.
            for (int i = 0; i < frames / 2; i++) frame();
            return GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
        }
    }

    static Action CreateMovingSprites(SceneObject root)
    {
        // A white picture of 64 by 64 pixels with four bytes each. All sprites share this one
        // atlas and show the same corner of it.
        var atlas = new Atlas(new Texture(64, 64, [.. Enumerable.Repeat((byte)255, 64 * 64 * 4)]), pixelsPerUnit: 1,
            [new("Dot", 0, 0, SpriteSide, SpriteSide)]);
        var sprites = Enumerable.Range(0, SpriteCount).Select(_ => new SceneObject("Sprite", root)).ToArray();
        foreach (var spriteObject in sprites)
        {
            var sprite = spriteObject.Add<Sprite>();
            sprite.Atlas = atlas;
            sprite.Name = "Dot";
            sprite.Width = SpriteSide;
            sprite.Height = SpriteSide;
        }
        int frame = 0;
        return () =>
        {
            frame++;
            for (int i = 0; i < sprites.Length; i++)
                sprites[i].Position = new(SpritePosition(i, frame) - s_windowMiddle, 0);
        };
    }

    /// <summary>
    /// SpritePosition counts from a corner of the window, but the engine's sprites are placed
    /// around the middle, so half the design size is taken off.
    /// </summary>
    static readonly Vector2 s_windowMiddle = new(UiRoot.DesignWidth / 2, UiRoot.DesignHeight / 2);

    /// <summary>
    /// Each sprite goes one unit to the right in a frame and starts again at 0 when it reaches the
    /// design width, while its height stays. Sprite 3 in frame 10 has x = 3 * 7 + 10 = 31 and y = 3
    /// * 13 = 39, before the remainders. Both sides use this method, so they draw the same
    /// movement.
    /// </summary>
    static Vector2 SpritePosition(int spriteNumber, int frame) =>
        new((spriteNumber * 7 + frame) % (int)UiRoot.DesignWidth, spriteNumber * 13 % (int)UiRoot.DesignHeight);

    /// <summary>
    /// The rival of CreateMovingSprites: the same number of sprites, the same size and paths, but
    /// drawn by direct calls. Loading the texture needs an open window.
    /// </summary>
    static Action CreateBareSprites()
    {
        var picture = Raylib.LoadTextureFromImage(Raylib.GenImageColor(64, 64, Color.White));
        int frame = 0;
        return () =>
        {
            frame++;
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Color.Black);
            for (int i = 0; i < SpriteCount; i++)
                Raylib.DrawTextureRec(
                    picture, new(0, 0, SpriteSide, SpriteSide), SpritePosition(i, frame), Color.White);
            Raylib.EndDrawing();
        };
    }

    static Action CreateScrollingList(SceneObject root)
    {
        var window = new SceneObject("Window", root).Add<Panel>();
        // Clipping and its soft edge are part of what is measured while the rows move through the
        // window.
        window.Clips = true;
        window.ClipArea = new(-300, -200, 600, 400);
        window.ClipSoftness = new(0, 20);
        var rows = new SceneObject("Rows", window.Object);
        CreateRestingLabels(rows, labelCount: 200);
        int frame = 0;
        const int framesPerRound = 100, pixelsPerFrame = 4;
        // The offset runs 0, 4, 8 and so on to 396, then jumps back to 0 in frame 100.
        return () => rows.Position = new(0, frame++ % framesPerRound * pixelsPerFrame, 0);
    }

    static Action CreateRestingLabels(SceneObject root, int labelCount)
    {
        for (int i = 0; i < labelCount; i++)
        {
            // Ten labels stand in a row. Label 25 gets column 5 and row 2, so x = 5 * 110 - 468 =
            // 82 and y = 2 * 6 - 310 = -298.
            int column = i % 10, row = i / 10;
            var label = new SceneObject("Label", root)
            {
                Position = new(column * 110 - 468, row * 6 - 310, 0)
            }.Add<Label>();
            label.FontSize = 10;
            label.Fit = TextFit.FollowText;
            label.Text = "Twenty letters, here";
        }
        return () => { }; // in a frame nothing is done with them
    }
}
