using static Quorel.Data.SysUser;

namespace Quorel.Features.Casting;

/// <summary>A row about a link skill: its name, what it adds, and the cards that share it.</summary>
public sealed class DigestCLinkSkillPaneMain : Component
{
    [Authored, Plays("Off", "In", "Out")] Animator m_line = null!;
    [Authored] Label m_labelSkillName = null!, m_labelSkillInfo = null!;
    [Authored] Picture[] m_card = [];

    /// <summary>
    /// Shown in place of the cards for a bonus that comes from the audience and needs no particular cards.
    /// </summary>
    [Authored] SceneObject m_rowA = null!;

    public void Play(string state) => m_line.Restart(state);

    public void Show(SkillParamator skill, int[] cards, Sys.AttrType attribute, Tag tagName)
    {
        m_labelSkillName.Text = SysString.GetD_LinkSkill(skill.skillLinkName_id) ?? "";
        string? name = attribute switch
        {
            Sys.AttrType.Action => SysString.Action,
            Sys.AttrType.Serious => SysString.Serious,
            _ => SysString.Comedy
        };
        m_labelSkillInfo.Text = Dgm_InfoSet01.Text(name, PercentOf(DeckEstimate.FactorOf(skill, attribute)));
        int[] members = [.. MembersOf(skill, cards, tagName).Take(m_card.Length)];
        m_rowA.Active = members.Length == 0;
        for (int i = 0; i < m_card.Length; i++)
        {
            m_card[i].Object.Active = i < members.Length;
            if (i < members.Length)
                m_card[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetCardIcon(members[i]), tagName);
        }
    }

    /// <summary>Turns a factor into the percentage that it adds: 1.15 gives 15.</summary>
    static int PercentOf(double factor) => (int)Math.Round((decimal)factor * 100 - 100);

    /// <summary>The first matching card for each target of the skill.</summary>
    static IEnumerable<int> MembersOf(SkillParamator skill, int[] cards, Tag tagName)
    {
        var castCards = cards.Select(SysMaster.GetCardObject).OfType<MCardObject>().ToList();
        var found = skill.linkSkillType == LinkSkillType.Event
            ? SysMaster.LoadSkills<SkillEventDataSet>(SkillEventDataSet.Path, tagName)?.skillEventDataList
                .Find(row => row.mSkillEventID == skill.skillLinkId)?.Targets
                .Select(bloom => castCards.Find(card => card.bloom_group_id == bloom))
            : SysMaster.LoadSkills<SkillLinkDataSet>(SkillLinkDataSet.Path, tagName)?.skillLinkDataList
                .Find(row => row.mSkillLinkID == skill.skillLinkId)?.Targets
                .Select(target => castCards.Find(card => card.chara_id == target.chrId
                    && (target.sectionId == 0 || card.section_id == target.sectionId)));
        return (found ?? []).OfType<MCardObject>().Select(static card => card.card_id);
    }
}
