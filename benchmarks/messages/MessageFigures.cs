/*
 * Builds two records from the game's content, a plain list of 100,000 card rows and a filled
 * Info.Basic answer, and races the game's serializer against MessagePack-CSharp on each. All
 * prepares the data, and Race packs a record, lets the rival type read the bytes and checks that
 * both sides agree before it measures packing and unpacking. The rival's types share their full
 * names with the game's, so only the extern alias tells them apart.
 */
extern alias rival;
using System.Buffers;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using MessagePack;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Messages;
using InfoBasic = Comm.Core.Api.Info.Basic.Response.Main;
using RivalBasic = rival::Comm.Core.Api.Info.Basic.Response.Main;
using RivalMaster = rival::Comm.Core.Api.GenericObjects.Master.MasterObject;

namespace Quorel.Benchmarks.Messages;

/// <summary>Measures the game's serializer beside the formatters that MessagePack-CSharp generates.</summary>
static class MessageFigures
{
    public static IEnumerable<Measure> All()
    {
        var master = new WorldSource(ProjectFolder.Content).Master;
        // The rows repeat the content's cards by index modulo the table's length, so many rows
        // refer to one object: with 3 cards, rows 0, 3 and 6 are the same.
        var cards = Enumerable.Range(0, 100_000).Select(i => master.m_card![i % master.m_card.Length]).ToArray();
        var user = new UserObject
        {
            player_name = "Haru", u_status = new() { coin = 12000 }, u_card = CreateCards(500),
        };
        return
        [
            .. Race<MasterObject, RivalMaster>("100,000 card rows", new() { m_card = cards }),
            .. Race<InfoBasic, RivalBasic>("Info.Basic", new() { basic_revision = 1, master = master, user = user }),
        ];
    }

    /// <summary>
    /// The level wraps around: card 79 has level 79, card 80 level 0 and card 81 level 1.
    /// </summary>
    static UCardObject[] CreateCards(int count) =>
        [.. Enumerable.Range(1, count)
            .Select(number => new UCardObject
            {
                card_no = 100_000 + number, card_id = 1000 + number, card_level = number % 80
            })];

    static IEnumerable<Measure> Race<TOurs, TRival>(string name, TOurs record) where TOurs : class, IMessage, new()
    {
        byte[] bytes = Wire.Pack(record);
        var rivalRecord = MessagePackSerializer.Deserialize<TRival>(bytes);
        byte[] rivalBytes = MessagePackSerializer.Serialize(rivalRecord);
        // The rival's bytes aren't compared directly. They are read into the game's type and
        // packed again, so a mere difference in encoding passes, while a changed value throws
        // before this record is measured.
        if (!bytes.AsSpan().SequenceEqual(Wire.Pack(Wire.Unpack<TOurs>(rivalBytes))))
            throw new InvalidDataException($"{name}: the two don't read the same");

        // Both pack runs share this buffer and reset it first, so that its space is reused instead
        // of growing with each run.
        var output = new ArrayBufferWriter<byte>(bytes.Length * 2);
        return
        [
            .. Benchmarks.Race.Run($"pack {name}",
                () => { output.ResetWrittenCount(); Wire.Pack(output, record); },
                () => { output.ResetWrittenCount(); MessagePackSerializer.Serialize(output, rivalRecord); }, limit: 1),
            .. Benchmarks.Race.Run($"unpack {name}",
                () => Wire.Unpack<TOurs>(bytes),
                () => MessagePackSerializer.Deserialize<TRival>(bytes), limit: 1),
        ];
    }
}
