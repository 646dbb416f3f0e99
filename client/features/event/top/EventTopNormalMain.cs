/*
 * Supplies four texts for a running event and four for an ended one. Both sets begin with the same
 * title, and their second text contains the program's name.
 */
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>An event that counts points.</summary>
public sealed class EventTopNormalMain : EventTopMainBase
{
    protected override string?[] Title(bool open) => open
        ? [Words.Ev_Title01.Text(), Words.Ev_Title01_FlowText01.Text(ProgramName), Words.Ev_Title01_FlowText02.Text(), Words.Ev_Title01_FlowText03.Text()]
        : [Words.Ev_Title01.Text(), Words.Ev_Title03_FlowText01.Text(ProgramName), Words.Ev_Title03_FlowText02.Text(), Words.Ev_Title03_FlowText03.Text()];
}
