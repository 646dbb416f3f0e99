/*
 * Runs the page on which the player casts a play and starts it. Create fills in the labels and
 * connects mirrors, buttons and dialogs; OnStart then plays the opening animation and lets touches
 * through. The dialogs report back through memberSelected, which changes the cast, and
 * performanceStart, which downloads the play, requests its start and opens the next screen. The
 * cast itself is kept in PerformanceUnitSelMainSelect.UserDeck, and each change to it is followed
 * by checkBtnStart.
 */
using Quorel.Features.Theater.Casting.Dialogs;
using Quorel.Features.Theater.Show;

namespace Quorel.Features.Theater.Casting;

/// <summary>
/// The dressing room: six mirrors, what there is to know about the play, and the ticket that starts it.
/// </summary>
public sealed class PerformanceUnitSelMain : Component
{
    [Authored, Plays("In", "Out")] Animator m_top = null!, m_center = null!, m_bottom = null!;
    [Authored, Plays("On", "Rise")] Animator m_startTicketRise = null!;
    [Authored] Label m_title = null!, m_ticketNum = null!, m_cost = null!;
    [Authored] Sprite m_classIcon = null!, m_ticket = null!, m_costTicket = null!;
    [Authored] CommonButton m_btnCast = null!, m_btnSynopsis = null!, m_btnOricast = null!, m_btnStart = null!;

    PerformanceUnitSelMainSelect m_castPlaces = null!;
    PerformanceUnitSelDialogManager m_dialogManager = null!;

    static AppScenePerformanceUnitSel Screen => AppScenePerformanceUnitSel.Instance!;
    static PerformanceUnitSelManager CurrentPlay => PerformanceUnitSelManager.Instance!;

    public void Create()
    {
        m_castPlaces = Object.Get<PerformanceUnitSelMainSelect>()!;
        m_dialogManager = new(CurrentPlay, memberSelected, performanceStart);
        m_title.Text = CurrentPlay.Title;
        // Limits the class to the icons 01 to 05: a team type of 0 gives Icon_Class01, and 7 gives
        // Icon_Class05.
        m_classIcon.Name = $"Icon_Class{Math.Clamp(CurrentPlay.TeamType, 1, 5):00}";
        m_ticket.Name = m_costTicket.Name = PerformanceUnitSelManager.TicketSpriteOf(CurrentPlay.ticketSpriteType);
        m_cost.Text = $"−{CurrentPlay.ConsumeTicketNum}";
        createTicket();
        // The tapped mirror has already set SelectIdx when this runs. The dialog gets that role,
        // and memberSelected later uses the same index to place the card.
        m_castPlaces.Create(() =>
            m_dialogManager.Member.In(CurrentPlay.Boosts, CurrentPlay.RoleOf(m_castPlaces.SelectIdx)));
        m_btnStart.SetDelegate(_ => m_dialogManager.Start.In());
        m_btnCast.SetDelegate(_ => m_dialogManager.Cast.In());
        m_btnSynopsis.SetDelegate(_ => m_dialogManager.Synopsis.In());
        m_btnOricast.SetDelegate(_ => TakeOriginalCast());
    }

    public void OnStart(PerformanceUnitSelTutorialSub guide)
    {
        checkBtnStart();
        m_top.Play("In");
        m_bottom.Play("In");
        m_castPlaces.PlayMovement("Sway"); // the mirrors with the cast
        // Ends the block that the screen's Init began. The guide comes first and is given the
        // reward dialog as its next step, so that the two don't overlap.
        m_center.Restart("In", () =>
        {
            AppUICollider.UnblockTouches();
            guide.In(() => Run(
                m_dialogManager.Reward.In(Screen.SceneData.response?.theater_first_clear?.item_event_info)));
        });
    }

    public void UIOut(Action finish)
    {
        // All three parts leave together, but only the center's animation calls finish.
        m_top.Play("Out");
        m_bottom.Play("Out");
        m_center.Restart("Out", finish);
    }

    void createTicket() => m_ticketNum.Text = $"{CurrentPlay.TicketNum}";

    void checkBtnStart()
    {
        // At least one ticket is required even if the play costs none: with a cost of 0 and no
        // tickets, 0 >= 1 fails and the button stays off.
        if (CurrentPlay.TicketNum >= Math.Max(1, CurrentPlay.ConsumeTicketNum) && m_castPlaces.IsEnableStart)
            m_btnStart.Enable();
        else m_btnStart.Disable();
    }

    void memberSelected(int card)
    {
        // Has to be read before the change, because only the step from an incomplete to a full
        // cast is celebrated, not the replacement of an actor in a full one.
        bool wasIncomplete = !m_castPlaces.IsEnableStart;
        m_castPlaces.Change(m_castPlaces.SelectIdx, card);
        checkBtnStart();
        if (wasIncomplete && m_castPlaces.IsEnableStart) Run(CelebrateFullCast());
    }

    /// <summary>Lets the bulbs blink and the ticket rise, when the last role has been cast.</summary>
    IEnumerator CelebrateFullCast()
    {
        yield return Wait.Seconds(0.5f);
        yield return m_castPlaces.Blink();
        m_startTicketRise.Restart("Rise");
    }

    void TakeOriginalCast()
    {
        if (AppUICollider.IsOn) return;
        bool hasOriginalActors = m_castPlaces.TakeOriginalCast();
        // This path changes the cast without memberSelected, so the start button must be checked
        // here, too.
        checkBtnStart();
        if (hasOriginalActors) m_dialogManager.OriCast.In();
        else m_dialogManager.OriCastNot.In(); // tells that the player has none of them
    }

    /// <summary>
    /// Downloads the play before paying for it, so that the player never pays for a play that can't begin.
    /// </summary>
    /// <param name="closeQuestion">Closes the question, then calls the action that it is given.</param>
    void performanceStart(Action<Action> closeQuestion)
    {
        var tag = AppScenePerformanceUnitSel.TagName;
        var scene = Screen.SceneData;
        // One list serves the download, the request and the next screen, so that all three use the
        // same cast.
        var cards = PerformanceUnitSelMainSelect.UserDeck.GetDeckToList();
        Run(new PerformanceDataManager(scene.theaterId, cards, tag).Download.All(() =>
        {
            // Read before the request, so that the next screen receives the points from before
            // this play; 0 for a play without an event.
            long pointsBefore = SysMaster.GetEventObject(scene.programId) is { } eventRow
                ? SysUser.GetEventPoint(eventRow.event_id)
                : 0;
            PerformanceUnitSelManager.ConnectPerformanceStart(scene.programId, scene.theaterId, cards, response =>
            {
                // Shows the ticket count again after the response, before the question closes and
                // the play opens.
                createTicket();
                closeQuestion(() =>
                    AppScenePerformance.Open(scene.programId, scene.theaterId, cards, response, pointsBefore));
            });
        }));
    }
}
