using Quorel.Core;
using Quorel.Data;
using Quorel.Features.Story;
using Quorel.Net.Requests;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class StoryListTests
{
    static StorySelectMain List => StorySelectMain.Instance;

    [Fact]
    public void An_act_leads_to_its_episodes_and_an_episode_back_to_them()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Story_Main_Top);
        game.Until(() => game.Sees("A Story at Eight"));
        game.Tap("A Story at Eight");
        game.Until(() => game.Sees("Last Boat"));
        int locked = Array.FindIndex(StoryShelf.Act(1), static one => !one.Open);
        Assert.Equal(locked < 0 ? StoryShelf.Act(1).Length : locked + 1, List.Episodes.Length);
        game.Tap("Last Boat");
        game.Until(() => game.Sees("With Voices"));
        game.Tap("No Voices");
        game.Until(() => AppSceneStoryMain.Instance is { storyId: 1, storyEpisodeId: 1, isStorySoundDL: 0, storyInitial: (int)StoryPage.Act } && StoryEngine.Instance is { scenarioPlayer.isPlayingScenario: true });
        game.Open(ScreenType.Story_Main_Top, ("storyInitial", (int)StoryPage.Act), ("storyId", 1), ("storyEpisodeId", 1));
        game.Until(() => game.Sees("Last Boat"));
    }

    [Fact]
    public void What_is_not_open_says_what_opens_it()
    {
        using var game = TestGame.SignIn();
        game.Server.Change(static visit =>
        {
            var user = visit.User;
            (user.u_story_backstage_episode, user.u_story_program_lesson_episode, user.u_story_cross_backstage, user.u_story_camp_backstage) = ([], [], [], []);
            user.u_story_episode = [.. user.u_story_episode!.Where(static row => row.act_id == 1).Take(1)];
        });
        game.Call(SysRequestInfo.Basic);
        game.Open(ScreenType.Story_Main_Top);
        game.Until(() => game.Sees("A Story at Eight"));
        (Func<StoryEntry> Entry, string Says)[] cases =
        [
            (static () => StoryShelf.Act(1)[1], "opens at rank"), (static () => StoryShelf.Act(StoryShelf.Acts().First(static act => StoryShelf.SectionOf(act.Id) > 1).Id)[0], "story experience"),
            (static () => StoryShelf.Backstage(1)[0], "with this card"), (static () => StoryShelf.Mini(1)[0], "Opens at"), (static () => StoryShelf.Cross()[^1], "one of these cards"),
            (static () => StoryShelf.Cross()[0], "this camp card"),
        ];
        foreach (var (entry, says) in cases)
        {
            List.Choose(entry());
            game.Until(() => game.Sees(says));
            game.Tap("OK");
            game.Until(() => !game.Sees(says));
        }
    }
}
