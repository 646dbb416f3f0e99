namespace Quorel.Features.Outing;

public sealed partial class OutingMainManager
{
    /// <summary>
    /// How an outing ends, and when its five stamps come. With more points than needed the stamps come sooner.
    /// </summary>
    /// <param name="isAddACTLevel">Whether harder outings can come up from now on.</param>
    /// <param name="spotLength">The length of the scene at the spot, in frames.</param>
    public sealed record InnerOutingMainManager(long clearPoint,
        long totalPoint, bool isNewSpot, bool isAddACTLevel, int spotLength)
    {
        public const int maxGaugeCount = 5;

        /// <summary>Frames in which the cloth leaves that hides the stage before the scene.</summary>
        const int startMask_OutRnage = 60;
        const int FramesUntilVisible = startMask_OutRnage;

        /// <summary>Frames in which the stage darkens before the result.</summary>
        const int resultBg_InRange = 60;
        const int FramesOfDarkening = resultBg_InRange;

        public bool IsClear => totalPoint >= clearPoint;

        /// <summary>
        /// The number of stamps that are stuck on. When the outing fails, the last of them comes off again.
        /// </summary>
        public int gaugeCount => StampCount;
        int StampCount
        {
            get
            {
                if (IsClear) return maxGaugeCount;
                long pointsPerStamp = Math.Max(1, clearPoint / maxGaugeCount);
                int earnedStamps = (int)Math.Clamp(totalPoint / pointsPerStamp, 0, maxGaugeCount - 1);
                return earnedStamps + 1;
            }
        }

        /// <summary>The number of stamps that are still on when the outing has ended.</summary>
        public int KeptStampCount => IsClear ? StampCount : StampCount - 1;

        /// <summary>Seconds before the first stamp.</summary>
        public float startTime => FramesUntilVisible / (float)OutingMainTimeline.FrameRate;

        /// <summary>Seconds between two stamps.</summary>
        public float perGaugeTime => TimeBetweenStamps;
        float TimeBetweenStamps
        {
            get
            {
                const float secondsAfterFailure = 1;
                int visibleFrames = Math.Max(0, spotLength - FramesUntilVisible - FramesOfDarkening);
                float sceneTime = visibleFrames / (float)OutingMainTimeline.FrameRate;
                if (!IsClear)
                {
                    float timeUntilFailure = Math.Max(0, sceneTime - secondsAfterFailure);
                    return timeUntilFailure / StampCount;
                }
                float pointsPercent = (float)totalPoint / Math.Max(1, clearPoint) * 100;
                // The better the result, the sooner all stamps are on.
                float shareUntilLastStamp = pointsPercent switch { < 110 => 0.85f, < 140 => 0.7f, _ => 0.5f };
                return sceneTime * shareUntilLastStamp / StampCount;
            }
        }

        public float GetStampTime(int stampIndex) => startTime + (stampIndex + 1) * TimeBetweenStamps;
    }
}
