namespace Quorel.Ui.Dialog;

/// <summary>The frame of a dialog, with the places of its other parts.</summary>
public sealed class UIDialogWindow : Component
{
    [Authored] public SceneObject linkTitle = null!, linkUI = null!, linkButton = null!;
    [Authored, Plays("In", "Next", "Out", "On", "Off")] public Animator anime = null!;

    /// <summary>The window itself, which stops fingers that miss the buttons.</summary>
    [Authored] public TouchArea frontCollider = null!;

    /// <summary>Keeps fingers from what lies behind the dialog.</summary>
    [Authored] public TouchArea backCollider = null!;

    /// <summary>Dims what lies behind.</summary>
    [Authored] public SceneObject? filter;
    [Authored] public SceneObject? circleLoading;

    /// <summary>How wide a text may be in it; 0 leaves that to the text's template.</summary>
    [Authored] public float textWidth;

    public DialogFit Fit => Object.Get<DialogFit>()!;
}
