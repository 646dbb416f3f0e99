using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Server;

namespace Quorel.Tests.Server;

/// <summary>
/// A player who comes at six in the evening for an hour, with a computer and a folder of his own. The program is closed
/// in between.
/// </summary>
sealed class ReturningPlayer : IDisposable
{
    readonly string m_folder = Directory.CreateTempSubdirectory("home").FullName;

    public FakeComputerClock ComputerClock { get; } = new();

    public string DatabasePath => Path.Combine(m_folder, "players.sqlite3");

    /// <summary>
    /// Starts the server, signs the player in and lets him play for an hour. Returns what he has then, a line for each
    /// thing.
    /// </summary>
    public async Task<string[]> PlayEvening(Func<TestClient, Task>? play = null)
    {
        await using var server = await GameServer.Start(new()
        {
            ContentFolder = TestServer.Content, DataFolder = m_folder, Profile = "middle", Seed = 1,
            ComputerClock = ComputerClock,
            StartTime = GameServerOptions.FirstNoon.AddHours(6),
        });
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        await client.Get(Calls.MypageMypage);
        if (play != null) await play(client);
        ComputerClock.PassHours(1);
        string[] belongings = [];
        server.ChangePlayer(visit => belongings =
        [
            .. DescribeBelongings(visit.User),
            $"days {visit.Player.Notes.bonus_days}, running {visit.Player.Notes.running_days}",
        ], "a");
        return belongings;
    }

    static IEnumerable<string> DescribeBelongings(UserObject user) =>
    [
        $"LP {user.u_status!.lp}",
        $"pearls {user.u_status.diamond_free} {user.u_status.diamond_purchase}, coins {user.u_status.coin}",
        .. user.u_card!.Select(card => $"card {card.card_no} {card.card_id} level {card.card_level}"),
        .. user.u_deck_lesson!.Select(deck => $"cast {deck.deck_no}: {string.Join(' ', deck.Cards)}"),
        .. user.u_box!.Select(present =>
            $"present {present.box_no}: {present.num} of {present.type} {present.option_id}, {present.message}"),
        $"lesson {user.u_continue?.continue_main?.program_id} {user.u_continue?.continue_main?.lesson_id}",
    ];

    /// <summary>Writes nonsense into the database.</summary>
    /// <param name="startShare">Where the nonsense begins, as a share of the file's length.</param>
    public void Spoil(double startShare, int byteCount)
    {
        using var file = new FileStream(DatabasePath, FileMode.Open);
        file.Position = (long)(file.Length * startShare);
        file.Write([.. Enumerable.Range(0, byteCount).Select(static i => (byte)(i * 7 + 1))]);
    }

    public void Truncate(double share)
    {
        using var file = new FileStream(DatabasePath, FileMode.Open);
        file.SetLength((long)(file.Length * share));
    }

    public void Dispose() => Directory.Delete(m_folder, recursive: true);
}
