namespace Quorel.Features.Digest;

/// <summary>How much further the camp's card has come: its level, its skill, or both.</summary>
public sealed class DigestMainCampResult : DigestMainAnimator
{
    const float PauseDuration = 0.2f;

    [Authored] SceneObject m_linkIcon = null!;
    [Authored] DigestMainCampResultCtrlModeItemLevel m_level = null!;
    [Authored] DigestMainCampResultCtrlModeItemSkill m_skill = null!;

    Routine[] m_riseRoutines = [];
    DigestMainCampResultCtrlModeItemBase[] Halves => [m_level, m_skill];

    public void Init(UEventTrainingCardObject before, UEventTrainingCardObject after)
    {
        var icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, m_linkIcon,
            AppSceneDigestMain.TagName);
        icon.DisableAll();
        icon.SetTexture(after.card_id, false, AppSceneDigestMain.TagName);
        icon.EnableJoin(true);
        icon.SetJoin(before.get_flag == 1 ? UICardIcon.JoinType.Joined : UICardIcon.JoinType.NotJoin);
        foreach (var half in Halves) half.Init(before, after);
        // When only one of the two has risen, it is in the middle.
        if (!Array.TrueForAll(Halves, static half => half.HasRisen))
            foreach (var half in Halves) half.Object.Position = half.Object.Position with { Y = -18 };
    }

    public IEnumerator Show()
    {
        yield return In();
        yield return Wait.Seconds(PauseDuration);
        m_riseRoutines = [.. Halves.Where(static half => half.HasRisen)
            .Select(static half => half.Run(half.OnStart()))];
        foreach (var half in m_riseRoutines) yield return half;
    }

    public void Finish()
    {
        foreach (var half in m_riseRoutines) half.Stop();
        foreach (var half in Halves)
        {
            half.TapSkip();
            half.Finish();
        }
        bool reachedMax = Array.Exists(Halves, static half => half is { HasRisen: true, IsMax: true });
        AppSceneDigestMain.PlaySound(SysSound.GetDigestSe(), reachedMax ? "se_Digest10" : "se_Digest12");
    }
}
