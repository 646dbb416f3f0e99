namespace Quorel.Features.Story;

/// <summary>Says that an act or a story is complete.</summary>
public sealed class StoryClearMain : Component
{
    [Authored, Plays("In")] public Animator storyClear = null!;
}
