/*
 * Builds the label from the box saved in the settings, or Red if none is saved. A box without
 * plays left gets its own text, or a shared one when all three are used up. Otherwise the label
 * tells how many plays the remaining points pay for, or stays empty when they don't pay for one.
 */
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>How many capsules the claps are enough for, in the slot that was used last; or that it's empty.</summary>
public sealed class EventTopEtudeLabelPebbponInfo : CommonLabelObject
{
    const int MaxGachaCount = 999;
    static readonly Sys.PebbponBox[] s_boxes = [Sys.PebbponBox.Red, Sys.PebbponBox.Blue, Sys.PebbponBox.Yellow];

    public void Init(int event_id) => SetLabel(Affordable(event_id));

    static string Affordable(int id)
    {
        var box = (Sys.PebbponBox)AppSaveDataManager.GetInt(SysString.PEBBPON_BOX_KEY, (int)Sys.PebbponBox.Red);
        int left = SysUser.GetPlayGachaCount(id, box);
        if (left < 1) return (s_boxes.All(one => SysUser.GetPlayGachaCount(id, one) < 1) ? Words.Ev_Text07 : box switch
        {
            Sys.PebbponBox.Blue => Words.Ev_Text05,
            Sys.PebbponBox.Yellow => Words.Ev_Text06,
            _ => Words.Ev_Text04,
        }).Text();
        if (SysMaster.GetEventPebbponObject(id, box) is not { } kind) return "";
        long price = SysUser.GetEventPebbponConsumePoint(kind, SysUser.GetEventPebbponObjectList(id, box), id, box, true);
        // A price of 0 counts as nothing affordable, which also avoids a division by zero.
        long affordable = price == 0 ? 0 : SysUser.GetRemainingEventPoint(id) / price;
        // With 2500 points, a price of 200 and 8 plays left, 12 are affordable but the label says
        // 8.
        return affordable < 1 ? "" : Words.Ev_InfoSet06.Text(Math.Min(MaxGachaCount, Math.Min(affordable, left)));
    }
}
