/*
 * Runs a FullGame without a window, loads what the actor dialog needs, and times the dialog's
 * openings and then the scrolling of its list. The local functions share the game, the dialog, the
 * frame counter and the draw call maximum. The last opening must leave the dialog open, because
 * the scrolling works on the list inside it. Work happens only while the caller enumerates the
 * measures, and the game lives until that ends.
 */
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
    const int Openings = 5, Rounds = 3;
    const int WarmUpFrames = 1200, Frames = 1200;
    const int MaxDrawCalls = 100;

    /// <summary>The momentum that the list gets in each frame.</summary>
    const float Speed = 30;

    /// <summary>The milliseconds of one frame at 60 frames a second.</summary>
    const double FrameMilliseconds = 1000 / 60.0;

    public static IEnumerable<Measure> All()
    {
        using var game = new FullGame();
        // Both calls only start downloads. The frames that RunUntil runs bring them to their end,
        // before the dialog is created.
        SysDownload.DialogMemberChange(AppTag.Dynamic);
        SysDownload.userSkillAsset(AppTag.Dynamic);
        game.RunUntil(() => !AppResourceManager.IsDownload);
        var dialog = UIDialogManager.CreateSelectActor(selectCardDel: null,
            animeFinishDel: null, App.UI.Front, AppTag.Dynamic);
        int cards = SysUser.User.u_card!.Length;

        double openingTime = MeasureOpening();
        // Together with the opening above, six are measured. The smallest of their longest frames
        // counts: 20, 14 and 15 ms give 14.
        for (int i = 0; i < Openings; i++)
        {
            CloseDialog();
            openingTime = Math.Min(openingTime, MeasureOpening());
        }
        yield return new($"opening {cards} cards, longest frame", "ms", openingTime, FrameMilliseconds, Limit: 1);

        var scrollCamera = dialog.Object.FindFirst<UIDraggableCamera>()!;
        // Goes on counting from one Scroll to the next. The warm-up and each round take 1,200
        // frames, twelve stretches of 100, so each round begins with a downward stretch.
        int frame = 0;
        // The highest number of any scrolled frame, those of the warm-up included.
        int drawCalls = 0;
        Scroll(WarmUpFrames);
        double longestFrame = double.MaxValue, meanFrame = double.MaxValue, bytes = double.MaxValue;
        for (int i = 0; i < Rounds; i++)
        {
            long bytesBefore = GC.GetAllocatedBytesForCurrentThread();
            double start = ThreadClock.Seconds;
            longestFrame = Math.Min(longestFrame, Scroll(Frames));
            meanFrame = Math.Min(meanFrame, (ThreadClock.Seconds - start) * 1000 / Frames);
            bytes = Math.Min(bytes, GC.GetAllocatedBytesForCurrentThread() - bytesBefore);
        }
        yield return new($"scrolling {cards} cards, mean frame", "ms", meanFrame, FrameMilliseconds, Limit: 0.25);
        yield return new($"scrolling {cards} cards, longest frame", "ms", longestFrame, FrameMilliseconds, Limit: 1);
        // With a rival and a limit of 0, a single byte fails. Since bytes holds the best round,
        // one round without allocations is enough to pass.
        yield return new($"scrolling {cards} cards, memory a frame", "bytes", bytes / Frames, Rival: 0, Limit: 0);
        yield return new($"scrolling {cards} cards, draw calls", Unit: "", drawCalls, MaxDrawCalls, Limit: 1);

        double MeasureOpening()
        {
            double start = ThreadClock.Seconds;
            dialog.In(UIDialogMemberChange.SelectNone, Sys.UnitType.Lesson, unitNumber: 1);
            // The call of In does work before the first frame, so its time is the first candidate
            // for the longest frame.
            double longestFrame = (ThreadClock.Seconds - start) * 1000;
            game.RunUntil(() =>
            {
                longestFrame = Math.Max(longestFrame, MeasureFrame());
                return dialog is { IsActive: true, IsCollider: false };
            });
            return longestFrame;
        }

        void CloseDialog()
        {
            dialog.Out();
            game.RunUntil(() => !dialog.IsActive);
        }

        double MeasureFrame()
        {
            double start = ThreadClock.Seconds;
            game.RunFrame();
            return (ThreadClock.Seconds - start) * 1000;
        }

        double Scroll(int frames)
        {
            double longestFrame = 0;
            for (int i = 0; i < frames; i++)
            {
                // The list goes down for 100 frames, up for 100 frames, and so on.
                bool goesDown = frame++ / 100 % 2 == 0;
                scrollCamera.currentMomentum = new Vector2(0, goesDown ? -Speed : Speed);
                longestFrame = Math.Max(longestFrame, MeasureFrame());
                drawCalls = Math.Max(drawCalls, game.DrawCalls);
            }
            return longestFrame;
        }
    }
}
