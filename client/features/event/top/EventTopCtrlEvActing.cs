using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Casting;
using Quorel.Features.Departures;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>The way to the event's play. While an extra show or a duel is open, it leads straight there and counts the time that is left.</summary>
public sealed class EventTopCtrlEvActing : AutoHierarchy
{
    [Authored] CommonButton m_btnEvActing = null!;
    [Authored] Label m_popInfo = null!;

    int m_programId;

    public void Init(MEventObject row)
    {
        m_programId = row.program_id ?? 0;
        bool duel = row.event_type == (int)Sys.EventType.Etude;
        var show = duel ? null : SysUser.GetEventProgramObject(m_programId);
        var etude = duel ? SysUser.GetEventEtudeProgramObject(m_programId) : null;
        if ((show?.performance_limited_date ?? etude?.etude_limited_date) is not { } limit)
        {
            SetMoveToActing();
            return;
        }
        DateTime left = SysRequest.StringToDate(limit), end = SysRequest.StringToDate(row.event_ed_date!);
        string words = SysString.GetEvent(duel ? Words.Ev_InfoSet07 : Words.Ev_Badge03) ?? "{0}";
        m_btnEvActing.SetDelegate(_ => AppSceneEventTop.Instance!.OnEndScene(() => AppSceneDigest.Open(m_programId, show?.performance_id ?? etude!.etude_id, duel)));
        TimeLeft.Show(m_popInfo, end < left ? end : left, time => string.Format(words, MinutesAndSeconds(time)), SetMoveToActing);
    }

    /// <summary>"125:07", for shows that are open for some hours.</summary>
    public static string MinutesAndSeconds(TimeSpan time) => $"{(int)time.TotalMinutes:000}:{time.Seconds:00}";

    void SetMoveToActing()
    {
        m_popInfo.Text = SysString.GetEvent(Words.Ev_Badge04) ?? "";
        m_btnEvActing.SetDelegate(_ => ActingUtil.RequestSelectProgram(m_programId,
            static program => AppSceneEventTop.Instance?.OnEndScene(() => AppSceneManager.Next(ScreenType.Acting_Event, ("program_id", program)))));
    }
}
