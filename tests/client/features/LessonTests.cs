using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Lesson;
using Quorel.Net.Requests;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class LessonTests
{
    static long?[] Cards()
    {
        var unit = SysUser.Instance.u_deck_lesson![0];
        return [unit.card_no_1, unit.card_no_2, unit.card_no_3, unit.card_no_4, unit.card_no_5];
    }

    [Fact]
    public void Actors_change_places_and_go_back_when_nobody_starts()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Acting_Main);
        game.Open(ScreenType.Acting_Lesson_Top, ("program_id", 1), ("lesson_id", 1));
        var before = Cards();
        var page = AppSceneLessonUnitSel.Instance!.lessonUnitSel;

        // The lead stands in the middle, the fourth at the left.
        game.Tap("#Chr1/CardIcon");
        page.userUnitLessonDataUpdate(before[0]!.Value);
        Assert.Equal([before[3], before[1], before[2], before[0], before[4]], Cards());

        game.Tap("Close");
        game.Back();
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Acting_Main && AppSceneManager.IsIdle);
        Assert.Equal(before, Cards());
    }

    [Fact]
    public void A_lesson_that_was_left_goes_on_where_it_was()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Acting_Main);
        game.Tap("Knocking");
        game.Tap("Start");
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Acting_Lesson_Game && game.Sees("Tap to go on"));
        game.Tap("#TapArea");
        game.Until(() => game.Sees("9 left") && game.Sees("Tap to go on"));
        game.Tap("Menu");
        game.Tap("Pause");
        game.Tap("Yes");
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Mypage_Top && AppSceneManager.IsIdle);

        game.Open(ScreenType.Acting_Main);
        game.Tap("Knocking");
        game.Tap("Go On");
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Acting_Lesson_Game && game.Sees("9 left"));
    }

    [Theory]
    [InlineData(1, 20)]
    [InlineData(20, 1)]
    public void Of_two_copies_of_a_card_the_result_shows_the_one_that_played(int idle, int playing)
    {
        using var game = TestGame.SignIn();
        game.Server.Change(visit =>
        {
            var unit = visit.User.u_deck_lesson![0];
            var first = visit.User.u_card!.First(card => card.card_no == unit.card_no_1);
            var master = visit.House.Card(first.card_id)!;
            var second = visit.AddCard(master);
            unit.card_no_1 = second.card_no;
            foreach (var (card, level) in new[] { (first, idle), (second, playing) })
                (card.card_level, card.card_exp) = (level, (uint)Quorel.Rules.CardGrowth.TotalExp(visit.House.Low.card!, master, level));
        });
        game.Call(SysRequestInfo.Basic);
        AppGlobalManager.SetInt("LessonMain_AutoScrollState", 2);
        game.Call(done => SysRequestLesson.Start(1, 1, 1, done));
        game.Open(ScreenType.Acting_Lesson_Game, ("program_id", 1), ("lesson_id", 1));
        game.Until(() => Scene.Current.Root.All<LessonBelt>().Count == 5 && game.Sees("Tap to go on"));

        // The lead stands in the middle.
        var texts = Scene.Current.Root.All<LessonBelt>()[2].Object.All<Label>().Select(static label => label.Text).ToList();
        Assert.Contains($"Lv {playing}", texts);
        Assert.Contains($"+{SysMaster.GetProgramLessonObject(1, 1)!.need_lp}", texts);
    }
}
