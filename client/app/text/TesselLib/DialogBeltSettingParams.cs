using TesselLib.DelegateMethodType;

namespace TesselLib;

public sealed class DialogBeltSettingParams : DialogBaseSettingParams
{
    /// <summary>Which of the belt's kinds.</summary>
    public int DialogBeltTypeIndex;

    /// <summary>Closes after <see cref="DisplayTime"/>, which counts from its making.</summary>
    public bool IsAutoClose = true;

    /// <summary>Closes as soon as a finger leaves the screen.</summary>
    public bool IsTouchClose = true;
    public DelegateCallback_NoReturnArg0? ClosedEvent;

    /// <summary>Seconds.</summary>
    public float DisplayTime = 2;
}
