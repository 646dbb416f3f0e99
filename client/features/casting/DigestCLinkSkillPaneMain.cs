using static Quorel.Data.SysUser;

namespace Quorel.Features.Casting;

/// <summary>A row about a link skill: its name, what it adds, and the cards that share it.</summary>
public sealed class DigestCLinkSkillPaneMain : Component
{
    [Authored, Plays("Off", "In", "Out")] Animator m_line = null!;
    [Authored] Label m_labelSkillName = null!, m_labelSkillInfo = null!;
    [Authored] Picture[] m_card = [];

    /// <summary>
    /// The picture of the audience's row A, which replaces the cards for a bonus that comes from the audience.
    /// </summary>
    [Authored] SceneObject m_rowA = null!;

    public void Play(string state) => m_line.Restart(state);

    public void Show(SkillParamator skill, int[] cardIds, Sys.AttrType attribute, Tag tagName)
    {
        m_labelSkillName.Text = SysString.GetD_LinkSkill(skill.skillLinkName_id) ?? "";
        string? attributeName = attribute switch
        {
            Sys.AttrType.Action => SysString.Action,
            Sys.AttrType.Serious => SysString.Serious,
            _ => SysString.Comedy
        };
        m_labelSkillInfo.Text = Dgm_InfoSet01.Text(attributeName, PercentOf(DeckEstimate.FactorOf(skill, attribute)));
        int[] memberIds = [.. MembersOf(skill, cardIds, tagName).Take(m_card.Length)];
        bool comesFromAudience = memberIds.Length == 0;
        m_rowA.Active = comesFromAudience;
        for (int i = 0; i < m_card.Length; i++)
        {
            m_card[i].Object.Active = i < memberIds.Length;
            if (i < memberIds.Length)
                m_card[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetCardIcon(memberIds[i]), tagName);
        }
    }

    /// <summary>Turns a factor into the percentage that it adds: 1.15 gives 15.</summary>
    static int PercentOf(double factor) => (int)Math.Round((decimal)factor * 100 - 100);

    /// <summary>Returns the ids of the cast's cards that have a link skill together.</summary>
    static IEnumerable<int> MembersOf(SkillParamator skill, int[] cardIds, Tag tagName)
    {
        var castCards = cardIds.Select(SysMaster.GetCardObject).OfType<MCardObject>().ToList();
        var matchingCards = skill.linkSkillType == LinkSkillType.Event
            ? SysMaster.LoadSkills<SkillEventDataSet>(SkillEventDataSet.Path, tagName)?.skillEventDataList
                .Find(row => row.mSkillEventID == skill.skillLinkId)?.Targets
                .Select(bloomGroup => castCards.Find(card => card.bloom_group_id == bloomGroup))
            : SysMaster.LoadSkills<SkillLinkDataSet>(SkillLinkDataSet.Path, tagName)?.skillLinkDataList
                .Find(row => row.mSkillLinkID == skill.skillLinkId)?.Targets
                .Select(target => castCards.Find(card => card.chara_id == target.chrId
                    && (target.sectionId == 0 || card.section_id == target.sectionId)));
        return (matchingCards ?? []).OfType<MCardObject>().Select(static card => card.card_id);
    }
}
