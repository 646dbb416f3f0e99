using Part = Quorel.Features.Outing.OutingMainTimeline.Part;

namespace Quorel.Features.Outing;

/// <summary>The words "Not quite", which are let down slowly while the figures sit down.</summary>
public sealed class OutingCtrlResultFailure : OutingCtrlResultWord
{
    public override (Part FirstPart, Part RepeatedPart) FigureReaction => (Part.Failure, Part.FailureWaitRoop);
}
