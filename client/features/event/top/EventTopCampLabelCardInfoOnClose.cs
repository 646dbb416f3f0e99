/*
 * Picks one of two closing texts by whether the card was obtained; a missing text leaves the label
 * empty.
 */
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Whether the camp's card has stayed.</summary>
public sealed class EventTopCampLabelCardInfoOnClose : CommonLabelObject
{
    public void Init(bool obtained) => SetLabel(SysString.GetEvent(obtained ? Words.Ev_JoinedText03 : Words.Ev_JoinedText04) ?? "");
}
