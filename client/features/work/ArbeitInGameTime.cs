namespace Quorel.Features.Work;

/// <summary>The clock of a shift, with a countdown of the last five seconds.</summary>
public sealed class ArbeitInGameTime(ArbeitInGameData inGameData)
{
    /// <summary>The number of seconds at the end that are counted down.</summary>
    public const int CountDown = 5;

    int m_countDown;

    public float CurrentTime { get; private set; }
    public float GameTime => inGameData.Master.GetTime();
    public int RemainTime => Math.Max(0, (int)(GameTime - CurrentTime));

    /// <summary>
    /// Whether another second of the countdown has begun in this frame. When several seconds have passed since the last
    /// frame, this is true only once for all of them.
    /// </summary>
    public bool HasCountdownSecondBegun { get; private set; }
    public bool IsCountDownMoment => HasCountdownSecondBegun;
    public bool IsCountDownStart => RemainTime == CountDown;
    public bool IsEnd => RemainTime < 1;

    public void Init() => (CurrentTime, m_countDown, HasCountdownSecondBegun) = (0, CountDown, false);

    public void Update(float delta)
    {
        CurrentTime += delta;
        HasCountdownSecondBegun = RemainTime <= m_countDown;
        if (HasCountdownSecondBegun) m_countDown = RemainTime - 1;
    }
}
