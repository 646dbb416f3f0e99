namespace Quorel.Features.Story;

/// <summary>Says that it goes on in the next episode.</summary>
public sealed class StoryContinueMain : Component
{
    [Authored, Plays("In")] public Animator storyContinue = null!;
}
