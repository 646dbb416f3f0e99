using System.Numerics;
using Quorel.Assets;
using Quorel.Content.Templates;
using Quorel.Content.Tool;
using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Benchmarks;

/// <summary>Measures that a long list costs no more than a short one, and how many draw calls screens need.</summary>
static class UiFigures
{
    const int ShortListLength = 50, LongListLength = 5000;
    const float RowHeight = 76;

    /// <summary>How often each of the two lists is measured.</summary>
    const int ScrollingRounds = 4;

    /// <summary>The rounds of one measurement, of which the best one counts.</summary>
    const int Rounds = 5;
    const int WarmUpFrames = 2000, Frames = 2000;

    /// <summary>The momentum that the list gets in each frame.</summary>
    const float Speed = 30;

    const int MaxDrawCalls = 100;
    const double FrameSeconds = 1 / 60.0;

    /// <summary>The screens whose draw calls are counted after those of the title.</summary>
    static readonly (ScreenType Screen, (string Key, object? Value)[] Arguments)[] s_screens =
    [
        (ScreenType.Mypage_Top, []), (ScreenType.Acting_Main, []),
        (ScreenType.Acting_Lesson_Top, [("program_id", 1), ("lesson_id", 1)]),
        (ScreenType.Menu_Migration_Code, []),
    ];

    public static IEnumerable<Measure> All()
    {
        // The short and the long list take turns, so that neither runs code that the runtime has optimised less.
        double shortTime = double.MaxValue, longTime = double.MaxValue, bytes = 0;
        for (int i = 0; i < ScrollingRounds; i++)
        {
            shortTime = Math.Min(shortTime, MeasureScrolling(ShortListLength).Time);
            (double time, bytes) = MeasureScrolling(LongListLength);
            longTime = Math.Min(longTime, time);
        }
        yield return new("scrolling 5,000 entries beside 50, CPU", "µs", longTime, shortTime, Limit: 1.15);
        yield return new("scrolling 5,000 entries, memory a frame", "bytes", bytes, Rival: 0, Limit: 0);
        foreach (var (screen, calls) in CountDrawCalls())
            yield return new($"{screen}, draw calls", Unit: "", calls, MaxDrawCalls, Limit: 1);
    }

    static (double Time, double Bytes) MeasureScrolling(int entryCount)
    {
        using var list = new ScrollingList(entryCount);
        return list.MeasureBestRound();
    }

    /// <summary>
    /// A list whose rows have a title and a second line, as in the game's own lists, and which scrolls up and down
    /// without end.
    /// </summary>
    sealed class ScrollingList : IDisposable
    {
        static readonly string[] s_titles = [.. Enumerable.Range(0, 100).Select(number => $"Entry number {number}")];
        readonly ManualClock m_clock = new();
        readonly Scene m_scene;
        readonly UIDraggableCamera m_scrollCamera;
        int m_frame;

        public ScrollingList(int entryCount)
        {
            m_scene = new(m_clock, new SilentPainter(), new ManualTouches());
            var root = new SceneObject("UI") { Layer = AppUIManager.GetLayer(App.UI.Main) };
            root.Add<UiRoot>();
            root.Add<Panel>();
            new SceneObject("Camera", root).Add<Camera>().Layers = 1u << root.Layer;
            var assets = new TemplateAssets(ProjectFolder.Content, []);
            var template = TemplateBook.Make("Benchmark",
                t => t.List("List", w: 600, h: 400, cellWidth: 580, cellHeight: RowHeight).FindChild("Items")
                    .Row("Row", w: 580, h: RowHeight - 6, "Title", "A second line").Add<UIScrollViewItem>(), assets);
            if (template.Faults.Count > 0) throw new InvalidDataException(string.Join('\n', template.Faults));
            var listObject = Template.Parse(template.Json, assets.Library).Copy(root);
            m_scrollCamera = listObject.FindFirst<UIDraggableCamera>()!;
            var view = listObject.FindFirst<UIScrollViewCamera>()!;
            view.OnStart(listObject.FindNamed("Row")!, entryCount, AppTag.Dynamic,
                static (index, row) => row.FindNamed("Title")!.Get<Label>()!.Text = s_titles[index % s_titles.Length],
                static (_, _) => { });
            m_scene.RunFrame();
            view.OnSetPos(entryCount / 2);
        }

        /// <summary>Returns the microseconds and bytes for a frame, each from the best round.</summary>
        public (double Time, double Bytes) MeasureBestRound()
        {
            Scroll(WarmUpFrames);
            double time = double.MaxValue, bytes = double.MaxValue;
            for (int i = 0; i < Rounds; i++)
            {
                long bytesBefore = GC.GetAllocatedBytesForCurrentThread();
                double start = ThreadClock.Seconds;
                Scroll(Frames);
                time = Math.Min(time, ThreadClock.Seconds - start);
                bytes = Math.Min(bytes, GC.GetAllocatedBytesForCurrentThread() - bytesBefore);
            }
            return (time * 1e6 / Frames, bytes / Frames);
        }

        void Scroll(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                m_scrollCamera.currentMomentum = new Vector2(0, m_frame++ / 100 % 2 == 0 ? -Speed : Speed);
                m_clock.Step(FrameSeconds);
                m_scene.RunFrame();
            }
        }

        public void Dispose() => m_scene.Dispose();
    }

    /// <summary>Returns the most draw calls in a screen's first frames, for a player who has everything.</summary>
    static List<(ScreenType Screen, int Calls)> CountDrawCalls()
    {
        using var game = new FullGame();
        var callsByScreen = new List<(ScreenType, int)> { (ScreenType.Title_Top, FindMostCalls()) };
        foreach (var (screen, arguments) in s_screens)
        {
            game.Open(screen, arguments);
            callsByScreen.Add((screen, FindMostCalls()));
        }
        return callsByScreen;

        int FindMostCalls()
        {
            int mostCalls = 0;
            for (int frame = 0; frame < 300; frame++)
            {
                game.RunFrame();
                mostCalls = Math.Max(mostCalls, game.DrawCalls);
            }
            return mostCalls;
        }
    }
}
