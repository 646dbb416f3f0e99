namespace Quorel.Features.Story.Commands;

/// <summary>A command that starts in another way when the player has just stepped back to it.</summary>
public interface IStartsAfterBack
{
    void DoCommand(bool hasSteppedBack);
}
