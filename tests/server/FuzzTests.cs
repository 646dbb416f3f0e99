/*
 * Sends randomly filled requests to a running test server and checks that none ends in an internal
 * error or damages the player's data. The test walks through Calls.All in turn, CreateValue fills
 * each request type by reflection, and CreateNumber supplies the numbers in it. All of them draw
 * from one Random with a fixed seed, so a run repeats the same values, but an added draw or a
 * changed order of calls shifts those that follow.
 */
using Comm.Api;
using Comm.Core.Api;
using Quorel.Messages;

namespace Quorel.Tests.Server;

public sealed class FuzzTests
{
    const int RoundCount = 12;

    readonly Random m_random = new(6);

    /// <summary>
    /// Every call answers whatever arrives without an internal error, and no amount falls below zero.
    /// </summary>
    [Fact]
    public async Task Nonsense_breaks_nothing()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        var failedCalls = new SortedSet<string>();
        // The remainder of i picks the call, so each one comes up RoundCount times, between the
        // others and not in a row.
        for (int i = 0; i < RoundCount * Calls.All.Count; i++)
        {
            var call = Calls.All[i % Calls.All.Count];
            var answer = Wire.Unpack<Root>(await client.Send(call.Path,
                call.Request is { } type ? Wire.Pack((IMessage?)CreateValue(type)) : []));
            // Failures are gathered instead of asserted here, so one run names all of them, and
            // the set drops repeated messages.
            if (answer.status_code is 0 or (int)enStatusCode.InternalServerError)
                failedCalls.Add($"{call.Path}: {answer.error_message} {answer.exception_file}:{answer.exception_line}");
        }
        Assert.Empty(failedCalls);
        server.ChangePlayer(visit =>
        {
            var (user, status) = (visit.User, visit.Status);
            Assert.All([status.diamond_free, status.diamond_purchase, status.coin,
                status.friend_point, status.lp, status.sp], value => Assert.True(value >= 0));
            Assert.All(user.u_item!,
                item => Assert.InRange(item.num, 0, visit.World.Item(item.item_id)!.num_max_limit));
            Assert.Equal(user.u_card!.Length, user.u_card.Select(card => card.card_no).Distinct().Count());
        });
    }

    object? CreateValue(Type type)
    {
        // This comes first because int? is not equal to typeof(int) and would otherwise be treated
        // as a record.
        if (Nullable.GetUnderlyingType(type) is { } underlyingType)
            return m_random.Next(3) == 0 ? null : CreateValue(underlyingType);
        if (type == typeof(int)) return CreateNumber();
        if (type == typeof(uint)) return unchecked((uint)CreateNumber());
        if (type == typeof(long)) return (long)CreateNumber();
        // Numbers have returned by now. A null in one of six cases also lets nested records come
        // to an end.
        if (m_random.Next(6) == 0) return null;
        if (type == typeof(string)) return CreateNumber().ToString();
        if (type.GetElementType() is { } element)
        {
            var list = Array.CreateInstance(element, m_random.Next(4));
            for (int i = 0; i < list.Length; i++) list.SetValue(CreateValue(element), i);
            return list;
        }
        var record = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields().Where(field => !field.IsStatic))
            field.SetValue(record, CreateValue(field.FieldType));
        return record;
    }

    /// <summary>Returns mostly a number that may be an id, and sometimes an extreme one.</summary>
    int CreateNumber() => m_random.Next(10) switch
    {
        0 => -1,
        1 => int.MaxValue,
        2 => int.MinValue,
        3 => 100 * m_random.Next(1, 9) + 1, // ids of events, as 101
        4 => m_random.Next(500),
        _ => m_random.Next(6)
    };
}
