/*
 * Adds the choice of a main unit, clearing and recommended casts to the panel of lesson units. The
 * buttons act on the unit in front, and Refresh works out from the main flags, the running lesson
 * and the cards which of them may be used.
 */
namespace Quorel.Features.Member;

/// <summary>The five units for lessons. One of them is the main one, with which lessons are prepared.</summary>
public sealed class MemberUnitLesson : MemberUnitPanel
{
    public enum SelectBoost { None, All, BoostMember }
    public enum SelectSeason { All, Spring, Summer, Autumn, Winter, None }

    [Authored] CommonButton m_btnMain = null!, m_btnClear = null!, m_btnRecommend = null!;
    [Authored] SceneObject m_ctrlMainPlate = null!;

    public override Sys.UnitType UnitType => Sys.UnitType.Lesson;
    protected override Sys.DeckVariety UnitCount => Sys.DeckVariety.Lesson;
    static UDeckLessonObject[] Units => MemberManager.Instance!.LessonUnitData ?? [];
    /// <summary>
    /// Unit numbers start at 1 and the array at 0, so unit 3 is read at index 2. The data has to be
    /// loaded and in order of number.
    /// </summary>
    bool IsMainUnit => Units[FrontUnitNumber - 1].main_deck_flag == 1;

    protected override void Made()
    {
        m_btnMain.SetDelegate(_ => ChooseAsMainUnit());
        m_btnClear.SetDelegate(_ => Dialogs.SimpleNoYesDialogOpen(Mb_Dialog_Title02.Text(),
            Mb_Dialog_Text01.Text(MemberColour.Changed + FrontUnitName + MemberColour.Plain),
            UIDialog.Icon.Caution, () => FrontUnit.UnitClear()));
        m_btnRecommend.SetDelegate(_ => Dialogs.UnitSeasonRecommendDialogOpen((boost, season) => FrontUnit.Fill(
            LessonRecommended.UnitRecommendedClassSort(boost, season))));
    }

    protected override void Refresh()
    {
        base.Refresh();
        var cards = Cards;
        // True when the unit of the lesson to be continued is the main one; the main unit can't be
        // changed then.
        bool isMainInLesson = Units.Any(static unit => unit.main_deck_flag == 1
            && unit.deck_no == MemberManager.Instance!.continueDeckNo);
        m_ctrlMainPlate.Active = IsMainUnit;
        m_btnMain.Object.Active = !IsMainUnit;
        // Becoming the main unit takes a card in each place, while clearing needs just one. The
        // main unit itself can't be cleared, so it isn't emptied from here.
        m_btnMain.Enable(!IsInLesson && !isMainInLesson && cards.All(static card => card >= 0));
        m_btnClear.Enable(!IsInLesson && !IsMainUnit && cards.Any(static card => card >= 0));
        m_btnRecommend.Enable(!IsInLesson);
    }

    void ChooseAsMainUnit()
    {
        // Sets the new flag and takes away the old one in a single pass, before Refresh reads them
        // for the plate and buttons.
        foreach (var unit in Units) unit.main_deck_flag = unit.deck_no == FrontUnitNumber ? 1 : 0;
        Refresh();
        Dialogs.SimpleMiDialogOpen(Mb_Dialog_Title03.Text(),
            Mb_Dialog_Text02.Text(MemberColour.Changed + FrontUnitName + MemberColour.Plain));
    }
}
