using Quorel.Features.Casting;

namespace Quorel.Features.Outing;

/// <summary>Shows which actors help each other by link skills, before the outing begins.</summary>
public sealed class OutingCtrlLinkSkill
{
    LinkSkillCutIn? m_linkSkillCutIn;

    public void OnInit(DigestData.Info info, int[] cardIds) =>
        m_linkSkillCutIn = LinkSkillCutIn.Create(info, cardIds, AppSceneOutingMain.TagName);

    public IEnumerator OnStart()
    {
        if (m_linkSkillCutIn == null) yield break;
        yield return m_linkSkillCutIn.Play();
        m_linkSkillCutIn.Object.Discard();
    }
}
