using System.Reflection;
using Comm.Core.Api;

namespace Quorel.Server.Http;

/// <summary>The functions that answer the calls, by path. Each feature adds its own.</summary>
public sealed class CallTable
{
    /// <param name="NeedsNoPlayer">Whether the call is open to all clients, or only to players that the server knows.
    /// </param>
    /// <param name="WorksAfterDayChange">Whether the call is answered even when a new day has begun, because it ends
    /// something that was begun before, such as a lesson. Other calls are refused until the player has come in again.
    /// </param>
    public sealed record Entry(bool NeedsNoPlayer,
        Func<Visit, ReadOnlyMemory<byte>, Root> Answer, bool WorksAfterDayChange = false);

    readonly Dictionary<string, Entry> m_entries = [];

    public Entry? Find(string path) => m_entries.GetValueOrDefault(path);

    public void Handle<TBody>(Call<Root<TBody>> call, Func<Visit, Answer<TBody>> answer, bool needsNoPlayer = false)
        where TBody : class, IMessage, new() =>
        m_entries.Add(call.Path, new(needsNoPlayer, (visit, _) => CreateRoot(visit, answer(visit))));

    public void Handle<TRequest, TBody>(Call<TRequest, Root<TBody>> call, Func<Visit, TRequest, Answer<TBody>> answer,
        bool needsNoPlayer = false, bool worksAfterDayChange = false)
        where TRequest : class, IMessage, new()
        where TBody : class, IMessage, new() =>
        m_entries.Add(call.Path, new(needsNoPlayer,
            (visit, request) => CreateRoot(visit, answer(visit, Read<TRequest>(request))), worksAfterDayChange));

    public void Handle<TRequest>(Call<TRequest, Root> call,
        Func<Visit, TRequest, enStatusCode> answer, bool needsNoPlayer = false)
        where TRequest : class, IMessage, new() =>
        m_entries.Add(call.Path, new(needsNoPlayer,
            (visit, request) => new Root { status_code = (int)answer(visit, Read<TRequest>(request)) }));

    /// <summary>Reads a request. A null in a list of records is refused, so that no call has to expect one.</summary>
    static TRequest Read<TRequest>(ReadOnlyMemory<byte> bytes) where TRequest : class, IMessage, new()
    {
        var request = Wire.Unpack<TRequest>(bytes);
        bool hasNull = RecordListFields<TRequest>.Fields
            .Any(list => list.GetValue(request) is IMessage?[] records && records.Contains(null));
        return hasNull ? throw new WireException("A list has an empty place") : request;
    }

    static class RecordListFields<TRequest>
    {
        public static readonly FieldInfo[] Fields =
            [.. typeof(TRequest).GetFields().Where(field => typeof(IMessage[]).IsAssignableFrom(field.FieldType))];
    }

    static Root<TBody> CreateRoot<TBody>(Visit visit, Answer<TBody> answer) where TBody : class, IMessage, new()
    {
        if (answer.Body is { } body && visit.Player is { } player) player.FillAnswer(body);
        return new() { status_code = (int)answer.Status, body = answer.Body };
    }
}
