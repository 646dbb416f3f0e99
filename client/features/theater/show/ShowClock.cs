using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Theater.Show;

/// <summary>The time that the player sees count down while a cut-scene plays.</summary>
public sealed class ShowClock
{
    int m_showDuration;

    /// <summary>Seconds since the countdown began.</summary>
    public float CurrentTime { get; private set; }

    /// <summary>Whether the countdown has begun. This stays true after its end.</summary>
    public bool IsShowPlaying { get; private set; }
    public bool IsShowFinished { get; private set; }

    /// <param name="onLengthSet">Called with the length of the countdown in seconds.</param>
    public void Follow<T, TCues>(CutsceneHost<T, TCues> host, Action<int> onLengthSet) where T : CutsceneHost<T, TCues>
        where TCues : ReelCueBaseManager
    {
        host.OnShowTimeSetAction = data =>
        {
            m_showDuration = (int)data.LengthTime;
            onLengthSet(m_showDuration);
            IsShowPlaying = true;
        };
        host.OnShowTimeAction = seconds =>
        {
            CurrentTime = seconds;
            IsShowFinished |= m_showDuration <= seconds;
        };
    }
}
