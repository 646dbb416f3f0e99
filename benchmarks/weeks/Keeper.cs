using Comm.Api;
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Messages;
using Quorel.Rules.World;
using Quorel.Server;
using Quorel.Server.Http;
using Quorel.Server.Players;
using Quorel.Server.Storage;
using Quorel.Server.Visits;

namespace Quorel.Benchmarks.Weeks;

/// <summary>
/// A simulated player who lives through weeks of the game by the server's own calls, with a clock moved by hand. He
/// plays sensibly, not cleverly. How long he needs for a thing is a guess, so minutes are rough; points and goods are
/// exact.
/// </summary>
sealed partial class Keeper(GameServer server, Habit habit) : IDisposable
{
    static readonly CallTable s_calls = ServedCalls.All();

    readonly PlayerStore m_store = new(path: null, WorldData.CalendarStart, server.Options.ComputerClock);
    readonly Diary m_diary = new();
    readonly HashSet<string> m_sentCalls = [];
    Player? m_player;
    DateTime m_now = WorldData.CalendarStart.AddHours(19.5);
    DateTime m_sessionEnd;

    UserObject User => m_player!.User;
    UStatusObject Status => m_player!.Status;
    WorldTables World => server.World;
    MasterObject Master => World.Master;

    /// <summary>The seconds until the player wants to stop.</summary>
    double SecondsLeft => (m_sessionEnd - m_now).TotalSeconds;

    /// <summary>Returns the player's visit to the server at the present moment, as a call would get it.</summary>
    Visit CreateVisit()
    {
        server.Clock.Now = m_now;
        return new(server, m_store, m_player, new("keeper"));
    }

    /// <summary>Sends a call to the server, then moves the clock by the seconds that the player spends on it.</summary>
    /// <returns>The answer, or null when the food has gone off or the draw was already made.</returns>
    TBody? Request<TRequest, TBody>(Call<TRequest, Root<TBody>> call, TRequest request, int seconds = 0)
        where TRequest : class, IMessage, new() where TBody : class, IMessage, new() =>
            ((Root<TBody>)Send(call.Path, Wire.Pack(request), seconds)).body;

    TBody? Request<TBody>(Call<Root<TBody>> call, int seconds = 0) where TBody : class, IMessage, new() =>
        ((Root<TBody>)Send(call.Path, [], seconds)).body;

    void Request<TRequest>(Call<TRequest, Root> call, TRequest request) where TRequest : class, IMessage, new() =>
        Send(call.Path, Wire.Pack(request), seconds: 0);

    Root Send(string path, byte[] request, int seconds)
    {
        var visit = CreateVisit();
        if (m_player is not null) visit.RecoverStamina();
        var answer = s_calls.Find(path)!.Answer(visit, request);
        m_player = visit.Player;
        m_now = m_now.AddSeconds(seconds);
        m_sentCalls.Add(path);
        return (enStatusCode)answer.status_code is enStatusCode.OK or enStatusCode.ConsumeLimit ? answer
            : throw new InvalidOperationException($"{path} on {m_now}: {(enStatusCode)answer.status_code}");
    }

    public void Dispose() => m_store.Dispose();
}
