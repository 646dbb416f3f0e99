using Quorel.Platform;

namespace Quorel.Ui.Dialog;

/// <summary>A button in the bar of a dialog.</summary>
public sealed class CommonDialogButton : CommonButton
{
    public enum Position { Left, Center, Right }

    [Authored] public Position m_position;

    public Position GetPosition => m_position;

    protected override void playSound()
    {
        switch (m_type)
        {
            case Type.Positive: AppBasicCueSheet.OkPlay(); break;
            case Type.Negative or Type.Middle: AppBasicCueSheet.ClosePlay(); break;
        }
    }
}
