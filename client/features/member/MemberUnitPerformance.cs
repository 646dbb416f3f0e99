/*
 * Extends the shared unit panel with what performance units need: art by genre, a button for
 * recommended cards, a count of link skills and a view of the lead's skill. The base class's Init
 * makes the items on its first run, passes each to InitItem and then calls Refresh, which runs
 * again when the ring turns or an item reports a change. Refresh hands the front unit's number and
 * its lead card to the two nested buttons. They keep what they were given, so a tap on them needs
 * no help from the panel.
 */
namespace Quorel.Features.Member;

/// <summary>The six units for shows. The first three are for one genre each.</summary>
public sealed class MemberUnitPerformance : MemberUnitPanel
{
    [Authored] CommonButton m_recommendBtn = null!;
    [Authored] LinkSkillButton m_linkSkillBtn = null!;
    [Authored] ActiveChangeButton m_activeChangeBtn = null!;
    [Authored] Sprite m_genreType = null!, m_panelBase = null!;

    public override Sys.UnitType UnitType => Sys.UnitType.Performance;
    protected override Sys.DeckVariety UnitCount => Sys.DeckVariety.Performance;

    /// <summary>Returns the attribute that a unit is for; 0 for any.</summary>
    public static int GenreOf(int unitNumber) =>
        unitNumber is >= (int)Sys.AttrType.Comedy and <= (int)Sys.AttrType.Serious ? unitNumber : 0;

    /// <summary>
    /// The front unit is looked up when the dialog answers, not when this delegate is set, so the
    /// cards go to the unit that is in front at that moment. GenreOf makes the recommendation put a
    /// card of the unit's genre first, if there is one; with 0 the order by strength stays.
    /// </summary>
    protected override void Made() =>
        m_recommendBtn.SetDelegate(_ => Dialogs.UnitGenreRecommendDialogOpen((param, attribute) => FrontUnit.Fill(
            PerformanceRecommended.Recommended(param, attribute, GenreOf(FrontUnitNumber)))));

    protected override void InitItem(MemberUnitItem item, int unitNumber)
    {
        base.InitItem(item, unitNumber);
        item.m_baseItem.Name = $"Mb_PlateType_{GenreOf(unitNumber):00}";
    }

    /// <summary>
    /// The base call comes first and tells the page to update the name and sums. For a unit without
    /// a genre, such as number 5, the icon's name becomes empty, but the panel still gets a name,
    /// Mb_PanelType_00.
    /// </summary>
    protected override void Refresh()
    {
        base.Refresh();
        int genre = GenreOf(FrontUnitNumber);
        m_genreType.Name = genre == 0 ? "" : $"Icon_Type{genre:00}";
        m_panelBase.Name = $"Mb_PanelType_{genre:00}";
        m_linkSkillBtn.LinsSkillSet(FrontUnitNumber);
        m_activeChangeBtn.Show(Cards[Sys.DeckLeaderIndex]);
    }

    /// <summary>
    /// The button that counts the link skills, which some cards only have together, and opens their list.
    /// </summary>
    public sealed class LinkSkillButton : Component
    {
        [Authored] CommonButton m_button = null!;
        [Authored] SceneObject m_ctrlPop = null!;
        [Authored] Label m_labelNum = null!;
        /// <summary>
        /// Replaced as a whole by LinsSkillSet. The button's delegate reads the field at each tap,
        /// so the dialog lists the same skills that the label counts.
        /// </summary>
        List<SysUser.SkillParamator> m_skillLinkList = [];
        SkillLinkDataSet? m_skillLinkDataSet;
        SkillEventDataSet? m_skillEventDataSet;

        protected override void Made()
        {
            m_button.SetDelegate(_ => Dialogs.LinkSkillDialogOpen(m_skillLinkList));
            m_skillLinkDataSet = SysMaster.LoadSkills<SkillLinkDataSet>(SkillLinkDataSet.Path, MemberManager.TagName);
            m_skillEventDataSet = SysMaster.LoadSkills<SkillEventDataSet>(
                SkillEventDataSet.Path, MemberManager.TagName);
        }

