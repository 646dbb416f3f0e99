namespace Quorel.Features.Digest;

/// <summary>How much further the camp's card has come: its level, its skill, or both.</summary>
public sealed class DigestMainCampResult : DigestMainAnimator
{
    const float Rest = 0.2f;

    [Authored] SceneObject m_linkIcon = null!;
    [Authored] DigestMainCampResultCtrlModeItemLevel m_level = null!;
    [Authored] DigestMainCampResultCtrlModeItemSkill m_skill = null!;

    Routine[] m_rising = [];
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
            foreach (var half in Halves) half.Object.Place = half.Object.Place with { Y = -18 };
    }

    public IEnumerator Show()
    {
        yield return In();
        yield return Wait.Seconds(Rest);
        m_rising = [.. Halves.Where(static half => half.HasRisen).Select(static half => half.Run(half.OnStart()))];
        foreach (var half in m_rising) yield return half;
    }

    public void Finish()
    {
        foreach (var half in m_rising) half.Stop();
        foreach (var half in Halves)
        {
            half.TapSkip();
            half.Finish();
        }
        bool top = Array.Exists(Halves, static half => half is { HasRisen: true, IsMax: true });
        AppSceneDigestMain.Sound(SysSound.GetDigestSe(), top ? "se_Digest10" : "se_Digest12");
    }
}
