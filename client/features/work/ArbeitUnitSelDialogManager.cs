namespace Quorel.Features.Work;

/// <summary>The dialogs of the page of pairs, each made when it is first asked for.</summary>
public sealed class ArbeitUnitSelDialogManager(Tag tagName)
{
    public ArbeitUnitSelDialogMember Member { get; } = new(tagName);
    public ArbeitUnitSelDialogTalkComp TalkComp { get; } = new(tagName);
}
