using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Messages;
using CardLock = Comm.Core.Api.Card.Lock.Request.Main;

namespace Quorel.Tests.Messages;

public class WireTests
{
    [Fact]
    public void A_record_is_a_map_of_all_its_members_in_wire_order()
    {
        byte[] bytes = Wire.Pack(new CardLock { card_no = 12345, favorite_flag = 1 });
        Assert.Equal("82A7636172645F6E6FD13039AD6661766F726974655F666C616701", Convert.ToHexString(bytes));
    }

    [Theory]
    [InlineData(127, "7F")]
    [InlineData(128, "D10080")]
    [InlineData(200, "D100C8")]
    [InlineData(-32, "E0")]
    [InlineData(-33, "D0DF")]
    [InlineData(4294967296, "D30000000100000000")]
    public void Signed_numbers_take_the_shortest_signed_form(long value, string expected) =>
        Assert.EndsWith(expected + "A7", Convert.ToHexString(Wire.Pack(new UStatusObject { story_exp = value }))[..^("74656E73696F6E00".Length)]);
}
