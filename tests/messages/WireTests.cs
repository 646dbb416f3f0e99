/*
 * Checks how records are turned into MessagePack bytes and back, with expected bytes written as
 * hex words that ParseBytes reads. Wire.Pack and Wire.Unpack take an optional set of types:
 * without it records are packed as maps with keys, and with it only the types in the set are,
 * while the rest become arrays. Other tests feed in broken bytes and expect a WireException, send
 * random records from Records there and back, also by way of JSON, and compare the key order and
 * the call table with fixed lists.
 */
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Messages;
using Api = Comm.Core.Api;

namespace Quorel.Tests.Messages;

public class WireTests
{
    /// <summary>
    /// Members that hold 0 or null are written too, and null (C0) differs from an empty text (A0).
    /// Numbers take the shortest form of their kind: 127 is one byte, while 128 in count takes the
    /// signed form D10080, and 255 in public_id the unsigned CCFF. Below zero, -32 still fits in
    /// one byte and -33 needs two.
    /// </summary>
    public static TheoryData<IMessage, string> Examples => new()
    {
        { new Api.Card.Lock.Request.Main { card_no = 12345, favorite_flag = 1 },
            "82 A7'card_no D13039 AD'favorite_flag 01" },
        { new Api.Lesson.Start.Request.Main(), "83 A9'lesson_id 00 AA'program_id 00 AB'use_deck_no 00" },
        { new Api.Transfer.Check.Request.Main { public_id = 255 }, "82 A9'public_id CCFF AD'transfer_code C0" },
        { new Api.Transfer.Check.Request.Main { transfer_code = "" }, "82 A9'public_id 00 AD'transfer_code A0" },
        { new Api.Shop.Lp.Request.Main { count = 127 }, "83 AC'consume_type 00 A5'count 7F A2'id C0" },
        { new Api.Shop.Lp.Request.Main { count = 128, id = -33 }, "83 AC'consume_type 00 A5'count D10080 A2'id D0DF" },
        { new Api.Shop.Lp.Request.Main { count = 200, id = -32 }, "83 AC'consume_type 00 A5'count D100C8 A2'id E0" },
        { new Api.Shop.Lp.Request.Main { count = 40000, id = -40000 },
            "83 AC'consume_type 00 A5'count D200009C40 A2'id D2FFFF63C0" },
        { new Api.Box.Get.Request.Main { box_no_list = [4294967296] }, "81 AB'box_no_list 91 D30000000100000000" },
        { new Api.Title.Equipment.Request.Main { title_id = 7 }, "82 A8'title_id 07 A9'title_id2 C0" },
    };

    [Theory, MemberData(nameof(Examples))]
    public void A_record_is_a_map_of_all_its_members(IMessage record, string expected) =>
        Assert.Equal(Convert.ToHexString(ParseBytes(expected)), Convert.ToHexString(Wire.Pack(record)));

    /// <summary>
    /// Info.Event.Response.Main is the one type in the set, so it keeps its keys, while the master
    /// inside it becomes an array of 11 nils. Without keys the place alone tells a member, so a
    /// changed order of declaration makes older bytes unreadable.
    /// </summary>
    public static TheoryData<IMessage, string> KeptExamples => new()
    {
        { new Api.Info.Event.Response.Main { event_revision = 3 }, "82 AE'event_revision 03 A6'master C0" },
        { new Api.Info.Event.Response.Main { master = new() },
            "82 AE'event_revision 00 A6'master 9B C0C0C0C0C0C0C0C0C0C0C0" },
        { new Api.Info.Low.Response.User.UserObject { card_max_extension = 2, card_storage_count_max = 5 },
            "92 02 05" },
        { new Api.Info.Low.Response.Story.StoryObject { last = [new() { act_id = 1, section_id = 2, episode_id = 3 }] },
            "91 91 93 01 02 03" },
        { new Api.GenericObjects.Others.ItemEventInfoObject { type = 1, num = 100, new_flag = 1 },
            "96 01 64 C0 00 00 01" },
    };

