/*
 * Plays the voice menu in a running test game and checks what the screen and the player data then
 * show. Each test signs in a game of its own and opens Menu_Voice_Chara, and the tests that depend
 * on later frames wait with Until before they assert.
 */
using Quorel.Core;
using Quorel.Data;
using Quorel.Features.Voices;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class VoiceTests
{
    [Fact]
    public void A_voice_line_is_new_no_more_once_it_was_heard()
    {
        using var game = TestGame.SignIn();
        var voiceLine = SysUser.Instance.u_voice!.First(static row => row.new_flag > 0);
        AppSceneMenuVoice.Next(SysMaster.GetVoiceObject(voiceLine.voice_id)!.chara_id);
        game.WaitForScreen(ScreenType.Menu_Voice_Chara);
        game.Tap("#Owned");
        game.Tap("#Play");
        game.Until(() => MenuVoiceMain.Instance.Data.PlayedList.Contains(voiceLine.voice_id));
        // The way back from one actor leads to the list of all actors.
        game.Back();
        // Both lists belong to the same screen type, so CharaId 0 is what tells the list of all
        // actors from that of one.
        game.Until(() => SysUser.GetVoiceObject(voiceLine.voice_id)!.new_flag == 0
            && MenuVoiceMain.Instance.List.CharaId == 0);
        Assert.Equal(ScreenType.Menu_Voice_Chara, AppSceneManager.CurrentScreen);
    }

    [Fact]
    public void Only_a_troupe_with_new_voice_lines_has_a_badge()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            // With all flags cleared first, just one line is new, whatever the player's data held
            // before.
            foreach (var voiceLine in visit.User.u_voice!) voiceLine.new_flag = 0;
            visit.User.u_voice[0].new_flag = 1;
        });
        game.SignInAgain();
        game.Open(ScreenType.Menu_Voice_Chara);
        game.Until(() => game.Texts("Tab1").Count > 0);
        const string newVoices = "1";
        var tabTexts = Enumerable.Range(1, 4).Select(tab => game.Texts($"Tab{tab}")[0]);
        // Splitting at spaces keeps a larger number such as 12 from passing as the 1.
        Assert.Single(tabTexts, static text => text.Split(' ').Contains(newVoices));
    }

    [Fact]
    public void An_actor_without_voice_lines_has_no_buttons_to_sort_them()
    {
        using var game = TestGame.SignIn();
        var voiceLines = new MenuVoiceDataList();
        foreach (bool isSilent in (bool[])[true, false])
        {
            // For isSilent true, Any() must be false to differ, which picks an actor without
            // lines.
            game.Open(ScreenType.Menu_Voice_Chara,
                ("chara_id", MenuVoiceMainSelect.CharaIds.First(chara => voiceLines[chara].Any() != isSilent)));
            Assert.Equal(!isSilent, game.Sees("#Owned"));
            Assert.Equal(!isSilent, game.Sees("#Sort"));
            game.Open(ScreenType.Menu_Top);
        }
    }
}
