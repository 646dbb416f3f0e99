using Part = Quorel.Features.Outing.OutingMainTimeline.Part;

namespace Quorel.Features.Outing;

/// <summary>"Not quite" is let down slowly, and everybody sits down.</summary>
public sealed class OutingCtrlResultFailure : OutingCtrlResultWord
{
    public override (Part First, Part Then) Answer => (Part.Failure, Part.FailureWaitRoop);
}
