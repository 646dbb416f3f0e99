using System.Collections;
using Quorel.Features.Cards;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Growth;

/// <summary>
/// Somebody walks along the quay at night. Those who were given for it come flying, fold themselves into paper boats and sail out. Then
/// everybody waits for the seal: nobody claps before he does.
/// </summary>
public sealed class MemberStagingLevelUpMain : GrowthStaging
{
    /// <summary>So many fly together, and the next ones so many seconds later.</summary>
    const int Group = 5;
    const float GroupTime = 0.35f, CardTime = 0.08f, StepTime = 0.24f;
    const string Off = "Off", In = "In", On = "On", Walk = "Walk", Leap = "Leap", Fly = "Fly", Look = "Look", Wave = "Wave";

    [Authored, Plays(Off, In, On, Walk, Leap)] Animator m_ctrlAll = null!;
    [Authored, Plays(Off, On)] Animator m_ctrlRoad = null!;
    [Authored, Plays(Off, Fly)] Animator[] m_ctrlCard = [];
    [Authored, Plays(On, Look, Wave)] Animator m_ctrlRow = null!;
    [Authored, Plays(Off, In)] Animator m_ctrlSuccess = null!, m_ctrlExcellent = null!, m_ctrlSkillUp = null!;
    [Authored] Label m_labelSuccess = null!, m_labelExp = null!;
    [Authored] SceneObject m_linkSeal = null!, m_linkCrab = null!;
    SdMascot m_seal = null!;

    static bool HasSkillUp => Scene.Before is { } before && before.StarLevel != Scene.Card.star_level;

    protected override void Begin()
    {
        m_seal = Mascot(SysPath.SdChr.Prefab.Pebblo, "Act_Pebblo_Wait_001", "Act_Pebblo_Emotion_001", m_linkSeal, 47);
        Mascot(SysPath.SdChr.Prefab.Zigg, "Act_Zigga_Wait_001", "Act_Zigga_Emotion_001", m_linkCrab, 50);
    }

    static SdMascot Mascot(string path, string wait, string emotion, SceneObject place, int chara)
    {
        var made = new SdMascot(path, wait, [emotion], place, AppSceneMemberStaging.TagName);
        made.SetTexture(AppResourceManager.Load<Texture>($"Img/SdChr/SdChr_{chara:000}_001.png", AppSceneMemberStaging.TagName));
        made.SetActive(true);
        made.AnimeWait();
        return made;
    }

    protected override IEnumerator Stage()
    {
        yield return Skippable(Show());
        End();
    }

    IEnumerator Show()
    {
        Sound("se_card01");
        yield return Play(m_ctrlAll, In);
        m_ctrlAll.Restart(Walk);
        m_ctrlRoad.Restart(On);
        int cards = Scene.SelectCardCount, groups = (cards + Group - 1) / Group;
        // A longer way for more of them.
        float rest = (6 + groups) * StepTime;
        for (int i = 0; i < cards; i++)
        {
            m_ctrlCard[i % m_ctrlCard.Length].Restart(Fly);
            Sound("se_card03");
            float pause = (i + 1) % Group == 0 ? GroupTime : CardTime;
            rest -= pause;
            yield return Wait.Seconds(pause);
        }
        yield return Wait.Seconds(Math.Max(rest, 0.6f));
        m_ctrlRoad.Restart(Off);
        m_ctrlAll.Restart(On);
        m_ctrlRow.Restart(Look);
        Sound("se_card18");
        yield return Wait.Seconds(0.6f);
        if (Scene.IsGreat)
        {
            Sound("se_card16");
            m_seal.TouchAction();
            yield return Wait.Seconds(0.8f);
            Sound("se_card17");
            Voice("3");
            m_ctrlRow.Restart(Wave);
            m_ctrlAll.Restart(Leap);
        }
        else
        {
            Sound("se_card04");
            Voice("2");
            m_ctrlRow.Restart(Wave);
        }
        if (HasSkillUp) m_ctrlSkillUp.Restart(In);
        yield return Play(Scene.IsGreat ? m_ctrlExcellent : m_ctrlSuccess, In);
    }

    void End()
    {
        m_ctrlRoad.Restart(Off);
        if (m_ctrlAll.State != Leap) m_ctrlAll.Restart(On);
        if (m_ctrlRow.State != Wave) m_ctrlRow.Restart(Wave);
        var ribbon = Scene.IsGreat ? m_ctrlExcellent : m_ctrlSuccess;
        if (ribbon.State != In) ribbon.Restart(In);
        if (HasSkillUp && m_ctrlSkillUp.State != In) m_ctrlSkillUp.Restart(In);
    }

    public override void SetTexture(Texture? now, Texture? before)
    {
        base.SetTexture(now, before);
        m_labelSuccess.Text = SysString.GetMember(Words.Mb_Show_Success) ?? "";
        m_labelExp.Text = string.Format(SysString.GetMember(Words.Mb_Show_GreatExp) ?? "{0}", SysMaster.lowData.card!.selftraining!.exp!.result_bonus!.great);
    }
}
