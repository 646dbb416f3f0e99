/*
 * Overrides moveToDigest so that the program and the duel's id go to ActingUtil's duel screen.
 */
using Quorel.Features.Departures;

namespace Quorel.Features.Event.Top;

/// <summary>The way to the duels.</summary>
public sealed class EventTopEtudeButtonEvActing : EventTopButtonEvActing
{
    protected override void moveToDigest(int program, int etude_id) => ActingUtil.Next_Acting_Etude_Top(program, etude_id);
}
