/*
 * Labels the button by the input type in use and, at each press, runs the caller's delegate, which
 * switches the input and returns the new type for the next label.
 */
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Changes between buttons and wheels, and offers the other.</summary>
public sealed class EventTopRevivalButtonChangeInputType : CommonButton
{
    public void Init(Func<EventTopRevivalCtrlLvSelect.InputType> change)
    {
        // The first label assumes buttons, so the caller must start with buttons too.
        Offer(EventTopRevivalCtrlLvSelect.InputType.Button);
        SetDelegate(_ => Offer(change()));
    }

    void Offer(EventTopRevivalCtrlLvSelect.InputType now) =>
        SetLabel(SysString.GetEvent(now == EventTopRevivalCtrlLvSelect.InputType.Button ? Words.Ev_Revival_LvBtn01 : Words.Ev_Revival_LvBtn02) ?? "");
}
