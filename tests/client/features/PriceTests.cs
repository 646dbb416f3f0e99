using System.Text.RegularExpressions;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Story.Select;
using Quorel.Net.Requests;
using Quorel.Server.Visits;
using Quorel.Tests.Server;
using Quorel.Ui.Dialog;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class PriceTests
{
    const int LetterItemId = (int)Sys.ItemID.ScoutLetter;

    /// <summary>How to read and how to set what the player has of each currency.</summary>
    static readonly Dictionary<string, (Func<Visit, int> Read, Action<Visit, int> Set)> s_currencies = new()
    {
        ["LP"] = (static visit => visit.Status.lp, static (visit, count) => visit.Status.lp = count),
        ["coins"] = (static visit => visit.Status.coin, static (visit, count) => visit.Status.coin = count),
        ["pearls"] = (static visit => visit.PearlCount,
            static (visit, count) => (visit.Status.diamond_free, visit.Status.diamond_purchase) = (count, 0)),
        ["letters"] = (static visit => visit.ItemCount(LetterItemId), SetExchangeLetters),
    };

    static void SetExchangeLetters(Visit visit, int count)
    {
        visit.TryRemoveItems(LetterItemId, visit.ItemCount(LetterItemId));
        visit.TryReceive((int)Sys.ItemType.OthersItem, count, LetterItemId);
    }

    /// <summary>
    /// The price is what a player with plenty has paid. Exactly that much must be enough, and with one less the server
    /// isn't even asked.
    /// </summary>
    [Theory]
    [InlineData("LP", 30, ScreenType.Acting_Lesson_Top, "Start", "lesson/start")]
    [InlineData("pearls", 1_000, ScreenType.Scout_Top, "Draw Ten > OK", "scout/play")]
    [InlineData("letters", 30, ScreenType.Menu_Exchange, "Things > #0/Button > OK > OK", "exchange/change")]
    [InlineData("coins", 100_000, ScreenType.Member_Training, "#Items/0 > Train > Yes", "specialtraining")]
    public void A_player_who_has_exactly_the_price_can_pay(
        string currency, int startAmount, ScreenType screen, string tapPath, string call)
    {
        using var game = TestGame.SignIn();
        int price = startAmount - PayAndReadRest(startAmount, isEnough: true);
        Assert.Equal(0, PayAndReadRest(price, isEnough: true));
        Assert.Equal(price - 1, PayAndReadRest(price - 1, isEnough: false));

        int PayAndReadRest(int amount, bool isEnough)
        {
            game.Open(ScreenType.Menu_Top);
            game.Server.ChangePlayer(visit =>
            {
                s_currencies[currency].Set(visit, amount);
                visit.LeaveLesson();
                visit.MarkHelpRead();
                // The player has whatever else the deal needs.
                int[] trainingItems = [16, 17, 18, 19, 20, 21];
                foreach (int itemId in trainingItems)
                    visit.TryReceive((int)Sys.ItemType.TrainingItem, count: 99, itemId);
                foreach (var card in visit.User.u_card!) card.specialtraining = 1;
            });
            game.ReloadPlayerData();
            game.Open(screen, ("program_id", 1), ("lesson_id", 1));
            int callCountBefore = CountCalls();
            foreach (string button in tapPath.Split(" > "))
            {
                game.Until(() => !AppResourceManager.IsLoading);
                for (int i = 0; i < 120 && !game.TryTap(button); i++) game.RunFrame();
                game.RunFrames(60);
            }
            Assert.Equal(isEnough ? 1 : 0, CountCalls() - callCountBefore);
            int amountLeft = 0;
            game.Server.ChangePlayer(visit => amountLeft = s_currencies[currency].Read(visit));
            return amountLeft;
        }

        int CountCalls() => game.Calls.Count(entry => entry.Contains(call, StringComparison.Ordinal));
    }

    /// <summary>
    /// Screens on which the player pays or receives something, and the taps that lead there: texts of buttons, or names
    /// of objects after a #. The last tap makes the deal.
    /// </summary>
    static readonly (ScreenType Screen, string Taps)[] s_deals =
    [
        (ScreenType.Scout_Top, "Draw Ten > OK"),
        (ScreenType.Scout_Top, "#Draw3 > OK"),
        (ScreenType.Scout_Friend, "Draw Ten"),
        (ScreenType.Menu_Exchange, "Things > #0/Button > #Plus > OK > OK"),
        (ScreenType.Menu_Exchange, "Things > #3/Button > #Plus > OK > OK"),
        (ScreenType.Menu_Shop_Top, "#Lp > Use > Yes"),
        (ScreenType.Menu_Shop_Top, "#Sp > Pearls > Use > Yes"),
        (ScreenType.Menu_Shop_Top, "#Limit > #Plus > OK"),
        (ScreenType.Menu_Shop_Top, "#Buy > #1/Button > Pay"),
        (ScreenType.Story_Main_Top, "#Event91_1 > Yes"),
        (ScreenType.Member_Training, "Train > Yes"),
        (ScreenType.Member_Evolution, "#Items/0 > #BtnEvolution > Yes"),
        (ScreenType.Member_Leave, "#Items/2 > Sell > OK"),
    ];

    [Theory, InlineData(false), InlineData(true)]
    public void Every_price_is_named_before_and_every_gain_is_told(bool isFull)
    {
        const int eventStoryId = 91;
        using var game = TestGame.SignIn();
        // A purchase loads the data of the home screen again. The first such call on a day brings gifts, so it is made
        // now.
        game.Call(SysRequestMypage.Mypage);
        List<string> faults = [];
        foreach (var (screen, tapPath) in s_deals)
        {
            long cardNo = 0;
            game.Open(ScreenType.Menu_Top);
            game.Server.ChangePlayer(visit => cardNo = PreparePlayer(visit, isFull));
            game.ReloadPlayerData();
            game.Open(screen, ("baseCardNum", cardNo),
                ("storyInitial", (int)AppSceneStory.StoryPageType.Event02), ("storyId", eventStoryId));
            string[] buttons = tapPath.Split(" > ");
            foreach (string button in buttons[..^1]) game.Tap(button);
            WaitASecond();
            string textBefore = ReadDialog();
            var belongingsBefore = Belongings.Of(game.Server);
            game.Tap(buttons[^1]);
            game.Until(() => GetChanges().Count > 0);
            WaitASecond();
            string textAfter = ReadDialog();
            foreach (var (belonging, oldAmount, newAmount) in GetChanges())
            {
                // Gains may be told afterwards, but costs must be named before the player pays.
                bool isNamed = NamesChange(textBefore, oldAmount, newAmount)
                    || newAmount > oldAmount && NamesChange(textAfter, oldAmount, newAmount);
                if (!isNamed)
                    faults.Add($"{screen}, {tapPath}: {belonging} {oldAmount} → {newAmount}, "
                        + $"but \"{textBefore}\", \"{textAfter}\"");
            }
            while (game.TryTap("Close")) WaitASecond();

            List<(string Belonging, long OldAmount, long NewAmount)> GetChanges() =>
            [
                .. Belongings.Of(game.Server).ChangesSince(belongingsBefore)
                    .Where(static change => !change.Name.StartsWith("Card", StringComparison.Ordinal))
            ];
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void WaitASecond() => game.RunFrames(60);
    }

    /// <param name="isFull">Whether the player has no room for another thing, coin or card.</param>
    /// <returns>The number of a card that can be trained, and of which the player has another copy.</returns>
    static long PreparePlayer(Visit visit, bool isFull)
    {
        visit.MarkHelpRead();
        // Uneven amounts, which no page shows by chance.
        visit.Status.coin = isFull ? 999_999_998 : 76_543;
        visit.Status.friend_point = isFull ? 999_999 : 4_321;
        visit.Status.diamond_free = isFull ? 99_345 : 2_345;
        visit.Status.diamond_purchase = 0;
        visit.Status.lp = 0;
        visit.Status.sp = 2;
        visit.User.u_story_event_episode = [];
        visit.User.u_box = [];
        foreach (var item in visit.World.Master.m_item!)
        {
            int targetCount = isFull ? item.num_max_limit : 50;
            int missingCount = targetCount - visit.ItemCount(item.item_id);
            if (missingCount > 0) visit.TryReceive((int)Sys.ItemType.OthersItem, missingCount, item.item_id);
        }
        var cardKind = visit.World.Card(4)!;
        visit.AddCard(cardKind);
        var card = visit.AddCard(cardKind);
        visit.Status.card_max = isFull ? visit.User.u_card!.Length : 400;
        return card.card_no;
    }

    /// <summary>Returns the texts of the foremost dialog that names a number, or else of the whole screen.</summary>
    static string ReadDialog()
    {
        const string number = "[×0-9][0-9]";
        var dialogTexts = Scene.Current.Root.FindAll<UIDialog>(includesInactive: false)
            .Select(static dialog => GetTexts(dialog.Object));
        return dialogTexts.LastOrDefault(static texts => Regex.IsMatch(texts, number)) ?? GetTexts(Scene.Current.Root);
    }

    static string GetTexts(SceneObject root)
    {
        const string colourMarkOrLineEnd = @"\[[0-9A-F-]+\]|\n";
        var texts = root.FindAll<Label>(includesInactive: false).Select(static label => label.Text);
        return Regex.Replace(string.Join(' ', texts), colourMarkOrLineEnd, " ");
    }

    /// <summary>
    /// Whether the texts name the change. A small number needs a sign such as × before it, as every page has other
    /// small numbers.
    /// </summary>
    static bool NamesChange(string words, long oldAmount, long newAmount)
    {
        const string numberEnds = "(?!,?[0-9])";
        long change = Math.Abs(newAmount - oldAmount);
        bool isSmall = change < 100;
        return Regex.IsMatch(words, $"[×/+]{change:#,0}{numberEnds}")
            || HasNumber($"{change:#,0} pearls")
            || !isSmall && HasNumber($"{change:#,0}")
            || HasNumber($"{oldAmount:#,0} →.* {newAmount:#,0}");

        bool HasNumber(string number) => Regex.IsMatch(words, $"(?<![0-9,]){number}{numberEnds}");
    }
}
