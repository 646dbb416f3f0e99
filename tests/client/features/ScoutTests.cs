using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Scout.Staging;
using Quorel.Net.Requests;
using Quorel.Text;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class ScoutTests
{
    /// <summary>Whoever draws ten one after another sees everybody, in the order of the list, and can go on at once.</summary>
    [Fact]
    public void Ten_come_one_after_another()
    {
        using var game = TestGame.SignIn("middle");
        game.Open(ScreenType.Scout_Top);
        int pearls = SysUser.DiamondCount;
        game.Tap("Draw Ten");
        game.Tap("OK");
        game.Reach(ScreenType.Scout_Game);
        game.Until(() => game.Sees("Tap to open the door"));
        game.Tap("#TapArea");
        for (int i = 0; i < 10; i++)
        {
            game.Until(() => Scene.Current.Find($"Dot{i + 1}")?.Get<Sprite>()?.Name == "Dot_1");
            var card = SysMaster.GetCardObject(AppSceneScoutMain.Instance!.Arrivals[i].option_id!.Value)!;
            game.Until(() => game.Texts("LabelName") is [{ Length: > 0 }]);
            Assert.Equal([SysString.GetCharaFullName(card.chara_id)], game.Texts("LabelName"));
            // The first tap opens the door, the second one lets them go.
            game.Tap("#TapArea");
            for (int frame = 0; frame < 5; frame++) game.Frame();
            game.Tap("#TapArea");
        }
        game.Until(() => game.Sees("Just arrived"));
        Assert.Equal(pearls - 50, SysUser.DiamondCount);

        // A second boat plays on the same screen.
        game.Tap("Draw One");
        game.Tap("OK");
        game.Until(() => game.Sees("Tap to open the door"));
        game.Tap("#TapArea");
        game.Tap("#BtnSkip");
        game.Until(() => game.Sees("Just arrived"));
        Assert.Single(AppSceneScoutMain.Instance!.Arrivals);
        game.Tap("OK");
        game.Reach(ScreenType.Scout_Premium);
    }

    /// <summary>The cards are the player's from the moment they were paid, whatever happens to their arrival.</summary>
    [Fact]
    public void The_cards_are_there_before_they_arrive()
    {
        using var game = TestGame.SignIn("middle");
        game.Open(ScreenType.Scout_Top);
        int cards = SysUser.CardCount;
        game.Tap("Draw Ten");
        game.Tap("OK");
        game.Reach(ScreenType.Scout_Game);
        int owned = 0;
        game.Server.Change(visit => owned = visit.User.u_card!.Length);
        Assert.Equal(cards + 10, owned);
    }
}
