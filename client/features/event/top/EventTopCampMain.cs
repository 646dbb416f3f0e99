using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>A camp has a card that grows as the player plays. Train it well, and it stays.</summary>
public sealed class EventTopCampMain : EventTopMainBase
{
    protected override string?[] Title(bool open) => open
        ? [Words.Ev_Title08.Text(), Words.Ev_Title01_FlowText05.Text(), Words.Ev_Title04_FlowText03.Text(), Words.Ev_Title04_FlowText04.Text()]
        : [Words.Ev_Title08.Text(), Words.Ev_Title03_FlowText02.Text(), Words.Ev_Title03_FlowText03.Text()];
}
