using Quorel.Data;
using Quorel.Features.Departures;
using Quorel.Text;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class DeparturesTests
{
    [Fact]
    public void The_open_lessons_stand_in_a_list()
    {
        using var game = TestGame.SignIn("fresh");
        game.Open(ScreenType.Acting_Main);
        game.Until(() => game.Texts("Title").Count > 3);
        // The first play, and the events that run.
        Assert.Equal(["Forty-Four Flavours", "Halfway Across", "The Play Without a Last Page"],
            AppSceneActing.Instance!.Lessons.Select(static lesson => SysString.GetD_Program(SysMaster.GetProgramObject(lesson.program_id)!.program_name_id)).Distinct().Order());
    }
}
