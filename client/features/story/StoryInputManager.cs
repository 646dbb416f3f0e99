/*
 * Holds a state that starts as waiting. A touch turns _kWaitInput into _kNextCommand, which makes
 * IsWaitInputCommand return false until the state is set again.
 */
namespace Quorel.Features.Story;

/// <summary>Waits for the tap after which a full-screen picture disappears.</summary>
public sealed class StoryInputManager : Component
{
    public enum PageStatus { _kNone, _kWaitInput, _kNextCommand }

    public PageStatus pageStatus { get; set; } = PageStatus._kWaitInput;

    public void setStatusWait() => pageStatus = PageStatus._kWaitInput;
    public void setStatusNone() => pageStatus = PageStatus._kNone;
    public void setStatusNext() => pageStatus = PageStatus._kNextCommand;
    /// <summary>
    /// True for _kNone as well, where StoryInputTouch changes nothing.
    /// </summary>
    public bool IsWaitInputCommand() => pageStatus != PageStatus._kNextCommand;

    public void StoryInputTouch()
    {
        if (pageStatus == PageStatus._kWaitInput) pageStatus = PageStatus._kNextCommand;
    }
}
