namespace Quorel.Features.Work;

/// <summary>The half minute: targets come with the music, fingers take them, and the clock runs down.</summary>
public sealed class ArbeitInGame(ArbeitDataAsset level, float gameTime, SceneObject tapLink, ArbeitMainScore score)
{
    const int CountDown = 5, MostRun = 4;

    /// <summary>Hits that follow each other so soon are a run.</summary>
    const float RunTime = 0.7f;

    readonly List<ArbeitTarget> m_targets = [];
    readonly List<ArbeitHit> m_hits = [];
    ArbeitSheet m_sheet = null!;
    float m_time, m_lastHit;
    int m_tick, m_run;

    public int Coins { get; private set; }
    public int Finds { get; private set; }
    public int SequenceId => m_sheet.SequenceId;
    public int RemainTime => Math.Max(0, (int)(gameTime - m_time));

    /// <summary>Somebody has been told that so many seconds are left.</summary>
    public Action<int>? Ticked { get; set; }

    public void Ready(int spotId)
    {
        m_sheet = new(level, spotId, Random.Shared);
        (m_time, m_lastHit, m_tick, m_run, Coins, Finds) = (0, float.MinValue, CountDown, 0, 0, 0);
        score.Init((int)gameTime);
    }

    /// <returns>False when the time is up.</returns>
    public bool TimeUpdate(float step)
    {
        m_time += step;
        bool came = false;
        while (m_sheet.TryTake(m_time, out var target))
        {
            Free(m_targets, ArbeitTarget.Path, static one => !one.Object.Active).Set(target);
            came = true;
        }
        if (came) ArbeitSoundManager.Instance?.PlayPop();
        foreach (var target in m_targets) if (target.IsLive && !target.Move(step)) target.Leave();
        // Also after a long frame nobody misses how late it is.
        for (; m_tick >= RemainTime && m_tick > 0; m_tick--) if (m_tick == RemainTime) Ticked?.Invoke(m_tick);
        score.SetTime(RemainTime);
        return RemainTime > 0;
    }

    /// <summary>Takes all that the finger touches, or only just misses.</summary>
    public void Touch(Vector2 pixel)
    {
        var there = tapLink.FromScene(AppUIManager.GetCamera(App.UI.Main).ScreenToScene(new(pixel, 0)));
        int taken = 0;
        foreach (var target in m_targets) if (target.IsTouchedAt(new(there.X, there.Y))) Hit(target, taken++);
    }

    void Hit(ArbeitTarget target, int before)
    {
        var (detail, place) = (target.Detail, target.Object.Place);
        target.Squash();
        if (before == 0) m_run = m_time - m_lastHit <= RunTime ? Math.Min(m_run + 1, MostRun) : 1;
        m_lastHit = m_time;
        float all = detail.coinRate + detail.itemRate;
        if (all <= 0) return;
        bool coins = Random.Shared.NextDouble() * all < detail.coinRate;
        int worth = coins ? detail.coinNum : detail.itemCount;
        if (coins) Coins += worth;
        else Finds += worth;
        // Numbers of several at once stand on each other.
        Free(m_hits, coins ? ArbeitHit.PathCoin : ArbeitHit.PathFind, hit => hit.IsFree && hit.Object.Name.Contains("Coin") == coins)
            .Burst(place + new Vector3(0, before * 34, 0), score.PlaceOf(coins, tapLink), worth, m_run, () => score.Count(coins, worth));
        ArbeitSoundManager.Instance?.PlayHit(coins, m_run);
    }

    /// <summary>What still flies is paper.</summary>
    public void EndTapItems()
    {
        foreach (var target in m_targets) target.Leave();
    }

    T Free<T>(List<T> pool, string path, Predicate<T> free) where T : Component
    {
        if (pool.Find(free) is { } found) return found;
        pool.Add(AppUIManager.CreateInstance(path, tapLink, AppSceneArbeit.TagName).Get<T>()!);
        return pool[^1];
    }
}
