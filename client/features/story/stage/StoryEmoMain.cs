namespace Quorel.Features.Story.Stage;

/// <summary>
/// A mark that pops up beside a person's head, such as a musical note. The speed lines, which fill the screen, are such
/// a mark, too.
/// </summary>
public sealed class StoryEmoMain : Component
{
    /// <summary>
    /// The number of the mark that is a musical note, and its height beside the head in wide windows.
    /// </summary>
    const int No_Note = 4, PosY_Note = -25;

    [Authored, Plays] public Animator animator = null!;

    /// <summary>
    /// The part that is mirrored a second time when the mark is mirrored, so that it remains readable; null for none.
    /// </summary>
    [Authored] public SceneObject? crlPos;

    public bool IsPlay => AnimatorHelper.Get(animator).IsPlay && animator.State != "Off";

    public void Init(int emotion_no)
    {
        bool isMusicalNote = emotion_no == No_Note;
        bool isWiderThanDesign = AppView.IsAspectOver;
        if (isMusicalNote && isWiderThanDesign) Object.Position = new(0, PosY_Note, 0);
    }

    public void SetPosition(bool isOnRightSide, bool isMirroredBack)
    {
        Object.Scale = Object.Scale with { X = isOnRightSide ? -1 : 1 };
        if (crlPos != null) crlPos.Scale = crlPos.Scale with { X = isMirroredBack ? -1 : 1 };
    }

    public void Play(string waitType, Action? onFinish) =>
        StoryEngine.Current.animationManager.Play(waitType, animator, "InOut", onFinish);
    public void Off() => StoryEngine.Current.animationManager.Play(StorySetting.WaitType.Wait, animator, "Off");
    public void Stop()
    {
        StoryEngine.Current.animationManager.Stop(animator);
        animator.Play("Off");
    }
}