    /// <summary>In cache files all records but a few are arrays in the order of their declaration.</summary>
    [Theory, MemberData(nameof(KeptExamples))]
    public void A_kept_record_has_no_keys(IMessage record, string expected) =>
        Assert.Equal(Convert.ToHexString(ParseBytes(expected)),
            Convert.ToHexString(Wire.Pack(record, new HashSet<Type> { typeof(Api.Info.Event.Response.Main) })));

    /// <summary>
    /// The record has two members. A missing one stays 0, and a surplus nil is passed over, but a
    /// surplus value is refused. Null as the expected number marks the refused case.
    /// </summary>
    [Theory]
    [InlineData("91 07", 7, 0)]
    [InlineData("93 01 02 C0", 1, 2)]
    [InlineData("93 01 02 03", null, null)]
    public void A_kept_record_may_be_short_but_hold_nothing_more(
        string bytes, int? expectedMostChairs, int? expectedStorageCount)
    {
        // An empty set means that no record is packed as a map, so the bytes are read under the
        // strict rules for arrays.
        Api.Info.Low.Response.User.UserObject Read() =>
            Wire.Unpack<Api.Info.Low.Response.User.UserObject>(ParseBytes(bytes), new HashSet<Type>());
        bool isRefused = expectedMostChairs == null;
        if (isRefused)
        {
            Assert.Throws<WireException>(Read);
            return;
        }
        Assert.Equal(expectedMostChairs, Read().card_max_extension);
        Assert.Equal(expectedStorageCount, Read().card_storage_count_max);
    }

    /// <summary>
    /// Keys are compared with case, so "Coin" is unknown. A number may come in a wider form than it
    /// needs, and a fraction is cut off.
    /// </summary>
    [Theory]
    [InlineData("93 0A 14 1E", 10, 20, 30)]                            // by place in wire order, the rest stays
    [InlineData("81 A4'coin 05", 0, 5, 0)]
    [InlineData("82 A4'coin 05 A4'coin C0", 0, 5, 0)]                  // a nil changes nothing
    [InlineData("82 A4'coin 05 A4'coin 07", 0, 7, 0)]
    [InlineData("83 A4'Coin 05 A1'x 81 A1'y 93 01 C0 02 A4'coin 01", 0, 1, 0)] // unknown keys go with all they hold
    [InlineData("81 A4'coin CB4016000000000000", 0, 5, 0)]             // 5.5
    [InlineData("81 A4'coin CF0000000000000005", 0, 5, 0)]
    [InlineData("80", 0, 0, 0)]
    [InlineData("90", 0, 0, 0)]
    public void A_record_is_read_from_a_map_or_from_an_array(string bytes, int cardMax, int coin, int diamondFree)
    {
        var status = Wire.Unpack<UStatusObject>(ParseBytes(bytes));
        Assert.Equal(cardMax, status.card_max);
        Assert.Equal(coin, status.coin);
        Assert.Equal(diamondFree, status.diamond_free);
    }

    [Fact]
    public void A_list_that_is_too_long_for_its_record_leaves_the_next_member_alone()
    {
        // DC0014 is the header of an array with 20 elements. No set of types is passed here, so
        // elements beyond the last member are skipped, where a kept record would refuse them. If
        // they were not read to the end, title_id would be looked for in the middle of the list.
        string listOfTwenty = "DC0014" + string.Concat(Enumerable.Repeat(" 01", 20));
        var user = Wire.Unpack<UserObject>(ParseBytes($"82 A8'u_status {listOfTwenty} A8'title_id 05"));
        Assert.Equal((1, 5), (user.u_status?.tension, user.title_id));
    }

