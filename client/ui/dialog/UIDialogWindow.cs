namespace Quorel.Ui.Dialog;

/// <summary>The frame of a dialog, with the places of its other parts.</summary>
public sealed class UIDialogWindow : Component
{
    [Authored] public SceneObject linkTitle = null!, linkUI = null!, linkButton = null!;
    [Authored, Plays("In", "Next", "Out", "On", "Off")] public Animator anime = null!;

    /// <summary>The touch area of the window itself, which stops taps that miss the buttons.</summary>
    [Authored] public TouchArea frontCollider = null!;

    /// <summary>Keeps fingers from what lies behind the dialog.</summary>
    [Authored] public TouchArea backCollider = null!;

    /// <summary>Darkens what lies behind the dialog.</summary>
    [Authored] public SceneObject? filter;
    [Authored] public SceneObject? circleLoading;

    /// <summary>The width of a text in this window; 0 leaves the width to the text's template.</summary>
    [Authored] public float textWidth;

    public DialogFit DialogFit => Object.Get<DialogFit>()!;
}
