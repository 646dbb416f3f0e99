namespace Quorel.Core;

/// <summary>
/// A sign over a figure's head. The states of its animator begin with the sign's name: "Emo04_In", "Emo04_On",
/// "Emo04_Off".
/// </summary>
public sealed class EmoIconScript : Component
{
    [Authored] public SceneObject ctrlFukiBaseObj = null!;
    [Authored] public Animator ctrlFukiBaseAnimator = null!;
}
