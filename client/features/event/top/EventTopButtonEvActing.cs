/*
 * Sends a press either to the event's play or straight to a show's cast, depending on which
 * SetMoveTo method set the delegate. Both read the program id at the press, so Init must run
 * before that.
 */
using Quorel.Features.Departures;

namespace Quorel.Features.Event.Top;

/// <summary>The way to the event's play.</summary>
public class EventTopButtonEvActing : CommonButton
{
    int m_programId;

    public void Init(int program) => m_programId = program;

    /// <summary>
    /// The screen changes only in the request's callback, and not at all if the page's instance is
    /// gone by then.
    /// </summary>
    public void SetMoveToActing() => SetDelegate(_ => ActingUtil.RequestSelectProgram(m_programId,
        static program => AppSceneEventTop.Instance?.OnEndScene(() => AppSceneManager.Next(ScreenType.Acting_Event, ("program_id", program)))));

    /// <summary>Straight to the cast.</summary>
    public void SetMoveToDigest(int id) => SetDelegate(_ => AppSceneEventTop.Instance!.OnEndScene(() => moveToDigest(m_programId, id)));

    protected virtual void moveToDigest(int program, int performance_id) => ActingUtil.Next_Acting_Digest_Top(program, performance_id);
}
