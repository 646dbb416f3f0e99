using TesselLib.DelegateMethodType;

namespace TesselLib;

public sealed class DialogBeltSettingParams : DialogBaseSettingParams
{
    /// <summary>The strip's kind, by its position in <see cref="AdvancedDialogBelt.DialogBeltKindAry"/>.</summary>
    public int DialogBeltTypeIndex;

    /// <summary>Whether the message strip closes after <see cref="DisplayTime"/>, counted from its making.</summary>
    public bool IsAutoClose = true;

    /// <summary>Whether the message strip closes as soon as a finger leaves the screen.</summary>
    public bool IsTouchClose = true;
    public DelegateCallback_NoReturnArg0? ClosedEvent;

    /// <summary>The seconds after which the message strip closes.</summary>
    public float DisplayTime = 2;
}
