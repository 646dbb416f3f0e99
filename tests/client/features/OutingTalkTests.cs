using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Outing;

namespace Quorel.Tests.Features;

public sealed class OutingTalkTests
{
    [Theory]
    [InlineData(1, 2, true)]
    [InlineData(2, 1, true)]
    [InlineData(1, 6, false)]
    public void Two_talk_when_both_are_in_the_unit(int left, int right, bool known) =>
        Assert.Equal(known ? 1 : 0,
            OutingCtrlBalloon.Candidates([new MEventSdTalkObject { bloom_group_id1 = left, bloom_group_id2 = right }],
                [1, 2, 3, 4, 5]).Count);

    [Fact]
    public void Those_who_talk_stand_first_and_the_others_as_they_were() =>
        Assert.Equal([4, 2, 1, 3, 5, 6],
            OutingCtrlBalloon.GetConversationCardList([1, 2, 3, 4, 5, 6], left: 4, right: 2));
}
