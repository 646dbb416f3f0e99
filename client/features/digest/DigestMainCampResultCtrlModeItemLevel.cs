/*
 * Level and gauge travel as one number: the whole part is the level, the fraction the gauge's
 * filling. OnStart raises it frame by frame from the old card's value to the new one's, and
 * TapSkip sets the end value directly; both draw through Level.
 */
namespace Quorel.Features.Digest;

/// <summary>The level of the camp's card, with a gauge that fills once for each new level.</summary>
public sealed class DigestMainCampResultCtrlModeItemLevel : DigestMainCampResultCtrlModeItemBase
{
    const float LevelsPerSecond = 1;

    /// <summary>The seconds in which the gauge has risen at the latest, however many levels there are.</summary>
    const float MaxDuration = 3;

    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_levelNum = null!;

    int MaxLevel => SysMaster.GetEventCardMaxLevel(CardAfter.event_id);
    /// <summary>
    /// Compares whole levels only, so progress within a level doesn't count as a rise.
    /// </summary>
    public override bool HasRisen => CardBefore.card_level < CardAfter.card_level;
    public override bool IsMax => CardAfter.card_level == MaxLevel;
    protected override string NextText =>
        SysUser.CampCardLevelTextAfterShow(CardAfter.card_level, MaxLevel, CardAfter.event_id, CardAfter);

    float GetLevelProgress(UEventTrainingCardObject card) =>
        card.card_level + SysUser.CampCardLevelProgress(card.card_level, MaxLevel, card.event_id, card);

    protected override void ShowOldValue() => Level(GetLevelProgress(CardBefore));

    public override IEnumerator OnStart()
    {
        float currentLevel = GetLevelProgress(CardBefore);
        float endLevel = GetLevelProgress(CardAfter);
        // From 2.5 to 4 the speed stays 1 and the rise takes 1.5 seconds; from 1 to 7 it becomes 6
        // / 3 = 2, which keeps to 3 seconds.
        float speed = Math.Max(LevelsPerSecond, (endLevel - currentLevel) / MaxDuration);
        while (currentLevel < endLevel)
        {
            float previousLevel = currentLevel;
            currentLevel = Math.Min(currentLevel + speed * Time.Step, endLevel);
            // Sounds when the whole part grows, once per frame even if a long frame passes several
            // levels.
            if ((int)currentLevel > (int)previousLevel)
                AppSceneDigestMain.PlaySound(SysSound.GeResultSe(), AppSceneDigestMain.LevelUpCue);
            Level(currentLevel);
            yield return null;
        }
    }

    public override void TapSkip() => Level(GetLevelProgress(CardAfter));

    void Level(float levelWithProgress)
    {
        int level = (int)levelWithProgress;
        // At the maximum level the fraction may be 0, which would draw an empty gauge, so it is
        // set full.
        m_gauge.Filled = level >= MaxLevel ? 1 : levelWithProgress - level;
        m_levelNum.Text = $"{SysString.Level} {level}/{MaxLevel}";
    }
}
