/*
 * Checks how many stamps an outing gives, how many are kept and when they come, for points below,
 * at and above the goal.
 */
using Quorel.Features.Outing;

namespace Quorel.Tests.Features;

public sealed class OutingStampTests
{
    /// <summary>The stamps come during the spot's scene, which lasts half a minute here.</summary>
    [Theory]
    [InlineData(1000, 1000, 5, 5, 4.42)]
    [InlineData(1000, 1200, 5, 5, 3.64)]
    [InlineData(1000, 1400, 5, 5, 2.6)]
    [InlineData(1000, 999, 5, 4, 5)]
    [InlineData(1000, 650, 4, 3, 6.25)]
    [InlineData(1000, 0, 1, 0, 25)]
    [InlineData(3, 2, 3, 2, 25 / 3.0)]
    [InlineData(0, 0, 5, 5, 4.42)]
    public void Stamps_follow_the_points(
        long neededPoints, long points, int stampCount, int stampCountAtEnd, double secondsPerStamp)
    {
        const int halfMinuteInFrames = 900;
        // The "ACT level" says how hard outings are.
        var outing = new OutingMainManager.InnerOutingMainManager(
            neededPoints, points, isNewSpot: false, isAddACTLevel: false, halfMinuteInFrames);
        // Below the goal one more stamp begins than is kept, and those begun share 25 seconds: 650
        // of 1000 points begin four, 6.25 seconds apart, and keep three. A goal of zero counts as
        // reached.
        Assert.Equal(stampCount, outing.gaugeCount);
        Assert.Equal(stampCountAtEnd, outing.KeptStampCount);
        Assert.Equal(secondsPerStamp, outing.perGaugeTime, 0.001);
        const double startDelay = 2;
        Assert.Equal(startDelay + secondsPerStamp, outing.GetStampTime(0), 0.001);
    }
}
