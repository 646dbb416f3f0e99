using Quorel.Features.Casting;

namespace Quorel.Features.Outing;

/// <summary>Shows which actors help each other by link skills, before the outing begins.</summary>
public sealed class OutingCtrlLinkSkill
{
    LinkSkillCutIn? m_links;

    public void OnInit(DigestData.Info info, int[] cardIds) =>
        m_links = LinkSkillCutIn.Create(info, cardIds, AppSceneOutingMain.TagName);

    public IEnumerator OnStart()
    {
        if (m_links == null) yield break;
        yield return m_links.Play();
        m_links.Object.Discard();
    }
}
