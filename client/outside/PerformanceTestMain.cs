/*
 * Runs a whole show from one coroutine: texts, cast, download and setup come first, then the reels
 * play until they are finished. Begin adds the reel and time managers before it starts Show, which
 * later reaches both through their Instance. While the show plays, the reels' current time is
 * handed to the clock once a frame.
 */
using Quorel.Features.Theater.Show;

namespace Quorel.Outside;

/// <summary>
/// Plays a play with any cast, for developers: without tickets, casting and reward. It begins when the component is
/// added.
/// </summary>
public sealed class PerformanceTestMain : Component
{
    [Authored]
    public sealed class Charactor
    {
        public int charactorId, variationNo = 1;
    }

    public static readonly Tag TagName = new("Test");

    [Authored] public int theaterId = 1;
    [Authored] public Charactor[] m_charactors = [];

    protected override void Begin()
    {
        Object.Add<PerformanceReelManager>().Object.Add<PerformanceTimeManager>();
        AppFade.FadeOn();
        Run(Show());
    }

    IEnumerator Show()
    {
        // Stepping the loader by hand finishes the texts before anything below runs.
        for (var texts = SysString.LoadCategory([Texts.ShowMain]); texts.MoveNext();)
            yield return null;
        var cast = m_charactors.Select(static actor =>
            new PerformanceData.UnitData(cardId: 0, actor.charactorId, actor.variationNo));
        var play = new PerformanceDataManager(new(theaterId, [.. cast], TagName), TagName);
        for (var download = play.Download.All(static () => { }); download.MoveNext();) yield return null;
        var loadManager = play.Load(Object);
        for (var setup = loadManager.Setting(); setup.MoveNext();) yield return null;
        loadManager.Main.Create();
        var reels = PerformanceReelManager.Instance!;
        var clock = PerformanceTimeManager.Instance!;
        // Registered before Play, so that the clock is already listening when the reels start.
        reels.SetPerformanceTimeEvent(clock.SetLength);
        reels.Play();
        // Held right after the start; the show goes on only when the fade calls Resume, which the
        // loop below waits for.
        reels.Pause();
        AppFade.FadeOut(reels.Resume);
        while (!reels.IsShowPlaying) yield return null;
        loadManager.Main.In();
        while (!reels.IsShowFinished)
        {
            clock.UIUpdate(reels.CurrentTime);
            yield return null;
        }
        loadManager.Main.Out();
    }
}
