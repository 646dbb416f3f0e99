namespace Quorel.Features.Work;

/// <summary>The half minute of work: targets come with the music, fingers take them, the clock runs down.</summary>
public sealed class ArbeitInGame
{
    /// <summary>The coins and finds that the player has caught.</summary>
    public sealed class InGameGet
    {
        public int coin, item;
    }

    const int MaxStreak = 4;

    /// <summary>The seconds within which a hit has to follow the last one to be part of the same run of hits.</summary>
    const float StreakTimeout = 0.7f;

    /// <summary>The distance between the numbers of several hits at once, which stand above each other.</summary>
    const float StackOffset = 34;
    const float EffectTime = 1;

    readonly ArbeitInGameData m_data;
    readonly ArbeitInGameTapItem m_tapItems;
    readonly ArbeitMain m_main;
    float m_lastHitTime;
    int m_streak, m_earlierHitsInFrame;

    public InGameGet Get { get; private set; } = new();
    public InGameGet Gains => Get;
    public ArbeitInGameTime Time { get; }

    public SceneObject? NewestTarget => m_tapItems.NewestTarget;

    /// <summary>Whether the player has hit a target in this shift.</summary>
    public bool HasHit => m_streak > 0;

    static ArbeitSoundManager Sound => ArbeitSoundManager.Instance!;

    public ArbeitInGame(int areaId, ArbeitMain main, SceneObject reelItemLink, Tag tagName)
    {
        m_main = main;
        m_data = new(areaId, reelItemLink, tagName);
        Time = new(m_data);
        m_tapItems = new(main.TapLink, tagName)
        {
            hitCallBack = hitCallBack, lostCallBack = main.Score.SwingStageFringe
        };
    }

    /// <summary>Prepares everything for a shift at a place.</summary>
    public IEnumerator Ready(int spotId)
    {
        for (var steps = m_data.Change(spotId); steps.MoveNext();) yield return null;
        ArbeitDisplaySize.Instance.CalculateSize(m_main.Object);
        Time.Init();
        Get = new(); // no coins and finds yet
        m_lastHitTime = float.MinValue;
        m_streak = 0;
        m_earlierHitsInFrame = 0;
        m_tapItems.Effect.Init();
    }

    public void TimeUpdate(float delta)
    {
        Time.Update(delta);
        bool hasNewTarget = false;
        while (m_data.Targets.TryTakeNext(Time.CurrentTime, out var target))
        {
            m_tapItems.Setting(target);
            hasNewTarget = true;
        }
        if (hasNewTarget) Sound.SE.PlayPopHeart();
        if (Time.HasCountdownSecondBegun && !Time.IsEnd)
        {
            if (Time.IsCountDownStart) Sound.Voice.PlayCountDown();
            Sound.SE.PlayCountDown();
        }
        m_tapItems.Update(delta);
    }

    public void EndTapItems() => m_tapItems.End();

    /// <summary>Removes the stage.</summary>
    public void End() => m_data.Reel.End();

    void hitCallBack(SceneObject target, int coin, int itemCount)
    {
        // All targets that one tap takes count as one hit of the run.
        m_earlierHitsInFrame = m_lastHitTime == Time.CurrentTime ? m_earlierHitsInFrame + 1 : 0;
        bool continuesStreak = Time.CurrentTime - m_lastHitTime <= StreakTimeout;
        if (m_earlierHitsInFrame == 0) m_streak = continuesStreak ? Math.Min(m_streak + 1, MaxStreak) : 1;
        m_lastHitTime = Time.CurrentTime;
        if (coin + itemCount == 0) return;
        Gains.coin += coin;
        Gains.item += itemCount;
        // The effects of simultaneous hits are shown one above the other.
        float heightAboveFirstHit = m_earlierHitsInFrame * StackOffset;
        var position = target.Position + new Vector3(0, heightAboveFirstHit, 0);
        var effect = coin > 0 ? m_tapItems.Effect.CoinEffect(position) : m_tapItems.Effect.ItemEffect(position);
        effect.Run(EffectTime);
        effect.Object.Get<ArbeitHit>()!
            .Burst(m_main.Score.GetCounterPlace(coin > 0, effect.Object.Parent!), coin + itemCount, m_streak,
                () => m_main.Score.AddGains(coin, itemCount));
        if (coin > 0) Sound.SE.PlayGetCoin(m_streak);
        else Sound.SE.PlayGetItem(m_streak);
    }
}
