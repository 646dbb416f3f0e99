using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>How much is missing: "680 scoops to go".</summary>
public sealed class EventTopLabelNextRewardPoint : CommonLabelObject
{
    /// <param name="unit">What is counted.</param>
    public void Init(long points, string unit) =>
        SetLabel(Words.Ev_InfoSet02.Text($"{SysString.CreateSeparatedStringOrhyphen(points)} {unit}"));
}
