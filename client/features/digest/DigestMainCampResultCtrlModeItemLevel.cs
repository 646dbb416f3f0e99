namespace Quorel.Features.Digest;

/// <summary>The level of the camp's card, with a gauge that fills once for each new level.</summary>
public sealed class DigestMainCampResultCtrlModeItemLevel : DigestMainCampResultCtrlModeItemBase
{
    /// <summary>How many levels rise in a second, and the most seconds that all of them take.</summary>
    const float Rise = 1, Longest = 3;

    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_levelNum = null!;

    int Most => SysMaster.GetEventCardMaxLevel(After.event_id);
    public override bool HasRisen => Before.card_level < After.card_level;
    public override bool IsMax => After.card_level == Most;
    protected override string Next =>
        SysUser.Get_TRA_Level_string_Digest(After.card_level, Most, After.event_id, After);

    float At(UEventTrainingCardObject card) =>
        card.card_level + SysUser.Get_TRA_Level_fillAmount(card.card_level, Most, card.event_id, card);

    protected override void ShowBefore() => Level(At(Before));

    public override IEnumerator OnStart()
    {
        float from = At(Before), goal = At(After), speed = Math.Max(Rise, (goal - from) / Longest);
        for (float at = from, last = at; last < goal; last = at)
        {
            at = Math.Min(at + speed * Time.Step, goal);
            if ((int)at > (int)last) AppSceneDigestMain.Sound(SysSound.GeResultSe(), "3");
            Level(at);
            yield return null;
        }
    }

    public override void TapSkip() => Level(At(After));

    void Level(float at)
    {
        int level = (int)at;
        m_gauge.Filled = level >= Most ? 1 : at - level;
        m_levelNum.Text = $"{SysString.Level} {level}/{Most}";
    }
}
