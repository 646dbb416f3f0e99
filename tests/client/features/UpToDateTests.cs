using System.Text.RegularExpressions;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Playing;
using Quorel.Engine.Widgets;
using Quorel.Server.Visits;
using Quorel.Ui.Core;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>Pages beside themselves: what is done there is seen at once, as by whoever comes back.</summary>
[Collection("scene")]
public sealed partial class UpToDateTests
{
    static readonly string[] s_leadOn = ["Yes", "OK", "Close", "Tap to go on"];

    /// <param name="way">
    /// What is tapped, tabs by their names. Questions are answered with yes, and news is closed.
    /// </param>
    [Theory]
    [InlineData(ScreenType.Menu_Item_Consume, "Use")]
    [InlineData(ScreenType.Menu_Title, "#1/Row > Wear First")]
    [InlineData(ScreenType.Mypage_Mission_Daily, "Receive All")]
    [InlineData(ScreenType.Mypage_Friend_List, "Flowers")]
    [InlineData(ScreenType.Member_Leave, "#Tab2 > #Items/0 > Sell")]
    [InlineData(ScreenType.Acting_Lesson_Top, "Quick Run")]
    [InlineData(ScreenType.Member_Storage, "#Items/0 > Give a Chair")]
    [InlineData(ScreenType.Menu_Exchange, "#Tab2 > #0/Button > Exchange")]
    [InlineData(ScreenType.Member_MemberList, "#Btn_Main > Filter > SR > OK")]
    public void What_is_done_on_a_page_is_seen_at_once(ScreenType screen, string way)
    {
        using var game = TestGame.SignIn();
        game.Server.Change(static visit =>
        {
            visit.User.scene_tutorial_id = long.MaxValue; // all help is read
            visit.Status.lp = 20;
            visit.Receive((int)Sys.ItemType.OthersItem, 60, 41);
            foreach (var deed in (Deed[])[Deed.Lessons, Deed.Shows]) visit.Did(deed);
            visit.StartLessonRow(1, 1).lesson_clear_flag = 1;
            for (int title = 1; title <= 3; title++) visit.Receive((int)Sys.ItemType.Title, 1, title);
            foreach (var title in visit.User.u_title!) title.receipt_flag = 1;
            (visit.User.title_id, visit.User.title_id2) = (1, null);
            // Somebody sits in the waiting room.
            visit.Player.Notes.storage = [visit.AddCard(visit.House.Card(4)!)];
            visit.RemoveCards([visit.Player.Notes.storage[0].card_no]);
            visit.Player.Notes.storage[0].favorite_flag = 0;
            visit.User.card_storage_count = 1;
        });
        game.SignInAgain();
        Open();
        Settle(game);
        string before = Shown();
        string[] steps = way.Split(" > ");
        foreach (string step in steps) game.Tap(step);
        Settle(game);
        string done = Shown();
        Assert.NotEqual(before, done);
        game.Open(ScreenType.Menu_Top);
        Open();
        foreach (string tab in steps.Where(static step => step.StartsWith("#Tab", StringComparison.Ordinal)))
            game.Tap(tab);
        Settle(game);
        Assert.Equal(Shown(), done);

        void Open() => game.Open(screen, ("program_id", 1), ("lesson_id", 1));
    }

    /// <param name="into">What leads on from the place that was chosen.</param>
    [Theory]
    [InlineData(ScreenType.Menu_Voice_Chara, "#Tab3", "#Persons/Items/1")]
    [InlineData(ScreenType.Acting_Main, "#Tab2", "#Act16")]
    public void The_way_back_leads_to_where_one_was(ScreenType screen, string place, string into)
    {
        using var game = TestGame.SignIn();
        game.Server.Change(static visit => visit.User.scene_tutorial_id = long.MaxValue);
        game.SignInAgain();
        game.Open(screen);
        Settle(game);
        string first = Shown();
        game.Tap(place);
        Settle(game);
        string before = Shown();
        game.Tap(into);
        Settle(game);
        string inside = Shown();
        Assert.Equal(3, new[] { first, before, inside }.Distinct().Count());
        game.Back();
        Settle(game);
        Assert.Equal(before, Shown());
    }

    static void Settle(TestGame game)
    {
        int still = 0;
        game.Until(() => (still = s_leadOn.Any(game.TryTap) ? 0 : still + 1) > 120);
    }

    /// <summary>All that can be read on the page, and the names of its pictures.</summary>
    static string Shown() => string.Join('\n', AppUIManager.GetPanel(App.UI.Main).Object.All<Widget>(alsoOff: false)
        .Where(static one => Sight.Of(one.Object, one.Object.ScenePlace) != null
            && one.Object.Above<Opacity>() is not { Total: < 0.01f }).Select(static one => one switch
        {
            Label label => Time().Replace(label.Text, ""),
            Picture { Texture: { } texture } => texture.Name,
            _ => "",
        }).Where(static one => one != "").Order(StringComparer.Ordinal));

    [GeneratedRegex("[0-9]+(:[0-9]+| (min|h|day))")]
    private static partial Regex Time();
}
