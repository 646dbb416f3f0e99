using Quorel.Features.Casting;
using Quorel.Features.Departures;

namespace Quorel.Features.Event.Top;

/// <summary>The way to the event's play.</summary>
public sealed class EventTopButtonEvActing : CommonButton
{
    int m_programId;

    public void Init(int program) => m_programId = program;

    public void SetMoveToActing() => SetDelegate(_ => ActingUtil.RequestSelectProgram(m_programId,
        static program => AppSceneEventTop.Instance?.OnEndScene(() => AppSceneManager.Next(ScreenType.Acting_Event, ("program_id", program)))));

    /// <summary>Straight to the cast of a show, or of a duel.</summary>
    public void SetMoveToDigest(int id, bool duel) => SetDelegate(_ => AppSceneEventTop.Instance!.OnEndScene(() =>
    {
        if (duel) ActingUtil.Next_Acting_Etude_Top(m_programId, id);
        else ActingUtil.Next_Acting_Digest_Top(m_programId, id);
    }));
}
