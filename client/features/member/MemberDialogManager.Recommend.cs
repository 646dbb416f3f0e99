using Quorel.Features.Growth;
using Paths = Quorel.Assets.SysPath.Prefab.UI.Member;
using SelectAttribute = Quorel.Features.Member.MemberRecommendDigest.SelectAttribute;
using SelectBoost = Quorel.Features.Member.MemberUnitLesson.SelectBoost;
using SelectParam = Quorel.Features.Member.MemberRecommendDigest.SelectParam;
using SelectSeason = Quorel.Features.Member.MemberUnitLesson.SelectSeason;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Member;

// What the game shall look for when it chooses cards by itself. Each dialog opens with what was chosen in it last.
public sealed partial class MemberDialogManager
{
    (SelectBoost Boost, SelectSeason Season) m_lessonChoice = (SelectBoost.All, SelectSeason.All);
    (SelectParam Param, SelectAttribute Attribute) m_showChoice;

    public void UnitSeasonRecommendDialogOpen(Action<SelectBoost, SelectSeason> okDel)
    {
        bool favours = BoostsOf(Sys.UnitType.Lesson).Count > 0;
        var content = Choose<MemberRecommendLesson>(favours ? UIDialog.Window.Large : UIDialog.Window.Middle, Words.Mb_Dialog_Title04,
            favours ? Paths.Path_DialogContL_RecommendLesson : Paths.Path_DialogContM_RecommendLesson, content =>
        {
            m_lessonChoice = (content.CurrentEventBoostButton, content.CurrentSeasonButton);
            okDel(content.CurrentEventBoostButton, content.CurrentSeasonButton);
        });
        (content.CurrentEventBoostButton, content.CurrentSeasonButton) = m_lessonChoice;
    }

    public void UnitGenreRecommendDialogOpen(Action<SelectParam, SelectAttribute> okDel)
    {
        var content = Choose<MemberRecommendDigest>(UIDialog.Window.Large, Words.Mb_Dialog_Title04, Paths.Path_DialogContL_RecommendDigest, content =>
        {
            m_showChoice = (content.CurrentSelectParam, content.CurrentSelectAttibute);
            okDel(content.CurrentSelectParam, content.CurrentSelectAttibute);
        });
        (content.CurrentSelectParam, content.CurrentSelectAttibute) = m_showChoice;
    }

    /// <param name="grayedOut">The card is at its top level.</param>
    public void LevelUpRecommendedDialogOpen(Action<IReadOnlyList<MemberLevelUpRecommended.RarityButtonType>,
        MemberLevelUpRecommended.MemberButtonType> finishDel, bool grayedOut) =>
        Choose<MemberLevelUpRecommended>(UIDialog.Window.Large, Words.Mb_Btn_RecommendSel, Paths.Path_DialogContL_RecommendLevelUp, content =>
        {
            content.SelectButtonCommit();
            finishDel(content.SelectRarityButtonTypeList, content.SelectMemberButtonType);
        }).Init(grayedOut);

    static T Choose<T>(UIDialog.Window window, Words title, string path, Action<T> chosen) where T : Component
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(window, UIDialog.Icon.None, title.Text(), path, UIDialog.Button.S_Ne_Po, SysString.Cancel, _ => dialog.Out(),
            SysString.OK, _ => dialog.Out(_ => chosen(dialog.ui!.First<T>()!)), App.UI.Front, MemberManager.TagName).InOnce();
        return dialog.ui!.First<T>()!;
    }
}
