using Quorel.Engine.Reels;
using Quorel.Features.Cutscene;

namespace Quorel.Features.Theater.Show;

/// <summary>
/// Plays a play: one sequence that lasts for the whole play, and beside it the sequences of its parts, one after
/// another. All of them pause, speed up and stop together.
/// </summary>
public sealed class PerformanceReelManager : BaseReelManager<PerformanceReelManager>
{
    public const float ReelDefaultSpeed = 1, ReelUpSpeed = 3;

    readonly ShowClock m_clock = new();
    readonly List<ReelSequence> m_seqList = [];
    ReelSequence? m_reelSeqAll, m_currentPart;

    public float Speed { get; private set; } = ReelDefaultSpeed;

    public float CurrentTime => m_clock.CurrentTime;
    public bool IsShowPlaying => m_clock.IsShowPlaying;
    public bool IsShowFinished => m_clock.IsShowFinished;
    public bool IsAllFinished => m_reelSeqAll is { IsFinished: true };
    public bool IsPaused => m_reelSeqAll is { IsPaused: true };
    public bool IsSpeedDefault => Speed == ReelDefaultSpeed;
    public float CurrentAllTime => m_reelSeqAll?.Time ?? 0;
    public int CurrentAllFrame => m_reelSeqAll?.Frame ?? 0;
    public int CurrentSeqFrame => m_currentPart?.Frame ?? 0;

    public void SetReelSeqAll(ReelSequence? sequence) => m_reelSeqAll = DisableAutoPlay(sequence);

    public void AddReelSeqList(ReelSequence? sequence)
    {
        if (DisableAutoPlay(sequence) is { } part) m_seqList.Add(part);
    }

    /// <param name="onLengthSet">Called with the length of the play in seconds, which the player sees count
    /// down.</param>
    public void SetPerformanceTimeEvent(Action<int> onLengthSet) => m_clock.Follow(ReelManager.Instance!, onLengthSet);

    /// <param name="onPartEnd">Called between two parts of the play.</param>
    public void Play(Action? onPartEnd = null)
    {
        for (int i = 0; i + 1 < m_seqList.Count; i++)
        {
            var nextPart = m_seqList[i + 1];
            m_seqList[i].Finished += () =>
            {
                ResetParent();
                onPartEnd?.Invoke();
                nextPart.Speed = m_currentPart!.Speed;
                m_currentPart = nextPart;
                nextPart.Play();
            };
        }
        m_currentPart = m_seqList.FirstOrDefault();
        ForEachSequence(static sequence => sequence.Play());
    }

    public void Stop() => ForEachSequence(static sequence => sequence.Stop());
    public void Pause() => ForEachSequence(static sequence => sequence.Pause());
    public void Resume() => ForEachSequence(static sequence => sequence.Resume());

    /// <summary>Switches between the usual speed and three times that speed.</summary>
    public float SpeedChange() => SetSpeed(IsSpeedDefault ? ReelUpSpeed : ReelDefaultSpeed);
    public float SpeedDefault() => SetSpeed(ReelDefaultSpeed);

    float SetSpeed(float speed)
    {
        Speed = speed;
        ForEachSequence(sequence => sequence.Speed = speed);
        return speed;
    }

    void ForEachSequence(Action<ReelSequence> act)
    {
        if (m_reelSeqAll.IsLive()) act(m_reelSeqAll);
        if (m_currentPart.IsLive()) act(m_currentPart);
    }

    static ReelSequence? DisableAutoPlay(ReelSequence? sequence)
    {
        if (sequence != null) sequence.PlaysOnStart = false;
        return sequence;
    }
}