    /// <summary>
    /// Bytes that a server, a broken line or a stranger may send, and the place that the failure must name.
    /// </summary>
    [Theory]
    [InlineData("", "Root")]
    [InlineData("C0", "Root")]
    [InlineData("05", "Root")]
    [InlineData("A3'abc", "Root")]
    [InlineData("C1", "Root")]
    [InlineData("88 AB'status_code CCC8", "Root")]
    [InlineData("81 AB'status_code A3'200", "Root.status_code, place 0")]
    [InlineData("81 AB'status_code CE80000000", "Root.status_code")]
    [InlineData("81 AB'status_code CB7FF8000000000000", "Root.status_code")]
    [InlineData("82 AB'status_code 01 AC'", "Root.?, place 1")]
    [InlineData("81 AB'status_code", "Root.status_code")]
    [InlineData("81 C0 01", "Root.?, place 0")]
    [InlineData("81 07 01", "Root.?, place 0")]
    [InlineData("81 A4'body 07", "Root.body")]
    [InlineData("81 AD'reason_phrase 07", "Root.reason_phrase")]
    [InlineData("81 A4'body 81 A4'user 81 A6'u_card DD7FFFFFFF", "u_card")]
    [InlineData("81 A4'body 81 A4'user 81 A6'u_card 80", "u_card")]
    [InlineData("81 A4'body 81 A4'user 81 A6'u_card 92 80 81 A7'card_id A1'x",
        "u_card, place 0: element 1: GenericObjects.User.UCardObject.card_id, place 0")]
    [InlineData("81 A4'body 81 A4'user 81 A9'player_id FF", "UserObject.player_id")]
    [InlineData("81 A1'x DF7FFFFFFF", "Root.?")]
    public void A_broken_answer_fails_and_says_where(string bytes, string place)
    {
        // Assert.Throws wants exactly this type, so the huge lengths, DD7FFFFFFF and DF7FFFFFFF
        // with nothing behind them, may not end in a lack of memory or an index error. CE80000000
        // is 2147483648, one more than an int holds, and CB7FF8000000000000 is not a number.
        var failure = Assert.Throws<WireException>(() =>
            Wire.Unpack<Root<Api.Info.Basic.Response.Main>>(ParseBytes(bytes)));
        // The place names the path of members and counts keys and elements from 0. A question mark
        // stands where no known member is being read. In the u_card case with two elements the
        // first is an empty map and passes, so the failure names element 1.
        Assert.Contains(place, failure.Message);
    }

    [Fact]
    public void No_depth_is_too_deep()
    {
        const byte arrayOfOne = 0x91;
        // The million nested arrays stand under an unknown key and have to be skipped. A call for
        // each level would overflow the stack, which ends a .NET process and cannot be caught.
        byte[] deepAnswer = [.. ParseBytes("81 A1'x"), .. Enumerable.Repeat(arrayOfOne, 1_000_000), 0];
        Assert.Equal(0, Wire.Unpack<Root>(deepAnswer).status_code);
    }

    /// <summary>
    /// Unlike a nil for a member of a record, a nil value is refused here, and so are keys that are
    /// nil or text.
    /// </summary>
    [Theory]
    [InlineData("81 01 02", true)]
    [InlineData("82 01 02 01 03", false)]   // a key that comes twice
    [InlineData("81 01 C0", false)]
    [InlineData("81 C0 01", false)]
    [InlineData("81 A1'1 01", false)]
    public void A_map_of_numbers_has_each_key_once(string map, bool isValid)
    {
        byte[] bytes = ParseBytes("81 A9'add_level " + map); // in hex, and letters after an apostrophe
        void Read() => Wire.Unpack<Api.Info.Low.Response.Card.Bloom.BloomObject>(bytes);
        if (isValid) Read(); else Assert.Throws<WireException>(Read);
    }

    [Fact]
    public void Every_record_comes_back_as_it_was_sent()
    {
        // A fixed seed gives the same records on each run, so a failure can be repeated.
        var random = new Random(1);
        // The record type is known only at run time, so the generic method is called by
        // reflection. GetMethod throws if Wire gets a second public Unpack.
        var unpack = typeof(Wire).GetMethod(nameof(Wire.Unpack))!;
        foreach (var type in Records.Types)
        {
            for (int i = 0; i < 5; i++)
            {
                // A record is packed as a map when the types are null or hold its own, else as an array.
                foreach (var typesPackedAsMaps in new HashSet<Type>?[] { null, [type], [] })
                {
                    byte[] sentBytes = Wire.Pack(Records.CreateFilled(type, random), typesPackedAsMaps);
                    // Invoke does not apply the implicit conversion from an array to
                    // ReadOnlyMemory, and it needs the optional argument spelled out.
                    var received = (IMessage)unpack.MakeGenericMethod(type)
                        .Invoke(null, [new ReadOnlyMemory<byte>(sentBytes), typesPackedAsMaps])!;
                    // Packing the received record again and comparing bytes avoids the need for
                    // equality on records. A member lost on the way would change the bytes.
                    byte[] packedAgain = Wire.Pack(received, typesPackedAsMaps);
                    Assert.True(sentBytes.AsSpan().SequenceEqual(packedAgain), type.FullName);
                    // Only the form with keys goes on through JSON, since arrays carry no member
                    // names.
                    if (typesPackedAsMaps != null) continue;
                    received = (IMessage)unpack.MakeGenericMethod(type)
                        .Invoke(null, [new ReadOnlyMemory<byte>(Wire.FromJson(Wire.ToJson(sentBytes))), null])!;
                    Assert.True(sentBytes.AsSpan().SequenceEqual(Wire.Pack(received)), $"{type.FullName} as JSON");
                }
            }
        }
    }

