using Quorel.Assets;
using Quorel.Core;
using Quorel.Net.Requests;
using Quorel.Server.Visits;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class PriceTests
{
    const int Letter = 41;

    /// <summary>
    /// Whoever has plenty learns the price. Exactly so much is enough, and with one less nobody asks the server.
    /// </summary>
    [Theory]
    [InlineData("LP", 30, ScreenType.Acting_Lesson_Top, "Start", "lesson/start")]
    [InlineData("pearls", 1_000, ScreenType.Scout_Top, "Draw Ten > OK", "scout/play")]
    [InlineData("letters", 30, ScreenType.Menu_Exchange, "Things > #0/Button > Exchange", "exchange/change")]
    [InlineData("coins", 100_000, ScreenType.Member_Training, "#Items/0 > Train > Yes", "specialtraining")]
    public void Who_has_just_the_price_can_pay(string what, int plenty, ScreenType screen, string way, string call)
    {
        using var game = TestGame.SignIn();
        int price = plenty - Left(plenty, pays: true);
        Assert.Equal(0, Left(price, pays: true));
        Assert.Equal(price - 1, Left(price - 1, pays: false));

        int Left(int has, bool pays)
        {
            game.Open(ScreenType.Menu_Top);
            game.Server.Change(visit =>
            {
                Fill(visit, has);
                visit.LeaveLesson();
                visit.User.scene_tutorial_id = long.MaxValue; // all help is read
                for (int thing = 16; thing <= 21; thing++) visit.Receive((int)Sys.ItemType.TrainingItem, 99, thing);
                foreach (var card in visit.User.u_card!) card.specialtraining = 1;
            });
            game.Call(SysRequestInfo.Basic);
            game.Open(screen, ("program_id", 1), ("lesson_id", 1));
            int before = Asked();
            foreach (string step in way.Split(" > "))
            {
                game.Until(() => !AppResourceManager.IsLoading);
                for (int i = 0; i < 120 && !game.TryTap(step); i++) game.Frame();
                for (int i = 0; i < 60; i++) game.Frame();
            }
            Assert.Equal(pays ? 1 : 0, Asked() - before);
            int left = 0;
            game.Server.Change(visit => left = what switch { "LP" => visit.Status.lp, "coins" => visit.Status.coin,
                "pearls" => visit.Diamonds, _ => visit.Count(Letter) });
            return left;
        }

        int Asked() => game.Calls.Count(one => one.Contains(call, StringComparison.Ordinal));

        void Fill(Visit visit, int count)
        {
            if (what == "LP") visit.Status.lp = count;
            else if (what == "coins") visit.Status.coin = count;
            else if (what == "pearls") (visit.Status.diamond_free, visit.Status.diamond_purchase) = (count, 0);
            else
            {
                visit.TakeItem(Letter, visit.Count(Letter));
                visit.Receive((int)Sys.ItemType.OthersItem, count, Letter);
            }
        }
    }
}
