using Part = Quorel.Features.Outing.OutingMainTimeline.Part;

namespace Quorel.Features.Outing;

/// <summary>The word "Cleared", which drops onto two strings while the figures jump.</summary>
public sealed class OutingCtrlResultClear : OutingCtrlResultWord
{
    public override (Part FirstPart, Part RepeatedPart) FigureReaction => (Part.Clear, Part.ClearWaitRoop);
}
