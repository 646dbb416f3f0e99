/*
 * Wires four buttons once and then re-targets them from play to play. OnAwake installs click
 * handlers that read m_currentProgramID only when they run, so Reset can switch the play without
 * wiring anything again. Reset also decides from the play's type which buttons appear, and hands
 * the state and text from ActingUtil to SetPop, which turns them into a button's look and
 * touchability. Until Reset has run, the handlers would use play 0.
 */
using Quorel.Features.Theater.Casting;
using PopType = Quorel.Features.Departures.ActingUtil.PopType;

namespace Quorel.Features.Departures;

/// <summary>
/// The buttons below a play's lessons: its theater show, its digest show, its duel, and the schedule of its daily
/// lessons.
/// </summary>
public sealed class ActingModeSelectUnder : AutoHierarchy
{
    [Authored] CommonButton m_btnShow = null!, m_btnSchedule = null!;
    [Authored] ActingModeSelectButton m_btnDigest = null!, m_btnEtude = null!;

    /// <summary>What stands behind the title of the whole play that can be watched.</summary>
    [Authored] Sprite m_wholePlayTitlePlate = null!;

    /// <summary>The sign of the ticket that the whole play costs.</summary>
    [Authored] Sprite m_wholePlayPriceSign = null!;
    [Authored] Label m_eveningName = null!;

    int m_currentProgramID;

    public void OnAwake()
    {
        m_btnShow.SetDelegate(_ => Leave(() => ActingUtil.Next_Acting_Performance_Top(m_currentProgramID)));
        m_btnDigest.SetDelegate(_ => Leave(() => ActingUtil.Next_Acting_Digest_Top(m_currentProgramID, OpenShowId)));
        m_btnEtude.SetDelegate(_ => Leave(() => ActingUtil.Next_Acting_Etude_Top(m_currentProgramID, OpenShowId)));
        // The schedule opens over the page, so it doesn't go through Leave; a play without an
        // event passes 0.
        m_btnSchedule.SetDelegate(_ => ActingDialogManager.InWebViewLessonSchedule(SysMaster.GetEventObject(
            m_currentProgramID)?.event_id ?? 0));
    }

    /// <summary>
    /// The screen change is handed to EndScreen as a callback, so the play and show numbers are
    /// read only when that callback runs.
    /// </summary>
    static void Leave(Action openScreen)
    {
        FirstShow.HidePointer();
        AppSceneActing.EndScreen(openScreen);
    }

    int OpenShowId => SysUser.Get_currentOpen_id(m_currentProgramID);

    public void Reset(int program_id)
    {
        m_currentProgramID = program_id;
        var programType = ActingUtil.TypeOf(program_id);
        // Other types get null, which hides the show button and leaves its old title and price
        // untouched.
        var wholePlay = programType is Sys.ProgramType.Normal or Sys.ProgramType.Event
            ? SysMaster.GetProgramTheaterObject_01(program_id)
            : null;
        m_btnShow.Object.Active = wholePlay != null;
        if (wholePlay != null)
        {
            m_eveningName.Text = ((FixedStringAppStringD_Theater.ID)wholePlay.synopsis_title_id).Text();
            m_wholePlayPriceSign.Name = PerformanceUnitSelManager.TicketSpriteOf(
                PerformanceUnitSelManager.GetTicketSpriteType(SysMaster.GetProgramObject(program_id)));
            // The width is measured from the label, so the text must be set first.
            m_wholePlayTitlePlate.Width = m_eveningName.Width + ActingModeSelectButton.TextPadding;
        }
        m_btnSchedule.Object.Active = programType == Sys.ProgramType.EventVote;
        m_btnEtude.Object.Active = programType == Sys.ProgramType.Etude;
        m_btnDigest.Object.Active = programType
            is not (Sys.ProgramType.Week or Sys.ProgramType.Etude or Sys.ProgramType.EventOuting);
        // State and text are fetched separately because an encore's text depends on more than its
        // state: a finished one that isn't over yields Hide, yet still gets the Ac_InLesson text.
        var pop = ActingUtil.GetPopType(program_id);
        string popText = ActingUtil.GetPopText(program_id);
        m_btnDigest.SetPop(pop, popText);
        m_btnEtude.SetPop(pop, popText);
    }
}

/// <summary>A button for a play's show or duel, with a ribbon that says whether it is open.</summary>
public sealed class ActingModeSelectButton : CommonButton
{
    public const float TextPadding = 44;

    [Authored] Sprite? m_ribbon;
    [Authored] Label? m_pop;
    [Authored] public Colour m_openRibbonColour, m_closedRibbonColour;

    public void SetPop(PopType type, string text)
    {
        // DigestByClearLesson, for example, counts as closed: grey, untouchable, closed colour.
        bool isOpen = ActingUtil.IsOpen(type);
        SetGreyedOut(!isOpen);
        EnableCollider(isOpen);
        m_pop!.Text = text;
        m_ribbon!.Tint = isOpen ? m_openRibbonColour : m_closedRibbonColour;
        // A text 100 wide gives a ribbon of 144.
        m_ribbon.Width = m_pop.Width + TextPadding;
    }
}
