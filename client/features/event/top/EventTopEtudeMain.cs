using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Duels bring claps, and a machine takes them for capsules, also after the last duel.</summary>
public sealed class EventTopEtudeMain : EventTopMainBase
{
    protected override string?[] Title(bool open) => open
        ? [Words.Ev_Title01.Text(), Words.Ev_Title01_FlowText01.Text(ProgramName), Words.Ev_Title06_FlowText01.Text(), Words.Ev_Title06_FlowText02.Text()]
        : [Words.Ev_Title01.Text(), Words.Ev_Title03_FlowText01.Text(ProgramName), Words.Ev_Title03_FlowText02.Text(), Words.Ev_Title07_FlowText01.Text()];
}
