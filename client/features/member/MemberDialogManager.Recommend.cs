/*
 * Builds three choice dialogs, each from a newly created content component that holds the
 * selection while its dialog is open. OpenChoice adds the two buttons, and the selection is read
 * back in the OK callback alone, so cancelling leaves the remembered choices as they were. The
 * lesson and show choices live in fields of this manager and are copied into the next content
 * before it opens. The level-up dialog has no such field here: it goes through Init and
 * SelectButtonCommit of its content.
 */
using Quorel.Features.Growth;
using Paths = Quorel.Assets.SysPath.Prefab.UI.Member;
using SelectAttribute = Quorel.Features.Member.MemberRecommendDigest.SelectAttribute;
using SelectBoost = Quorel.Features.Member.MemberUnitLesson.SelectBoost;
using SelectParam = Quorel.Features.Member.MemberRecommendDigest.SelectParam;
using SelectSeason = Quorel.Features.Member.MemberUnitLesson.SelectSeason;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Member;

// The dialogs that ask what the game shall look for when it chooses cards by itself. Each opens with the player's last
// choice.
public sealed partial class MemberDialogManager
{
    (SelectBoost Boost, SelectSeason Season) m_lastLessonChoice = (SelectBoost.All, SelectSeason.All);
    (SelectParam Param, SelectAttribute Attribute) m_lastShowChoice;

    public void UnitSeasonRecommendDialogOpen(Action<SelectBoost, SelectSeason> okDel)
    {
        // The boosts that apply to lesson units decide the layout: with one or more the L prefab
        // is loaded, with none the M prefab. Both must carry MemberRecommendLesson, as the code
        // below sets and reads the same properties either way.
        bool hasBoosts = BoostsOf(Sys.UnitType.Lesson).Count > 0;
        var choice = UIDialogManager.CreateContent<MemberRecommendLesson>(hasBoosts
            ? Paths.Path_DialogContL_RecommendLesson
            : Paths.Path_DialogContM_RecommendLesson, MemberManager.TagName);
        (choice.CurrentEventBoostButton, choice.CurrentSeasonButton) = m_lastLessonChoice;
        OpenChoice(Mb_Dialog_Title04, choice, () =>
        {
            m_lastLessonChoice = (choice.CurrentEventBoostButton, choice.CurrentSeasonButton);
            okDel(m_lastLessonChoice.Boost, m_lastLessonChoice.Season);
        });
    }

    /// <summary>
    /// Until a choice is confirmed, the dialog starts from the enums' zero values, since the field
    /// has no initialiser.
    /// </summary>
    public void UnitGenreRecommendDialogOpen(Action<SelectParam, SelectAttribute> okDel)
    {
        var choice = UIDialogManager.CreateContent<MemberRecommendDigest>(
            Paths.Path_DialogContL_RecommendDigest, MemberManager.TagName);
        (choice.CurrentSelectParam, choice.CurrentSelectAttibute) = m_lastShowChoice;
        OpenChoice(Mb_Dialog_Title04, choice, () =>
        {
            m_lastShowChoice = (choice.CurrentSelectParam, choice.CurrentSelectAttibute);
            okDel(m_lastShowChoice.Param, m_lastShowChoice.Attribute);
        });
    }

    /// <param name="grayedOut">Whether the card is at its top level, where cards of rarity N are of no use.</param>
    public void LevelUpRecommendedDialogOpen(Action<IReadOnlyList<MemberLevelUpRecommended.RarityButtonType>,
        MemberLevelUpRecommended.MemberButtonType> finishDel, bool grayedOut)
    {
        var choice = UIDialogManager.CreateContent<MemberLevelUpRecommended>(
            Paths.Path_DialogContL_RecommendLevelUp, MemberManager.TagName);
        choice.Init(grayedOut);
        OpenChoice(Mb_Btn_RecommendSel, choice, () =>
        {
            // Committing comes first, so finishDel receives the selections as they stand
            // afterwards.
            choice.SelectButtonCommit();
            finishDel(choice.SelectRarityButtonTypeList, choice.SelectMemberButtonType);
        });
    }

    /// <summary>
    /// Cancel gets no callback, so callers aren't told of it.
    /// </summary>
    static void OpenChoice(Words title, Component choice, Action onChosen) =>
        UIDialogManager.Open(UIDialog.Icon.None, title.Text(), choice, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, onChosen)]);
}
