/*
 * Drives the game client against a test server and checks what reward dialogs show, from a plain
 * reward list to event rewards and a card in training. A test first shapes the player on the
 * server or in SysUser, then asks for the downloads its dialog needs and waits until none is
 * running. After that it opens the dialog with In or a tap and reads the labels on the screen.
 * Changes made on the server reach the client through ReloadPlayerData or a request, so these
 * calls stand between the change and the dialog.
 */
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Devices;
using Quorel.Features.Event;
using Quorel.Features.Mission;
using Quorel.Net.Requests;
using Quorel.Server;
using Quorel.Text;
using Quorel.Ui.Dialog;
using ScreenType = Quorel.Core.AppScreen.ScreenType;
using RewardTab = Quorel.Features.Mission.UIDialogRewardListScrollMain.RewardTab;

namespace Quorel.Tests.Features;

/// <summary>
/// The client keeps its state in statics such as SysUser, SysMaster and AppResourceManager. xUnit
/// doesn't run tests of one collection in parallel, so two games can't overwrite each other's
/// state.
/// </summary>
[Collection("scene")]
public sealed class RewardDialogTests : IDisposable
{
    static Tag Tag => AppTag.Dynamic;
    /// <summary>
    /// xUnit creates a new instance of this class for each test case, so each case signs in afresh
    /// and Dispose ends its game. Nothing that one test changes may be expected by another.
    /// </summary>
    readonly TestGame m_game = TestGame.SignIn();

    public void Dispose() => m_game.Dispose();

    /// <summary>
    /// Being active isn't enough: the wait goes on while IsCollider is still set.
    /// </summary>
    void WaitUntilOpen(UIDialog dialog) => m_game.Until(() => dialog is { IsActive: true, IsCollider: false });

    [Fact]
    public void Rewards_come_two_at_a_time_and_a_card_can_be_looked_at()
    {
        // Takes the first card without an album entry for this player. First throws if the player
        // has an entry for every card.
        int cardId = SysMaster.Instance.m_card!.First(row => SysUser.GetCardAlbumObject(row.card_id) == null).card_id;
        // The null between the coins and the diamonds must not take a place: both still appear
        // together, and the card is left for the second page.
        ItemEventInfoObject?[] rewards = [new() { type = (int)Sys.ItemType.Coin, num = 5000 }, null,
            new() { type = (int)Sys.ItemType.FreeDiamond, num = 3 },
            new() { type = (int)Sys.ItemType.Card, num = 1, option_id = cardId }];
        AppSceneManager.Instance!.Run(UIDialogManager.ShowRewards("Thank you", rewards, App.UI.Front, Tag));
        m_game.Until(() => m_game.Sees("Coins ×5,000") && m_game.Sees("Pearls ×3"));
        m_game.Tap("OK");
        m_game.Until(() => m_game.Sees(SysString.GetCardNameFull_oneLine(cardId) + " ×1"));
        // The second page replaces the first one instead of adding to it.
        Assert.False(m_game.Sees("Pearls ×3"));
        // Nothing here downloads the picture explicitly, so showing the card's page must have
        // brought it.
        Assert.True(AppResourceManager.IsDownloaded(SysPath.GetCard03(cardId)));
        m_game.Tap("OK");
        m_game.Until(() => !m_game.Sees("Thank you"));
    }

    [Fact]
    public void Enter_receives_the_reward_of_a_title()
    {
        m_game.Open(ScreenType.Menu_Degree);
        m_game.Tap("Owned");
        m_game.Tap("Reach rank 10.");
        m_game.Until(() => m_game.Sees("About this title"));
        m_game.PressKey(Key.Enter);
        m_game.Until(() => m_game.Sees("Reward received"));
    }

    [Fact]
    public void Only_things_have_a_dialog_with_details_and_coins_have_none()
    {
        var dialog = UIDialogManager.CreateDialogContM_ItemInfo(outFinishDel: null, App.UI.Front, Tag);
        dialog.In((int)Sys.ItemType.Coin, option_id: null);
        // In may refuse to open: coins leave the dialog inactive, and the same dialog object is
        // used again below for an item.
        Assert.False(dialog.IsActive);
        SysDownload.UserItems(Tag);
        m_game.Until(() => !AppResourceManager.IsDownload);
        dialog.In((int)Sys.ItemType.ConsumeItem, option_id: 6);
        WaitUntilOpen(dialog);
        Assert.Contains("Owned: ", m_game.Texts("LabelHaveNum")[0]);
    }

