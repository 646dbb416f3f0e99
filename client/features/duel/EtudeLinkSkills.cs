/*
 * Shows the link skills that help in a duel, one panel for each. OnInit must come first: it fills
 * the panels and switches off those without a skill, and Show then animates just the active ones.
 * Each panel works out its own text and looks up in the skill tables which of the given cards
 * belong to the link.
 */
using System.Collections;
using Quorel.Features.Casting;
using static Quorel.Data.SysUser;

namespace Quorel.Features.Duel;

/// <summary>Before the duel: whom it helps to have together, up to three pairs or groups.</summary>
public sealed class EtudeLinkSkills : Component
{
    public const string Path = "Prefab/UI/EtudeMain/EtudeMain_LinkSkill";

    /// <summary>Seconds from one to the next, and to read them.</summary>
    const float Step = 0.16f, Reading = 1.5f;

    [Authored, Plays("Off", "In", "Out")] Animator m_title = null!;
    [Authored] EtudeLinkSkill[] m_panel = [];

    public void OnInit(IReadOnlyList<SkillParamator> skills, int[] cards, Sys.AttrType attribute)
    {
        for (int i = 0; i < m_panel.Length; i++)
        {
            // The active flag also tells Show which panels to play. Skills beyond the number of
            // panels are not shown.
            m_panel[i].Object.Active = i < skills.Count;
            if (i < skills.Count) m_panel[i].Show(skills[i], cards, attribute);
        }
    }

    public IEnumerator Show()
    {
        // The list is taken once, so the same panels that come in go out again.
        var panels = m_panel.Where(static panel => panel.Object.Active).ToList();
        m_title.Restart("In");
        foreach (var panel in panels)
        {
            panel.Play("In");
            yield return Wait.Seconds(Step);
        }
        // Counted from the last panel's step. Three panels take 3 × 0.16 + 1.5 + 0.16 = 2.14
        // seconds in all.
        yield return Wait.Seconds(Reading);
        foreach (var panel in panels) panel.Play("Out");
        m_title.Restart("Out");
        yield return Wait.Seconds(Step);
    }
}

/// <summary>A link: its name, what it adds, and whose it is.</summary>
public sealed class EtudeLinkSkill : Component
{
    [Authored, Plays("Off", "In", "Out")] Animator m_line = null!;
    [Authored] Label m_labelSkillName = null!, m_labelSkillInfo = null!;
    [Authored] Picture[] m_card = [];

    public void Play(string state) => m_line.Restart(state);

    public void Show(SkillParamator skill, int[] cards, Sys.AttrType attribute)
    {
        m_labelSkillName.Text = SysString.GetD_LinkSkill(skill.skillLinkName_id) ?? "";
        // Any attribute other than Action and Serious counts as comedy.
        string? name = attribute switch { Sys.AttrType.Action => SysString.Action, Sys.AttrType.Serious => SysString.Serious, _ => SysString.Comedy };
        // Only the factor for this attribute is shown. PercentOf rounds halves to the even number,
        // so 1.125 becomes 12.
        m_labelSkillInfo.Text = string.Format(AppSceneEtudeMain.Say(FixedStringAppStringEtudeMain.ID.Etm_InfoSet01), name, PercentOf(DeckEstimate.FactorOf(skill, attribute)));
        int[] members = [.. MembersOf(skill, cards)];
        for (int i = 0; i < m_card.Length; i++)
        {
            // Places without a member are hidden, and members beyond the last place are left out.
            m_card[i].Object.Active = i < members.Length;
            if (i < members.Length) m_card[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetCardIcon(members[i]), AppSceneEtudeMain.TagName);
        }
    }

    /// <summary>1.15 is 15 more.</summary>
    public static int PercentOf(double factor) => (int)Math.Round((decimal)factor * 100 - 100);

    /// <summary>The first card for each whom the skill asks for.</summary>
    static IEnumerable<int> MembersOf(SkillParamator skill, int[] cards)
    {
        // Cards without a master record drop out here. The order of the cards stays, and so Find
        // below takes the earliest match.
        var known = cards.Select(SysMaster.GetCardObject).OfType<Comm.Core.Api.GenericObjects.Master.MCardObject>().ToList();
        // Links of an event name their members by bloom group, the others by character. There a
        // sectionId of 0 accepts any section. If the table or the row is missing, the result is
        // null and the panel shows no cards.
        var found = skill.linkSkillType == LinkSkillType.Event
            ? Load<SkillEventDataSet>(SkillEventDataSet.Path)?.skillEventDataList.Find(row => row.mSkillEventID == skill.skillLinkId)?.Targets.Select(bloom => known.Find(card => card.bloom_group_id == bloom))
            : Load<SkillLinkDataSet>(SkillLinkDataSet.Path)?.skillLinkDataList.Find(row => row.mSkillLinkID == skill.skillLinkId)?.Targets
                .Select(target => known.Find(card => card.chara_id == target.chrId && (target.sectionId == 0 || card.section_id == target.sectionId)));
        // Targets that no card matches are dropped and the rest move up: if the second of three is
        // missing, the first and third fill the first two places. The order is that of the
        // targets, not of the cards.
        return (found ?? []).OfType<Comm.Core.Api.GenericObjects.Master.MCardObject>().Select(static card => card.card_id);

        static T? Load<T>(string path) where T : class => SysMaster.LoadSkills<T>(path, AppSceneEtudeMain.TagName);
    }
}
