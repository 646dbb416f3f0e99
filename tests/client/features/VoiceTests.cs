using Quorel.Core;
using Quorel.Data;
using Quorel.Features.Voices;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class VoiceTests
{
    [Fact]
    public void Whoever_was_listened_to_has_nothing_new_to_say_after_it()
    {
        using var game = TestGame.SignIn();
        var line = SysUser.Instance.u_voice!.First(static row => row.new_flag > 0);
        AppSceneMenuVoice.Next(SysMaster.GetVoiceObject(line.voice_id)!.chara_id);
        game.WaitForScreen(ScreenType.Menu_Voice_Chara);
        game.Tap("#Owned");
        game.Tap("#Play");
        game.Until(() => MenuVoiceMain.Instance.Data.PlayedList.Contains(line.voice_id));
        // The way back from one actor leads to the list of all actors.
        game.Back();
        game.Until(() => SysUser.GetVoiceObject(line.voice_id)!.new_flag == 0
            && MenuVoiceMain.Instance.List.CharaId == 0);
        Assert.Equal(ScreenType.Menu_Voice_Chara, AppSceneManager.CurrentScreen);
    }

    [Fact]
    public void Only_the_troupe_of_whoever_says_something_new_has_a_badge()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            foreach (var line in visit.User.u_voice!) line.new_flag = 0;
            visit.User.u_voice[0].new_flag = 1;
        });
        game.SignInAgain();
        game.Open(ScreenType.Menu_Voice_Chara);
        game.Until(() => game.Texts("Tab1").Count > 0);
        Assert.Single(Enumerable.Range(1, 4), tab => game.Texts($"Tab{tab}")[0].Split(' ').Contains("1"));
    }

    [Fact]
    public void Whoever_has_said_nothing_leaves_nothing_to_sort()
    {
        using var game = TestGame.SignIn();
        var lines = new MenuVoiceDataList();
        foreach (bool isSilent in (bool[])[true, false])
        {
            game.Open(ScreenType.Menu_Voice_Chara,
                ("chara_id", MenuVoiceMainSelect.CharaIds.First(chara => lines[chara].Any() != isSilent)));
            Assert.Equal(!isSilent, game.Sees("#Owned"));
            Assert.Equal(!isSilent, game.Sees("#Sort"));
            game.Open(ScreenType.Menu_Top);
        }
    }
}
