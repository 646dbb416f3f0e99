using Quorel.Core;
using Quorel.Data;
using Quorel.Features.Lesson;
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
}