    [Fact]
    public void Rewards_that_an_event_still_has_to_give_stand_first()
    {
        var eventRow = SysMaster.Instance.m_event!.First(static row => row.event_id == EventIds.IceCream);
        m_game.Server.ChangePlayer(visit => visit.GainEventPoints(eventRow, points: 1_000_000));
        // The points were added to the server's player. Without this the client would still count
        // the old ones in SysUser.
        m_game.ReloadPlayerData();
        SysDownload.CreateGetEventRewardList(EventIds.IceCream, Tag);
        m_game.Until(() => !AppResourceManager.IsDownload);
        var dialog = UIDialogManagerEvent.CreateGetEventRewardList(EventIds.IceCream,
            outFinishDel: null, App.UI.Front, Tag);
        // The second turn opens the same dialog object again after it was closed, so anything left
        // over from the first turn would show.
        for (int i = 0; i < 2; i++)
        {
            dialog.In(RewardTab.Point,
                [new() { event_id = EventIds.IceCream, event_ranking_reward_id = 1, event_point = 84320 }]);
            WaitUntilOpen(dialog);
            long points = SysUser.GetEventPoint(EventIds.IceCream);
            // Unused labels are empty and would make long.Parse throw, so they go first. The
            // commas are taken out too: "84,320" becomes 84320.
            var unreachedThresholds = m_game.Texts("LabelPt").Where(static text => text != "")
                .Select(static text => long.Parse(text.Replace(",", "")))
                .Where(threshold => threshold > points).ToList();
            // The lowest threshold in view that is still ahead must be at most one loop interval
            // away. A larger gap would mean that the list starts behind the next reward.
            Assert.InRange(unreachedThresholds.Min() - points, 1, eventRow.loop_interval_point!.Value);
            Assert.InRange(unreachedThresholds.Count, 1, 3);
            m_game.Tap("Ranking");
            m_game.Until(() => m_game.Sees("Place 1") && m_game.Sees("From 84,320 scoops"));
            m_game.Tap("Close");
            m_game.Until(() => !dialog.IsActive);
        }
    }

    [Theory]
    [InlineData(22, true)]
    [InlineData(30, false)]
    public void Only_while_an_event_runs_there_are_points_to_go(int day, bool isRunning)
    {
        // The clock moves before the player data and the events are fetched, so that both answers
        // belong to the chosen day. The event still runs on day 22 and is over on day 30.
        m_game.Server.Clock.Now = GameServerOptions.FirstNoon.AddDays(day);
        m_game.ReloadPlayerData();
        m_game.Call(SysRequestInfo.Event);
        SysUser.User.u_event_outing_spot =
            [new() { event_id = EventIds.Outing, spot_id = (int)Sys.OutingSpot.First, clear_flag = 1 }];
        SysDownload.CreateGetEventRewardList(EventIds.Outing, Tag);
        m_game.Until(() => !AppResourceManager.IsDownload);
        var dialog = UIDialogManagerEvent.CreateGetEventRewardList(EventIds.Outing,
            outFinishDel: null, App.UI.Front, Tag);
        // The spot was written straight into the client's data after both requests, so the dialog
        // works with this one cleared spot.
        dialog.InOutingMap(Sys.OutingSpot.First);
        WaitUntilOpen(dialog);
        Assert.Equal(isRunning, m_game.Sees("To go: 100"));
        Assert.Equal(!isRunning, m_game.Sees("It's over"));
    }

    [Fact]
    public void A_card_in_training_tells_how_far_it_is()
    {
        const int daysUntilCamp = 15;
        m_game.Server.Clock.Now += TimeSpan.FromDays(daysUntilCamp);
        // The ticket has to be received before index 0 of the training cards is read, and the two
        // values are then set on that entry.
        m_game.Server.ChangePlayer(visit =>
        {
            visit.GainEventPoints(EventIds.Camp, points: 2600);
            visit.TryReceive((int)Sys.ItemType.TrainingCardTicket, count: 1, EventIds.Camp);
            var cardInTraining = visit.User.u_event_training_card![0];
            cardInTraining.get_flag = 0; // not the player's yet
            cardInTraining.cutin_count = 3; // how often the card has joined a lesson
        });
        m_game.Call(SysRequestInfo.Event);
        m_game.ReloadPlayerData();
        SysDownload.UserCards(Tag);
        SysDownload.Download(SysPath.GetTrainingCardIcon(EventIds.Camp), Tag);
        SysDownload.userSkillAsset(Tag);
        m_game.Until(() => !AppResourceManager.IsDownload);
        var dialog = UIDialogManagerEvent.CreateDialogRewardStatus(App.UI.Front, Tag);
        dialog.In(EventIds.Camp, Sys.AttrType.Comedy);
        WaitUntilOpen(dialog);
        // 4,000 needed points less the 2,600 gained leave 1,400 to go.
        Assert.True(m_game.Sees("2,600/4,000") && m_game.Sees("To go: 1,400") && m_game.Sees("Not yours yet"));
    }
}
