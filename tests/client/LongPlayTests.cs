/*
 * Looks for leaks by touring the screens for ten hours of game time and comparing component count
 * and memory before and after. Both measurements are taken on the same screen, after two warm-up
 * rounds.
 */
using Quorel.Engine.Scenes;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Client;

[Collection("scene")]
public sealed class LongPlayTests
{
    const double PlayHours = 10, SecondsPerScreen = 60;

    /// <summary>The bytes by which the used memory may grow by chance.</summary>
    const long AllowedGrowth = 2 << 20;

    /// <summary>
    /// A round through these 24 screens lasts at least 24 × 60 = 1440 seconds of game time, so ten
    /// hours hold about 25 rounds.
    /// </summary>
    static readonly (ScreenType Screen, (string, object?)[] Arguments)[] s_screens =
    [
        (ScreenType.Mypage_Top, []), (ScreenType.Story_Main_Top, []), (ScreenType.Story_Event_Top, []),
        (ScreenType.Member_Top, []),
        (ScreenType.Acting_Main, []), (ScreenType.Acting_Digest_Top, [("program_id", 1), ("performance_id", 1)]),
        (ScreenType.Acting_Lesson_Top, [("program_id", 1), ("lesson_id", 1)]), (ScreenType.Arbeit_Top, []),
        (ScreenType.Scout_Top, []),
        (ScreenType.Menu_Top, []), (ScreenType.Menu_Jukebox, []), (ScreenType.Menu_MemberAlbum, []),
        (ScreenType.Menu_IllustAlbum, []),
        (ScreenType.Menu_Voice_Chara, []), (ScreenType.Menu_Profile_User, []), (ScreenType.Menu_Degree, []),
        (ScreenType.Menu_Exchange, []),
        (ScreenType.Menu_Shop_Top, []), (ScreenType.Mypage_Mission_Daily, []), (ScreenType.Mypage_Mission_Rookie, []),
        (ScreenType.Mypage_Pressent_List, []), (ScreenType.Mypage_Friend_List, []),
        (ScreenType.Mypage_EventTop, [("event_id", EventIds.Duels)]),
        (ScreenType.Story_Staffroll, [("sectionId", 2)]),
    ];

    [Fact]
    public void Ten_hours_of_changing_screens_leave_nothing_behind()
    {
        using var game = TestGame.SignIn("stage");
        game.SecondsPerFrame = 0.5;
        // What the first visits load and keep has to be part of the baseline, or it would count as
        // growth.
        VisitAllScreens();
        VisitAllScreens();
        var (componentCount, memory) = Measure();
        while (game.Now < PlayHours * 3600) VisitAllScreens();
        var (componentCountAfter, memoryAfter) = Measure();
        // Components must match exactly, while memory may vary by up to 2 MiB.
        Assert.Equal(componentCount, componentCountAfter);
        Assert.True(memoryAfter < memory + AllowedGrowth, $"{memory} bytes have become {memoryAfter}");

        void VisitAllScreens()
        {
            foreach (var (screen, arguments) in s_screens)
            {
                game.Open(screen, arguments);
                // The minute starts only once Open has returned, and at half a second per frame it
                // takes about 120 frames.
                for (double endTime = game.Now + SecondsPerScreen; game.Now < endTime;) game.RunFrame();
            }
        }

        (int ComponentCount, long Memory) Measure()
        {
            game.Open(ScreenType.Mypage_Top);
            // Inactive components count too, so hidden leftovers are found. Passing true collects
            // garbage first, which leaves mostly memory still referenced.
            return (Scene.Current.Root.FindAll<Component>(includesInactive: true).Count(), GC.GetTotalMemory(true));
        }
    }
}