    /// <summary>
    /// In order: nothing, an object cut short, a truth value, a fraction and a number beyond 64
    /// bits. Fractions are refused here, although the binary reader cuts them off.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"coin\": 5")]
    [InlineData("{\"coin\": true}")]
    [InlineData("{\"coin\": 1.5}")]
    [InlineData("{\"coin\": 99999999999999999999}")]
    public void Text_that_is_no_record_is_refused(string json) =>
        Assert.Throws<WireException>(() => Wire.FromJson(System.Text.Encoding.UTF8.GetBytes(json)));

    [Fact]
    public void The_order_of_keys_is_the_one_that_the_server_expects()
    {
        // Each line holds a record's name without the common prefix, then its members in wire
        // order, parted by blanks. Lines that begin with # are skipped.
        var expected = File.ReadLines(Path.Combine(AppContext.BaseDirectory, "messages/wire-order.txt"))
            .Where(line => !line.StartsWith('#')).ToList();
        var actual = Records.Types.Where(type => type != typeof(Root)).Select(type =>
        {
            var layout = ((IMessage)Activator.CreateInstance(type)!).Layout;
            // Cuts a fixed number of characters, so each record except Root has to live below this
            // namespace.
            string shortName = type.FullName!["Comm.Core.Api.".Length..];
            string membersInWireOrder = string.Join(' ', layout.WireOrder.ToArray().Select(layout.Name));
            return $"{shortName} {membersInWireOrder}";
        }).Order(StringComparer.Ordinal).ToList();
        // Each Except finds lines that only one side has. Both results are null when the sides
        // agree, and otherwise the two cannot be equal, so the comparison fails. Neither the order
        // of the lines nor a repeated line is noticed.
        string? expectedRecord = expected.Except(actual).FirstOrDefault();
        string? actualRecord = actual.Except(expected).FirstOrDefault();
        Assert.True(expectedRecord == actualRecord, $"""
            tests/messages/wire-order.txt has {expectedRecord ?? "nothing more"}
            messages/records/ has {actualRecord ?? "nothing more"}
            """);
    }

    [Fact]
    public void Every_call_stands_at_its_number()
    {
        // GetValues returns the enum in order of its values, so the table must hold one call for
        // each value in the same order. The paths below catch a table and an enum that have
        // shifted together.
        Assert.Equal(Enum.GetValues<Comm.Api.enApiType>(), Calls.All.Select(call => call.Type));
        Assert.Equal("api/announce/down", Calls.All[0].Path);
        Assert.Equal("api/shop/nimboqueryorder", Calls.All[81].Path);
        Assert.Equal("api/gmtool/makemaster", Calls.All[115].Path);
    }

    /// <summary>Reads hexadecimal digits. What follows a ' up to the next blank is text.</summary>
    static byte[] ParseBytes(string text) =>
    [
        .. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(word =>
        {
            // Splits at the first apostrophe only, so the text may contain others. The length in
            // the header is not checked: in A7'card_no the 7 has to match the letters by hand, and
            // AC' alone gives a header without its text.
            string[] digitsAndText = word.Split('\'', 2);
            string text = digitsAndText.ElementAtOrDefault(1) ?? "";
            return Convert.FromHexString(digitsAndText[0]).Concat(System.Text.Encoding.UTF8.GetBytes(text));
        }),
    ];
}
