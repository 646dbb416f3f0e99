using System.Collections;
using Comm.Core.Api.GenericObjects.Master;
using static Quorel.Data.SysUser;

namespace Quorel.Features.Casting;

/// <summary>Before a show, a duel or an outing: whom it helps to have together, up to three pairs or groups.</summary>
public sealed class LinkSkillCutIn : Component
{
    public const string Path = "Prefab/UI/DigestMain/DigestMain_LinkSkill";

    /// <summary>Seconds from one to the next, and to read them; and units between them.</summary>
    const float Step = 0.16f, Reading = 1.5f, Height = 132;

    [Authored, Plays("Off", "In", "Out")] Animator m_title = null!;
    [Authored] LinkSkillPanel[] m_panel = [];
    int m_count;

    /// <summary>Null when nobody of the unit is linked.</summary>
    /// <param name="cards">The five and the guest.</param>
    public static LinkSkillCutIn? Create(DigestData.Info info, int[] cards, string tagName)
    {
        if (info.Deck.skillLinlList is not { Count: > 0 } skills) return null;
        var links = AppUIManager.CreateInstance(Path, App.UI.Main, tagName).First<LinkSkillCutIn>()!;
        links.m_count = Math.Min(links.m_panel.Length, skills.Count);
        for (int i = 0; i < links.m_panel.Length; i++)
        {
            links.m_panel[i].Object.Active = i < links.m_count;
            if (i >= links.m_count) continue;
            links.m_panel[i].Object.Place = new(0, ((links.m_count - 1) / 2f - i) * Height, 0);
            links.m_panel[i].Show(skills[i], cards, info.BasicInfo.attrType, tagName);
        }
        return links;
    }

    public IEnumerator Play()
    {
        m_title.Restart("In");
        for (int i = 0; i < m_count; i++)
        {
            m_panel[i].Play("In");
            yield return Wait.Seconds(Step);
        }
        yield return Wait.Seconds(Reading);
        for (int i = 0; i < m_count; i++) m_panel[i].Play("Out");
        m_title.Restart("Out");
        yield return Wait.Seconds(Step);
    }
}

/// <summary>A link: its name, what it adds, and whose it is.</summary>
public sealed class LinkSkillPanel : Component
{
    [Authored, Plays("Off", "In", "Out")] Animator m_line = null!;
    [Authored] Label m_labelSkillName = null!, m_labelSkillInfo = null!;
    [Authored] Picture[] m_card = [];

    public void Play(string state) => m_line.Restart(state);

    public void Show(SkillParamator skill, int[] cards, Sys.AttrType attribute, string tagName)
    {
        m_labelSkillName.Text = SysString.GetD_LinkSkill(skill.skillLinkName_id) ?? "";
        string? name = attribute switch { Sys.AttrType.Action => SysString.Action, Sys.AttrType.Serious => SysString.Serious, _ => SysString.Comedy };
        m_labelSkillInfo.Text = string.Format(SysString.GetDigestMain(FixedStringAppStringDigestMain.ID.Dgm_InfoSet01) ?? "", name, PercentOf(DeckEstimate.FactorOf(skill, attribute)));
        int[] members = [.. MembersOf(skill, cards, tagName).Take(m_card.Length)];
        for (int i = 0; i < m_card.Length; i++)
        {
            m_card[i].Object.Active = i < members.Length;
            if (i < members.Length) m_card[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetCardIcon(members[i]), tagName);
        }
    }

    /// <summary>1.15 is 15 more.</summary>
    static int PercentOf(double factor) => (int)Math.Round((decimal)factor * 100 - 100);

    /// <summary>The first card for each whom the skill asks for.</summary>
    static IEnumerable<int> MembersOf(SkillParamator skill, int[] cards, string tagName)
    {
        var known = cards.Select(SysMaster.GetCardObject).OfType<MCardObject>().ToList();
        var found = skill.linkSkillType == LinkSkillType.Event
            ? SysMaster.LoadSkills<SkillEventDataSet>(SkillEventDataSet.Path, tagName)?.skillEventDataList.Find(row => row.mSkillEventID == skill.skillLinkId)?.Targets
                .Select(bloom => known.Find(card => card.bloom_group_id == bloom))
            : SysMaster.LoadSkills<SkillLinkDataSet>(SkillLinkDataSet.Path, tagName)?.skillLinkDataList.Find(row => row.mSkillLinkID == skill.skillLinkId)?.Targets
                .Select(target => known.Find(card => card.chara_id == target.chrId && (target.sectionId == 0 || card.section_id == target.sectionId)));
        return (found ?? []).OfType<MCardObject>().Select(static card => card.card_id);
    }
}
