namespace Quorel.Features.Digest;

/// <summary>The level of the camp's card, with a gauge that fills once for each new level.</summary>
public sealed class DigestMainCampResultCtrlModeItemLevel : DigestMainCampResultCtrlModeItemBase
{
    const float LevelsPerSecond = 1;

    /// <summary>The most seconds that all levels take together. Many rise faster.</summary>
    const float MaxDuration = 3;

    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_levelNum = null!;

    int MaxLevel => SysMaster.GetEventCardMaxLevel(After.event_id);
    public override bool HasRisen => Before.card_level < After.card_level;
    public override bool IsMax => After.card_level == MaxLevel;
    protected override string NextText =>
        SysUser.Get_TRA_Level_string_Digest(After.card_level, MaxLevel, After.event_id, After);

    float GetLevelProgress(UEventTrainingCardObject card) =>
        card.card_level + SysUser.Get_TRA_Level_fillAmount(card.card_level, MaxLevel, card.event_id, card);

    protected override void ShowBefore() => Level(GetLevelProgress(Before));

    public override IEnumerator OnStart()
    {
        float from = GetLevelProgress(Before), goal = GetLevelProgress(After),
            speed = Math.Max(LevelsPerSecond, (goal - from) / MaxDuration);
        for (float current = from, last = current; last < goal; last = current)
        {
            current = Math.Min(current + speed * Time.Step, goal);
            if ((int)current > (int)last) AppSceneDigestMain.PlaySound(SysSound.GeResultSe(), "3");
            Level(current);
            yield return null;
        }
    }

    public override void TapSkip() => Level(GetLevelProgress(After));

    void Level(float at)
    {
        int level = (int)at;
        m_gauge.Filled = level >= MaxLevel ? 1 : at - level;
        m_levelNum.Text = $"{SysString.Level} {level}/{MaxLevel}";
    }
}
