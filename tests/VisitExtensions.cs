using Comm.Core.Api.GenericObjects.Others;
using Quorel.Rules;
using Quorel.Server.Visits;

namespace Quorel.Tests;

/// <summary>What many tests do with their player.</summary>
static class VisitExtensions
{
    /// <summary>Marks the help of all screens as read, so that none covers them.</summary>
    public static void MarkHelpRead(this Visit visit) => visit.User.scene_tutorial_id = long.MaxValue;

    /// <param name="eventId">One of <see cref="EventIds"/>.</param>
    public static ItemEventInfoRootObject? GainEventPoints(this Visit visit, int eventId, int points, int spot = 0) =>
        visit.GainEventPoints(visit.World.Master.m_event!.First(row => row.event_id == eventId), points, spot);

    /// <summary>Returns what a show of the first unit is worth with a card that a guest lends.</summary>
    public static ShowEstimate.CalculationValue EstimateWithGuest(
        this Visit visit, Visit.ShowContext showContext, uint guestId, int cardId) =>
            visit.Estimate(showContext, visit.GetShowUnit(deck: 1)!,
                visit.FindGuest(guestId, cardId, showContext)!, isGuestFromCamp: false, out _);
}
