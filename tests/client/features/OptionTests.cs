/*
 * Checks that the options dialog keeps or drops changes as its buttons say, and that reminders
 * follow the favourite actor and the reminder switch. The options and the sound volumes are each
 * written into one string, so a whole state can be compared before and after a step. The dialog is
 * looked up in the scene at each use, because it is opened anew during a test. Planned reminders
 * are read from the Notices of LocalNotificationsManager.
 */
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Layout;
using Quorel.Engine.Scenes;
using Quorel.Features.Menu;
using Quorel.Net.Requests;
using Quorel.Platform;
using Quorel.Platform.Sound;
using Quorel.Ui.Widgets;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class OptionTests
{
    /// <summary>The options dialog with all its pages.</summary>
    static SceneObject Options => Scene.Current.Root.FindFirst<DialogContWOptionMain>()!.Object;

    /// <summary>
    /// The fixed thumb size tells the volume bars from the other scroll bars in the dialog. The
    /// query is lazy and searches the scene again each time it is used.
    /// </summary>
    static IEnumerable<ScrollBar> Volumes => Options.FindAll<ScrollBar>().Where(static bar => bar.IsThumbSizeFixed);

    /// <summary>
    /// Lists the volumes first and then a 1 or 0 for each button, in the order in which they are
    /// found.
    /// </summary>
    static string DescribeOptions() => string.Join(' ', [.. Volumes.Select(static bar => $"{bar.Value:0.00}"),
        .. Options.FindAll<CommonSortButton>().Select(static button => button.IsLit ? "1" : "0")]);

    /// <summary>
    /// Distinct and Order make the text independent of how many sheets are loaded and in which
    /// order they are found.
    /// </summary>
    static string DescribeVolumes() => string.Join(' ', Scene.Current.Root.FindAll<AppCueSheet>()
        .Select(static sheet => $"{sheet.GetVolume():0.00}").Distinct().Order());

    static void OpenOptions(TestGame game)
    {
        game.Open(ScreenType.Menu_Top);
        game.Tap("Options");
        game.Until(() => game.Sees("Effects"));
    }

    [Theory]
    [InlineData("OK")]
    [InlineData("Cancel")]
    public void Options_are_kept_with_ok_alone_and_then_for_good(string button)
    {
        using var game = TestGame.SignIn();
        OpenOptions(game);
        string optionsBefore = DescribeOptions();
        string volumesBefore = DescribeVolumes();
        foreach (var bar in Volumes) bar.Value = 0.2f;
        foreach (var row in Options.FindAll<OptionChoices>())
        {
            // Picks the first choice that isn't lit: 1 if the first button is lit, otherwise 0.
            int otherChoice = row.Object.FindAll<CommonSortButton>().FindIndex(static choice => !choice.IsLit);
            row.Pressed!(otherChoice);
        }
        string changedOptions = DescribeOptions();
        // The sound must follow the bars at once, before any button is tapped.
        Assert.NotEqual(volumesBefore, DescribeVolumes());
        game.Tap(button);
        game.Until(() => !game.Sees("Effects"));
        // Cancel must bring the old volumes back, while OK must leave the new ones.
        Assert.Equal(button == "Cancel", volumesBefore == DescribeVolumes());
        // After a restart only what was really saved is left, so this tells kept options from
        // those that merely stayed in memory.
        game.Restart();
        game.SignInAgain();
        OpenOptions(game);
        Assert.Equal(button == "OK" ? changedOptions : optionsBefore, DescribeOptions());
    }

    [Fact]
    public void Every_actor_has_own_words_for_reminders()
    {
        using var game = TestGame.SignIn();
        const int lpFullNoticeId = 1;
        const int spFullNoticeId = 2;
        const int favouriteCardNo = 1;
        var reminders = LocalNotificationsManager.Instance!;
        // The first favourite always points to card number 1. The loop below swaps what that card
        // is, so each actor takes the lead in turn.
        SysUser.Instance.u_deck_favorite![0].card_no_1 = favouriteCardNo;
        foreach (int noticeId in (int[])[lpFullNoticeId, spFullNoticeId])
        {
            // Removes the notices of the round before, so the count below concerns one kind of
            // reminder.
            reminders.LocalPushCancel();
            int[] company = [.. SysMaster.Instance.m_chara!
                .Where(static row => row.chara_type == (int)Sys.CharaType.Main).Select(static row => row.chara_id)];
            foreach (int actor in company)
            {
                int card = SysMaster.Instance.m_card!.First(row => row.chara_id == actor).card_id;
                SysUser.Instance.u_card = [new() { card_no = favouriteCardNo, card_id = card }];
                reminders.LocalPushReservation(seconds: 60, noticeId);
            }
            // Two actors with the same words would make fewer distinct texts than there are
            // actors.
            Assert.Equal(company.Length, reminders.Notices.Select(static notice => notice.Text).Distinct().Count());
        }
    }

    [Fact]
    public void Reminders_speak_in_the_words_of_the_first_favourite()
    {
        using var game = TestGame.SignIn();
        string[] textsBefore = GetReminderTexts();
        long leader = SysUser.Instance.u_deck_favorite![0].card_no_1;
        int actor = SysMaster.GetCardObject(SysUser.GetCardObject(leader)!.card_id)!.chara_id;
        // The new leader must be another actor, since a different card of the same one could speak
        // the same words.
        var newLeader = SysUser.GetMainList()
            .First(card => SysMaster.GetCardObject(card.card_id)!.chara_id != actor);
        // Deck 1 and slot 0 are the same place as card_no_1 of the first row, which was read
        // above.
        SysUser.PutIntoUnit(Sys.UnitType.Favorite, deckNo: 1, slot: 0, newLeader.card_no);
        const int lineUpOfFavourites = 1;
        game.Call(static done => SysRequestUnit.DeckFavorite([lineUpOfFavourites], done));
        Assert.Empty(textsBefore.Intersect(GetReminderTexts()));
        // Without any text before, the comparison above would pass by itself.
        Assert.NotEmpty(textsBefore);

        static string[] GetReminderTexts() =>
            [.. LocalNotificationsManager.Instance!.Notices.Select(static notice => notice.Text)];
    }

    [Fact]
    public void Reminders_that_are_switched_on_again_are_planned_at_once()
    {
        using var game = TestGame.SignIn();
        var reminders = LocalNotificationsManager.Instance!;
        int plannedCount = reminders.Notices.Count;
        Assert.NotEqual(0, plannedCount);
        const int onChoice = 0;
        const int offChoice = 1;
        // The order matters: reminders are switched off first, so that switching them on has
        // something to plan again. The count must then equal the one from the sign-in.
        foreach (var (choice, expectedCount) in new[] { (offChoice, 0), (onChoice, plannedCount) })
        {
            OpenOptions(game);
            var reminderOption = Options.FindAll<OptionChoices>().First(static row => row.Object.Name == "Push");
            reminderOption.Pressed!(choice);
            game.Tap("OK");
            game.Until(() => !game.Sees("Effects"));
            // Nothing is waited for after the dialog has closed, so the plan must be up to date by
            // then.
            Assert.Equal(expectedCount, reminders.Notices.Count);
        }
    }
}
