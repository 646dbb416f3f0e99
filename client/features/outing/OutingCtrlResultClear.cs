using Part = Quorel.Features.Outing.OutingMainTimeline.Part;

namespace Quorel.Features.Outing;

/// <summary>"Cleared" drops onto a string, and everybody jumps.</summary>
public sealed class OutingCtrlResultClear : OutingCtrlResultWord
{
    public override (Part First, Part Then) Answer => (Part.Clear, Part.ClearWaitRoop);
}
