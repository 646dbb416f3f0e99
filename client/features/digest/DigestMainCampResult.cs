/*
 * Shows which of two parts, level and skill, rose between two states of one card. Init comes
 * first, since it hands both states to the parts; Show then slides the panel in and runs the
 * rises, and Finish jumps to the end values. The inherited Out discards the panel.
 */
namespace Quorel.Features.Digest;

/// <summary>How much further the camp's card has come: its level, its skill, or both.</summary>
public sealed class DigestMainCampResult : DigestMainAnimator
{
    const float PauseDuration = 0.2f;

    /// <summary>The height of the level or the skill when only one of the two has risen.</summary>
    const float SinglePartY = -18;

    [Authored] SceneObject m_linkIcon = null!;
    [Authored] DigestMainCampResultCtrlModeItemLevel m_level = null!;
    [Authored] DigestMainCampResultCtrlModeItemSkill m_skill = null!;

    Routine[] m_riseRoutines = [];
    DigestMainCampResultCtrlModeItemBase[] Parts => [m_level, m_skill];

    public void Init(UEventTrainingCardObject cardBefore, UEventTrainingCardObject cardAfter)
    {
        var icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon,
            m_linkIcon, AppSceneDigestMain.TagName);
        icon.DisableAll();
        icon.SetTexture(cardAfter.card_id, isLoadAsync: false, AppSceneDigestMain.TagName);
        icon.EnableJoin(true); // the sign that says whether the card has joined the company
        // The picture comes from the new state but the sign from the old one, so a card that
        // joined through this show still appears as not joined.
        icon.SetJoin(cardBefore.get_flag == 1 ? UICardIcon.JoinType.Joined : UICardIcon.JoinType.NotJoin);
        foreach (var part in Parts) part.Init(cardBefore, cardAfter);
        bool haveLevelAndSkillRisen = Array.TrueForAll(Parts, static part => part.HasRisen);
        if (haveLevelAndSkillRisen) return;
        foreach (var part in Parts) part.Object.Position = part.Object.Position with { Y = SinglePartY };
    }

    public IEnumerator Show()
    {
        yield return In();
        yield return Wait.Seconds(PauseDuration);
        // Starts the rises together before waiting for any, so the wait lasts as long as the
        // longest. The array lets Finish stop them.
        m_riseRoutines = [.. Parts.Where(static part => part.HasRisen)
            .Select(static part => part.Run(part.OnStart()))];
        foreach (var routine in m_riseRoutines) yield return routine;
    }

    public void Finish()
    {
        // Stopping comes first; a rise still running would overwrite the final value in its next
        // frame.
        foreach (var routine in m_riseRoutines) routine.Stop();
        foreach (var part in Parts)
        {
            part.TapSkip();
            part.Finish();
        }
        // A part that was already at its maximum has not risen, so it doesn't choose the cracker
        // cue.
        bool hasReachedMax = Array.Exists(Parts, static part => part is { HasRisen: true, IsMax: true });
        AppSceneDigestMain.PlaySound(SysSound.GetDigestSe(),
            hasReachedMax ? AppSceneDigestMain.CrackerCue : AppSceneDigestMain.GaugeFullCue);
    }
}
