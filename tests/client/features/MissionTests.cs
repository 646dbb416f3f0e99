/*
 * Plays through the mission pages as a player would, by tapping what is shown. Each test first
 * changes the player on the server, then brings the client up to date with ReloadPlayerData,
 * SignInAgain or a Mypage call, and only then opens the page. Help is marked as read in every
 * preparation. The tests of limited missions also move the server's clock around 20:00, when those
 * missions end.
 */
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Mission;
using Quorel.Net.Requests;
using Quorel.Rules;
using Quorel.Text;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class MissionTests
{
    [Fact]
    public void Done_missions_stand_first_and_all_are_received_at_once()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(visit =>
        {
            visit.MarkHelpRead();
            // The daily rows are emptied before the deeds are counted, so nothing done earlier
            // adds to the two missions. In the other order, whatever the deeds wrote into the rows
            // would be lost.
            visit.User.u_task_daily = [];
            visit.CountDeed(Deed.Lessons);
            visit.CountDeed(Deed.Shows);
        });
        game.ReloadPlayerData();
        game.Call(SysRequestMypage.Mypage);
        game.Open(ScreenType.Mypage_Mission_Daily);
        // Taken before anything is received, as the base for the comparison at the end.
        int presentCount = SysUser.Instance.u_mypage_announce!.box_count;
        // Two missions bring three presents, so one of them gives more than one.
        const int presentsForBothMissions = 3;
        game.Until(() => game.Sees("Mission done"));
        game.Tap("Close");
        // The notice must be gone before the page beneath it is read and tapped.
        game.Until(() => !game.Sees("Mission done"));
        Assert.True(game.Sees("Done 2/4"));
        game.Tap("Receive All");
        game.Until(() => game.Sees("Received"));
        // The texts are collected while the dialog is open. Labels that are switched off are left
        // out, because the player can't see them.
        string shownText = string.Join(' ', Scene.Current.Root.FindFirst<UIDialogReceiveMany>()!.Object
            .FindAll<Label>(includesInactive: false).Select(static label => label.Text));
        // Nothing is changed here. The call only gives access to the player's present box on the
        // server.
        game.Server.ChangePlayer(visit =>
        {
            // The highest box numbers belong to the presents that came last, which are those of
            // the two missions.
            var newPresents = visit.User.u_box!.OrderByDescending(static present => present.box_no)
                .Take(presentsForBothMissions);
            // The dialog adds up equal presents. Two with the same type and id and the counts 5
            // and 10 must appear as one entry of 15, so the sum is looked for and not each count.
            foreach (var equalPresents in newPresents.GroupBy(static present => (present.type, present.option_id)))
            {
                var (itemType, id) = equalPresents.Key;
                int summedCount = equalPresents.Sum(static present => present.num);
                Assert.Contains(SysString.GetRewardCount(itemType, summedCount, id), shownText);
            }
        });
        game.Tap("Close");
        game.Until(() => !game.Sees("Received"));
        // No Mypage call was made since the first reading, so receiving the missions must itself
        // have raised the count.
        Assert.Equal(presentCount + presentsForBothMissions, SysUser.Instance.u_mypage_announce!.box_count);
        // The whole row of a mission is its button.
        game.Tap("Work one shift.");
        game.Until(() => game.Sees("About this mission"));
        game.Tap("Close");
        game.Until(() => !game.Sees("About this mission"));
        game.Tap("Limited");
    }

    [Fact]
    public void A_mission_of_an_event_leads_to_its_play()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit => visit.MarkHelpRead());
        game.ReloadPlayerData();
        game.Open(ScreenType.Mypage_Mission_Event);
        // The dialog is made directly from the limited mission with id 2, so the test doesn't
        // depend on where its row stands on the page.
        ChallengeDialogManager.DialogInfoCreateIn(ChallengeTask.Find(AppSceneChallenge.ChallengeType.Limited, id: 2)!);
        game.Tap("Go There");
        game.Until(() => game.Texts("Title").Contains("Forty-Four Flavours"));
    }

    /// <param name="minute">Counted from 19:00. The missions end an hour later.</param>
    /// <param name="isPageOpen">Whether the page was opened before the missions ended.</param>
    [Theory, InlineData(50, true, false), InlineData(61, false, false), InlineData(61, false, true)]
    public void Limited_missions_are_over_in_the_minute_that_stands_above_them(int minute, bool isOpen, bool isPageOpen)
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit => visit.MarkHelpRead());
        // The sign-in happens at 19:40, while the missions still run, so the client knows them
        // before the clock jumps.
        game.Server.Clock.Now = new(2019, 12, 8, 19, 40, 0);
        game.SignInAgain();
        if (isPageOpen) game.Open(ScreenType.Mypage_Mission_Event);
        // Minute 50 gives 19:50, before the end, and minute 61 gives 20:01, after it.
        game.Server.Clock.Now = new DateTime(2019, 12, 8, 19, 0, 0).AddMinutes(minute);
        // Gets an answer from the server at the new time. A page that was opened at 19:40 stays
        // open meanwhile and has to notice the end too.
        game.Call(SysRequestMypage.Mypage);
        if (!isPageOpen) game.Open(ScreenType.Mypage_Mission_Event);
        game.Tap("Limited");
        game.Until(() => game.Sees(isOpen ? "Until 8 Dec, 20:00" : "These missions are over"));
    }

    [Fact]
    public void Limited_missions_that_end_before_the_players_eyes_are_received_no_more()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            visit.MarkHelpRead();
            // One mission is cleared, which makes the "Done 1/5" below.
            visit.User.u_task_limited = [new() { task_limited_id = 1, clear_count = 2, clear_flag = 1 }];
        });
        var missionsEnd = new DateTime(2019, 12, 8, 20, 0, 0);
        game.Server.Clock.Now = missionsEnd.AddMinutes(-2);
        game.SignInAgain();
        game.Open(ScreenType.Mypage_Mission_Event);
        game.Tap("Limited");
        game.Until(() => game.Sees("Done 1/5"));
        // The clock goes from 19:58 to one second past the end while the page is open.
        game.Server.Clock.Now = missionsEnd.AddSeconds(1);
        game.Call(SysRequestMypage.Mypage);
        // The old page still offers the button. The tap must bring the message instead of a
        // reward, and closing it must leave an empty list.
        game.Tap("Receive All");
        game.Until(() => game.Sees("These missions are over"));
        game.Tap("Close");
        game.Until(() => game.Sees("Done 0/0"));
        game.Tap("Daily");
        game.Until(() => game.Sees("Daily Missions"));
    }

    [Fact]
    public void The_way_back_from_a_missions_screen_leads_to_the_daily_missions()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit => visit.MarkHelpRead());
        game.ReloadPlayerData();
        game.Open(ScreenType.Mypage_Mission_Daily);
        game.Tap("Limited");
        game.Tap("Give 2 flowers.");
        game.Tap("Go There");
        game.WaitForScreen(ScreenType.Mypage_Friend_List);
        // The player left from the Limited tab, but the way back opens the daily page. One more
        // step back leads home.
        game.Back();
        game.WaitForScreen(ScreenType.Mypage_Mission_Daily);
        game.Until(() => game.Sees("Daily Missions"));
        game.Back();
        game.WaitForScreen(ScreenType.Mypage_Top);
    }

    [Fact]
    public void The_board_of_first_missions_turns_over_what_was_done()
    {
        using var game = TestGame.SignIn();
        OpenMissions(doneCount: 2, isAccountLinked: false);
        game.Until(() => game.Sees("Received"));
        game.Tap("Close");
        game.Tap("Ten at the Door");
        // Where the mission leads doesn't matter here, only that the board is left.
        game.Until(() => AppSceneManager.CurrentScreen != ScreenType.Mypage_Mission_Rookie);
        // The board is opened a second time below, so the client goes home in between.
        game.Open(ScreenType.Mypage_Top);
        OpenMissions(doneCount: 9, isAccountLinked: true);
        game.Until(() => game.Sees("Received"));
        game.Tap("Close");

        void OpenMissions(int doneCount, bool isAccountLinked)
        {
            game.Server.ChangePlayer(visit =>
            {
                visit.MarkHelpRead();
                // With doneCount 2, missions 1 and 2 are cleared and mission 1 is already
                // received, so one is left to receive. With 9, eight are left.
                const int receivedCount = 1;
                // The ids have a gap, so the flags go by place and not by id. Mission 11 stands at
                // place 8 and is cleared when doneCount is 9.
                int[] missionIds = [1, 2, 3, 4, 5, 6, 7, 8, 11];
                visit.User.u_task_rookie = [.. missionIds.Select((id, place) => new UTaskRookieObject
                {
                    task_rookie_id = id,
                    clear_count = 1,
                    clear_flag = place < doneCount ? 1 : 0,
                    receipt_flag = place < receivedCount ? 1 : 0,
                })];
                if (isAccountLinked) visit.CountDeed(Deed.AccountLinked);
            });
            game.ReloadPlayerData();
            game.Call(SysRequestMypage.Mypage);
            game.Open(ScreenType.Mypage_Mission_Rookie);
        }
    }
}
