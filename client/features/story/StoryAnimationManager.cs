namespace Quorel.Features.Story;

/// <summary>Plays the states of the story's animators, and tells the commands whether they must still wait.</summary>
public sealed class StoryAnimationManager : Component
{
    enum PageStatus { Playing, NextCommand }

    sealed record AnimePlayer(AnimatorHelper anime, string waitType)
    {
        public bool IsPlay => anime.IsPlay;
        public void Stop() => anime.Stop();
    }

    readonly List<AnimePlayer> m_currentAnimes = [];
    PageStatus m_pageStatus;

    /// <summary>Whether animations jump to their end, as they do after a step back in the story.</summary>
    public bool IsAnimeSkip { get; set; }

    public void Play(string waitType, Animator animator, string animeName, Action? onFinish = null)
    {
        if (IsAnimeSkip)
        {
            StoryEngine.Current.historyManager.EndInstantPlayback();
            AnimatorHelper.Get(animator).Stop();
            animator.Play(animeName, startProgress: 1);
            onFinish?.Invoke();
            return;
        }
        m_pageStatus = PageStatus.Playing;
        var player = new AnimePlayer(AnimatorHelper.Get(animator), waitType);
        // The new animation breaks off the present one of the same animator, so nobody may wait for its end any more.
        m_currentAnimes.RemoveAll(one => one.anime == player.anime);
        m_currentAnimes.Add(player);
        animator.Restart(animeName, () =>
        {
            m_currentAnimes.Remove(player);
            onFinish?.Invoke();
        });
    }

    public void Stop(Animator animator)
    {
        var helper = AnimatorHelper.Get(animator);
        helper.Stop();
        m_currentAnimes.RemoveAll(one => one.anime == helper);
    }

    public void ForceStopAll()
    {
        foreach (var player in m_currentAnimes) player.Stop();
        m_currentAnimes.Clear();
    }

    public sbyte WaitAllWaitAnime()
    {
        for (int i = m_currentAnimes.Count - 1; i >= 0; i--)
        {
            var player = m_currentAnimes[i];
            bool isActive = player.anime.IsLive() && player.anime.Object.ActiveInScene;
            if (isActive && player.waitType == StorySetting.WaitType.NoWait) continue;
            if (isActive && player.IsPlay) return StorySetting.kWait;
            m_currentAnimes.RemoveAt(i);
        }
        return StorySetting.kNoWait;
    }

    public sbyte WaitTap() => m_pageStatus == PageStatus.NextCommand ? StorySetting.kNoWait : StorySetting.kWait;

    /// <summary>Lets the next command run. A tap during an animation that must be waited for is ignored.</summary>
    public void StoryInputTouch()
    {
        if (WaitAllWaitAnime() == StorySetting.kNoWait) m_pageStatus = PageStatus.NextCommand;
    }
}