        /// <summary>
        /// Of three links, one without an end date, one still running and one over, two remain and
        /// the label shows 2. With none left, m_ctrlPop is hidden.
        /// </summary>
        public void LinsSkillSet(int unitNumber)
        {
            // An event's link skills only count until the event ends.
            m_skillLinkList = SysUser.GetLinkSkillParamator(unitNumber,
                m_skillLinkDataSet?.skillLinkDataList, m_skillEventDataSet?.skillEventDataList)
                .FindAll(static link => link.ed_date == null || !Sys.IsOverDate(link.ed_date));
            m_ctrlPop.Active = m_skillLinkList.Count > 0;
            m_labelNum.Text = m_skillLinkList.Count.ToString();
        }
    }

    /// <summary>Shows the lead's star skill or adlib. A tap changes between the two.</summary>
    public sealed class ActiveChangeButton : Component
    {
        public enum ActiveSkill { Star, Adlib }

        [Authored] TouchArea m_touch = null!;
        [Authored] Label m_skillType = null!, m_skillName = null!, m_skillInfo = null!;
        /// <summary>
        /// Kept so that a tap can show the other skill of the same card without asking the panel.
        /// </summary>
        long? m_leadCardNum;
        ActiveSkill m_activeSkill;

        protected override void Made() => AppClickSoundEventClick.Get(m_touch.Object).Click += _ =>
        {
            m_activeSkill = m_activeSkill == ActiveSkill.Star ? ActiveSkill.Adlib : ActiveSkill.Star;
            Show(m_leadCardNum);
        };

        // When the player comes back, the star skill shows first.
        protected override void Hidden() => m_activeSkill = ActiveSkill.Star;

        /// <summary>
        /// Also serves as the redraw after a tap. The heading is set before any return, so it names
        /// the chosen kind of skill even when there is no lead or the card lacks that skill.
        /// </summary>
        public void Show(long? leadCardNum)
        {
            m_leadCardNum = leadCardNum;
            m_skillType.Text = SysString.GetCommon(m_activeSkill == ActiveSkill.Adlib ? Common.Adlib : Common.LeadSkill)
                ?? "";
            var ownedLeadCard = SysUser.GetCardObject(leadCardNum ?? UICard.NoNumber);
            var card = SysMaster.GetCardObject(ownedLeadCard?.card_id ?? 0);
            // Cleared before the checks, because each early return below would otherwise leave the
            // previous card's skill on show.
            m_skillName.Text = m_skillInfo.Text = "";
            if (ownedLeadCard == null || card == null) return;
            if (m_activeSkill == ActiveSkill.Adlib)
            {
                if (card.skill_adlib_id is not { } id || SysMaster.GetSkillAdlibObject(id) is not { } adlib) return;
                // The adlib level follows from the card's special training, while the star skill
                // below uses the card's own star_level.
                int level = SysUser.GetAdlibSkillLevel(ownedLeadCard.specialtraining);
                m_skillName.Text = $"{SysString.GetD_AdlibSkill(adlib.skill_adlib_name_id)}, {SysString.Level} {level}";
                m_skillInfo.Text = SysMaster.GetAdlibSkillEffectString(card.card_id, level, MemberManager.TagName);
            }
            else
            {
                if (card.skill_star_id is not { } id || SysMaster.GetSkillStarObject(id) is not { } star) return;
                m_skillName.Text =
                    $"{SysString.GetD_LeadSkill(star.skill_star_name_id)}, {SysString.Level} "
                        + $"{ownedLeadCard.star_level}";
                m_skillInfo.Text = SysMaster.GetStarSkillEffectString(card.card_id,
                    ownedLeadCard.star_level, MemberManager.TagName);
            }
        }
    }
}
