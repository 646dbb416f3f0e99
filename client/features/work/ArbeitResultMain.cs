namespace Quorel.Features.Work;

/// <summary>Shows what a shift has paid: coins are counted up, and finds hop out. A tap ends the counting.</summary>
public sealed class ArbeitResultMain : CommonAnimatorObject
{
    const float CountDuration = 1.5f, StartDelay = 0.5f;

    [Authored]
    public sealed class DropItem
    {
        [Plays("Off", "Change", "After")] public Animator m_animator = null!;
        public Picture m_img = null!;
        public Label m_num = null!;
    }

    [Authored] Label m_haveCoin = null!, m_getCoin = null!, m_bonusCoin = null!, m_bonusItem = null!;
    [Authored] DropItem[] m_getItem = [];

    /// <summary>The part with the finds, below the coins.</summary>
    [Authored] SceneObject m_finds = null!;
    [Authored] Sprite m_window = null!;

    /// <summary>The window's height with finds, and without.</summary>
    const int HeightWithFinds = 346, HeightWithoutFinds = 196;

    int m_coinsBeforeShift, m_coinsAfterShift, m_getItemKindCount;
    bool m_endFlg;

    public void SetCoin(int prevCoin, int haveCoin, int getCoin)
    {
        (m_coinsBeforeShift, m_coinsAfterShift) = (prevCoin, haveCoin);
        // The text is shrunk for the largest number that it will show.
        m_haveCoin.Text = $"{haveCoin:#,0}";
        m_haveCoin.ShrinkToFit();
        Rolling.Of(m_haveCoin).Set(prevCoin);
        const string gainOrDashFormat = "{0:+#,0;;–}";
        Rolling.Of(m_getCoin, gainOrDashFormat).Set(getCoin);
    }

    /// <summary>Shows the text about today's extra coins. It may be empty.</summary>
    public void SetBonusCoin(string text)
    {
        m_bonusCoin.Text = text;
        m_bonusCoin.ShrinkToFit();
    }

    public void SetBonusItem(string text) => m_bonusItem.Text = text;

    public void SetGetItem(ItemEventInfoObject[] itemList, Tag tagName)
    {
        m_getItemKindCount = Math.Min(itemList.Length, m_getItem.Length);
        m_finds.Active = m_getItemKindCount > 0;
        m_window.Height = m_finds.Active ? HeightWithFinds : HeightWithoutFinds;
        for (int i = 0; i < m_getItem.Length; i++)
        {
            m_getItem[i].m_animator.Object.Active = i < m_getItemKindCount;
            if (i >= m_getItemKindCount) continue;
            m_getItem[i].m_img.Texture = AppResourceManager.Load<Texture>(
                SysPath.GetIcon(itemList[i].type, itemList[i].option_id), tagName);
            m_getItem[i].m_num.Text = SysString.FormatCount(itemList[i].num);
            m_getItem[i].m_animator.Play("Off");
        }
    }

    public void Run(Action onFinish)
    {
        Object.Active = true;
        m_endFlg = false;
        Run(Show(onFinish));
    }

    /// <summary>Counts on to the player's coins after the reward for the first shift at a place.</summary>
    public void CountCoinsTo(int haveCoin) => Rolling.Of(m_haveCoin).RunTo(haveCoin);

    public void DoForceEnd() => m_endFlg = true;
    public void UIOut() => Out(() => Object.Active = false, thenAllowsTouches: true);

    IEnumerator Show(Action onFinish)
    {
        In(finishDel: null, thenAllowsTouches: true);
        yield return Wait.Seconds(StartDelay);
        if (m_coinsAfterShift > m_coinsBeforeShift)
        {
            // The earned coins run into the purse, and their number goes when all have arrived.
            var purseCounter = Rolling.Of(m_haveCoin);
            const string gainOrNothingFormat = "{0:+#,0;;''}";
            var payCounter = Rolling.Of(m_getCoin, gainOrNothingFormat);
            var sound = ArbeitSoundManager.Instance!.SE;
            sound.PlayCoin();
            purseCounter.RunTo(m_coinsAfterShift, CountDuration);
            payCounter.RunTo(0, CountDuration);
            while (purseCounter.IsRolling && !m_endFlg) yield return null;
            purseCounter.Finish();
            payCounter.Finish();
            sound.StopCoin();
        }
        for (int i = 0; i < m_getItemKindCount; i++)
            yield return Wait.For(done => m_getItem[i].m_animator.Restart(m_endFlg ? "After" : "Change", done));
        onFinish();
    }
}
