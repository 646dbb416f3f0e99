/*
 * Plays the event gacha screen as a signed-in player and checks what the capsules cost. Both tests
 * open the screen for the Duels event, draw through SkipToResults, and compare SysUser's points
 * with those read or set before. The first empties the three slots in turn until they are
 * refilled; the second presses twice and expects one draw. Game state is reached through statics
 * such as SysUser, so the class joins the "scene" collection, whose tests xUnit runs one after
 * another.
 */
using Quorel.Core;
using Quorel.Data;
using Quorel.Features.Event.Gacha;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class CapsuleTests
{
    [Fact]
    public void The_capsule_machines_slots_are_refilled_when_all_are_empty()
    {
        const int startPoints = 5_000;
        const int lemonCapsuleCount = 12;
        // 5 × 50 + 8 × 60 + 12 × 70 = 1,570, so 3,430 of the 5,000 points must be left at the end.
        int priceOfAllSlots = GetSlotPrice(capsuleCount: 5, capsulePrice: 50)
            + GetSlotPrice(capsuleCount: 8, capsulePrice: 60)
            + GetSlotPrice(lemonCapsuleCount, capsulePrice: 70);
        using var game = TestGame.SignIn("stage");
        game.Server.ChangePlayer(static visit =>
            visit.User.u_event!.First(static row => row.event_id == EventIds.Duels).remaining_event_point =
                startPoints);
        // The points were changed on the server, so the client's copy is loaded again before the
        // screen reads it.
        game.ReloadPlayerData();
        game.Open(ScreenType.Mypage_EventGacha, (AppSceneEventGacha.EventIdKey, EventIds.Duels));
        foreach (string slot in (string[])["Cherry", "Blueberry", "Lemon"])
        {
            // The screen opens on Cherry; the other slots are chosen in the "Another slot" dialog.
            if (slot != "Cherry")
            {
                game.Tap(slot);
                game.Until(() => game.Sees("Another slot"));
                game.Tap("Close");
                game.Until(() => !game.Sees("Another slot"));
            }
            while (!game.Sees("This slot is empty"))
            {
                bool drawsMany = SysUser.GetPlayGachaCount(EventIds.Duels, GetBox(slot)) > 1;
                string button = drawsMany ? "BtnMany" : "BtnOne";
                // Read before the tap, because the price paid is known only afterwards.
                string buttonText = game.Texts(button)[0];
                long pointsBefore = SysUser.GetRemainingEventPoint(EventIds.Duels);
                game.Tap("#" + button);
                SkipToResults(game);
                long price = pointsBefore - SysUser.GetRemainingEventPoint(EventIds.Duels);
                // Splitting at spaces makes the price match a whole word: 50 is not found in
                // "250".
                Assert.Contains($"{price:#,0}", buttonText.Split(' '));
                game.Tap("OK");
                game.Until(() => !game.Sees("From the Pebble Machine"));
                game.RunFrames(30);
            }
            if (slot == "Lemon") Assert.Equal([$"0/{lemonCapsuleCount}"], game.Texts("BoxCount"));
            SavePicture(game, "empty-" + slot);
            game.Tap("Close");
            game.Until(() => !game.Sees("This slot is empty"));
        }
        game.Until(() => game.Sees("Refilled"));
        SavePicture(game, "refilled");
        Assert.Equal([$"{lemonCapsuleCount}/{lemonCapsuleCount}"], game.Texts("BoxCount"));
        var lemonSlotAfterRefill = SysUser.GetEventPebbponType(EventIds.Duels, Sys.PebbponBox.Yellow);
        Assert.Equal(Sys.PebbponType.BoxF, lemonSlotAfterRefill);
        Assert.Equal(startPoints - priceOfAllSlots, SysUser.GetRemainingEventPoint(EventIds.Duels));

        static int GetSlotPrice(int capsuleCount, int capsulePrice) => capsuleCount * capsulePrice;
    }

    [Fact]
    public void One_press_draws_one_capsule_and_the_back_key_closes_it()
    {
        const int capsulePrice = 50;
        using var game = TestGame.SignIn("stage");
        game.Open(ScreenType.Mypage_EventGacha, (AppSceneEventGacha.EventIdKey, EventIds.Duels));
        long pointsBefore = SysUser.GetRemainingEventPoint(EventIds.Duels);
        game.Tap("Draw One");
        // Asks for a second draw while the first is under way; the checks below allow one price
        // and one capsule.
        EventGachaDialogManager.Instance!.Play(Sys.PebbponBox.Red, AppSceneEventGacha.PlayType.Singular);
        SkipToResults(game);
        game.Back();
        game.Until(() => !game.Sees("From the Pebble Machine"));
        Assert.Equal(pointsBefore - capsulePrice, SysUser.GetRemainingEventPoint(EventIds.Duels));
        game.Server.ChangePlayer(visit => Assert.Equal(1,
            visit.User.u_event_pebbpon_sheet!.Sum(static row => row.count)));
    }

    /// <summary>
    /// The condition also acts: on each poll it taps the prompt if taps are taken, until the
    /// results show.
    /// </summary>
    static void SkipToResults(TestGame game) => game.Until(() =>
    {
        if (game.TakesTaps && game.Sees("Tap to go on")) game.Tap("Tap to go on");
        return game.Sees("From the Pebble Machine");
    });

    static Sys.PebbponBox GetBox(string name) => name switch
    {
        "Cherry" => Sys.PebbponBox.Red,
        "Blueberry" => Sys.PebbponBox.Blue,
        _ => Sys.PebbponBox.Yellow
    };

    static void SavePicture(TestGame game, string pictureName)
    {
        // Pictures are saved only if EVENT_PICTURES names a folder.
        if (Environment.GetEnvironmentVariable("EVENT_PICTURES") is not { } folder) return;
        game.RunFrames(60);
        game.SavePicture($"{folder}/capsules-{pictureName}.png");
    }
}
