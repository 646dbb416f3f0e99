namespace Quorel.Features.Work;

/// <summary>The dialogs of the page on which a pair is sent to work.</summary>
public sealed class ArbeitUnitSelDialogManager(Tag tagName)
{
    public ArbeitUnitSelDialogMember Member { get; } = new(tagName);
    public ArbeitUnitSelDialogTalkComp TalkComp { get; } = new(tagName);
}
