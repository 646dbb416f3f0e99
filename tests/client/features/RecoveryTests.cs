/*
 * Tests how a player refills LP and SP or gains experience with items and pearls, and what the
 * dialogs promise before they are confirmed. Some tests go through OpenHome and tap the buttons
 * beside the points; others open the list of items and call the recovery manager directly, as a
 * press on an item would. Changes made on the server reach the client with a new sign-in, or are
 * held back on purpose to test outdated offers.
 */
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Features.Shop;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Text;
using Quorel.Ui.Dialog;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class RecoveryTests
{
    /// <summary>The buttons at home beside the player's points, which lead to what brings more of them.</summary>
    const string MoreLpButton = "#ColLp", MoreSpButton = "#ColSp", MoreExperienceButton = "#ColExp";

    const string PearlsTab = "#Tab2";

    [Fact]
    public void A_used_experience_item_may_bring_a_rank()
    {
        using var game = OpenHome();
        // The count in this object must stay as it was before the use, since the last check
        // expects one less than it.
        var expItem = SysUser.GetEXPItemList()![0];
        int rankBefore = AppUser.Rank;
        game.Tap(MoreExperienceButton);
        game.Tap("Use");
        // The new rank is promised before the player confirms, so this text must come before the
        // tap on "Yes".
        game.Until(() => game.Sees("Your rank rises by 1."));
        game.Tap("Yes");
        // The notices of the new rank lie before the message about the experience, so they are
        // closed first.
        CloseRankNotices(game);
        game.Until(() => game.Sees("Experience gained"));
        Assert.Equal(rankBefore + 1, AppUser.Rank);
        Assert.Equal(expItem.num - 1, SysUser.GetItemObject(expItem.item_id)!.num);
    }

    [Fact]
    public void An_experience_item_works_also_before_home_was_ever_open()
    {
        // OpenHome would spoil this test, so the game goes from the sign-in straight to the list
        // of items, and GetOrCreate provides the manager.
        using var game = TestGame.SignIn();
        int rankBefore = AppUser.Rank;
        game.Open(ScreenType.Menu_Item_Consume);
        UIDialogRecoverManager.GetOrCreate(Quorel.Features.Menu.AppSceneItemList.TagName)
            .PressUseItem(SysUser.GetEXPItemList()![0].item_id, usedCount: 1);
        game.Tap("Yes");
        CloseRankNotices(game);
        game.Until(() => game.Sees("Experience gained"));
        Assert.Equal(rankBefore + 1, AppUser.Rank);
    }

    [Fact]
    public void An_experience_item_used_during_a_small_event_may_open_its_story()
    {
        using var game = TestGame.SignIn("stage");
        const int daysUntilSmallTalk = 6;
        game.Server.Clock.Now = game.Server.Clock.Now.AddDays(daysUntilSmallTalk);
        game.Server.ChangePlayer(static visit =>
        {
            const int pointsJustBeforeStory = 99;
            // With 99 points the player stands just short of the story, and using the item must
            // bring what is missing.
            visit.GainEventPoints(EventIds.SmallTalk, pointsJustBeforeStory);
            // The player is at the beginning of a rank, so the item brings no new rank.
            visit.Status.player_exp = visit.World.Rank(visit.Status.player_rank).exp;
        });
        game.SignInAgain();
        game.Open(ScreenType.Menu_Item_Consume);
        UIDialogRecoverManager.GetOrCreate(Quorel.Features.Menu.AppSceneItemList.TagName)
            .PressUseItem(SysUser.GetEXPItemList()![0].item_id, usedCount: 1);
        game.Tap("Yes");
        game.Until(() => game.Sees("Event Story"));
    }

    [Fact]
    public void At_the_top_rank_experience_brings_pearls_and_promises_no_rank()
    {
        using var game = TestGame.SignIn("full");
        game.Server.ChangePlayer(static visit =>
        {
            // Beyond the top rank each reward needs as much experience as the step from the last rank but one did.
            var ranks = visit.World.Master.m_player_rank!;
            var (topRank, lastRankButOne) = (ranks[^1], ranks[^2]);
            var expPerReward = topRank.exp - lastRankButOne.exp;
            // One point short of the next reward: if the last two ranks began at 900 and 1000, a
            // reward would need 100, and the player would have 1099.
            visit.Status.player_exp = topRank.exp + expPerReward - 1;
            visit.Status.diamond_free = 0;
        });
        game.SignInAgain();
        game.Open(ScreenType.Menu_Profile_User);
        game.Until(() => game.Sees("1 to the next reward"));
        game.Open(ScreenType.Menu_Item_Consume);
        UIDialogRecoverManager.GetOrCreate(Quorel.Features.Menu.AppSceneItemList.TagName)
            .PressUseItem(SysUser.GetEXPItemList()![0].item_id, usedCount: 1);
        game.Tap("Yes");
        game.Until(() => game.Sees("Pearls ×10"));
        // This is checked after the pearls have appeared, when a notice of a new rank would have
        // had its chance to show.
        Assert.False(game.Sees("Up a rank!"));
    }

    [Fact]
    public void Food_promises_nothing_when_all_LP_are_there()
    {
        using var game = TestGame.SignIn("full");
        game.Open(ScreenType.Menu_Item_Consume);
        UIDialogRecoverManager.GetOrCreate(Quorel.Features.Menu.AppSceneItemList.TagName)
            .PressUseItem(SysUser.GetLpItemList()![0].item_id, usedCount: 1);
        game.Until(() => game.Sees("You have all the LP you can hold."));
    }

    [Fact]
    public void Two_buns_promise_twice_the_SP_of_one()
    {
        using var game = OpenHome();
        // The test rests on two missing SP: two buns are suggested for them, and each gives one.
        Assert.Equal(2, AppUser.SpMax - AppUser.Sp);
        game.Tap(MoreSpButton);
        game.Until(() => game.Sees("Pebblo Bun ×2"));
        Assert.True(game.Sees("SP +2"));
    }

    [Fact]
    public void Each_pearl_gives_one_of_the_missing_points_for_shows()
    {
        using var game = OpenHome();
        int pearlsBefore = SysUser.DiamondCount;
        const int missingSp = 2;
        Assert.Equal(missingSp, AppUser.SpMax - AppUser.Sp);
        game.Tap(MoreSpButton);
        game.Tap(PearlsTab);
        // The offer must reach the two missing points and not go beyond them, so three pearls may
        // not appear.
        game.Until(() => game.Sees("Pearls ×2") && !game.Sees("Pearls ×3"));
        UIDialogRecoverManager.Instance!.PressUseJewel(useNum: missingSp, Sys.ItemEffectType.SP);
        game.Tap("Yes");
        game.Until(() => AppUser.Sp == AppUser.SpMax);
        Assert.Equal(pearlsBefore - missingSp, SysUser.DiamondCount);
    }

    [Fact]
    public void For_a_show_that_can_begin_by_now_one_pearl_is_the_least()
    {
        using var game = OpenHome();
        // The show is said to need just the SP that the player has, so nothing is missing. The
        // dialog must still start at one pearl, not at zero.
        UIDialogManager.CreateRecoverSP(finishDel: null, App.UI.Front, AppTag.Dynamic).In(AppUser.Sp);
        game.Tap(PearlsTab);
        game.Until(() => game.Sees("Pearls ×1") && !game.Sees("Pearls ×0"));
    }

    [Fact]
    public void What_is_used_up_elsewhere_closes_its_question_and_not_the_page()
    {
        using var game = OpenHome();
        game.Tap(MoreLpButton);
        // The items vanish on the server while the open page still offers them, so the refusal
        // comes after "Yes".
        game.Server.ChangePlayer(static visit => visit.User.u_item = []);
        game.Tap("Use");
        game.Tap("Yes");
        game.Until(() => game.Sees("You don't have enough"));
        game.Tap("Close");
        game.Until(() => !game.Sees("You don't have enough"));
        Assert.True(game.Sees("More LP"));
    }

    [Fact]
    public void Food_that_has_gone_bad_meanwhile_is_offered_no_more()
    {
        using var game = OpenHome();
        var food = SysUser.GetLpItemList()![0];
        string name = SysString.GetItemName(food.item_id)!;
        // The same end is set on the client's own object and on the server, so that both agree on
        // when the food goes bad.
        string endDate = food.consume_date = SysRequest.DateToString(AppUser.Date.AddMinutes(1));
        game.Server.ChangePlayer(visit =>
            visit.User.u_item!.First(row => row.item_id == food.item_id).consume_date = endDate);
        game.Tap(MoreLpButton);
        // The food must have been on offer once, or its absence at the end would prove nothing.
        game.Until(IsOffered);
        // Two minutes take the server past the end of the food, which was one minute away, while
        // the page is open.
        game.Server.Clock.Now += TimeSpan.FromMinutes(2);
        game.Tap("Use");
        game.Tap("Yes");
        game.Tap("Close");
        game.Until(() => !IsOffered());
        Assert.True(game.Sees("More LP"));

        // Other food has nearly the same name, so the whole text is compared.
        bool IsOffered() => game.Texts("LabelName").Contains(name);
    }

    /// <summary>
    /// Closes the notices of two things that a new rank opens and of two presents, and then the rank's own page.
    /// </summary>
    static void CloseRankNotices(TestGame game)
    {
        // The numbers fit the rank that the test player reaches; a rank that opens more or fewer
        // things needs another number of taps.
        const int openedThings = 2, presents = 2;
        for (int i = 0; i < openedThings + presents; i++) game.Tap("Close");
        game.Tap("Tap to go on");
    }

    /// <summary>Opens home and closes all notices.</summary>
    static TestGame OpenHome()
    {
        var game = TestGame.SignIn();
        game.Call(SysRequestMypage.Mypage);
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        // An actor who speaks shows that home is up and no longer covered by a notice, so the
        // tests can tap its buttons.
        game.Until(() => HomeTests.IsActorSpeaking(game));
        return game;
    }
}
