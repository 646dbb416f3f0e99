using System.Numerics;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Features.Cards;
using Quorel.Ui.Dialog;
using Quorel.Ui.List;

namespace Quorel.Benchmarks;

/// <summary>Measures how the dialog that picks an actor opens and scrolls, for a player with very many cards.</summary>
static class CardFigures
{
    const int WarmFrames = 1200, Frames = 1200, Rounds = 3, Openings = 5, MostDrawCalls = 100;
    const float Speed = 30;

    /// <summary>The milliseconds of one frame at 60 frames a second.</summary>
    const double Picture = 1000 / 60.0;

    public static IEnumerable<Measure> All()
    {
        using var game = new FullGame();
        SysDownload.DialogMemberChange(AppTag.Dynamic);
        SysDownload.userSkillAsset(AppTag.Dynamic);
        game.Until(() => !AppResourceManager.IsDownload);
        var pick = UIDialogManager.CreateSelectActor(null, null, App.UI.Front, AppTag.Dynamic);
        int cards = SysUser.User.u_card!.Length;

        double opening = Open();
        for (int i = 0; i < Openings; i++)
        {
            Close();
            opening = Math.Min(opening, Open());
        }
        yield return new($"opening {cards} cards, longest frame", "ms", opening, Picture, 1);

        var drag = pick.Object.First<UIDraggableCamera>()!;
        int frame = 0, calls = 0;
        Scroll(WarmFrames);
        double longest = double.MaxValue, mean = double.MaxValue, bytes = double.MaxValue;
        for (int i = 0; i < Rounds; i++)
        {
            long allocated = GC.GetAllocatedBytesForCurrentThread();
            double start = ThreadClock.Seconds;
            longest = Math.Min(longest, Scroll(Frames));
            mean = Math.Min(mean, (ThreadClock.Seconds - start) * 1000 / Frames);
            bytes = Math.Min(bytes, GC.GetAllocatedBytesForCurrentThread() - allocated);
        }
        yield return new($"scrolling {cards} cards, mean frame", "ms", mean, Picture, 0.25);
        yield return new($"scrolling {cards} cards, longest frame", "ms", longest, Picture, 1);
        yield return new($"scrolling {cards} cards, memory a frame", "bytes", bytes / Frames, 0, 0);
        yield return new($"scrolling {cards} cards, draw calls", "", calls, MostDrawCalls, 1);

        double Open()
        {
            double start = ThreadClock.Seconds;
            pick.In(UIDialogMemberChange.SelectNone, Sys.UnitType.Lesson, 1);
            double longest = (ThreadClock.Seconds - start) * 1000;
            game.Until(() =>
            {
                longest = Math.Max(longest, Timed());
                return pick is { IsActive: true, IsCollider: false };
            });
            return longest;
        }

        void Close()
        {
            pick.Out();
            game.Until(() => !pick.IsActive);
        }

        double Timed()
        {
            double start = ThreadClock.Seconds;
            game.Frame();
            return (ThreadClock.Seconds - start) * 1000;
        }

        double Scroll(int frames)
        {
            double longest = 0;
            for (int i = 0; i < frames; i++)
            {
                drag.currentMomentum = new Vector2(0, frame++ / 100 % 2 == 0 ? -Speed : Speed);
                longest = Math.Max(longest, Timed());
                calls = Math.Max(calls, game.DrawCalls);
            }
            return longest;
        }
    }
}
