using Comm.Core.Api.GenericObjects.User;
using System.Collections;

namespace Quorel.Features.Digest;

/// <summary>How much further the camp's card has come: its level, its skill, or both.</summary>
public sealed class DigestMainCampResult : Component
{
    /// <summary>Levels in a second, unless there are many; and rests before and between.</summary>
    const float Rise = 1, Longest = 3, Rest = 0.2f, Arrow = 0.5f;

    [Authored, Plays("In", "Out")] Animator m_result = null!;
    [Authored] SceneObject m_linkIcon = null!, m_level = null!, m_skill = null!, m_skillAfter = null!;
    [Authored] Sprite m_gauge = null!;
    [Authored] Label m_levelNum = null!, m_levelNext = null!, m_skillNum = null!, m_skillNew = null!, m_skillNext = null!;
    UEventTrainingCardObject m_before = null!, m_after = null!;
    int m_most;

    public static bool HasRisen(UEventTrainingCardObject before, UEventTrainingCardObject after) =>
        before.card_level < after.card_level || before.star_level < after.star_level;

    public void Init(UEventTrainingCardObject before, UEventTrainingCardObject after)
    {
        (m_before, m_after, m_most) = (before, after, SysMaster.GetEventCardMaxLevel(after.event_id));
        var icon = AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, m_linkIcon, AppSceneDigestMain.TagName).First<UICardIcon>()!;
        icon.DisableAll();
        icon.SetTexture(after.card_id, false, AppSceneDigestMain.TagName);
        icon.EnableJoin(true);
        icon.SetJoin(after.get_flag == 1 ? UICardIcon.JoinType.Joined : UICardIcon.JoinType.NotJoin);
        (m_level.Active, m_skill.Active) = (before.card_level < after.card_level, before.star_level < after.star_level);
        // One of them alone stands in the middle.
        if (!m_level.Active || !m_skill.Active) foreach (var half in (SceneObject[])[m_level, m_skill]) half.Place = half.Place with { Y = -18 };
        Level(At(before));
        m_skillNum.Text = $"{SysString.GetCommon(FixedStringAppStringCmn.ID.Skill)}, {SysString.Level} {before.star_level}";
        m_skillNew.Text = after.star_level.ToString();
        m_skillAfter.Active = false;
        m_levelNext.Text = m_skillNext.Text = "";
    }

    float At(UEventTrainingCardObject card) => card.card_level + SysUser.Get_TRA_Level_fillAmount(card.card_level, m_most, card.event_id, card);

    public IEnumerator Show()
    {
        m_result.Restart("In");
        while (m_result.Progress < 1) yield return null;
        yield return Wait.Seconds(Rest);
        if (m_level.Active)
        {
            float goal = At(m_after), speed = Math.Max(Rise, (goal - At(m_before)) / Longest);
            for (float at = At(m_before), last = at; at < goal; (last, at) = (at, at + speed * Time.Step))
            {
                if ((int)at > (int)last) AppSceneDigestMain.Sound(SysSound.GeResultSe(), "3");
                Level(at);
                yield return null;
            }
        }
        if (m_skill.Active) yield return Wait.Seconds(Arrow);
    }

    public void Finish()
    {
        Level(At(m_after));
        m_skillAfter.Active = true;
        m_levelNext.Text = SysUser.Get_TRA_Level_string_Digest(m_after.card_level, m_most, m_after.event_id, m_after);
        m_skillNext.Text = SysUser.Get_TRA_Star_string_Digest(m_after);
        bool top = m_level.Active && m_after.card_level == m_most || m_skill.Active
            && m_after.star_level == SysMaster.GetEventCardStartMaxLevel(m_after.event_id);
        AppSceneDigestMain.Sound(SysSound.GetDigestSe(), top ? "se_Digest10" : "se_Digest12");
    }

    public IEnumerator Go()
    {
        m_result.Restart("Out");
        while (m_result.Progress < 1) yield return null;
        Object.Discard();
    }

    void Level(float at)
    {
        int level = (int)at;
        m_gauge.Filled = at - level;
        m_levelNum.Text = $"{SysString.Level} {level}/{m_most}";
    }
}
